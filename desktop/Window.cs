using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Quorel.Desktop;

/// <summary>The program's one window, with its painter and its touches.</summary>
public sealed unsafe class Window : IDisposable
{
    static readonly PosixSignal[] s_stopSignals = [PosixSignal.SIGINT, PosixSignal.SIGTERM, PosixSignal.SIGHUP];

    /// <summary>
    /// Messages of the window library when no window can be opened. The numbers stand for no OpenGL, an older one, and
    /// none that draws on this screen.
    /// </summary>
    static readonly string[] s_openingErrors =
        ["GLFW: Failed to initialize", "GLFW: Error: 65542", "GLFW: Error: 65543", "GLFW: Error: 65545"];

    readonly PosixSignalRegistration[] m_stopRegistrations;
    readonly ManualResetEventSlim m_hasClosed = new();
    volatile bool m_isStopped;
    int m_frameRate;

    /// <summary>The window's size in pixels before it filled the screen.</summary>
    (int Width, int Height) m_windowedSize;

    /// <summary>
    /// Whether there is a graphics card. Without one the processor draws, and every frame costs much time.
    /// </summary>
    public static bool HasGraphicsCard { get; } = !OperatingSystem.IsLinux()
        || Environment.GetEnvironmentVariable("LIBGL_ALWAYS_SOFTWARE") is null or "" or "0"
            && Directory.Exists("/dev/dri") && Directory.EnumerateFiles("/dev/dri", "renderD*").Any();

    /// <param name="hasSmoothEdges">Whether turned pictures get smooth edges, where there is a graphics card.</param>
    public Window(string title, int width = 1136, int height = 640, bool hasSmoothEdges = true)
    {
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        // Without AlwaysRunWindow a window that is put away would hold the game at once, before the game hears of it.
        Raylib.SetConfigFlags(ConfigFlags.ResizableWindow | ConfigFlags.VSyncHint | ConfigFlags.HighDpiWindow
            | ConfigFlags.AlwaysRunWindow | (hasSmoothEdges && HasGraphicsCard ? ConfigFlags.Msaa4xHint : 0));
        Raylib.SetTraceLogCallback(&ExitIfWindowFailed);
        Raylib.InitWindow(width, height, title);
        Raylib.SetTraceLogCallback(null);
        Raylib.SetWindowMinSize(480, 270);
        Raylib.SetExitKey(KeyboardKey.Null); // Escape is the game's back key
        Painter = new();
        Touches = new();
        m_stopRegistrations = [.. s_stopSignals.Select(signal =>
            PosixSignalRegistration.Create(signal, HandleStopSignal))];
    }

    /// <summary>Closes the window when the program is stopped in its terminal, or with the session.</summary>
    void HandleStopSignal(PosixSignalContext signal)
    {
        // The first signal only asks the program to close its window; the second one ends it at once.
        signal.Cancel = !m_isStopped;
        m_isStopped = true;
        // When the program's terminal is closed, Windows ends the program as soon as this returns.
        if (OperatingSystem.IsWindows() && signal.Signal == PosixSignal.SIGHUP) m_hasClosed.Wait();
    }

    /// <summary>Ends the program when the window failed to open, because the library would go on and crash.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void ExitIfWindowFailed(int level, sbyte* text, sbyte* values)
    {
        string message = Logging.GetLogMessage((nint)text, (nint)values);
        if (!s_openingErrors.Any(message.StartsWith)) return;
        Console.Error.WriteLine("Quorel can't open a window: it needs a display with OpenGL 3.3.");
        Environment.Exit(1);
    }

    public WindowPainter Painter { get; }
    public WindowTouches Touches { get; }
    public bool IsClosing => m_isStopped || Raylib.WindowShouldClose();

    /// <summary>Whether the window is minimised.</summary>
    public bool IsMinimized => Raylib.IsWindowMinimized();

    /// <summary>Lets the game fill the screen when F11 was pressed, and brings the window back the next time.</summary>
    public void ReadKeys()
    {
        if (Touches.TakeFullScreenRequest()) FillScreen();
        // A window that fills the screen would cover the window to which the player has turned.
        bool isInFront = Raylib.IsWindowState(ConfigFlags.BorderlessWindowMode) && Raylib.IsWindowFocused();
        if (isInFront == Raylib.IsWindowState(ConfigFlags.TopmostWindow)) return;
        if (isInFront) Raylib.SetWindowState(ConfigFlags.TopmostWindow);
        else Raylib.ClearWindowState(ConfigFlags.TopmostWindow);
    }

    void FillScreen()
    {
        bool fillsScreen = !Raylib.IsWindowState(ConfigFlags.BorderlessWindowMode);
        if (fillsScreen) m_windowedSize = (Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
        Raylib.ToggleBorderlessWindowed();
        // The library makes the window too small on dense screens.
        if (!fillsScreen && !OperatingSystem.IsMacOS())
            Raylib.SetWindowSize(m_windowedSize.Width, m_windowedSize.Height);
    }

    /// <summary>Makes the window no larger than its screen, where the player couldn't reach all buttons.</summary>
    public void FitScreen()
    {
        // On macOS the size of a screen isn't given in pixels, and no screen is so small.
        if (OperatingSystem.IsMacOS()) return;
        int screen = Raylib.GetCurrentMonitor();
        int width = Math.Min(Raylib.GetRenderWidth(), Raylib.GetMonitorWidth(screen));
        int height = Math.Min(Raylib.GetRenderHeight(), Raylib.GetMonitorHeight(screen));
        if ((width, height) == (Raylib.GetRenderWidth(), Raylib.GetRenderHeight())) return;
        // On Windows the title of the window would lie above the screen, and its lowest buttons under the task bar.
        if (OperatingSystem.IsWindows())
        {
            Raylib.MaximizeWindow();
            return;
        }
        Raylib.SetWindowSize(width, height);
        var corner = Raylib.GetMonitorPosition(screen);
        Raylib.SetWindowPosition((int)corner.X, (int)corner.Y);
    }

    /// <summary>Sets the most frames a second. The painter waits at the end of a frame that was faster.</summary>
    public void LimitFrameRate(int rate)
    {
        if (rate == m_frameRate) return;
        m_frameRate = rate;
        Raylib.SetTargetFPS(rate);
    }

    public void Dispose()
    {
        m_hasClosed.Set();
        foreach (var stop in m_stopRegistrations) stop.Dispose();
        Painter.Dispose();
        Raylib.CloseWindow();
    }
}
