namespace Quorel.Content.Sound;

/// <summary>
/// A filter that mixes each sample with the two before it (B0 to B2) and takes away its own last two outputs (A1, A2).
/// </summary>
sealed record Biquad(double B0, double B1, double B2, double A1, double A2)
{
    public void Apply(float[] sound)
    {
        double fromLastSample = 0, fromSampleBefore = 0;
        for (int i = 0; i < sound.Length; i++)
        {
            double input = sound[i], output = B0 * input + fromLastSample;
            fromLastSample = B1 * input - A1 * output + fromSampleBefore;
            fromSampleBefore = B2 * input - A2 * output;
            sound[i] = (float)output;
        }
    }

    /// <param name="sharpness">How sharply the filter begins at its frequency; 0.7 is as even as can be.</param>
    public static Biquad HighPass(double hz, double sharpness, int sampleRate)
    {
        double cutoff = Math.Tan(Math.PI * hz / sampleRate), cutoffSquare = cutoff * cutoff;
        double divisor = 1 + cutoff / sharpness + cutoffSquare;
        return new(B0: 1 / divisor, B1: -2 / divisor, B2: 1 / divisor,
            A1: 2 * (cutoffSquare - 1) / divisor, A2: (1 - cutoff / sharpness + cutoffSquare) / divisor);
    }

    /// <summary>The filters that weigh a sound as the ear does, after ITU-R BS.1770: more treble, less bass.</summary>
    public static Biquad[] CreateLoudnessFilters(int sampleRate)
    {
        const double trebleHertz = 1681.97445, trebleDecibels = 3.99984385, trebleSharpness = 0.70717524;
        const double bassHertz = 38.13547, bassSharpness = 0.50032704;
        double highGain = Math.Pow(10, trebleDecibels / 20), bandGain = Math.Pow(highGain, 0.49966677);
        double cutoff = Math.Tan(Math.PI * trebleHertz / sampleRate), cutoffSquare = cutoff * cutoff;
        double divisor = 1 + cutoff / trebleSharpness + cutoffSquare;
        var trebleFilter = new Biquad(
            B0: (highGain + bandGain * cutoff / trebleSharpness + cutoffSquare) / divisor,
            B1: 2 * (cutoffSquare - highGain) / divisor,
            B2: (highGain - bandGain * cutoff / trebleSharpness + cutoffSquare) / divisor,
            A1: 2 * (cutoffSquare - 1) / divisor,
            A2: (1 - cutoff / trebleSharpness + cutoffSquare) / divisor);
        var bassFilter = HighPass(bassHertz, bassSharpness, sampleRate) with { B0 = 1, B1 = -2, B2 = 1 };
        return [trebleFilter, bassFilter];
    }
}
