namespace Quorel.Features.Story;

/// <summary>A thing on the stage.</summary>
public sealed class StoryObjMain : Component
{
    [Authored] public Picture spriteRenderer = null!;
    [Authored] public SpriteTexture spriteTexture = null!;
}
