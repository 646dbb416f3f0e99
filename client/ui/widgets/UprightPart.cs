namespace Quorel.Ui.Widgets;

/// <summary>Gives its object another place and another size in upright windows, and a grid other cells.</summary>
public sealed class UprightPart : WindowFit
{
    /// <summary>How far the upright place lies from the usual one.</summary>
    [Authored] public Vector2 m_way;

    /// <summary>How much nearer to the camera the object is in upright windows, on a stage with depth.</summary>
    [Authored] public float m_nearer;

    /// <summary>How much larger the object is in upright windows.</summary>
    [Authored] public float m_size = 1;

    /// <summary>
    /// The object's width and height in windows of the other shape than the present one; 0 where they are the same.
    /// </summary>
    [Authored] public Vector2 m_other;

    const int AllInOneLine = -1;

    /// <summary>
    /// The number of a grid's cells in a line, in windows of the other shape; 0 where that is the same.
    /// </summary>
    [Authored] public int m_otherLine;

    /// <summary>
    /// Whether the object has its upright place now. Copies of the object take this over with the place.
    /// </summary>
    [Authored] public bool m_isThere;

    /// <summary>Changes the way to the upright place, for callers that learn only later how long it is.</summary>
    public void SetUprightOffset(Vector2 offset)
    {
        if (m_isThere) Object.Position += new Vector3(offset - m_way, 0);
        m_way = offset;
    }

    protected override void Fit(float width, float height)
    {
        bool isUpright = height > MinUprightHeight;
        if (isUpright == m_isThere) return;
        m_isThere = !m_isThere;
        if (m_way != default || m_nearer != 0) Object.Position += new Vector3(m_way, -m_nearer) * (m_isThere ? 1 : -1);
        if (m_size != 1) Object.Scale *= new Vector3(new Vector2(m_isThere ? m_size : 1 / m_size), 1);
        if (m_other == default && m_otherLine == 0) return;
        if (Object.Get<Grid>() is { } grid)
        {
            (grid.CellWidth, grid.CellHeight) = SwapSize(grid.CellWidth, grid.CellHeight);
            if (m_otherLine != 0)
            {
                int oldLine = grid.PerLine > 0 ? grid.PerLine : AllInOneLine;
                grid.PerLine = Math.Max(0, m_otherLine);
                m_otherLine = oldLine;
            }
            grid.ArrangeSoon();
        }
        else if (Object.Get<Widget>() is { } widget)
        {
            (widget.Width, widget.Height) = SwapSize(widget.Width, widget.Height);
            (widget as Label)?.ShrinkAgain();
            Object.Parent?.Get<Arrangement>()?.ArrangeSoon();
        }
    }

    (float W, float H) SwapSize(float width, float height)
    {
        var size = new Vector2(m_other.X > 0 ? m_other.X : width, m_other.Y > 0 ? m_other.Y : height);
        m_other = new(m_other.X > 0 ? width : 0, m_other.Y > 0 ? height : 0);
        return (size.X, size.Y);
    }
}
