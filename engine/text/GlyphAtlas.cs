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
    const int Side = 2048, FirstHeight = 256, Gap = 1;
    readonly Dictionary<GlyphKey, Glyph> m_glyphs = [];
    readonly List<Shelf> m_shelves = [];
    readonly int m_greatest;
    SKBitmap m_paper = new(128, 128, SKColorType.Alpha8, SKAlphaType.Premul);
    SKCanvas m_pen;
    int m_top;

    record struct Shelf(int Y, int Height, int X);

    public GlyphAtlas(int greatestHeight = 4096)
    {
        m_greatest = greatestHeight;
        m_pen = new(m_paper);
        Texture = Empty(FirstHeight);
    }

    public Texture Texture { get; private set; }

    /// <summary>A number that grows when the glyphs handed out before have lost their place.</summary>
    public int Generation { get; private set; } = 1;

    /// <summary>The letter's picture; null when there is no more room, and only <see cref="Restart"/> helps.</summary>
    public Glyph? Find(in GlyphKey key)
    {
        if (m_glyphs.TryGetValue(key, out var known)) return known;
        var made = Draw(key);
        if (made != null) m_glyphs[key] = made;
        return made;
    }

    /// <summary>Throws all pictures away.</summary>
    public void Restart()
    {
        m_glyphs.Clear();
        m_shelves.Clear();
        m_top = 0;
        Generation++;
        Whiten(Texture, 0);
    }

    Glyph? Draw(in GlyphKey key)
    {
        var letters = Font.Of(key.Weight);
        if (letters.Blank(key.Code) != null) return Glyph.Empty;
        using var font = letters.For(key.Code, key.Pixels);
        // As text, letters would be made bolder or thinner to suit one colour. As shapes they serve for all.
        using var shape = font.GetGlyphPath(font.GetGlyph(key.Code));
        if (shape == null || shape.IsEmpty) return Glyph.Empty;
        using var line = new SKPaint { IsAntialias = true, Color = SKColors.White };
        float around = key.Outline / 4f;
        if (around > 0)
            (line.Style, line.StrokeWidth, line.StrokeJoin) = (SKPaintStyle.StrokeAndFill, around * 2,
                SKStrokeJoin.Round);

        var bounds = shape.Bounds;
        float phase = key.Phase / 4f;
        int left = (int)MathF.Floor(bounds.Left + phase - around) - 1, top = (int)MathF.Floor(bounds.Top - around) - 1;
        int width = (int)MathF.Ceiling(bounds.Right + phase + around) + 1 - left,
            height = (int)MathF.Ceiling(bounds.Bottom + around) + 1 - top;
        if (Place(width, height) is not var (x, y)) return null;

        if (width > m_paper.Width || height > m_paper.Height)
            RenewPaper(Math.Max(width, m_paper.Width), Math.Max(height, m_paper.Height));
        m_pen.Clear(SKColors.Transparent);
        m_pen.ResetMatrix();
        m_pen.Translate(phase - left, -top);
        m_pen.DrawPath(shape, line);
        Copy(x, y, width, height);
        return new(x, y, width, height, left, -top);
    }

    void RenewPaper(int width, int height)
    {
        m_pen.Dispose();
        m_paper.Dispose();
        m_paper = new(width, height, SKColorType.Alpha8, SKAlphaType.Premul);
        m_pen = new(m_paper);
    }

    void Copy(int x, int y, int width, int height)
    {
        var paper = m_paper.GetPixelSpan();
        var pixels = Texture.Pixels.AsSpan();
        for (int row = 0; row < height; row++)
        {
            var from = paper.Slice(row * m_paper.RowBytes, width);
            var to = pixels.Slice(((y + row) * Side + x) * 4, width * 4);
            for (int i = 0; i < width; i++) to[i * 4 + 3] = from[i];
        }
        Texture.Touch(y, y + height);
    }

    (int X, int Y)? Place(int width, int height)
    {
        if (width + Gap > Side) return null;
        for (int i = 0; i < m_shelves.Count; i++)
        {
            var shelf = m_shelves[i];
            if (shelf.Height < height || shelf.Height > height * 1.25f + 4 || shelf.X + width + Gap > Side) continue;
            m_shelves[i] = shelf with { X = shelf.X + width + Gap };
            return (shelf.X, shelf.Y);
        }
        int room = (height + 3) / 4 * 4;
        while (m_top + room + Gap > Texture.Height) if (!Grow()) return null;
        m_shelves.Add(new(m_top, room, width + Gap));
        m_top += room + Gap;
        return (0, m_top - room - Gap);
    }

    bool Grow()
    {
        if (Texture.Height * 2 > m_greatest) return false;
        var old = Texture;
        Texture = Empty(old.Height * 2);
        old.Pixels!.CopyTo(Texture.Pixels!, 0);
        old.Dispose();
        return true;
    }

    static Texture Empty(int height)
    {
        var texture = new Texture(Side, height, new byte[Side * height * 4], "letters") { Changes = true };
        Whiten(texture, 0);
        return texture;
    }

    // White without alpha, so that letters have no dark rim where they are drawn between pixels.
    static void Whiten(Texture texture, int fromRow)
    {
        MemoryMarshal.Cast<byte, uint>(texture.Pixels.AsSpan())[(fromRow * Side)..].Fill(0x00FFFFFF);
        texture.Touch(fromRow, texture.Height);
    }

    public void Dispose()
    {
        m_pen.Dispose();
        m_paper.Dispose();
        Texture.Dispose();
    }
}
