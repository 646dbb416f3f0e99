namespace Quorel.Engine.Touching;

/// <summary>
/// Handlers for what fingers do to an object with a <see cref="TouchArea"/>. They are plain delegates: code reads them,
/// replaces them, adds to them, and may call them by itself, then without an object. A finger that went down on the
/// object is reported here until it leaves.
/// </summary>
public sealed class TouchEvents : Component
{
    public Action<SceneObject?>? Click { get; set; }
    public Action<SceneObject?>? DoubleClick { get; set; }

    /// <summary>Called with true when a finger goes down, with false when it leaves.</summary>
    public Action<SceneObject?, bool>? Press { get; set; }
    public Action<SceneObject?>? DragStart { get; set; }

    /// <summary>Called with the distance that the finger has moved since the last frame, in window pixels.</summary>
    public Action<SceneObject?, Vector2>? Drag { get; set; }
    public Action<SceneObject?>? DragEnd { get; set; }

    /// <summary>Called when another object, which a finger drags, comes over this one.</summary>
    public Action<SceneObject?, SceneObject?>? DragOver { get; set; }
    public Action<SceneObject?, SceneObject?>? DragOut { get; set; }
    public Action<SceneObject?, SceneObject?>? Drop { get; set; }
    public Action<SceneObject?, bool>? Hover { get; set; }
    public Action<SceneObject?, float>? Scroll { get; set; }
    public Action<SceneObject?, bool>? Select { get; set; }
    public Action<SceneObject?>? Submit { get; set; }
    public Action<SceneObject?, Key>? KeyDown { get; set; }

    /// <summary>Any value that whoever sets the handlers stores with them, to read it when they are called.</summary>
    public object? Tag { get; set; }

    public static TouchEvents Of(SceneObject thing) => thing.GetOrAdd<TouchEvents>();
    public static TouchEvents Of(Component component) => Of(component.Object);
}
