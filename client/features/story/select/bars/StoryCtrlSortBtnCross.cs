namespace Quorel.Features.Story.Select.Bars;

/// <summary>The buttons of cross and camp stories: filter, order, and only what is new.</summary>
public sealed class StoryCtrlSortBtnCross : StoryBtnBase
{
    [Authored] public ButtonLabel main = null!;
    [Authored] public ButtonSprite sub = null!, disp = null!;

    public ButtonLabel FilterButton => main;
    public ButtonSprite OrderButton => sub;
    public ButtonSprite OnlyNewButton => disp;
}
