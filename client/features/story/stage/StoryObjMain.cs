namespace Quorel.Features.Story.Stage;

/// <summary>A prop on the stage.</summary>
public sealed class StoryObjMain : Component
{
    [Authored] public Picture spriteRenderer = null!;
    [Authored] public SpriteTexture spriteTexture = null!;

    /// <summary>The part that moves where the stage is narrow.</summary>
    [Authored] public SceneObject fit = null!;
}
