namespace Quorel.Features.Story.Select.Bars;

/// <summary>The buttons of an event's episodes: only what is new, and a summary.</summary>
public sealed class StoryCtrlSortBtnEvent02 : StoryBtnBase
{
    [Authored] public ButtonSprite disp = null!;
    [Authored] public Button summary = null!;

    public ButtonSprite OnlyNewButton => disp;
}
