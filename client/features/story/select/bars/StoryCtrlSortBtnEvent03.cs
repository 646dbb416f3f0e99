namespace Quorel.Features.Story.Select.Bars;

/// <summary>The number of the player's bookmarks, shown on both pages of event stories.</summary>
public sealed class StoryCtrlSortBtnEvent03 : StoryBtnBase
{
    [Authored] public Label ticket = null!;

    /// <summary>Whether the bookmarks are shown.</summary>
    public bool SortBtnEvent03Flag { get; set; }

    public void SetTicketLabel() => ticket.SetLabel(SysUser.GetBookmarkItemCount().ToString());
}
