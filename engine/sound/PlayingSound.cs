namespace Quorel.Engine.Sound;

/// <summary>One started cue: reads its sound, follows its loop and its fades. Only the mixer touches it.</summary>
sealed class PlayingSound
{
    /// <summary>The length in seconds up to which an effect covers no spoken word, unless it repeats.</summary>
    const double ShortEffectSeconds = 1;

    /// <summary>Two sounds that begin no further apart than this, in frames, are heard as one.</summary>
    const int MaxDuplicateFrames = Mixer.SampleRate / 100;

    readonly Wave m_wave;
    readonly int m_endFrame, m_loopStart, m_loopEnd;
    readonly double m_rateRatio;
    readonly float[][] m_blocks = [[], [], [], []];
    readonly int[] m_blockNumbers = [-1, -1];
    double m_position, m_playedSeconds;

    /// <summary>Seconds since the sound was stopped, for its fade; below 0 while it isn't.</summary>
    double m_fadeOutSeconds = -1;
    int m_framesUntilStart;
    float m_gain = -1;

    /// <param name="delayFrames">Frames until the sound begins.</param>
    public PlayingSound(uint id, Cue cue, Wave wave, in PlaySettings settings, SoundGroup group, int delayFrames)
    {
        m_framesUntilStart = delayFrames;
        Id = id;
        Cue = cue;
        m_wave = wave;
        Settings = settings;
        Group = group;
        Volume = settings.Volume;
        m_endFrame = cue.End > 0 ? Math.Min(cue.End, wave.Frames) : wave.Frames;
        if (settings.Loop || cue.Loops)
            (m_loopStart, m_loopEnd) = wave.LoopEnd > 0 && cue.End == 0
                ? (wave.LoopStart, wave.LoopEnd)
                : (cue.Start, m_endFrame);
        m_rateRatio = wave.Rate / (double)Mixer.SampleRate;
        m_position = WrapIntoLoop(cue.Start + settings.StartTime * wave.Rate);
        m_playedSeconds = settings.StartTime;
        bool isLong = m_loopEnd > 0 || m_endFrame - cue.Start > ShortEffectSeconds * wave.Rate;
        SpeechLowering = HowFarSpeechLowers(cue.Kind, isLong);
        // A sound that starts in its middle would click, so its gain rises from 0.
        if (settings.StartTime > 0 || cue.Start > 0) m_gain = 0;
    }

    /// <summary>Returns 0 for a sound that stays as loud while somebody speaks, 1 for the most.</summary>
    static float HowFarSpeechLowers(CueKind kind, bool isLong) => kind switch
    {
        CueKind.Voice => 0,
        CueKind.Music => 1,
        _ => isLong ? 1 : 0.5f,
    };

    public uint Id { get; }
    public Cue Cue { get; }
    public PlaySettings Settings { get; }
    public SoundGroup Group { get; }
    public float Volume { get; set; }
    public bool Paused { get; set; }

    /// <summary>Whether the sound runs unheard: the same effect began with it, and two would only be louder.</summary>
    public bool IsDuplicate { get; set; }

    /// <summary>
    /// How far the sound is lowered while a voice plays: 1 for music and long effects, 0.5 for short, 0 for voices.
    /// </summary>
    public float SpeechLowering { get; }

    /// <summary>
    /// Whether the sound was stopped without a fade. It then still fades for a few milliseconds, because a sudden end
    /// would click.
    /// </summary>
    public bool IsBeingCutOff { get; private set; }

    public bool IsDuplicateOf(PlayingSound other)
    {
        bool isSameSound = Cue.Kind == CueKind.Effect && m_loopEnd == 0 && other.m_wave == m_wave;
        bool beginsTogether = other.m_playedSeconds == m_playedSeconds
            && Math.Abs(other.m_framesUntilStart - m_framesUntilStart) < MaxDuplicateFrames;
        bool isOtherHeard = other is { IsDuplicate: false, IsBeingCutOff: false, IsFadingOut: false };
        return isSameSound && beginsTogether && isOtherHeard;
    }

    bool IsFadingOut => m_fadeOutSeconds >= 0;

    /// <summary>Seconds since the cue's beginning, through all repetitions of its loop.</summary>
    /// <param name="framesSinceMix">Frames that have passed since the last ones were mixed.</param>
    public double ComputeTimeNow(int framesSinceMix)
    {
        int newFrames = IsStandingStill ? 0 : Math.Max(0, framesSinceMix - m_framesUntilStart);
        return m_playedSeconds + newFrames / (double)Mixer.SampleRate;
    }

    public bool IsStandingStill => Paused || Group.Paused;
    public bool HasEnded => HasReachedEnd || IsFadingOut && m_fadeOutSeconds >= Settings.FadeOut;

    /// <summary>Whether the sound is over. One that loops only is when there is nothing in its loop.</summary>
    bool HasReachedEnd => m_loopEnd > 0 ? m_loopEnd <= m_loopStart : m_position >= m_endFrame;

    public void Stop(bool fade)
    {
        if (!fade || Settings.FadeOut <= 0 || IsStandingStill) IsBeingCutOff = true;
        else if (!IsFadingOut) m_fadeOutSeconds = 0;
    }

    /// <summary>Moves the sound on without mixing it.</summary>
    public void Skip(int frames)
    {
        m_position = WrapIntoLoop(m_position + frames * m_rateRatio);
        AddPlayedTime(frames);
    }

    /// <summary>Adds the next frames to the mix. The gain slides from where it was, so that nothing clicks.</summary>
    public void Mix(Span<float> stereo, Span<float> left, Span<float> right, float speechGain)
    {
        int frames = stereo.Length / 2;
        // The sound begins with these frames or the next ones, whichever is nearer to its start.
        if (m_framesUntilStart > frames / 2)
        {
            m_framesUntilStart -= frames;
            return;
        }
        bool isSilent = IsBeingCutOff || IsStandingStill || IsDuplicate;
        float targetGain = isSilent ? 0 : Volume * Group.Volume * speechGain * ComputeFade();
        bool isFirstMix = m_gain < 0;
        if (isFirstMix) m_gain = targetGain;
        if (m_gain == 0 && targetGain == 0 && IsStandingStill) return;
        Read(left[..frames], right[..frames]);
        float gain = m_gain, slope = (targetGain - m_gain) / frames;
        for (int i = 0; i < frames; i++)
        {
            gain += slope;
            stereo[2 * i] += left[i] * gain;
            stereo[2 * i + 1] += right[i] * gain;
        }
        m_gain = targetGain;
        AddPlayedTime(frames);
    }

    void AddPlayedTime(int frames)
    {
        double seconds = frames / (double)Mixer.SampleRate;
        m_playedSeconds += seconds;
        if (IsFadingOut) m_fadeOutSeconds += seconds;
    }

    float ComputeFade()
    {
        double fade = 1, elapsed = m_playedSeconds - Settings.StartTime;
        if (elapsed < Settings.FadeIn) fade = elapsed / Settings.FadeIn;
        if (IsFadingOut) fade *= Math.Max(0, 1 - m_fadeOutSeconds / Settings.FadeOut);
        if (m_loopEnd == 0 && Cue.Fade > 0)
            fade *= Math.Clamp((m_endFrame - m_position) / m_wave.Rate / Cue.Fade, 0, 1);
        return (float)fade;
    }

    double WrapIntoLoop(double position) =>
        m_loopEnd > m_loopStart && position >= m_loopEnd
            ? m_loopStart + (position - m_loopStart) % (m_loopEnd - m_loopStart)
            : position;

    void Read(Span<float> left, Span<float> right)
    {
        int endFrame = m_loopEnd > 0 ? m_loopEnd : m_endFrame;
        if (m_rateRatio != 1)
        {
            ReadResampled(left, right);
            return;
        }
        for (int readCount = 0; readCount < left.Length;)
        {
            int frame = (int)m_position, frameInBlock = frame % Wave.BlockFrames;
            if (frame >= endFrame)
            {
                left[readCount..].Clear();
                right[readCount..].Clear();
                int silentFrames = left.Length - readCount;
                m_position += silentFrames;
                return;
            }
            int framesLeftInBlock = Wave.BlockFrames - frameInBlock;
            int copiedFrames = Math.Min(Math.Min(left.Length - readCount, endFrame - frame), framesLeftInBlock);
            int leftIndex = LoadBlock(frame / Wave.BlockFrames);
            m_blocks[leftIndex].AsSpan(frameInBlock, copiedFrames).CopyTo(left[readCount..]);
            m_blocks[leftIndex + 1].AsSpan(frameInBlock, copiedFrames).CopyTo(right[readCount..]);
            readCount += copiedFrames;
            m_position = WrapIntoLoop(m_position + copiedFrames);
        }
    }

    /// <summary>Reads a sound of another rate than the mixer's: on a curve through the four nearest frames.</summary>
    void ReadResampled(Span<float> left, Span<float> right)
    {
        for (int i = 0; i < left.Length; i++)
        {
            int frame = (int)m_position;
            float fraction = (float)(m_position - frame);
            var (a, b, c, d) = (ReadFrame(frame - 1), ReadFrame(frame), ReadFrame(frame + 1), ReadFrame(frame + 2));
            var linear = (c - a) * 0.5f;
            var quadratic = a - 2.5f * b + 2 * c - 0.5f * d;
            var cubic = (d - a) * 0.5f + 1.5f * (b - c);
            var sample = ((cubic * fraction + quadratic) * fraction + linear) * fraction + b;
            (left[i], right[i]) = (sample.X, sample.Y);
            m_position = WrapIntoLoop(m_position + m_rateRatio);
        }
    }

    Vector2 ReadFrame(int frame)
    {
        if (m_loopEnd > 0 && frame >= m_loopEnd) frame -= m_loopEnd - m_loopStart; // goes on at the loop's start
        if (frame < 0 || frame >= m_endFrame) return default;
        int leftIndex = LoadBlock(frame / Wave.BlockFrames), frameInBlock = frame % Wave.BlockFrames;
        return new(m_blocks[leftIndex][frameInBlock], m_blocks[leftIndex + 1][frameInBlock]);
    }

    /// <summary>
    /// Unpacks a block if necessary and gives the index of its left channel in <see cref="m_blocks"/>, behind which the
    /// right one stands. Two blocks are kept, as a curve may need both.
    /// </summary>
    int LoadBlock(int blockNumber)
    {
        int slot = blockNumber % 2, leftIndex = slot * 2;
        if (m_blockNumbers[slot] == blockNumber) return leftIndex;
        m_blockNumbers[slot] = blockNumber;
        bool isSlotUnused = m_blocks[leftIndex].Length == 0;
        if (isSlotUnused)
        {
            bool isStereo = m_wave.Channels == 2;
            m_blocks[leftIndex] = new float[Wave.BlockFrames];
            m_blocks[leftIndex + 1] = isStereo ? new float[Wave.BlockFrames] : m_blocks[leftIndex];
        }
        for (int channel = 0; channel < m_wave.Channels; channel++)
            m_wave.Unpack(blockNumber, channel, m_blocks[leftIndex + channel]);
        return leftIndex;
    }
}
