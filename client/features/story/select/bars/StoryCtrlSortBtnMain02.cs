namespace Quorel.Features.Story.Select.Bars;

/// <summary>The button of an act's episodes, which shows only what is new.</summary>
public sealed class StoryCtrlSortBtnMain02 : StoryBtnBase
{
    [Authored] public ButtonSprite disp = null!;

    public ButtonSprite OnlyNewButton => disp;
}
