using static Quorel.Features.Cards.SortFilterCommon;
using Jump = Quorel.Features.Member.AppSceneMember.Jump;
using ListType = Quorel.Features.Member.AppSceneMember.ListType;

namespace Quorel.Features.Member;

/// <summary>The page on which the player chooses the card to level up or to bloom.</summary>
public sealed class MemberList : MemberSortBtn
{
    static bool IsLevelUp => AppSceneMember.listType == ListType.LevelUp;

    public override void Init()
    {
        if (IsLevelUp)
            SetFrame(Mb_Title03, Mb_Title03_FlowText01, Mb_Title03_FlowText02, Mb_Title03_FlowText03, Jump.Top);
        else
            SetFrame(Mb_Title06, Mb_Title06_FlowText01, Mb_Title06_FlowText02, Mb_Title06_FlowText03, Jump.Top);
        CardData.refreshPos = true; // the list begins at its top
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
        var shownSortType = IsLevelUp ? MemberManager.levelUpSortType(sortType) : SortType.BloomCount;
        return ShowCards(PutGreyedLast(sortedCards, cards), shownSortType, filter);
    }

    void PickCard(UCardObject card)
    {
        MemberManager.Instance!.SaveCardNum(card);
        Leave(IsLevelUp ? Jump.LevelUp : Jump.Evolution);
    }

    /// <summary>Says why the card can't be chosen.</summary>
    static void OnGreyedCardClick(UCardObject card)
    {
        if (CardData.memberCardDataList.GetCardData(card) is not { } cardData) return;
        if (cardData.CharaType == Sys.CharaType.SellOthers) Tell(IsLevelUp ? Mb_Title03 : Mb_Title06, Mb_OnlyForSale);
        else if (IsLevelUp)
            Tell(Mb_Dialog_Title30,
                SysMaster.GetNextBloom(cardData.mCardData) == null ? Mb_FullyGrown : Mb_Dialog_Text26);
        else if (cardData.Bloom >= Sys.BloomCountMax) Tell(Mb_Dialog_Title31, Mb_Dialog_Text39);
        else if (SysMaster.GetNextBloom(cardData.mCardData) == null) Tell(Mb_Title06, Mb_NeverBlooms);
        else if (CardData.IsInLesson(card.card_no)) Tell(Mb_Title06, Mb_InLesson);
        else
        {
            bool isSecondStored =
                CardData.storageCardDataList.Exists(storedCard => storedCard.BloomGroupId == cardData.BloomGroupId);
            Tell(Mb_Title06, isSecondStored ? Mb_SecondWaits : Mb_Dialog_Text32);
        }
    }
}
