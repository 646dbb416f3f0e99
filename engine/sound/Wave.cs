using System.Buffers.Binary;

namespace Quorel.Engine.Sound;

/// <summary>
/// Sound at 4 bits a sample (IMA ADPCM), in blocks that can be read on their own: for each channel the state of the decoder, then the
/// samples, the earlier one in the lower half of a byte.
/// </summary>
public sealed class Wave
{
    public const int BlockFrames = 1024;
    const int ChannelBytes = 4 + BlockFrames / 2;

    static readonly int[] s_steps =
    [
        7, 8, 9, 10, 11, 12, 13, 14, 16, 17, 19, 21, 23, 25, 28, 31, 34, 37, 41, 45, 50, 55, 60, 66, 73, 80, 88, 97, 107, 118, 130, 143, 157,
        173, 190, 209, 230, 253, 279, 307, 337, 371, 408, 449, 494, 544, 598, 658, 724, 796, 876, 963, 1060, 1166, 1282, 1411, 1552, 1707,
        1878, 2066, 2272, 2499, 2749, 3024, 3327, 3660, 4026, 4428, 4871, 5358, 5894, 6484, 7132, 7845, 8630, 9493, 10442, 11487, 12635,
        13899, 15289, 16818, 18500, 20350, 22385, 24623, 27086, 29794, 32767,
    ];
    static readonly int[] s_moves = [-1, -1, -1, -1, 2, 4, 6, 8];

    /// <param name="loopEnd">Where the sound goes back to <paramref name="loopStart"/> when it loops, in frames; 0 for no loop of its own.</param>
    public Wave(int rate, int channels, int frames, int loopStart, int loopEnd, ReadOnlyMemory<byte> data)
    {
        if (rate is < 1000 or > 192000 || channels is < 1 or > 2 || frames < 0 || loopStart < 0 || loopEnd < 0 || loopEnd > frames
            || loopEnd > 0 && loopStart >= loopEnd || data.Length != DataLength(channels, frames))
            throw new InvalidDataException("This isn't a sound: its head and its length don't fit together");
        (Rate, Channels, Frames, LoopStart, LoopEnd, Data) = (rate, channels, frames, loopStart, loopEnd, data);
    }

    public int Rate { get; }
    public int Channels { get; }
    public int Frames { get; }
    public int LoopStart { get; }
    public int LoopEnd { get; }
    public ReadOnlyMemory<byte> Data { get; }

    public static int DataLength(int channels, int frames) => (int)(((long)frames + BlockFrames - 1) / BlockFrames * channels * ChannelBytes);

    /// <summary>One block of a channel, as samples from -1 to 1.</summary>
    public void Unpack(int block, int channel, Span<float> into)
    {
        var data = Data.Span.Slice((block * Channels + channel) * ChannelBytes, ChannelBytes);
        int value = BinaryPrimitives.ReadInt16LittleEndian(data), step = Math.Min((int)data[2], s_steps.Length - 1);
        for (int i = 0; i < BlockFrames; i++)
        {
            int nibble = data[4 + (i >> 1)] >> ((i & 1) * 4) & 15;
            Move(nibble, ref value, ref step);
            into[i] = value * (1 / 32768f);
        }
    }

    public static Wave Pack(int rate, ReadOnlySpan<float[]> channels, int loopStart = 0, int loopEnd = 0)
    {
        int frames = channels[0].Length;
        var data = new byte[DataLength(channels.Length, frames)];
        for (int channel = 0; channel < channels.Length; channel++)
        {
            int value = 0, step = 0;
            for (int block = 0; block * BlockFrames < frames; block++)
            {
                var part = data.AsSpan((block * channels.Length + channel) * ChannelBytes, ChannelBytes);
                BinaryPrimitives.WriteInt16LittleEndian(part, (short)value);
                part[2] = (byte)step;
                for (int i = 0; i < BlockFrames; i++)
                {
                    int at = block * BlockFrames + i;
                    int goal = at < frames ? (int)MathF.Round(Math.Clamp(channels[channel][at], -1, 1) * 32767) : 0;
                    int nibble = Nearest(goal - value, s_steps[step]);
                    Move(nibble, ref value, ref step);
                    part[4 + (i >> 1)] |= (byte)(nibble << ((i & 1) * 4));
                }
            }
        }
        return new(rate, channels.Length, frames, loopStart, loopEnd, data);
    }

    static int Nearest(int difference, int step)
    {
        int sign = difference < 0 ? 8 : 0;
        return sign | Math.Min(Math.Abs(difference) * 4 / step, 7);
    }

    static void Move(int nibble, ref int value, ref int step)
    {
        int size = s_steps[step], move = size >> 3;
        if ((nibble & 4) != 0) move += size;
        if ((nibble & 2) != 0) move += size >> 1;
        if ((nibble & 1) != 0) move += size >> 2;
        value = Math.Clamp((nibble & 8) != 0 ? value - move : value + move, short.MinValue, short.MaxValue);
        step = Math.Clamp(step + s_moves[nibble & 7], 0, s_steps.Length - 1);
    }
}
