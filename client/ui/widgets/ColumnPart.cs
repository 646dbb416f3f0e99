namespace Quorel.Ui.Widgets;

/// <summary>Part of a page whose parts lie side by side. In upright windows they stand above each other, in a column that grows with the window.</summary>
public sealed class ColumnPart : WindowFit
{
    /// <summary>The column before it grows, and what title and footer take from the window.</summary>
    const float Width = 566, Height = 850, Chrome = 170;

    /// <summary>From the column's middle.</summary>
    [Authored] public Vector2 m_place;

    Vector3? m_usual;

    protected override void Fit(float width, float height)
    {
        m_usual ??= Object.Place;
        float size = height > Upright ? Math.Max(1, Math.Min((height - Chrome) / Height, width / Width)) : 1;
        Object.Size = new(size, size, 1);
        Object.Place = height > Upright ? new(m_place * size, m_usual.Value.Z) : m_usual.Value;
    }
}
