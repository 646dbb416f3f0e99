namespace Quorel.Content.Sound;

/// <summary>Measures how well a note is in tune.</summary>
static class Pitch
{
    /// <summary>How many seconds of a note are measured. A plucked note has faded after that.</summary>
    public const double MeasuredSeconds = 0.3;

    /// <summary>
    /// The pitches that are tried: the cents from one to the next, and the most cents from the right pitch.
    /// </summary>
    const int CentsPerStep = 4, MaxCentsOff = 100;

    /// <summary>How many cents from the best pitch other pitches still count.</summary>
    const int WindowCents = 50;
    const int OvertoneCount = 3;

    /// <summary>
    /// Returns by how many cents a sound is higher than <paramref name="hz"/>, within 100 cents up or down. For several
    /// musicians at once it's their middle.
    /// </summary>
    public static double MeasureCentsOff(ReadOnlySpan<float> sound, int sampleRate, double hz)
    {
        Span<double> power = stackalloc double[2 * MaxCentsOff / CentsPerStep + 1];
        for (int i = 0; i < power.Length; i++)
            for (int overtone = 1; overtone <= OvertoneCount && overtone * hz < sampleRate * 0.45; overtone++)
            {
                double triedHertz = overtone * hz * Math.Pow(2, (i * CentsPerStep - MaxCentsOff) / 1200.0);
                // High overtones count for more, since they tell the pitch more exactly.
                power[i] += overtone * overtone * MeasurePower(sound, triedHertz / sampleRate);
            }
        double centreCents = 0;
        for (int round = 0; round < 8; round++)
        {
            double weightSum = 0, weightedCents = 0;
            for (int i = 0; i < power.Length; i++)
            {
                double cents = i * CentsPerStep - MaxCentsOff;
                double distance = (cents - centreCents) / WindowCents;
                if (Math.Abs(distance) >= 1) continue;
                double nearness = 1 - distance * distance, weight = power[i] * nearness;
                weightSum += weight;
                weightedCents += weight * cents;
            }
            centreCents = weightedCents / weightSum;
        }
        return centreCents;
    }

    /// <summary>Returns the power of a sound at one frequency, which is given in cycles a sample.</summary>
    static double MeasurePower(ReadOnlySpan<float> sound, double cyclesPerSample)
    {
        // The sound is measured in parts of this many cycles. Longer parts would miss a tone that lies between two of
        // the tried pitches.
        const int centsPerOctave = 1200, triedPitchesPerOctave = centsPerOctave / CentsPerStep;
        const int cyclesInPart = 2 * triedPitchesPerOctave;
        int partLength = Math.Min(sound.Length, (int)(cyclesInPart / cyclesPerSample));
        double coefficient = 2 * Math.Cos(2 * Math.PI * cyclesPerSample), power = 0;
        var (windowStepSin, windowStepCos) = Math.SinCos(2 * Math.PI / partLength);
        int partDistance = partLength / 2; // each part overlaps half of the one before
        for (int partStart = 0; partStart + partLength <= sound.Length; partStart += partDistance)
        {
            // Under a window that fades in and out, the samples go through Goertzel's filter, which answers to this
            // frequency alone.
            double filtered = 0, lastFiltered = 0, windowCos = 1, windowSin = 0;
            foreach (float sample in sound.Slice(partStart, partLength))
            {
                double windowedSample = sample * (1 - windowCos);
                (filtered, lastFiltered) = (windowedSample + coefficient * filtered - lastFiltered, filtered);
                (windowCos, windowSin) = (windowCos * windowStepCos - windowSin * windowStepSin,
                    windowCos * windowStepSin + windowSin * windowStepCos);
            }
            power += filtered * filtered + lastFiltered * lastFiltered - coefficient * filtered * lastFiltered;
        }
        return power;
    }
}
