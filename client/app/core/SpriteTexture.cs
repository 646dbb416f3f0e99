namespace Quorel.Core;

/// <summary>Shows one cell of a texture in a size of its own.</summary>
public class SpriteTexture : Component
{
    const string SpriteName = "sprite";

    [Authored] protected Texture? m_texture;

    // The shown part of the texture, in pixels from the lower left; without a size it is the whole texture.
    [Authored] int m_cellU, m_cellV, m_cellW, m_cellH;

    // The size in which that part is shown; 0 for the texture's own size.
    [Authored] int m_width, m_height;

    public Picture Renderer { get; private set; } = null!;
    public int CellU { get => m_cellU; set => SetCell(value, m_cellV, m_cellW, m_cellH); }
    public int CellV { get => m_cellV; set => SetCell(m_cellU, value, m_cellW, m_cellH); }
    public int CellWidth { get => m_cellW; set => SetCell(m_cellU, m_cellV, value, m_cellH); }
    public int CellHeight { get => m_cellH; set => SetCell(m_cellU, m_cellV, m_cellW, value); }
    public int Width { get => m_width; set => SetSize(value, m_height); }
    public int Height { get => m_height; set => SetSize(m_width, value); }

    public Texture? Texture
    {
        get => m_texture;
        set
        {
            if (m_texture == value) return;
            m_texture = value;
            setSprite();
        }
    }

    /// <summary>Whether all that is needed for drawing is there.</summary>
    protected virtual bool IsSetting => m_texture != null && Renderer != null;

    [ForPatches] public void SetCellUV(int u, int v) => SetCell(u, v, m_cellW, m_cellH);
    [ForPatches] public void SetCellSize(int w, int h) => SetCell(m_cellU, m_cellV, w, h);

    public void SetCell(int u, int v, int w, int h)
    {
        (m_cellU, m_cellV, m_cellW, m_cellH) = (u, v, w, h);
        setSprite();
    }

    public void SetSize(int w, int h)
    {
        (m_width, m_height) = (w, h);
        resize();
    }

    /// <summary>Called once, before a part of the texture is shown for the first time.</summary>
    protected virtual void onAwake() { }

    protected override void Made()
    {
        Renderer = Object.GetOrAdd<Picture>();
        onAwake();
        setSprite();
    }

    void setSprite()
    {
        if (!IsSetting) return; // something needed for drawing is missing
        var texture = m_texture!;
        if (m_cellW == 0 && m_cellH == 0) (m_cellW, m_cellH) = (texture.Width, texture.Height);
        m_cellW = Math.Min(m_cellW, texture.Width - m_cellU);
        m_cellH = Math.Min(m_cellH, texture.Height - m_cellV);
        Renderer.Part = new(texture, new(m_cellU, m_cellV, m_cellW, m_cellH), new(0.5f), SpriteName);
        Renderer.FitToTexture();
        resize();
    }

    void resize()
    {
        if (!IsSetting) return; // something needed for drawing is missing
        if (m_width == 0 && m_height == 0) (m_width, m_height) = (m_texture!.Width, m_texture.Height);
        Object.Scale = new((float)m_width / m_cellW, (float)m_height / m_cellH, 1);
    }
}
