namespace Quorel.Server;

/// <summary>The time of the served world, without a zone. It runs on from whatever it is set to, also while the computer sleeps, and never back.</summary>
public sealed class ServerClock(DateTime start)
{
    readonly Lock m_lock = new();
    DateTime m_now = start, m_seen = DateTime.UtcNow;

    public DateTime Now
    {
        get
        {
            lock (m_lock)
            {
                var seen = DateTime.UtcNow;
                if (seen > m_seen) m_now += seen - m_seen;
                m_seen = seen;
                return m_now;
            }
        }
        set
        {
            lock (m_lock) (m_now, m_seen) = (value, DateTime.UtcNow);
        }
    }
}
