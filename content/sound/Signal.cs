using System.Numerics;

namespace Quorel.Content.Sound;

/// <summary>What all sounds are made with: loudness, curves over time, fades, mixing.</summary>
static class Signal
{
    public static float DecibelsToGain(double db) => (float)Math.Pow(10, db / 20);
    public static double PitchToHertz(double pitch) => 440 * Math.Pow(2, (pitch - 69) / 12);

    /// <summary>
    /// Returns the value of a curve at <paramref name="progress"/>, from 0 to 1. The points of the curve are spread
    /// evenly and joined by straight lines.
    /// </summary>
    public static double Interpolate(ReadOnlySpan<double> values, double progress)
    {
        double position = progress * (values.Length - 1);
        int index = Math.Clamp((int)position, 0, values.Length - 1);
        return index == values.Length - 1
            ? values[^1]
            : values[index] + (position - index) * (values[index + 1] - values[index]);
    }

    /// <summary>Returns a random number from 0 to 1; the same seeds always give the same number.</summary>
    public static double RandomFromSeeds(params ReadOnlySpan<int> seeds)
    {
        const uint factor = 1664525, addend = 1013904223; // well-known numbers for a random sequence
        const double uintRange = 4294967296;
        uint state = 2463534242;
        foreach (int seed in seeds)
        {
            state = (state ^ (uint)seed) * factor + addend;
            state ^= state >> 15;
        }
        return (state * factor + addend) / uintRange;
    }

    /// <summary>Returns white noise as loud as a sine with an amplitude of 1.4.</summary>
    public static float[] CreateNoise(int sampleCount, int seed)
    {
        const float range = 3.4641f; // numbers from -1.73 to 1.73 have a power of 1
        var noise = new float[sampleCount];
        uint state = (uint)seed * 2654435761 | 1;
        for (int i = 0; i < sampleCount; i++)
        {
            state ^= state << 13;
            state ^= state >> 17;
            state ^= state << 5;
            float randomNumber = state * (1 / 4294967296f); // from 0 to 1
            noise[i] = (randomNumber - 0.5f) * range;
        }
        return noise;
    }

    public static float FindPeak(float[] sound)
    {
        float peak = 0;
        foreach (float value in sound) peak = MathF.Max(peak, MathF.Abs(value));
        return peak;
    }

    /// <summary>Mixes a sound into a longer one; what doesn't fit is dropped.</summary>
    public static void Add(Span<float> target, int offset, ReadOnlySpan<float> sound, float gain = 1)
    {
        if (offset < 0)
        {
            sound = sound[Math.Min(-offset, sound.Length)..];
            offset = 0;
        }
        if (offset >= target.Length) return;
        target = target[offset..Math.Min(target.Length, offset + sound.Length)];
        int i = 0;
        for (; i <= target.Length - Vector<float>.Count; i += Vector<float>.Count)
            (new Vector<float>(target[i..]) + new Vector<float>(sound[i..]) * gain).CopyTo(target[i..]);
        for (; i < target.Length; i++) target[i] += sound[i] * gain;
    }

    /// <summary>Fades a sound in at its start and out at its end; both lengths are in samples.</summary>
    public static void Fade(Span<float> sound, int fadeInLength, int fadeOutLength)
    {
        for (int i = 0; i < fadeInLength && i < sound.Length; i++) sound[i] *= FadeGain(i / (fadeInLength - 1.0));
        for (int i = 0; i < fadeOutLength && i < sound.Length; i++)
            sound[^(i + 1)] *= FadeGain(i / (fadeOutLength - 1.0));

        static float FadeGain(double progress) =>
            double.IsFinite(progress) ? MathF.Pow(MathF.Sin((float)progress * MathF.PI / 2), 2) : 0;
    }

    /// <summary>
    /// Returns how loud a sound is on the left and on the right. <paramref name="pan"/> goes from -100, left, to 100,
    /// right.
    /// </summary>
    public static (float Left, float Right) PanGains(double pan)
    {
        const double middleGain = 1.414; // leaves a sound in the middle as loud as it is
        double angle = (pan + 100) * Math.PI / 400; // from 0 at the left to a right angle at the right
        return ((float)(Math.Cos(angle) * middleGain), (float)(Math.Sin(angle) * middleGain));
    }

    /// <summary>Returns the sound without the silence at its end.</summary>
    public static float[] Trim(float[] sound)
    {
        int end = sound.Length;
        while (end > 0 && sound[end - 1] == 0) end--;
        return sound[..end];
    }
}
