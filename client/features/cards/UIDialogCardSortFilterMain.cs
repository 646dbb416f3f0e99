/*
 * Joins the sort page and the filter page behind two tabs and passes calls on to them. Setup must
 * come first, because it creates the filter rows that Reset and GetFilterData use. Reset loads new
 * choices into both pages and opens the sort page.
 */
using static Quorel.Features.Cards.SortFilterCommon;

namespace Quorel.Features.Cards;

/// <summary>The two pages of a <see cref="UIDialogCardSort"/> and their tabs.</summary>
public sealed class UIDialogCardSortFilterMain : AutoHierarchy
{
    [Authored] CommonDialogTabButton m_tabSort = null!, m_tabFilter = null!;
    [Authored] UIDialogCardSortMain m_sortMain = null!;
    [Authored] UIDialogCardFilterMain m_filterMain = null!;

    public SortType SortType => m_sortMain.SortType;
    public FilterData GetFilterData() => m_filterMain.GetFilterData();

    public void Setup(Tag tagName)
    {
        SetUpTab(m_tabSort, isSortPage: true);
        SetUpTab(m_tabFilter, isSortPage: false);
        m_sortMain.Setup();
        m_filterMain.Setup(tagName);

        // Only a tab that is off switches the page, so tapping the tab of the open page does
        // nothing.
        void SetUpTab(CommonDialogTabButton tab, bool isSortPage) => tab.SetDelegate(state =>
        {
            if (state == CommonDialogTabButton.State.Off) ShowPage(isSortPage);
        });
    }

    public void Reset(SortType selectedType, IReadOnlyList<SortType> greyedOutTypes, FilterDataBase filter)
    {
        ShowPage(isSortPage: true);
        m_sortMain.Reset(selectedType, greyedOutTypes);
        m_filterMain.ResetButton(filter);
    }

    void ShowPage(bool isSortPage)
    {
        m_tabSort.EnableTabColor(isSortPage);
        m_tabFilter.EnableTabColor(!isSortPage);
        m_sortMain.SetActive(isSortPage);
        m_filterMain.SetActive(!isSortPage);
    }

    /// <summary>
    /// Finds the authored parts, unlike the overload with parameters, which loads choices. The tabs
    /// share a type, so they are told apart by name.
    /// </summary>
    protected override void Reset()
    {
        setHierarchy(out m_tabSort, "Tab_Sort");
        setHierarchy(out m_tabFilter, "Tab_Filter");
        setHierarchy(out m_sortMain);
        setHierarchy(out m_filterMain);
    }
}
