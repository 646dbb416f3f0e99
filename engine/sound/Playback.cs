namespace Quorel.Engine.Sound;

/// <summary>One start of a cue. It stays usable after the end and does nothing then.</summary>
public readonly record struct Playback(uint Id)
{
    static Mixer? Mixer => SoundServer.Current?.Mixer;

    public bool IsPlaying => Mixer?.IsPlaying(Id) ?? false;
    public bool IsPaused => Mixer?.IsPaused(Id) ?? false;

    /// <summary>Seconds since the cue's beginning.</summary>
    public double Time => Mixer?.Time(Id) ?? 0;
    public float Volume { set => Mixer?.SetVolume(Id, value); }
    public void Pause() => Mixer?.Pause(Id, true);
    public void Resume() => Mixer?.Pause(Id, false);

    /// <param name="fade">Over the time it was started with, else at once.</param>
    public void Stop(bool fade = true) => Mixer?.Stop(Id, fade);
}
