namespace Quorel.Engine.Widgets;

/// <summary>Rectangles around the widgets of a tree.</summary>
public static class WidgetBounds
{
    /// <summary>
    /// Returns the rectangle around all widgets on an object and below, in the units of <paramref name="relativeTo"/>;
    /// null without widgets.
    /// </summary>
    /// <param name="onlyActive">Whether to leave out what is switched off below the object.</param>
    public static Area? Around(SceneObject thing, SceneObject relativeTo, bool onlyActive = true)
    {
        if (!relativeTo.TryInvertSceneMatrix(out var fromScene)) return null;
        Vector2 low = new(float.MaxValue), high = new(float.MinValue);
        IncludeWidgets(thing, fromScene, onlyActive, ref low, ref high);
        bool hasWidgets = low.X <= high.X;
        return hasWidgets ? Area.FromEdges(low.X, low.Y, high.X, high.Y) : null;
    }

    static void IncludeWidgets(
        SceneObject thing, in Matrix4x4 fromScene, bool onlyActive, ref Vector2 low, ref Vector2 high)
    {
        if (thing.Get<Widget>() is { } widget && (widget.Enabled || !onlyActive))
        {
            var corners = widget.Corners;
            Include(corners.LowerLeft, fromScene, ref low, ref high);
            Include(corners.UpperLeft, fromScene, ref low, ref high);
            Include(corners.UpperRight, fromScene, ref low, ref high);
            Include(corners.LowerRight, fromScene, ref low, ref high);
        }
        foreach (var child in thing.Children)
            if (!child.IsDiscarded && (child.Active || !onlyActive))
                IncludeWidgets(child, fromScene, onlyActive, ref low, ref high);

        static void Include(Vector3 corner, in Matrix4x4 fromScene, ref Vector2 low, ref Vector2 high)
        {
            var localPoint = Vector3.Transform(corner, fromScene);
            low = Vector2.Min(low, new(localPoint.X, localPoint.Y));
            high = Vector2.Max(high, new(localPoint.X, localPoint.Y));
        }
    }

    /// <summary>What an object itself covers, in its own units: its widget, its clipping panel, else a point.</summary>
    public static Area OwnArea(SceneObject thing) =>
        thing.Get<Widget>()?.Area ?? (thing.Get<Panel>() is { Clips: true } panel ? panel.FinalClip : default);
}
