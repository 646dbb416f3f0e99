namespace Quorel.Ui.List;

/// <summary>A dialog's content that is a list.</summary>
public class UIDialogScrollView : Component
{
    /// <summary>Holds the items.</summary>
    [Authored] public SceneObject? linkItem;
    [Authored] public UIScrollViewCamera? scrollViewCamera;

    /// <summary>Stands there while the list is empty.</summary>
    [Authored] public Label? blankText;

    /// <summary>The owner of what the list makes.</summary>
    public Tag? TagName { get; set; }

    public void SetBlankText(string text) => blankText!.Text = text;
    public void EnableBlankText(bool enable) => blankText!.Object.Active = enable;

    /// <summary>The list reaches up to the title. Others show there what is being refilled.</summary>
    public void TakeRoomAbove()
    {
        const float room = 56;
        var (window, track) = (scrollViewCamera!.m_topLeft!.Object.Parent!.Get<Widget>()!,
            scrollViewCamera.m_scrollBar!.m_scrollBar.Track!);
        window.Object.Parent!.Place += new Vector3(0, room / 2, 0);
        window.Height += room;
        track.Height += room;
    }

    /// <summary>For one long item in place of rows: what doesn't fit is scrolled to its end.</summary>
    public void StartAtEnd(float height)
    {
        EnableBlankText(false);
        scrollViewCamera!.IsReverse = height > scrollViewCamera.Window.Y;
    }
}
