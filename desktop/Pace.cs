using Quorel.Assets;
using Quorel.Core;

namespace Quorel.Desktop;

/// <summary>Says how often the game is played and drawn.</summary>
sealed class Pace(Window window, IClock clock)
{
    const int LoadingRate = 240, RestRate = 20;
    const double RestsAfter = 5, StillFor = 1;

    double m_still = double.NaN;
    bool m_hasCome;

    /// <summary>Called once before every frame. False for one that nobody needs to see: it shall only go on.</summary>
    public bool IsSeen(LocalGame game)
    {
        if (window.Painter is { IsBetweenPictures: true, HasToKeep: false }) return false;
        if (IsStill(game) && !window.Painter.HasToKeep && !window.Painter.IsFilming)
        {
            Thread.Sleep(1);
            return false;
        }
        window.Limit(IsAway ? RestRate
            : !IsWatched(game) ? LoadingRate
            : IsResting ? RestRate : Time.TargetRate);
        return true;
    }

    /// <summary>
    /// From the last splash picture to the title there is much to do and nothing to see, unless it takes long. Without
    /// a graphics card drawing it again and again would cost more than the work.
    /// </summary>
    bool IsStill(LocalGame game)
    {
        if (m_hasCome || AppSceneManager.Instance == null && !game.SkipsSplash) return false;
        if (double.IsNaN(m_still)) m_still = clock.Seconds;
        m_hasCome = clock.Seconds - m_still > StillFor
            || AppSceneManager.IsIdle && AppSceneManager.CurrentScreen >= AppScreen.ScreenType.Title_Top;
        return !m_hasCome;
    }

    /// <summary>The window is put away, and nothing is fetched that somebody will want when it comes back.</summary>
    bool IsAway => window.IsAway && !AppResourceManager.IsDownload;

    /// <summary>Home may stay open all day. Where the processor draws, it shall keep its other work.</summary>
    bool IsResting =>
        !Window.HasCard && AppSceneManager.CurrentScreen == AppScreen.ScreenType.Mypage_Top
            && window.Touches.Idle > RestsAfter;

    /// <summary>
    /// The player's choice holds for what there is to see. Loading goes on frame by frame and shall be quick.
    /// </summary>
    static bool IsWatched(LocalGame game) =>
        AppSceneManager.Instance == null
            ? !game.SkipsSplash
            : AppDownloadProgress.IsOn
                || (AppSceneManager.IsIdle && AppSceneManager.CurrentScreen >= AppScreen.ScreenType.Title_Top);
}
