namespace Quorel.Ui.List;

/// <summary>A dialog's content that is a list.</summary>
public class UIDialogScrollView : Component
{
    /// <summary>The parent of the items.</summary>
    [Authored] public SceneObject? linkItem;
    [Authored] public UIScrollViewCamera? scrollViewCamera;

    /// <summary>The text that shows while the list is empty.</summary>
    [Authored] public Label? blankText;

    /// <summary>The tag that owns the objects which the list creates.</summary>
    public Tag? TagName { get; set; }

    public void SetBlankText(string text) => blankText!.Text = text;
    public void EnableBlankText(bool enable) => blankText!.Object.Active = enable;

    /// <summary>Shortens the list's window at its upper edge, so that a line of text or buttons fits above.</summary>
    public void LeaveRoomAbove()
    {
        const float roomHeight = 56;
        var window = scrollViewCamera!.m_topLeft!.Object.Parent!;
        window.Parent!.Position -= new Vector3(0, roomHeight / 2, 0);
        window.Get<Widget>()!.Height -= roomHeight;
        window.Get<UprightPart>()!.ReduceHeightInOtherWindowShape(roomHeight);
    }

    /// <summary>
    /// Prepares the list for one long item in place of rows. If the item doesn't fit, the list starts at the item's
    /// end.
    /// </summary>
    public void StartAtEnd(float height)
    {
        EnableBlankText(false);
        scrollViewCamera!.IsReverse = height > scrollViewCamera.Window.Y;
    }
}
