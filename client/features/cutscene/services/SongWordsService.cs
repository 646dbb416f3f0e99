using Quorel.Features.Cutscene.Tables;

namespace Quorel.Features.Cutscene.Services;

/// <summary>How a line of a song appears and disappears: the names of its first and its last animator state.</summary>
public enum FSongWordsAction { On_Off, On_Out, In_Off, In_Out }

/// <summary>Which line of a song is sung.</summary>
[Authored]
public sealed class FSongWordsData
{
    public int m_wordsId, m_fontSize = 24;
    public FSongWordsAction m_action;
}

/// <summary>A line of a song at the lower edge of the window.</summary>
public sealed class SongWordsScript : Component
{
    [Authored] public Animator ctrlWordsAnimator = null!;
    [Authored] public Label ctrlWordsUILabel = null!;
    [Authored] public Sprite ctrlWordsBaseUISprite = null!;
}

/// <summary>Shows the words of songs while they are sung.</summary>
public abstract class SongWordsService(Tag tagName) : PooledObjectService(tagName)
{
    /// <summary>The template of a line of a song.</summary>
    public const string TemplatePath = "Prefab/UI/ShowMain/ShowMain_SongWords";

    /// <summary>How much wider than a line's words the plate behind them is.</summary>
    const float PlatePadding = 72;

    readonly RowTable<int, ReelSongWordsScriptableData> m_wordsData = new(static row => row.wordsId);
    SceneObject? m_link;

    /// <summary>
    /// Sets the object to which the lines of songs are attached. Without such an object no line is shown.
    /// </summary>
    public void SetLink(SceneObject link) => m_link = link;

    public string GetWords(int wordsId) => m_wordsData[wordsId]?.words ?? "";

    public override void Dispose()
    {
        m_wordsData.Clear();
        base.Dispose();
    }

    protected void Add(ICutsceneRows<ReelSongWordsScriptableData>? rows, Tag? tagName) =>
        m_wordsData.Add(rows, tagName, ref m_tagName);

    internal Appearance? Show(FSongWordsData wordsData)
    {
        if (!m_link.IsLive() || GetWords(wordsData.m_wordsId) is not { Length: > 0 } words
            || GetOrReturnToPool<SongWordsScript>(TakeFromPool(TemplatePath)) is not { } line)
            return null;
        line.Object.PutUnder(m_link, NewPlace.OfParent);
        line.ctrlWordsUILabel.Text = words;
        line.ctrlWordsUILabel.FontSize = wordsData.m_fontSize;
        line.ctrlWordsBaseUISprite.Width = line.ctrlWordsUILabel.Width + PlatePadding;
        return Appearance.Of(this, line.ctrlWordsAnimator, line.Object, wordsData.m_action);
    }
}

public sealed class ReelSongWordsManager() : SongWordsService(new("Reel"))
{
    public void AddReelSongWordsFromAsset(ReelSongWordsAsset? rows, Tag? tagName = null) => Add(rows, tagName);
    public void AddReelSongWordsFromPath(string path, Tag tagName) =>
        Add(AppResourceManager.Load<ReelSongWordsAsset>(path, tagName), tagName);
}

public sealed class TimelineSongWordsManager() : SongWordsService(new("Timeline"))
{
    [ForPatches] public void AddTimelineSongWordsFromAsset(TimelineSongWordsAsset? rows, Tag? tagName = null) =>
        Add(rows, tagName);
    [ForPatches] public void AddTimelineSongWordsFromPath(string path, Tag tagName) =>
        Add(AppResourceManager.Load<TimelineSongWordsAsset>(path, tagName), tagName);
}
