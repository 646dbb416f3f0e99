/*
 * Adds decaying sines into one buffer, computing exponentials only for each sine's first few
 * samples and its step; repeated complex multiplication yields the rest.
 */
using System.Numerics;

namespace Quorel.Content.Sound;

/// <summary>Renders bells and wood as sines that die away.</summary>
sealed partial class Studio
{
    /// <summary>A sine, and the seconds in which it falls by 60 dB.</summary>
    readonly record struct FadingSine(double Hz, double Level, double DecaySeconds);

    /// <summary>Mixes sines that die away: complex numbers that turn and shrink, several samples at a time.</summary>
    float[] RenderSines(IReadOnlyList<FadingSine> fadingSines, double seconds)
    {
        // The natural logarithm of 0.001, the amplitude factor for -60 dB.
        const double logarithmOfSilence = -6.9078; // -60 dB
        var sound = new float[ToSamples(seconds)];
        int samplesAtOnce = Vector<float>.Count;
        Span<float> real = stackalloc float[samplesAtOnce], imaginary = stackalloc float[samplesAtOnce];
        foreach (var fadingSine in fadingSines)
        {
            if (fadingSine.Level == 0) continue;
            // The real part shrinks the number with each sample, the imaginary part turns it.
            var exponentPerSample =
                new Complex(logarithmOfSilence / fadingSine.DecaySeconds, 2 * Math.PI * fadingSine.Hz) / sampleRate;
            for (int i = 0; i < samplesAtOnce; i++)
            {
                // Slot i holds sample i; the imaginary part is the sine, which starts at 0.
                var start = Complex.Exp(exponentPerSample * i) * fadingSine.Level;
                (real[i], imaginary[i]) = ((float)start.Real, (float)start.Imaginary);
            }
            // Moves every slot on by a whole vector, so slots stay consecutive samples.
            var step = Complex.Exp(exponentPerSample * samplesAtOnce);
            var (cosines, sines) = (new Vector<float>(real), new Vector<float>(imaginary));
            var (stepReal, stepImaginary) =
                (new Vector<float>((float)step.Real), new Vector<float>((float)step.Imaginary));
            // At 1.3 times the decay time the sine has fallen by 78 dB, and the rest is skipped.
            double audibleSeconds = fadingSine.DecaySeconds * 1.3;
            int end = Math.Min(sound.Length, ToSamples(audibleSeconds)), at = 0;
            for (; at <= end - samplesAtOnce; at += samplesAtOnce)
            {
                var target = sound.AsSpan(at, samplesAtOnce);
                (new Vector<float>(target) + sines).CopyTo(target);
                (cosines, sines) =
                    (cosines * stepReal - sines * stepImaginary, cosines * stepImaginary + sines * stepReal);
            }
            // Fewer samples than a vector remain, and sines already holds their values, from slot
            // 0 on.
            for (int i = 0; at < end; at++, i++) sound[at] += sines[i];
        }
        return sound;
    }
}
