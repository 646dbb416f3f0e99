using Quorel.Engine.Sound;

namespace Quorel.Engine.Devices;

/// <summary>No sound card: cues take their time by the clock and end, unheard.</summary>
public sealed class SilentSpeaker(IClock clock) : ISpeaker
{
    double m_playedUntil;
    Mixer? m_mixer;

    public Mixer? Mixer
    {
        get => m_mixer;
        set => (m_mixer, m_playedUntil) = (value, clock.Seconds);
    }

    public void RunFrame()
    {
        int frames = (int)((clock.Seconds - m_playedUntil) * Mixer.SampleRate);
        m_playedUntil += frames / (double)Mixer.SampleRate;
        m_mixer?.Skip(frames);
    }
}
