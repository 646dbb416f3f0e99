namespace Quorel.Features.Story.Select.Bars;

/// <summary>With the acts: the story so far.</summary>
public sealed class StoryCtrlSortBtnMain01 : StoryBtnBase
{
    [Authored] public ButtonLabel main = null!;
}
