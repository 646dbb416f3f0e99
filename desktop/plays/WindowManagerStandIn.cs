using System.Runtime.InteropServices;
using Raylib_cs;

namespace Quorel.Desktop.Plays;

/// <summary>Puts the program's window away, because the display on which plays run has no window manager.</summary>
static partial class WindowManagerStandIn
{
    /// <summary>States of a window for the display: shown, and put away.</summary>
    const int NormalState = 1, IconicState = 3;

    /// <summary>How a window's property is set in X: its items have 32 bits, and replace those that it had.</summary>
    const int LongItems = 32, Replace = 0;

    static readonly TimeSpan s_awayDuration = TimeSpan.FromSeconds(1);

    /// <summary>
    /// Minimises the window for a second. The window comes back by itself, also when the game stands still meanwhile.
    /// </summary>
    public static async Task MinimizeForAWhile()
    {
        // The window is found by its focus, because other plays have windows on the same display.
        Raylib.SetWindowFocused();
        nint display = XOpenDisplay(0);
        XGetInputFocus(display, out nint window, out _);
        SetWindowState(display, window, IconicState);
        await Task.Delay(s_awayDuration);
        SetWindowState(display, window, NormalState);
        XCloseDisplay(display);
    }

    static void SetWindowState(nint display, nint window, int state)
    {
        nint name = XInternAtom(display, "WM_STATE", onlyIfThere: 0);
        XChangeProperty(display, window, name, name, LongItems, Replace, [state, 0], items: 2);
        XFlush(display);
    }

    [LibraryImport("libX11.so.6")]
    private static partial nint XOpenDisplay(nint name);

    [LibraryImport("libX11.so.6")]
    private static partial int XGetInputFocus(nint display, out nint window, out int revertsTo);

    [LibraryImport("libX11.so.6", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint XInternAtom(nint display, string name, int onlyIfThere);

    [LibraryImport("libX11.so.6")]
    private static partial int XChangeProperty(nint display, nint window, nint name, nint type, int bits, int mode,
        nint[] value, int items);

    [LibraryImport("libX11.so.6")]
    private static partial int XFlush(nint display);

    [LibraryImport("libX11.so.6")]
    private static partial int XCloseDisplay(nint display);
}
