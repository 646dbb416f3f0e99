using Quorel.Engine.Widgets;

namespace Quorel.Engine.Playing;

/// <summary>A widget that is seen, and where: in pixels of the window from the lower left.</summary>
/// <param name="Order">A widget with a higher order is drawn later, and so hides the others.</param>
readonly record struct DrawnWidget(Widget Widget, Camera Camera, Area Place,
    (int CameraIndex, int PanelDepth, int PanelSerial, int WidgetIndex) Order)
{
    /// <summary>The alpha from which something is seen at all, and from which it hides what lies behind.</summary>
    public const byte MinVisibleAlpha = 25, MinHidingAlpha = 200;

    /// <summary>
    /// Returns where a widget is seen, through the front camera that shows it; null when it isn't seen.
    /// </summary>
    public static DrawnWidget? Find(Widget widget)
    {
        if (widget.QuadCapacity == 0 || widget.Tint.A * (widget.OpacityAbove?.Total ?? 1) < MinVisibleAlpha)
            return null;
        var cameras = Canvas.Current.Cameras;
        for (int i = cameras.Count - 1; i >= 0; i--)
        {
            if (cameras[i].Target != null || !cameras[i].DrawsLayer(widget.Object.Layer)) continue;
            var visibleArea = FindPlace(widget, cameras[i]).Intersect(FindVisiblePart(widget, cameras[i]));
            if (visibleArea is not { Width: > 0, Height: > 0 }) continue;
            var drawingOrder = (i, widget.Panel?.Depth ?? int.MinValue, widget.Panel?.Serial ?? 0, widget.Index);
            return new(widget, cameras[i], visibleArea, drawingOrder);
        }
        return null;
    }

    public bool LiesOver(DrawnWidget other) => Order.CompareTo(other.Order) > 0;

    /// <summary>Whether nothing can be seen through the widget at a pixel.</summary>
    public bool Hides(Vector2 pixel) => ColourAt(pixel) is { A: > MinHidingAlpha };

    /// <summary>Returns the colour at a pixel; null where it isn't known.</summary>
    public Colour? ColourAt(Vector2 pixel)
    {
        if (!Place.Contains(pixel)) return Colour.Clear;
        if (Widget is not Sprite sprite) return null;
        var localPoint = sprite.Object.FromScenePoint(Camera.ScreenToScene(new(pixel, 0)));
        var colour = SpriteArt.ColourAt(sprite, new(localPoint.X, localPoint.Y));
        float opacityAbove = sprite.OpacityAbove?.Total ?? 1;
        return colour?.WithAlpha(colour.Value.A / 255f * opacityAbove);
    }

    /// <summary>Returns where the whole widget would be seen if nothing cut it off.</summary>
    public static Area FindPlace(Widget widget, Camera camera)
    {
        var corners = widget.Corners;
        return Enclose([GetPixelArea(camera, corners.LowerLeft, corners.UpperRight),
            GetPixelArea(camera, corners.UpperLeft, corners.LowerRight)]);
    }

    /// <summary>Returns the part of the window in which the camera and the panels let a widget be seen.</summary>
    public static Area FindVisiblePart(Widget widget, Camera camera)
    {
        var view = camera.PixelArea;
        return widget.Panel?.ClipFor(camera) is { } clip ? view.Intersect(clip.Area.Moved(new(view.X, view.Y))) : view;
    }

    public static Area GetPixelArea(Camera camera, Vector3 corner, Vector3 opposite)
    {
        Vector3 firstPixel = camera.SceneToScreen(corner), secondPixel = camera.SceneToScreen(opposite);
        Vector3 low = Vector3.Min(firstPixel, secondPixel), high = Vector3.Max(firstPixel, secondPixel);
        return Area.FromEdges(low.X, low.Y, high.X, high.Y);
    }

    public static Area Enclose(IEnumerable<Area> areas) =>
        areas.Aggregate(static (a, b) => Area.FromEdges(Math.Min(a.X, b.X), Math.Min(a.Y, b.Y),
            Math.Max(a.Right, b.Right), Math.Max(a.Top, b.Top)));
}
