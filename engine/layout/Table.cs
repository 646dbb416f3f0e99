using Quorel.Engine.Widgets;

namespace Quorel.Engine.Layout;

/// <summary>Puts children into columns and rows that are as wide and high as their largest child.</summary>
public sealed class Table : Arrangement
{
    /// <summary>The number of columns; 0 for one endless row.</summary>
    [Authored]
    public int Columns { get; set; }

    /// <summary>The room around each child, on each side.</summary>
    [Authored]
    public Vector2 Gap { get; set; }

    /// <summary>Whether rows follow each other upwards.</summary>
    [Authored]
    public bool Upwards { get; set; }

    /// <summary>The point of the whole table that lies at the object's place.</summary>
    [Authored]
    public Pivot Pivot { get; set; } = Pivot.UpperLeft;

    protected override void PlaceChildren(List<SceneObject> children)
    {
        int columns = Columns > 0 ? Columns : Math.Max(children.Count, 1),
            rows = (children.Count + columns - 1) / columns;
        var childAreas = new Area[children.Count];
        float[] widths = new float[columns], heights = new float[rows];
        for (int i = 0; i < children.Count; i++)
        {
            var childArea = childAreas[i] = WidgetBounds.Around(children[i], children[i], SkipsHidden) ?? default;
            var scale = children[i].Scale;
            var size = new Vector2(childArea.Width * scale.X, childArea.Height * scale.Y) + Gap * 2;
            widths[i % columns] = Math.Max(widths[i % columns], size.X);
            heights[i / columns] = Math.Max(heights[i / columns], size.Y);
        }
        var offset = Pivot.Fraction() * new Vector2(widths.Sum(), heights.Sum());
        float bottom = -offset.Y, top = heights.Sum() - offset.Y;
        float y = Upwards ? bottom : top;
        for (int row = 0, i = 0; row < rows; row++)
        {
            if (Upwards) y += heights[row];
            float x = -offset.X;
            for (int column = 0; column < columns && i < children.Count; column++, i++)
            {
                var child = children[i];
                float childX = x + Gap.X - childAreas[i].X * child.Scale.X;
                float childY = y - Gap.Y - childAreas[i].Top * child.Scale.Y;
                child.Position = new(childX, childY, child.Position.Z);
                x += widths[column];
            }
            if (!Upwards) y -= heights[row];
        }
    }
}
