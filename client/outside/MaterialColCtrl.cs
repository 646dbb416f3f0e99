namespace Quorel.Outside;

/// <summary>Passes an animated colour on to a material that several pictures share.</summary>
public sealed class MaterialColCtrl : Component
{
    [Authored] public Material? CommonMaterial;
    [Authored] public Colour ApplyColor = Colour.White;
    Colour m_prevApplyColor;

    protected override void Begin() => m_prevApplyColor = ApplyColor;

    protected override void AfterTick(float step)
    {
        if (m_prevApplyColor == ApplyColor) return;
        m_prevApplyColor = ApplyColor;
        CommonMaterial?.Set("_Color", ApplyColor);
    }
}
