namespace Quorel.Features.Story.Stage;

/// <summary>A background on the stage, which shows a place.</summary>
public sealed class StoryBgMain : Component
{
    const string Hall = "ferry-hall", Dark = "dark", Board = "Prefab/3D/StoryMain/Story_HallBoard";

    [Authored] public Picture spriteRenderer = null!;

    /// <summary>The flaps of the departures board, some of which turn now and then.</summary>
    [Authored] SceneObject m_flaps = null!;

    /// <summary>The text of the departures board in this place; null until there is one.</summary>
    Opacity? m_says;

    public string BgPath { get; set; } = "";

    public void SetTextrue()
    {
        if (BgPath == "") spriteRenderer.Texture = null;
        else spriteRenderer.Texture ??= StoryEngine.Current.GetTexture(BgPath);
        m_flaps.Active = BgPath.Contains(Hall) && !BgPath.Contains(Dark);
    }

    /// <param name="lines">The lines of the departures board; empty where there is no board, or nothing on it.</param>
    public void Write(string lines)
    {
        if (lines == "" || m_says != null) return;
        var board = StoryEngine.Current.GetPrefab(Board, spriteRenderer.Object);
        m_says = board.First<Opacity>()!;
        m_says.Value = 0;
        board.First<StoryBoard>()!.Write(lines, atOnce: true);
    }

    protected override void Tick(float step)
    {
        if (m_says != null) m_says.Value = spriteRenderer.Alpha;
    }

    public void Release()
    {
        if (spriteRenderer.Texture is not { } texture) return;
        spriteRenderer.Texture = null;
        AppResourceManager.Release(texture, AppSceneStoryMain.TagName);
    }
}
