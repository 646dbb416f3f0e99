/*
 * Each name keeps only its latest hour and count, so a failure in another hour replaces the entry
 * and starts again at 1.
 */
namespace Quorel.Server;

/// <summary>Counts tries that failed, by name and hour.</summary>
public sealed class Tries
{
    readonly Dictionary<string, (long Hour, int Count)> m_tries = [];

    /// <summary>
    /// An unknown name yields a count of 0.
    /// </summary>
    public int Failed(string name, DateTime now) =>
        m_tries.GetValueOrDefault(name) is var (hour, count) && hour == HourOf(now) ? count : 0;
    public void Fail(string name, DateTime now) => m_tries[name] = (HourOf(now), Failed(name, now) + 1);

    static long HourOf(DateTime now) => now.Ticks / TimeSpan.TicksPerHour;
}
