using System.Diagnostics;

namespace Quorel.Engine.Sound;

/// <summary>
/// Mixes all playing cues. The speaker calls it from its own thread, everything else from the main thread. A playback
/// is known by its number, which may still be used after the playback's end; 0 is no playback.
/// </summary>
public sealed class Mixer
{
    /// <summary>Frames a second; each has a left and a right sample.</summary>
    public const int SampleRate = 32000;

    /// <summary>The most sounds that play at once.</summary>
    public const int MaxVoices = 32;
    const int PartFrames = 256;

    /// <summary>The most frames by which times of playbacks go on while the sound card asks for nothing.</summary>
    const int MaxFramesSinceSoundCardRequest = SampleRate / 10;
    const float MaxLevel = 0.8f;

    /// <summary>Seconds in which music gets quieter under a voice, and louder after it.</summary>
    const float SpeechFallSeconds = 0.2f, SpeechRiseSeconds = 0.8f;

    /// <summary>Seconds in which everything gets loud again after it had to be lowered.</summary>
    const float GainRiseSeconds = 0.5f;
    readonly Lock m_lock = new();
    readonly List<PlayingSound> m_playingSounds = [];
    readonly float[] m_left = new float[PartFrames], m_right = new float[PartFrames];
    uint m_lastId;

    /// <summary>The time stamp at which the sound card last asked for frames; 0 without a card.</summary>
    long m_lastSoundCardRequestTimestamp;
    float m_gainUnderSpeech = 1, m_gain = 1;

    /// <summary>Frames that have passed since the sound card last asked for some.</summary>
    int FramesSinceSoundCardRequest =>
        m_lastSoundCardRequestTimestamp == 0 || Paused ? 0 : (int)Math.Min(MaxFramesSinceSoundCardRequest,
            Stopwatch.GetElapsedTime(m_lastSoundCardRequestTimestamp).TotalSeconds * SampleRate);

    /// <summary>Whether everything is silent and stands still.</summary>
    public bool Paused { get; set; }

    /// <summary>
    /// How loud music and long effects stay while a voice plays, from 0 to 1; short effects are lowered half as far.
    /// The volume falls within 0.2 s and returns within 0.8 s.
    /// </summary>
    public float MusicVolumeDuringSpeech { get; set; } = 0.5f;

    /// <summary>
    /// The factor for all sounds. It makes the usual volumes, which are in the middle of their scales, loud enough.
    /// </summary>
    public float Loudness { get; set => field = m_gain = value; } = 1;

    public uint Start(Cue cue, Wave wave, in PlaySettings settings, SoundGroup group)
    {
        lock (m_lock)
        {
            var sound = new PlayingSound(++m_lastId, cue, wave, settings, group, FramesSinceSoundCardRequest);
            foreach (var other in m_playingSounds) sound.IsDuplicate |= sound.IsDuplicateOf(other);
            if (!sound.HasEnded && TryMakeRoom(settings.Priority)) m_playingSounds.Add(sound);
            return sound.Id;
        }
    }

    /// <summary>
    /// Makes room by stopping the least important sound, of equals the oldest. False when all are more important.
    /// </summary>
    bool TryMakeRoom(int priority)
    {
        int soundCount = 0;
        PlayingSound? leastImportant = null;
        foreach (var sound in m_playingSounds)
        {
            if (sound.IsBeingCutOff) continue;
            soundCount++;
            if (leastImportant == null || sound.Settings.Priority < leastImportant.Settings.Priority)
                leastImportant = sound;
        }
        if (soundCount < MaxVoices) return true;
        if (leastImportant!.Settings.Priority > priority) return false;
        leastImportant.Stop(fade: false);
        return true;
    }

    /// <summary>The cues that can be heard now, by playback. A later playback has a higher number.</summary>
    public List<(uint Id, Cue Cue)> GetAudible()
    {
        lock (m_lock)
            return [.. m_playingSounds
                .Where(static sound =>
                    sound is { IsBeingCutOff: false, IsStandingStill: false, IsDuplicate: false, Volume: > 0 })
                .Select(static sound => (sound.Id, sound.Cue))];
    }

    public bool IsPlaying(uint id) => ReadSound(id, static _ => true);
    public bool IsPaused(uint id) => ReadSound(id, static sound => sound.Paused);

    /// <summary>
    /// Seconds since the cue's beginning. The time goes on evenly between the portions that the sound card asks for.
    /// </summary>
    public double GetTime(uint id)
    {
        lock (m_lock)
            foreach (var sound in m_playingSounds)
                if (sound.Id == id && !sound.IsBeingCutOff)
                    return sound.ComputeTimeNow(FramesSinceSoundCardRequest);
        return 0;
    }

    public void Pause(uint id, bool pause) =>
        ChangeSound(id, pause, static (sound, pause) => sound.Paused = pause);
    public void SetVolume(uint id, float volume) =>
        ChangeSound(id, volume, static (sound, volume) => sound.Volume = volume);
    public void Stop(uint id, bool fade) => ChangeSound(id, fade, static (sound, fade) => sound.Stop(fade));

    public void SetVolume(SoundGroup group, float volume)
    {
        lock (m_lock)
            foreach (var sound in m_playingSounds) if (sound.Group == group) sound.Volume = volume;
    }

    public void StopAll(SoundGroup group, bool fade)
    {
        lock (m_lock)
            foreach (var sound in m_playingSounds) if (sound.Group == group) sound.Stop(fade);
    }

    T? ReadSound<T>(uint id, Func<PlayingSound, T> read)
    {
        lock (m_lock)
            foreach (var sound in m_playingSounds)
                if (sound.Id == id && !sound.IsBeingCutOff) return read(sound);
        return default;
    }

    void ChangeSound<T>(uint id, T value, Action<PlayingSound, T> change)
    {
        lock (m_lock)
            foreach (var sound in m_playingSounds)
                if (sound.Id == id && !sound.IsBeingCutOff)
                {
                    change(sound, value);
                    return;
                }
    }

    /// <summary>
    /// Gives the sound card its next frames. The card asks now and then for many at once; sounds that are started
    /// between two such calls are kept as far apart, so that quick taps keep their rhythm.
    /// </summary>
    public void FillForSoundCard(Span<float> stereo)
    {
        // Frames and time stamp change under one lock. Otherwise a sound's time could run ahead and then go back.
        lock (m_lock)
        {
            Fill(stereo);
            m_lastSoundCardRequestTimestamp = Stopwatch.GetTimestamp();
        }
    }

    /// <summary>Mixes the next frames, left and right in turn.</summary>
    public void Fill(Span<float> stereo)
    {
        stereo.Clear();
        lock (m_lock)
        {
            if (Paused) return;
            const int partLength = PartFrames * 2; // a frame has a left and a right sample
            for (int offset = 0; offset < stereo.Length; offset += partLength)
            {
                var part = stereo[offset..Math.Min(offset + partLength, stereo.Length)];
                UpdateGainUnderSpeech(frames: part.Length / 2);
                foreach (var sound in m_playingSounds)
                {
                    float speechGain = 1 - sound.SpeechLowering * (1 - m_gainUnderSpeech);
                    sound.Mix(part, m_left, m_right, speechGain);
                }
                m_playingSounds.RemoveAll(static sound => sound.IsBeingCutOff || sound.HasEnded);
                LimitVolume(part);
            }
        }
    }

    /// <summary>Moves all sounds on by this many frames without mixing them.</summary>
    public void Skip(int frames)
    {
        lock (m_lock)
        {
            if (Paused) return;
            UpdateGainUnderSpeech(frames);
            foreach (var sound in m_playingSounds) if (!sound.IsStandingStill) sound.Skip(frames);
            m_playingSounds.RemoveAll(static sound => sound.IsBeingCutOff || sound.HasEnded);
        }
    }

    void UpdateGainUnderSpeech(int frames)
    {
        bool isSpeaking = false;
        foreach (var sound in m_playingSounds)
            isSpeaking |= sound.Cue.Kind == CueKind.Voice && !sound.IsStandingStill && sound.Volume > 0;
        // How far the gain would move if it took a second to fall or rise.
        float change = (1 - MusicVolumeDuringSpeech) * frames / SampleRate;
        m_gainUnderSpeech = isSpeaking
            ? Math.Max(MusicVolumeDuringSpeech, m_gainUnderSpeech - change / SpeechFallSeconds)
            : Math.Min(1, m_gainUnderSpeech + change / SpeechRiseSeconds);
    }

    /// <summary>Lowers everything at once when many sounds together are too loud, and raises it again slowly.</summary>
    void LimitVolume(Span<float> part)
    {
        float peak = 0;
        foreach (float sample in part) peak = MathF.Max(peak, MathF.Abs(sample));
        bool isTooLoud = peak * Loudness > MaxLevel;
        float targetGain = isTooLoud ? MaxLevel / peak : Loudness;
        if (targetGain > m_gain)
        {
            float partSeconds = part.Length / 2f / SampleRate + 0.0001f;
            float maxGainRise = partSeconds * Loudness / GainRiseSeconds;
            targetGain = Math.Min(targetGain, m_gain + maxGainRise);
        }
        // The gain falls within a millisecond and rises over the whole part.
        const int framesInMillisecond = SampleRate / 1000;
        int partFrames = part.Length / 2;
        int gainChangeFrames = targetGain < m_gain ? Math.Min(framesInMillisecond, partFrames) : partFrames;
        float gain = m_gain, slope = (targetGain - m_gain) / gainChangeFrames;
        for (int i = 0; i < part.Length; i += 2)
        {
            gain = i / 2 < gainChangeFrames ? gain + slope : targetGain;
            part[i] = SoftenPeak(part[i] * gain);
            part[i + 1] = SoftenPeak(part[i + 1] * gain);
        }
        m_gain = targetGain;
    }

    /// <summary>Bends a sample that is still too high, so that it never reaches 1.</summary>
    static float SoftenPeak(float value)
    {
        const float levelsAboveMax = 1 - MaxLevel;
        float excess = MathF.Abs(value) - MaxLevel;
        if (excess <= 0) return value;
        float softenedLevel = MaxLevel + levelsAboveMax * MathF.Tanh(excess / levelsAboveMax);
        return MathF.CopySign(softenedLevel, value);
    }
}
