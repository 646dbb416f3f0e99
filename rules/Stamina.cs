namespace Quorel.Rules;

/// <summary>LP or SP, which come back one by one, as the server reported them last.</summary>
/// <param name="NextPoint">Seconds from the report to the next point.</param>
/// <param name="Interval">Seconds from each point to the next one after that.</param>
public readonly record struct Stamina(int Points, int NextPoint, int Interval)
{
    public const int LpSeconds = 180, SpSeconds = 1200, SpMax = 5;

    /// <param name="passed">Seconds since the report.</param>
    public int At(double passed, int max)
    {
        if (Points >= max) return Points;
        double beyond = passed - NextPoint;
        return beyond < 0 ? Points : (int)Math.Min(max, Points + 1 + Math.Floor(beyond / Interval));
    }

    /// <summary>Whole seconds to the next point.</summary>
    public int Wait(double passed)
    {
        double beyond = passed - NextPoint;
        return (int)(beyond < 0 ? -beyond : Interval - beyond % Interval);
    }

    /// <summary>Seconds until all points are there.</summary>
    public int Full(double passed, int max)
    {
        int points = At(passed, max);
        return points >= max ? 0 : Wait(passed) + (max - points - 1) * Interval;
    }

    /// <summary>The state some seconds later, as the server would report it. Full stamina has no next point.</summary>
    public Stamina After(int passed, int max)
    {
        if (Points >= max) return this with { NextPoint = 0 };
        var counting = NextPoint > 0 ? this : this with { NextPoint = Interval }; // the most has grown since
        int points = counting.At(passed, max);
        return this with { Points = points, NextPoint = points < max ? counting.Wait(passed) : 0 };
    }

    /// <summary>Takes points away. If all points were there, the time to the next one starts now.</summary>
    public Stamina Spend(int points, int max) =>
        this with
        {
            Points = Points - points,
            NextPoint = Points - points < max && NextPoint <= 0 ? Interval : NextPoint
        };
}
