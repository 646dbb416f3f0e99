using Quorel.Engine.Widgets;

namespace Quorel.Engine.Touching;

/// <summary>When a finger that leaves counts as a click.</summary>
public enum ClickRule
{
    /// <summary>Whenever the finger leaves on the object on which it came down.</summary>
    Always,

    /// <summary>Only when the finger hardly moved.</summary>
    WhenStill,
    Never,
}

/// <summary>One finger, or the mouse, from its coming to its leaving.</summary>
public sealed class Finger
{
    public int Id { get; internal set; }

    /// <summary>The position in window pixels from the lower left.</summary>
    public Vector2 Place { get; internal set; }

    /// <summary>The way since the last frame.</summary>
    public Vector2 Way { get; internal set; }

    /// <summary>The way from where the finger came down to where it is now.</summary>
    public Vector2 WholeWay { get; internal set; }

    /// <summary>The camera that shows the touched object.</summary>
    public Camera? Camera { get; internal set; }
    public SceneObject? Pressed { get; internal set; }

    /// <summary>The object that lies under the finger now.</summary>
    public SceneObject? Over { get; internal set; }
    public bool Dragging { get; internal set; }
    public ClickRule Click { get; set; }
    internal SceneObject? DragOver { get; set; }
    internal bool Down { get; set; }

    /// <summary>Whether this is one of several quick taps, and another object lies there since the last one.</summary>
    internal bool IsHasty { get; set; }

    /// <summary>Whether the tap was meant for the object that lay there before. Such a tap does nothing.</summary>
    internal bool IsLate { get; set; }
}
