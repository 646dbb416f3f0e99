namespace Quorel.Core;

/// <summary>
/// The program itself: which build it is, its messages for developers, and its end after a fatal error.
/// </summary>
public sealed partial class App : SingletonComponent<App>
{
    /// <summary>Page of the publisher that explains orders.</summary>
    public const string OrderURL = "https://quorel.example/order";

    public const string VersionAssetName = "System/version_android";

    AppVersionData m_version = new();

    static AppVersionData BuildData => Instance?.m_version ?? LoadVersion();

    /// <summary>The version of this build, or null before the program has started.</summary>
    public static AppVersionData.Version? VersionData => Instance?.m_version.Platform;
    public static string Version => BuildData.Platform.appVersion.Ver;
    public static string SvnVer => (VersionData?.appVersion.svnVer ?? 0).ToString();
    public static ushort SavedataVersion => VersionData?.savedataVersion ?? 0;
    public static uint ManifestSupportVersion => VersionData?.manifestSupportVersion ?? 0;

    public static OvoChannel OvoChannnel => BuildData.m_OvoChannel;
    public static bool isIos => OvoChannnel.isIOS();
    public static bool isAndroid => OvoChannnel.isAndroid();
    public static bool isAndroidNim => OvoChannnel.isAndroidNim();
    public static bool isAndroidUO => OvoChannnel.isAndroidUo();
    public static bool isAndroidCps => OvoChannnel.isAndroidCps();
    public static bool isIosNim => OvoChannnel.isIOSNim();
    public static bool isIosTw => OvoChannnel.isIOSTw();
    public static bool isAndroidTw => OvoChannnel.isAndroidTw();
    public static bool isAndroidTwGoogle => OvoChannnel.isAndroidTWGp();
    public static bool isAndroidTwMycard => OvoChannnel.isAndroidTWMc();

    /// <summary>Whether this is the uo edition from one certain store, which has two channel numbers.</summary>
    public static bool isAndroidDARUV => isAndroidUO && IsStoreWithTwoNumbers;
    static bool IsStoreWithTwoNumbers => WkCallbackListerner.Instance?.Channel is "33" or "48";
    public static bool isTw => isAndroidTw || isIosTw;

    /// <summary>The edition's identifier on the device.</summary>
    public static string BundleIdentity => OvoChannnel switch
    {
        OvoChannel.android_uo => "example.quorel.uo",
        OvoChannel.android_cps => "example.quorel.cps",
        OvoChannel.android_tw_google => "example.quorel.tw",
        OvoChannel.android_tw_mycard => "example.quorel.tw.mycard",
        OvoChannel.ios_tw => "example.quorel.tw.ios",
        _ => "example.quorel",
    };

    /// <summary>The share function is switched off in all builds.</summary>
    public static bool hideShareFun => true;

    /// <summary>
    /// Waits as long as a picture of the screen would take. None is taken, as sharing is switched off.
    /// </summary>
    [ForPatches] public void Share() => Run(share());

    /// <summary>Whether the player hasn't agreed to the present terms on this device.</summary>
    public bool NeedShowTerms => ApiCommManager.Instance is { } client
        && AppSaveDataManager.GetString(ApiCommManager.SAVE_KEY_REVISION_TERMS + client.Uuid, "0") != client.RevTerms;

    /// <summary>Allows the screen's two landscape orientations.</summary>
    public static void SetOrientation() =>
        Scene.Current.Device.AllowedSides = ScreenSides.LandscapeLeft | ScreenSides.LandscapeRight;

    protected override void onAwake()
    {
        m_version = LoadVersion();
        Object.Add<AppErrorReportManager>();
    }

    static IEnumerator share()
    {
        yield return Wait.Seconds(0.5f);
    }

    static AppVersionData LoadVersion() => Scene.Current.Assets.Get<AppVersionData>(VersionAssetName) ?? new();
}
