using static Quorel.Features.Cards.SortFilterCommon;

namespace Quorel.Features.Member;

/// <summary>A page with a grid of cards, which the player sorts by two buttons.</summary>
public abstract class MemberSortBtn : MemberCommonBase
{
    [Authored] protected ScrollViewCtrl m_scrollViewCtrl = null!;
    [Authored] protected SortDisplay m_sortDisplay = null!;
    [Authored] protected BtnSort m_btnSort = null!;
    [Authored] protected BtnOrder m_btnOrder = null!;

    protected override bool HasCards => true;

    /// <summary>Fills the grid, sorted as the player left the page.</summary>
    /// <param name="sort">Shows the cards in an order, and returns how many they are.</param>
    /// <param name="grayedOutClickDel">Called when the player taps a card that can't be chosen.</param>
    protected void FillGrid(List<MemberCardData> cards, Action<UCardObject> cardTapDel,
        Func<OrderType, SortType, FilterData, int> sort, Action onReady,
        IReadOnlyList<UCardObject>? selectedCards = null, Action<UCardObject>? grayedOutClickDel = null)
    {
        m_btnSort.settingSortFilterDel = m_btnOrder.settingSortFilterDel = sort;
        m_scrollViewCtrl.Init(cards.GetUCardObjList(), cardTapDel, () =>
        {
            m_btnSort.Sort();
            m_btnSort.Init();
            m_btnOrder.Init();
            CardData.ListStartsAtTop = false;
            onReady();
        }, m_btnSort.SortType, m_btnSort.FilterData, cards.GetGrayedOutList(), selectedCards, grayedOutClickDel);
    }

    /// <summary>Returns the cards in their order, but the ones that can't be chosen come last.</summary>
    protected static List<UCardObject> PutGreyedLast(List<UCardObject> cards, List<MemberCardData> allCards)
    {
        var greyedCardNumbers = allCards.GetGrayedOutList().Select(static card => card.card_no).ToHashSet();
        return [.. cards.OrderBy(card => greyedCardNumbers.Contains(card.card_no))];
    }

    protected int ShowCards(List<UCardObject> cards, SortType shownValue, FilterData filter,
        SortDisplay.CardType cardType = SortDisplay.CardType.Member)
    {
        CardGrid.OnSort(cards, shownValue, filter, CardData.ListStartsAtTop);
        m_sortDisplay.Init(cards.Count, cardType);
        return cards.Count;
    }

    /// <summary>Shows on a tab how many of its cards are chosen.</summary>
    protected static void ShowChosenCount(CommonTab tabs, int tabIndex, int count) =>
        popControll(tabs, tabIndex, count);

    protected static void popControll(CommonTab tabs, int tabIndex, int count)
    {
        tabs.PopSetActive(tabIndex, count > 0);
        tabs.PopSetNum(tabIndex, count);
    }

    /// <summary>The button that says how the list is sorted, and opens the dialog to change that.</summary>
    public sealed class BtnSort : SortFilter
    {
        [Authored] CommonButton m_button = null!;

        protected override void Made() =>
            m_button.SetDelegate(_ =>
                MemberDialogManager.Instance!.CardSortDialogOpen(finishDel: null, OnChosen, SortType, FilterData));

        void OnChosen(SortType sortType, FilterData filter)
        {
            Choose(OrderType, sortType, filter);
            Init();
        }

        /// <summary>Shows how the present page is sorted.</summary>
        public void Init() => m_button.SetLabel(SortFilterLabel(SortType, FilterData));
    }

    /// <summary>The button that turns the order round.</summary>
    public sealed class BtnOrder : SortFilter
    {
        const string AscSpriteName = "SortBtn_Up", DesSpriteName = "SortBtn_Dw";

        [Authored] CommonButton m_button = null!;

        protected override void Made() => m_button.SetDelegate(_ =>
        {
            Choose(OrderType == OrderType.Ascending ? OrderType.Descending : OrderType.Ascending, SortType, FilterData);
            Init();
        });

        /// <summary>Shows the order of the present page.</summary>
        public void Init() => m_button.SetSprite(OrderType == OrderType.Ascending ? AscSpriteName : DesSpriteName);
    }
}
