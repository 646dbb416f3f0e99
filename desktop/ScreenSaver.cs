using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Quorel.Desktop;

/// <summary>
/// Keeps the screen lit while a film or a lesson runs by itself. Where the system can't be asked, the screen saver
/// comes as usual.
/// </summary>
static partial class ScreenSaver
{
    const uint Continuous = 0x80000000, DisplayRequired = 2;
    static nint s_display;
    static Process? s_holder;

    public static void Suspend(bool suspend)
    {
        try
        {
            if (OperatingSystem.IsWindows())
                SetThreadExecutionState(suspend ? Continuous | DisplayRequired : Continuous);
            else if (OperatingSystem.IsLinux())
            {
                // The screen stays lit as long as this connection is open.
                if (s_display == 0) s_display = XOpenDisplay(0);
                if (s_display == 0 || !XScreenSaverQueryExtension(s_display, out _, out _)) return;
                XScreenSaverSuspend(s_display, suspend);
                XFlush(s_display);
            }
            else if (OperatingSystem.IsMacOS())
            {
                s_holder?.Kill();
                // This command keeps the screen lit, and ends with the game.
                s_holder = suspend ? Process.Start("caffeinate", ["-d", "-w", $"{Environment.ProcessId}"]) : null;
            }
        }
        catch (Exception e) when (e is DllNotFoundException or EntryPointNotFoundException) { }
    }

    [LibraryImport("kernel32")]
    private static partial uint SetThreadExecutionState(uint state);

    [LibraryImport("libX11.so.6")]
    private static partial nint XOpenDisplay(nint name);

    [LibraryImport("libX11.so.6")]
    private static partial int XFlush(nint display);

    [LibraryImport("libXss.so.1")]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool XScreenSaverQueryExtension(nint display, out int events, out int errors);

    [LibraryImport("libXss.so.1")]
    private static partial void XScreenSaverSuspend(nint display, [MarshalAs(UnmanagedType.Bool)] bool suspend);
}
