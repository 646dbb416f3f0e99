namespace Quorel.Engine.Sound;

/// <summary>How a cue is started. Times are in seconds.</summary>
/// <param name="StartTime">Where in the cue the sound begins.</param>
/// <param name="FadeOut">How long the sound fades when it is stopped.</param>
/// <param name="Priority">When there are more sounds than voices, the one with the lowest priority is stopped.</param>
public readonly record struct PlaySettings(float Volume = 1, bool Loop = false, double StartTime = 0, float FadeIn = 0,
    float FadeOut = 0, int Priority = 0);
