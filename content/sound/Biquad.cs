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

    public static Biquad HighPass(double hz, double q, int sampleRate)
    {
        double k = Math.Tan(Math.PI * hz / sampleRate), a0 = 1 + k / q + k * k;
        return new(B0: 1 / a0, B1: -2 / a0, B2: 1 / a0, A1: 2 * (k * k - 1) / a0, A2: (1 - k / q + k * k) / a0);
    }

    /// <summary>The filters that weigh a sound as the ear does, after ITU-R BS.1770: more treble, less bass.</summary>
    public static Biquad[] CreateLoudnessFilters(int sampleRate)
    {
        const double trebleHertz = 1681.97445, trebleDecibels = 3.99984385, trebleQ = 0.70717524;
        const double bassHertz = 38.13547, bassQ = 0.50032704;
        double highGain = Math.Pow(10, trebleDecibels / 20), bandGain = Math.Pow(highGain, 0.49966677);
        double k = Math.Tan(Math.PI * trebleHertz / sampleRate), a0 = 1 + k / trebleQ + k * k;
        var trebleFilter = new Biquad(
            B0: (highGain + bandGain * k / trebleQ + k * k) / a0,
            B1: 2 * (k * k - highGain) / a0,
            B2: (highGain - bandGain * k / trebleQ + k * k) / a0,
            A1: 2 * (k * k - 1) / a0,
            A2: (1 - k / trebleQ + k * k) / a0);
        var bassFilter = HighPass(bassHertz, bassQ, sampleRate) with { B0 = 1, B1 = -2, B2 = 1 };
        return [trebleFilter, bassFilter];
    }
}
