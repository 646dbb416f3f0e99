using Quorel.Engine.Sound;

namespace Quorel.Engine.Devices;

/// <summary>
/// Lets a mixer be heard: takes its sound as time passes. <see cref="SilentSpeaker"/> only lets the time of the sounds
/// pass.
/// </summary>
public interface ISpeaker
{
    /// <summary>The mixer that is heard; null for silence.</summary>
    Mixer? Mixer { get; set; }

    /// <summary>Called once a frame.</summary>
    void RunFrame();
}
