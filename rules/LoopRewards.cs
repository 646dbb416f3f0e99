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
        long firstRewardNumber = oldLoopPoints / interval + 1;
        long lastRewardNumber = (newPoints - loopStart) / interval;
        return ListRewards(firstRewardNumber, lastRewardNumber, loopStart, interval, count);
    }

    /// <returns>The rewards of all rounds up to the round that a player with these points has reached; none before
    /// the first round.</returns>
    public static IEnumerable<Turn> Rounds(long points, long loopStart, int interval, int count)
    {
        if (interval <= 0 || count == 0 || points < loopStart) return [];
        long pointsPerRound = (long)interval * count;
        long rounds = (Math.Min(points, MaxPoints) - loopStart) / pointsPerRound + 1;
        return ListRewards(firstRewardNumber: 1, rounds * count, loopStart, interval, count);
    }

    static IEnumerable<Turn> ListRewards(long firstRewardNumber, long lastRewardNumber, long loopStart,
        int interval, int count)
    {
        for (long rewardNumber = firstRewardNumber; rewardNumber <= lastRewardNumber; rewardNumber++)
        {
            long points = loopStart + rewardNumber * interval;
            if (points > MaxPoints) yield break;
            yield return new((int)points, Index: (int)((rewardNumber - 1) % count));
        }
    }
}
