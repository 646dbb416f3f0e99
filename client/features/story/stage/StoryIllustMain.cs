namespace Quorel.Features.Story.Stage;

/// <summary>A picture before everything else.</summary>
public sealed class StoryIllustMain : Component
{
    [Authored] public Picture spriteRenderer = null!;
    [Authored] public SpriteTexture spriteTexture = null!;

    /// <summary>Lies behind it and hides the stage.</summary>
    [Authored] public Sprite spriteRendererFilter = null!;
    [Authored] public StoryBoard? board;

    /// <summary>What stands on the departures board, if it is one.</summary>
    /// <param name="before">The picture before it, if that is still there.</param>
    public void Write(string lines, StoryIllustMain? before) =>
        board?.Write(lines, before?.board is { Object.Active: true } other ? other : null);
}
