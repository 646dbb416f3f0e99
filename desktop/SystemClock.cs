using System.Diagnostics;

namespace Quorel.Desktop;

public sealed class SystemClock : IClock
{
    readonly long m_start = Stopwatch.GetTimestamp();

    public double Seconds => Stopwatch.GetElapsedTime(m_start).TotalSeconds;
    public DateTimeOffset Now => DateTimeOffset.Now;
}
