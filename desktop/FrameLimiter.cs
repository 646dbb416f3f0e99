using Quorel.Assets;
using Quorel.Core;

namespace Quorel.Desktop;

/// <summary>Says how often the game is played and drawn.</summary>
sealed class FrameLimiter(Window window, IClock clock)
{
    /// <summary>Frames in a second while the game loads, and while it rests.</summary>
    const int LoadingRate = 240, RestRate = 20;

    /// <summary>Seconds without a touch until the game rests.</summary>
    const double RestDelay = 5;

    /// <summary>The most seconds for which nothing new is drawn before the title.</summary>
    const double MaxKeptPictureDuration = 1;

    double m_keepsPictureSince = double.NaN;
    bool m_hasTitleAppeared;

    /// <summary>
    /// Sets the rate of the next frame, and returns whether it is drawn. A frame that isn't drawn only lets the game go
    /// on. Called once before every frame.
    /// </summary>
    public bool PrepareFrame(LocalGame game)
    {
        if (window.Painter is { IsBetweenPictures: true, HasPendingPicture: false }) return false;
        if (KeepsPicture(game) && !window.Painter.HasPendingPicture && !window.Painter.IsFilming)
        {
            Thread.Sleep(1);
            return false;
        }
        window.LimitFrameRate(ChooseFrameRate());
        return true;

        int ChooseFrameRate()
        {
            if (IsAway) return RestRate;
            if (!IsWatched(game)) return LoadingRate;
            return IsResting ? RestRate : Time.TargetFrameRate;
        }
    }

    /// <summary>
    /// Whether the window keeps its picture. Between the last splash picture and the title there is much to do and
    /// nothing to see, unless it takes long, and without a graphics card drawing would cost more than the work.
    /// </summary>
    bool KeepsPicture(LocalGame game)
    {
        if (m_hasTitleAppeared || AppSceneManager.Instance == null && !game.SkipsSplash) return false;
        if (double.IsNaN(m_keepsPictureSince)) m_keepsPictureSince = clock.Seconds;
        m_hasTitleAppeared = clock.Seconds - m_keepsPictureSince > MaxKeptPictureDuration
            || AppSceneManager.IsIdle && AppSceneManager.CurrentScreen >= AppScreen.ScreenType.Title_Top;
        return !m_hasTitleAppeared;
    }

    /// <summary>
    /// Whether the window is put away, and no download runs that the player will want when it comes back.
    /// </summary>
    bool IsAway => window.IsAway && !AppResourceManager.IsDownload;

    /// <summary>
    /// Whether the home page, which may stay open all day, is drawn less often, to leave the processor to other
    /// programs. Only so where there is no graphics card and the player does nothing.
    /// </summary>
    bool IsResting =>
        !Window.HasGraphicsCard && AppSceneManager.CurrentScreen == AppScreen.ScreenType.Mypage_Top
            && window.Touches.IdleSeconds > RestDelay;

    /// <summary>
    /// Whether there is something to see, for which the player's choice of frame rate holds. Loading goes on frame by
    /// frame, and is quicker with more frames.
    /// </summary>
    static bool IsWatched(LocalGame game) =>
        AppSceneManager.Instance == null
            ? !game.SkipsSplash
            : AppDownloadProgress.IsOn
                || (AppSceneManager.IsIdle && AppSceneManager.CurrentScreen >= AppScreen.ScreenType.Title_Top);
}
