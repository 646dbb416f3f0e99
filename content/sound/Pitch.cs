namespace Quorel.Content.Sound;

/// <summary>Measures how well a note is in tune.</summary>
static class Pitch
{
    /// <summary>How many seconds of a note are measured. A plucked note has faded after that.</summary>
    public const double Heard = 0.3;

    const int Step = 4, Widest = 100, Near = 50, Overtones = 3;

    /// <summary>
    /// Returns by how many cents a sound is higher than <paramref name="hz"/>, within 100 cents up or down. For several
    /// players at once it's their middle.
    /// </summary>
    public static double Astray(ReadOnlySpan<float> sound, int rate, double hz)
    {
        Span<double> power = stackalloc double[2 * Widest / Step + 1];
        for (int i = 0; i < power.Length; i++)
            for (int overtone = 1; overtone <= Overtones && overtone * hz < rate * 0.45; overtone++)
                power[i] += overtone * overtone // they tell it more exactly
                    * Power(sound, overtone * hz * Math.Pow(2, (i * Step - Widest) / 1200.0) / rate);
        double middle = 0;
        for (int time = 0; time < 8; time++)
        {
            double sum = 0, weighed = 0;
            for (int i = 0; i < power.Length; i++)
            {
                double cents = i * Step - Widest, away = (cents - middle) / Near;
                if (Math.Abs(away) >= 1) continue;
                double weight = power[i] * (1 - away * away);
                (sum, weighed) = (sum + weight, weighed + weight * cents);
            }
            middle = weighed / sum;
        }
        return middle;
    }

    /// <summary>Returns the power of a sound at one frequency, which is given in turns a sample.</summary>
    static double Power(ReadOnlySpan<float> sound, double turns)
    {
        // Longer parts would be measured so exactly that a tone could lie unnoticed between two steps.
        int part = Math.Min(sound.Length, (int)(1200 / Step * 2 / turns));
        double two = 2 * Math.Cos(2 * Math.PI * turns), power = 0;
        var (sin, cos) = Math.SinCos(2 * Math.PI / part);
        for (int start = 0; start + part <= sound.Length; start += part / 2)
        {
            double last = 0, before = 0, x = 1, y = 0;
            foreach (float value in sound.Slice(start, part))
            {
                (last, before) = (value * (1 - x) + two * last - before, last);
                (x, y) = (x * cos - y * sin, x * sin + y * cos);
            }
            power += last * last + before * before - two * last * before;
        }
        return power;
    }
}
