namespace Quorel.Content.Sound;

/// <summary>Adds the echo of the wooden hall, and brings sounds to their final loudness.</summary>
sealed partial class Studio
{
    static readonly double[] s_echoDelays = [0.0234, 0.0301, 0.0345, 0.0424, 0.0466, 0.0524, 0.0576, 0.0636];

    /// <summary>The delays in seconds of echoes from beams and benches close by, for the left and right ear.</summary>
    static readonly double[][] s_nearDelays =
        [[0.0047, 0.0036, 0.0127, 0.0093, 0.0171], [0.0053, 0.0031, 0.0117, 0.0101, 0.0163]];

    /// <summary>
    /// Scatters a sound by the echoes from close by. It gets no louder and no darker, but later echoes can't be heard
    /// singly any more.
    /// </summary>
    float[] Scatter(float[] sound, double[] delays)
    {
        const float echoShare = 0.62f;
        var scattered = sound.ToArray();
        foreach (double delay in delays)
        {
            var delayLine = new float[ToSamples(delay)];
            for (int i = 0, position = 0; i < scattered.Length; i++)
            {
                float delayedSample = delayLine[position], output = delayedSample - echoShare * scattered[i];
                delayLine[position] = scattered[i] + echoShare * output;
                scattered[i] = output;
                if (++position == delayLine.Length) position = 0;
            }
        }
        return scattered;
    }

    /// <summary>Returns the echo of the hall: eight delays that feed one another, with less treble each time.</summary>
    Stereo RenderEcho(Stereo sound, double seconds = 1.3)
    {
        sound = new(Scatter(sound.Left, s_nearDelays[0]), Scatter(sound.Right, s_nearDelays[1]));
        var delayLines = s_echoDelays.Select(echo => new float[ToSamples(echo)]).ToArray();
        const double powerOfTenAtEnd = -3; // of the echo, a thousandth is left
        var feedback = delayLines.Select(delay => (float)Math.Pow(10,
            powerOfTenAtEnd * delay.Length / sampleRate / seconds)).ToArray();
        var positions = new int[delayLines.Length];
        var (lastEchoes, smoothEchoes) = (new float[delayLines.Length], new float[delayLines.Length]);
        const float directShare = 0.8f, echoGain = 0.5f;
        var echoedSound = new Stereo(sound.Length);
        for (int i = 0; i < sound.Length; i++)
        {
            float sum = 0;
            for (int lineIndex = 0; lineIndex < delayLines.Length; lineIndex++)
            {
                float echo = delayLines[lineIndex][positions[lineIndex]] * feedback[lineIndex];
                // The mean of two samples has less treble.
                smoothEchoes[lineIndex] = (echo + lastEchoes[lineIndex]) / 2;
                lastEchoes[lineIndex] = echo;
                sum += smoothEchoes[lineIndex];
            }
            float leftEchoes = smoothEchoes[0] + smoothEchoes[2] + smoothEchoes[4] + smoothEchoes[6];
            float rightEchoes = smoothEchoes[1] + smoothEchoes[3] + smoothEchoes[5] + smoothEchoes[7];
            echoedSound.Left[i] = (leftEchoes + directShare * sound.Left[i]) * echoGain;
            echoedSound.Right[i] = (rightEchoes + directShare * sound.Right[i]) * echoGain;
            for (int lineIndex = 0; lineIndex < delayLines.Length; lineIndex++)
            {
                float otherEchoes = sum / 4, newSample = lineIndex % 2 == 0 ? sound.Left[i] : sound.Right[i];
                delayLines[lineIndex][positions[lineIndex]] = smoothEchoes[lineIndex] - otherEchoes + newSample;
                if (++positions[lineIndex] == delayLines[lineIndex].Length) positions[lineIndex] = 0;
            }
        }
        return echoedSound;
    }

    /// <summary>The level above which peaks are bent.</summary>
    const float MaxUndistortedLevel = 0.7f;

    /// <summary>
    /// Brings a sound to a loudness in LUFS. Peaks above 0.7 are rounded off, so that none reaches 0.95.
    /// </summary>
    void SetLoudness(Stereo sound, double loudness, bool byLoudestPart = false)
    {
        const float roundingRange = 0.25f;
        var rumbleFilter = Biquad.HighPass(hz: 20, sharpness: 0.7071, sampleRate);
        foreach (var channel in sound.Channels) rumbleFilter.Apply(channel);
        float gain = Signal.DecibelsToGain(loudness - MeasureLoudness(sound, byLoudestPart));
        float peak = sound.Channels.Max(Signal.FindPeak) * gain;
        // A click would sound dull with a rounded peak, so short sounds rather stay quieter.
        if (byLoudestPart && peak > MaxUndistortedLevel) gain *= MaxUndistortedLevel / peak;
        foreach (var channel in sound.Channels)
            for (int i = 0; i < channel.Length; i++)
            {
                float sample = channel[i] * gain, excess = MathF.Abs(sample) - MaxUndistortedLevel;
                channel[i] = excess <= 0
                    ? sample
                    : MathF.CopySign(MaxUndistortedLevel + roundingRange * MathF.Tanh(excess / roundingRange), sample);
            }
    }

    public (double Whole, double Loudest) MeasureLoudness(Stereo sound) =>
        (MeasureLoudness(sound, byLoudestPart: false), MeasureLoudness(sound, byLoudestPart: true));

    /// <summary>Returns the loudness in LUFS: of all but the silences, or of the loudest 0.4 seconds.</summary>
    double MeasureLoudness(Stereo sound, bool byLoudestPart)
    {
        int samplesPerStep = ToSamples(0.1), stepCount = sound.Length / samplesPerStep + 1;
        const int stepsInBlock = 4;
        var power = new double[stepCount + stepsInBlock];
        foreach (var channel in sound.Channels)
        {
            var weighted = channel.ToArray();
            foreach (var filter in Biquad.CreateLoudnessFilters(sampleRate)) filter.Apply(weighted);
            for (int i = 0; i < weighted.Length; i++) power[i / samplesPerStep] += weighted[i] * weighted[i];
        }
        // A single channel is heard by both ears, so it counts twice.
        if (sound.Channels.Length == 1)
            for (int i = 0; i < stepCount; i++) power[i] *= 2;
        var blocks = Enumerable.Range(0, stepCount)
            .Select(i => (power[i] + power[i + 1] + power[i + 2] + power[i + 3])
                / (stepsInBlock * samplesPerStep) + 1e-12)
            .ToArray();
        if (byLoudestPart) return Lufs(blocks.Max());
        const double silentLufs = -70, silence = 1.17e-7; // the same as power
        blocks = [.. blocks.Where(block => block > silence)];
        if (blocks.Length == 0) return silentLufs;
        double quietPower = blocks.Average() / 10; // 10 dB below the average
        return Lufs(blocks.Where(block => block > quietPower).Average());

        static double Lufs(double power) => -0.691 + 10 * Math.Log10(power);
    }
}
