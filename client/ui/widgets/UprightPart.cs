namespace Quorel.Ui.Widgets;

/// <summary>Has another place and another size in upright windows. A grid has other cells.</summary>
public sealed class UprightPart : WindowFit
{
    /// <summary>From its usual place.</summary>
    [Authored] public Vector2 m_way;

    /// <summary>On a stage in depth: so much nearer to who looks at it.</summary>
    [Authored] public float m_nearer;

    /// <summary>How much larger it is.</summary>
    [Authored] public float m_size = 1;

    /// <summary>The width and height that it has in windows of the other kind; 0 where that is the same.</summary>
    [Authored] public Vector2 m_other;

    const int AllInOne = -1;

    /// <summary>As <see cref="m_other"/>, of a grid's cells in a line.</summary>
    [Authored] public int m_otherLine;

    /// <summary>It stands in its upright place, and so do copies of it.</summary>
    [Authored] public bool m_isThere;

    /// <summary>For whoever learns only later how far its other place is.</summary>
    public void SetWay(Vector2 way)
    {
        if (m_isThere) Object.Place += new Vector3(way - m_way, 0);
        m_way = way;
    }

    protected override void Fit(float width, float height)
    {
        if (height > Upright == m_isThere) return;
        m_isThere = !m_isThere;
        if (m_way != default || m_nearer != 0) Object.Place += new Vector3(m_way, -m_nearer) * (m_isThere ? 1 : -1);
        if (m_size != 1) Object.Size *= new Vector3(new Vector2(m_isThere ? m_size : 1 / m_size), 1);
        if (m_other == default && m_otherLine == 0) return;
        if (Object.Get<Grid>() is { } grid)
        {
            (grid.CellWidth, grid.CellHeight) = Change(grid.CellWidth, grid.CellHeight);
            if (m_otherLine != 0)
                (grid.PerLine, m_otherLine) =
                    (Math.Max(0, m_otherLine), grid.PerLine > 0 ? grid.PerLine : AllInOne);
            grid.ArrangeSoon();
        }
        else if (Object.Get<Widget>() is { } widget)
        {
            (widget.Width, widget.Height) = Change(widget.Width, widget.Height);
            (widget as Label)?.ShrinkAgain();
            Object.Parent?.Get<Arrangement>()?.ArrangeSoon();
        }
    }

    (float W, float H) Change(float width, float height)
    {
        var size = new Vector2(m_other.X > 0 ? m_other.X : width, m_other.Y > 0 ? m_other.Y : height);
        m_other = new(m_other.X > 0 ? width : 0, m_other.Y > 0 ? height : 0);
        return (size.X, size.Y);
    }
}
