using System.Buffers.Binary;

namespace Quorel.Engine.Sound;

/// <summary>Finds the weights and steps with which a <see cref="Wave"/> comes closest to a sound.</summary>
static class WavePacker
{
    const int PredictingSampleCount = Wave.PredictingSamples, BlockFrames = Wave.BlockFrames;

    /// <summary>
    /// How much noise to expect in the samples that the next one is predicted from: the more, the smaller the weights.
    /// Each block of sound tries every level and keeps the best one.
    /// </summary>
    static readonly double[] s_noiseLevels = [1e-5, 1e-4, 1e-3, 1e-2];
    static readonly float[] s_inverseSteps = [.. Wave.s_stepSizes.Select(static step => 4f / step)];
    static readonly float[] s_soundWeights =
        [.. Enumerable.Range(0, BlockFrames * 3 / 2)
            .Select(static i => MathF.Sin(MathF.PI * (i + 0.5f) / (BlockFrames * 1.5f)))];

    /// <param name="skippedFrames">The number of frames at the beginning that aren't kept.</param>
    /// <param name="packedBytes">Where the channel's first block goes.</param>
    /// <param name="stride">The bytes from one block of the channel to its next.</param>
    public static void Pack(float[] sound, int skippedFrames, Span<byte> packedBytes, int stride)
    {
        Span<int> targets = stackalloc int[BlockFrames], samples = stackalloc int[PredictingSampleCount + BlockFrames];
        Span<int> weights = stackalloc int[PredictingSampleCount], bestWeights = stackalloc int[PredictingSampleCount];
        Span<byte> nibbles = stackalloc byte[BlockFrames];
        Span<double> autocorrelation = stackalloc double[PredictingSampleCount + 1];
        int stepIndex = 0, bestNoiseLevelIndex = 0;
        var paths = new WavePaths();
        samples.Clear();
        for (int start = 0; start < sound.Length; start += BlockFrames)
        {
            for (int i = 0; i < BlockFrames; i++)
                targets[i] = start + i < sound.Length
                ? (int)MathF.Round(Math.Clamp(sound[start + i], -1, 1) * 32767) : 0;
            Autocorrelate(sound, start, autocorrelation);
            double leastError = double.MaxValue;
            // What was best for the last block is often best again; tried first, it ends the other tries early.
            for (int i = 0, lastBestNoiseLevelIndex = bestNoiseLevelIndex; i < s_noiseLevels.Length; i++)
            {
                int noiseLevelIndex = (lastBestNoiseLevelIndex + i) % s_noiseLevels.Length;
                ComputeWeights(autocorrelation, s_noiseLevels[noiseLevelIndex], weights);
                double error = MeasureError(targets, samples, weights, stepIndex, leastError);
                if (error >= leastError) continue;
                leastError = error;
                bestNoiseLevelIndex = noiseLevelIndex;
                weights.CopyTo(bestWeights);
            }
            int firstStepIndex = stepIndex;
            paths.Encode(targets, samples, bestWeights, nibbles, ref stepIndex);
            bool isBlockWritten = start >= skippedFrames;
            if (isBlockWritten)
            {
                Write(packedBytes, samples, bestWeights, firstStepIndex, nibbles);
                packedBytes = packedBytes[Math.Min(stride, packedBytes.Length)..]; // from the channel's next block on
            }
            samples[^PredictingSampleCount..].CopyTo(samples); // the next block is predicted from them
        }
    }

    static void Write(Span<byte> packedBytes, ReadOnlySpan<int> lastSamples,
        ReadOnlySpan<int> weights, int stepIndex, ReadOnlySpan<byte> nibbles)
    {
        for (int i = 0; i < PredictingSampleCount; i++)
        {
            BinaryPrimitives.WriteInt16LittleEndian(packedBytes[(i * 2)..], (short)lastSamples[i]);
            BinaryPrimitives.WriteInt16LittleEndian(packedBytes[((PredictingSampleCount + i) * 2)..],
                (short)weights[i]);
        }
        packedBytes[Wave.StepIndexPosition] = (byte)stepIndex;
        for (int i = 0; i < BlockFrames; i += 2)
            packedBytes[Wave.HeadBytes + i / 2] = (byte)(nibbles[i] | nibbles[i + 1] << 4);
    }

    /// <summary>
    /// Returns the squared error of a block in which each sample takes the nearest nibble. Stops adding up when the
    /// error has reached <paramref name="maxError"/>.
    /// </summary>
    static double MeasureError(ReadOnlySpan<int> targets, Span<int> samples,
        ReadOnlySpan<int> weights, int stepIndex, double maxError)
    {
        double error = 0;
        for (int i = 0; i < BlockFrames && error < maxError; i++)
        {
            int predicted = Wave.Predict(samples[i..], weights);
            int nibble = NearestNibble(targets[i] - predicted, stepIndex);
            int decodedSample = Wave.DecodeSample(nibble, predicted, ref stepIndex);
            samples[PredictingSampleCount + i] = decodedSample;
            error += (double)(targets[i] - decodedSample) * (targets[i] - decodedSample);
        }
        return error;
    }

    public static int NearestNibble(int difference, int stepIndex) =>
        Math.Min((int)(Math.Abs(difference) * s_inverseSteps[stepIndex]), Wave.MagnitudeBits)
            | (difference < 0 ? Wave.SignBit : 0);

    /// <summary>Computes how alike the sound around this block is to itself, some samples later.</summary>
    static void Autocorrelate(float[] sound, int start, Span<double> autocorrelation)
    {
        Span<double> weightedSound = stackalloc double[s_soundWeights.Length];
        int startOfWeightedSound = start - BlockFrames / 4;
        for (int i = 0; i < weightedSound.Length; i++)
        {
            int position = startOfWeightedSound + i;
            weightedSound[i] = position < 0 || position >= sound.Length ? 0 : sound[position] * s_soundWeights[i];
        }
        autocorrelation.Clear();
        for (int i = 0; i < weightedSound.Length; i++)
            for (int delay = Math.Min(i, PredictingSampleCount); delay >= 0; delay--)
                autocorrelation[delay] += weightedSound[i] * weightedSound[i - delay];
    }

    /// <summary>The weights that predict best (after Levinson and Durbin), the newest sample's at the end.</summary>
    static void ComputeWeights(ReadOnlySpan<double> autocorrelation, double noise, Span<int> weights)
    {
        Span<double> newWeights = stackalloc double[PredictingSampleCount];
        Span<double> previousWeights = stackalloc double[PredictingSampleCount];
        double error = autocorrelation[0] * (1 + noise) + 1e-9; // never 0, as it divides
        newWeights.Clear();
        for (int k = 0; k < PredictingSampleCount; k++)
        {
            double reflection = autocorrelation[k + 1];
            for (int i = 0; i < k; i++) reflection -= newWeights[i] * autocorrelation[k - i];
            reflection /= error;
            newWeights.CopyTo(previousWeights);
            newWeights[k] = reflection;
            for (int i = 0; i < k; i++) newWeights[i] = previousWeights[i] - reflection * previousWeights[k - 1 - i];
            error *= 1 - reflection * reflection;
        }
        for (int i = 0; i < PredictingSampleCount; i++)
        {
            double weight = Math.Round(newWeights[i] * Wave.UnitWeight);
            weights[^(i + 1)] = (int)Math.Clamp(weight, short.MinValue, short.MaxValue);
        }
    }
}
