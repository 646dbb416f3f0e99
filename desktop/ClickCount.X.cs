using System.Runtime.InteropServices;

namespace Quorel.Desktop;

unsafe partial class ClickCount
{
    /// <summary>What X calls all mice together, and the left button.</summary>
    const int AllMasterDevices = 1, LeftButton = 1;

    /// <summary>
    /// Kinds of events in X: GenericEvent is any event of an extension of X, and RawPress the press of a mouse button,
    /// whichever window it belongs to.
    /// </summary>
    const int GenericEvent = 35, RawPress = 15;

    void ListenOnLinux()
    {
        // From version 2.2 of the extension on, X reports presses although the window has taken them.
        int majorVersion = 2, minorVersion = 2;
        nint display = XOpenDisplay(0);
        if (display == 0 || XQueryExtension(display, "XInputExtension", out int extension, out _, out _) == 0
            || XIQueryVersion(display, ref majorVersion, ref minorVersion) != 0)
            return;
        const int maskBytes = 4;
        byte* eventMask = stackalloc byte[maskBytes];
        eventMask[RawPress / 8] = 1 << RawPress % 8;
        var mask = new Mask { Device = AllMasterDevices, Length = maskBytes, Events = eventMask };
        XISelectEvents(display, XDefaultRootWindow(display), &mask, count: 1);
        XFlush(display);
        // By the end of a long frame the mouse may be elsewhere, so a thread notes its place with each click.
        new Thread(() => Listen(display, extension)) { IsBackground = true, Name = "Clicks" }.Start();
    }

    void Listen(nint display, int extension)
    {
        Event nextEvent;
        while (true)
        {
            XNextEvent(display, &nextEvent);
            if (nextEvent.Type != GenericEvent || nextEvent.Extension != extension
                || XGetEventData(display, &nextEvent) == 0)
                continue;
            bool isClick = nextEvent.Kind == RawPress && nextEvent.Data->Button == LeftButton;
            XFreeEventData(display, &nextEvent);
            if (!isClick) continue;
            bool hasPosition = XQueryPointer(display, XDefaultRootWindow(display), out _, out _, out int x, out int y,
                out _, out _, out _) != 0;
            AddClick(hasPosition ? new(x, y) : null);
        }
    }

    /// <summary>Which events of a device X reports: one bit for each kind of event, in a number of bytes.</summary>
    struct Mask
    {
        public int Device, Length;
        public byte* Events;
    }

    [StructLayout(LayoutKind.Explicit, Size = 192)]
    struct Event
    {
        [FieldOffset(0)] public int Type;
        [FieldOffset(32)] public int Extension;
        [FieldOffset(36)] public int Kind;
        [FieldOffset(48)] public Raw* Data;
    }

    [StructLayout(LayoutKind.Explicit)]
    struct Raw
    {
        [FieldOffset(56)] public int Button;
    }

    [LibraryImport("libX11.so.6")]
    private static partial nint XOpenDisplay(nint name);

    [LibraryImport("libX11.so.6")]
    private static partial nint XDefaultRootWindow(nint display);

    [LibraryImport("libX11.so.6", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int XQueryExtension(nint display,
        string name, out int extension, out int events, out int errors);

    [LibraryImport("libX11.so.6")]
    private static partial int XFlush(nint display);

    [LibraryImport("libX11.so.6")]
    private static partial int XQueryPointer(nint display, nint window, out nint root, out nint child, out int x,
        out int y, out int windowX, out int windowY, out uint buttons);

    [LibraryImport("libX11.so.6")]
    private static partial int XNextEvent(nint display, Event* eventData);

    [LibraryImport("libX11.so.6")]
    private static partial int XGetEventData(nint display, Event* eventData);

    [LibraryImport("libX11.so.6")]
    private static partial void XFreeEventData(nint display, Event* eventData);

    [LibraryImport("libXi.so.6")]
    private static partial int XIQueryVersion(nint display, ref int major, ref int minor);

    [LibraryImport("libXi.so.6")]
    private static partial int XISelectEvents(nint display, nint window, Mask* masks, int count);
}
