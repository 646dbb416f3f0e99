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

    /// <summary>Where a ray of the scene first meets the box, as a part of the ray; null when it passes by.</summary>
    internal float? Hit(Vector3 rayStart, Vector3 rayEnd)
    {
        FitToWidget();
        if (!Object.TryInvertSceneMatrix(out var fromScene)) return null;
        var start = Vector3.Transform(rayStart, fromScene);
        var direction = Vector3.Transform(rayEnd, fromScene) - start;
        float rayShareAtEntry = 0, rayShareAtExit = 1;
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
            rayShareAtEntry = Math.Max(rayShareAtEntry, Math.Min(rayShareAtLowSide, rayShareAtHighSide));
            rayShareAtExit = Math.Min(rayShareAtExit, Math.Max(rayShareAtLowSide, rayShareAtHighSide));
        }
        return rayShareAtEntry <= rayShareAtExit ? rayShareAtEntry : null;
    }
}
