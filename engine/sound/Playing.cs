namespace Quorel.Engine.Sound;

/// <summary>One started cue: reads its sound, follows its loop and its fades. Only the mixer touches it.</summary>
sealed class Playing
{
    /// <summary>The length in seconds up to which an effect covers no spoken word, unless it repeats.</summary>
    const double Short = 1;

    /// <summary>The frames within which two beginnings can't be told apart.</summary>
    const int AtOnce = Mixer.Rate / 100;

    readonly Wave m_wave;
    readonly int m_end, m_loopStart, m_loopEnd;
    readonly double m_step;
    readonly float[][] m_blocks = [[], [], [], []];
    readonly int[] m_blockNumbers = [-1, -1];
    double m_place, m_played, m_released = -1;
    int m_wait;
    float m_gain = -1;

    /// <param name="wait">Frames until the sound begins.</param>
    public Playing(uint id, Cue cue, Wave wave, in PlaySettings settings, SoundGroup group, int wait)
    {
        m_wait = wait;
        (Id, Cue, m_wave, Settings, Group, Volume) = (id, cue, wave, settings, group, settings.Volume);
        m_end = cue.End > 0 ? Math.Min(cue.End, wave.Frames) : wave.Frames;
        if (settings.Loop || cue.Loops)
            (m_loopStart, m_loopEnd) = wave.LoopEnd > 0 && cue.End == 0
                ? (wave.LoopStart, wave.LoopEnd)
                : (cue.Start, m_end);
        m_step = wave.Rate / (double)Mixer.Rate;
        m_place = Wrapped(cue.Start + settings.From * wave.Rate);
        m_played = settings.From;
        Yields = cue.Kind == CueKind.Voice
            ? 0
            : cue.Kind == CueKind.Music || m_loopEnd > 0 || m_end - cue.Start > Short * wave.Rate ? 1
            : 0.5f;
        // A sound that starts in its middle would click, so its gain rises from 0.
        if (settings.From > 0 || cue.Start > 0) m_gain = 0;
    }

    public uint Id { get; }
    public Cue Cue { get; }
    public PlaySettings Settings { get; }
    public SoundGroup Group { get; }
    public float Volume { get; set; }
    public bool Paused { get; set; }

    /// <summary>Whether the sound runs unheard: the same effect began with it, and two would only be louder.</summary>
    public bool IsEcho { get; set; }

    /// <summary>
    /// How far the sound is lowered while a voice plays: 1 for music and long effects, 0.5 for short, 0 for voices.
    /// </summary>
    public float Yields { get; }

    /// <summary>Whether the sound was stopped without a fade. A few milliseconds are left, against a click.</summary>
    public bool IsCut { get; private set; }

    public bool Doubles(Playing other) =>
        Cue.Kind == CueKind.Effect && m_loopEnd == 0 && other.m_wave == m_wave && other.m_played == m_played
            && Math.Abs(other.m_wait - m_wait) < AtOnce && other is { IsEcho: false, IsCut: false, m_released: < 0 };

    /// <summary>Seconds since the cue's beginning, through all repetitions of its loop.</summary>
    /// <param name="frames">Frames that have passed since the last ones were mixed.</param>
    public double TimeAfter(int frames) =>
        IsHeld ? m_played : m_played + Math.Max(0, frames - m_wait) / (double)Mixer.Rate;
    public bool IsHeld => Paused || Group.Paused;
    public bool Ended =>
        m_loopEnd == 0 && m_place >= m_end || m_loopEnd > 0 && m_loopEnd <= m_loopStart
            || m_released >= Settings.FadeOut && m_released >= 0;

    public void Stop(bool fade)
    {
        if (!fade || Settings.FadeOut <= 0 || IsHeld) IsCut = true;
        else if (m_released < 0) m_released = 0;
    }

    /// <summary>Moves the sound on without mixing it.</summary>
    public void Skip(int frames)
    {
        m_place = Wrapped(m_place + frames * m_step);
        Age(frames);
    }

    /// <summary>Adds the next frames to the mix. The gain slides from where it was, so that nothing clicks.</summary>
    public void Mix(Span<float> stereo, Span<float> left, Span<float> right, float duck)
    {
        int frames = stereo.Length / 2;
        if (m_wait > frames / 2)
        {
            m_wait -= frames;
            return;
        }
        float goal = IsCut || IsHeld || IsEcho ? 0 : Volume * Group.Volume * duck * FadeNow();
        if (m_gain < 0) m_gain = goal;
        if (m_gain == 0 && goal == 0 && IsHeld) return;
        Read(left[..frames], right[..frames]);
        float gain = m_gain, slope = (goal - m_gain) / frames;
        for (int i = 0; i < frames; i++)
        {
            gain += slope;
            stereo[2 * i] += left[i] * gain;
            stereo[2 * i + 1] += right[i] * gain;
        }
        m_gain = goal;
        Age(frames);
    }

    void Age(int frames)
    {
        double seconds = frames / (double)Mixer.Rate;
        m_played += seconds;
        if (m_released >= 0) m_released += seconds;
    }

    float FadeNow()
    {
        double fade = 1, begun = m_played - Settings.From;
        if (begun < Settings.FadeIn) fade = begun / Settings.FadeIn;
        if (m_released >= 0) fade *= Math.Max(0, 1 - m_released / Settings.FadeOut);
        if (m_loopEnd == 0 && Cue.Fade > 0) fade *= Math.Clamp((m_end - m_place) / m_wave.Rate / Cue.Fade, 0, 1);
        return (float)fade;
    }

    double Wrapped(double place) =>
        m_loopEnd > m_loopStart && place >= m_loopEnd
            ? m_loopStart + (place - m_loopStart) % (m_loopEnd - m_loopStart)
            : place;

    void Read(Span<float> left, Span<float> right)
    {
        int limit = m_loopEnd > 0 ? m_loopEnd : m_end;
        if (m_step != 1) { ReadBetween(left, right); return; }
        for (int done = 0; done < left.Length;)
        {
            int at = (int)m_place, within = at % Wave.BlockFrames;
            if (at >= limit) { left[done..].Clear(); right[done..].Clear(); m_place += left.Length - done; return; }
            int count = Math.Min(Math.Min(left.Length - done, limit - at), Wave.BlockFrames - within);
            int slot = Block(at / Wave.BlockFrames);
            m_blocks[slot].AsSpan(within, count).CopyTo(left[done..]);
            m_blocks[slot + 1].AsSpan(within, count).CopyTo(right[done..]);
            done += count;
            m_place = Wrapped(m_place + count);
        }
    }

    /// <summary>Reads a sound of another rate than the mixer's: on a curve through the four nearest frames.</summary>
    void ReadBetween(Span<float> left, Span<float> right)
    {
        for (int i = 0; i < left.Length; i++)
        {
            int at = (int)m_place;
            float part = (float)(m_place - at);
            var (a, b, c, d) = (Frame(at - 1), Frame(at), Frame(at + 1), Frame(at + 2));
            var slope = (c - a) * 0.5f;
            var sharp = a - 2.5f * b + 2 * c - 0.5f * d;
            var bend = (d - a) * 0.5f + 1.5f * (b - c);
            var value = ((bend * part + sharp) * part + slope) * part + b;
            (left[i], right[i]) = (value.X, value.Y);
            m_place = Wrapped(m_place + m_step);
        }
    }

    Vector2 Frame(int at)
    {
        if (m_loopEnd > 0 && at >= m_loopEnd) at -= m_loopEnd - m_loopStart;
        if (at < 0 || at >= m_end) return default;
        int slot = Block(at / Wave.BlockFrames), within = at % Wave.BlockFrames;
        return new(m_blocks[slot][within], m_blocks[slot + 1][within]);
    }

    /// <summary>
    /// Unpacks a block if necessary and gives the index of its left channel in <see cref="m_blocks"/>, behind which the
    /// right one stands. Two blocks are kept, as a curve may need both.
    /// </summary>
    int Block(int number)
    {
        int slot = number & 1;
        if (m_blockNumbers[slot] == number) return slot * 2;
        m_blockNumbers[slot] = number;
        if (m_blocks[slot * 2].Length == 0)
        {
            m_blocks[slot * 2] = new float[Wave.BlockFrames];
            m_blocks[slot * 2 + 1] = m_wave.Channels == 2 ? new float[Wave.BlockFrames] : m_blocks[slot * 2];
        }
        for (int channel = 0; channel < m_wave.Channels; channel++)
            m_wave.Unpack(number, channel, m_blocks[slot * 2 + channel]);
        return slot * 2;
    }
}
