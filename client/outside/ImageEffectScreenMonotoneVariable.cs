namespace Quorel.Outside;

/// <summary>Gives the whole picture of its object's camera one colour, while this component is on.</summary>
public sealed class ImageEffectScreenMonotoneVariable : Component
{
    readonly Material m_material = new("ScreenMonotone");

    /// <summary>The colour as two chroma values, -0.5 to 0.5; clips move them.</summary>
    [Authored] public float Cb, Cr;

    protected override void Shown() => Object.Get<Camera>()!.Effect = m_material;

    protected override void Hidden()
    {
        if (Object.Get<Camera>() is { } camera && camera.Effect == m_material) camera.Effect = null;
    }

    protected override void AfterTick(float step)
    {
        m_material.Set("_Cb", Cb); // how blue the picture is
        m_material.Set("_Cr", Cr); // how red
    }
}
