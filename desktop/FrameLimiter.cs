using Quorel.Assets;
using Quorel.Core;

namespace Quorel.Desktop;

/// <summary>Chooses the rate of frames, and says which frames are drawn.</summary>
sealed class FrameLimiter(Window window, IClock clock)
{
    /// <summary>Frames in a second while the game loads, and while it rests.</summary>
    const int LoadingFrameRate = 240, IdleFrameRate = 20;

    /// <summary>Seconds without a touch until the game rests.</summary>
    const double IdleDelay = 5;

    /// <summary>The most seconds for which nothing new is drawn before the title.</summary>
    const double MaxKeptPictureDuration = 1;

    double m_oldPictureKeptSince = double.NaN;
    bool m_isSplashPictureOver;

    /// <summary>
    /// Sets the rate of the next frame, and returns whether it is drawn. A frame that isn't drawn only lets the game go
    /// on. Called once before every frame.
    /// </summary>
    public bool PrepareFrame(LocalGame game)
    {
        if (window.Painter is { IsBetweenFilmPictures: true, HasPendingPicture: false }) return false;
        if (KeepsSplashPicture(game) && !window.Painter.HasPendingPicture && !window.Painter.IsFilming)
        {
            Thread.Sleep(1); // leaves the processor to the threads that load
            return false;
        }
        window.LimitFrameRate(ChooseFrameRate());
        return true;

        int ChooseFrameRate()
        {
            if (IsMinimizedAndIdle) return IdleFrameRate;
            if (!HasSomethingToSee(game)) return LoadingFrameRate;
            return IsHomePageIdle ? IdleFrameRate : Time.TargetFrameRate;
        }
    }

    /// <summary>
    /// Whether the window keeps its picture. Between the last splash picture and the title there is much to do and
    /// nothing to see, unless it takes long, and without a graphics card drawing would cost more than the work.
    /// </summary>
    bool KeepsSplashPicture(LocalGame game)
    {
        if (m_isSplashPictureOver || AppSceneManager.Instance == null && !game.SkipsSplash) return false;
        if (double.IsNaN(m_oldPictureKeptSince)) m_oldPictureKeptSince = clock.Seconds;
        m_isSplashPictureOver = clock.Seconds - m_oldPictureKeptSince > MaxKeptPictureDuration
            || AppSceneManager.IsIdle && AppSceneManager.IsTitleReached;
        return !m_isSplashPictureOver;
    }

    /// <summary>
    /// Whether the window is put away, and no download runs that the player will want when it comes back.
    /// </summary>
    bool IsMinimizedAndIdle => window.IsMinimized && !AppResourceManager.IsDownload;

    /// <summary>
    /// Whether the home page, which may stay open all day, is drawn less often, to leave the processor to other
    /// programs. Only so where there is no graphics card and the player does nothing.
    /// </summary>
    bool IsHomePageIdle =>
        !Window.HasGraphicsCard && AppSceneManager.CurrentScreen == AppScreen.ScreenType.Mypage_Top
            && window.Touches.IdleSeconds > IdleDelay;

    /// <summary>
    /// Whether there is something to see, for which the player's choice of frame rate holds. Loading goes on frame by
    /// frame, and is quicker with more frames.
    /// </summary>
    static bool HasSomethingToSee(LocalGame game)
    {
        bool isSplashRunning = AppSceneManager.Instance == null;
        if (isSplashRunning) return !game.SkipsSplash;
        return AppDownloadProgress.IsOn || AppSceneManager.IsIdle && AppSceneManager.IsTitleReached;
    }
}
