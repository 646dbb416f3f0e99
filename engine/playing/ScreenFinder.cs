using Quorel.Engine.Touching;
using Quorel.Engine.Widgets;

namespace Quorel.Engine.Playing;

/// <summary>Finds things by the names of their objects, and tells where in the window they are seen.</summary>
public static class ScreenFinder
{
    /// <param name="path">"Name", or "Parent/Name" where the first has to lie somewhere above the second.</param>
    public static List<SceneObject> FindByPath(string path)
    {
        var names = path.Split('/');
        var found = new List<SceneObject>();
        Search(Scene.Current.Root, 0);
        return found;

        void Search(SceneObject at, int matched)
        {
            if (!at.ActiveInScene || at.IsDiscarded) return;
            if (at.Name == names[^1] && matched >= names.Length - 1) found.Add(at);
            if (matched < names.Length - 1 && at.Name == names[matched]) matched++;
            foreach (var child in at.Children) Search(child, matched);
        }
    }

    /// <summary>
    /// Returns where a thing is seen, in window pixels: the middle of its touch area, or else of what it draws.
    /// </summary>
    public static Vector2? FindOnScreen(SceneObject thing)
    {
        if (thing.FindFirst<TouchArea>() is { IsActive: true } area)
        {
            area.FitToWidget();
            return FindOnScreen(area.Object, area.Object.ToScenePoint(area.Centre));
        }
        return FindOnScreen(thing,
            thing.FindFirst<Widget>() is { IsActive: true } widget ? MiddleOf(widget) : thing.ScenePosition);
    }

    /// <summary>
    /// Returns the lower left and the upper right of a thing in window pixels: of its touch area, or else of what it
    /// draws.
    /// </summary>
    public static (Vector2 Low, Vector2 High)? BoxOf(SceneObject thing)
    {
        if (thing.FindFirst<TouchArea>() is { IsActive: true } area)
        {
            area.FitToWidget();
            return Box(area.Object.ToScenePoint(area.Centre - area.Extent / 2),
                area.Object.ToScenePoint(area.Centre + area.Extent / 2));
        }
        if (thing.FindFirst<Widget>() is not { IsActive: true } widget) return null;
        var corners = widget.Corners;
        return Box(corners.LowerLeft, corners.UpperRight);

        (Vector2, Vector2)? Box(Vector3 one, Vector3 other)
        {
            if (CameraOf(thing, (one + other) / 2) is not { } camera) return null;
            Vector3 from = camera.SceneToScreen(one), to = camera.SceneToScreen(other);
            return (new(MathF.Min(from.X, to.X), MathF.Min(from.Y, to.Y)),
                new(MathF.Max(from.X, to.X), MathF.Max(from.Y, to.Y)));
        }
    }

    /// <summary>
    /// Returns where a point of a thing is seen in the window: through the front camera that shows it, where no panel
    /// cuts it off.
    /// </summary>
    public static Vector2? FindOnScreen(SceneObject thing, Vector3 point) =>
        CameraOf(thing, point)?.SceneToScreen(point) is { } place ? new(place.X, place.Y) : null;

    /// <summary>Returns the camera through which a point of a thing is seen. Lists have cameras of their own.</summary>
    public static Camera? CameraOf(SceneObject thing, Vector3 point)
    {
        // Lists give a size of 0 to rows that they don't need.
        if (thing.SceneScale.X == 0 || (thing.FindAbove<Panel>() is { } panel && !panel.ShowsPoint(point))) return null;
        var cameras = Canvas.Current.Cameras;
        for (int i = cameras.Count - 1; i >= 0; i--)
        {
            if (!cameras[i].DrawsLayer(thing.Layer)) continue;
            var place = cameras[i].SceneToScreen(point);
            if (cameras[i].PixelArea.Contains(new(place.X, place.Y))) return cameras[i];
        }
        return null;
    }

    internal static Vector3 MiddleOf(Widget widget)
    {
        var corners = widget.Corners;
        return (corners.LowerLeft + corners.UpperRight) / 2;
    }
}
