namespace TesselLib;

/// <summary>Marks a dialog's body that scrolls, and passes the player's drags on to the dialog's view.</summary>
public sealed class DialogDragScroll : Component, ITouchReceiver
{
    public DialogScrollView? View;
    float m_fingerHeight;

    public void OnPress(bool down) => m_fingerHeight = FingerHeight;

    public void OnDrag(Vector2 way)
    {
        if (!IsActive || View == null) return;
        float oldHeight = m_fingerHeight;
        m_fingerHeight = FingerHeight;
        View.Move(m_fingerHeight - oldHeight);
    }

    /// <summary>The height of the finger, in the view's units.</summary>
    float FingerHeight =>
        View != null && TouchSystem.Instance.CurrentFinger is { Camera: { } camera, Position: var position }
            ? View.Object.FromScenePoint(camera.ScreenToScene(new(position, 0))).Y
            : m_fingerHeight;
}
