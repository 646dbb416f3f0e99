using System.Runtime.InteropServices;
using Raylib_cs;

namespace Quorel.Desktop;

partial class ClickCount
{
    const int LeftMouseDown = 1;

    /// <summary>How many clicks macOS had counted at the last call.</summary>
    uint m_lastCount;

    void ListenOnMac() => m_lastCount = CGEventSourceCounterForEventType(session: 0, LeftMouseDown);

    void CountOnMac()
    {
        uint count = CGEventSourceCounterForEventType(session: 0, LeftMouseDown);
        // macOS also counts the clicks on other windows, which have the focus then.
        if (count != m_lastCount && Raylib.IsWindowFocused()) AddClick(position: null);
        m_lastCount = count;
    }

    [LibraryImport("/System/Library/Frameworks/CoreGraphics.framework/CoreGraphics")]
    private static partial uint CGEventSourceCounterForEventType(int session, int kind);
}
