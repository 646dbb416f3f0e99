using SkiaSharp;

namespace Quorel.Engine.Drawing;

/// <summary>Reads pictures from files.</summary>
public static class PictureFile
{
    /// <summary>A texture from a PNG, JPEG or WebP file's bytes; null when they are no picture. From any thread.</summary>
    public static unsafe Texture? Read(ReadOnlySpan<byte> file, string name = "")
    {
        using var data = SKData.CreateCopy(file);
        using var codec = SKCodec.Create(data);
        if (codec == null) return null;
        var form = new SKImageInfo(codec.Info.Width, codec.Info.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        byte[] pixels = new byte[form.BytesSize];
        fixed (byte* into = pixels)
            if (codec.GetPixels(form, (nint)into) is not (SKCodecResult.Success or SKCodecResult.IncompleteInput)) return null;
        return new(form.Width, form.Height, pixels, name);
    }
}
