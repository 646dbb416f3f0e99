/*
 * Warms up both actions, then measures them alternately, so that a change in the machine's state
 * meets both. Time and memory become two measures with the same limit. Only the calling thread
 * counts, so work that an action hands to other threads is missing from both.
 */
namespace Quorel.Benchmarks;

/// <summary>Runs two pieces of work in turn and keeps the best time and memory of each.</summary>
static class Race
{
    const int WarmUpRounds = 10, Rounds = 30;

    public static IEnumerable<Measure> Run(string name, Action ours, Action rival, double limit)
    {
        for (int i = 0; i < WarmUpRounds; i++)
        {
            ours();
            rival();
        }
        var (bestOfOurs, bestOfRival) = (MeasureOnce(ours), MeasureOnce(rival));
        // Starts at 1 because the line above has already measured the first of the 30 rounds.
        for (int i = 1; i < Rounds; i++)
        {
            bestOfOurs = BestOf(bestOfOurs, MeasureOnce(ours));
            bestOfRival = BestOf(bestOfRival, MeasureOnce(rival));
        }
        yield return new(name + ", CPU", "ms", bestOfOurs.Time, bestOfRival.Time, limit);
        yield return new(name + ", memory", "KB", bestOfOurs.Bytes / 1024.0, bestOfRival.Bytes / 1024.0, limit);
    }

    /// <summary>
    /// The two minimums are independent: (3 ms, 100 bytes) and (2 ms, 400 bytes) give (2 ms, 100
    /// bytes).
    /// </summary>
    static (double Time, long Bytes) BestOf((double Time, long Bytes) a, (double Time, long Bytes) b) =>
        (Math.Min(a.Time, b.Time), Math.Min(a.Bytes, b.Bytes));

    static (double Time, long Bytes) MeasureOnce(Action work)
    {
        GC.Collect();
        long bytes = GC.GetAllocatedBytesForCurrentThread();
        double start = ThreadClock.Seconds;
        work();
        return ((ThreadClock.Seconds - start) * 1000, GC.GetAllocatedBytesForCurrentThread() - bytes);
    }
}
