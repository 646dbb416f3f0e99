using Quorel.Engine.Sound;

namespace Quorel.Engine.Devices;

/// <summary>
/// Lets a mixer be heard: takes its sound as time passes. The silent side only lets the time of the sounds pass.
/// </summary>
public interface ISpeaker
{
    /// <summary>What is heard; null for silence.</summary>
    Mixer? Mixer { get; set; }

    /// <summary>Called once a frame.</summary>
    void Frame();
}
