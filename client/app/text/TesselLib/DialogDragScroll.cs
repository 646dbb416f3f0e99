namespace TesselLib;

/// <summary>Marks a dialog's body that scrolls, and passes the player's drags on to the dialog's view.</summary>
public sealed class DialogDragScroll : Component, ITouchReceiver
{
    public DialogScrollView? View;
    float m_finger;

    public void OnPress(bool down) => m_finger = Finger;

    public void OnDrag(Vector2 way)
    {
        if (!IsActive || View == null) return;
        float before = m_finger;
        m_finger = Finger;
        View.Move(m_finger - before);
    }

    /// <summary>The height of the finger, in the view's units.</summary>
    float Finger => TouchSystem.Instance.Current is { Camera: { } camera, Place: var place } && View != null
        ? View.Object.FromScene(camera.ScreenToScene(new(place, 0))).Y : m_finger;
}
