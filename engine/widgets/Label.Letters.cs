/*
 * Breaks a label's text into lines, finds its glyphs in the canvas's letter atlas and writes a
 * quad for each visible letter, preceded by those of an outline or shadow. Layout and glyphs are
 * cached behind m_isLaidOut and m_hasGlyphs, and a new layout drops the glyphs as well. The draw
 * list calls CountQuads, which lays out the text, then WriteQuads, which finds the glyphs, then
 * MoveToScene. If MoveToScene notices that the label is shown at another size than its letters
 * were drawn for, it queues the label, and the canvas calls TryRedrawSharply in later frames.
 */
using Quorel.Engine.Text;

namespace Quorel.Engine.Widgets;

public sealed partial class Label
{
    readonly TextLayout m_layout = new();
    /// <summary>
    /// Both run parallel to the letters of the layout. They are only replaced when too short, so
    /// entries past the current letter count are left from earlier text and must not be read.
    /// </summary>
    Glyph?[] m_glyphs = [], m_effectGlyphs = [];
    bool m_isLaidOut, m_hasGlyphs;
    int m_atlasGeneration, m_quadCapacity;

    /// <summary>How many pixels each of the label's own units had when the letters were drawn.</summary>
    float m_pixelsPerUnit, m_lastPixelsPerUnit;

    /// <summary>The font size, or less when the text would be too wide.</summary>
    float m_drawnSize;

    internal float DrawnSize
    {
        get
        {
            LayOutText();
            return m_drawnSize;
        }
    }

    public int LineCount
    {
        get
        {
            LayOutText();
            return m_layout.LineWidths.Length;
        }
    }

    /// <summary>Letters in the text, spaces included and colour marks not.</summary>
    public int LetterCount
    {
        get
        {
            LayOutText();
            return m_layout.Letters.Length;
        }
    }

    /// <summary>The height that all lines need.</summary>
    public float TextHeight => LineCount * LineDistance;

    /// <summary>The width that the longest line needs.</summary>
    public float TextWidth
    {
        get
        {
            LayOutText();
            return m_layout.Width;
        }
    }

    float LineDistance => m_lineHeight > 0 ? m_lineHeight : m_fontSize * 1.4f;

    /// <summary>
    /// The letters that are drawn, each with the lower left and the upper right corner of its picture in the scene.
    /// </summary>
    internal IEnumerable<(Letter Letter, Vertex Low, Vertex High)> DrawnLetters()
    {
        // Reads corners that were already written, so the label must have been drawn since its
        // last change. Letters without a picture, such as spaces, have no quad and are skipped
        // just as in FillLetters. With FirstQuad 16, a shadow and 5 visible letters, the letters'
        // own quads start at 21, whose first corner is 84.
        int letterCount = Math.Min(m_layout.Letters.Length, m_shownLetterCount),
            visibleCount = m_glyphs.Take(letterCount).Count(static glyph => glyph is { Width: > 0 });
        // The quads of an outline or a shadow stand before those of the letters.
        int quad = FirstQuad + (m_effect == TextEffect.None ? 0 : visibleCount);
        for (int i = 0; i < letterCount; i++)
            if (m_glyphs[i] is { Width: > 0 })
            {
                int firstCorner = quad * 4;
                var lowerLeft = DrawList!.Geometry.Corners[firstCorner];
                var upperRight = DrawList.Geometry.Corners[firstCorner + 2];
                yield return (m_layout.Letters[i], lowerLeft, upperRight);
                quad++;
            }
    }

    /// <summary>
    /// For changes that affect line breaks or size. RedrawLetters is enough where the lines stay
    /// and only glyphs or colours differ.
    /// </summary>
    void Relayout()
    {
        m_isLaidOut = false;
        RedrawLetters();
    }

    void RedrawLetters()
    {
        m_hasGlyphs = false;
        Redraw();
    }

    protected override void OnResized()
    {
        // Text whose box follows it is laid out without regard to the width, so its layout stays
        // valid.
        if (m_fit != TextFit.FollowText) m_isLaidOut = m_hasGlyphs = false;
    }

    /// <summary>
    /// Does nothing while the layout is valid, so each getter can call it first. The glyphs are
    /// dropped because they match the old letters one by one.
    /// </summary>
    void LayOutText()
    {
        if (m_isLaidOut) return;
        m_isLaidOut = true;
        m_hasGlyphs = false;
        m_drawnSize = m_fontSize;
        m_layout.LayOut(m_text, Font.Of(m_weight), m_fontSize,
            m_fit == TextFit.FollowText ? float.PositiveInfinity : base.Width);
        // Shrinks a single run of text to the permitted width: 300 wide at size 30 with a limit of
        // 200 gives size 20. It is then laid out again, so that the letters' positions fit the
        // smaller size.
        if (m_fit == TextFit.FollowText && m_maxWidth > 0 && m_layout.Width > m_maxWidth)
        {
            m_drawnSize *= m_maxWidth / m_layout.Width;
            m_layout.LayOut(m_text, Font.Of(m_weight), m_drawnSize);
        }
        if (m_fit != TextFit.FollowText && m_layout.LineWidths.Length > 1
            && (m_align == TextAlign.Centre || HasShortLastLine(m_layout.LineWidths)))
            BalanceLines();
        if (m_fit != TextFit.Fixed)
            SetSizeSilently(m_fit == TextFit.FollowText ? m_layout.Width : base.Width,
                m_layout.LineWidths.Length * LineDistance);
    }

    /// <summary>Whether there are two lines, the second of them less than half as long as the first.</summary>
    static bool HasShortLastLine(ReadOnlySpan<float> lines) => lines.Length == 2 && lines[1] < lines[0] / 2;

    /// <summary>Breaks the text into lines of about the same length, but no more lines than before.</summary>
    void BalanceLines()
    {
        // The line count is taken first, since the attempts below overwrite the layout.
        int lineCount = m_layout.LineWidths.Length;
        if (lineCount == 2 && BreaksBetweenSentences()) return;
        const float precision = 4;
        // Halves the range between a width that is taken as too narrow and one that holds the text
        // in the same number of lines. A box 400 wide starts with 200 to 400 and ends after six
        // steps, when the range is about 3.
        float tooNarrowWidth = base.Width / 2, sufficientWidth = base.Width;
        while (sufficientWidth - tooNarrowWidth > precision)
        {
            float middleWidth = (tooNarrowWidth + sufficientWidth) / 2;
            m_layout.LayOut(m_text, Font.Of(m_weight), m_fontSize, middleWidth);
            if (m_layout.LineWidths.Length > lineCount || m_layout.Width > middleWidth || m_layout.BreaksWords)
                tooNarrowWidth = middleWidth;
            else sufficientWidth = middleWidth;
        }
        // The last width tried may have been too narrow, or the layout may still hold the attempt
        // with two sentences, so the text is laid out once more at the width that is known to do.
        m_layout.LayOut(m_text, Font.Of(m_weight), m_fontSize, sufficientWidth);
    }

    /// <summary>Tries to give each of two sentences its own line. False when one would be very short.</summary>
    bool BreaksBetweenSentences()
    {
        int breakIndex = 0, middle = m_text.Length / 2;
        // Starts and ends one letter inside the text, as the letters on both sides are looked at.
        // A lower-case letter after the space rules out a break, as after an abbreviation. The
        // break nearest the middle wins: "Well done! Play again?" has its middle at 11 and breaks
        // at the space at 10.
        for (int i = 1; i < m_text.Length - 1; i++)
        {
            bool isBetweenSentences =
                m_text[i] == ' ' && m_text[i - 1] is '.' or '!' or '?' && !char.IsLower(m_text[i + 1]);
            if (isBetweenSentences && Math.Abs(i - middle) < Math.Abs(breakIndex - middle)) breakIndex = i;
        }
        if (breakIndex == 0) return false;
        // The line break takes the place of the space. When false is returned after this, the
        // layout holds the broken text, and BalanceLines has to lay it out again.
        string brokenText = $"{m_text.AsSpan(0, breakIndex)}\n{m_text.AsSpan(breakIndex + 1)}";
        m_layout.LayOut(brokenText, Font.Of(m_weight), m_fontSize, base.Width);
        var lines = m_layout.LineWidths;
        if (lines.Length != 2) return false;
        float shorterLine = Math.Min(lines[0], lines[1]), longerLine = Math.Max(lines[0], lines[1]);
        // Lines of 300 and 90 are refused, as 90 is less than a third of 300.
        return shorterLine > longerLine / 3;
    }

    protected internal override Texture? SourceTexture => Canvas.Current.LetterAtlas.Texture;
    protected internal override int RankAtEqualDepth => 2;

    // Has some quads to spare, so that a counter that grows by a digit keeps its place among the quads.
    protected internal override int CountQuads()
    {
        LayOutText();
        int quadCount = m_layout.Letters.Length * (m_effect == TextEffect.None ? 1 : 2);
        const int spareQuadStep = 8;
        // Rounds up to a multiple of 8: 13 letters reserve 16 quads, or 32 with an effect.
        // FindGlyphs sizes its arrays by this number, so it must never be below the letter count.
        return m_quadCapacity = (quadCount + spareQuadStep - 1) / spareQuadStep * spareQuadStep;
    }

    protected internal override int WriteQuads(Span<Vertex> corners)
    {
        var canvas = Canvas.Current;
        // The draw list doesn't ask for the quads of a label that is faded out or scaled away, so
        // its callback waits until the label can be seen.
        if (m_onReadyToDraw != null) canvas.QueueReadyToDrawCall(this);
        // The first drawing assumes the interface's usual scale, as FillLetters divides by this
        // number. If the guess is off, MoveToScene queues a sharp redraw.
        if (m_pixelsPerUnit == 0) m_pixelsPerUnit = canvas.PixelsPerUnit;
        // Glyphs are places in the atlas's texture, so those from another generation can't be used
        // any more.
        if (!m_hasGlyphs || m_atlasGeneration != canvas.LetterAtlas.Generation) FindGlyphs(canvas.LetterAtlas);
        int quadCount = 0;
        // The effect is written first so that the letters' quads come after it and cover it.
        if (m_effect != TextEffect.None)
            quadCount = FillLetters(corners, quadCount: 0, m_effect == TextEffect.Outline ? m_effectGlyphs : m_glyphs,
                isEffect: true, canvas.LetterAtlas.Texture);
        return FillLetters(corners, quadCount, m_glyphs, isEffect: false, canvas.LetterAtlas.Texture);
    }

    void FindGlyphs(GlyphAtlas atlas)
    {
        var letters = m_layout.Letters;
        if (m_glyphs.Length < letters.Length) m_glyphs = new Glyph[m_quadCapacity];
        if (m_effect == TextEffect.Outline && m_effectGlyphs.Length < letters.Length)
            m_effectGlyphs = new Glyph[m_quadCapacity];
        float pixels = GlyphKey.RoundSize(m_drawnSize * m_pixelsPerUnit);
        byte outlineQuarterPixels = GlyphKey.ToQuarters(m_effectWidth * m_pixelsPerUnit);
        for (int i = 0; i < letters.Length; i++)
        {
            byte pixelQuarter = FindPixelQuarter(letters[i], pixels, out _);
            m_glyphs[i] = atlas.Find(new(m_weight, letters[i].Code, pixels, Outline: 0, pixelQuarter));
            if (m_effect == TextEffect.Outline)
            {
                var outlineKey = new GlyphKey(m_weight, letters[i].Code, pixels, outlineQuarterPixels, pixelQuarter);
                m_effectGlyphs[i] = atlas.Find(outlineKey);
            }
            // A missing glyph leaves a hole in the text for now. The report makes the canvas
            // restart the atlas and update all draw lists in another pass.
            if (m_glyphs[i] == null) Canvas.Current.ReportLetterAtlasFull();
        }
        m_hasGlyphs = true;
        m_atlasGeneration = atlas.Generation;
    }

    /// <summary>
    /// Splits a letter's position into whole pixels and a quarter that selects the glyph's variant.
    /// FindGlyphs and FillLetters must pass the same size, or picture and place wouldn't match.
    /// Rounding to quarters comes before the split so that it can carry over: 5.3 becomes 21
    /// quarters, so 5 and 1, while 5.9 becomes 24, so 6 and 0.
    /// </summary>
    byte FindPixelQuarter(in Letter letter, float pixels, out int wholePixels)
    {
        float position = letter.X * m_pixelsPerUnit;
        if (!GlyphKey.StandsOnQuarterPixels(letter.Code, pixels))
        {
            wholePixels = (int)MathF.Round(position);
            return 0;
        }
        int quarterPixels = (int)MathF.Round(position * 4);
        wholePixels = quarterPixels / 4;
        return (byte)(quarterPixels % 4);
    }

    int FillLetters(Span<Vertex> corners, int quadCount, Glyph?[] glyphs, bool isEffect, Texture texture)
    {
        var area = Area;
        var lines = m_layout.LineWidths;
        var letters = m_layout.Letters;
        var align = m_align != TextAlign.Auto
            ? m_align
            : Pivot.Fraction().X switch { 0 => TextAlign.Left, 1 => TextAlign.Right, _ => TextAlign.Centre };
        float lineDistance = LineDistance, unitsPerPixel = 1 / m_pixelsPerUnit,
            pixels = GlyphKey.RoundSize(m_drawnSize * m_pixelsPerUnit);
        float textHeight = lines.Length * lineDistance;
        // The pivot also places the text in a taller box: with 40 of text in a height of 100 from
        // 0, the top is at 100 for pivot 1, 70 for 0.5 and 40 for 0.
        float top = area.Y + Pivot.Fraction().Y * (area.Height - textHeight) + textHeight;
        float capHeight = Font.Of(m_weight).CapHeight * m_drawnSize;
        // Only the number of quads is limited, while line widths come from the whole text. Letters
        // that are revealed one by one therefore don't shift those before them.
        int letterCount = Math.Min(letters.Length, m_shownLetterCount), lineIndex = -1;
        float textureWidth = texture.Width, textureHeight = texture.Height;
        float left = 0, baseline = 0;
        for (int i = 0; i < letterCount; i++)
        {
            ref readonly var letter = ref letters[i];
            if (letter.Line != lineIndex)
            {
                lineIndex = letter.Line;
                float x = align switch
                {
                    TextAlign.Left => area.X,
                    TextAlign.Right => area.Right - lines[lineIndex],
                    _ => area.X + (area.Width - lines[lineIndex]) / 2
                };
                // Line start and baseline are rounded to whole pixels, and glyphs are placed from
                // there in pixels, which keeps them sharp. The baseline lies half a capital's
                // height below the middle of the line: with top 100, distance 28 and capitals 14
                // high it is 100 - 14 - 7 = 79 before rounding.
                left = MathF.Round(x * m_pixelsPerUnit);
                baseline = MathF.Round((top - (lineIndex + 0.5f) * lineDistance - capHeight / 2) * m_pixelsPerUnit);
            }
            // Comes after the change of line, so that a line that starts with an invisible letter
            // still gets its position. A skipped letter uses no quad, which keeps the written
            // quads without gaps.
            if (glyphs[i] is not { Width: > 0 } glyph) continue;
            FindPixelQuarter(letter, pixels, out int wholePixels);
            float letterLeft = (left + wholePixels + glyph.Left) * unitsPerPixel;
            float letterRight = letterLeft + glyph.Width * unitsPerPixel;
            float letterTop = (baseline + glyph.Top) * unitsPerPixel;
            float letterBottom = letterTop - glyph.Height * unitsPerPixel;
            bool isShadow = isEffect && m_effect == TextEffect.Shadow;
            if (isShadow)
            {
                // At least one whole pixel, or a thin shadow would vanish behind its letter: 0.3
                // pixels become 1.
                float shadowOffset = MathF.Max(1, MathF.Round(m_effectWidth * m_pixelsPerUnit)) * unitsPerPixel;
                letterTop -= shadowOffset;
                letterBottom -= shadowOffset;
            }
            var quad = Quads.At(corners, quadCount++);
            var ownColour = isEffect ? m_effectColour : letter.MarkedColour;
            // Marked and effect colours keep their own hue but fade with the label: an alpha of
            // 128 under a tint of 128 gives 64.
            var tint = ownColour is { } colour ? colour with { A = (byte)(colour.A * Tint.A / 255) } : Tint;
            Quads.Set(quad, letterLeft, letterBottom, letterRight, letterTop,
                u0: glyph.X / textureWidth, v0: glyph.Y / textureHeight,
                u1: (glyph.X + glyph.Width) / textureWidth, v1: (glyph.Y + glyph.Height) / textureHeight, tint);
            if (!isEffect && (m_gradientTop != Colour.White || m_gradientBottom != Colour.White))
                ApplyGradient(quad, baseline * unitsPerPixel, capHeight);
        }
        return quadCount;
    }

    void ApplyGradient(Span<Vertex> quad, float baseline, float capHeight)
    {
        // The bottom colour applies at the baseline and the top colour at the height of capitals.
        // It multiplies the tint, so marked colours and fading remain. Corners must still be in
        // the label's own units here, before MoveToScene.
        foreach (ref var corner in quad)
            corner.Tint *= Colour.Lerp(m_gradientBottom, m_gradientTop, (corner.Place.Y - baseline) / capHeight);
    }

    /// <summary>Moves the letters into the scene. Upright text in its drawn size falls on whole pixels.</summary>
    protected internal override void MoveToScene(Span<Vertex> corners)
    {
        var sceneMatrix = Object.SceneMatrix;
        float pixelsPerSceneUnit = DrawList!.PixelsPerSceneUnit(sceneMatrix.Translation);
        // The tolerance is a thousandth, so 48.04 pixels per unit still count as 48 and rounding
        // errors don't cause a redraw.
        bool hasOtherSize = MathF.Abs(ComputePixelsPerUnit() - m_pixelsPerUnit) > 0.001f * m_pixelsPerUnit;
        bool isTurned = sceneMatrix.M12 != 0;
        if (hasOtherSize)
            Canvas.Current.QueueSharpRedraw(this);
        else if (!isTurned)
        {
            var place = sceneMatrix.Translation;
            // FillLetters put the letters on whole pixels relative to the label's origin; they
            // stay there only if the origin falls on a whole pixel too.
            sceneMatrix.Translation = new(RoundToPixel(place.X), RoundToPixel(place.Y), place.Z);
        }
        Quads.MoveToScene(corners, sceneMatrix);

        float RoundToPixel(float sceneDistance) =>
            MathF.Round(sceneDistance * pixelsPerSceneUnit) / pixelsPerSceneUnit;
    }

    float ComputePixelsPerUnit()
    {
        ref readonly var sceneMatrix = ref Object.SceneMatrix;
        // The length of the matrix's second row is the vertical scale, whichever way the label is
        // turned.
        float unitHeightInScene = new Vector3(sceneMatrix.M21, sceneMatrix.M22, sceneMatrix.M23).Length();
        return unitHeightInScene * DrawList!.PixelsPerSceneUnit(sceneMatrix.Translation);
    }

    /// <summary>
    /// Draws the letters anew once the label has stopped growing or shrinking; until then they are stretched. True when
    /// there is nothing more to do.
    /// </summary>
    internal bool TryRedrawSharply()
    {
        if (!IsActive) return true;
        float pixelsPerUnit = ComputePixelsPerUnit();
        // The size has to be the same in two calls running, one for each frame, before it counts
        // as settled. During an animation the glyphs aren't drawn anew for every size in between.
        if (pixelsPerUnit != m_lastPixelsPerUnit)
        {
            m_lastPixelsPerUnit = pixelsPerUnit;
            return false;
        }
        // A size of 0 isn't taken over, since FillLetters divides by it.
        if (pixelsPerUnit > 0)
        {
            m_pixelsPerUnit = pixelsPerUnit;
            RedrawLetters();
        }
        return true;
    }

    internal void CallWhenReadyToDraw()
    {
        var callback = m_onReadyToDraw;
        // Cleared before the call, so each callback runs once, even if the label was queued twice,
        // and it may set a new one for the next drawing.
        m_onReadyToDraw = null;
        callback?.Invoke();
    }
}
