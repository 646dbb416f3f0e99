using Quorel.Engine.Widgets;

namespace Quorel.Engine.Touching;

/// <summary>
/// The box in which an object feels fingers, in the object's own units. Its depth decides what covers what for the back
/// key.
/// </summary>
public sealed class TouchArea : Component
{
    Widget? m_widget;

    [Authored] public Vector3 Centre { get; set; }
    [Authored] public Vector3 Extent { get; set; }

    /// <summary>Takes centre, width and height from the widget on the same object, whenever it is touched.</summary>
    [Authored]
    public bool FitsWidget { get; set; }

    protected override void Shown() => TouchSystem.Instance.Add(this);
    protected override void Hidden() => TouchSystem.Instance.Remove(this);

    /// <summary>Brings the box up to date with the widget.</summary>
    public void FitToWidget()
    {
        if (!FitsWidget || (m_widget ??= Object.Get<Widget>()) is not { } widget) return;
        var middle = widget.Area.Centre;
        Centre = new(middle.X, middle.Y, Centre.Z);
        Extent = new(widget.Width, widget.Height, Extent.Z);
    }

    /// <summary>Returns the point of the scene where a ray first meets the box; null when the ray passes by.</summary>
    internal Vector3? Hit(Vector3 rayStart, Vector3 rayEnd)
    {
        FitToWidget();
        if (!Object.TryInvertSceneMatrix(out var fromScene)) return null;
        var start = Vector3.Transform(rayStart, fromScene);
        var direction = Vector3.Transform(rayEnd, fromScene) - start;
        float rayShareAtEntry = 0, rayShareAtExit = 1;
        (int Axis, float Place)? entrySide = null;
        for (int axis = 0; axis < 3; axis++)
        {
            float low = Centre[axis] - Extent[axis] / 2, high = Centre[axis] + Extent[axis] / 2;
            bool isParallel = MathF.Abs(direction[axis]) < 1e-12f;
            if (isParallel)
            {
                if (start[axis] < low || start[axis] > high) return null;
                continue;
            }
            float rayShareAtLowSide = (low - start[axis]) / direction[axis];
            float rayShareAtHighSide = (high - start[axis]) / direction[axis];
            bool entersAtLowSide = rayShareAtLowSide < rayShareAtHighSide;
            float rayShareAtNearSide = entersAtLowSide ? rayShareAtLowSide : rayShareAtHighSide;
            if (rayShareAtNearSide > rayShareAtEntry)
                (rayShareAtEntry, entrySide) = (rayShareAtNearSide, (axis, entersAtLowSide ? low : high));
            rayShareAtExit = Math.Min(rayShareAtExit, entersAtLowSide ? rayShareAtHighSide : rayShareAtLowSide);
        }
        if (rayShareAtEntry > rayShareAtExit) return null;
        var entryPoint = start + direction * rayShareAtEntry;
        // Shares of a long ray are too coarse to tell which of two boxes it meets first. The box's side is exact.
        if (entrySide is { } side) entryPoint[side.Axis] = side.Place;
        Matrix4x4.Invert(fromScene, out var toScene);
        return Vector3.Transform(entryPoint, toScene);
    }
}
