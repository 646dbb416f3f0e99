using Quorel.Engine.Text;
using SkiaSharp;
using Svg.Skia;
using Svg.Skia.TypefaceProviders;

namespace Quorel.Content.Pictures;

/// <summary>Draws SVG text on bitmaps and writes them as files.</summary>
public static class Drawing
{
    /// <summary>
    /// Pictures of flat colours are smallest without a filter, smaller even than in WebP, and quicker to read.
    /// </summary>
    static readonly SKPngEncoderOptions PngOptions = new(SKPngEncoderFilterFlags.None, 5);

    /// <summary>Nothing is drawn farther from the origin than this.</summary>
    const int MaxDistance = 4000;

    /// <summary>
    /// Creates a clear bitmap. Its colours are in the byte order of this machine, in which much is drawn in half the
    /// time.
    /// </summary>
    public static SKBitmap CreateBitmap(int width, int height)
    {
        var bitmap = new SKBitmap(new SKImageInfo(width, height, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        bitmap.Erase(SKColors.Transparent);
        return bitmap;
    }

    /// <summary>Draws a piece of SVG text in the units of the canvas.</summary>
    public static void Draw(SKCanvas canvas, string body)
    {
        canvas.Save();
        canvas.Translate(-MaxDistance, -MaxDistance);
        DrawDocument(canvas,
            SvgText.CreateDocument(-MaxDistance, -MaxDistance, 2 * MaxDistance, 2 * MaxDistance, body));
        canvas.Restore();
    }

    /// <summary>Draws a whole document from the origin on.</summary>
    public static void DrawDocument(SKCanvas canvas, string svg)
    {
        using var document = new SKSvg();
        document.Settings.TypefaceProviders = [new GameFont()];
        var picture = document.FromSvg(svg) ?? throw new InvalidDataException("This SVG text can't be drawn: " + svg);
        canvas.DrawPicture(picture);
    }

    public static unsafe void RepeatEdge(SKBitmap bitmap, SKRectI place)
    {
        var pixels = (uint*)bitmap.GetPixels();
        int width = bitmap.Width;
        for (int y = place.Top; y < place.Bottom; y++)
        {
            uint* row = pixels + y * width;
            row[place.Left - 1] = row[place.Left];
            row[place.Right] = row[place.Right - 1];
        }
        // The first and the last row are repeated together with the pixels that they have got at both ends.
        uint* firstColumn = pixels + place.Left - 1;
        int byteCount = (place.Width + 2) * sizeof(uint);
        CopyRow(from: place.Top, to: place.Top - 1);
        CopyRow(from: place.Bottom - 1, to: place.Bottom);

        void CopyRow(int from, int to) =>
            Buffer.MemoryCopy(firstColumn + from * width, firstColumn + to * width, byteCount, byteCount);
    }

    public static void WritePng(SKBitmap bitmap, string path)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        File.WriteAllBytes(path, EncodePng(bitmap));
    }

    /// <summary>Writes a picture that has no clear parts.</summary>
    public static void WriteJpeg(SKBitmap bitmap, string path)
    {
        using var pixels = bitmap.PeekPixels();
        using var data = pixels.Encode(new SKJpegEncoderOptions(quality: 92, SKJpegEncoderDownsample.Downsample444,
            SKJpegEncoderAlphaOption.Ignore)) ?? throw new IOException("No JPEG can be made of this picture.");
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        using var file = File.Create(path);
        data.SaveTo(file);
    }

    /// <summary>The part of a bitmap below its clear upper rows. Both share the same pixels.</summary>
    public static SKBitmap WithoutClearRowsAbove(SKBitmap bitmap)
    {
        var pixels = System.Runtime.InteropServices.MemoryMarshal.Cast<byte, uint>(bitmap.GetPixelSpan());
        int firstPaintedPixel = Math.Max(0, pixels.IndexOfAnyExcept(0u));
        int top = Math.Min(firstPaintedPixel / bitmap.Width, bitmap.Height - 1);
        var part = new SKBitmap();
        bitmap.ExtractSubset(part, new SKRectI(0, top, bitmap.Width, bitmap.Height));
        return part;
    }

    public static byte[] EncodePng(SKBitmap bitmap)
    {
        using var plainBitmap = WithColouredClearPixels(bitmap);
        using var pixels = plainBitmap.PeekPixels();
        using var data = pixels.Encode(PngOptions) ?? throw new IOException("No PNG can be made of this picture.");
        return data.ToArray();
    }

    /// <summary>
    /// Copies a bitmap without colours multiplied by alpha. Clear pixels get the colour of their neighbours: the
    /// painter smooths colour and alpha apart, and black clear pixels would darken every edge.
    /// </summary>
    static unsafe SKBitmap WithColouredClearPixels(SKBitmap bitmap)
    {
        int width = bitmap.Width, height = bitmap.Height;
        var plainBitmap = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        using (var source = bitmap.PeekPixels())
            source.ReadPixels(plainBitmap.Info, plainBitmap.GetPixels(), plainBitmap.RowBytes, 0, 0);
        var pixels = (uint*)plainBitmap.GetPixels();
        for (int y = 0; y < height; y++)
            for (int x = 0; x < width; x++)
                if (pixels[y * width + x] == 0) pixels[y * width + x] = FindNeighbourColour(x, y);
        return plainBitmap;

        uint FindNeighbourColour(int x, int y)
        {
            const uint colourWithoutAlpha = 0xFFFFFF;
            for (int neighbourY = Math.Max(0, y - 1); neighbourY <= y + 1 && neighbourY < height; neighbourY++)
                for (int neighbourX = Math.Max(0, x - 1); neighbourX <= x + 1 && neighbourX < width; neighbourX++)
                {
                    uint neighbour = pixels[neighbourY * width + neighbourX], alpha = neighbour >> 24;
                    if (alpha > 0) return neighbour & colourWithoutAlpha;
                }
            return 0; // all neighbours are clear, too
        }
    }

    /// <summary>Sets words in drawings in the game's own font, whatever fonts the machine has.</summary>
    sealed class GameFont : ITypefaceProvider
    {
        public SKTypeface FromFamilyName(string family, SKFontStyleWeight weight,
            SKFontStyleWidth width, SKFontStyleSlant slant) =>
            Font.Of(weight > SKFontStyleWeight.SemiBold ? FontWeight.ExtraBold : FontWeight.SemiBold).Face;
    }
}
