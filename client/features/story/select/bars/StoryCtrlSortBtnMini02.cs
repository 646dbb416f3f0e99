namespace Quorel.Features.Story.Select.Bars;

/// <summary>The buttons of an actor's lesson stories: filter and order.</summary>
public sealed class StoryCtrlSortBtnMini02 : StoryBtnBase
{
    [Authored] public ButtonLabel main = null!;
    [Authored] public ButtonSprite sub = null!;

    public ButtonLabel FilterButton => main;
    public ButtonSprite OrderButton => sub;
}
