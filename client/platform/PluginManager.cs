namespace Quorel.Platform;

/// <summary>Facts and services of the device.</summary>
public sealed class PluginManager : SingletonComponent<PluginManager>
{
    public enum SmartPhoneBatteryState { Full, Charging, Unplugged, Unknown }

    static IDevice Device => Scene.Current.Device;

    public static int BatteryState() => (int)Device.Battery;

    /// <summary>The charge of the battery, 0 to 100.</summary>
    public static int BatteryPercent() => Device.BatteryPercent;
    public static void ClipboardCopy(string text) => Device.Clipboard = text;
    [ForPatches] public static string ClipboardPaste() => Device.Clipboard;

    /// <summary>Begins a letter in the player's email program.</summary>
    /// <param name="to">The address; empty to leave it to the player.</param>
    /// <param name="onFailure">Called when there is no email program.</param>
    public static void Write(string to, string subject, string body, Action onFailure) =>
        Device.Open(
            $"mailto:{to}?subject={Uri.EscapeDataString(subject)}&body={Uri.EscapeDataString(body)}", onFailure);

    /// <summary>Free bytes for downloads; negative when unknown.</summary>
    public static long GetStorageEmpty() => Device.FreeBytes(AppPath.Private);

    // These methods return folders, without a "/" at the end. There is no SD card, so its folders are those of the
    // device.
    public static string GetFileDir() => Device.FileFolder;
    public static string GetCacheDir() => Device.CacheFolder;
    [ForPatches] public static string GetSdStorageFileDir() => Device.FileFolder;
    [ForPatches] public static string GetSdStorageCacheDir() => Device.CacheFolder;

    /// <summary>The web view that was opened last. It may have been discarded since.</summary>
    public static PluginWebViewObject? m_webViewObject { get; private set; }

    /// <summary>Opens a page over everything else, with margins in pixels.</summary>
    [ForPatches] public static void WebViewCreate(string address, int left, int top, int right, int bottom)
    {
        m_webViewObject = new SceneObject("WebViewObject",
            AppUIManager.GetPanel(App.UI.WebView).Object).Add<PluginWebViewObject>();
        m_webViewObject.Init();
        m_webViewObject.SetMargins(left, top, right, bottom);
        m_webViewObject.SetVisibility(true);
        m_webViewObject.LoadURL(address.Replace(" ", "%20"));
    }
}
