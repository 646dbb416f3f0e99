namespace Quorel.Features.Story;

/// <summary>One page in the log.</summary>
public sealed class StoryLogItemMain : Component
{
    [Authored] public Label nameUILabel = null!, textUILabel = null!;
    [Authored] public SceneObject btnVoice = null!;
    [Authored, Plays("On", "Off")] public Animator btnVoiceAnimator = null!;
}
