using Quorel.Features.Story.Select.Bars;
using MainStoryInfo = Quorel.Features.Story.Select.AppSceneStory.MainStoryInfo;

namespace Quorel.Features.Story.Select.Panels;

/// <summary>The episodes of an act.</summary>
public sealed class StoryCtrlMain02 : StoryEpisodesPanel<MainStoryInfo>
{
    public delegate void inDialogExpDelegate(string title, string message, long currendExp, long needExp);

    StoryCtrlSortBtnMain02 m_storyCtrlSortBtnMain02 = null!;
    StorySelectMain.inDialogSimpleDelegate m_inDialogSimple = null!;
    string? m_titleVoiceCueName;
    bool m_filterFlag;
    int m_actId;

    public void OnAwake(StoryCtrlSortBtnMain02 storyCtrlSortBtnMain02,
        StorySelectMain.inDialogSimpleDelegate inDialogSimple)
    {
        (m_storyCtrlSortBtnMain02, m_inDialogSimple) = (storyCtrlSortBtnMain02, inDialogSimple);
        storyCtrlSortBtnMain02.disp.SetDelegate(() =>
        {
            m_filterFlag = !m_filterFlag;
            scrollViewSetupItem();
        });
        StartList("Story_Main02_Item");
    }

    public void SetList(int actId)
    {
        (m_actId, m_filterFlag) = (actId, Screen.storyTutorialInfo.tutorialFlag);
        var all = Screen.mMainStoryInfo.GetValueOrDefault(actId) ?? [];
        SetHead(StoryUtil.storyPanelTexture(actId), StoryUtil.NameOf(all.FirstOrDefault()).Act,
            all.Count(static one => one.readFlag), all.Count);
        scrollViewSetupItem();
    }

    protected override void scrollViewSetupItemList()
    {
        m_storyCtrlSortBtnMain02.disp.SetSprite(GetFilterSpriteName(m_filterFlag));
        var all = Screen.mMainStoryInfo.GetValueOrDefault(m_actId) ?? [];
        if (Screen.storyTutorialInfo is { tutorialFlag: true } lesson)
        {
            var offered = all.Find(one => one.episodeId == lesson.episodeId) ?? new(1, m_actId, lesson.episodeId, 0, 0);
            (offered.openFlag, offered.readFlag) = (true, false);
            AddEpisode(offered, false);
            return;
        }
        foreach (var one in all)
        {
            one.hideFlag = m_filterFlag && (one.readFlag || !one.openFlag);
            if (!one.hideFlag)
                AddEpisode(one,
                    !m_filterFlag
                        && (AppSceneStory.GlobalStoryPageType, AppSceneStory.GlobalStoryId,
                            AppSceneStory.GlobalStoryEpisodeId) == (StoryPageType.Main02, m_actId, one.episodeId));
            // Episodes after the first locked one aren't shown, so that they stay a surprise.
            if (!one.openFlag) break;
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
        if (Screen.appCueSheetTitleVoice is not { } sheet) return;
        if (m_titleVoiceCueName != null) sheet.forceStop(m_titleVoiceCueName);
        sheet.playVoice(m_titleVoiceCueName = $"{actId - 1}");
    }
}
