namespace Quorel.Engine.Touching;

/// <summary>The camera of a list, which takes the drags on the list's items.</summary>
public interface IDragged
{
    /// <summary>Whether drags and wheel turns arrive. Presses always do.</summary>
    bool TakesDrags { get; }

    /// <summary>Called with an item's forwarder when a finger went down on it, and with null when it left.</summary>
    void Press(DragForwarder? by);

    /// <summary>Called with the finger's way in window pixels.</summary>
    void Drag(Vector2 way);
    void Scroll(float way);
}

/// <summary>Sits on a list's items and hands what fingers do there to the list.</summary>
public sealed class DragForwarder : Component, ITouchReceiver
{
    public IDragged? Target { get; set; }

    /// <summary>Whether drags of the present touch are held back. The finger's release clears this.</summary>
    public bool NoDrag { get; set; }

    bool m_down;

    // The list must hear that the finger left even when this component was switched off under it. That happens to the
    // small form of an item that grows.
    public void OnPress(bool down)
    {
        if (!down) NoDrag = false;
        bool tells = down ? IsActive : m_down || IsActive;
        m_down = down && tells;
        if (tells) Target?.Press(down ? this : null);
    }

    public void OnDrag(Vector2 way)
    {
        if (IsActive && !NoDrag && Target is { TakesDrags: true }) Target.Drag(way);
    }

    public void OnScroll(float way)
    {
        if (IsActive && Target is { TakesDrags: true }) Target.Scroll(way);
    }
}
