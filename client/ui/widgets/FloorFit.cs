namespace Quorel.Ui.Widgets;

/// <summary>
/// Fits a painted place in which somebody stands. Its ground stays at the window's lower edge, and the place grows
/// until it fills high windows.
/// </summary>
public sealed class FloorFit : WindowFit
{
    /// <summary>The height of the painted place that is seen above a window's lower edge, in units.</summary>
    const float PaintedHeight = 856;

    /// <summary>
    /// The width of the place that must be seen in every window, in units. It limits how much the place is enlarged in
    /// high windows, where more sky is seen instead.
    /// </summary>
    [Authored] public float m_width;

    /// <summary>How much of what lies below the ground is seen in upright windows, in units.</summary>
    [Authored] public float VisibleDepth { get; set; }

    /// <summary>
    /// The width of the painted place. In wider windows the place grows, so that nobody sees where the pictures end; 0
    /// when they go on without end.
    /// </summary>
    [Authored] public float PaintedWidth { get; set; }

    protected override void Fit(float width, float height)
    {
        float scaleToFillHeight = height / PaintedHeight, maxScale = width / Math.Max(1, m_width);
        float scale = Math.Max(1, Math.Min(scaleToFillHeight, maxScale));
        if (PaintedWidth > 0) scale = Math.Max(scale, width / PaintedWidth);
        float visibleDepthBelowGround = height > MinUprightHeight ? VisibleDepth : 0;
        Object.Scale = new(scale, scale, 1);
        float middleAboveWindowEdge = (UiRoot.DesignHeight / 2 + visibleDepthBelowGround) * scale;
        Object.Position = new(0, middleAboveWindowEdge - height / 2, Object.Position.Z);
    }
}
