namespace Quorel.Features.Story.Select.Bars;

/// <summary>The button of the acts, which opens the story so far.</summary>
public sealed class StoryCtrlSortBtnMain01 : StoryBtnBase
{
    [Authored] public ButtonLabel main = null!;

    public ButtonLabel StorySoFarButton => main;
}
