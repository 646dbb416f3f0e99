namespace Quorel.Rules;

/// <summary>
/// The rewards of an event that repeat: after the single rewards, a few take turns, one at every interval of points.
/// </summary>
public static class LoopRewards
{
    /// <summary>The most points of an event that are counted.</summary>
    const long MaxPoints = 999_999_998;

    /// <summary>The points at which a repeating reward is given, and which one it is, from 0.</summary>
    public readonly record struct Turn(int Points, int Index);

    /// <param name="loopStart">The points after which the repeating rewards begin.</param>
    /// <param name="count">The number of rewards that take turns.</param>
    /// <returns>What a gain from <paramref name="oldPoints"/> to <paramref name="newPoints"/> reaches.</returns>
    public static IEnumerable<Turn> Reached(long oldPoints, long newPoints, long loopStart, int interval, int count)
    {
        if (interval <= 0 || count == 0) return [];
        long oldLoopPoints = Math.Max(0, oldPoints - loopStart);
        long firstTurn = oldLoopPoints / interval + 1;
        long lastTurn = (newPoints - loopStart) / interval;
        return Turns(firstTurn, lastTurn, loopStart, interval, count);
    }

    /// <returns>The rewards of all rounds up to the round that a player with these points has reached; none before
    /// the first round.</returns>
    public static IEnumerable<Turn> Rounds(long points, long loopStart, int interval, int count)
    {
        if (interval <= 0 || count == 0 || points < loopStart) return [];
        long pointsPerRound = (long)interval * count;
        long rounds = (Math.Min(points, MaxPoints) - loopStart) / pointsPerRound + 1;
        return Turns(firstTurn: 1, rounds * count, loopStart, interval, count);
    }

    static IEnumerable<Turn> Turns(long firstTurn, long lastTurn, long loopStart, int interval, int count)
    {
        for (long turn = firstTurn; turn <= lastTurn; turn++)
        {
            long points = loopStart + turn * interval;
            if (points > MaxPoints) yield break;
            yield return new((int)points, Index: (int)((turn - 1) % count));
        }
    }
}
