namespace Quorel.Engine.Sound;

/// <summary>A cue that was started. Calls after the cue's end are allowed and do nothing.</summary>
public readonly record struct Playback(uint Id)
{
    static Mixer? Mixer => SoundSystem.Current?.Mixer;

    public bool IsPlaying => Mixer?.IsPlaying(Id) ?? false;
    public bool IsPaused => Mixer?.IsPaused(Id) ?? false;

    /// <summary>Seconds since the cue's beginning.</summary>
    public double Time => Mixer?.GetTime(Id) ?? 0;
    public float Volume { set => Mixer?.SetVolume(Id, value); }
    public void Pause() => Mixer?.Pause(Id, pause: true);
    public void Resume() => Mixer?.Pause(Id, pause: false);

    /// <param name="fade">Whether the sound fades over <see cref="PlaySettings.FadeOut"/> or stops at once.</param>
    public void Stop(bool fade = true) => Mixer?.Stop(Id, fade);
}
