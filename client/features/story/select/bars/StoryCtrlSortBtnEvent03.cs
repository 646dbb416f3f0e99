namespace Quorel.Features.Story.Select.Bars;

/// <summary>With both pages of events: the bookmarks that the player has.</summary>
public sealed class StoryCtrlSortBtnEvent03 : StoryBtnBase
{
    [Authored] public Label ticket = null!;

    /// <summary>It is on the screen.</summary>
    public bool SortBtnEvent03Flag { get; set; }

    public void SetTicketLabel() => ticket.SetLabel(SysUser.GetBookmarkItemCount().ToString());
}
