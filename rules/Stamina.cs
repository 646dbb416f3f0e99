namespace Quorel.Rules;

/// <summary>LP or SP, which come back one by one, as the server reported them last.</summary>
/// <param name="NextPointDelay">Seconds from the report to the next point.</param>
/// <param name="Interval">Seconds from each point to the next one after that.</param>
public readonly record struct Stamina(int Points, int NextPointDelay, int Interval)
{
    public const int LpInterval = 180, SpInterval = 1200, SpMax = 5;

    /// <param name="secondsPassed">Seconds since the report.</param>
    public int ComputePoints(double secondsPassed, int max)
    {
        if (Points >= max) return Points;
        double secondsAfterPoint = secondsPassed - NextPointDelay;
        return secondsAfterPoint < 0
            ? Points
            : (int)Math.Min(max, Points + 1 + Math.Floor(secondsAfterPoint / Interval));
    }

    /// <summary>Whole seconds to the next point.</summary>
    public int SecondsToNextPoint(double secondsPassed)
    {
        double secondsAfterPoint = secondsPassed - NextPointDelay;
        bool awaitsFirstPoint = secondsAfterPoint < 0;
        return (int)(awaitsFirstPoint ? -secondsAfterPoint : Interval - secondsAfterPoint % Interval);
    }

    /// <summary>Seconds until all points are there.</summary>
    public int SecondsToFull(double secondsPassed, int max)
    {
        int points = ComputePoints(secondsPassed, max);
        return points >= max ? 0 : SecondsToNextPoint(secondsPassed) + (max - points - 1) * Interval;
    }

    /// <summary>The state some seconds later, as the server would report it. Full stamina has no next point.</summary>
    public Stamina StateAfter(int secondsPassed, int max)
    {
        if (Points >= max) return this with { NextPointDelay = 0 };
        // Full stamina has no next point. Where the player's limit has grown since, counting begins now.
        var recoveringState = NextPointDelay > 0 ? this : this with { NextPointDelay = Interval };
        int points = recoveringState.ComputePoints(secondsPassed, max);
        return this with
        {
            Points = points,
            NextPointDelay = points < max ? recoveringState.SecondsToNextPoint(secondsPassed) : 0
        };
    }

    /// <summary>Takes points away. If all points were there, the time to the next one starts now.</summary>
    public Stamina Spend(int points, int max)
    {
        int pointsLeft = Points - points;
        bool startsRecovery = pointsLeft < max && NextPointDelay <= 0;
        return this with { Points = pointsLeft, NextPointDelay = startsRecovery ? Interval : NextPointDelay };
    }
}
