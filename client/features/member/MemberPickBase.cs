using static Quorel.Features.Cards.SortFilterCommon;
using Jump = Quorel.Features.Member.AppSceneMember.Jump;
using Words = Quorel.Text.FixedStringAppStringMember.ID;

namespace Quorel.Features.Member;

/// <summary>A page on which up to twenty cards are chosen, to do something with all of them.</summary>
public abstract class MemberPickBase : MemberSortBtn
{
    /// <summary>The number of cards that can be chosen at most.</summary>
    protected const int SelectMax = LevelUpSelectData.MaxSelect;

    [Authored] protected CommonButton m_btnClear = null!, m_btnGo = null!;
    [Authored] protected Label m_selectNum = null!, m_memberNum = null!, m_storageNum = null!;

    /// <summary>
    /// The chosen cards, in the order of the choice. They may come from the company and from the waiting room.
    /// </summary>
    protected List<UCardObject> m_selectUCardObjList = [];

    /// <summary>The cards that the grid shows.</summary>
    protected abstract List<MemberCardData> Cards { get; }

    /// <summary>Whether no more cards can be chosen.</summary>
    protected virtual bool IsFull => m_selectUCardObjList.Count >= SelectMax;

    /// <summary>How many cards the choice brings to the company, and how many to the waiting room.</summary>
    protected abstract (int Members, int Stored) CountChanges { get; }

    protected override void Made() => m_btnClear.SetDelegate(_ => Clear());

    /// <summary>Clears the choice and fetches the cards of the waiting room, then calls <c>onReady</c>.</summary>
    protected void FetchStoredCards(Action onReady) => MemberAPIManager.Instance!.CardStorageList(() =>
    {
        Dialogs.OnCardDetailsClosed = OnDetailsClosed;
        m_selectUCardObjList = [];
        CardData.ListStartsAtTop = true;
        onReady();
    });

    protected void StartPicking(Action onReady) => FillGrid(Cards, onClick, SortCards, () =>
    {
        ShowSelection();
        onReady();
    }, grayedOutClickDel: OnGreyedCardClick);

    protected int SortCards(OrderType order, SortType sortType, FilterData filter)
    {
        var sortedCards = Cards.Sort(order, sortType, filter).GetUCardObjList();
        return ShowCards(PutGreyedLast(sortedCards, Cards), MemberManager.levelUpSortType(sortType), filter,
            AppSceneMember.ShowsStorage ? SortDisplay.CardType.Storage : SortDisplay.CardType.Member);
    }

    protected static void TellTooFewActorsStay() => Tell(Mb_Dialog_Title17, Mb_Dialog_Text09);
    protected static void TellChoiceIsFull(Words title) => Tell(title, Mb_Dialog_Text19);

    /// <summary>Says why the card can't be chosen.</summary>
    protected abstract void OnGreyedCardClick(UCardObject card);

    protected virtual void onClick(UCardObject card)
    {
        if (m_selectUCardObjList.RemoveAll(chosenCard => chosenCard.card_no == card.card_no) > 0) Unmark([card]);
        else m_selectUCardObjList.Add(card);
        ShowSelection();
    }

    protected void Clear()
    {
        Unmark(FindChosenInGrid());
        m_selectUCardObjList = [];
        ShowSelection();
    }

    static void Unmark(List<UCardObject> cards)
    {
        CardGrid.SetSelectFrame(cards, enable: false);
        CardGrid.SetBadgeCount(cards, Features.Cards.CardIconManager.NoBadge);
    }

    /// <summary>Returns the chosen cards that are in the grid.</summary>
    List<UCardObject> FindChosenInGrid()
    {
        var shownCardNumbers = Cards.GetCardNoList().ToHashSet();
        return m_selectUCardObjList.FindAll(card => shownCardNumbers.Contains(card.card_no));
    }

    /// <summary>
    /// Numbers the chosen cards, greys out all others that can't be chosen now, and shows the counts.
    /// </summary>
    protected virtual void ShowSelection()
    {
        var chosenInGrid = FindChosenInGrid();
        int selectedCount = m_selectUCardObjList.Count;
        var chosenCardNumbers = m_selectUCardObjList.Select(static card => card.card_no).ToHashSet();
        var allCards = Cards.GetUCardObjList();
        CardGrid.SetGreyedOut(allCards, enable: false);
        var refusedCards = IsFull ? allCards : Cards.GetGrayedOutList();
        CardGrid.SetGreyedOut(refusedCards.FindAll(card => !chosenCardNumbers.Contains(card.card_no)), enable: true);
        CardGrid.SetSelectFrame(chosenInGrid, enable: true);
        foreach (var card in chosenInGrid) CardGrid.SetBadgeCount([card], m_selectUCardObjList.IndexOf(card) + 1);
        m_selectNum.Text =
            $"{MemberColour.ForChange(selectedCount > 0)}{selectedCount}{MemberColour.Plain}/{SelectMax}";
        ShowCounts();
        m_btnClear.Enable(selectedCount > 0);
        m_btnGo.Enable(selectedCount > 0);
    }

    /// <summary>Hides the marks of the chosen cards. The choice itself is kept.</summary>
    protected void HideSelection()
    {
        Unmark(FindChosenInGrid());
        CardGrid.SetGreyedOut(Cards.GetUCardObjList(), enable: false);
        ShowCounts();
    }

    /// <summary>
    /// Shows how full the company and the waiting room will be when the chosen cards have moved or gone.
    /// </summary>
    protected void ShowCounts()
    {
        var memberManager = MemberManager.Instance!;
        var (memberChange, storageChange) = CountChanges;
        m_memberNum.Text = FormatCount(memberManager.MemberCardCount, memberChange, memberManager.MaxPossessionMember);
        m_storageNum.Text = FormatCount(
            memberManager.StorageCardCount, storageChange, memberManager.MaxPossessionStorage);

        static string FormatCount(int count, int change, int max) =>
            $"{MemberColour.ForChange(change != 0)}{count + change}{MemberColour.Plain}/{max}";
    }

    /// <summary>Asks, and moves the chosen cards between the company and the waiting room.</summary>
    protected void MoveCards(bool intoStorage)
    {
        var cards = m_selectUCardObjList;
        var numbers = cards.GetCardNoList();
        var api = MemberAPIManager.Instance!;
        Dialogs.ListConfirmPartnerDialogOpen(cards,
            intoStorage ? MemberConfirmMove.DialogType.MemberList : MemberConfirmMove.DialogType.StorageList, () =>
            {
                if (intoStorage) api.CardStorageMovePutAway(numbers, OnCardsMoved);
                else api.CardStorageMoveTakeOut(numbers, OnCardsMoved);
            });

        void OnCardsMoved()
        {
            var oldCardList = intoStorage ? CardData.memberCardDataList : CardData.storageCardDataList;
            var newCardList = intoStorage ? CardData.storageCardDataList : CardData.memberCardDataList;
            oldCardList.Remove(numbers);
            newCardList.Add(cards);
            Refresh();
            Dialogs.SimpleMiYesDialogOpen(Mb_Dialog_Title23.Text(),
                (intoStorage ? Mb_Dialog_Text16 : Mb_Dialog_Text15).Text(),
                (intoStorage ? Mb_ToWaitingRoom : Mb_ToCardList).Text(),
                UIDialog.Icon.Info, () => Leave(intoStorage ? Jump.Storage : Jump.TabList), cancelDel: null);
        }
    }

    /// <summary>Shows the list from its top, when the chosen cards have moved or gone.</summary>
    protected void Refresh()
    {
        m_selectUCardObjList = [];
        m_btnSort.SortFromTop();
        ShowSelection();
    }

    /// <summary>
    /// Updates the page when a card's details have closed. A card that the player has locked there is no longer chosen.
    /// </summary>
    protected void OnDetailsClosed(UCardObject card)
    {
        Cards.Update(card);
        if (Cards.GetGrayedOutList().Exists(greyedCard => greyedCard.card_no == card.card_no)
            && m_selectUCardObjList.Exists(chosenCard => chosenCard.card_no == card.card_no)) onClick(card);
        else ShowSelection();
    }
}
