/*
 * Lists the backstage stories of one person, with a filter, a switch for new ones and a choice of
 * order. OnAwake connects the buttons, and SetList then chooses the person and resets the
 * settings. When the list is set up, scrollViewSetupItemList sorts the episodes and passes on
 * those that aren't hidden, and makeItem fills a row by its index in the resulting list.
 */
using Quorel.Features.Story.Select.Bars;
using BackStageEpisodeInfo = Quorel.Features.Story.Select.AppSceneStory.BackStageEpisodeInfo;
using FilterType = Quorel.Features.Story.Select.StoryUtil.StoryFilterType;

namespace Quorel.Features.Story.Select.Panels;

/// <summary>Backstage stories of a person.</summary>
public sealed class StoryCtrlBack02 : StoryPersonPanel<BackStageEpisodeInfo>
{
    StoryCtrlSortBtnBack02 m_storyCtrlSortBtnBack02 = null!;
    bool m_filterFlag;

    /// <summary>Whether only episodes are listed that are open and weren't read yet.</summary>
    bool ShowsOnlyNew { get => m_filterFlag; set => m_filterFlag = value; }

    public void OnAwake(StoryCtrlSortBtnBack02 storyCtrlSortBtnBack02,
        StorySelectMain.inDialogSimpleDelegate inDialogSimple)
    {
        m_storyCtrlSortBtnBack02 = storyCtrlSortBtnBack02;
        var buttons = storyCtrlSortBtnBack02;
        m_inDialogSimple = inDialogSimple;
        buttons.OnlyNewButton.SetDelegate(RefreshAfter(() => ShowsOnlyNew = !ShowsOnlyNew));
        buttons.OrderButton.SetDelegate(RefreshAfter(() => m_order = !m_order));
        // The choice is known only when the dialog reports it, so the action from RefreshAfter is
        // made at that moment and called at once by the last pair of brackets.
        buttons.FilterButton.SetDelegate(() => Screen.storyUtil.InDialogSortBack(m_filterBtn6Value,
            chosen => RefreshAfter(() => m_filterBtn6Value = chosen)()));
        StartList("Story_Back02_Item");
    }

    public void SetList(int troupeId, int personId)
    {
        m_groupId = troupeId;
        m_chrId = personId;
        // Order and filters go back to their defaults, so that one person's settings don't carry
        // over to the next.
        m_order = false;
        ShowsOnlyNew = false;
        m_filterBtn6Value = Screen.storyUtil.GetDefaultBtnStoryFilter(FilterType.Back);
        // FindEpisodes isn't told the person, so the fields for troupe and person are set before
        // it. The heading counts the episodes regardless of the filters.
        var episodes = FindEpisodes(Screen.mBackStageEpisodeInfo);
        SetHeading(episodes.Count(static one => one.readFlag), episodes.Count);
        scrollViewSetupItem();
    }

    protected override void scrollViewSetupItemList()
    {
        var buttons = m_storyCtrlSortBtnBack02;
        buttons.FilterButton.SetLabel(Screen.storyUtil.BackstageFilters[m_filterBtn6Value].btnLabel);
        buttons.OnlyNewButton.SetSprite(GetFilterSpriteName(ShowsOnlyNew));
        buttons.OrderButton.SetSprite(GetSortSpriteName(m_order));
        var episodes = FindEpisodes(Screen.mBackStageEpisodeInfo);
        episodes.Sort(compareSort);
        foreach (var episode in episodes)
        {
            // With the switch for new ones on, only an open and unread episode passes the first
            // test; the filter by rarity applies either way, with rarity 0 for a card that isn't
            // found.
            episode.hideFlag = ShowsOnlyNew && (episode.readFlag || !episode.openFlag)
                || Screen.storyUtil.CheckHideStory(FilterType.Back, m_filterBtn6Value,
                    SysMaster.GetCardObject(episode.cardId)?.rarity ?? 0);
            bool isLastRead = (AppSceneStory.GlobalStoryPageType,
                AppSceneStory.GlobalStoryId, AppSceneStory.GlobalStoryEpisodeId)
                == (StoryPageType.Back02, episode.backstageId, episode.backstageEpisodeId);
            if (!episode.hideFlag) AddEpisode(episode, isLastRead);
        }
    }

    /// <summary>
    /// Tuples are compared from the left: the date decides, then the story's number, then the
    /// episode's, so episodes of the same date still have a fixed order.
    /// </summary>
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
