using Quorel.Features.Title;

namespace Quorel.Features.Movie;

/// <summary>Plays the film until it ends or the player taps, then opens the next screen.</summary>
public sealed class MovieMain : Component
{
    /// <summary>The value under AppSceneTitle.KEY_IsTutorialMovie while the film follows the prologue.</summary>
    const int FilmAfterPrologue = 2;

    /// <summary>
    /// Seconds after the prologue during which taps are ignored: the player may still be tapping through its text.
    /// </summary>
    const float IgnoredTapsDuration = 3;

    /// <summary>The player of another film, which a template may contain; null when there is none.</summary>
    [Authored] AppMoviePlayer? m_player;
    [Authored] SceneObject? mediaMoviePlayer;

    readonly Procedure m_proc = new();
    MediaPlayer? media_player;

    static bool IsAfterPrologue => SysUser.Instance.main_tutorial_id == TutorialStep.Start
        && AppGlobalManager.GetInt(AppSceneTitle.KEY_IsTutorialMovie, 0) == FilmAfterPrologue;

    public void onAwake()
    {
        mediaMoviePlayer ??= new SceneObject("MediaMoviePlayer", Object);
        mediaMoviePlayer.GetOrAdd<MediaPlayer>().Volume = SysOption.GetOptionVolumeBgm();
        media_player = MoviePlayerUtils.MovieShow(mediaMoviePlayer, AppSceneMovie.MoviePath);
        // The film starts only when the curtain is open.
        MoviePlayerUtils.MoviePause(mediaMoviePlayer);
    }

    public void onStart()
    {
        float tapsAllowedAt = AppTime.time + (IsAfterPrologue ? IgnoredTapsDuration : 0);
        m_proc.Func = () =>
        {
            if (onClickCheck() && AppTime.time >= tapsAllowedAt) Skip();
        };
        AppAndroidBackManager.SetEnterAction(Skip);
        AppAndroidBackManager.SetDelegate(Skip);
        MoviePlayerUtils.MoviePlay(mediaMoviePlayer);
        m_player?.Play(nextScene);
    }

    protected override void Tick(float step)
    {
        m_proc.Update();
        if (media_player is { IsFinished: true }) nextScene();
    }

    static bool onClickCheck() => Scene.Current.Touches.Fingers is [{ Phase: TouchPhase.Ended }, ..];

    void Skip()
    {
        if (m_proc.Func != null) AppBasicCueSheet.ClickPlay();
        nextScene();
    }

    void nextScene()
    {
        // The film hasn't begun yet, or the scene is already being left.
        if (m_proc.Func == null) return;
        m_proc.Func = null;
        if (IsAfterPrologue)
            SysRequestTutorial.SetMainTutorialID(TutorialStep.AfterFilm, SysRequest.OnSuccess(OpenNextScreen));
        else OpenNextScreen();
    }

    static void OpenNextScreen() => AppSceneManager.Next(AppSceneMovie.Instance!.NextScreen);
}
