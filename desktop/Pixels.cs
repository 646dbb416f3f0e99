using System.Runtime.CompilerServices;

namespace Quorel.Desktop;

/// <summary>Work on RGBA pixels before they go to the graphics card.</summary>
static unsafe class Pixels
{
    /// <summary>
    /// The first and the third byte of a pixel. Two channels are computed at once in the room of four, and the bytes
    /// between them take what they carry over.
    /// </summary>
    const uint TwoChannels = 0xFF00FF;

    // The runtime only optimises by itself what runs often, and the game has few pictures with many pixels.
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public static void Premultiply(ReadOnlySpan<uint> pixels, Span<uint> targetPixels)
    {
        for (int i = 0; i < pixels.Length; i++)
        {
            uint pixel = pixels[i];
            uint alpha = pixel >> 24;
            if (alpha == byte.MaxValue) { targetPixels[i] = pixel; continue; }
            // Red and blue are computed in one number. For speed, x / 255 is written as (x + 1 + (x >> 8)) >> 8.
            const uint roundingInBothChannels = 0x800080;
            uint redBlue = (pixel & TwoChannels) * alpha + roundingInBothChannels;
            uint green = ((pixel >> 8) & 0xFF) * alpha + 0x80;
            redBlue = (redBlue + ((redBlue >> 8) & TwoChannels)) >> 8 & TwoChannels;
            green = (green + (green >> 8)) & 0xFF00;
            targetPixels[i] = alpha << 24 | redBlue | green;
        }
    }

    /// <summary>
    /// Returns how many pictures there are from this one down to a single pixel, each half as large as the one before.
    /// </summary>
    /// <param name="length">Bytes of all these pictures together.</param>
    public static int CountMipmaps(int width, int height, out int length)
    {
        int mipmapCount = 1 + BitOperations.Log2((uint)Math.Max(width, height));
        length = 0;
        for (int mipmapIndex = 0; mipmapIndex < mipmapCount; mipmapIndex++)
            length += Math.Max(1, width >> mipmapIndex) * Math.Max(1, height >> mipmapIndex) * 4;
        return mipmapCount;
    }

    /// <summary>
    /// Writes the premultiplied picture, and behind it all its smaller copies, each half as large, down to one pixel.
    /// Without a graphics card this is many times faster than letting the driver make them.
    /// </summary>
    /// <param name="target">Has room for the length that <see cref="CountMipmaps"/> returns.</param>
    public static void WriteWithMipmaps(uint* pixels, uint* target, int width, int height)
    {
        ForEachBand(height,
            (firstRow, endRow) => Premultiply(new(pixels + firstRow * width, (endRow - firstRow) * width),
                new(target + firstRow * width, (endRow - firstRow) * width)));
        while (width > 1 || height > 1)
        {
            uint* largerCopy = target, smallerCopy = target + width * height;
            var (fullWidth, fullHeight) = (width, height);
            target = smallerCopy;
            (width, height) = (Math.Max(1, width / 2), Math.Max(1, height / 2));
            ForEachBand(height,
                (firstRow, endRow) => Halve(largerCopy, fullWidth, fullHeight, smallerCopy, firstRow, endRow));
        }
    }

    /// <summary>Works on many rows side by side.</summary>
    /// <param name="work">Called with a band's first row and the row after its last one.</param>
    static void ForEachBand(int rows, Action<int, int> work)
    {
        const int bandHeight = 128;
        if (rows <= bandHeight) work(0, rows);
        else Parallel.For(0, (rows + bandHeight - 1) / bandHeight,
            i => work(i * bandHeight, Math.Min(rows, (i + 1) * bandHeight)));
    }

    /// <summary>Adds two channels of four pixels, and 2 to each sum, so that its quarter is rounded.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static uint SumChannels(uint a, uint b, uint c, uint d)
    {
        const uint roundingInBothChannels = 0x20002;
        return (a & TwoChannels) + (b & TwoChannels) + (c & TwoChannels) + (d & TwoChannels) + roundingInBothChannels;
    }

    /// <summary>Fills rows of the smaller copy, each pixel from four.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static void Halve(uint* largePixels, int width, int height, uint* smallPixels, int firstRow, int endRow)
    {
        int rightOffset = width > 1 ? 1 : 0;
        int belowOffset = height > 1 ? width : 0;
        int newWidth = Math.Max(1, width / 2);
        for (int y = firstRow; y < endRow; y++)
        {
            uint* target = smallPixels + y * newWidth;
            uint* largePixel = largePixels + y * 2 * width;
            for (int x = 0; x < newWidth; x++, largePixel += 2)
            {
                uint upperLeft = largePixel[0], upperRight = largePixel[rightOffset];
                uint lowerLeft = largePixel[belowOffset], lowerRight = largePixel[belowOffset + rightOffset];
                // Red and blue are summed in one number, green and alpha in the other, and divided by 4.
                uint redBlue = SumChannels(upperLeft, upperRight, lowerLeft, lowerRight);
                uint greenAlpha = SumChannels(upperLeft >> 8, upperRight >> 8, lowerLeft >> 8, lowerRight >> 8);
                *target++ = (redBlue >> 2 & TwoChannels) | (greenAlpha >> 2 & TwoChannels) << 8;
            }
        }
    }
}
