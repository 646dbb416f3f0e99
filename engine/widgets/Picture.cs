namespace Quorel.Engine.Widgets;

/// <summary>Shows a texture, or one part of it.</summary>
public class Picture : Widget
{
    Texture? m_texture;
    TexturePart? m_part;
    bool m_isMirrored;

    [Authored]
    public virtual Texture? Texture
    {
        get => m_texture;
        set
        {
            if (m_texture == value && m_part == null) return;
            m_texture = value;
            m_part = null;
            DrawList?.SortWidgetsAgain();
        }
    }

    /// <summary>The part that is shown; null shows the whole texture. Setting it sets the texture too.</summary>
    public TexturePart? Part
    {
        get => m_part;
        set
        {
            if (m_part == value) return;
            m_part = value;
            m_texture = value?.Texture;
            DrawList?.SortWidgetsAgain();
        }
    }

    /// <summary>Whether left and right are exchanged.</summary>
    [Authored]
    public bool Mirrored
    {
        get => m_isMirrored;
        set { if (m_isMirrored != value) { m_isMirrored = value; Redraw(); } }
    }

    /// <summary>Takes the size of the texture or part that is shown, one unit for each pixel.</summary>
    public void FitToTexture()
    {
        if (m_part != null) (Width, Height) = (m_part.Pixels.Width, m_part.Pixels.Height);
        else if (m_texture != null) (Width, Height) = (m_texture.Width, m_texture.Height);
    }

    /// <summary>
    /// Shows the middle of a texture: as much as fills the widget without being stretched. Null shows nothing.
    /// </summary>
    public void FillWith(Texture? texture)
    {
        Texture = texture;
        if (texture == null) return;
        float visibleWidth = Math.Min(texture.Width, texture.Height * Width / Height);
        float visibleHeight = Math.Min(texture.Height, texture.Width * Height / Width);
        float x = (texture.Width - visibleWidth) / 2, y = (texture.Height - visibleHeight) / 2;
        Part = new(texture, new(x, y, visibleWidth, visibleHeight), new(0.5f));
    }

    protected internal override Texture? SourceTexture => m_texture;
    protected internal override int RankAtEqualDepth => 1;
    protected internal override int CountQuads() =>
        m_texture == null ? 0 : PaintedAreas?.Count ?? (NeedsSoftEdges ? Quads.SoftenedCount : 1);

    bool NeedsSoftEdges => Material == null && IsTurned;

    /// <summary>
    /// The parts to draw; null for all. A material may show something even where the texture is empty.
    /// </summary>
    IReadOnlyList<Area>? PaintedAreas => m_part == null && Material == null ? m_texture!.PaintedAreas : null;

    protected internal override int WriteQuads(Span<Vertex> corners)
    {
        var area = Area;
        float u0 = 0, v0 = 0, u1 = 1, v1 = 1;
        if (m_part is { Pixels: var partArea, Texture: { Width: var width, Height: var height } })
        {
            (u0, u1) = (partArea.X / width, partArea.Right / width);
            (v0, v1) = (1 - partArea.Top / height, 1 - partArea.Y / height);
            area = area with
            {
                X = area.X + (0.5f - m_part.Pivot.X) * area.Width,
                Y = area.Y + (0.5f - m_part.Pivot.Y) * area.Height
            };
        }
        if (PaintedAreas is { } paintedAreas)
        {
            for (int i = 0; i < paintedAreas.Count; i++)
            {
                var part = paintedAreas[i];
                float left = area.X + (m_isMirrored ? 1 - part.X : part.X) * area.Width;
                float right = area.X + (m_isMirrored ? 1 - part.Right : part.Right) * area.Width;
                float bottom = area.Y + part.Y * area.Height, top = area.Y + part.Top * area.Height;
                Quads.Set(Quads.At(corners, i), left, bottom, right, top,
                    u0: part.X, v0: 1 - part.Top, u1: part.Right, v1: 1 - part.Y, Tint);
            }
            return paintedAreas.Count;
        }
        if (m_isMirrored) (u0, u1) = (u1, u0);
        Quads.Set(corners, area.X, area.Y, area.Right, area.Top, u0, v0, u1, v1, Tint);
        return NeedsSoftEdges ? Quads.Soften(corners, PixelSize) : 1;
    }
}
