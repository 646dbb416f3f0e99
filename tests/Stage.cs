using System.Diagnostics;
using System.Runtime.CompilerServices;
using Quorel.Engine.Devices;
using Quorel.Engine.Drawing;
using Quorel.Engine.Scenes;

namespace Quorel.Tests;

/// <summary>
/// A scene for the parts of the game, without window and sound: a clock moved by hand, fingers, and a device whose
/// folder goes with it. Tests that use it belong to the collection "scene". For the whole game there is
/// <see cref="TestGame"/>.
/// </summary>
public sealed class Stage : IDisposable
{
    const double Step = 0.016;
    static readonly TimeSpan s_patience = TimeSpan.FromSeconds(20);

    /// <param name="painter">One that watches what is drawn; without it all is painted for nobody.</param>
    public Stage(IPainter? painter = null)
    {
        Clear();
        Device = new(Folder, Directory.CreateDirectory(Path.Combine(Folder, "package")).FullName);
        Scene = new(Clock, painter ?? Painter, Hands) { Device = Device };
    }

    /// <summary>Ends what a test has left whose constructor failed, which nobody disposes of.</summary>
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

    /// <summary>Runs frames, each a moment of real time for the threads that the state may wait for.</summary>
    public void Until(Func<bool> state, double step = Step,
        [CallerArgumentExpression(nameof(state))] string what = "") => Until(state, () =>
        {
            Thread.Sleep(1);
            Frames(1, step);
        }, 0, () => what);

    /// <summary>Asks before each frame, and never again once it is true: the state may be a tap.</summary>
    /// <param name="frames">The least that it is given, however long they take.</param>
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
