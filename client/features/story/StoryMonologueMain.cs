namespace Quorel.Features.Story;

/// <summary>A page without a window.</summary>
public sealed class StoryMonologueMain : Component
{
    /// <summary>Patterns of lines, one and two high.</summary>
    [Authored] public SceneObject labelMonologueBase01 = null!, labelMonologueBase02 = null!;
    [Authored] public Engine.Layout.Table monologueTable = null!;
}
