namespace TesselLib;

/// <summary>Marks a dialog's body that scrolls, and passes the player's drags on to the dialog's view.</summary>
public sealed class DialogDragScroll : Component, ITouchReceiver
{
    public DialogScrollView? View;
    float m_fingerY;

    public void OnPress(bool down) => m_fingerY = FingerY;

    public void OnDrag(Vector2 way)
    {
        if (!IsActive || View == null) return;
        float oldHeight = m_fingerY;
        m_fingerY = FingerY;
        View.Move(upDistance: m_fingerY - oldHeight);
    }

    /// <summary>The height of the finger, in the view's units.</summary>
    float FingerY
    {
        get
        {
            if (View == null || TouchSystem.Instance.CurrentFinger is not { Camera: { } camera } finger)
                return m_fingerY;
            var scenePoint = camera.ScreenToScene(new(finger.Position, 0));
            return View.Object.FromScenePoint(scenePoint).Y;
        }
    }
}
