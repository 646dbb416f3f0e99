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
        var foundObjects = new List<SceneObject>();
        Search(Scene.Current.Root, matchedCount: 0);
        return foundObjects;

        void Search(SceneObject thing, int matchedCount)
        {
            if (!thing.ActiveInScene || thing.IsDiscarded) return;
            if (thing.Name == names[^1] && matchedCount >= names.Length - 1) foundObjects.Add(thing);
            if (matchedCount < names.Length - 1 && thing.Name == names[matchedCount]) matchedCount++;
            foreach (var child in thing.Children) Search(child, matchedCount);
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
            return ToPixelBox(area.Object.ToScenePoint(area.Centre - area.Extent / 2),
                area.Object.ToScenePoint(area.Centre + area.Extent / 2));
        }
        if (thing.FindFirst<Widget>() is not { IsActive: true } widget) return null;
        var corners = widget.Corners;
        return ToPixelBox(corners.LowerLeft, corners.UpperRight);

        (Vector2, Vector2)? ToPixelBox(Vector3 corner, Vector3 oppositeCorner)
        {
            if (CameraOf(thing, (corner + oppositeCorner) / 2) is not { } camera) return null;
            Vector3 firstPixel = camera.SceneToScreen(corner), secondPixel = camera.SceneToScreen(oppositeCorner);
            Vector3 low = Vector3.Min(firstPixel, secondPixel), high = Vector3.Max(firstPixel, secondPixel);
            return (new(low.X, low.Y), new(high.X, high.Y));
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
        // A list hides rows that it doesn't need by giving them a size of 0.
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

    /// <summary>
    /// Returns the names of an object and of those above it. The rows of a list all become "*", because they are alike.
    /// </summary>
    internal static string DescribePath(SceneObject thing)
    {
        const int maxNames = 6;
        string path = thing.Name;
        for (int i = 1; i < maxNames && thing.Parent is { } parent; i++, thing = parent)
        {
            bool isListRow = int.TryParse(parent.Name, out _);
            path = $"{(isListRow ? "*" : parent.Name)}/{path}";
        }
        return path;
    }

    internal static Vector3 MiddleOf(Widget widget)
    {
        var corners = widget.Corners;
        return (corners.LowerLeft + corners.UpperRight) / 2;
    }
}
