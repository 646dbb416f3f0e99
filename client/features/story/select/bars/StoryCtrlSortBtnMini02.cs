namespace Quorel.Features.Story.Select.Bars;

/// <summary>With a person's lesson stories: filter and order.</summary>
public sealed class StoryCtrlSortBtnMini02 : StoryBtnBase
{
    [Authored] public ButtonLabel main = null!;
    [Authored] public ButtonSprite sub = null!;
}
