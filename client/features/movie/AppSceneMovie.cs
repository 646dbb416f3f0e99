using System.Collections;
using Quorel.Platform;
using ScreenType = Quorel.Core.AppScreen.ScreenType;

namespace Quorel.Features.Movie;

/// <summary>Shows the opening film, then goes to the screen that its caller has named.</summary>
[ScreenOf(AppSceneType.SceneType.Movie)]
public sealed class AppSceneMovie : AppScene<AppSceneMovie>, IAppScene
{
    public const string TagName = "Movie", MoviePath = "movie/op_movie.mp4", NextScreenKey = "nextScreen", ScreenPath = "Prefab/3D/Movie/Movie_Screen";

    MovieMain m_movieScreen = null!;

    /// <summary>Who names none comes from the title.</summary>
    public ScreenType NextScreen { get; private set; } = ScreenType.Title_Top;

    protected override void onAwake() => Object.Add<AppMovieManager>();

    public void FromNext(ScreenType screen, Dictionary<string, object?>? args)
    {
        if (args?.GetValueOrDefault(NextScreenKey) is ScreenType next and not ScreenType.None_Top) NextScreen = next;
    }

    public void FromJump(ScreenType screen) => App.Assert("FromJumpが未設定");
    public void FromBack(int enumId) => App.Assert("FromBackが未設定");

    public IEnumerator DownloadResource()
    {
        AppBgmManager.Instance?.MusicDownload();
        SysDownload.Download([ScreenPath + ".prefab"], TagName);
        yield return null;
    }

    public IEnumerator Init()
    {
        AppIdleTimerDisabled.On();
        m_movieScreen = AppUIManager.CreateInstance(ScreenPath, App.UI.D3D, TagName).First<MovieMain>()!;
        m_movieScreen.onAwake();
        AppBgmManager.Instance?.PlayStop();
        yield return null;
    }

    public void UpdateStart() => m_movieScreen.onStart();

    public void UnloadResource()
    {
        AppIdleTimerDisabled.Off();
        AppTagManager.ReleaseTags(TagName);
    }
}
