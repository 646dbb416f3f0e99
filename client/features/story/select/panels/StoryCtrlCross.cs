/*
 * Lists cross and camp stories below their headings, and sorts and filters them without creating
 * the rows again. OnAwake connects the buttons, creates a row for each entry over several frames
 * and then calls scrollViewItemSetup. The buttons change a setting and call that same method,
 * which sorts the entries, decides which are hidden, puts the rows in the same order and scrolls
 * to the story that was read last. Entry and row are tied together by the key from getListIndex.
 */
using Quorel.Features.Story.Select.Bars;
using static Quorel.Features.Story.Select.StoryData;

namespace Quorel.Features.Story.Select.Panels;

/// <summary>Stories of two cards and of camps, below a heading each. All rows are there at once.</summary>
public sealed class StoryCtrlCross : StoryPanel02Base
{
    const int RowsPerFrame = 4;
    const Common FilteredLabel = Common.Mix;

    /// <summary>
    /// Rows are found by key and not by position, because sorting moves the entries.
    /// </summary>
    readonly Dictionary<int, StoryCrossItemMain> m_scrollViewItemList = [];
    StoryCtrlSortBtnCross m_storyCtrlSortBtnCross = null!;
    StorySelectMain.inDialogSimpleDelegate m_inDialogSimple = null!;

    bool m_order, m_filterFlag;
    int m_filterBtnConditions, m_filterBtnType;

    int m_pageNum = 1;

    /// <summary>The number of the row with the story that was read last, from 1. The list scrolls there.</summary>
    int RowOfLastReadStory { get => m_pageNum; set => m_pageNum = value; }

    /// <summary>Whether the newest stories come first, and stories of two cards above those of the camps.</summary>
    bool IsNewestFirst { get => m_order; set => m_order = value; }

    /// <summary>Whether only stories are listed that are open and weren't read yet.</summary>
    bool ShowsOnlyNew { get => m_filterFlag; set => m_filterFlag = value; }

    /// <summary>The year whose stories are listed; 0 for all.</summary>
    int ChosenYear { get => m_filterBtnConditions; set => m_filterBtnConditions = value; }

    /// <summary>The kind of stories that is listed; 0 for all.</summary>
    int ChosenType { get => m_filterBtnType; set => m_filterBtnType = value; }

    public IEnumerator OnAwake(StoryCtrlSortBtnCross storyCtrlSortBtnCross,
        StorySelectMain.inDialogSimpleDelegate inDialogSimple)
    {
        m_storyCtrlSortBtnCross = storyCtrlSortBtnCross;
        var buttons = storyCtrlSortBtnCross;
        m_inDialogSimple = inDialogSimple;
        buttons.OnlyNewButton.SetDelegate(() =>
        {
            ShowsOnlyNew = !ShowsOnlyNew;
            scrollViewItemSetup();
        });
        buttons.OrderButton.SetDelegate(() =>
        {
            IsNewestFirst = !IsNewestFirst;
            scrollViewItemSetup();
        });
        buttons.FilterButton.SetDelegate(() => inDialogSortCross(ChosenYear, ChosenType, (year, type) =>
        {
            ChosenYear = year;
            ChosenType = type;
            scrollViewItemSetup();
        }));
        var stories = Screen.Data.OtherStoriesData.FindAll(static one => one.IsStoryRow);
        SetHeading(StoryUtil.storyEnsembleTexture(AppSceneStory.ensembleId), St_Title07.Text(),
            stories.Count(static one => one.readFlag), stories.Count);
        SetActiveBlankText(false);
        // Each step of itemCreate takes a frame. scrollViewItemSetup has to wait for the last one,
        // as it looks up a row for each entry and a missing key would throw.
        for (var steps = itemCreate(); steps.MoveNext();) yield return null;
        scrollViewItemSetup();
    }

    /// <summary>The key of a row, which holds its kind of story, its kind of row and the story's number.</summary>
    static int getListIndex(EnumCrossType type, EnumLinkItemType linkItemType, int storyId) =>
        (int)type * 10000 + (int)linkItemType * 1000 + storyId;

    IEnumerator itemCreate()
    {
        var stories = Screen.Data.OtherStoriesData;
        for (int i = 0; i < stories.Count; i++)
        {
            var entry = stories[i];
            // If the kind of story is 2, the kind of row 1 and the story 34, the key is 20000 +
            // 1000 + 34 = 21034. Story numbers must stay below 1000: story 1034 with row kind 0
            // would get the same key.
            int key = getListIndex(entry.storyType, entry.linkItemType, entry.storyId);
            var (template, nameEnding) = entry.linkItemType switch
            {
                EnumLinkItemType.Title => (Template: "Story_Cross_Item_Title", NameEnding: "_title"),
                EnumLinkItemType.Blank => (Template: "Story_Cross_Item_Blank", NameEnding: "_blank"),
                _ => (Template: "Story_Cross_Item", NameEnding: ""),
            };
            string name = $"{entry.storyType}{key}{nameEnding}";
            var row = m_scrollViewItemList[key] = Create<StoryCrossItemMain>(template, name);
            bool isCamp = entry.storyType == EnumCrossType.Camp;
            if (entry.IsHeadingRow)
            {
                if (isCamp) row.CtrlTitle!.InitCamp();
                else row.CtrlTitle!.InitCross();
            }
            else if (entry.IsStoryRow)
            {
                if (isCamp) row.CtrlItem!.InitCtrlCamp(entry, m_inDialogSimple);
                else row.CtrlItem!.InitCtrlCross(entry, m_inDialogSimple);
            }
            // This yields after rows 0, 4, 8 and so on, so the first step creates one row and a
            // later one up to four.
            if (i % RowsPerFrame == 0) yield return null;
        }
        SetLayerChildren();
    }

    /// <summary>A heading stays above its stories, whichever way they are sorted.</summary>
    int compareSort(OtherStories x, OtherStories y)
    {
        // The direction applies to the kind of story and to its number, but not to the kind of
        // row. With the newest first, stories 3 and 7 compare as -1 * -1 = 1, so 7 comes first.
        int direction = IsNewestFirst ? -1 : 1;
        if (x.storyType != y.storyType) return direction * x.storyType.CompareTo(y.storyType);
        if (x.linkItemType != y.linkItemType) return x.linkItemType.CompareTo(y.linkItemType);
        return direction * x.storyId.CompareTo(y.storyId);
    }

    /// <returns>True for a kind of story that the filter hides.</returns>
    bool linkItemFilter(EnumCrossType storyType)
    {
        var chosenType = (EnumCrossType)ChosenType;
        return chosenType != EnumCrossType.All && chosenType != storyType;
    }

    void scrollViewItemSetup()
    {
        var buttons = m_storyCtrlSortBtnCross;
        // The label depends on year and kind only; the switch for new stories shows its state by
        // its own sprite.
        bool isFiltered = ChosenYear != 0 || ChosenType != 0;
        buttons.FilterButton.SetLabel(SysString.GetCommon(isFiltered ? FilteredLabel : Common.All) ?? "");
        buttons.OnlyNewButton.SetSprite(GetFilterSpriteName(ShowsOnlyNew));
        buttons.OrderButton.SetSprite(GetSortSpriteName(IsNewestFirst));
        var stories = Screen.Data.OtherStoriesData;
        stories.Sort(compareSort);
        RowOfLastReadStory = 1;
        int rowNumber = 1;
        int shownStoriesOfType = 0;
        for (int i = 0; i < stories.Count; i++)
        {
            var entry = stories[i];
            // The filter by kind hides headings and blank rows too, while year and the switch for
            // new ones affect only stories. A blank row relies on the count of stories shown
            // before it, so it must sort after the stories of its kind. If one of three stories
            // passes, the count is 1 and the blank row is hidden; if none does, it is 0 and the
            // row appears.
            entry.hideFlag = linkItemFilter(entry.storyType) || entry.linkItemType switch
            {
                EnumLinkItemType.Blank => shownStoriesOfType > 0, // the row says that there are no stories
                EnumLinkItemType.Item => ShowsOnlyNew && (entry.readFlag || !entry.openFlag)
                    || ChosenYear > 0 && entry.Year != ChosenYear,
                _ => false,
            };
            // The count starts again only here, after a blank row's hideFlag was worked out from
            // it.
            if (!entry.IsStoryRow) shownStoriesOfType = 0;
            else if (!entry.hideFlag)
            {
                shownStoriesOfType++;
                var page = entry.storyType == EnumCrossType.Camp ? StoryPageType.Camp : StoryPageType.Cross;
                // The page is compared too, since the number alone doesn't tell a cross story from
                // a camp story.
                if ((AppSceneStory.GlobalStoryPageType, AppSceneStory.GlobalStoryEpisodeId) == (page, entry.storyId))
                    RowOfLastReadStory = rowNumber;
            }
            var storyItem = m_scrollViewItemList[getListIndex(entry.storyType, entry.linkItemType, entry.storyId)];
            // The count ignores the filters: for a kind with five stories BlankText gets 5, even
            // if they are all hidden.
            if (storyItem.LabelBlank is { } blankLabel)
                blankLabel.Text = BlankText(
                    stories.Count(other => other.IsStoryRow && other.storyType == entry.storyType));
            var row = storyItem.Object;
            row.SiblingIndex = i;
            row.Get<UIScrollViewItem>()!.Hide = entry.hideFlag;
            row.Active = !entry.hideFlag;
            // Hidden rows keep a sibling index but get no number. With the heading shown and the
            // first story hidden, the second story is row 2.
            if (!entry.hideFlag) rowNumber++;
        }
        Reposition();
        Refresh(RowOfLastReadStory);
    }

    public override void Refresh() => Refresh(RowOfLastReadStory);

    /// <param name="sortAction">Called with the chosen year and the chosen kind of stories after OK.</param>
    void inDialogSortCross(int filterBtnCrossConditions, int filterBtnCrossType, Action<int, int> sortAction)
    {
        // The dialog changes only these copies, so the list keeps its filter unless OK passes them
        // on.
        int chosenYear = filterBtnCrossConditions;
        int chosenType = filterBtnCrossType;
        var filter = UIDialogManager.CreateContent<DialogContMStoryFilter>(
            AppSceneStory.Folder + "DialogContM_StoryFilter", AppSceneStory.TagName);
        filter.SetYears(Screen.Data.Years);
        filter.Setup(year => chosenYear = year, type => chosenType = type);
        filter.Init(chosenYear, chosenType);
        UIDialogManager.Open(UIDialog.Icon.None, St_Dialog_Title04.Text(), filter, UIDialog.Button.S_Ne_Po,
            [new(SysString.Cancel), new(SysString.OK, () => sortAction(chosenYear, chosenType))]);
    }
}
