namespace Quorel.Features.Story.Stage;

/// <summary>A place.</summary>
public sealed class StoryBgMain : Component
{
    [Authored] public Picture spriteRenderer = null!;

    public string BgPath { get; set; } = "";

    public void SetTextrue()
    {
        if (BgPath == "") spriteRenderer.Texture = null;
        else spriteRenderer.Texture ??= StoryEngine.Current.GetTexture(BgPath);
    }

    public void Release()
    {
        if (spriteRenderer.Texture is not { } texture) return;
        spriteRenderer.Texture = null;
        AppResourceManager.Release(texture, AppSceneStoryMain.TagName);
    }
}
