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
        var bar = m_storyCtrlSortBtnMini02 = storyCtrlSortBtnMini02;
        m_inDialogSimple = inDialogSimple;
        bar.sub.SetDelegate(RefreshAfter(() => m_order = !m_order));
        bar.main.SetDelegate(() => Screen.storyUtil.InDialogSortMini(m_filterBtn6Value,
            chosen => RefreshAfter(() => m_filterBtn6Value = chosen)()));
        StartList("Story_Mini02_Item");
    }

    public void SetList(int groupId, int chrId)
    {
        (m_groupId, m_chrId, m_order, m_filterBtn6Value) =
            (groupId, chrId, false, Screen.storyUtil.GetDefaultBtnStoryFilter(FilterType.Mini));
        var all = FindEpisodes(Screen.mLessonEpisodeInfo);
        SetHead(all.Count(static one => one.openFlag), all.Count);
        scrollViewSetupItem();
    }

    protected override void scrollViewSetupItemList()
    {
        m_storyCtrlSortBtnMini02.main.SetLabel(Screen.storyUtil.FilterBtn6Mini[m_filterBtn6Value].btnLabel);
        m_storyCtrlSortBtnMini02.sub.SetSprite(GetSortSpriteName(m_order));
        var all = FindEpisodes(Screen.mLessonEpisodeInfo);
        all.Sort(compareSort);
        var lastRead = (AppSceneStory.GlobalStoryPageType, AppSceneStory.GlobalStoryProgramId,
            AppSceneStory.GlobalStoryId, AppSceneStory.GlobalStoryEpisodeId);
        foreach (var one in all)
        {
            one.hideFlag = Screen.storyUtil.CheckHideStory(FilterType.Mini, m_filterBtn6Value,
                StoryUtil.YearOf(one.opDate));
            if (!one.hideFlag)
                AddEpisode(one, lastRead == (StoryPageType.Mini02, one.programId, one.lessonId, one.lessonEpisodeId));
        }
    }

    protected override int compareSort(LessonEpisodeInfo x, LessonEpisodeInfo y)
    {
        int date = string.CompareOrdinal(x.opDate, y.opDate);
        return ApplyOrder(date != 0
            ? date
            : (x.programId, x.lessonId, x.lessonEpisodeId).CompareTo((y.programId, y.lessonId, y.lessonEpisodeId)));
    }

    protected override void makeItem(int index, SceneObject row)
    {
        var info = m_scrollViewItemList[index];
        row.Name = $"Mini{info.programId}_{info.lessonId}_{info.lessonEpisodeId}";
        row.FindFirst<StoryMini02ItemMain>()!.SetMiniItem02(info, m_inDialogSimple);
    }
}
