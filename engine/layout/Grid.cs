using Quorel.Engine.Widgets;

namespace Quorel.Engine.Layout;

/// <summary>Puts children into cells of one size, in rows from the top left, or in columns.</summary>
public sealed class Grid : Arrangement
{
    [Authored] public float CellWidth { get; set; } = 200;
    [Authored] public float CellHeight { get; set; } = 200;

    /// <summary>Cells in a row (or column) before the next begins; 0 for one endless line.</summary>
    [Authored]
    public int PerLine { get; set; }

    /// <summary>Whether the children fill one column after another, and not one row after another.</summary>
    [Authored]
    public bool ByColumn { get; set; }

    /// <summary>The point of the whole grid that lies at the object's place.</summary>
    [Authored]
    public Pivot Pivot { get; set; } = Pivot.UpperLeft;

    protected override void PlaceChildren(List<SceneObject> children)
    {
        int perLine = PerLine > 0 ? PerLine : Math.Max(children.Count, 1);
        int lineCount = (children.Count + perLine - 1) / perLine, longestLineLength = Math.Min(perLine, children.Count);
        var (columns, rows) = ByColumn ? (lineCount, longestLineLength) : (longestLineLength, lineCount);
        // The pivot names a point of the box around the cells' places, so a single child always lies at the origin.
        var offset = Pivot.Fraction() * new Vector2((columns - 1) * CellWidth, (rows - 1) * CellHeight);
        for (int i = 0; i < children.Count; i++)
        {
            var (column, row) = ByColumn ? (i / perLine, i % perLine) : (i % perLine, i / perLine);
            float x = column * CellWidth - offset.X;
            float topY = (rows - 1) * CellHeight - offset.Y;
            float y = -row * CellHeight + topY;
            children[i].Position = new(x, y, children[i].Position.Z);
        }
    }
}
