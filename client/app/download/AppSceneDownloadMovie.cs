using Quorel.Features.Movie;
using Quorel.Features.Story;
using Quorel.Features.Title;

namespace Quorel.Download;

/// <summary>
/// Fetches the opening movie, then asks for the same screen again, which now shows it. New players first read the
/// prologue, which is fetched with the movie.
/// </summary>
[ScreenOf(AppSceneType.SceneType.DownloadMovie)]
public sealed class AppSceneDownloadMovie() : AppScene<AppSceneDownloadMovie>(TagName)
{
    public static readonly Tag TagName = new("DownloadMovie");
    public const string NextScreenKey = "nextScreen";

    /// <summary>
    /// What <see cref="AppSceneTitle.KEY_IsTutorialMovie"/> says of a new player's movie: that it is still to be
    /// downloaded, or that it follows the prologue.
    /// </summary>
    const int MovieNotDownloaded = 1, MovieAfterPrologue = 2;

    /// <summary>The screen that follows the movie.</summary>
    ScreenType m_nextScreen;

    static bool IsBeforePrologue =>
        SysUser.Instance.main_tutorial_id == TutorialStep.Start
            && AppGlobalManager.GetInt(AppSceneTitle.KEY_IsTutorialMovie, 0) == MovieNotDownloaded;

    public override void FromNext(ScreenType screen, Dictionary<string, object?>? args)
    {
        if (args?.GetValueOrDefault(NextScreenKey) is ScreenType nextScreen) m_nextScreen = nextScreen;
    }

    public override void FromJump(ScreenType screen) => App.Assert("FromJumpが未設定"); // no screen jumps here
    public override void FromBack(int shownId) => App.Assert("FromBackが未設定"); // no screen goes back here

    public override IEnumerator DownloadResource()
    {
        AppDownloadProgress.DownloadAssetLong(TagName);
        yield return null;
    }

    public override IEnumerator Init()
    {
        AppDownloadProgress.Init(TagName, nextScene, DownloadFiles);
        yield return null;
    }

    public override void UpdateStart() => AppDownloadProgress.DownloadStart();

    public override void UnloadResource()
    {
        AppDownloadProgress.UnloadResource();
        base.UnloadResource();
    }

    /// <summary>Downloads the movie and what the next screen needs, so that one bar counts all of it.</summary>
    static void DownloadFiles()
    {
        AppResourceManager.Download("movie/op_movie.mp4", TagName);
        if (IsBeforePrologue) AppSceneStoryMain.DownloadPrologue(TagName);
        else AppSceneMovie.DownloadScreen(TagName);
    }

    void nextScene()
    {
        if (IsBeforePrologue)
        {
            AppGlobalManager.SetInt(AppSceneTitle.KEY_IsTutorialMovie, MovieAfterPrologue);
            AppSceneManager.Jump(ScreenType.Story_Game);
        }
        else if (AppSceneManager.MovieScene == AppSceneType.SceneType.Movie)
            AppSceneManager.Next(AppSceneManager.CurrentScreen, (NextScreenKey, m_nextScreen));
        // The movie can't be downloaded, so the screen after the movie opens.
        else AppSceneManager.Next(m_nextScreen == ScreenType.None_Top ? ScreenType.Title_Top : m_nextScreen);
    }
}
