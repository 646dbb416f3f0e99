using Quorel.Features.Title;

namespace Quorel.Download;

/// <summary>
/// Fetches what the title and the menus need, or everything when the player has asked for it, and leads to the title.
/// </summary>
[ScreenOf(AppSceneType.SceneType.DownloadLong)]
public sealed class AppSceneDownloadLong() : AppScene<AppSceneDownloadLong>(TagName)
{
    public static readonly Tag TagName = new("DownloadLong");
    public const string KeywordPath = "DataAsset/AndroidBack/KeywordCloseDialog.asset";

    /// <summary>Whether to download all files now. Those that were once found whole aren't checked again.</summary>
    public static bool downloadAll { get; set; }

    public override void FromJump(ScreenType screen) => App.Assert("FromJumpが未設定"); // no screen jumps here
    public override void FromBack(int shownId) => App.Assert("FromBackが未設定"); // no screen goes back here

    public override IEnumerator DownloadResource()
    {
        AppResourceManager.Download(KeywordPath, TagName);
        var pages = AppDownloadProgress.DownloadAsset(TagName);
        while (pages is { IsDone: false }) yield return null;
        if (pages is { IsError: false }) AppDownloadProgress.DownloadAssetLong(TagName);
    }

    public override IEnumerator Init()
    {
        AppSceneTitle.LoadProbableTitlePage();
        AppAndroidBackManager.LoadAsset(); // the button texts that close a dialog
        AppBasicCueSheet.CreateCueSheet();
        AppDownloadProgress.Init(TagName, afterSetup, downloadAsset);
        yield return null;
    }

    public override void UpdateStart() => AppDownloadProgress.DownloadStart();

    public override void UnloadResource()
    {
        AppDownloadProgress.UnloadResource();
        base.UnloadResource();
    }

    /// <summary>Downloads what must lie on the device before the title opens, also the files of the menus.</summary>
    static void downloadAsset()
    {
        int master = ApiCommManager.Instance!.DataStoreReader.VersionResource?.body?.master ?? 0;
        AppResourceManager.Download(master == 0 ? "String/infobasic.bin" : $"String/infobasic_{master}.bin", TagName);
        AppBgmManager.Instance?.MusicDownload();
        SysDownload.Scene();
        StaticMenu.Download();
        // If the title downloaded these files, the progress bar, which is still seen there, would begin again.
        AppSceneTitle.DownloadProbableTitlePage();
        if (!downloadAll) return;
        foreach (string path in AppResourceManager.Instance!.GetAllAssets())
            AppResourceManager.Download(path.ToLowerInvariant(), TagName);
        downloadAll = false;
    }

    void afterSetup() => Run(afterSetupAsync());

    /// <summary>
    /// Makes the persistent menus, once the texts are there and before the player's data comes. Then the title opens.
    /// </summary>
    IEnumerator afterSetupAsync()
    {
        AppSceneManager.CreateStaticString();
        while (!AppSceneManager.AreSharedTextsLoaded) yield return null;
        StaticMenu.Create();
        StaticDialog.Create();
        SysRequestInfo.Basic(status =>
        {
            // The player may have gone back to the start before the server answered.
            if (IsDiscarded) return;
            if (status is enStatusCode.OK or enStatusCode.RequiredPlayerInfo)
                AppSceneManager.Next(ScreenType.Title_Top);
            else ApiCommManager.Instance!.Screens?.OpenTop(status);
        });
    }
}
