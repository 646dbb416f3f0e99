namespace Quorel.Features.Work;

/// <summary>Makes the town larger and lower in upright windows, until the two actors come nearer.</summary>
public sealed class TownFit : WindowFit
{
    const float Larger = 1.6f, Lower = 100;

    /// <summary>The size of the actors in the town, and at the front.</summary>
    [Authored] public float m_far, m_near;

    [Authored] public SceneObject m_person = null!;
    [Authored] public SceneObject[] m_layers = [];
    bool m_isUpright;
    float m_shown;

    protected override void Fit(float width, float height) => m_isUpright = height > Upright;

    protected override void AfterTick(float step)
    {
        float share = m_isUpright ? Math.Clamp((m_near - m_person.Scale.X) / (m_near - m_far), 0, 1) : 0;
        if (share == m_shown) return;
        m_shown = share;
        float size = 1 + (Larger - 1) * share;
        foreach (var layer in m_layers)
            (layer.Scale, layer.Place) = (new(size, size, 1), new(0, -Lower * share, layer.Place.Z));
    }
}
