namespace Quorel.Ui.Widgets;

/// <summary>
/// A part of a page whose parts lie side by side. In upright windows the parts stand above each other, in a column that
/// grows with the window.
/// </summary>
public sealed class ColumnPart : WindowFit
{
    /// <summary>The gap between the column and what lies above and below it.</summary>
    const float Air = 5;

    /// <summary>
    /// The size of the whole column before it grows. A column that is wider than the window never grows.
    /// </summary>
    [Authored] public Vector2 m_column = new(566, 850);

    /// <summary>The part's place, from the column's middle.</summary>
    [Authored] public Vector2 m_place;

    /// <summary>The part's size, compared with the rest of the column.</summary>
    [Authored] public float m_size = 1;

    /// <summary>
    /// From where the height of the part's usual place is measured: 1 is the window's upper edge, -1 the lower one, 0
    /// the middle.
    /// </summary>
    [Authored] public float m_edge;

    Vector3? m_usual;

    protected override void Fit(float width, float height)
    {
        m_usual ??= Object.Place;
        float above = PageFrame.Above, below = PageFrame.Below, room = height - above - below - 2 * Air;
        float size = height > Upright && m_column.X < width ? Math.Min(room / m_column.Y, width / m_column.X) : 1;
        Object.Scale = new(new Vector2(height > Upright ? size * m_size : 1), 1);
        Object.Place = height > Upright ? new(m_place * size + new Vector2(0, (below - above) / 2), m_usual.Value.Z)
            : m_usual.Value + new Vector3(0, m_edge * height / 2, 0);
    }
}
