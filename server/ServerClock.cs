using System.Diagnostics;

namespace Quorel.Server;

/// <summary>The time of the served world, without a zone. It runs on from whatever it is set to.</summary>
public sealed class ServerClock(DateTime start)
{
    readonly Lock m_lock = new();
    DateTime m_start = start;
    long m_from = Stopwatch.GetTimestamp();

    public DateTime Now
    {
        get
        {
            lock (m_lock) return m_start + Stopwatch.GetElapsedTime(m_from);
        }
        set
        {
            lock (m_lock) (m_start, m_from) = (value, Stopwatch.GetTimestamp());
        }
    }
}
