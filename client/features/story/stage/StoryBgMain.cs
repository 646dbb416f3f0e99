namespace Quorel.Features.Story.Stage;

/// <summary>A place.</summary>
public sealed class StoryBgMain : Component
{
    const string Hall = "ferry-hall", Dark = "dark";

    [Authored] public Picture spriteRenderer = null!;

    /// <summary>Of the departures board, which turns some of its letters now and then.</summary>
    [Authored] SceneObject m_flaps = null!;

    public string BgPath { get; set; } = "";

    public void SetTextrue()
    {
        if (BgPath == "") spriteRenderer.Texture = null;
        else spriteRenderer.Texture ??= StoryEngine.Current.GetTexture(BgPath);
        m_flaps.Active = BgPath.Contains(Hall) && !BgPath.Contains(Dark);
    }

    public void Release()
    {
        if (spriteRenderer.Texture is not { } texture) return;
        spriteRenderer.Texture = null;
        AppResourceManager.Release(texture, AppSceneStoryMain.TagName);
    }
}
