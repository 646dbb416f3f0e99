namespace Quorel.Features.Story.Stage;

/// <summary>A thing on the stage.</summary>
public sealed class StoryObjMain : Component
{
    [Authored] public Picture spriteRenderer = null!;
    [Authored] public SpriteTexture spriteTexture = null!;
}
