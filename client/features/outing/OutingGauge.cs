namespace Quorel.Features.Outing;

/// <summary>When the five stamps of an outing come. They follow the points: whoever has more than enough gets them sooner.</summary>
/// <param name="Stamps">That stay.</param>
/// <param name="Start">Seconds before the first one, and <paramref name="Each"/> between two.</param>
public readonly record struct OutingGauge(bool IsClear, int Stamps, float Start, float Each)
{
    public const int Most = 5;

    /// <summary>Frames in which the belts leave, and in which the evening comes.</summary>
    const int Mask = 60, Evening = 60;

    /// <param name="frames">The length of the scene at the spot.</param>
    public static OutingGauge Of(long points, long need, int frames)
    {
        float time = Math.Max(0, frames - Mask - Evening) / (float)OutingMainTimeline.Rate, start = Mask / (float)OutingMainTimeline.Rate;
        if (points >= need)
        {
            float more = (float)points / Math.Max(1, need) * 100;
            return new(true, Most, start, time * (more < 110 ? 0.85f : more < 140 ? 0.7f : 0.5f) / Most);
        }
        // One more is glued on, and doesn't hold.
        int stamps = (int)Math.Clamp(points / Math.Max(1, need / Most), 0, Most - 1);
        return new(false, stamps, start, Math.Max(0, time - 1) / (stamps + 1));
    }
}
