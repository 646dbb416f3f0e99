namespace Quorel.Features.Story.Stage;

/// <summary>A place.</summary>
public sealed class StoryBgMain : Component
{
    const string Hall = "ferry-hall", Dark = "dark", Board = "Prefab/3D/StoryMain/Story_HallBoard";

    [Authored] public Picture spriteRenderer = null!;

    /// <summary>Of the departures board, which turns some of its letters now and then.</summary>
    [Authored] SceneObject m_flaps = null!;

    /// <summary>What the board says there, once it has said something.</summary>
    Opacity? m_says;

    public string BgPath { get; set; } = "";

    public void SetTextrue()
    {
        if (BgPath == "") spriteRenderer.Texture = null;
        else spriteRenderer.Texture ??= StoryEngine.Current.GetTexture(BgPath);
        m_flaps.Active = BgPath.Contains(Hall) && !BgPath.Contains(Dark);
    }

    /// <param name="lines">Of the departures board; nothing where there is none, or an empty one.</param>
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
