namespace Quorel.Ui.Widgets;

/// <summary>Has another size in upright windows, and stands elsewhere.</summary>
public sealed class UprightPart : WindowFit
{
    [Authored] public float m_size = 1;

    /// <summary>From its usual place.</summary>
    [Authored] public Vector2 m_way;

    Vector3? m_usual;

    protected override void Fit(float width, float height)
    {
        m_usual ??= Object.Place;
        bool upright = height > Upright;
        Object.Size = new(new Vector2(upright ? m_size : 1), 1);
        Object.Place = m_usual.Value + new Vector3(upright ? m_way : default, 0);
    }
}
