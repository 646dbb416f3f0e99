/*
 * Serves both levelling up and blooming, with AppSceneMember.listType deciding between them at
 * each step. Init sets the title bar and fills the grid through ShowCandidates, handing it
 * listSettingSortFilter to order the cards. A tap on a usable card goes to PickCard, which saves
 * the card in MemberManager and leaves for the next page. A tap on a greyed one goes to
 * OnGreyedCardClick, which only explains the refusal.
 */
using static Quorel.Features.Cards.SortFilterCommon;
using Jump = Quorel.Features.Member.AppSceneMember.Jump;
using ListType = Quorel.Features.Member.AppSceneMember.ListType;
using Words = Quorel.Text.FixedStringAppStringMember.ID;

namespace Quorel.Features.Member;

/// <summary>The page on which the player chooses the card to level up or to bloom.</summary>
public sealed class MemberList : MemberSortBtn
{
    const Words LevelUpTitle = Mb_Title03, BloomTitle = Mb_Title06;

    static bool IsLevelUp => AppSceneMember.listType == ListType.LevelUp;

    public override void Init()
    {
        if (IsLevelUp)
            SetTitleBar(LevelUpTitle, Mb_Title03_FlowText01, Mb_Title03_FlowText02, Mb_Title03_FlowText03,
                backPage: Jump.Top);
        else
            SetTitleBar(BloomTitle, Mb_Title06_FlowText01, Mb_Title06_FlowText02, Mb_Title06_FlowText03,
                backPage: Jump.Top);
        CardData.ListStartsAtTop = true;
        // For a bloom the cards of the waiting room are fetched first, to tell the player when the second copy of a
        // card lies there.
        if (IsLevelUp) ShowCandidates();
        else MemberAPIManager.Instance!.CardStorageList(ShowCandidates);

        void ShowCandidates() => FillGrid(CardData.memberCardDataList, PickCard, listSettingSortFilter,
            () => In(IsLevelUp ? TutorialSubDef.ScreenType.Practice : TutorialSubDef.ScreenType.Evolution),
            grayedOutClickDel: OnGreyedCardClick);
    }

    int listSettingSortFilter(OrderType order, SortType sortType, FilterData filter)
    {
        var cards = CardData.memberCardDataList;
        var sortedCards = cards.Sort(order, sortType, filter).GetUCardObjList();
        // For a bloom the icons show the bloom count whatever the sort key is. For levelling up
        // they show the key's own value if levelUpSortType lets it through, as with Total, and the
        // usual one otherwise.
        var shownSortType = IsLevelUp ? MemberManager.levelUpSortType(sortType) : SortType.BloomCount;
        return ShowCards(PutGreyedLast(sortedCards, cards), shownSortType, filter);
    }

    void PickCard(UCardObject card)
    {
        MemberManager.Instance!.SaveCardNum(card); // the next page takes the card from there
        Leave(IsLevelUp ? Jump.LevelUp : Jump.Evolution);
    }

    /// <summary>Says why the card can't be chosen.</summary>
    static void OnGreyedCardClick(UCardObject card)
    {
        if (CardData.memberCardDataList.GetCardData(card) is not { } cardData) return;
        const Words topLevelTitle = Mb_Dialog_Title30, bloomRaisesTopLevel = Mb_Dialog_Text26,
            fullBloomTitle = Mb_Dialog_Title31, hasBloomedTwice = Mb_Dialog_Text39, needsSecondCard = Mb_Dialog_Text32;
        // The first test that fits picks the message, so the order matters. A card at
        // BloomCountMax is told that it has fully bloomed, even if GetNextBloom also returns null
        // for it.
        if (cardData.CharaType == Sys.CharaType.SellOthers)
            Tell(IsLevelUp ? LevelUpTitle : BloomTitle, Mb_OnlyForSale);
        else if (IsLevelUp)
            Tell(topLevelTitle,
                SysMaster.GetNextBloom(cardData.mCardData) == null ? Mb_FullyGrown : bloomRaisesTopLevel);
        else if (cardData.Bloom >= Sys.BloomCountMax) Tell(fullBloomTitle, hasBloomedTwice);
        else if (SysMaster.GetNextBloom(cardData.mCardData) == null) Tell(BloomTitle, Mb_NeverBlooms);
        else if (CardData.IsInLesson(card.card_no)) Tell(BloomTitle, Mb_InLesson);
        else
        {
            // Copies are matched by BloomGroupId, as card_no tells single cards apart.
            bool isSecondStored =
                CardData.storageCardDataList.Exists(storedCard => storedCard.BloomGroupId == cardData.BloomGroupId);
            Tell(BloomTitle, isSecondStored ? Mb_SecondWaits : needsSecondCard);
        }
    }
}
