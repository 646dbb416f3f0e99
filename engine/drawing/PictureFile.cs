using SkiaSharp;

namespace Quorel.Engine.Drawing;

public static class PictureFile
{
    /// <summary>
    /// Makes a texture from a PNG, JPEG or WebP file's bytes; null when they are no picture. Can be called from any
    /// thread.
    /// </summary>
    public static Texture? Read(ReadOnlySpan<byte> file, string name = "") =>
        Pixels(file) is var (width, height, pixels) ? new(width, height, pixels, name) : null;

    /// <summary>Does the same as <see cref="Read"/>, but most of the work waits until the pixels are needed.</summary>
    public static Texture? ReadLazily(ReadOnlyMemory<byte> file, string name = "")
    {
        using var data = SKData.CreateCopy(file.Span);
        using var codec = SKCodec.Create(data);
        return codec == null
            ? null
            : Texture.CreateLazily(codec.Info.Width, codec.Info.Height, name, () => Pixels(file.Span)?.Pixels);
    }

    static unsafe (int Width, int Height, byte[] Pixels)? Pixels(ReadOnlySpan<byte> file)
    {
        using var data = SKData.CreateCopy(file);
        using var codec = SKCodec.Create(data);
        if (codec == null) return null;
        var info = new SKImageInfo(codec.Info.Width, codec.Info.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        byte[] pixels = new byte[info.BytesSize];
        fixed (byte* target = pixels)
            if (codec.GetPixels(info, (nint)target) is not (SKCodecResult.Success or SKCodecResult.IncompleteInput))
                return null;
        return (info.Width, info.Height, pixels);
    }
}
