using System.Diagnostics;
using System.Runtime.CompilerServices;
using Quorel.Engine.Devices;
using Quorel.Engine.Drawing;
using Quorel.Engine.Scenes;

namespace Quorel.Tests;

/// <summary>
/// A scene for tests of single parts of the game, without window and sound. Its clock is moved by hand, and its folder
/// is deleted with it. Tests that use it belong to the collection "scene". For the whole game there is
/// <see cref="TestGame"/>.
/// </summary>
public sealed class Stage : IDisposable
{
    const double Step = 0.016;
    static readonly TimeSpan s_patience = TimeSpan.FromSeconds(20);

    /// <param name="painter">A painter that records what is drawn; null for one that draws nothing.</param>
    public Stage(IPainter? painter = null)
    {
        Clear();
        Device = new(Folder, Directory.CreateDirectory(Path.Combine(Folder, "package")).FullName);
        Scene = new(Clock, painter ?? Painter, Hands) { Device = Device };
    }

    /// <summary>Disposes of the scene that a test has left behind when its constructor failed.</summary>
    internal static void Clear()
    {
        if (Scene.IsRunning) Scene.Current.Dispose();
    }

    public string Folder { get; } = Directory.CreateTempSubdirectory("quorel-stage-").FullName;
    public HandClock Clock { get; } = new();
    public HandTouches Hands { get; } = new();
    public SilentPainter Painter { get; } = new();
    public SilentDevice Device { get; }
    public Scene Scene { get; }

    public void Frames(int count = 1, double step = Step)
    {
        for (int i = 0; i < count; i++)
        {
            Clock.Step(step);
            Scene.Frame();
        }
    }

    /// <summary>
    /// Runs frames until the state is true. Each frame sleeps for a millisecond, as the state may wait for a thread.
    /// </summary>
    public void Until(Func<bool> state, double step = Step,
        [CallerArgumentExpression(nameof(state))] string what = "") => Until(state, () =>
        {
            Thread.Sleep(1);
            Frames(1, step);
        }, 0, () => what);

    /// <summary>
    /// Runs frames until the state is true. Asks before each frame, and never again once it was true: the state may be
    /// a tap.
    /// </summary>
    /// <param name="frames">The number of frames to run before the wait may time out, however long they take.</param>
    internal static void Until(Func<bool> state, Action frame, int frames, Func<string> report)
    {
        long since = Stopwatch.GetTimestamp();
        for (int i = 0; !state(); i++)
        {
            if (i >= frames && Stopwatch.GetElapsedTime(since) > s_patience)
                throw new TimeoutException($"Still not: {report()}");
            frame();
        }
    }

    public void Dispose()
    {
        Scene.Dispose();
        Directory.Delete(Folder, true);
    }
}
