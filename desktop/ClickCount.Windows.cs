/*
 * Counts left clicks on Windows by putting HandleMessage in front of the window's own procedure.
 * Raylib's window must exist before ListenOnWindows is called. Each message is passed on to the
 * earlier procedure, without which the window library would get no input.
 */
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Quorel.Desktop;

unsafe partial class ClickCount
{
    const int WindowProcedure = -4, LeftButtonDown = 0x201;
    /// <summary>
    /// Static, because Windows calls HandleMessage without an instance. It is set before the
    /// procedure is exchanged, so that the first click finds it.
    /// </summary>
    static ClickCount? s_current;
    static nint s_nextProcedure;

    void ListenOnWindows()
    {
        s_current = this;
        s_nextProcedure = SetWindowLongPtr((nint)Raylib.GetWindowHandle(), WindowProcedure, &HandleMessage);
    }

    /// <summary>Receives the window's messages from Windows, before the window library does.</summary>
    [UnmanagedCallersOnly]
    static nint HandleMessage(nint window, uint message, nint keys, nint position)
    {
        if (message == LeftButtonDown)
        {
            // Windows packs both numbers of the place into one.
            short x = (short)position, y = (short)(position >> 16);
            s_current!.AddClick(Raylib.GetWindowPosition() + new Vector2(x, y));
        }
        return CallWindowProc(s_nextProcedure, window, message, keys, position);
    }

    [LibraryImport("user32", EntryPoint = "SetWindowLongPtrW")]
    private static partial nint SetWindowLongPtr(nint window, int index,
        delegate* unmanaged<nint, uint, nint, nint, nint> value);

    [LibraryImport("user32", EntryPoint = "CallWindowProcW")]
    private static partial nint CallWindowProc(nint procedure, nint window, uint message, nint keys, nint position);
}
