namespace Quorel.Features.Story;

/// <summary>One page in the log.</summary>
public sealed class StoryLogItemMain : Component
{
    [Authored] public Label nameUILabel = null!, textUILabel = null!;
    [Authored] public SceneObject btnVoice = null!;

    /// <summary>Name and text, which stand in the middle of the row however many lines they have.</summary>
    [Authored] public Engine.Layout.Table lines = null!;
    [Authored, Plays("On", "Off")] public Animator btnVoiceAnimator = null!;
}
