namespace Quorel.Features.Story.Select.Bars;

/// <summary>With the stories of events: their year.</summary>
public sealed class StoryCtrlSortBtnEvent01 : StoryBtnBase
{
    [Authored] public ButtonLabel main = null!;
}
