using Quorel.Engine.Sound;

namespace Quorel.Engine.Devices;

/// <summary>No sound card: cues take their time by the clock and end, unheard.</summary>
public sealed class SilentSpeaker(IClock clock) : ISpeaker
{
    double m_heardUntil;
    Mixer? m_mixer;

    public Mixer? Mixer
    {
        get => m_mixer;
        set => (m_mixer, m_heardUntil) = (value, clock.Seconds);
    }

    public void RunFrame()
    {
        int frames = (int)((clock.Seconds - m_heardUntil) * Mixer.SampleRate);
        m_heardUntil += frames / (double)Mixer.SampleRate;
        m_mixer?.Skip(frames);
    }
}
