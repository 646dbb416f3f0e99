namespace Quorel.Features.Story.Stage;

/// <summary>
/// A prop on the stage. It stands on the text window, and on the screen's lower edge while the text window is away.
/// </summary>
public sealed class StoryObjMain : Component
{
    /// <summary>How fast the prop follows the text window: in a second this many times the way that remains.</summary>
    const float Speed = 14;

    /// <summary>How far the prop reaches below the screen's edge, so that its white outline isn't seen there.</summary>
    const float HiddenHeight = 8;

    [Authored] public Picture spriteRenderer = null!;
    [Authored] public SpriteTexture spriteTexture = null!;

    /// <summary>The part that moves where the stage is narrow.</summary>
    [Authored] public SceneObject fit = null!;

    protected override void Shown() => MovePicture(shareOfWay: 1);
    protected override void AfterTick(float step) => MovePicture(MathF.Min(1, step * Speed));

    void MovePicture(float shareOfWay)
    {
        var picture = spriteRenderer.Object;
        float missingDistance = FindPictureY() - picture.Position.Y;
        if (missingDistance == 0) return;
        bool isAlmostThere = MathF.Abs(missingDistance) < 0.5f;
        picture.Position += new Vector3(0, isAlmostThere ? missingDistance : missingDistance * shareOfWay, 0);
    }

    float FindPictureY()
    {
        if (StoryEngine.Instance is not { storyUIManager: { isWindow: false } }) return 0;
        float halfHeight = spriteRenderer.Height * spriteRenderer.Object.Scale.Y / 2;
        float footY = Object.Position.Y + fit.Position.Y - halfHeight * fit.Scale.Y;
        return (-UiRoot.DesignHeight / 2 - HiddenHeight - footY) / fit.Scale.Y;
    }
}
