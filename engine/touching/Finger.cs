using Quorel.Engine.Widgets;

namespace Quorel.Engine.Touching;

/// <summary>When a finger that leaves counts as a click.</summary>
public enum ClickRule
{
    /// <summary>The touch is a click whenever the finger leaves on the object on which it came down.</summary>
    Always,

    /// <summary>The touch is a click only when the finger hardly moved.</summary>
    WhenStill,
    Never,
}

/// <summary>One finger, or the mouse, from when it touches the screen until it leaves.</summary>
public sealed class Finger
{
    public int Id { get; internal set; }

    /// <summary>The position in window pixels from the lower left.</summary>
    public Vector2 Position { get; internal set; }

    /// <summary>The distance that the finger has moved since the last frame, in window pixels.</summary>
    public Vector2 Delta { get; internal set; }

    /// <summary>The distance from where the finger came down to where it is now, in window pixels.</summary>
    public Vector2 TotalDelta { get; internal set; }

    /// <summary>The camera that shows the touched object.</summary>
    public Camera? Camera { get; internal set; }
    public SceneObject? PressedObject { get; internal set; }

    /// <summary>The object that lies under the finger now.</summary>
    public SceneObject? HoveredObject { get; internal set; }
    public bool IsDragging { get; internal set; }
    public ClickRule ClickRule { get; set; }
    internal SceneObject? DragTarget { get; set; }
    internal bool IsDown { get; set; }

    /// <summary>
    /// Whether this is one of several quick taps, and another object has appeared in that place since the last tap.
    /// </summary>
    internal bool IsTapTooSoon { get; set; }

    /// <summary>
    /// Whether the tap was meant for an object that lay in that place before. Such a tap does nothing.
    /// </summary>
    internal bool IsMeantForPreviousObject { get; set; }
}
