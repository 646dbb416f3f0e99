using Quorel.Features.Story.Select.Bars;
using BackStageEpisodeInfo = Quorel.Features.Story.Select.AppSceneStory.BackStageEpisodeInfo;
using FilterType = Quorel.Features.Story.Select.StoryUtil.StoryFilterType;

namespace Quorel.Features.Story.Select.Panels;

/// <summary>Backstage stories of a person.</summary>
public sealed class StoryCtrlBack02 : StoryPersonPanel<BackStageEpisodeInfo>
{
    StoryCtrlSortBtnBack02 m_storyCtrlSortBtnBack02 = null!;
    bool m_filterFlag;

    public void OnAwake(StoryCtrlSortBtnBack02 storyCtrlSortBtnBack02,
        StorySelectMain.inDialogSimpleDelegate inDialogSimple)
    {
        m_storyCtrlSortBtnBack02 = storyCtrlSortBtnBack02;
        var buttons = storyCtrlSortBtnBack02;
        m_inDialogSimple = inDialogSimple;
        buttons.disp.SetDelegate(RefreshAfter(() => m_filterFlag = !m_filterFlag));
        buttons.sub.SetDelegate(RefreshAfter(() => m_isNewestFirst = !m_isNewestFirst));
        buttons.main.SetDelegate(() => Screen.storyUtil.InDialogSortBack(m_chosenFilterButton,
            chosen => RefreshAfter(() => m_chosenFilterButton = chosen)()));
        StartList("Story_Back02_Item");
    }

    public void SetList(int troupeId, int personId)
    {
        m_troupeId = troupeId;
        m_personOrChorusId = personId;
        m_isNewestFirst = false;
        m_filterFlag = false;
        m_chosenFilterButton = Screen.storyUtil.GetDefaultBtnStoryFilter(FilterType.Back);
        var episodes = FindEpisodes(Screen.mBackStageEpisodeInfo);
        SetHeading(episodes.Count(static one => one.readFlag), episodes.Count);
        scrollViewSetupItem();
    }

    protected override void scrollViewSetupItemList()
    {
        var buttons = m_storyCtrlSortBtnBack02;
        buttons.main.SetLabel(Screen.storyUtil.FilterBtn6Back[m_chosenFilterButton].btnLabel);
        buttons.disp.SetSprite(GetFilterSpriteName(m_filterFlag));
        buttons.sub.SetSprite(GetSortSpriteName(m_isNewestFirst));
        var episodes = FindEpisodes(Screen.mBackStageEpisodeInfo);
        episodes.Sort(compareSort);
        foreach (var episode in episodes)
        {
            episode.hideFlag = m_filterFlag && (episode.readFlag || !episode.openFlag)
                || Screen.storyUtil.CheckHideStory(FilterType.Back, m_chosenFilterButton,
                    SysMaster.GetCardObject(episode.cardId)?.rarity ?? 0);
            bool isLastRead = (AppSceneStory.GlobalStoryPageType,
                AppSceneStory.GlobalStoryId, AppSceneStory.GlobalStoryEpisodeId)
                == (StoryPageType.Back02, episode.backstageId, episode.backstageEpisodeId);
            if (!episode.hideFlag) AddEpisode(episode, isLastRead);
        }
    }

    protected override int compareSort(BackStageEpisodeInfo x, BackStageEpisodeInfo y) =>
        ApplyOrder((x.opDate, x.backstageId, x.backstageEpisodeId)
            .CompareTo((y.opDate, y.backstageId, y.backstageEpisodeId)));

    protected override void makeItem(int index, SceneObject row)
    {
        var info = m_scrollViewItemList[index];
        row.Name = $"Back{info.backstageId}_{info.backstageEpisodeId}";
        row.FindFirst<StoryBack02ItemMain>()!.setBackItem02(info, m_inDialogSimple);
    }
}
