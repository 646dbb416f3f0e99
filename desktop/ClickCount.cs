namespace Quorel.Desktop;

/// <summary>
/// Counts the clicks of the left button, and knows where the last one was. The window library only knows whether the
/// button is down now, and misses all clicks shorter than a frame, as most taps on touch screens and touchpads are.
/// Where the system can't be asked, short clicks stay missed.
/// </summary>
sealed partial class ClickCount
{
    readonly Lock m_lock = new();
    int m_clicks;
    Vector2? m_position;

    public ClickCount()
    {
        try
        {
            if (OperatingSystem.IsLinux()) ListenOnLinux();
            else if (OperatingSystem.IsWindows()) ListenOnWindows();
            else if (OperatingSystem.IsMacOS()) ListenOnMac();
        }
        catch (Exception e) when (e is DllNotFoundException or EntryPointNotFoundException) { }
    }

    /// <summary>Returns the number of clicks since the last call, on any window.</summary>
    /// <param name="position">Where on the screen the last click was; null when there was none, or when that isn't
    /// known.</param>
    public int Read(out Vector2? position)
    {
        if (OperatingSystem.IsMacOS()) CountOnMac();
        lock (m_lock)
        {
            (int clicks, position) = (m_clicks, m_position);
            (m_clicks, m_position) = (0, null);
            return clicks;
        }
    }

    void AddClick(Vector2? position)
    {
        lock (m_lock) (m_clicks, m_position) = (m_clicks + 1, position);
    }
}
