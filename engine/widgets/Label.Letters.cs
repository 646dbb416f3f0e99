using Quorel.Engine.Text;

namespace Quorel.Engine.Widgets;

public sealed partial class Label
{
    readonly TextLayout m_layout = new();
    Glyph?[] m_glyphs = [], m_effects = [];
    bool m_laidOut, m_lettered;
    int m_generation, m_room;

    // The pixels for each of the label's own units with which the letters were drawn.
    float m_scale, m_lastScale;

    // The font size, or less when the text would be too wide.
    float m_drawnSize;

    internal float DrawnSize
    {
        get
        {
            Layout();
            return m_drawnSize;
        }
    }

    public int Lines
    {
        get
        {
            Layout();
            return m_layout.Lines.Length;
        }
    }

    /// <summary>Letters in the text, spaces included and colour marks not.</summary>
    public int LetterCount
    {
        get
        {
            Layout();
            return m_layout.Letters.Length;
        }
    }

    /// <summary>The height that all lines need.</summary>
    public float TextHeight => Lines * LineStep;

    /// <summary>The width that the longest line needs.</summary>
    public float TextWidth
    {
        get
        {
            Layout();
            return m_layout.Width;
        }
    }

    float LineStep => m_lineHeight > 0 ? m_lineHeight : m_size * 1.4f;

    /// <summary>
    /// The letters that are drawn, each with the lower left and the upper right corner of its picture in the scene.
    /// </summary>
    internal IEnumerable<(Letter Letter, Vertex Low, Vertex High)> SeenLetters()
    {
        int count = Math.Min(m_layout.Letters.Length, m_shown),
            seen = m_glyphs.Take(count).Count(static glyph => glyph is { Width: > 0 });
        for (int i = 0, quad = FirstQuad + (m_effect == TextEffect.None ? 0 : seen); i < count; i++)
            if (m_glyphs[i] is { Width: > 0 })
            {
                yield return (m_layout.Letters[i], Sheet!.Geometry.Corners[quad * 4],
                    Sheet.Geometry.Corners[quad * 4 + 2]);
                quad++;
            }
    }

    void Relayout()
    {
        m_laidOut = false;
        Reletter();
    }

    void Reletter()
    {
        m_lettered = false;
        Redraw();
    }

    protected override void OnResized()
    {
        if (m_fit != TextFit.FollowText) m_laidOut = m_lettered = false;
    }

    void Layout()
    {
        if (m_laidOut) return;
        m_laidOut = true;
        m_lettered = false;
        m_drawnSize = m_size;
        m_layout.Set(m_text, Font.Of(m_weight), m_size,
            m_fit == TextFit.FollowText ? float.PositiveInfinity : base.Width);
        if (m_fit == TextFit.FollowText && m_mostWidth > 0 && m_layout.Width > m_mostWidth)
        {
            m_drawnSize *= m_mostWidth / m_layout.Width;
            m_layout.Set(m_text, Font.Of(m_weight), m_drawnSize);
        }
        if (m_fit != TextFit.FollowText && m_layout.Lines.Length > 1
            && (m_align == TextAlign.Centre || EndsShort(m_layout.Lines)))
            Balance();
        if (m_fit != TextFit.Fixed)
            TakeSize(m_fit == TextFit.FollowText ? m_layout.Width : base.Width, m_layout.Lines.Length * LineStep);
    }

    /// <summary>Whether there are two lines, the second of them less than half as long as the first.</summary>
    static bool EndsShort(ReadOnlySpan<float> lines) => lines.Length == 2 && lines[1] < lines[0] / 2;

    /// <summary>Breaks the text into lines of about the same length, but no more lines than before.</summary>
    void Balance()
    {
        int lines = m_layout.Lines.Length;
        if (lines == 2 && BreaksBetweenSentences()) return;
        float least = base.Width / 2, room = base.Width;
        while (room - least > 4)
        {
            float middle = (least + room) / 2;
            m_layout.Set(m_text, Font.Of(m_weight), m_size, middle);
            if (m_layout.Lines.Length > lines || m_layout.Width > middle || m_layout.BreaksWords) least = middle;
            else room = middle;
        }
        m_layout.Set(m_text, Font.Of(m_weight), m_size, room);
    }

    /// <summary>Tries to give each of two sentences its own line. False when one would be very short.</summary>
    bool BreaksBetweenSentences()
    {
        int at = 0, middle = m_text.Length / 2;
        for (int i = 1; i < m_text.Length - 1; i++)
            if (m_text[i] == ' ' && m_text[i - 1] is '.' or '!' or '?' && !char.IsLower(m_text[i + 1])
                && Math.Abs(i - middle) < Math.Abs(at - middle))
                at = i;
        if (at == 0) return false;
        m_layout.Set($"{m_text.AsSpan(0, at)}\n{m_text.AsSpan(at + 1)}", Font.Of(m_weight), m_size, base.Width);
        var lines = m_layout.Lines;
        return lines.Length == 2 && Math.Min(lines[0], lines[1]) > Math.Max(lines[0], lines[1]) / 3;
    }

    protected internal override Texture? Source => Canvas.Current.Letters.Texture;
    protected internal override int Rank => 2;

    // Some room to spare, so that a counter that grows by a digit keeps its place among the quads.
    protected internal override int CountQuads()
    {
        Layout();
        int quads = m_layout.Letters.Length * (m_effect == TextEffect.None ? 1 : 2);
        return m_room = (quads + 7) / 8 * 8;
    }

    protected internal override int Fill(Span<Vertex> corners)
    {
        var canvas = Canvas.Current;
        if (m_rebuilt != null) canvas.CallRebuilt(this);
        if (m_scale == 0) m_scale = canvas.PixelsPerUnit;
        if (!m_lettered || m_generation != canvas.Letters.Generation) FindGlyphs(canvas.Letters);
        int quads = 0;
        if (m_effect != TextEffect.None)
            quads = FillLetters(corners, 0, m_effect == TextEffect.Outline ? m_effects : m_glyphs, true,
                canvas.Letters.Texture);
        return FillLetters(corners, quads, m_glyphs, false, canvas.Letters.Texture);
    }

    void FindGlyphs(GlyphAtlas atlas)
    {
        var letters = m_layout.Letters;
        if (m_glyphs.Length < letters.Length) m_glyphs = new Glyph[m_room];
        if (m_effect == TextEffect.Outline && m_effects.Length < letters.Length) m_effects = new Glyph[m_room];
        float pixels = GlyphKey.Even(m_drawnSize * m_scale);
        byte around = GlyphKey.Quarters(m_effectWidth * m_scale);
        for (int i = 0; i < letters.Length; i++)
        {
            byte phase = Phase(letters[i], pixels, out _);
            m_glyphs[i] = atlas.Find(new(m_weight, letters[i].Code, pixels, 0, phase));
            if (m_effect == TextEffect.Outline)
                m_effects[i] = atlas.Find(new(m_weight, letters[i].Code, pixels, around, phase));
            if (m_glyphs[i] == null) Canvas.Current.LettersFull();
        }
        (m_lettered, m_generation) = (true, atlas.Generation);
    }

    byte Phase(in Letter letter, float pixels, out int whole)
    {
        float at = letter.X * m_scale;
        if (!GlyphKey.HasPhases(letter.Code, pixels))
        {
            whole = (int)MathF.Round(at);
            return 0;
        }
        int quarters = (int)MathF.Round(at * 4);
        whole = quarters >> 2;
        return (byte)(quarters & 3);
    }

    int FillLetters(Span<Vertex> corners, int quads, Glyph?[] glyphs, bool behind, Texture texture)
    {
        var area = Area;
        var lines = m_layout.Lines;
        var letters = m_layout.Letters;
        var align = m_align != TextAlign.Auto
            ? m_align
            : Pivot.Fraction().X switch { 0 => TextAlign.Left, 1 => TextAlign.Right, _ => TextAlign.Centre };
        float step = LineStep, unit = 1 / m_scale, pixels = GlyphKey.Even(m_drawnSize * m_scale);
        float top = area.Y + Pivot.Fraction().Y * (area.Height - lines.Length * step) + lines.Length * step;
        float capital = Font.Of(m_weight).CapHeight * m_drawnSize;
        int count = Math.Min(letters.Length, m_shown), line = -1;
        float left = 0, foot = 0;
        for (int i = 0; i < count; i++)
        {
            ref readonly var letter = ref letters[i];
            if (letter.Line != line)
            {
                line = letter.Line;
                float x = align switch
                {
                    TextAlign.Left => area.X,
                    TextAlign.Right => area.Right - lines[line],
                    _ => area.X + (area.Width - lines[line]) / 2
                };
                left = MathF.Round(x * m_scale);
                foot = MathF.Round((top - (line + 0.5f) * step - capital / 2) * m_scale);
            }
            if (glyphs[i] is not { Width: > 0 } glyph) continue;
            Phase(letter, pixels, out int whole);
            float x0 = (left + whole + glyph.Left) * unit, y1 = (foot + glyph.Top) * unit;
            float y0 = y1 - glyph.Height * unit;
            if (behind && m_effect == TextEffect.Shadow)
            {
                float down = MathF.Max(1, MathF.Round(m_effectWidth * m_scale)) * unit;
                (y0, y1) = (y0 - down, y1 - down);
            }
            var quad = corners.Slice(quads++ * 4, 4);
            var tint = behind
                ? m_effectColour with { A = (byte)(m_effectColour.A * Tint.A / 255) }
                : letter.Mark is { } mark ? mark with { A = (byte)(mark.A * Tint.A / 255) }
                : Tint;
            Quads.Set(quad, x0, y0, x0 + glyph.Width * unit, y1, glyph.X / (float)texture.Width,
                glyph.Y / (float)texture.Height, (glyph.X + glyph.Width) / (float)texture.Width,
                (glyph.Y + glyph.Height) / (float)texture.Height, tint);
            if (!behind && (m_top != Colour.White || m_bottom != Colour.White)) Shade(quad, foot * unit, capital);
        }
        return quads;
    }

    void Shade(Span<Vertex> quad, float foot, float capital)
    {
        foreach (ref var corner in quad) corner.Tint *= Colour.Lerp(m_bottom, m_top, (corner.Place.Y - foot) / capital);
    }

    /// <summary>Moves the letters into the scene. Upright text in its drawn size falls on whole pixels.</summary>
    protected internal override void Place(Span<Vertex> corners)
    {
        var to = Object.ToScene;
        float perScene = Sheet!.PixelsPerScene(to.Translation);
        if (MathF.Abs(ScaleNow() - m_scale) > 0.001f * m_scale) Canvas.Current.Settle(this);
        else if (to.M12 == 0)
        {
            to.M41 = MathF.Round(to.M41 * perScene) / perScene;
            to.M42 = MathF.Round(to.M42 * perScene) / perScene;
        }
        Quads.Place(corners, to);
    }

    float ScaleNow()
    {
        ref readonly var to = ref Object.ToScene;
        return new Vector3(to.M21, to.M22, to.M23).Length() * Sheet!.PixelsPerScene(to.Translation);
    }

    /// <summary>
    /// Draws the letters anew once the label has stopped growing or shrinking; until then they are stretched. True when
    /// there is nothing more to do.
    /// </summary>
    internal bool TrySettle()
    {
        if (!IsActive) return true;
        float now = ScaleNow();
        if (now != m_lastScale)
        {
            m_lastScale = now;
            return false;
        }
        if (now > 0)
        {
            m_scale = now;
            Reletter();
        }
        return true;
    }

    internal void TellRebuilt()
    {
        var rebuilt = m_rebuilt;
        m_rebuilt = null;
        rebuilt?.Invoke();
    }
}
