namespace Quorel.Ui.Widgets;

/// <summary>
/// A part of a page whose parts lie side by side. In upright windows the parts stand above each other, in a column that
/// grows with the window.
/// </summary>
public sealed class ColumnPart : WindowFit
{
    /// <summary>The gap between the column and what lies above and below it.</summary>
    const float ColumnGap = 5;

    /// <summary>
    /// The size of the whole column before it grows. A column that is wider than the window never grows.
    /// </summary>
    [Authored] public Vector2 m_column = new(566, 850);

    /// <summary>The part's place, from the column's middle.</summary>
    [Authored] public Vector2 m_place;

    /// <summary>The part's size, compared with the rest of the column.</summary>
    [Authored] public float ScaleInColumn { get; set; } = 1;

    /// <summary>The values of <see cref="m_edge"/> for places that keep to an edge of the window.</summary>
    public const float UpperEdge = 1, LowerEdge = -1;

    /// <summary>
    /// From where the height of the part's usual place is measured: <see cref="UpperEdge"/>, <see cref="LowerEdge"/>,
    /// or 0 for the window's middle.
    /// </summary>
    [Authored] public float m_edge;

    Vector3? m_usualPosition;

    protected override void Fit(float width, float height)
    {
        m_usualPosition ??= Object.Position;
        float topMargin = PageFrame.TopMargin, bottomMargin = PageFrame.BottomMargin,
            availableHeight = height - topMargin - bottomMargin - 2 * ColumnGap;
        bool isUpright = height > MinUprightHeight;
        float columnWidth = m_column.X, columnHeight = m_column.Y;
        bool canGrow = isUpright && columnWidth < width;
        float columnScale = canGrow ? Math.Min(availableHeight / columnHeight, width / columnWidth) : 1;
        float partScale = isUpright ? columnScale * ScaleInColumn : 1;
        Object.Scale = new(partScale, partScale, 1);
        var columnMiddle = new Vector2(0, (bottomMargin - topMargin) / 2);
        var positionInColumn = m_place * columnScale;
        float windowEdgeY = m_edge * height / 2;
        var uprightPosition = new Vector3(positionInColumn + columnMiddle, m_usualPosition.Value.Z);
        var widePosition = m_usualPosition.Value + new Vector3(0, windowEdgeY, 0);
        Object.Position = isUpright ? uprightPosition : widePosition;
    }
}
