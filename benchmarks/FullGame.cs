/*
 * Starts the game and its server in one process and leads it to a loaded state that measurements
 * can begin from. The constructor returns only when the server is there, the title screen is idle
 * and four requests in a row have been answered. Nothing moves on by itself: RunFrame is the only
 * step, and Open, Tap and RunUntil repeat it until their condition holds.
 */
using Quorel.Content.Tool;
using Quorel.Core;
using Quorel.Desktop;
using Quorel.Engine.Devices;
using Quorel.Engine.Playing;
using Quorel.Engine.Scenes;
using Quorel.Net.Requests;
using ScreenType = Quorel.Core.AppScreen.ScreenType;

namespace Quorel.Benchmarks;

/// <summary>The whole game with its server, for a player who has everything and has signed in.</summary>
sealed class FullGame : IDisposable
{
    const double FrameSeconds = 1 / 60.0;
    const int MaxWaitFrames = 20_000;

    readonly DirectoryInfo m_folder = Directory.CreateTempSubdirectory("quorel-bench-");
    /// <summary>
    /// Null when a window is given, since the system clock then goes on by itself.
    /// </summary>
    readonly ManualClock? m_clock;
    readonly ManualTouches m_touches = new();
    readonly LocalGame m_game;

    /// <param name="window">The window that shows the game in real time. When null, a frame is 1/60 s.</param>
    public FullGame(Window? window = null)
    {
        IClock clock = window == null ? m_clock = new() : new SystemClock();
        var scene = new Scene(clock, (IPainter?)window?.Painter ?? new SilentPainter(), m_touches)
        {
            Device = new SilentDevice(m_folder.FullName, ProjectFolder.Package)
        };
        m_game = new(scene, LocalGame.Prepare(new() { ContentFolder = ProjectFolder.Packed, Profile = "full" }))
        {
            SkipsSplash = true
        };
        RunUntil(() => m_game.Server != null);
        RunUntil(() => AppSceneManager.CurrentScreen == ScreenType.Title_Top && AppSceneManager.IsIdle);
        // Each request is sent from the callback of the one before, so the flag turns true only
        // after the last answer.
        bool isLoaded = false;
        SysRequestInfo.Basic(_ => SysRequestInfo.Event(_ => SysRequestInfo.Low(_ =>
            SysRequestMypage.Mypage(_ => isLoaded = true))));
        RunUntil(() => isLoaded);
    }

    public int DrawCalls => m_game.Scene.Painter.DrawCalls;
    public double Seconds => m_game.Scene.Clock.Seconds;

    /// <summary>Taps an object as soon as nothing lies over it.</summary>
    public void Tap(string target) => RunUntil(() => new PlayingHand(m_touches).Tap(target));

    public void Open(ScreenType screen, params (string Key, object? Value)[] arguments)
    {
        AppSceneManager.Next(screen, arguments);
        RunUntil(() => AppSceneManager.CurrentScreen == screen && AppSceneManager.IsIdle);
    }

    /// <summary>
    /// The condition is checked before each frame, so nothing runs when it already holds.
    /// </summary>
    public void RunUntil(Func<bool> condition)
    {
        for (int i = 0; !condition(); i++)
        {
            // On the manual clock the limit is about 333 seconds of game time.
            if (i > MaxWaitFrames) throw new TimeoutException($"{AppSceneManager.CurrentScreen} doesn't go on");
            // Gives work outside this thread some real time, which frames on a manual clock would
            // otherwise outrun.
            Thread.Sleep(1);
            RunFrame();
        }
    }

    public void RunFrame()
    {
        m_clock?.Step(FrameSeconds);
        m_game.RunFrame();
    }

    public void Dispose()
    {
        // The game ends before its device's folder is deleted. A window given to the constructor
        // stays the caller's to close.
        m_game.Dispose();
        m_folder.Delete(recursive: true);
    }
}
