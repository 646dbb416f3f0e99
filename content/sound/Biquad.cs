namespace Quorel.Content.Sound;

/// <summary>A small filter: y = b0 x + b1 x' + b2 x" - a1 y' - a2 y", where ' is one sample ago.</summary>
sealed record Biquad(double B0, double B1, double B2, double A1, double A2)
{
    public void Apply(float[] sound)
    {
        double firstDelay = 0, secondDelay = 0;
        for (int i = 0; i < sound.Length; i++)
        {
            double x = sound[i], y = B0 * x + firstDelay;
            firstDelay = B1 * x - A1 * y + secondDelay;
            secondDelay = B2 * x - A2 * y;
            sound[i] = (float)y;
        }
    }

    public static Biquad HighPass(double hz, double q, int rate)
    {
        double k = Math.Tan(Math.PI * hz / rate), a0 = 1 + k / q + k * k;
        return new(1 / a0, -2 / a0, 1 / a0, 2 * (k * k - 1) / a0, (1 - k / q + k * k) / a0);
    }

    /// <summary>The filters that weigh a sound as the ear does, after ITU-R BS.1770: more treble, less bass.</summary>
    public static Biquad[] CreateLoudnessFilters(int rate)
    {
        const double trebleHertz = 1681.97445, trebleDecibels = 3.99984385, bassHertz = 38.13547;
        double k = Math.Tan(Math.PI * trebleHertz / rate), highGain = Math.Pow(10, trebleDecibels / 20),
            bandGain = Math.Pow(highGain, 0.49966677), q = 0.70717524;
        double a0 = 1 + k / q + k * k;
        var trebleFilter = new Biquad((highGain + bandGain * k / q + k * k) / a0, 2 * (k * k - highGain) / a0,
            (highGain - bandGain * k / q + k * k) / a0, 2 * (k * k - 1) / a0, (1 - k / q + k * k) / a0);
        var bassFilter = HighPass(bassHertz, q: 0.50032704, rate);
        return [trebleFilter, bassFilter with { B0 = 1, B1 = -2, B2 = 1 }];
    }
}
