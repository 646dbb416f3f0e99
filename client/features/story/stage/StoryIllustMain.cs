namespace Quorel.Features.Story.Stage;

/// <summary>A picture in front of everything else on the stage.</summary>
public sealed class StoryIllustMain : Component
{
    [Authored] public Picture spriteRenderer = null!;
    [Authored] public SpriteTexture spriteTexture = null!;

    /// <summary>Lies behind the picture and hides the stage.</summary>
    [Authored] public Sprite spriteRendererFilter = null!;
    [Authored] public StoryBoard? board;

    /// <summary>Sets the text of the departures board, if the picture shows one.</summary>
    /// <param name="previousPicture">The previous picture, if it is still on the stage.</param>
    public void WriteDeparturesBoard(string lines, StoryIllustMain? previousPicture) =>
        board?.Write(lines, previousPicture?.board is { Object.Active: true } previousBoard ? previousBoard : null);
}
