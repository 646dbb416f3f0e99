using System.Runtime.InteropServices;
using Raylib_cs;

namespace Quorel.Desktop;

/// <summary>
/// Counts the clicks of the left button, and knows where the last one was. The window library only knows whether it is
/// down now, and so it misses each one that is shorter than a frame, as a tap on the touchpad of a Mac mostly is. Where
/// neither X nor macOS can be asked, that is how it stays.
/// </summary>
sealed unsafe partial class ClickCount
{
    const int AllMasters = 1, RawPress = 15, Left = 1, GenericEvent = 35;

    readonly nint m_display;
    readonly int m_extension;
    readonly Lock m_lock = new();
    int m_clicks;
    Vector2? m_at;

    /// <summary>As many had macOS counted by the last time.</summary>
    uint m_before;

    public ClickCount()
    {
        if (OperatingSystem.IsMacOS()) m_before = CountOnMac();
        if (!OperatingSystem.IsLinux()) return;
        try
        {
            // From this version on presses are told although the window has taken them.
            int major = 2, minor = 2;
            m_display = XOpenDisplay(0);
            if (m_display == 0 || XQueryExtension(m_display, "XInputExtension", out m_extension, out _, out _) == 0
                || XIQueryVersion(m_display, ref major, ref minor) != 0)
            {
                m_display = 0;
                return;
            }
            byte* wanted = stackalloc byte[4];
            wanted[RawPress / 8] = 1 << RawPress % 8;
            var mask = new Mask { Device = AllMasters, Length = 4, Events = wanted };
            XISelectEvents(m_display, XDefaultRootWindow(m_display), &mask, 1);
            XFlush(m_display);
            // By the end of a long frame the mouse may be elsewhere, so each click is looked at when it happens.
            new Thread(Listen) { IsBackground = true, Name = "Clicks" }.Start();
        }
        catch (Exception e) when (e is DllNotFoundException or EntryPointNotFoundException)
        {
            m_display = 0;
        }
    }

    /// <summary>Since it was asked last, wherever they went.</summary>
    /// <param name="at">Where on the screen the last of them came down.</param>
    public int Read(out Vector2? at)
    {
        if (OperatingSystem.IsMacOS())
        {
            uint before = m_before;
            (m_before, at) = (CountOnMac(), null);
            // Behind other windows it would else take their clicks for its own.
            return Raylib.IsWindowFocused() ? (int)(m_before - before) : 0;
        }
        lock (m_lock)
        {
            (int clicks, at) = (m_clicks, m_at);
            (m_clicks, m_at) = (0, null);
            return clicks;
        }
    }

    static uint CountOnMac() => CGEventSourceCounterForEventType(0, Left);

    void Listen()
    {
        Event told;
        while (true)
        {
            XNextEvent(m_display, &told);
            if (told.Type != GenericEvent || told.Extension != m_extension || XGetEventData(m_display, &told) == 0)
                continue;
            bool clicked = told.Kind == RawPress && told.Data->Button == Left;
            XFreeEventData(m_display, &told);
            if (!clicked) continue;
            bool here = XQueryPointer(m_display, XDefaultRootWindow(m_display), out _, out _, out int x, out int y,
                out _, out _, out _) != 0;
            lock (m_lock) (m_clicks, m_at) = (m_clicks + 1, here ? new(x, y) : null);
        }
    }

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

    [LibraryImport("/System/Library/Frameworks/CoreGraphics.framework/CoreGraphics")]
    private static partial uint CGEventSourceCounterForEventType(int session, int kind);

    [LibraryImport("libX11.so.6")]
    private static partial nint XOpenDisplay(nint name);

    [LibraryImport("libX11.so.6")]
    private static partial nint XDefaultRootWindow(nint display);

    [LibraryImport("libX11.so.6", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int XQueryExtension(nint display, string name, out int extension, out int events,
        out int errors);

    [LibraryImport("libX11.so.6")]
    private static partial int XFlush(nint display);

    [LibraryImport("libX11.so.6")]
    private static partial int XQueryPointer(nint display, nint window, out nint root, out nint child, out int x,
        out int y, out int windowX, out int windowY, out uint buttons);

    [LibraryImport("libX11.so.6")]
    private static partial int XNextEvent(nint display, Event* told);

    [LibraryImport("libX11.so.6")]
    private static partial int XGetEventData(nint display, Event* told);

    [LibraryImport("libX11.so.6")]
    private static partial void XFreeEventData(nint display, Event* told);

    [LibraryImport("libXi.so.6")]
    private static partial int XIQueryVersion(nint display, ref int major, ref int minor);

    [LibraryImport("libXi.so.6")]
    private static partial int XISelectEvents(nint display, nint window, Mask* masks, int count);
}
