namespace Quorel.Features.Story.Stage;

/// <summary>
/// The stage behind the text: who and what stands on it, and the templates that they are copied from.
/// </summary>
public sealed class Story3DMain : Component
{
    [Authored]
    public SceneObject storyContainerChr = null!, storyContainerBg = null!, storyContainerObj = null!,
        storyContainerEffect = null!;

    public readonly List<StoryChrMain> storyChrMainList = [];
    public readonly List<StoryBgMain> storyBgMainList = [];
    public readonly List<StoryObjMain> storyObjMainList = [];
    public readonly List<StoryIllustMain> storyIllustMainList = [];
    public readonly List<StoryEffectMain> storyEffectMainList = [];

    public Template? storyBaseChr, storyBaseBg, storyBaseBg02, storyBaseObj, storyBaseObj02, storyBaseIllust;

    /// <summary>Created when a command first asks for the effect.</summary>
    public SceneObject? storyEffectSpeedLine, storyEffectReflection, storyEffectBlossom, storyEffectCornerFilter;

    string m_currentTalkCharaName = "";

    /// <summary>Finds a person by name. Somebody who hasn't been seen yet is created, and stays hidden.</summary>
    public StoryChrMain GetCharactor(string chara_name)
    {
        foreach (var existingFigure in storyChrMainList)
            if (existingFigure.Object.Name == chara_name)
            {
                StoryEngine.Log($"[GetChrMain]既に存在 : {chara_name}", "white");
                return existingFigure;
            }
        var figureObject = AppUIManager.CreateInstance(storyBaseChr, storyContainerChr, AppSceneStoryMain.TagName);
        figureObject.Name = chara_name;
        var newFigure = figureObject.FindFirst<StoryChrMain>()!;
        storyChrMainList.Add(newFigure);
        figureObject.Active = false;
        StoryEngine.Log($"[GetChrMain]生成 : {chara_name}", "white");
        return newFigure;
    }

    /// <summary>
    /// Shows the speaker bright and all others grey. All are bright when nobody speaks, or the player does.
    /// </summary>
    public void CharaTalk(string chara_name)
    {
        m_currentTalkCharaName = chara_name;
        bool isSomebodySpeaking = chara_name is not ("" or StorySetting.kReplacePlayerName);
        foreach (var figure in storyChrMainList)
            figure.SetGreyedOut(isSomebodySpeaking && figure.Object.Name != chara_name, isForBareStage: false);
    }

    [ForPatches] public void RefreshCharaTalk() => CharaTalk(m_currentTalkCharaName);
}
