using System.Text.Json.Serialization;

namespace Quorel.Engine.Timelines;

/// <summary>
/// A time within a track in which something plays, in seconds. The start belongs to it, the end doesn't.
/// </summary>
public abstract class TimelineClip
{
    public double Start { get; set; }
    public double Duration { get; set; }

    /// <summary>The seconds in which the weight rises at the start; <see cref="EaseOut"/> is for the end.</summary>
    public double EaseIn { get; set; }
    public double EaseOut { get; set; }
    [JsonIgnore] public double End => Start + Duration;

    /// <summary>The clip's weight at that time, from 0 to 1.</summary>
    public float WeightAt(double time)
    {
        if (time < Start || time >= End) return 0;
        double weight = 1;
        if (EaseIn > 0) weight = Math.Min(weight, (time - Start) / EaseIn);
        if (EaseOut > 0) weight = Math.Min(weight, (End - time) / EaseOut);
        return (float)weight;
    }
}
