using System.Buffers.Binary;

namespace Quorel.Engine.Sound;

/// <summary>Finds the weights and steps with which a <see cref="Wave"/> comes closest to a sound.</summary>
static class WavePacker
{
    const int Order = Wave.Order, Frames = Wave.BlockFrames;

    /// <summary>
    /// How much noise to expect in the samples that the next one is predicted from: the more, the smaller the weights.
    /// Each block tries them all.
    /// </summary>
    static readonly double[] s_doubts = [1e-5, 1e-4, 1e-3, 1e-2];
    static readonly float[] s_perStep = [.. Wave.s_steps.Select(static step => 4f / step)];
    static readonly float[] s_window =
        [.. Enumerable.Range(0, Frames * 3 / 2).Select(static i => MathF.Sin(MathF.PI * (i + 0.5f) / (Frames * 1.5f)))];

    /// <param name="before">The number of frames at the beginning that aren't kept.</param>
    /// <param name="data">Where the channel's first block goes.</param>
    /// <param name="stride">The bytes from one block of the channel to its next.</param>
    public static void Pack(float[] sound, int before, Span<byte> data, int stride)
    {
        Span<int> goals = stackalloc int[Frames], weights = stackalloc int[Order], best = stackalloc int[Order],
            samples = stackalloc int[Order + Frames];
        Span<byte> nibbles = stackalloc byte[Frames];
        Span<double> alike = stackalloc double[Order + 1];
        int step = 0, kept = 0;
        var paths = new WavePaths();
        samples.Clear();
        for (int start = 0; start < sound.Length; start += Frames)
        {
            for (int i = 0; i < Frames; i++)
                goals[i] = start + i < sound.Length ? (int)MathF.Round(Math.Clamp(sound[start + i], -1, 1) * 32767) : 0;
            Compare(sound, start, alike);
            double least = double.MaxValue;
            // What was best for the last block is often best again; tried first, it ends the other tries early.
            for (int i = 0, last = kept; i < s_doubts.Length; i++)
            {
                int doubt = (last + i) % s_doubts.Length;
                Weigh(alike, s_doubts[doubt], weights);
                double error = Try(goals, samples, weights, step, least);
                if (error >= least) continue;
                (least, kept) = (error, doubt);
                weights.CopyTo(best);
            }
            int first = step;
            paths.Code(goals, samples, best, nibbles, ref step);
            if (start >= before)
            {
                Write(data, samples, best, first, nibbles);
                data = data[Math.Min(stride, data.Length)..];
            }
            samples[^Order..].CopyTo(samples);
        }
    }

    static void Write(Span<byte> data, ReadOnlySpan<int> last, ReadOnlySpan<int> weights, int step,
        ReadOnlySpan<byte> nibbles)
    {
        for (int i = 0; i < Order; i++)
        {
            BinaryPrimitives.WriteInt16LittleEndian(data[(i * 2)..], (short)last[i]);
            BinaryPrimitives.WriteInt16LittleEndian(data[((Order + i) * 2)..], (short)weights[i]);
        }
        data[Wave.HeadBytes - 2] = (byte)step;
        for (int i = 0; i < Frames; i += 2) data[Wave.HeadBytes + i / 2] = (byte)(nibbles[i] | nibbles[i + 1] << 4);
    }

    /// <summary>
    /// The block's squared error if each sample takes the nearest step; ends at <paramref name="most"/>.
    /// </summary>
    static double Try(ReadOnlySpan<int> goals, Span<int> samples, ReadOnlySpan<int> weights, int step, double most)
    {
        double error = 0;
        for (int i = 0; i < Frames && error < most; i++)
        {
            int foretold = Wave.Foretell(samples[i..], weights);
            int value = samples[Order + i] = Wave.Next(Nearest(goals[i] - foretold, step), foretold, ref step);
            error += (double)(goals[i] - value) * (goals[i] - value);
        }
        return error;
    }

    public static int Nearest(int difference, int step) =>
        Math.Min((int)(Math.Abs(difference) * s_perStep[step]), 7) | (difference < 0 ? 8 : 0);

    /// <summary>Computes how alike the sound around this block is to itself, some samples later.</summary>
    static void Compare(float[] sound, int start, Span<double> alike)
    {
        Span<double> seen = stackalloc double[s_window.Length];
        for (int i = 0; i < seen.Length; i++)
        {
            int at = start - Frames / 4 + i;
            seen[i] = at < 0 || at >= sound.Length ? 0 : sound[at] * s_window[i];
        }
        alike.Clear();
        for (int i = 0; i < seen.Length; i++)
            for (int k = Math.Min(i, Order); k >= 0; k--) alike[k] += seen[i] * seen[i - k];
    }

    /// <summary>The weights that predict best (after Levinson and Durbin), the newest sample's at the end.</summary>
    static void Weigh(ReadOnlySpan<double> alike, double doubt, Span<int> weights)
    {
        Span<double> best = stackalloc double[Order], old = stackalloc double[Order];
        double wrong = alike[0] * (1 + doubt) + 1e-9;
        best.Clear();
        for (int k = 0; k < Order; k++)
        {
            double turn = alike[k + 1];
            for (int i = 0; i < k; i++) turn -= best[i] * alike[k - i];
            turn /= wrong;
            best.CopyTo(old);
            best[k] = turn;
            for (int i = 0; i < k; i++) best[i] = old[i] - turn * old[k - 1 - i];
            wrong *= 1 - turn * turn;
        }
        for (int i = 0; i < Order; i++)
            weights[^(i + 1)] = (int)Math.Clamp(Math.Round(best[i] * Wave.One), short.MinValue, short.MaxValue);
    }
}
