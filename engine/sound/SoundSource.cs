namespace Quorel.Engine.Sound;

/// <summary>Plays the cues of one sheet. What it plays ends with it.</summary>
public sealed class SoundSource : Component
{
    readonly SoundGroup m_group = new();

    /// <summary>Name of the sheet that it plays from.</summary>
    public string Sheet { get; set; } = "";

    /// <summary>For all that it plays now. What it starts later begins with the volume of its own settings.</summary>
    public float Volume
    {
        get;
        set
        {
            field = value;
            SoundServer.Current?.Mixer.SetVolume(m_group, value);
        }
    } = 1;
    public bool IsPaused { get => m_group.Paused; set => m_group.Paused = value; }

    /// <summary>Starts a cue beside those that play already.</summary>
    public Playback Play(string cue, in PlaySettings settings) =>
        new(SoundServer.Current?.Start(Sheet, cue, settings, m_group) ?? 0);

    public void StopAll(bool fade = true) => SoundServer.Current?.Mixer.StopAll(m_group, fade);
    protected override void Gone() => StopAll(fade: false);
}
