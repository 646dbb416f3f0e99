/*
 * Holds a sound as two arrays of equal length, which the methods that add change in place, while
 * CopyPart and MixToMono return new ones.
 */
namespace Quorel.Content.Sound;

/// <summary>
/// The arrays are kept, not copied. Passing the same one twice marks the sound as mono for
/// Channels, but Add would then reach it twice.
/// </summary>
sealed class Stereo(float[] left, float[] right)
{
    public Stereo(int length) : this(new float[length], new float[length]) { }

    public float[] Left { get; } = left;
    public float[] Right { get; } = right;
    public int Length => Left.Length;

    /// <summary>The left and the right sound, or a single one if both are the same.</summary>
    public float[][] Channels { get; } = left == right ? [left] : [left, right];

    public void Add(int offset, ReadOnlySpan<float> sound, double pan, float gain = 1)
    {
        var (leftGain, rightGain) = Signal.PanGains(pan);
        Signal.Add(Left, offset, sound, leftGain * gain);
        Signal.Add(Right, offset, sound, rightGain * gain);
    }

    public void Add(Stereo sound, float gain)
    {
        Signal.Add(Left, 0, sound.Left, gain);
        Signal.Add(Right, 0, sound.Right, gain);
    }

    /// <summary>
    /// An end beyond the sound pads the part with silence: 0 to 150 of 100 samples gives 50 silent
    /// ones.
    /// </summary>
    public Stereo CopyPart(int start, int end)
    {
        var part = new Stereo(end - start);
        Array.Copy(Left, start, part.Left, 0, Math.Min(Length, end) - start);
        Array.Copy(Right, start, part.Right, 0, Math.Min(Length, end) - start);
        return part;
    }

    /// <summary>Mixes the left and the right sound into one.</summary>
    public float[] MixToMono()
    {
        var middle = new float[Length];
        for (int i = 0; i < middle.Length; i++) middle[i] = (Left[i] + Right[i]) / 2;
        return middle;
    }
}
