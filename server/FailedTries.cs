namespace Quorel.Server;

/// <summary>Counts tries that failed, by name and hour.</summary>
public sealed class FailedTries
{
    readonly Dictionary<string, (long Hour, int Count)> m_tries = [];

    public int FailureCount(string name, DateTime now) =>
        m_tries.GetValueOrDefault(name) is var (hour, count) && hour == HourOf(now) ? count : 0;
    public void AddFailure(string name, DateTime now) => m_tries[name] = (HourOf(now), FailureCount(name, now) + 1);

    static long HourOf(DateTime now) => now.Ticks / TimeSpan.TicksPerHour;
}
