namespace Quorel.Features.Story;

/// <summary>A page of text without the text window.</summary>
public sealed class StoryMonologueMain : Component
{
    /// <summary>The patterns for lines of text, one and two lines high.</summary>
    [Authored] public SceneObject labelMonologueBase01 = null!, labelMonologueBase02 = null!;
    [Authored] public Engine.Layout.Table monologueTable = null!;
}
