using System.Diagnostics;
using System.Runtime.CompilerServices;
using Quorel.Engine.Devices;
using Quorel.Engine.Scenes;

namespace Quorel.Tests;

/// <summary>
/// A scene for tests of single parts of the game, without window and sound. Its clock is moved by hand, and its folder
/// is deleted with it. Tests that use it belong to the collection "scene". For the whole game there is
/// <see cref="TestGame"/>.
/// </summary>
public sealed class TestScene : IDisposable
{
    const double FrameSeconds = 0.016;
    static readonly TimeSpan s_timeout = TimeSpan.FromSeconds(20);

    /// <param name="painter">A painter that records what is drawn; null for one that draws nothing.</param>
    public TestScene(IPainter? painter = null)
    {
        DisposeOldScene();
        Device = new(Folder, Directory.CreateDirectory(Path.Combine(Folder, "package")).FullName);
        Scene = new(Clock, painter ?? Painter, Touches) { Device = Device };
    }

    /// <summary>Disposes of the scene that a test has left behind when its constructor failed.</summary>
    internal static void DisposeOldScene()
    {
        if (Scene.IsRunning) Scene.Current.Dispose();
    }

    public string Folder { get; } = Directory.CreateTempSubdirectory("quorel-stage-").FullName;
    public ManualClock Clock { get; } = new();
    public ManualTouches Touches { get; } = new();
    public SilentPainter Painter { get; } = new();
    public SilentDevice Device { get; }
    public Scene Scene { get; }

    public void RunFrames(int count = 1, double frameSeconds = FrameSeconds)
    {
        for (int i = 0; i < count; i++)
        {
            Clock.Step(frameSeconds);
            Scene.RunFrame();
        }
    }

    /// <summary>
    /// Runs frames until the state is true. Each frame sleeps for a millisecond, as the state may wait for a thread.
    /// </summary>
    public void Until(Func<bool> condition, double frameSeconds = FrameSeconds,
        [CallerArgumentExpression(nameof(condition))] string description = "") => Until(condition, () =>
        {
            Thread.Sleep(1);
            RunFrames(count: 1, frameSeconds);
        }, minFrames: 0, () => description);

    /// <summary>
    /// Runs frames until the state is true. Asks before each frame, and never again once it was true: the state may be
    /// a tap.
    /// </summary>
    /// <param name="minFrames">The number of frames to run before the wait may time out, however long they
    /// take.</param>
    internal static void Until(Func<bool> condition, Action runFrame, int minFrames, Func<string> describeWait)
    {
        long startTime = Stopwatch.GetTimestamp();
        for (int i = 0; !condition(); i++)
        {
            if (i >= minFrames && Stopwatch.GetElapsedTime(startTime) > s_timeout)
                throw new TimeoutException($"Still not: {describeWait()}");
            runFrame();
        }
    }

    public void Dispose()
    {
        Scene.Dispose();
        Directory.Delete(Folder, recursive: true);
    }
}
