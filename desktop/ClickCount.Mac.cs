using System.Runtime.InteropServices;
using Raylib_cs;

namespace Quorel.Desktop;

partial class ClickCount
{
    const int LeftMouseDown = 1;

    /// <summary>As many had macOS counted by the last time.</summary>
    uint m_before;

    void ListenToMac() => m_before = CGEventSourceCounterForEventType(0, LeftMouseDown);

    void CountOnMac()
    {
        uint now = CGEventSourceCounterForEventType(0, LeftMouseDown);
        // Behind other windows it would else take their clicks for its own.
        if (now != m_before && Raylib.IsWindowFocused()) Count(null);
        m_before = now;
    }

    [LibraryImport("/System/Library/Frameworks/CoreGraphics.framework/CoreGraphics")]
    private static partial uint CGEventSourceCounterForEventType(int session, int kind);
}
