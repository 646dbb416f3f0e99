namespace Quorel.Engine.Sound;

/// <summary>Plays the cues of one sheet. Its sounds stop when the source ends.</summary>
public sealed class SoundSource : Component
{
    readonly SoundGroup m_soundGroup = new();

    /// <summary>The name of the sheet whose cues are played.</summary>
    public string Sheet { get; set; } = "";

    /// <summary>
    /// The volume of all sounds that play now. Sounds that start later begin with the volume in their own settings.
    /// </summary>
    public float Volume
    {
        get;
        set
        {
            field = value;
            SoundSystem.Current?.Mixer.SetVolume(m_soundGroup, value);
        }
    } = 1;
    public bool IsPaused { get => m_soundGroup.Paused; set => m_soundGroup.Paused = value; }

    /// <summary>Starts a cue beside those that play already.</summary>
    public Playback Play(string cue, in PlaySettings settings) =>
        new(SoundSystem.Current?.Start(Sheet, cue, settings, m_soundGroup) ?? 0);

    public void StopAll(bool fade = true) => SoundSystem.Current?.Mixer.StopAll(m_soundGroup, fade);
    protected override void Gone() => StopAll(fade: false);
}
