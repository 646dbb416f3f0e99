namespace Quorel.Core;

/// <summary>Points that come back one by one, as the server reported them last.</summary>
/// <param name="NextPoint">Seconds from the report to the next point.</param>
/// <param name="Interval">Seconds for each further one.</param>
public readonly record struct Stamina(int Points, int NextPoint, int Interval)
{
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
}
