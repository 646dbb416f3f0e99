namespace Quorel.Core;

/// <summary>Shows a cell of a texture through a mask, but hides it where the mask is darker than the cutoff.</summary>
public sealed class SpriteAlphaTransition : SpriteTexture
{
    public const string ShaderName = "Sprites/SpriteAlphaTransition";

    [Authored] Texture? m_mask;
    [Authored] bool m_invert;
    [Authored] float m_cutoff;
    [Authored] Colour m_addColor = new(0, 0, 0, 0);

    // Animation clips change these four values. After all clips of a frame, the material gets them once more.
    public Texture? Mask { get => m_mask; set { m_mask = value; UpdateMaterial(); } }
    public bool Invert { get => m_invert; set { m_invert = value; UpdateMaterial(); } }
    public float Cutoff { get => m_cutoff; set { m_cutoff = value; UpdateMaterial(); } }
    public Colour AddColor { get => m_addColor; set { m_addColor = value; UpdateMaterial(); } }

    protected override bool IsSetting => base.IsSetting && m_mask != null;

    protected override void onAwake()
    {
        if (Renderer.Material?.Shader != ShaderName) Renderer.Material = new(ShaderName);
        UpdateMaterial();
    }

    protected override void AfterTick(float step) => UpdateMaterial();
    protected override void Gone() => Renderer.Material = null;

    void UpdateMaterial()
    {
        if (Renderer?.Material is not { } material) return;
        material.Set("_Invert", m_invert ? 1 : 0);
        material.Set("_Cutoff", m_cutoff);
        material.Set("_AddColor", m_addColor);
        if (!IsSetting) return; // something needed for drawing is missing
        material.Set("_MaskTex", m_mask);
        material.Set("_MaskScaleW", Width == 0 ? 1 : (float)m_texture!.Width / Width);
        material.Set("_MaskScaleH", Height == 0 ? 1 : (float)m_texture!.Height / Height);
    }
}
