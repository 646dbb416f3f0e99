namespace Quorel.Engine.Sound;

/// <summary>What the playing cues of one source have in common.</summary>
public sealed class SoundGroup
{
    public float Volume { get; set; } = 1;
    public bool Paused { get; set; }
}
