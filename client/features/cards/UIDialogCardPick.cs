using static Quorel.Features.Cards.SortFilterCommon;

namespace Quorel.Features.Cards;

/// <summary>
/// The base of dialogs with a grid of cards, which the player sorts and filters. The derived dialogs decide what a tap
/// does.
/// </summary>
public abstract class UIDialogCardPick : UIDialog
{
    protected UIDialogSelectActorMain m_scrollView = null!;
    protected SortType m_sortType = SortType.Rarity;
    protected OrderType m_currentOrderType;
    protected FilterData m_filterData = null!;
    protected Action? m_finishDel;
    protected Tag m_tagName;
    UIDialogCardSort? m_dialogSort;

    /// <summary>The sort keys that make no sense in this dialog.</summary>
    protected abstract IReadOnlyList<SortType> GreyOutTypeList { get; }

    /// <summary>Shows the grid anew, from the top.</summary>
    protected abstract void sort();

    /// <summary>Prepares the content. Called once, when the dialog has been made.</summary>
    protected void Setup(Action? finishDel, Tag tagName)
    {
        m_finishDel = finishDel;
        m_tagName = tagName;
        m_scrollView = ui!.Get<UIDialogSelectActorMain>()!;
        m_scrollView.TagName = tagName;
        m_scrollView.scrollViewCamera!.FastScrollView(); // doesn't measure the cards again while they move
        m_scrollView.SetBlankText(Notice.Di_BlankText_Member.Text());
        AppClickSoundEventClick.Get(m_scrollView.SortCollider.Object).Click += _ => pressSort();
        AppClickSoundEventClick.Get(m_scrollView.UpDownCollider.Object).Click += _ => pressUpDown();
    }

    protected void Load(SavedSort savedSort)
    {
        m_sortType = savedSort.SortType;
        m_currentOrderType = savedSort.OrderType;
        m_filterData = savedSort.FilterData;
        m_scrollView.SetLabelSortFilter(m_sortType, m_filterData);
    }

    protected void Save(SavedSort savedSort)
    {
        savedSort.SortType = m_sortType;
        savedSort.OrderType = m_currentOrderType;
        savedSort.FilterData = m_filterData;
    }

    protected void ShowCount(int shownCount, int totalCount)
    {
        m_scrollView.SetOrderSprite(m_currentOrderType == OrderType.Descending);
        m_scrollView.SetHaveLabel(shownCount, totalCount);
        m_scrollView.EnableBlankText(shownCount == 0);
    }

    protected virtual void pressSort() => inSortDialog();

    /// <summary>Reverses the order of the cards.</summary>
    protected void pressUpDown()
    {
        m_currentOrderType = m_currentOrderType == OrderType.Ascending ? OrderType.Descending : OrderType.Ascending;
        sort(); // the cards
    }

    /// <summary>Opens the dialog in which the player sorts and filters the cards.</summary>
    protected virtual void inSortDialog()
    {
        m_dialogSort ??= UIDialogManager.CreateCardSort(finishDel: null, (sortType, filterData) =>
        {
            (m_sortType, m_filterData) = (sortType, filterData);
            m_scrollView.SetLabelSortFilter(sortType, filterData);
            sort(); // the cards
        }, App.UI.Fore, m_tagName);
        m_dialogSort.In(m_sortType, GreyOutTypeList, m_filterData);
    }
}
