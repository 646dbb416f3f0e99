/*
 * Turns a named record of an atlas into textured quads: one plain quad, nine bordered ones or a
 * field of tiles. Atlas and Name lead to FindRecord, which looks up the record and its edges in
 * the texture. CountQuads tells how much room the quads may take, and WriteQuads writes them:
 * first the shape, then the cut of a partly filled sprite, then the shadow. Both must choose the
 * shape by the same conditions, or the quads would not fit their room.
 */
namespace Quorel.Engine.Widgets;

/// <summary>Shows a sprite of an atlas. An unknown or empty name shows nothing.</summary>
public class Sprite : Widget
{
    Atlas? m_atlas;
    string m_name = "";
    SpriteRecord? m_record;

    /// <summary>The sprite's left, top, right and bottom in the texture, from 0 to 1.</summary>
    Vector4 m_textureEdges;
    SpriteKind m_kind;
    FillWay m_fillWay;
    float m_filledShare = 1;
    bool m_isMirrored;
    float m_shadowDistance;

    [Authored]
    public Atlas? Atlas
    {
        get => m_atlas;
        set
        {
            if (m_atlas == value) return;
            m_atlas = value;
            FindRecord();
        }
    }

    [Authored]
    public string Name
    {
        get => m_name;
        set
        {
            if (m_name == value) return;
            m_name = value ?? "";
            FindRecord();
        }
    }

    /// <summary>The sprite that is shown, or null.</summary>
    public SpriteRecord? Record => m_record;

    [Authored]
    public SpriteKind Kind
    {
        get => m_kind;
        set { if (m_kind != value) { m_kind = value; Redraw(); } }
    }

    /// <summary>How much of the sprite is shown, from 0 to 1.</summary>
    [Authored]
    public float Filled
    {
        get => m_filledShare;
        set
        {
            value = Math.Clamp(value, 0, 1);
            if (m_filledShare != value) { m_filledShare = value; Redraw(); }
        }
    }

    [Authored]
    public FillWay FillWay
    {
        get => m_fillWay;
        set { if (m_fillWay != value) { m_fillWay = value; Redraw(); } }
    }

    /// <summary>Whether left and right are exchanged.</summary>
    [Authored]
    public bool Mirrored
    {
        get => m_isMirrored;
        set { if (m_isMirrored != value) { m_isMirrored = value; Redraw(); } }
    }

    /// <summary>How far below the sprite its shadow falls, as if the sprite hung in the air; 0 for none.</summary>
    public float ShadowDistance
    {
        get => m_shadowDistance;
        set { if (m_shadowDistance != value) { m_shadowDistance = value; Redraw(); } }
    }

    /// <summary>Whether the widget takes the size of every sprite that it gets, instead of stretching it.</summary>
    [Authored]
    public bool OwnSize { get; set; }

    /// <summary>Takes the sprite's own size.</summary>
    public void FitToSprite()
    {
        if (m_record == null || m_atlas == null) return;
        var size = m_record.SizeWithoutPad / m_atlas.PixelsPerUnit;
        (Width, Height) = (size.X, size.Y);
    }

    void FindRecord()
    {
        bool hadRecord = m_record != null;
        m_record = m_atlas?.Find(m_name);
        // A record at X 64 that is 32 wide, in a texture 256 wide, reaches from 0.25 to 0.375.
        // Without a record the old edges stay, but CountQuads and WriteQuads return before they
        // are used.
        if (m_record is { } record)
            m_textureEdges = new Vector4(record.X, record.Y, record.X + record.Width, record.Y + record.Height)
                / new Vector4(m_atlas!.Texture.Width, m_atlas.Texture.Height,
                    m_atlas.Texture.Width, m_atlas.Texture.Height);
        if (OwnSize) FitToSprite();
        // Another sprite of the same texture can be rewritten where it stands. One that appears,
        // vanishes or changes texture may belong elsewhere, since sheets sort by source.
        bool keepsPlaceAmongQuads = hadRecord && m_record != null && DrawnTexture == m_atlas?.Texture;
        if (keepsPlaceAmongQuads) Redraw();
        else DrawList?.SortWidgetsAgain();
    }

    protected internal override Texture? SourceTexture => m_record == null ? null : m_atlas!.Texture;

    /// <summary>
    /// Gives an upper bound: empty border cells, cuts and unpainted sprites may leave WriteQuads
    /// with fewer. A bordered sprite that fills like a clock and has a shadow needs 9 * 4 * 2 = 72.
    /// Straight cuts add no quads, so only round ones multiply.
    /// </summary>
    protected internal override int CountQuads()
    {
        if (m_record == null || m_filledShare <= 0) return 0;
        int quadCount = NeedsSoftEdges ? Quads.SoftenedCount : 1;
        if (m_kind == SpriteKind.Bordered && m_record.HasSlice) quadCount = 9;
        else if (m_kind == SpriteKind.Tiled)
            quadCount = CountTiles(Width, m_record.Width) * CountTiles(Height, m_record.Height);
        bool isCutLikeClock = m_filledShare < 1 && m_fillWay >= FillWay.Clockwise;
        if (isCutLikeClock) quadCount *= SpriteCut.MaxQuadsPerRoundCut;
        return m_shadowDistance > 0 ? 2 * quadCount : quadCount;
    }

    /// <summary>Whether the edges have to be softened. Sprites with pads end softly by themselves.</summary>
    bool NeedsSoftEdges
    {
        get
        {
            // Softening adds transparent rims around a quad, so it is limited to one whole quad;
            // between tiles or border cells the rims would lie over the neighbours.
            if (m_record == null || m_record.HasPad || Material != null || !IsTurned) return false;
            bool isSingleQuad = m_kind != SpriteKind.Tiled && !(m_kind == SpriteKind.Bordered && m_record.HasSlice);
            return isSingleQuad && m_filledShare >= 1;
        }
    }

    /// <summary>
    /// Counts a cut last tile as a full one. At 100 pixels per unit, a length of 1 with tiles of 32
    /// pixels gives 3.125 and so 4. The small deduction keeps 3.0001, a rounded 3, from adding a
    /// sliver.
    /// </summary>
    int CountTiles(float length, float tilePixels)
    {
        const float roundingError = 0.001f;
        return tilePixels <= 0 ? 0 : (int)MathF.Ceiling(length * m_atlas!.PixelsPerUnit / tilePixels - roundingError);
    }

    protected internal override int WriteQuads(Span<Vertex> corners)
    {
        if (m_record == null || m_filledShare <= 0) return 0;
        int quadCount;
        if (m_kind == SpriteKind.Tiled) quadCount = FillTiles(corners);
        else if (m_kind == SpriteKind.Bordered && m_record.HasSlice) quadCount = FillBordered(corners);
        else quadCount = FillPlain(corners);
        // The cut comes before the shadow, so that the shadow has the same cut shape. It is
        // measured over Area, which leaves out the pads.
        if (m_filledShare < 1) quadCount = SpriteCut.Cut(corners, quadCount, Area, m_filledShare, m_fillWay);
        return m_shadowDistance > 0 ? AddShadow(corners, quadCount) : quadCount;
    }

    /// <summary>
    /// The sprite is copied behind itself and the first copy becomes the shadow, so that the sprite
    /// follows its shadow in the order of quads. Alpha is scaled, 255 becoming 56, so transparent
    /// corners stay transparent.
    /// </summary>
    int AddShadow(Span<Vertex> corners, int quadCount)
    {
        const float darkness = 0.22f;
        var shadow = corners[..(quadCount * 4)];
        shadow.CopyTo(corners[shadow.Length..]);
        foreach (ref var corner in shadow)
        {
            corner.Place.Y -= m_shadowDistance;
            corner.Tint = new(0, 0, 0, (byte)(corner.Tint.A * darkness));
        }
        return 2 * quadCount;
    }

    /// <summary>
    /// The area stands for the sprite without its pads, so pads reach beyond it. An area 100 wide
    /// for 50 pixels makes 2 units a pixel, and a left pad of 4 moves the left edge out by 8.
    /// </summary>
    int FillPlain(Span<Vertex> corners)
    {
        var record = m_record!;
        var area = Area;
        float left = area.X, bottom = area.Y, right = area.Right, top = area.Top;
        if (record.HasPad)
        {
            var pad = MirrorEdges(record.Pad);
            float unitsPerPixelX = area.Width / record.SizeWithoutPad.X;
            float unitsPerPixelY = area.Height / record.SizeWithoutPad.Y;
            left -= pad.Left * unitsPerPixelX;
            right += pad.Right * unitsPerPixelX;
            bottom -= pad.Bottom * unitsPerPixelY;
            top += pad.Top * unitsPerPixelY;
        }
        var shownEdges = record.HasPad && Material == null ? PaintedEdges : m_textureEdges;
        // PaintedEdges gives a left beyond the right when nothing in the sprite is painted.
        if (shownEdges.X >= shownEdges.Z) return 0;
        if (shownEdges != m_textureEdges)
        {
            // The quad must shrink along with its part of the texture, or the picture would be
            // stretched. If a quad 100 wide shows 0.25 to 0.75, a whole texture width is 200
            // units, and painted edges starting at 0.35 move the left in by 20.
            float unitsPerTextureX = (right - left) / (m_textureEdges.Z - m_textureEdges.X),
                unitsPerTextureY = (top - bottom) / (m_textureEdges.W - m_textureEdges.Y);
            float leftInset = (shownEdges.X - m_textureEdges.X) * unitsPerTextureX;
            float rightInset = (m_textureEdges.Z - shownEdges.Z) * unitsPerTextureX;
            // The texture's left lies on the right of a mirrored widget, so its inset belongs
            // there.
            if (m_isMirrored) (leftInset, rightInset) = (rightInset, leftInset);
            left += leftInset;
            right -= rightInset;
            top -= (shownEdges.Y - m_textureEdges.Y) * unitsPerTextureY;
            bottom += (m_textureEdges.W - shownEdges.W) * unitsPerTextureY;
        }
        var (u0, u1) = m_isMirrored ? (shownEdges.Z, shownEdges.X) : (shownEdges.X, shownEdges.Z);
        Quads.Set(corners, left, bottom, right, top, u0, shownEdges.Y, u1, shownEdges.W, Tint);
        return NeedsSoftEdges ? Quads.Soften(corners, PixelSize) : 1;
    }

    /// <summary>
    /// The part of the sprite that isn't empty. The pieces of a figure have room for all costumes, and without a
    /// graphics card empty parts take as long to draw as full ones.
    /// </summary>
    Vector4 PaintedEdges
    {
        get
        {
            if (m_atlas!.Texture is not { ArePaintedAreasKnown: true, PaintedAreas: { } areas }) return m_textureEdges;
            // Starts inside out, so that the first overlapping area sets both corners. With no
            // overlap it stays so, which FillPlain takes as empty.
            var (minCorner, maxCorner) = (new Vector2(m_textureEdges.Z, m_textureEdges.W),
                new Vector2(m_textureEdges.X, m_textureEdges.Y));
            for (int i = 0; i < areas.Count; i++)
            {
                var area = areas[i];
                // Painted areas count upward from the bottom, texture edges downward from the top:
                // 0.1 to 0.3 becomes 0.7 to 0.9. The result is limited to this sprite, as an atlas
                // texture can hold others.
                var areaStart = Vector2.Max(new(area.X, 1 - area.Top), new(m_textureEdges.X, m_textureEdges.Y));
                var areaEnd = Vector2.Min(new(area.Right, 1 - area.Y), new(m_textureEdges.Z, m_textureEdges.W));
                if (areaStart.X >= areaEnd.X || areaStart.Y >= areaEnd.Y) continue;
                minCorner = Vector2.Min(minCorner, areaStart);
                maxCorner = Vector2.Max(maxCorner, areaEnd);
            }
            return new(minCorner, maxCorner.X, maxCorner.Y);
        }
    }

    /// <summary>
    /// Borders keep their size in pixels while the middle stretches. Pad and slice are already
    /// mirrored here, so Left means the widget's left.
    /// </summary>
    int FillBordered(Span<Vertex> corners)
    {
        var record = m_record!;
        var (texture, area, pad, slice) = (m_atlas!.Texture, Area, MirrorEdges(record.Pad), MirrorEdges(record.Slice));
        float unitsPerPixel = 1 / m_atlas.PixelsPerUnit;
        // The edges of three columns and three rows, in the sprite's own units and in the texture.
        Span<float> columnEdges = stackalloc float[4], rowEdges = stackalloc float[4];
        Span<float> columnsInTexture = stackalloc float[4], rowsInTexture = stackalloc float[4];
        SetEdges(columnEdges, area.X - pad.Left * unitsPerPixel, area.Right + pad.Right * unitsPerPixel,
            slice.Left * unitsPerPixel, slice.Right * unitsPerPixel);
        // Rows run from top to bottom, so the borders are negative. From 10 down to 0 with borders
        // of 3 and 2, the edges are 10, 7, 2 and 0.
        SetEdges(rowEdges, area.Top + pad.Top * unitsPerPixel, area.Y - pad.Bottom * unitsPerPixel,
            -slice.Top * unitsPerPixel, -slice.Bottom * unitsPerPixel);
        SetTextureEdges(columnsInTexture, record.X, record.Width, slice.Left, slice.Right, texture.Width, m_isMirrored);
        SetTextureEdges(rowsInTexture, record.Y, record.Height, slice.Top, slice.Bottom, texture.Height,
            isMirrored: false);
        int quadCount = 0;
        for (int row = 0; row < 3; row++)
            for (int column = 0; column < 3; column++)
            {
                float left = columnEdges[column], right = columnEdges[column + 1];
                float top = rowEdges[row], bottom = rowEdges[row + 1];
                if (right <= left || bottom >= top) continue;
                Quads.Set(Quads.At(corners, quadCount++), left, bottom, right, top, columnsInTexture[column],
                    rowsInTexture[row], columnsInTexture[column + 1], rowsInTexture[row + 1], Tint);
            }
        return quadCount;

        // Borders that are too large for the area are shrunk to fit it.
        static void SetEdges(Span<float> edges, float start, float end, float startBorder, float endBorder)
        {
            float length = end - start, borderLength = startBorder + endBorder;
            // Borders of 12 and 8 on a length of 10 are halved to 6 and 4; they meet, and the
            // empty middle is skipped later. Absolute values are compared because rows have
            // negative lengths.
            bool areBordersTooLarge = borderLength != 0 && MathF.Abs(borderLength) > MathF.Abs(length);
            float shownShare = areBordersTooLarge ? MathF.Abs(length / borderLength) : 1;
            edges[0] = start;
            edges[1] = start + startBorder * shownShare;
            edges[2] = end - endBorder * shownShare;
            edges[3] = end;
        }

        static void SetTextureEdges(Span<float> edges, float start, float length, float startBorder, float endBorder,
            float textureLength, bool isMirrored)
        {
            // Borders arrive for the widget's sides and are swapped back to the texture's sides
            // before the edges are reversed. A mirrored record at 0, 30 wide with texture borders
            // of 4 and 10, gives 30, 20, 4 and 0 pixels, so the widget's left gets the border of
            // 10.
            if (isMirrored) (startBorder, endBorder) = (endBorder, startBorder);
            edges[0] = start / textureLength;
            edges[1] = (start + startBorder) / textureLength;
            edges[2] = (start + length - endBorder) / textureLength;
            edges[3] = (start + length) / textureLength;
            if (isMirrored) edges.Reverse();
        }
    }

    int FillTiles(Span<Vertex> corners)
    {
        var record = m_record!;
        var (texture, area) = (m_atlas!.Texture, Area);
        float width = record.Width / m_atlas.PixelsPerUnit, height = record.Height / m_atlas.PixelsPerUnit;
        int columns = CountTiles(Width, record.Width), rows = CountTiles(Height, record.Height), quadCount = 0;
        for (int row = 0; row < rows; row++)
            for (int column = 0; column < columns; column++)
            {
                // Tiles start at the lower left. In the last column and row a quad may end early
                // at the area's edge, and then shows only that share of the sprite.
                float left = area.X + column * width, bottom = area.Y + row * height;
                float right = Math.Min(left + width, area.Right), top = Math.Min(bottom + height, area.Top);
                float u0 = record.X / texture.Width,
                    u1 = (record.X + record.Width * (right - left) / width) / texture.Width;
                // A tile cut in height keeps the lower part of the sprite, so v0 moves down: with
                // a quarter of the height left, it starts at 0.75 of the record's height.
                float v1 = (record.Y + record.Height) / texture.Height,
                    v0 = (record.Y + record.Height * (1 - (top - bottom) / height)) / texture.Height;
                Quads.Set(Quads.At(corners, quadCount++), left, bottom, right, top, u0, v0, u1, v1, Tint);
            }
        return quadCount;
    }

    Edges MirrorEdges(Edges edges) => m_isMirrored ? edges with { Left = edges.Right, Right = edges.Left } : edges;
}
