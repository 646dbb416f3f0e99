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

    /// <summary>The list begins further down, also when the window is turned: something else stands there.</summary>
    public void LeaveRoomAbove()
    {
        const float room = 56;
        var window = scrollViewCamera!.m_topLeft!.Object.Parent!;
        window.Parent!.Place -= new Vector3(0, room / 2, 0);
        window.Get<Widget>()!.Height -= room;
        window.Get<UprightPart>()!.m_other.Y -= room;
    }

    /// <summary>For one long item in place of rows: what doesn't fit is scrolled to its end.</summary>
    public void StartAtEnd(float height)
    {
        EnableBlankText(false);
        scrollViewCamera!.IsReverse = height > scrollViewCamera.Window.Y;
    }
}
