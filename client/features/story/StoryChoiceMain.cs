namespace Quorel.Features.Story;

/// <summary>A button of a choice.</summary>
public sealed class StoryChoiceMain : Component
{
    [Authored] public SceneObject choies = null!;
    [Authored] public Label choiesUILabel = null!;
}
