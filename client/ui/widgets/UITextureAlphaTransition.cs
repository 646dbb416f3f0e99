namespace Quorel.Ui.Widgets;

/// <summary>A picture that comes and goes through a mask: what is darker than the cutoff is gone.</summary>
public sealed class UITextureAlphaTransition : Picture
{
    public const string ShaderName = "Unlit/TransparentColoredAlpha";

    [Authored] Texture? m_mask;
    [Authored] bool m_invert;
    [Authored] float m_cutoff;
    [Authored] Colour m_addColor = new(0, 0, 0, 0);

    // Animation clips change the four values of the mask. The material follows after all clips have run.
    public Texture? Mask { get => m_mask; set { m_mask = value; updateMaterial(); } }
    public bool Invert { get => m_invert; set { m_invert = value; updateMaterial(); } }
    public float Cutoff { get => m_cutoff; set { m_cutoff = value; updateMaterial(); } }
    public Colour AddColor { get => m_addColor; set { m_addColor = value; updateMaterial(); } }

    protected override void Made()
    {
        base.Made();
        if (Material?.Shader != ShaderName) Material = new(ShaderName);
        Material.Set("_MaskScaleW", 1);
        Material.Set("_MaskScaleH", 1);
        updateMaterial();
    }

    protected override void AfterTick(float step) => updateMaterial();

    void updateMaterial()
    {
        if (Material is not { } material) return;
        material.Set("_Invert", m_invert ? 1 : 0);
        material.Set("_Cutoff", m_cutoff);
        material.Set("_AddColor", m_addColor);
        material.Set("_MaskTex", m_mask);
    }
}
