namespace Quorel.Features.Story.Select.Bars;

/// <summary>With an event's episodes: only what is new, and what happens in them.</summary>
public sealed class StoryCtrlSortBtnEvent02 : StoryBtnBase
{
    [Authored] public ButtonSprite disp = null!;
    [Authored] public Button summary = null!;
}
