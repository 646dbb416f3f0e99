namespace Quorel.Features.Story.Select.Bars;

/// <summary>With an act: only what is new.</summary>
public sealed class StoryCtrlSortBtnMain02 : StoryBtnBase
{
    [Authored] public ButtonSprite disp = null!;
}
