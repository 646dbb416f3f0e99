using System.Runtime.InteropServices;
using Raylib_cs;

namespace Quorel.Desktop;

partial class ClickCount
{
    const int LeftMouseDown = 1;

    /// <summary>How many clicks macOS had counted at the last call.</summary>
    uint m_before;

    void ListenToMac() => m_before = CGEventSourceCounterForEventType(0, LeftMouseDown);

    void CountOnMac()
    {
        uint now = CGEventSourceCounterForEventType(0, LeftMouseDown);
        // macOS also counts the clicks on other windows, which have the focus then.
        if (now != m_before && Raylib.IsWindowFocused()) Count(null);
        m_before = now;
    }

    [LibraryImport("/System/Library/Frameworks/CoreGraphics.framework/CoreGraphics")]
    private static partial uint CGEventSourceCounterForEventType(int session, int kind);
}
