namespace Quorel.Engine.Touching;

/// <summary>
/// A component that hears the touches of its object directly, beside the handlers in <see cref="TouchEvents"/>.
/// </summary>
public interface ITouchReceiver
{
    void OnClick() { }
    void OnDoubleClick() { }
    void OnPress(bool isDown) { }
    void OnDragStart() { }
    void OnDrag(Vector2 delta) { }
    void OnDragEnd() { }
    void OnDragOver(SceneObject dragged) { }
    void OnDragOut(SceneObject dragged) { }
    void OnDrop(SceneObject dragged) { }
    void OnHover(bool isOver) { }
    void OnScroll(float delta) { }
    void OnSelect(bool isSelected) { }
    void OnSubmit() { }
    void OnKey(Key key) { }
}
