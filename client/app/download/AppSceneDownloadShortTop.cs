namespace Quorel.Download;

/// <summary>
/// The first screen of every run, and the one that every return to the start comes back to: brings the client up to
/// date.
/// </summary>
[ScreenOf(AppSceneType.SceneType.DownloadShortTop)]
public sealed class AppSceneDownloadShortTop() : AppScene<AppSceneDownloadShortTop>(TagName)
{
    public static readonly Tag TagName = new("DownloadShortTop");
    DownloadShort? m_main;

    public static AppResourceManager.Request? Download(string path, Action<string>? callback = null) =>
        AppResourceManager.Download(path, TagName, callback);

    /// <summary>Starts the client's update over, if it has begun.</summary>
    public static void JumpTop() => Instance?.m_main?.FromJumpTop();

    public override void FromJump(ScreenType screen) => App.Assert("FromJumpが未設定"); // no screen jumps here
    public override void FromBack(int shownId) => App.Assert("FromBackが未設定"); // no screen goes back here

    public override IEnumerator DownloadResource()
    {
        yield return null;
    }

    public override IEnumerator Init()
    {
        ApiCommManager.Instance!.RequestId2 = "0"; // as if the server had answered nothing yet
        AppCueSheetManager.Instance?.RemoveCueSheet(isAll: true);
        AppBgmManager.Instance?.BgmReset();
        SysOption.SetLandscape();
        SysOption.SetFrameRate();
        while (!AppSceneManager.AreSharedTextsLoaded) yield return null;
        m_main = Object.Add<DownloadShort>();
    }
}
