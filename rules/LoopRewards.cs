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

    /// <param name="loopStartPoints">The points after which the repeating rewards begin.</param>
    /// <param name="rewardCount">The number of rewards that take turns.</param>
    /// <returns>What a gain from <paramref name="oldPoints"/> to <paramref name="newPoints"/> reaches.</returns>
    public static IEnumerable<Turn> ListReached(long oldPoints, long newPoints,
        long loopStartPoints, int pointInterval, int rewardCount)
    {
        if (pointInterval <= 0 || rewardCount == 0) return [];
        long oldLoopPoints = Math.Max(0, oldPoints - loopStartPoints);
        long firstRewardNumber = oldLoopPoints / pointInterval + 1;
        long lastRewardNumber = (newPoints - loopStartPoints) / pointInterval;
        return ListRewards(firstRewardNumber, lastRewardNumber, loopStartPoints, pointInterval, rewardCount);
    }

    /// <returns>The rewards of all rounds up to the round that a player with these points has reached; none before
    /// the first round.</returns>
    public static IEnumerable<Turn> ListThroughCurrentRound(
        long points, long loopStartPoints, int pointInterval, int rewardCount)
    {
        if (pointInterval <= 0 || rewardCount == 0 || points < loopStartPoints) return [];
        long pointsPerRound = (long)pointInterval * rewardCount;
        long roundCount = (Math.Min(points, MaxPoints) - loopStartPoints) / pointsPerRound + 1;
        return ListRewards(firstRewardNumber: 1, roundCount * rewardCount, loopStartPoints, pointInterval, rewardCount);
    }

    static IEnumerable<Turn> ListRewards(long firstRewardNumber, long lastRewardNumber, long loopStartPoints,
        int pointInterval, int rewardCount)
    {
        for (long rewardNumber = firstRewardNumber; rewardNumber <= lastRewardNumber; rewardNumber++)
        {
            long points = loopStartPoints + rewardNumber * pointInterval;
            if (points > MaxPoints) yield break;
            yield return new((int)points, Index: (int)((rewardNumber - 1) % rewardCount));
        }
    }
}
