namespace Quorel.Outside;

/// <summary>Gives its object one of several sizes.</summary>
public sealed class ScaleSwitcher : Component
{
    [Authored] public Vector2[] m_vecs = [];

    // The scale's third part must not be 0, as nothing on an object without depth could be touched.
    public void SwitchScale(int index) => Object.Scale = new(m_vecs[index], 1);
}
