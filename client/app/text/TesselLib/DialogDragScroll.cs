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
        View.Move(upDistance: m_fingerHeight - oldHeight);
    }

    /// <summary>The height of the finger, in the view's units.</summary>
    float FingerHeight
    {
        get
        {
            if (View == null || TouchSystem.Instance.CurrentFinger is not { Camera: { } camera } finger)
                return m_fingerHeight;
            var scenePoint = camera.ScreenToScene(new(finger.Position, 0));
            return View.Object.FromScenePoint(scenePoint).Y;
        }
    }
}
