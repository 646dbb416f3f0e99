using System.Buffers.Binary;

namespace Quorel.Engine.Sound;

/// <summary>
/// Sound at 4 bits a sample, in blocks that can be read on their own. Each sample is predicted from the last ones, and
/// only the error of the prediction is kept, in steps that grow and shrink with it. A channel's block begins with the
/// last samples before it, the weights of the prediction, and the step; in each byte the earlier sample stands in the
/// lower half.
/// </summary>
public sealed class Wave
{
    public const int BlockFrames = 1024;

    /// <summary>The number of samples that the next one is predicted from.</summary>
    internal const int PredictingSamples = 8;

    /// <summary>A weight of 1. Weights are whole numbers, so that every machine computes the same samples.</summary>
    internal const int UnitWeight = 1 << WeightBits;
    const int WeightBits = 12;

    /// <summary>The bits of a nibble: how far the sample is from the predicted one, and whether it is lower.</summary>
    internal const int MagnitudeBits = 7, SignBit = 8;

    /// <summary>Where in a channel's block the index of its first step stands, behind samples and weights.</summary>
    internal const int StepIndexPosition = PredictingSamples * 4;
    internal const int HeadBytes = StepIndexPosition + 2, ChannelBytes = HeadBytes + BlockFrames / 2;

    internal static readonly int[] s_stepSizes =
    [
        7, 8, 9, 10, 11, 12, 13, 14, 16, 17, 19, 21, 23, 25, 28, 31, 34, 37, 41, 45, 50, 55, 60, 66, 73, 80, 88, 97,
        107, 118, 130, 143, 157, 173, 190, 209, 230, 253, 279, 307, 337, 371, 408, 449, 494, 544, 598, 658, 724, 796,
        876, 963, 1060, 1166, 1282, 1411, 1552, 1707, 1878, 2066, 2272, 2499, 2749, 3024, 3327, 3660, 4026, 4428, 4871,
        5358, 5894, 6484, 7132, 7845, 8630, 9493, 10442, 11487, 12635, 13899, 15289, 16818, 18500, 20350, 22385, 24623,
        27086, 29794, 32767,
    ];
    static readonly int[] s_stepIndexChanges = [-1, -1, -1, -1, 2, 4, 6, 8];

    /// <param name="loopEnd">Where the sound goes back to <paramref name="loopStart"/> when it loops, in frames; 0 for
    /// no loop of its own.</param>
    public Wave(int rate, int channels, int frames, int loopStart, int loopEnd, ReadOnlyMemory<byte> data)
    {
        bool isLoopWrong = loopStart < 0 || loopEnd < 0 || loopEnd > frames || loopEnd > 0 && loopStart >= loopEnd;
        if (rate is < 1000 or > 192000 || channels is < 1 or > 2 || frames < 0 || isLoopWrong
            || data.Length != DataLength(channels, frames))
            throw new InvalidDataException("This isn't a sound: its head and its length don't fit together");
        (Rate, Channels, Frames, LoopStart, LoopEnd, Data) = (rate, channels, frames, loopStart, loopEnd, data);
    }

    public int Rate { get; }
    public int Channels { get; }
    public int Frames { get; }
    public int LoopStart { get; }
    public int LoopEnd { get; }
    public ReadOnlyMemory<byte> Data { get; }

    public static int DataLength(int channels, int frames) =>
        (int)(((long)frames + BlockFrames - 1) / BlockFrames * channels * ChannelBytes);

    /// <summary>Unpacks one block of a channel into samples from -1 to 1.</summary>
    public void Unpack(int block, int channel, Span<float> target)
    {
        var blockBytes = Data.Span.Slice((block * Channels + channel) * ChannelBytes, ChannelBytes);
        const float scaleToUnit = 1 / 32768f;
        Span<int> samples = stackalloc int[PredictingSamples + BlockFrames];
        Span<int> weights = stackalloc int[PredictingSamples];
        for (int i = 0; i < PredictingSamples; i++)
        {
            samples[i] = BinaryPrimitives.ReadInt16LittleEndian(blockBytes[(i * 2)..]);
            weights[i] = BinaryPrimitives.ReadInt16LittleEndian(blockBytes[(PredictingSamples * 2 + i * 2)..]);
        }
        int stepIndex = Math.Min((int)blockBytes[StepIndexPosition], s_stepSizes.Length - 1);
        for (int i = 0; i < BlockFrames; i++)
        {
            byte nibblePair = blockBytes[HeadBytes + i / 2];
            int nibble = i % 2 == 0 ? nibblePair & 15 : nibblePair >> 4;
            samples[PredictingSamples + i] = DecodeSample(nibble, Predict(samples[i..], weights), ref stepIndex);
            target[i] = samples[PredictingSamples + i] * scaleToUnit;
        }
    }

    /// <param name="skippedFrames">The number of frames at the beginning, in whole blocks, that aren't kept. They only
    /// serve to predict the frames after them: a sound that is cut in its middle would click without them.</param>
    public static Wave Pack(int rate, ReadOnlySpan<float[]> channels,
        int loopStart = 0, int loopEnd = 0, int skippedFrames = 0)
    {
        int frames = channels[0].Length - skippedFrames;
        var data = new byte[DataLength(channels.Length, frames)];
        for (int channel = 0; channel < channels.Length; channel++)
            WavePacker.Pack(channels[channel], skippedFrames,
                data.AsSpan(channel * ChannelBytes), stride: channels.Length * ChannelBytes);
        return new(rate, channels.Length, frames, loopStart, loopEnd, data);
    }

    /// <param name="lastSamples">The last samples, the newest at the end.</param>
    internal static int Predict(ReadOnlySpan<int> lastSamples, ReadOnlySpan<int> weights)
    {
        int sum = UnitWeight / 2; // rounds the result
        for (int i = 0; i < PredictingSamples; i++) sum += lastSamples[i] * weights[i];
        return Math.Clamp(sum >> WeightBits, short.MinValue, short.MaxValue);
    }

    internal static int DecodeSample(int nibble, int predicted, ref int stepIndex)
    {
        int magnitude = nibble & MagnitudeBits;
        // A magnitude stands for a range of changes, a quarter of a step wide. The sample gets the middle of the range.
        int change = s_stepSizes[stepIndex] * (2 * magnitude + 1) / 8;
        stepIndex = Math.Clamp(stepIndex + s_stepIndexChanges[magnitude], 0, s_stepSizes.Length - 1);
        int sample = (nibble & SignBit) != 0 ? predicted - change : predicted + change;
        return Math.Clamp(sample, short.MinValue, short.MaxValue);
    }
}
