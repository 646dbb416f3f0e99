using Quorel.Engine.Widgets;

namespace Quorel.Engine.Layout;

/// <summary>The anchor of one side of a widget to an edge of another object.</summary>
/// <param name="To">The object to whose widget, panel or screen the side keeps; null leaves the side free.</param>
/// <param name="Share">Where on that object: 0 at its left or lower edge, 1 at its right or upper edge.</param>
/// <param name="Offset">The distance from there in UI units.</param>
public readonly record struct EdgeAnchor(SceneObject? To, float Share, float Offset)
{
    /// <summary>
    /// Returns an anchor to an object without a size, such as a place at an edge of the window. The offset counts to
    /// the right or up.
    /// </summary>
    public static EdgeAnchor ToPoint(SceneObject? point, float offset = 0) => new(point, Share: 0, offset);

    public static EdgeAnchor ToLowerEdge(SceneObject? widget, float offset = 0) => new(widget, Share: 0, offset);
    public static EdgeAnchor ToUpperEdge(SceneObject? widget, float offset = 0) => new(widget, Share: 1, offset);
    internal bool IsAnchored() => To.IsLive();
}

/// <summary>
/// Anchors the sides of a widget to the edges of other objects, so that it follows them in place and size.
/// </summary>
public sealed class EdgeAnchors : Component
{
    Widget? m_widget;
    bool m_isPlaced;

    [Authored] public EdgeAnchor Left { get; set; }
    [Authored] public EdgeAnchor Right { get; set; }
    [Authored] public EdgeAnchor Top { get; set; }
    [Authored] public EdgeAnchor Bottom { get; set; }

    /// <summary>
    /// Whether the widget follows in every frame, and not only when it is shown and when the window changes.
    /// </summary>
    [Authored]
    public bool Always { get; set; }

    protected override void Shown()
    {
        m_isPlaced = false;
        Canvas.Current.Resized += PlaceAgain;
    }

    protected override void Hidden() => Canvas.Current.Resized -= PlaceAgain;

    void PlaceAgain() => m_isPlaced = false;

    /// <summary>
    /// Places the widget now and again later in the frame, because the objects that it follows may begin after it.
    /// </summary>
    protected override void Begin()
    {
        Follow();
        m_isPlaced = false;
    }

    protected override void AfterTick(float step)
    {
        if (Always || !m_isPlaced) Follow();
    }

    public void Follow()
    {
        m_isPlaced = true;
        m_widget ??= Object.Get<Widget>();
        if (m_widget == null) return;
        var ownArea = m_widget.Area;
        var place = Object.Position;
        float left = ownArea.X + place.X, right = ownArea.Right + place.X;
        float bottom = ownArea.Y + place.Y, top = ownArea.Top + place.Y;
        bool areLeftAndRightAnchored = Left.IsAnchored() && Right.IsAnchored();
        bool areTopAndBottomAnchored = Bottom.IsAnchored() && Top.IsAnchored();
        if (FindTargetOfEdge(Left, isHorizontal: true) is { } newLeft)
            MoveEdge(ref left, newLeft, ref right, areLeftAndRightAnchored);
        if (FindTargetOfEdge(Right, isHorizontal: true) is { } newRight)
            MoveEdge(ref right, newRight, ref left, areLeftAndRightAnchored);
        if (FindTargetOfEdge(Bottom, isHorizontal: false) is { } newBottom)
            MoveEdge(ref bottom, newBottom, ref top, areTopAndBottomAnchored);
        if (FindTargetOfEdge(Top, isHorizontal: false) is { } newTop)
            MoveEdge(ref top, newTop, ref bottom, areTopAndBottomAnchored);
        m_widget.Width = Math.Max(0, right - left);
        m_widget.Height = Math.Max(0, top - bottom);
        ownArea = m_widget.Area; // in the new size
        Object.Position = new(left - ownArea.X, bottom - ownArea.Y, place.Z);
    }

    /// <summary>Moves an edge to its target. The opposite edge moves along, unless both are anchored.</summary>
    static void MoveEdge(ref float edge, float target, ref float oppositeEdge, bool areBothEdgesAnchored)
    {
        if (!areBothEdgesAnchored) oppositeEdge += target - edge;
        edge = target;
    }

    /// <summary>Returns the place of an edge in the units of this object's parent; null for a free side.</summary>
    float? FindTargetOfEdge(EdgeAnchor anchor, bool isHorizontal)
    {
        if (anchor.To.LiveOrNull() is not { } otherObject || Object.Parent is not { } parent) return null;
        var area = WidgetBounds.OwnArea(otherObject);
        float x = isHorizontal ? area.X + area.Width * anchor.Share : area.X;
        float y = isHorizontal ? area.Y : area.Y + area.Height * anchor.Share;
        var position = parent.FromScenePoint(otherObject.ToScenePoint(new(x, y, 0)));
        return (isHorizontal ? position.X : position.Y) + anchor.Offset;
    }
}
