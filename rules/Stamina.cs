namespace Quorel.Rules;

/// <summary>LP and SP come back by themselves, a point at a time, up to their maximum. What stands above it stays.</summary>
public static class Stamina
{
    public const int LpSeconds = 180, SpSeconds = 1200, SpMax = 5;

    /// <param name="next">Seconds to the next point, 0 when the value is full.</param>
    public static (int Value, int Next) After(int seconds, int value, int next, int max, int step)
    {
        if (value >= max) return (value, 0);
        if (next <= 0) next = step;
        if (seconds < next) return (value, next - seconds);
        int late = seconds - next, gained = Math.Min(1 + late / step, max - value);
        return value + gained == max ? (max, 0) : (value + gained, step - late % step);
    }

    /// <summary>Takes points away; the clock of the next one starts when there was none.</summary>
    public static (int Value, int Next) Spend(int points, int value, int next, int max, int step) =>
        (value - points, value - points < max && next <= 0 ? step : next);
}
