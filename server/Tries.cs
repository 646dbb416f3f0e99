namespace Quorel.Server;

/// <summary>Counts tries by name and hour.</summary>
public sealed class Tries
{
    readonly Dictionary<string, (long Hour, int Count)> m_tries = [];

    public bool Allow(string name, DateTime now, int most)
    {
        long hour = now.Ticks / TimeSpan.TicksPerHour;
        var (last, count) = m_tries.GetValueOrDefault(name);
        m_tries[name] = (hour, last == hour ? count + 1 : 1);
        return m_tries[name].Count <= most;
    }
}
