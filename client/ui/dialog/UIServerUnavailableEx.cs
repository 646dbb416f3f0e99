namespace Quorel.Ui.Dialog;

/// <summary>
/// Covers the game while the server is closed. Five taps copy the network address and device id for the support team,
/// and remove the cover.
/// </summary>
public sealed class UIServerUnavailableEx : SingletonComponent<UIServerUnavailableEx>
{
    const string Path = "Prefab/UI/Dialog/ServerUnavailable";

    [Authored] TouchArea m_tap = null!;

    /// <summary>How many taps remove the cover.</summary>
    [Authored] int responseCount = 5;
    int mCount;

    public static void SetActive(bool isActive)
    {
        if (isActive && Instance == null
            && AppUIManager.CreateInstance(Path, App.UI.System, AppTag.Singleton).Get<UIServerUnavailableEx>() == null)
            App.LogError($"Load {Path} failed.");
        if (Instance is { } overlay) overlay.Object.Active = isActive;
    }

    public void OnClick()
    {
        if (++mCount < responseCount) return;
        mCount = 0;
        SetActive(false);
        string? ip = ApiCommManager.Instance?.DataStoreReader.NetworkConfig?.body?.ip;
        PluginManager.ClipboardCopy($"{ip};{Scene.Current.Device.Id}");
    }

    protected override void Begin() => TouchEvents.Of(m_tap).Click = _ => OnClick();
}
