using System.Numerics;
using Quorel.Engine.Drawing;
using Quorel.Engine.Scenes;
using Quorel.Engine.Widgets;

namespace Quorel.Content.Templates;

/// <summary>
/// Gives widgets their depths: a later widget lies in front of what it covers. Widgets that don't touch each other
/// share a depth, and so a draw call. A depth that a widget has already is the least that it gets.
/// </summary>
static class DrawOrder
{
    /// <summary>The least width with which a label counts, since labels grow with their text.</summary>
    const float MinLabelWidth = 120;

    sealed record Item(Widget Widget, Panel? Panel, Area SceneArea);

    public static void Apply(SceneObject root)
    {
        var placed = new List<Item>();
        foreach (var item in root.FindAll<Widget>().Select(Measure).OrderBy(static item => item.Widget.Depth))
        {
            int depth = item.Widget.Depth;
            foreach (var behind in placed)
                if (behind.Panel == item.Panel && behind.SceneArea.Intersect(item.SceneArea)
                    is { Width: > 0, Height: > 0 })
                    depth = Math.Max(depth, behind.Widget.Depth + (LiesBehind(behind.Widget, item.Widget) ? 0 : 1));
            item.Widget.Depth = depth;
            placed.Add(item);
        }
    }

    /// <summary>
    /// Whether a widget is drawn behind another one of the same depth. Sprites are drawn before pictures and pictures
    /// before letters; sprites of one atlas in their order.
    /// </summary>
    static bool LiesBehind(Widget back, Widget front) => front switch
    {
        _ when back.Material != null || front.Material != null => false,
        Label => true,
        Sprite sprite => back is Sprite other && other.Atlas == sprite.Atlas,
        _ => back is Sprite,
    };

    static Item Measure(Widget widget)
    {
        var area = widget.Area;
        if (widget is Sprite { Record.Pad: var pad, Atlas.PixelsPerUnit: var scale })
            area = Area.FromEdges(area.X - pad.Left / scale, area.Y - pad.Bottom / scale,
                area.Right + pad.Right / scale, area.Top + pad.Top / scale);
        if (widget is Label && area.Width < MinLabelWidth)
            area = new(area.X - (MinLabelWidth - area.Width) / 2, area.Y, MinLabelWidth, Math.Max(area.Height, 20));
        Vector2 low = new(float.MaxValue), high = new(float.MinValue);
        foreach (var corner in (ReadOnlySpan<Vector2>)[new(area.X, area.Y), new(area.Right, area.Y),
            new(area.X, area.Top), new(area.Right, area.Top)])
        {
            var point = widget.Object.ToScenePoint(new(corner, 0));
            low = Vector2.Min(low, new(point.X, point.Y));
            high = Vector2.Max(high, new(point.X, point.Y));
        }
        return new(widget, widget.Object.FindAbove<Panel>(), Area.FromEdges(low.X, low.Y, high.X, high.Y));
    }
}
