using Quorel.Features.Story.Select.Bars;
using static Quorel.Features.Story.Select.StoryData;

namespace Quorel.Features.Story.Select.Panels;

/// <summary>Stories of two cards and of camps, below a heading each. All rows are there at once.</summary>
public sealed class StoryCtrlCross : StoryPanel02Base
{
    const int RowsPerFrame = 4;

    readonly Dictionary<int, StoryCrossItemMain> m_scrollViewItemList = [];
    StoryCtrlSortBtnCross m_storyCtrlSortBtnCross = null!;
    StorySelectMain.inDialogSimpleDelegate m_inDialogSimple = null!;

    /// <summary>Whether the newest stories come first, and stories of two cards above those of the camps.</summary>
    bool m_order;
    bool m_filterFlag;

    /// <summary>The chosen year and the chosen kind of story; 0 for all.</summary>
    int m_filterBtnConditions, m_filterBtnType;

    /// <summary>The number of the row with the story that was read last, from 1. The list scrolls there.</summary>
    int m_pageNum = 1;

    public IEnumerator OnAwake(StoryCtrlSortBtnCross storyCtrlSortBtnCross,
        StorySelectMain.inDialogSimpleDelegate inDialogSimple)
    {
        m_storyCtrlSortBtnCross = storyCtrlSortBtnCross;
        var buttons = storyCtrlSortBtnCross;
        m_inDialogSimple = inDialogSimple;
        buttons.disp.SetDelegate(() =>
        {
            m_filterFlag = !m_filterFlag;
            scrollViewItemSetup();
        });
        buttons.sub.SetDelegate(() =>
        {
            m_order = !m_order;
            scrollViewItemSetup();
        });
        buttons.main.SetDelegate(() => inDialogSortCross(m_filterBtnConditions, m_filterBtnType, (year, type) =>
        {
            m_filterBtnConditions = year;
            m_filterBtnType = type;
            scrollViewItemSetup();
        }));
        var stories = Screen.Data.OtherStoriesData.FindAll(static one => one.linkItemType == EnumLinkItemType.Item);
        SetHeading(StoryUtil.storyEnsembleTexture(AppSceneStory.ensembleId), St_Title07.Text(),
            stories.Count(static one => one.readFlag), stories.Count);
        SetActiveBlankText(false);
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
            var story = stories[i];
            int key = getListIndex(story.storyType, story.linkItemType, story.storyId);
            var (template, nameEnding) = story.linkItemType switch
            {
                EnumLinkItemType.Title => (Template: "Story_Cross_Item_Title", NameEnding: "_title"),
                EnumLinkItemType.Blank => (Template: "Story_Cross_Item_Blank", NameEnding: "_blank"),
                _ => (Template: "Story_Cross_Item", NameEnding: ""),
            };
            string name = $"{story.storyType}{key}{nameEnding}";
            var row = m_scrollViewItemList[key] = Create<StoryCrossItemMain>(template, name);
            bool isCamp = story.storyType == EnumCrossType.Camp;
            if (story.linkItemType == EnumLinkItemType.Title)
            {
                if (isCamp) row.CtrlTitle!.InitCamp();
                else row.CtrlTitle!.InitCross();
            }
            else if (story.linkItemType == EnumLinkItemType.Item)
            {
                if (isCamp) row.CtrlItem!.InitCtrlCamp(story, m_inDialogSimple);
                else row.CtrlItem!.InitCtrlCross(story, m_inDialogSimple);
            }
            if (i % RowsPerFrame == 0) yield return null;
        }
        SetLayerChildren();
    }

    /// <summary>A heading stays above its stories, whichever way they are sorted.</summary>
    int compareSort(OtherStories x, OtherStories y)
    {
        int direction = m_order ? -1 : 1;
        if (x.storyType != y.storyType) return direction * x.storyType.CompareTo(y.storyType);
        if (x.linkItemType != y.linkItemType) return x.linkItemType.CompareTo(y.linkItemType);
        return direction * x.storyId.CompareTo(y.storyId);
    }

    /// <returns>True for a kind of story that the filter hides.</returns>
    bool linkItemFilter(EnumCrossType storyType)
    {
        var chosenType = (EnumCrossType)m_filterBtnType;
        return chosenType != EnumCrossType.All && chosenType != storyType;
    }

    void scrollViewItemSetup()
    {
        var buttons = m_storyCtrlSortBtnCross;
        bool isFiltered = m_filterBtnConditions != 0 || m_filterBtnType != 0;
        buttons.main.SetLabel(SysString.GetCommon(isFiltered ? Common.Mix : Common.All) ?? "");
        buttons.disp.SetSprite(GetFilterSpriteName(m_filterFlag));
        buttons.sub.SetSprite(GetSortSpriteName(m_order));
        var stories = Screen.Data.OtherStoriesData;
        stories.Sort(compareSort);
        m_pageNum = 1;
        int rowNumber = 1;
        int shownStoriesOfType = 0;
        for (int i = 0; i < stories.Count; i++)
        {
            var story = stories[i];
            story.hideFlag = linkItemFilter(story.storyType) || story.linkItemType switch
            {
                EnumLinkItemType.Blank => shownStoriesOfType > 0, // the row says that there are no stories
                EnumLinkItemType.Item => m_filterFlag && (story.readFlag || !story.openFlag)
                    || m_filterBtnConditions > 0 && story.Year != m_filterBtnConditions,
                _ => false,
            };
            if (story.linkItemType != EnumLinkItemType.Item) shownStoriesOfType = 0;
            else if (!story.hideFlag)
            {
                shownStoriesOfType++;
                var page = story.storyType == EnumCrossType.Camp ? StoryPageType.Camp : StoryPageType.Cross;
                if ((AppSceneStory.GlobalStoryPageType, AppSceneStory.GlobalStoryEpisodeId) == (page, story.storyId))
                    m_pageNum = rowNumber;
            }
            var storyItem = m_scrollViewItemList[getListIndex(story.storyType, story.linkItemType, story.storyId)];
            if (storyItem.LabelBlank is { } blankLabel)
                blankLabel.Text = BlankText(stories.Count(other =>
                    (other.storyType, other.linkItemType) == (story.storyType, EnumLinkItemType.Item)));
            var row = storyItem.Object;
            row.SiblingIndex = i;
            row.Get<UIScrollViewItem>()!.Hide = story.hideFlag;
            row.Active = !story.hideFlag;
            if (!story.hideFlag) rowNumber++;
        }
        Reposition();
        Refresh(m_pageNum);
    }

    public override void Refresh() => Refresh(m_pageNum);

    /// <param name="sortAction">Called with the chosen year and the chosen kind of stories after OK.</param>
    void inDialogSortCross(int filterBtnCrossConditions, int filterBtnCrossType, Action<int, int> sortAction)
    {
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
