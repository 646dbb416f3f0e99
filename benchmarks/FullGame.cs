using System.Diagnostics;
using Quorel.Content.Tool;
using Quorel.Core;
using Quorel.Desktop;
using Quorel.Engine.Devices;
using Quorel.Engine.Playing;
using Quorel.Engine.Scenes;
using Quorel.Net.Requests;
using ScreenType = Quorel.Core.AppScreen.ScreenType;

namespace Quorel.Benchmarks;

/// <summary>
/// The whole game with its server, without a window, for a player who has everything and has signed in.
/// </summary>
sealed class FullGame : IDisposable
{
    const double Step = 1 / 60.0;
    const int LongestWait = 20_000;

    readonly DirectoryInfo m_folder = Directory.CreateTempSubdirectory("quorel-bench-");
    readonly HandClock m_clock = new();
    readonly HandTouches m_hands = new();
    readonly SilentPainter m_painter = new();
    readonly LocalGame m_game;

    public FullGame()
    {
        var scene = new Scene(m_clock, m_painter, m_hands)
        {
            Device = new SilentDevice(m_folder.FullName, ProjectFolder.Package)
        };
        m_game = new(scene, LocalGame.Prepare(new() { ContentFolder = ProjectFolder.Packed, Profile = "full" }))
        {
            SkipsSplash = true
        };
        Until(() => m_game.Server != null);
        Until(() => AppSceneManager.CurrentScreen == ScreenType.Title_Top && AppSceneManager.IsIdle);
        bool loaded = false;
        SysRequestInfo.Basic(_ => SysRequestInfo.Event(_ => SysRequestInfo.Low(_ =>
            SysRequestMypage.Mypage(_ => loaded = true))));
        Until(() => loaded);
    }

    public int DrawCalls => m_painter.DrawCalls;
    public double Seconds => m_clock.Seconds;

    /// <summary>As soon as nothing lies over it.</summary>
    public void Tap(string what) => Until(() => new PlayingHand(m_hands).Tap(what));

    public void Open(ScreenType screen, params (string Key, object? Value)[] arguments)
    {
        AppSceneManager.Next(screen, arguments);
        Until(() => AppSceneManager.CurrentScreen == screen && AppSceneManager.IsIdle);
    }

    public void Until(Func<bool> state)
    {
        for (int i = 0; !state(); i++)
        {
            if (i > LongestWait) throw new TimeoutException($"{AppSceneManager.CurrentScreen} doesn't go on");
            Thread.Sleep(1);
            Frame();
        }
    }

    public void Frame()
    {
        m_clock.Step(Step);
        m_game.Frame();
    }

    /// <summary>As before a player: it stands for the time that it has taken.</summary>
    public void LiveFrame()
    {
        long start = Stopwatch.GetTimestamp();
        m_game.Frame();
        m_clock.Step(Stopwatch.GetElapsedTime(start).TotalSeconds);
    }

    public void Dispose()
    {
        m_game.Dispose();
        m_folder.Delete(true);
    }
}
