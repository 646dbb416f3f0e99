/*
 * Turns the calls of ITouchReceiver into protected virtual methods, so that a subclass overrides
 * only the reactions it needs. The interface is implemented explicitly, which keeps its entry
 * points off the class's own public surface; each forwards to a lower-case method whose body here
 * is empty. The touch position and camera aren't stored but read from the finger that TouchSystem
 * currently holds.
 */
namespace Quorel.Ui.Core;

public enum TouchScriptTapType { Tap, FlickUp, FlickDown, FlickLeft, FlickRight }

/// <summary>The base of scene objects that react to touches.</summary>
public abstract class TouchScript : Component, ITouchReceiver
{
    [Authored] public TouchScriptTapType type;
    protected Vector2 m_touchPoint;

    /// <summary>The place of the current touch, in window pixels.</summary>
    protected static Vector2 m_currentTouchPos => TouchSystem.Instance.CurrentFinger.Position;
    protected static Camera? m_camera => TouchSystem.Instance.CurrentFinger.Camera;

    protected virtual void onClick() { }
    protected virtual void onDoubleClick() { }
    protected virtual void onHover(bool isOver) { }
    protected virtual void onPress(bool isDown) { }
    protected virtual void onDragStart() { }
    protected virtual void onDragOver(SceneObject draggedObject) { }
    protected virtual void onDragOut() { }
    protected virtual void onDrag(Vector2 delta) { }
    protected virtual void onDragEnd() { }
    protected virtual void onSubmit() { }
    protected virtual void onSelect(bool selected) { }
    protected virtual void onScroll(float delta) { }
    protected virtual void onDrop(SceneObject droppedObject) { }
    protected virtual void onKey(Key key) { }

    void ITouchReceiver.OnClick() => onClick();
    void ITouchReceiver.OnDoubleClick() => onDoubleClick();
    void ITouchReceiver.OnHover(bool isOver) => onHover(isOver);
    void ITouchReceiver.OnPress(bool isDown) => onPress(isDown);
    void ITouchReceiver.OnDragStart() => onDragStart();
    void ITouchReceiver.OnDragOver(SceneObject draggedObject) => onDragOver(draggedObject);
    /// <summary>
    /// The dragged object isn't passed on, so an override of onDragOut can't tell which object
    /// left, unlike one of onDragOver.
    /// </summary>
    void ITouchReceiver.OnDragOut(SceneObject draggedObject) => onDragOut();
    void ITouchReceiver.OnDrag(Vector2 movement) => onDrag(movement);
    void ITouchReceiver.OnDragEnd() => onDragEnd();
    void ITouchReceiver.OnSubmit() => onSubmit();
    void ITouchReceiver.OnSelect(bool selected) => onSelect(selected);
    void ITouchReceiver.OnScroll(float distance) => onScroll(distance);
    void ITouchReceiver.OnDrop(SceneObject draggedObject) => onDrop(draggedObject);
    void ITouchReceiver.OnKey(Key key) => onKey(key);
}
