namespace Quorel.Engine.Touching;

/// <summary>What a list's camera does with the fingers on its items.</summary>
public interface IDragged
{
    /// <summary>False drops drags and wheel turns, not presses.</summary>
    bool TakesDrags { get; }

    /// <summary>With the forwarder when a finger went down on it, with null when it left.</summary>
    void Press(DragForwarder? by);

    /// <summary>The way in window pixels.</summary>
    void Drag(Vector2 way);
    void Scroll(float way);
}

/// <summary>Sits on a list's items and hands what fingers do there to the list.</summary>
public sealed class DragForwarder : Component, ITouchReceiver
{
    public IDragged? Target { get; set; }

    /// <summary>Keeps this touch's drags back; the release clears it.</summary>
    public bool NoDrag { get; set; }

    bool m_down;

    // The list must hear that the finger left also when this went off under it, as the small form of an item does that
    // grows.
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
