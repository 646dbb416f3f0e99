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

    /// <summary>The row that the player comes back to, from 1.</summary>
    int m_pageNum = 1;

    public IEnumerator OnAwake(StoryCtrlSortBtnCross storyCtrlSortBtnCross,
        StorySelectMain.inDialogSimpleDelegate inDialogSimple)
    {
        var bar = m_storyCtrlSortBtnCross = storyCtrlSortBtnCross;
        m_inDialogSimple = inDialogSimple;
        bar.disp.SetDelegate(() =>
        {
            m_filterFlag = !m_filterFlag;
            scrollViewItemSetup();
        });
        bar.sub.SetDelegate(() =>
        {
            m_order = !m_order;
            scrollViewItemSetup();
        });
        bar.main.SetDelegate(() => inDialogSortCross(m_filterBtnConditions, m_filterBtnType, (year, type) =>
        {
            (m_filterBtnConditions, m_filterBtnType) = (year, type);
            scrollViewItemSetup();
        }));
        var stories = Screen.Data.OtherStoriesData.FindAll(static one => one.linkItemType == EnumLinkItemType.Item);
        SetHead(StoryUtil.storyEnsembleTexture(AppSceneStory.ensembleId), St_Title07.Text(),
            stories.Count(static one => one.readFlag), stories.Count);
        SetActiveBlankText(false);
        for (var steps = itemCreate(); steps.MoveNext();) yield return null;
        scrollViewItemSetup();
    }

    static int getListIndex(EnumCrossType type, EnumLinkItemType linkItemType, int storyId) =>
        (int)type * 10000 + (int)linkItemType * 1000 + storyId;

    IEnumerator itemCreate()
    {
        var all = Screen.Data.OtherStoriesData;
        for (int i = 0; i < all.Count; i++)
        {
            var one = all[i];
            int key = getListIndex(one.storyType, one.linkItemType, one.storyId);
            var (template, ending) = one.linkItemType switch
            {
                EnumLinkItemType.Title => ("Story_Cross_Item_Title", "_title"),
                EnumLinkItemType.Blank => ("Story_Cross_Item_Blank", "_blank"),
                _ => ("Story_Cross_Item", ""),
            };
            var row = m_scrollViewItemList[key] = Create<StoryCrossItemMain>(template, $"{one.storyType}{key}{ending}");
            bool isCamp = one.storyType == EnumCrossType.Camp;
            if (one.linkItemType == EnumLinkItemType.Title)
            {
                if (isCamp) row.CtrlTitle!.InitCamp();
                else row.CtrlTitle!.InitCross();
            }
            else if (one.linkItemType == EnumLinkItemType.Item)
            {
                if (isCamp) row.CtrlItem!.InitCtrlCamp(one, m_inDialogSimple);
                else row.CtrlItem!.InitCtrlCross(one, m_inDialogSimple);
            }
            if (i % RowsPerFrame == 0) yield return null;
        }
        SetLayerChildren();
    }

    /// <summary>A heading stays above its stories, whichever way they are sorted.</summary>
    int compareSort(OtherStories x, OtherStories y)
    {
        int direction = m_order ? -1 : 1;
        return x.storyType != y.storyType
            ? direction * x.storyType.CompareTo(y.storyType)
            : x.linkItemType != y.linkItemType ? x.linkItemType.CompareTo(y.linkItemType)
            : direction * x.storyId.CompareTo(y.storyId);
    }

    /// <returns>True for a kind of story that the filter hides.</returns>
    bool linkItemFilter(EnumCrossType storyType) =>
        m_filterBtnType != (int)EnumCrossType.All && m_filterBtnType != (int)storyType;

    void scrollViewItemSetup()
    {
        var bar = m_storyCtrlSortBtnCross;
        bool isFiltered = m_filterBtnConditions != 0 || m_filterBtnType != 0;
        bar.main.SetLabel(SysString.GetCommon(isFiltered ? Common.Mix : Common.All) ?? "");
        bar.disp.SetSprite(GetFilterSpriteName(m_filterFlag));
        bar.sub.SetSprite(GetSortSpriteName(m_order));
        var all = Screen.Data.OtherStoriesData;
        all.Sort(compareSort);
        m_pageNum = 1;
        int rowNumber = 1, shownInSection = 0;
        for (int i = 0; i < all.Count; i++)
        {
            var one = all[i];
            one.hideFlag = linkItemFilter(one.storyType) || one.linkItemType switch
            {
                EnumLinkItemType.Blank => shownInSection > 0,
                EnumLinkItemType.Item => m_filterFlag && (one.readFlag || !one.openFlag)
                    || m_filterBtnConditions > 0 && one.Year != m_filterBtnConditions,
                _ => false,
            };
            if (one.linkItemType != EnumLinkItemType.Item) shownInSection = 0;
            else if (!one.hideFlag)
            {
                shownInSection++;
                var page = one.storyType == EnumCrossType.Camp ? StoryPageType.Camp : StoryPageType.Cross;
                if ((AppSceneStory.GlobalStoryPageType, AppSceneStory.GlobalStoryEpisodeId) == (page, one.storyId))
                    m_pageNum = rowNumber;
            }
            var item = m_scrollViewItemList[getListIndex(one.storyType, one.linkItemType, one.storyId)];
            if (item.LabelBlank is { } blank)
                blank.Text = BlankText(all.Count(other =>
                    (other.storyType, other.linkItemType) == (one.storyType, EnumLinkItemType.Item)));
            var row = item.Object;
            row.SiblingIndex = i;
            row.Get<UIScrollViewItem>()!.Hide = one.hideFlag;
            row.Active = !one.hideFlag;
            if (!one.hideFlag) rowNumber++;
        }
        Reposition();
        Refresh(m_pageNum);
    }

    public override void Refresh() => Refresh(m_pageNum);

    void inDialogSortCross(int filterBtnCrossConditions, int filterBtnCrossType, Action<int, int> sortAction)
    {
        var (year, type) = (filterBtnCrossConditions, filterBtnCrossType);
        var filter = UIDialogManager.CreateContent<DialogContMStoryFilter>(
            AppSceneStory.Folder + "DialogContM_StoryFilter", AppSceneStory.TagName);
        filter.SetYears(Screen.Data.Years);
        filter.Setup(value => year = value, value => type = value);
        filter.Init(year, type);
        UIDialogManager.Open(UIDialog.Icon.None, St_Dialog_Title04.Text(), filter, UIDialog.Button.S_Ne_Po,
            [new(SysString.Cancel), new(SysString.OK, () => sortAction(year, type))]);
    }
}
