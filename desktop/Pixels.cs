using System.Runtime.InteropServices;

namespace Quorel.Desktop;

/// <summary>Work on RGBA pixels before they go to the graphics card.</summary>
static class Pixels
{
    public static void Premultiply(ReadOnlySpan<byte> from, Span<byte> to)
    {
        var pixels = MemoryMarshal.Cast<byte, uint>(from);
        var room = MemoryMarshal.Cast<byte, uint>(to);
        for (int i = 0; i < pixels.Length; i++)
        {
            uint pixel = pixels[i], alpha = pixel >> 24;
            if (alpha == 255) { room[i] = pixel; continue; }
            // Two channels at once; x / 255 is (x + 1 + (x >> 8)) >> 8.
            uint redBlue = (pixel & 0xFF00FF) * alpha + 0x800080, green = ((pixel >> 8) & 0xFF) * alpha + 0x80;
            redBlue = (redBlue + ((redBlue >> 8) & 0xFF00FF)) >> 8 & 0xFF00FF;
            green = (green + (green >> 8)) & 0xFF00;
            room[i] = alpha << 24 | redBlue | green;
        }
    }

    /// <summary>
    /// The premultiplied picture with all its smaller copies behind it, each half as large, down to one pixel. Without a graphics card
    /// this is many times faster than letting the driver make them.
    /// </summary>
    public static byte[] WithSmaller(ReadOnlySpan<byte> pixels, int width, int height, out int levels)
    {
        levels = 1 + BitOperations.Log2((uint)Math.Max(width, height));
        int length = 0;
        for (int level = 0; level < levels; level++) length += Math.Max(1, width >> level) * Math.Max(1, height >> level);
        byte[] all = GC.AllocateUninitializedArray<byte>(length * 4);
        Premultiply(pixels, all);
        var room = MemoryMarshal.Cast<byte, uint>(all.AsSpan());
        for (int level = 1; level < levels; level++)
        {
            var next = room[(width * height)..];
            Halve(room, width, height, next);
            room = next;
            (width, height) = (Math.Max(1, width / 2), Math.Max(1, height / 2));
        }
        return all;
    }

    static void Halve(ReadOnlySpan<uint> from, int width, int height, Span<uint> to)
    {
        int right = width > 1 ? 1 : 0, below = height > 1 ? width : 0, at = 0;
        for (int y = 0; y < Math.Max(1, height / 2); y++)
        {
            int start = y * 2 * width;
            for (int x = 0; x < Math.Max(1, width / 2); x++, start += 2)
            {
                uint a = from[start], b = from[start + right], c = from[start + below], d = from[start + below + right];
                if ((a | b | c | d) == 0) { to[at++] = 0; continue; }
                uint redBlue = (a & 0xFF00FF) + (b & 0xFF00FF) + (c & 0xFF00FF) + (d & 0xFF00FF) + 0x20002;
                uint others = (a >> 8 & 0xFF00FF) + (b >> 8 & 0xFF00FF) + (c >> 8 & 0xFF00FF) + (d >> 8 & 0xFF00FF) + 0x20002;
                to[at++] = (redBlue >> 2 & 0xFF00FF) | (others >> 2 & 0xFF00FF) << 8;
            }
        }
    }
}
