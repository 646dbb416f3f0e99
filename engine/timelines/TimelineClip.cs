using System.Text.Json.Serialization;

namespace Quorel.Engine.Timelines;

/// <summary>
/// From when to when something plays. It is inside from its start up to its end, and at its end over.
/// </summary>
public abstract class TimelineClip
{
    public double Start { get; set; }
    public double Duration { get; set; }

    /// <summary>It comes and goes gradually for so long.</summary>
    public double EaseIn { get; set; }
    public double EaseOut { get; set; }
    [JsonIgnore] public double End => Start + Duration;

    /// <summary>How much it counts at that time, from 0 to 1.</summary>
    public float WeightAt(double time)
    {
        if (time < Start || time >= End) return 0;
        double weight = 1;
        if (EaseIn > 0) weight = Math.Min(weight, (time - Start) / EaseIn);
        if (EaseOut > 0) weight = Math.Min(weight, (End - time) / EaseOut);
        return (float)weight;
    }
}
