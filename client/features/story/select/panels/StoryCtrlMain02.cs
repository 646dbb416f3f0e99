/*
 * Lists the episodes of one act, or during the tutorial just the tutorial's episode, and plays the
 * act's title voice. OnAwake wires the filter button and starts the list; SetList then chooses the
 * act, sets the heading and calls scrollViewSetupItem, which comes back to scrollViewSetupItemList
 * for the entries. makeItem fills a row from the entry at its index and hands it inDialogExp for
 * locked episodes. PlayTitleVoice stands apart and needs neither the list nor m_actId.
 */
using Quorel.Features.Story.Select.Bars;
using MainStoryInfo = Quorel.Features.Story.Select.AppSceneStory.MainStoryInfo;

namespace Quorel.Features.Story.Select.Panels;

/// <summary>The episodes of an act.</summary>
public sealed class StoryCtrlMain02 : StoryEpisodesPanel<MainStoryInfo>
{
    public delegate void inDialogExpDelegate(string title, string message, long currendExp, long needExp);

    StoryCtrlSortBtnMain02 m_storyCtrlSortBtnMain02 = null!;
    StorySelectMain.inDialogSimpleDelegate m_inDialogSimple = null!;
    /// <summary>
    /// The cue started last, kept so that it can be stopped; null until the first one.
    /// </summary>
    string? m_titleVoiceCueName;
    bool m_filterFlag;
    int m_actId;

    /// <summary>Whether only episodes are listed that are open and weren't read yet.</summary>
    bool ShowsOnlyNew { get => m_filterFlag; set => m_filterFlag = value; }

    public void OnAwake(StoryCtrlSortBtnMain02 storyCtrlSortBtnMain02,
        StorySelectMain.inDialogSimpleDelegate inDialogSimple)
    {
        m_storyCtrlSortBtnMain02 = storyCtrlSortBtnMain02;
        m_inDialogSimple = inDialogSimple;
        storyCtrlSortBtnMain02.OnlyNewButton.SetDelegate(() =>
        {
            ShowsOnlyNew = !ShowsOnlyNew;
            scrollViewSetupItem();
        });
        StartList("Story_Main02_Item");
    }

    public void SetList(int actId)
    {
        m_actId = actId;
        ShowsOnlyNew = Screen.storyTutorialInfo.tutorialFlag;
        var episodes = Screen.mMainStoryInfo.GetValueOrDefault(actId) ?? [];
        // An act without records gives an empty list, so NameOf gets null here and the counts are
        // 0 of 0.
        SetHeading(StoryUtil.storyPanelTexture(actId), StoryUtil.NameOf(episodes.FirstOrDefault()).Act,
            episodes.Count(static one => one.readFlag), episodes.Count);
        scrollViewSetupItem();
    }

    protected override void scrollViewSetupItemList()
    {
        m_storyCtrlSortBtnMain02.OnlyNewButton.SetSprite(GetFilterSpriteName(ShowsOnlyNew));
        var episodes = Screen.mMainStoryInfo.GetValueOrDefault(m_actId) ?? [];
        if (Screen.storyTutorialInfo is { tutorialFlag: true } tutorial)
        {
            // A found record is the shared one in mMainStoryInfo, so the flags set below are seen
            // by its other readers too. A newly built record goes only into the shown list.
            var tutorialEpisode = episodes.Find(episode => episode.episodeId == tutorial.episodeId)
                ?? new(sectionId: 1, m_actId, tutorial.episodeId, episodeNameId: 0, storyOpenRank: 0);
            tutorialEpisode.openFlag = true;
            tutorialEpisode.readFlag = false;
            AddEpisode(tutorialEpisode, wasReadLast: false);
            return;
        }
        foreach (var episode in episodes)
        {
            episode.hideFlag = ShowsOnlyNew && (episode.readFlag || !episode.openFlag);
            bool isLastRead = (AppSceneStory.GlobalStoryPageType, AppSceneStory.GlobalStoryId,
                AppSceneStory.GlobalStoryEpisodeId) == (StoryPageType.Main02, m_actId, episode.episodeId);
            // With the filter on, no episode counts as read last, so m_pageNum stays 0 and the
            // list starts at the top. Otherwise a last read episode added as the eighth entry sets
            // it to 7.
            if (!episode.hideFlag) AddEpisode(episode, isLastRead && !ShowsOnlyNew);
            // Episodes after the first locked one aren't shown, so that they stay a surprise.
            if (!episode.openFlag) break;
        }
    }

    protected override void makeItem(int index, SceneObject row)
    {
        var info = m_scrollViewItemList[index];
        row.Name = $"Main{info.actId}_{info.episodeId}";
        row.FindFirst<StoryMain02ItemMain>()!.setMainItem02(info, m_inDialogSimple, inDialogExp);
    }

    /// <summary>Tells how much story experience an episode still takes.</summary>
    void inDialogExp(string title, string message, long currendExp, long needExp)
    {
        var content = UIDialogManager.CreateContent<DialogContMStoryOpen>(
            AppSceneStory.Folder + "DialogContM_StoryOpen", AppSceneStory.TagName);
        content.Init(message, currendExp, needExp);
        UIDialogManager.Open(UIDialog.Icon.Caution, title, content, UIDialog.Button.S_Po, [new(SysString.OK)]);
    }

    /// <summary>Plays the voice that calls out an act, and stops the voice of another one.</summary>
    public void PlayTitleVoice(int actId)
    {
        // Without a cue sheet nothing is played and the stored name stays.
        if (Screen.appCueSheetTitleVoice is not { } sheet) return;
        if (m_titleVoiceCueName != null) sheet.forceStop(m_titleVoiceCueName);
        // Cue names count from 0: act 1 plays cue 0, act 5 cue 4.
        m_titleVoiceCueName = $"{actId - 1}";
        sheet.playVoice(m_titleVoiceCueName);
    }
}
