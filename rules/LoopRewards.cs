namespace Quorel.Rules;

/// <summary>
/// Behind the last reward of an event that has a mark of its own a few go round, one at every interval.
/// </summary>
public static class LoopRewards
{
    /// <summary>No event counts further.</summary>
    const long Most = 999_999_998;

    /// <summary>Where the next reward of the round lies, and which one it is, from 0.</summary>
    public readonly record struct Turn(int Mark, int Index);

    /// <param name="last">The mark behind which the round begins.</param>
    /// <param name="count">How many rewards go round.</param>
    /// <returns>What a gain from <paramref name="before"/> to <paramref name="now"/> reaches.</returns>
    public static IEnumerable<Turn> Reached(long before, long now, long last, int interval, int count) =>
        interval <= 0 || count == 0
            ? []
            : Turns(Math.Max(0, before - last) / interval + 1, (now - last) / interval, last, interval, count);

    /// <returns>
    /// All rounds, with that in which a player with so many points stands as the last; nothing before the first.
    /// </returns>
    public static IEnumerable<Turn> Rounds(long points, long last, int interval, int count)
    {
        if (interval <= 0 || count == 0 || points < last) return [];
        long rounds = (Math.Min(points, Most) - last) / ((long)interval * count) + 1;
        return Turns(1, rounds * count, last, interval, count);
    }

    static IEnumerable<Turn> Turns(long first, long final, long last, int interval, int count)
    {
        for (long turn = first; turn <= final && last + turn * interval <= Most; turn++)
            yield return new((int)(last + turn * interval), (int)((turn - 1) % count));
    }
}
