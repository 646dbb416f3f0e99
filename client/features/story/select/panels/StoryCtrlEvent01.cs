/*
 * Keeps one picture row for each event story and shows those that pass the year filter. OnAwake
 * has to run first, because SetList reads the button it stores. SetList creates missing rows,
 * reuses the others and rebuilds m_shownIds; it runs again when the year dialog returns a choice.
 * RefreshPop only renews existing rows, without filtering or arranging.
 */
using Quorel.Features.Story.Select.Bars;
using FilterType = Quorel.Features.Story.Select.StoryUtil.StoryFilterType;

namespace Quorel.Features.Story.Select.Panels;

/// <summary>The stories of events, the newest first.</summary>
public sealed class StoryCtrlEvent01 : StoryPicturesPanel
{
    /// <summary>
    /// Rows by name, such as Event12 for story 12; a hidden row stays here, so choosing its year
    /// again needs no new object.
    /// </summary>
    readonly Dictionary<string, StoryEvent01ItemMain> m_eventScrollViewItemList = [];
    StorySelectMain.SetEvent02Delegate m_setEvent02 = null!;
    StoryCtrlSortBtnEvent01 m_storyCtrlSortBtnEvent01 = null!;
    int m_filterBtn6EventValue;

    /// <summary>The number of the chosen year among the filters, from 1.</summary>
    int ChosenYear { get => m_filterBtn6EventValue; set => m_filterBtn6EventValue = value; }

    public void OnAwake(StoryCtrlSortBtnEvent01 storyCtrlSortBtnEvent01,
        StoryCtrlSortBtnEvent03 storyCtrlSortBtnEvent03, StorySelectMain.SetEvent02Delegate setEvent02)
    {
        m_storyCtrlSortBtnEvent01 = storyCtrlSortBtnEvent01;
        m_setEvent02 = setEvent02;
        // The default year is set here and not in SetList, so a later SetList keeps the player's
        // last choice.
        ChosenYear = Screen.storyUtil.GetDefaultBtnStoryFilter(FilterType.Event);
        storyCtrlSortBtnEvent03.SetTicketLabel(); // shows the player's bookmarks
        storyCtrlSortBtnEvent01.YearButton.SetDelegate(() => Screen.storyUtil.InDialogSortEvent(ChosenYear,
            chosen =>
            {
                ChosenYear = chosen;
                SetList();
            }));
    }

    public void SetList()
    {
        m_storyCtrlSortBtnEvent01.YearButton.SetLabel(Screen.storyUtil.EventStoryFilters[ChosenYear].btnLabel);
        int rowIndex = 0;
        m_shownIds.Clear();
        foreach (int story in Screen.mEventStorInfoList.Keys.OrderDescending())
        {
            string name = $"Event{story}";
            if (!m_eventScrollViewItemList.TryGetValue(name, out var row))
            {
                row = m_eventScrollViewItemList[name] = Create<StoryEvent01ItemMain>("Story_Event01_Item", name);
                row.SetEventItem01(m_setEvent02, story);
            }
            bool isHidden = Screen.storyUtil.CheckHideStory(FilterType.Event, ChosenYear,
                StoryUtil.YearOf(Screen.mEventStorInfoList[story].opDate));
            // Without this the list would still have room for the pictures that are hidden now.
            row.Object.Get<UIScrollViewItem>()!.Hide = isHidden;
            row.Object.Active = !isHidden;
            // Hidden rows take an index too, so the siblings follow the descending story numbers
            // whatever the filter is.
            row.Object.SiblingIndex = rowIndex++;
            if (!isHidden) m_shownIds.Add(story);
        }
        // When the filter leaves nothing, the loop has already switched each row off, and
        // arranging is skipped.
        if (m_shownIds.Count == 0) return;
        ArrangePictures();
        SetLayerChildren();
    }

    /// <summary>
    /// A story without an episode record counts as having nothing new.
    /// </summary>
    protected override bool HasNew(int id) => Screen.mEventStoryEpisodeInfo.TryGetValue(id, out var episodes)
        && episodes.Exists(static one => one is { openFlag: true, readFlag: false });

    /// <summary>Updates the numbers of new episodes, after one was opened.</summary>
    public void RefreshPop()
    {
        foreach (var row in m_eventScrollViewItemList.Values) row.RefreshPop();
    }
}
