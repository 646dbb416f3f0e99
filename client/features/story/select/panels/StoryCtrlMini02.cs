/*
 * Lists the lesson stories of one person in a troupe, sorted by date and filtered by year. OnAwake
 * comes first, since filling the list reads the buttons it stores. SetList resets order and filter
 * for the chosen person; the two buttons change one of them and refill. Each fill searches, sorts
 * and filters again in scrollViewSetupItemList, and makeItem takes its entries from the result.
 */
using Quorel.Features.Story.Select.Bars;
using FilterType = Quorel.Features.Story.Select.StoryUtil.StoryFilterType;
using LessonEpisodeInfo = Quorel.Features.Story.Select.AppSceneStory.LessonEpisodeInfo;

namespace Quorel.Features.Story.Select.Panels;

/// <summary>The stories that lessons tell about an actor.</summary>
public sealed class StoryCtrlMini02 : StoryPersonPanel<LessonEpisodeInfo>
{
    StoryCtrlSortBtnMini02 m_storyCtrlSortBtnMini02 = null!;

    public void OnAwake(StoryCtrlSortBtnMini02 storyCtrlSortBtnMini02,
        StorySelectMain.inDialogSimpleDelegate inDialogSimple)
    {
        m_storyCtrlSortBtnMini02 = storyCtrlSortBtnMini02;
        var buttons = storyCtrlSortBtnMini02;
        m_inDialogSimple = inDialogSimple;
        buttons.OrderButton.SetDelegate(RefreshAfter(() => m_order = !m_order));
        // RefreshAfter returns a delegate: the order button keeps it, while here the last pair of
        // brackets runs it at once.
        buttons.FilterButton.SetDelegate(() => Screen.storyUtil.InDialogSortMini(m_filterBtn6Value,
            chosen => RefreshAfter(() => m_filterBtn6Value = chosen)()));
        StartList("Story_Mini02_Item");
    }

    public void SetList(int troupeId, int personId)
    {
        m_groupId = troupeId;
        m_chrId = personId;
        m_order = false;
        m_filterBtn6Value = Screen.storyUtil.GetDefaultBtnStoryFilter(FilterType.Mini);
        var episodes = FindEpisodes(Screen.mLessonEpisodeInfo);
        // This heading counts open episodes, not read ones.
        SetHeading(episodes.Count(static one => one.openFlag), episodes.Count);
        scrollViewSetupItem();
    }

    protected override void scrollViewSetupItemList()
    {
        var buttons = m_storyCtrlSortBtnMini02;
        buttons.FilterButton.SetLabel(Screen.storyUtil.LessonStoryFilters[m_filterBtn6Value].btnLabel);
        buttons.OrderButton.SetSprite(GetSortSpriteName(m_order));
        var episodes = FindEpisodes(Screen.mLessonEpisodeInfo);
        episodes.Sort(compareSort);
        var lastRead = (AppSceneStory.GlobalStoryPageType, AppSceneStory.GlobalStoryProgramId,
            AppSceneStory.GlobalStoryId, AppSceneStory.GlobalStoryEpisodeId);
        foreach (var episode in episodes)
        {
            // Locked episodes don't end the loop; only the year decides what is listed.
            episode.hideFlag = Screen.storyUtil.CheckHideStory(FilterType.Mini,
                m_filterBtn6Value, StoryUtil.YearOf(episode.opDate));
            if (!episode.hideFlag)
            {
                var episodeKey = (StoryPageType.Mini02, episode.programId, episode.lessonId, episode.lessonEpisodeId);
                AddEpisode(episode, wasReadLast: lastRead == episodeKey);
            }
        }
    }

    /// <summary>
    /// Comparing opDate as plain text gives the order of time only if the year comes first and the
    /// parts have a fixed width. On equal dates the ids decide, so (2, 5, 1) compares as less than
    /// (2, 5, 3). ApplyOrder gets the result in both cases, so ties follow the chosen order too.
    /// </summary>
    protected override int compareSort(LessonEpisodeInfo x, LessonEpisodeInfo y)
    {
        int dateOrder = string.CompareOrdinal(x.opDate, y.opDate);
        return ApplyOrder(dateOrder != 0
            ? dateOrder
            : (x.programId, x.lessonId, x.lessonEpisodeId).CompareTo((y.programId, y.lessonId, y.lessonEpisodeId)));
    }

    protected override void makeItem(int index, SceneObject row)
    {
        var info = m_scrollViewItemList[index];
        row.Name = $"Mini{info.programId}_{info.lessonId}_{info.lessonEpisodeId}";
        row.FindFirst<StoryMini02ItemMain>()!.SetMiniItem02(info, m_inDialogSimple);
    }
}
