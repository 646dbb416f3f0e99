namespace Quorel.Features.Movie;

/// <summary>Shows the opening film, then goes to the screen that its caller has named.</summary>
[ScreenOf(AppSceneType.SceneType.Movie)]
public sealed class AppSceneMovie() : AppScene<AppSceneMovie>(TagName)
{
    public static readonly Tag TagName = new("Movie");
    public const string MoviePath = "movie/op_movie.mp4", ScreenPath = "Prefab/3D/Movie/Movie_Screen";

    MovieMain m_movieScreen = null!;

    /// <summary>The screen to open after the film; the title screen unless the caller names another.</summary>
    public ScreenType NextScreen { get; private set; } = ScreenType.Title_Top;

    protected override void onAwake() => Object.Add<AppMovieManager>();

    /// <param name="nextScreen">The screen to open after the film.</param>
    public static void Open(ScreenType nextScreen) =>
        AppSceneManager.Next(
            nextScreen == ScreenType.Menu_Top ? ScreenType.Menu_Movie_Game : ScreenType.Title_Movie_Game,
            (AppSceneDownloadMovie.NextScreenKey, nextScreen));

    public override void FromNext(ScreenType screen, Dictionary<string, object?>? args)
    {
        if (args?.GetValueOrDefault(AppSceneDownloadMovie.NextScreenKey)
            is ScreenType nextScreen and not ScreenType.None_Top)
            NextScreen = nextScreen;
    }

    public override void FromJump(ScreenType screen) => App.Assert("FromJumpが未設定");
    public override void FromBack(int shownId) => App.Assert("FromBackが未設定");

    /// <summary>Downloads what the screen needs besides the film.</summary>
    public static void DownloadScreen(Tag tagName)
    {
        AppBgmManager.Instance?.MusicDownload();
        SysDownload.Download(ScreenPath, tagName);
    }

    public override IEnumerator DownloadResource()
    {
        DownloadScreen(TagName);
        yield return null;
    }

    public override IEnumerator Init()
    {
        AppIdleTimerDisabled.On();
        m_movieScreen = AppUIManager.CreateInstance<MovieMain>(ScreenPath, App.UI.D3D, TagName);
        m_movieScreen.onAwake();
        AppBgmManager.Instance?.PlayStop();
        yield return null;
    }

    public override void UpdateStart() => m_movieScreen.onStart();

    public override void UnloadResource()
    {
        AppIdleTimerDisabled.Off();
        base.UnloadResource();
    }
}
