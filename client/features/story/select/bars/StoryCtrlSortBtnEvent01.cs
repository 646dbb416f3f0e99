namespace Quorel.Features.Story.Select.Bars;

/// <summary>The button of the event stories, which chooses their year.</summary>
public sealed class StoryCtrlSortBtnEvent01 : StoryBtnBase
{
    [Authored] public ButtonLabel main = null!;

    public ButtonLabel YearButton => main;
}
