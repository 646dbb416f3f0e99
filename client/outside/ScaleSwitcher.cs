namespace Quorel.Outside;

/// <summary>Gives its object one of several sizes.</summary>
public sealed class ScaleSwitcher : Component
{
    [Authored] public Vector2[] m_vecs = [];

    // With a depth of 0 nothing on the object could be touched.
    public void SwitchScale(int index) => Object.Scale = new(m_vecs[index], 1);
}
