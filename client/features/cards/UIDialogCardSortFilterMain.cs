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
        Open(m_tabSort, sorts: true);
        Open(m_tabFilter, sorts: false);
        m_sortMain.Setup();
        m_filterMain.Setup(tagName);

        void Open(CommonDialogTabButton tab, bool sorts) => tab.SetDelegate(state =>
        {
            if (state == CommonDialogTabButton.State.Off) Show(sorts);
        });
    }

    public void Reset(SortType selected, IReadOnlyList<SortType> greyedOut, FilterDataBase filter)
    {
        Show(sorts: true);
        m_sortMain.Reset(selected, greyedOut);
        m_filterMain.ResetButton(filter);
    }

    void Show(bool sorts)
    {
        m_tabSort.EnableTabColor(sorts);
        m_tabFilter.EnableTabColor(!sorts);
        m_sortMain.SetActive(sorts);
        m_filterMain.SetActive(!sorts);
    }

    protected override void Reset()
    {
        setHierarchy(out m_tabSort, "Tab_Sort");
        setHierarchy(out m_tabFilter, "Tab_Filter");
        setHierarchy(out m_sortMain);
        setHierarchy(out m_filterMain);
    }
}
