using System.Diagnostics;

namespace Quorel.Engine.Sound;

/// <summary>
/// Mixes all playing cues. The speaker asks from its own thread, everything else comes from the main thread. A playback
/// is known by its number, which stays usable after the end; 0 is none.
/// </summary>
public sealed class Mixer
{
    /// <summary>Frames a second; each has a left and a right sample.</summary>
    public const int Rate = 32000;

    /// <summary>So many sounds at once; more would be a noise.</summary>
    public const int Voices = 32;
    const int Part = 256;

    /// <summary>Frames that time goes on without the card, if it asks late.</summary>
    const int Longest = Rate / 10;
    const float Ceiling = 0.8f;
    readonly Lock m_lock = new();
    readonly List<Playing> m_playing = [];
    readonly float[] m_left = new float[Part], m_right = new float[Part];
    uint m_last;

    /// <summary>When the card last asked for frames; 0 without one.</summary>
    long m_asked;
    float m_duck = 1, m_gain = 1;

    /// <summary>Frames that have passed since then.</summary>
    int SinceAsked =>
        m_asked == 0 || Paused ? 0 : (int)Math.Min(Longest, Stopwatch.GetElapsedTime(m_asked).TotalSeconds * Rate);

    /// <summary>Silences everything and holds its time.</summary>
    public bool Paused { get; set; }

    /// <summary>
    /// How loud music and long effects stay while somebody speaks; short ones step back half as far. They do it within
    /// 0.2 s and return within 0.8 s.
    /// </summary>
    public float MusicUnderSpeech { get; set; } = 0.5f;

    /// <summary>
    /// What all sounds are multiplied with, so that the usual volumes, which are in the middle of their scales, are
    /// loud enough.
    /// </summary>
    public float Loudness { get; set => field = m_gain = value; } = 1;

    public uint Start(Cue cue, Wave wave, in PlaySettings settings, SoundGroup group)
    {
        lock (m_lock)
        {
            var playing = new Playing(++m_last, cue, wave, settings, group, SinceAsked);
            foreach (var one in m_playing) playing.IsEcho |= playing.Doubles(one);
            if (!playing.Ended && HasRoom(settings.Priority)) m_playing.Add(playing);
            return playing.Id;
        }
    }

    /// <summary>Gives the voice of the least important sound to a new one, of equals the oldest.</summary>
    bool HasRoom(int priority)
    {
        int count = 0;
        Playing? least = null;
        foreach (var one in m_playing)
        {
            if (one.IsCut) continue;
            count++;
            if (least == null || one.Settings.Priority < least.Settings.Priority) least = one;
        }
        if (count < Voices) return true;
        if (least!.Settings.Priority > priority) return false;
        least.Stop(fade: false);
        return true;
    }

    /// <summary>What can be heard now, each with its number: a later one has a higher one.</summary>
    public List<(uint Id, Cue Cue)> Heard()
    {
        lock (m_lock)
            return [.. m_playing.Where(static one => one is { IsCut: false, IsHeld: false, IsEcho: false, Volume: > 0 })
                .Select(static one => (one.Id, one.Cue))];
    }

    public bool IsPlaying(uint id) => With(id, static _ => true);
    public bool IsPaused(uint id) => With(id, static one => one.Paused);

    /// <summary>
    /// Seconds since the cue's beginning. They go on evenly between the portions that the card asks for.
    /// </summary>
    public double Time(uint id)
    {
        lock (m_lock)
            foreach (var one in m_playing) if (one.Id == id && !one.IsCut) return one.TimeAfter(SinceAsked);
        return 0;
    }

    public void Pause(uint id, bool pause) => With(id, pause, static (one, pause) => one.Paused = pause);
    public void SetVolume(uint id, float volume) => With(id, volume, static (one, volume) => one.Volume = volume);
    public void Stop(uint id, bool fade) => With(id, fade, static (one, fade) => one.Stop(fade));

    public void SetVolume(SoundGroup group, float volume)
    {
        lock (m_lock)
            foreach (var one in m_playing) if (one.Group == group) one.Volume = volume;
    }

    public void StopAll(SoundGroup group, bool fade)
    {
        lock (m_lock)
            foreach (var one in m_playing) if (one.Group == group) one.Stop(fade);
    }

    T? With<T>(uint id, Func<Playing, T> read)
    {
        lock (m_lock)
            foreach (var one in m_playing) if (one.Id == id && !one.IsCut) return read(one);
        return default;
    }

    void With<T>(uint id, T value, Action<Playing, T> change)
    {
        lock (m_lock)
            foreach (var one in m_playing) if (one.Id == id && !one.IsCut) { change(one, value); return; }
    }

    /// <summary>
    /// The next frames for a sound card. It asks now and then for many at once: what begins until it asks again begins
    /// as far apart, and quick taps keep their rhythm.
    /// </summary>
    public void FillCard(Span<float> stereo)
    {
        // Both at once: else somebody might see a sound further on than it is, and then go back.
        lock (m_lock)
        {
            Fill(stereo);
            m_asked = Stopwatch.GetTimestamp();
        }
    }

    /// <summary>The next frames, left and right in turn.</summary>
    public void Fill(Span<float> stereo)
    {
        stereo.Clear();
        lock (m_lock)
        {
            if (Paused) return;
            for (int at = 0; at < stereo.Length; at += Part * 2)
            {
                var part = stereo[at..Math.Min(at + Part * 2, stereo.Length)];
                Duck(part.Length / 2);
                foreach (var one in m_playing) one.Mix(part, m_left, m_right, 1 - one.Yields * (1 - m_duck));
                m_playing.RemoveAll(static one => one.IsCut || one.Ended);
                Limit(part);
            }
        }
    }

    /// <summary>Lets time pass without a sound.</summary>
    public void Skip(int frames)
    {
        lock (m_lock)
        {
            if (Paused) return;
            Duck(frames);
            foreach (var one in m_playing) if (!one.IsHeld) one.Skip(frames);
            m_playing.RemoveAll(static one => one.IsCut || one.Ended);
        }
    }

    void Duck(int frames)
    {
        bool speech = false;
        foreach (var one in m_playing) speech |= one.Cue.Kind == CueKind.Voice && !one.IsHeld && one.Volume > 0;
        float way = (1 - MusicUnderSpeech) * frames / Rate;
        m_duck = speech ? Math.Max(MusicUnderSpeech, m_duck - way / 0.2f) : Math.Min(1, m_duck + way / 0.8f);
    }

    /// <summary>
    /// Many sounds at once may be too loud together: everything steps back at once and returns slowly.
    /// </summary>
    void Limit(Span<float> part)
    {
        float highest = 0;
        foreach (float value in part) highest = MathF.Max(highest, MathF.Abs(value));
        float goal = highest * Loudness > Ceiling ? Ceiling / highest : Loudness;
        if (goal > m_gain) goal = Math.Min(goal, m_gain + (part.Length / 2f / Rate + 0.0001f) * Loudness / 0.5f);
        // Down within a millisecond, up over the whole part.
        int slide = goal < m_gain ? Math.Min(Rate / 1000, part.Length / 2) : part.Length / 2;
        float gain = m_gain, slope = (goal - m_gain) / slide;
        for (int i = 0; i < part.Length; i += 2)
        {
            gain = i / 2 < slide ? gain + slope : goal;
            part[i] = Soft(part[i] * gain);
            part[i + 1] = Soft(part[i + 1] * gain);
        }
        m_gain = goal;
    }

    /// <summary>What is still too high is bent and never reaches 1.</summary>
    static float Soft(float value)
    {
        float over = MathF.Abs(value) - Ceiling;
        return over <= 0 ? value : MathF.CopySign(Ceiling + (1 - Ceiling) * MathF.Tanh(over / (1 - Ceiling)), value);
    }
}
