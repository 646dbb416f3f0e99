namespace Quorel.Features.Story.Stage;

/// <summary>A background on the stage, which shows a place.</summary>
public sealed class StoryBgMain : Component
{
    /// <summary>
    /// What the path of a picture of the ferry's hall contains, and what is added when the hall lies in the dark.
    /// </summary>
    const string HallPictureName = "ferry-hall", DarkPictureMark = "dark";
    const string BoardPath = "Prefab/3D/StoryMain/Story_HallBoard";

    [Authored] public Picture spriteRenderer = null!;

    /// <summary>The flaps of the departures board, some of which turn now and then.</summary>
    [Authored] SceneObject m_flaps = null!;

    /// <summary>The opacity of the departures board, which fades with the picture; null without a board.</summary>
    Opacity? m_boardOpacity;

    public string BgPath { get; set; } = "";

    public void SetTextrue()
    {
        if (BgPath == "") spriteRenderer.Texture = null;
        else spriteRenderer.Texture ??= StoryEngine.Current.GetTexture(BgPath);
        bool showsHall = BgPath.Contains(HallPictureName);
        bool isDark = BgPath.Contains(DarkPictureMark);
        m_flaps.Active = showsHall && !isDark; // on the departures board
    }

    /// <param name="lines">The lines of the departures board; empty where there is no board, or nothing on it.</param>
    public void WriteDeparturesBoard(string lines)
    {
        bool hasBoard = m_boardOpacity != null;
        if (lines == "" || hasBoard) return;
        var board = StoryEngine.Current.GetPrefab(BoardPath, spriteRenderer.Object);
        m_boardOpacity = board.FindFirst<Opacity>()!;
        m_boardOpacity.Value = 0;
        board.FindFirst<StoryBoard>()!.Write(lines, isInstant: true);
    }

    protected override void Tick(float step)
    {
        if (m_boardOpacity != null) m_boardOpacity.Value = spriteRenderer.Alpha;
    }

    public void Release()
    {
        if (spriteRenderer.Texture is not { } texture) return;
        spriteRenderer.Texture = null;
        AppResourceManager.Release(texture, AppSceneStoryMain.TagName);
    }
}
