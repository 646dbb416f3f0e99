namespace Quorel.Server;

/// <summary>Counts tries that failed, by name and hour.</summary>
public sealed class FailedTries
{
    /// <summary>
    /// The most names that are counted. A client that invents a name for each try mustn't fill the memory.
    /// </summary>
    const int MaxNames = 1000;

    readonly Dictionary<string, (long Hour, int Count)> m_failuresByName = [];

    public int FailureCount(string name, DateTime now)
    {
        var (hour, count) = m_failuresByName.GetValueOrDefault(name);
        return hour == HourOf(now) ? count : 0;
    }

    public void AddFailure(string name, DateTime now)
    {
        int count = FailureCount(name, now) + 1;
        if (m_failuresByName.Count >= MaxNames) m_failuresByName.Clear();
        m_failuresByName[name] = (HourOf(now), count);
    }

    static long HourOf(DateTime now) => now.Ticks / TimeSpan.TicksPerHour;
}
