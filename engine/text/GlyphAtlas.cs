using System.Runtime.InteropServices;
using SkiaSharp;

namespace Quorel.Engine.Text;

/// <summary>
/// A letter's picture in the atlas. Left and top lead from the pen, which stands on the line, to the picture's upper
/// left; up counts positive.
/// </summary>
public sealed record Glyph(int X, int Y, int Width, int Height, int Left, int Top)
{
    public static readonly Glyph Empty = new(0, 0, 0, 0, 0, 0);
}

/// <summary>
/// Pictures of letters in one texture, drawn when they are first needed, in the size in which they are shown. The
/// texture grows; when it can't grow any more, it starts anew with the letters that are shown then.
/// </summary>
public sealed class GlyphAtlas : IDisposable
{
    const int TextureWidth = 2048, InitialHeight = 256, BytesPerPixel = 4, AlphaByte = 3;

    /// <summary>The empty pixels between two letters.</summary>
    const int Gap = 1;

    /// <summary>
    /// The texture is filled in rows of letters. Their heights are multiples of this, so that letters of several sizes
    /// fit into one.
    /// </summary>
    const int GlyphRowHeightStep = 4;

    readonly Dictionary<GlyphKey, Glyph> m_glyphs = [];
    readonly List<GlyphRow> m_glyphRows = [];
    readonly int m_maxHeight;
    SKBitmap m_bitmap = new(128, 128, SKColorType.Alpha8, SKAlphaType.Premul);
    SKCanvas m_canvas;
    int m_usedHeight;

    record struct GlyphRow(int Y, int Height, int X);

    public GlyphAtlas(int maxHeight = 4096)
    {
        m_maxHeight = maxHeight;
        m_canvas = new(m_bitmap);
        Texture = CreateTexture(InitialHeight);
    }

    public Texture Texture { get; private set; }

    /// <summary>A number that grows when the glyphs handed out before have lost their place.</summary>
    public int Generation { get; private set; } = 1;

    /// <summary>The letter's picture; null when there is no more room, and only <see cref="Restart"/> helps.</summary>
    public Glyph? Find(in GlyphKey key)
    {
        if (m_glyphs.TryGetValue(key, out var knownGlyph)) return knownGlyph;
        var newGlyph = Draw(key);
        if (newGlyph != null) m_glyphs[key] = newGlyph;
        return newGlyph;
    }

    /// <summary>Throws the pictures of all letters away.</summary>
    public void Restart()
    {
        m_glyphs.Clear();
        m_glyphRows.Clear();
        m_usedHeight = 0;
        Generation++;
        ClearRows(Texture, fromRow: 0);
    }

    Glyph? Draw(in GlyphKey key)
    {
        var letters = Font.Of(key.Weight);
        if (letters.SpaceWidth(key.Code) != null) return Glyph.Empty;
        using var font = letters.CreateFontFor(key.Code, key.Pixels);
        // Drawn as text, a letter would be made bolder or thinner to suit its colour; a shape serves for all colours.
        using var shape = font.GetGlyphPath(font.GetGlyph(key.Code));
        if (shape == null || shape.IsEmpty) return Glyph.Empty;
        using var paint = new SKPaint { IsAntialias = true, Color = SKColors.White };
        float outlineWidth = key.Outline / GlyphKey.StepsPerPixel;
        if (outlineWidth > 0)
            (paint.Style, paint.StrokeWidth, paint.StrokeJoin) = (SKPaintStyle.StrokeAndFill,
                outlineWidth * 2, SKStrokeJoin.Round);

        var bounds = shape.Bounds;
        float pixelsToRight = key.QuarterPixelsToRight / GlyphKey.StepsPerPixel;
        int left = (int)MathF.Floor(bounds.Left + pixelsToRight - outlineWidth) - 1,
            top = (int)MathF.Floor(bounds.Top - outlineWidth) - 1;
        int width = (int)MathF.Ceiling(bounds.Right + pixelsToRight + outlineWidth) + 1 - left,
            height = (int)MathF.Ceiling(bounds.Bottom + outlineWidth) + 1 - top;
        if (FindRoom(width, height) is not var (x, y)) return null;

        if (width > m_bitmap.Width || height > m_bitmap.Height)
            ResizeBitmap(Math.Max(width, m_bitmap.Width), Math.Max(height, m_bitmap.Height));
        m_canvas.Clear(SKColors.Transparent);
        m_canvas.ResetMatrix();
        m_canvas.Translate(pixelsToRight - left, -top);
        m_canvas.DrawPath(shape, paint);
        CopyToTexture(x, y, width, height);
        return new(x, y, width, height, left, -top);
    }

    void ResizeBitmap(int width, int height)
    {
        m_canvas.Dispose();
        m_bitmap.Dispose();
        m_bitmap = new(width, height, SKColorType.Alpha8, SKAlphaType.Premul);
        m_canvas = new(m_bitmap);
    }

    void CopyToTexture(int x, int y, int width, int height)
    {
        var bitmapPixels = m_bitmap.GetPixelSpan();
        var pixels = Texture.Pixels.AsSpan();
        for (int row = 0; row < height; row++)
        {
            var sourceRow = bitmapPixels.Slice(row * m_bitmap.RowBytes, width);
            var targetRow = pixels.Slice(((y + row) * TextureWidth + x) * BytesPerPixel, width * BytesPerPixel);
            for (int i = 0; i < width; i++) targetRow[i * BytesPerPixel + AlphaByte] = sourceRow[i];
        }
        Texture.MarkChanged(y, y + height);
    }

    (int X, int Y)? FindRoom(int width, int height)
    {
        if (width + Gap > TextureWidth) return null;
        const float maxExcess = 1.25f;
        float maxRowHeight = height * maxExcess + GlyphRowHeightStep;
        for (int i = 0; i < m_glyphRows.Count; i++)
        {
            var glyphRow = m_glyphRows[i];
            if (glyphRow.Height < height || glyphRow.Height > maxRowHeight || glyphRow.X + width + Gap > TextureWidth)
                continue;
            m_glyphRows[i] = glyphRow with { X = glyphRow.X + width + Gap };
            return (glyphRow.X, glyphRow.Y);
        }
        int newRowHeight = (height + GlyphRowHeightStep - 1) / GlyphRowHeightStep * GlyphRowHeightStep;
        while (m_usedHeight + newRowHeight + Gap > Texture.Height) if (!Grow()) return null;
        m_glyphRows.Add(new(m_usedHeight, newRowHeight, width + Gap));
        m_usedHeight += newRowHeight + Gap;
        return (0, m_usedHeight - newRowHeight - Gap);
    }

    bool Grow()
    {
        if (Texture.Height * 2 > m_maxHeight) return false;
        var oldTexture = Texture;
        Texture = CreateTexture(oldTexture.Height * 2);
        oldTexture.Pixels!.CopyTo(Texture.Pixels!, 0);
        oldTexture.Dispose();
        return true;
    }

    static Texture CreateTexture(int height)
    {
        var pixels = new byte[TextureWidth * height * BytesPerPixel];
        var texture = new Texture(TextureWidth, height, pixels, "letters") { IsChangeable = true };
        ClearRows(texture, fromRow: 0);
        return texture;
    }

    /// <summary>
    /// Makes rows white without alpha, so that letters have no dark rim where they are drawn between pixels.
    /// </summary>
    static void ClearRows(Texture texture, int fromRow)
    {
        const uint transparentWhite = 0x00FFFFFF;
        MemoryMarshal.Cast<byte, uint>(texture.Pixels.AsSpan())[(fromRow * TextureWidth)..].Fill(transparentWhite);
        texture.MarkChanged(fromRow, texture.Height);
    }

    public void Dispose()
    {
        m_canvas.Dispose();
        m_bitmap.Dispose();
        Texture.Dispose();
    }
}
