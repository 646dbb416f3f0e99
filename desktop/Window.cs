using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Quorel.Desktop;

/// <summary>The program's one window, with what it draws and hears.</summary>
public sealed unsafe class Window : IDisposable
{
    static readonly PosixSignal[] s_stops = [PosixSignal.SIGINT, PosixSignal.SIGTERM, PosixSignal.SIGHUP];

    /// <summary>The numbers stand for no OpenGL, an older one, and none that draws on this screen.</summary>
    static readonly string[] s_noWindow =
        ["GLFW: Failed to initialize", "GLFW: Error: 65542", "GLFW: Error: 65543", "GLFW: Error: 65545"];

    readonly PosixSignalRegistration[] m_stops;
    readonly ManualResetEventSlim m_hasLeft = new();
    volatile bool m_isStopped;
    int m_rate;

    /// <summary>In pixels, before it filled the screen.</summary>
    (int Width, int Height) m_size;

    /// <summary>Without a graphics card the processor draws, and every frame costs it dearly.</summary>
    public static bool HasCard { get; } = !OperatingSystem.IsLinux()
        || Environment.GetEnvironmentVariable("LIBGL_ALWAYS_SOFTWARE") is null or "" or "0"
            && Directory.Exists("/dev/dri") && Directory.EnumerateFiles("/dev/dri", "renderD*").Any();

    /// <param name="smooth">Turned pictures have no stairs at their edges, where there is a graphics card.</param>
    public Window(string title, int width = 1136, int height = 640, bool smooth = true)
    {
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        // A window that is put away would else hold the game at once, before anything hears of it.
        Raylib.SetConfigFlags(ConfigFlags.ResizableWindow | ConfigFlags.VSyncHint | ConfigFlags.HighDpiWindow
            | ConfigFlags.AlwaysRunWindow | (smooth && HasCard ? ConfigFlags.Msaa4xHint : 0));
        Raylib.SetTraceLogCallback(&HearOpening);
        Raylib.InitWindow(width, height, title);
        Raylib.SetTraceLogCallback(null);
        Raylib.SetWindowMinSize(480, 270);
        Raylib.SetExitKey(KeyboardKey.Null); // Escape is the game's back key
        Painter = new();
        Touches = new();
        m_stops = [.. s_stops.Select(signal => PosixSignalRegistration.Create(signal, Stop))];
    }

    /// <summary>Whoever stops the program in its terminal, or with the session, closes the window.</summary>
    void Stop(PosixSignalContext signal)
    {
        // The second time it ends at once.
        signal.Cancel = !m_isStopped;
        m_isStopped = true;
        // When its terminal is closed, Windows ends the program as soon as this returns.
        if (OperatingSystem.IsWindows() && signal.Signal == PosixSignal.SIGHUP) m_hasLeft.Wait();
    }

    /// <summary>
    /// The library goes on after a window that failed to open, and then crashes; so the program ends here.
    /// </summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void HearOpening(int level, sbyte* text, sbyte* values)
    {
        string said = Logging.GetLogMessage((nint)text, (nint)values);
        if (!s_noWindow.Any(said.StartsWith)) return;
        Console.Error.WriteLine("Quorel can't open a window: it needs a display with OpenGL 3.3.");
        Environment.Exit(1);
    }

    public WindowPainter Painter { get; }
    public WindowTouches Touches { get; }
    public bool IsClosing => m_isStopped || Raylib.WindowShouldClose();

    /// <summary>Nobody sees it: it is an icon at the screen's edge.</summary>
    public bool IsAway => Raylib.IsWindowMinimized();

    /// <summary>F11 lets the game fill the screen, and brings the window back.</summary>
    public void ReadKeys()
    {
        if (Touches.TakeFillsScreen()) FillScreen();
        // Filling the screen it lies before all others, also before the one to which the player has turned.
        bool inFront = Raylib.IsWindowState(ConfigFlags.BorderlessWindowMode) && Raylib.IsWindowFocused();
        if (inFront == Raylib.IsWindowState(ConfigFlags.TopmostWindow)) return;
        if (inFront) Raylib.SetWindowState(ConfigFlags.TopmostWindow);
        else Raylib.ClearWindowState(ConfigFlags.TopmostWindow);
    }

    void FillScreen()
    {
        bool fills = !Raylib.IsWindowState(ConfigFlags.BorderlessWindowMode);
        if (fills) m_size = (Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
        Raylib.ToggleBorderlessWindowed();
        // The library brings it back smaller where the screen is dense.
        if (!fills && !OperatingSystem.IsMacOS()) Raylib.SetWindowSize(m_size.Width, m_size.Height);
    }

    /// <summary>A window that is larger than its screen has buttons which nobody can reach.</summary>
    public void FitScreen()
    {
        // There a screen's size isn't told in pixels, and none is so small.
        if (OperatingSystem.IsMacOS()) return;
        int screen = Raylib.GetCurrentMonitor();
        int width = Math.Min(Raylib.GetRenderWidth(), Raylib.GetMonitorWidth(screen));
        int height = Math.Min(Raylib.GetRenderHeight(), Raylib.GetMonitorHeight(screen));
        if ((width, height) == (Raylib.GetRenderWidth(), Raylib.GetRenderHeight())) return;
        // There its title would lie above the screen and its lowest buttons under the task bar.
        if (OperatingSystem.IsWindows())
        {
            Raylib.MaximizeWindow();
            return;
        }
        Raylib.SetWindowSize(width, height);
        var corner = Raylib.GetMonitorPosition(screen);
        Raylib.SetWindowPosition((int)corner.X, (int)corner.Y);
    }

    /// <summary>Frames a second at the most; the painter waits at the end of a frame that was faster.</summary>
    public void Limit(int rate)
    {
        if (rate == m_rate) return;
        m_rate = rate;
        Raylib.SetTargetFPS(rate);
    }

    public void Dispose()
    {
        m_hasLeft.Set();
        foreach (var stop in m_stops) stop.Dispose();
        Painter.Dispose();
        Raylib.CloseWindow();
    }
}
