namespace Quorel.Engine.Touching;

/// <summary>The camera of a list, which takes the drags on the list's items.</summary>
public interface IDragged
{
    /// <summary>Whether drags and wheel turns arrive. Presses always do.</summary>
    bool TakesDrags { get; }

    /// <summary>
    /// Called with an item's forwarder when a finger goes down on that item, and with null when the finger leaves.
    /// </summary>
    void Press(DragForwarder? forwarder);

    /// <summary>Called with the distance that the finger has moved since the last frame, in window pixels.</summary>
    void Drag(Vector2 delta);
    void Scroll(float delta);
}

/// <summary>Sits on a list's items and hands what fingers do there to the list.</summary>
public sealed class DragForwarder : Component, ITouchReceiver
{
    public IDragged? Target { get; set; }

    /// <summary>Whether drags of the present touch are held back. The finger's release clears this.</summary>
    public bool IsDragBlocked { get; set; }

    bool m_isPressed;

    // A list that has heard of the press must also hear that the finger left, even when this component was switched off
    // in between.
    public void OnPress(bool isDown)
    {
        if (!isDown) IsDragBlocked = false;
        bool mustTellTarget = isDown ? IsActive : m_isPressed || IsActive;
        m_isPressed = isDown && mustTellTarget;
        if (mustTellTarget) Target?.Press(isDown ? this : null);
    }

    public void OnDrag(Vector2 delta)
    {
        if (IsActive && !IsDragBlocked && Target is { TakesDrags: true }) Target.Drag(delta);
    }

    public void OnScroll(float delta)
    {
        if (IsActive && Target is { TakesDrags: true }) Target.Scroll(delta);
    }
}
