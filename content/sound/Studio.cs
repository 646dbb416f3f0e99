using System.Numerics;

namespace Quorel.Content.Sound;

/// <summary>
/// Renders sounds at one sample rate. A studio keeps waves and noise to use them again, so each job has its own studio.
/// </summary>
sealed partial class Studio(Orchestra orchestra, int sampleRate)
{
    const int WaveLength = 2048;

    /// <summary>The samples for which pitch and brightness stay the same. Such short steps can't be heard.</summary>
    const int BlockLength = 16;

    /// <summary>The seconds in which a note slides to its pitch from that of the note before.</summary>
    const double SlideSeconds = 0.1;
    readonly Dictionary<(double Hertz, double Width, double Seconds), float[]> m_filteredNoises = [];

    int ToSamples(double seconds) => (int)Math.Round(seconds * sampleRate);

    /// <summary>The highest frequency that the sample rate can hold, in hz.</summary>
    double MaxHertz => sampleRate * 0.45;

    /// <summary>Plays one note of any instrument.</summary>
    /// <param name="slideFrom">The pitch from which the note slides to its own; null for a note that doesn't.</param>
    /// <param name="seed">Notes of another seed are played a little differently.</param>
    public float[] RenderTone(string name, double pitch, double force,
        double seconds, double? slideFrom = null, int seed = 0)
    {
        var instrument = orchestra.Instruments[name];
        var sound = instrument.RecordedPresets != null
            ? RenderRecorded(instrument, pitch, force, seconds, slideFrom, seed)
            : RenderHeld(name, Signal.PitchToHertz(pitch), force, seconds, slideFrom, seed);
        double keyCorrection = instrument.RecordedPresets != null
            ? MeasureKeyCorrection(instrument, pitch, force, seconds)
            : 0;
        float gain = Signal.DecibelsToGain(instrument.Level + keyCorrection) * ForceToGain(force);
        for (int i = 0; i < sound.Length; i++) sound[i] *= gain;
        return sound;
    }

    /// <summary>Returns how much louder than a note of the usual force another one is.</summary>
    static float ForceToGain(double force) => (float)Math.Pow(force / Note.UsualForce, 1.5);

    /// <summary>Returns how many harmonics a tone has up to a frequency.</summary>
    int CountHarmonics(double hz, double highestHertz, int maxCount) =>
        Math.Max(1, (int)Math.Min(maxCount, Math.Min(highestHertz, MaxHertz) / hz));

    /// <summary>
    /// Keeps only the band around a frequency, which may move along a curve. The width is relative to the frequency:
    /// 0.2 whistles, 2 hardly filters.
    /// </summary>
    float[] FilterBand(float[] sound, double[] hz, double relativeWidth)
    {
        var filtered = new float[sound.Length];
        var filter = new MovingFilter();
        for (int i = 0; i < sound.Length; i++)
        {
            bool hasBandMoved = hz.Length > 1 && i % BlockLength == 0;
            if (i == 0 || hasBandMoved)
            {
                double centre = Math.Clamp(Signal.Interpolate(hz, i / (double)sound.Length), 20, sampleRate * 0.41);
                filter.Tune(centre, relativeWidth, sampleRate);
            }
            filtered[i] = (float)(filter.Split(sound[i]).Band * relativeWidth);
        }
        return filtered;
    }

    /// <summary>Returns filtered noise, as loud as a tone, which may be repeated to fill a longer sound.</summary>
    float[] GetFilteredNoise(double hz, double relativeWidth, double seconds = 2)
    {
        if (m_filteredNoises.TryGetValue((hz, relativeWidth, seconds), out var noise)) return noise;
        noise = FilterBand(Signal.CreateNoise(ToSamples(seconds), seed: 1), [hz], relativeWidth);
        double power = 0;
        foreach (float value in noise) power += value * value;
        float gain = (float)Math.Sqrt(noise.Length / power);
        for (int i = 0; i < noise.Length; i++) noise[i] *= gain;
        return m_filteredNoises[(hz, relativeWidth, seconds)] = noise;
    }

    /// <summary>
    /// Returns one period of a tone, as loud as a sine with an amplitude of 1.4. The first value is repeated at the
    /// end.
    /// </summary>
    static float[] CreateWave(ReadOnlySpan<Complex> harmonics)
    {
        var wave = new double[WaveLength];
        double power = 0;
        for (int harmonicIndex = 0; harmonicIndex < harmonics.Length; harmonicIndex++)
        {
            var level = harmonics[harmonicIndex];
            power += level.Real * level.Real + level.Imaginary * level.Imaginary;
            var step = Complex.FromPolarCoordinates(1, 2 * Math.PI * (harmonicIndex + 1) / WaveLength);
            double sin = 0, cos = 1;
            for (int i = 0; i < WaveLength; i++)
            {
                wave[i] += level.Real * sin + level.Imaginary * cos;
                (cos, sin) = (cos * step.Real - sin * step.Imaginary, cos * step.Imaginary + sin * step.Real);
            }
        }
        double gain = Math.Sqrt(2 / power);
        return [.. wave.Select(value => (float)(value * gain)), (float)(wave[0] * gain)];
    }

    /// <summary>Reads two waves at the same phase, between their samples.</summary>
    static (float First, float Second) ReadWaves(float[] firstWave, float[] secondWave, double phase)
    {
        double position = phase * WaveLength;
        long wholePosition = (long)position;
        int index = (int)wholePosition & WaveLength - 1;
        float fraction = (float)(position - wholePosition);
        return (firstWave[index] + fraction * (firstWave[index + 1] - firstWave[index]),
            secondWave[index] + fraction * (secondWave[index + 1] - secondWave[index]));
    }

    static float ReadWave(float[] wave, double phase) => ReadWaves(wave, wave, phase).First;
}
