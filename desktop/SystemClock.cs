/*
 * Measures seconds from its own creation with Stopwatch, which changes to the system's time don't
 * shift.
 */
using System.Diagnostics;

namespace Quorel.Desktop;

public sealed class SystemClock : IClock
{
    readonly long m_startTime = Stopwatch.GetTimestamp();

    public double Seconds => Stopwatch.GetElapsedTime(m_startTime).TotalSeconds;
    public DateTimeOffset Now => DateTimeOffset.Now;
}
