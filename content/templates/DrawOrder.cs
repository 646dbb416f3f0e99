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
        var placedItems = new List<Item>();
        foreach (var item in root.FindAll<Widget>().Select(Measure).OrderBy(static item => item.Widget.Depth))
        {
            int depth = item.Widget.Depth;
            foreach (var placedItem in placedItems)
            {
                if (placedItem.Panel != item.Panel) continue;
                if (placedItem.SceneArea.Intersect(item.SceneArea) is not { Width: > 0, Height: > 0 }) continue;
                bool canShareDepth = LiesBehind(placedItem.Widget, item.Widget);
                depth = Math.Max(depth, placedItem.Widget.Depth + (canShareDepth ? 0 : 1));
            }
            item.Widget.Depth = depth;
            placedItems.Add(item);
        }
    }

    /// <summary>
    /// Whether a widget is drawn behind another one of the same depth. Sprites are drawn before pictures and pictures
    /// before letters; sprites of one atlas in their order.
    /// </summary>
    static bool LiesBehind(Widget backWidget, Widget frontWidget) => frontWidget switch
    {
        _ when backWidget.Material != null || frontWidget.Material != null => false,
        Label => true,
        Sprite sprite => backWidget is Sprite backSprite && backSprite.Atlas == sprite.Atlas,
        _ => backWidget is Sprite,
    };

    static Item Measure(Widget widget)
    {
        var area = widget.Area;
        if (widget is Sprite { Record.Pad: var pad, Atlas.PixelsPerUnit: var scale })
            area = Area.FromEdges(area.X - pad.Left / scale, area.Y - pad.Bottom / scale,
                area.Right + pad.Right / scale, area.Top + pad.Top / scale);
        if (widget is Label && area.Width < MinLabelWidth)
        {
            float widening = MinLabelWidth - area.Width;
            area = new(area.X - widening / 2, area.Y, MinLabelWidth, Math.Max(area.Height, 20));
        }
        Vector2 minCorner = new(float.MaxValue), maxCorner = new(float.MinValue);
        foreach (var corner in (ReadOnlySpan<Vector2>)[new(area.X, area.Y), new(area.Right, area.Y),
            new(area.X, area.Top), new(area.Right, area.Top)])
        {
            var point = widget.Object.ToScenePoint(new(corner, 0));
            minCorner = Vector2.Min(minCorner, new(point.X, point.Y));
            maxCorner = Vector2.Max(maxCorner, new(point.X, point.Y));
        }
        var sceneArea = Area.FromEdges(minCorner.X, minCorner.Y, maxCorner.X, maxCorner.Y);
        return new(widget, widget.Object.FindAbove<Panel>(), sceneArea);
    }
}
