/*
 * Turns the lengths of list and window into the share of the list that is visible, hands it to the
 * scroll bar, and by it shows or hides thumb and track and tells the subscribers.
 */
namespace Quorel.Ui.List;

/// <summary>A list's scroll bar. It hides when everything fits.</summary>
public sealed class UIScrollViewCameraBar : Component
{
    const float FullShare = 0.99f;

    [Authored] public ScrollBar m_scrollBar = null!;

    public Action? HideCallBack, DisplayCallBack;

    /// <summary>Whether a finger is on the thumb or the track.</summary>
    public bool IsPress => m_scrollBar.IsPress;
    public float BarValue { get => m_scrollBar.Value; set => m_scrollBar.Value = value; }

    public void OnValueChange(Action callback) => m_scrollBar.Changed += callback;
    [ForPatches] public void OnValueChangeDelete(Action callback) => m_scrollBar.Changed -= callback;

    public void Refresh(Area allBounds, Vector2 cameraBounds, bool isSideScroll)
    {
        float listLength = isSideScroll ? allBounds.Width : allBounds.Height,
            windowLength = isSideScroll ? cameraBounds.X : cameraBounds.Y;
        // A list without length counts as fully visible, which also avoids dividing by zero; a
        // window of 400 over a list of 1000 gives 0.4.
        float visibleShare = listLength <= 0 ? 1 : windowLength / listLength;
        m_scrollBar.VisibleShare = visibleShare;
        checkDisplay(visibleShare);
    }

    /// <summary>
    /// HideCallBack runs at each refresh that finds the share above the limit, DisplayCallBack only
    /// when both parts were hidden, so hide handlers must bear repeated calls.
    /// </summary>
    void checkDisplay(float visibleShare)
    {
        SceneObject thumb = m_scrollBar.Thumb!.Object, track = m_scrollBar.Track!.Object;
        if (visibleShare > FullShare)
        {
            thumb.Active = track.Active = false;
            HideCallBack?.Invoke();
        }
        else if (!thumb.Active && !track.Active)
        {
            thumb.Active = track.Active = true;
            DisplayCallBack?.Invoke();
        }
    }
}
