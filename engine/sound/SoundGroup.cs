namespace Quorel.Engine.Sound;

/// <summary>The settings that all playing cues of one <see cref="SoundSource"/> share.</summary>
public sealed class SoundGroup
{
    public float Volume { get; set; } = 1;
    public bool Paused { get; set; }
}
