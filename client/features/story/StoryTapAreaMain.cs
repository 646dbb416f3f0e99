namespace Quorel.Features.Story;

/// <summary>Takes the taps of the whole stage.</summary>
public sealed class StoryTapAreaMain : Component
{
    [Authored] public SceneObject tapArea = null!;
}
