using System.Numerics;

namespace Quorel.Content.Sound;

/// <summary>Renders sounds at one sample rate. It keeps what it may need again, so each job has its own.</summary>
sealed partial class Studio(Orchestra orchestra, int rate)
{
    const int TurnLength = 2048;

    /// <summary>The samples for which pitch and brightness stay the same. Such short steps can't be heard.</summary>
    const int Control = 16;
    readonly Dictionary<(double, double, double), float[]> m_airs = [];

    int Samples(double seconds) => (int)Math.Round(seconds * rate);

    /// <summary>The highest frequency that the sample rate can hold, in hz.</summary>
    double Highest => rate * 0.45;

    /// <summary>Plays one note of any instrument. It slides from the pitch <paramref name="slide"/>, if any.</summary>
    /// <param name="seed">Notes of another seed are played a little differently.</param>
    public float[] Tone(string name, double pitch, double force, double seconds, double? slide = null, int seed = 0)
    {
        var instrument = orchestra.Instruments[name];
        var sound = instrument.Recorded != null ? Record(instrument, pitch, force, seconds, slide, seed)
            : Hold(name, Signal.Hertz(pitch), force, seconds, slide, seed);
        double even = instrument.Recorded != null ? Even(instrument, pitch, force, seconds) : 0;
        float gain = Signal.Gain(instrument.Level + even) * (float)Math.Pow(force / 0.6, 1.5);
        for (int i = 0; i < sound.Length; i++) sound[i] *= gain;
        return sound;
    }

    /// <summary>
    /// Keeps only the band around a frequency, which may move along a curve. The width is relative to the frequency:
    /// 0.2 whistles, 2 hardly filters.
    /// </summary>
    float[] Band(float[] sound, double[] hz, double width)
    {
        var kept = new float[sound.Length];
        double low = 0, mid = 0, g = 0, a1 = 0;
        for (int i = 0; i < sound.Length; i++)
        {
            if (i == 0 || hz.Length > 1 && i % 16 == 0)
            {
                g = Math.Tan(Math.PI * Math.Clamp(Signal.Along(hz, i / (double)sound.Length), 20, rate * 0.41) / rate);
                a1 = 1 / (1 + g * (g + width));
            }
            double x = sound[i] - low, now = a1 * mid + g * a1 * x, deep = low + g * a1 * mid + g * g * a1 * x;
            (mid, low) = (2 * now - mid, 2 * deep - low);
            kept[i] = (float)(now * width);
        }
        return kept;
    }

    /// <summary>Returns filtered noise, as loud as a tone, which may be repeated to fill a longer sound.</summary>
    float[] Air(double hz, double width, double seconds = 2)
    {
        if (m_airs.TryGetValue((hz, width, seconds), out var air)) return air;
        air = Band(Signal.Noise(Samples(seconds), 1), [hz], width);
        double power = 0;
        foreach (float value in air) power += value * value;
        float gain = (float)Math.Sqrt(air.Length / power);
        for (int i = 0; i < air.Length; i++) air[i] *= gain;
        return m_airs[(hz, width, seconds)] = air;
    }

    /// <summary>Returns one period of a tone, as loud as a sine of 1.4, with the first value at the end, too.</summary>
    static float[] Turn(ReadOnlySpan<Complex> harmonics)
    {
        var turn = new double[TurnLength];
        double power = 0;
        for (int k = 0; k < harmonics.Length; k++)
        {
            var level = harmonics[k];
            power += level.Real * level.Real + level.Imaginary * level.Imaginary;
            var step = Complex.FromPolarCoordinates(1, 2 * Math.PI * (k + 1) / TurnLength);
            double sin = 0, cos = 1;
            for (int i = 0; i < TurnLength; i++)
            {
                turn[i] += level.Real * sin + level.Imaginary * cos;
                (cos, sin) = (cos * step.Real - sin * step.Imaginary, cos * step.Imaginary + sin * step.Real);
            }
        }
        double gain = Math.Sqrt(2 / power);
        return [.. turn.Select(value => (float)(value * gain)), (float)(turn[0] * gain)];
    }

    /// <summary>Reads two waves at the same phase, between their samples.</summary>
    static (float, float) Look(float[] first, float[] second, double phase)
    {
        double at = phase * TurnLength;
        long whole = (long)at;
        int before = (int)whole & TurnLength - 1;
        float part = (float)(at - whole);
        return (first[before] + part * (first[before + 1] - first[before]),
            second[before] + part * (second[before + 1] - second[before]));
    }
}
