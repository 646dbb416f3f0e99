using SkiaSharp;

namespace Quorel.Engine.Text;

/// <summary>
/// The letters of one weight of M PLUS 1, which comes with the program; what it lacks comes from the system's fonts.
/// Widths come from the font itself and are the same at every size.
/// </summary>
public sealed class Font
{
    const int UnitsPerEm = 1000;
    static readonly Lazy<Font>[] s_fonts = [new(() => new(FontWeight.SemiBold)), new(() => new(FontWeight.ExtraBold))];
    readonly SKFont m_font;
    readonly Dictionary<int, SKTypeface> m_fallbackFaces = [];
    readonly float[] m_widths = new float[0x10000];
    readonly Lock m_lock = new();

    Font(FontWeight weight)
    {
        using var file = typeof(Font).Assembly.GetManifestResourceStream($"Mplus1-{weight}.otf");
        Face = SKTypeface.FromStream(file);
        m_font = CreateFont(Face, UnitsPerEm);
        CapHeight = m_font.Metrics.CapHeight / UnitsPerEm;
        Array.Fill(m_widths, float.NaN);
    }

    public static Font Of(FontWeight weight) => s_fonts[(int)weight].Value;

    public SKTypeface Face { get; }

    /// <summary>A capital's height as a part of the letters' size.</summary>
    public float CapHeight { get; }

    /// <summary>Whether the program's own font has the letter, which then looks the same on every computer.</summary>
    public bool Has(int letter) => m_font.GetGlyph(letter) != 0;

    /// <summary>How far the next letter stands, as a part of the letters' size.</summary>
    public float Width(int letter)
    {
        if (letter >= m_widths.Length) return MeasureWidth(letter);
        float knownWidth = m_widths[letter];
        return float.IsNaN(knownWidth) ? m_widths[letter] = MeasureWidth(letter) : knownWidth;
    }

    /// <summary>
    /// The width of white space, the same with every font; null for letters that are drawn. Few fonts have all white
    /// space, and the others would draw the box for missing letters.
    /// </summary>
    internal float? SpaceWidth(int letter) => letter switch
    {
        0x00A0 => Width(' '), // no-break space
        0x2001 or 0x2003 or 0x3000 => 1, // as wide as the font is high
        0x2000 or 0x2002 => 1 / 2f, // half as wide
        0x2004 => 1 / 3f, // three-per-em space
        0x2005 => 1 / 4f, // four-per-em space
        0x205F => 2 / 9f, // mathematical space
        0x2009 or 0x202F => 1 / 5f, // thin spaces
        0x2006 => 1 / 6f, // six-per-em space
        0x200A => 1 / 10f, // hair space
        0x2007 => Width('0'), // figure space
        0x2008 => Width('.'), // punctuation space
        0x200B or 0x2060 or 0xFEFF => 0, // spaces without width
        _ => null,
    };

    float MeasureWidth(int letter)
    {
        if (SpaceWidth(letter) is { } spaceWidth) return spaceWidth;
        lock (m_lock)
        {
            using var font = CreateFont(FindFaceWith(letter), UnitsPerEm);
            Span<ushort> glyph = [font.GetGlyph(letter)];
            Span<float> width = stackalloc float[1];
            font.GetGlyphWidths(glyph, width, []);
            return width[0] / UnitsPerEm;
        }
    }

    /// <summary>The font at a size in pixels, for drawing the letter. The caller disposes of it.</summary>
    internal SKFont CreateFontFor(int letter, float pixels)
    {
        lock (m_lock) return CreateFont(FindFaceWith(letter), pixels);
    }

    static SKFont CreateFont(SKTypeface face, float size) =>
        new(face, size)
        {
            Subpixel = true, LinearMetrics = true, Hinting = SKFontHinting.None, Edging = SKFontEdging.Antialias
        };

    SKTypeface FindFaceWith(int letter)
    {
        if (Has(letter)) return Face;
        if (!m_fallbackFaces.TryGetValue(letter, out var face))
            m_fallbackFaces[letter] = face =
                SKFontManager.Default.MatchCharacter(familyName: null, Face.FontStyle, ["ja"], letter) ?? Face;
        return face;
    }
}
