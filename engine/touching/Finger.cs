using Quorel.Engine.Widgets;

namespace Quorel.Engine.Touching;

/// <summary>When a finger that leaves counts as a click.</summary>
public enum ClickRule
{
    /// <summary>Whenever it leaves on the object on which it came down.</summary>
    Always,

    /// <summary>Only when it hardly moved.</summary>
    WhenStill,
    Never,
}

/// <summary>One finger, or the mouse, from its coming to its leaving.</summary>
public sealed class Finger
{
    public int Id { get; internal set; }

    /// <summary>In window pixels from the lower left.</summary>
    public Vector2 Place { get; internal set; }

    /// <summary>The way since the last frame.</summary>
    public Vector2 Way { get; internal set; }

    /// <summary>The way since it came down, forwards and backwards taken together.</summary>
    public Vector2 WholeWay { get; internal set; }

    /// <summary>The camera that sees what is touched.</summary>
    public Camera? Camera { get; internal set; }
    public SceneObject? Pressed { get; internal set; }

    /// <summary>What lies under it now.</summary>
    public SceneObject? Over { get; internal set; }
    public bool Dragging { get; internal set; }
    public ClickRule Click { get; set; }
    internal SceneObject? DragOver { get; set; }
    internal bool Down { get; set; }

    /// <summary>It taps on and on, and something else lies there now.</summary>
    internal bool IsHasty { get; set; }

    /// <summary>Its tap was meant for what lay there before, and does nothing.</summary>
    internal bool IsLate { get; set; }
}
