/*
 * Lets the player choose cards and coaches to use up for the loaded card, by hand or by
 * recommendation, and sends the level-up. The choice is held by the selection object in
 * MemberManager, which Init creates once the grid is filled and Release drops. Taps and
 * recommendations change that object, and the callbacks given to it update the gain, the counts,
 * the button and the greyed cards. The level-up button leads through a chain of checks and
 * questions, each of which calls the next, and ends in SendLevelUp.
 */
using Quorel.Features.Member;
using static Quorel.Features.Cards.SortFilterCommon;
using Jump = Quorel.Features.Member.AppSceneMember.Jump;
using UsefulCards = Quorel.Features.Member.LevelUpSelectData.UsefulCards;
using Words = Quorel.Text.FixedStringAppStringMember.ID;

namespace Quorel.Features.Growth;

/// <summary>
/// The page on which a card is levelled up: up to twenty cards and coaches are used up for it. All numbers follow each
/// choice at once.
/// </summary>
public sealed class MemberLevelUp : MemberSortBtn
{
    enum TabType { Member, Warehouse }

    [Authored] CommonTab m_tabR = null!;
    CommonTab CardTabs => m_tabR;
    [Authored] MemberLevelUpInfo m_levelInfo = null!;

    /// <summary>The coaches and other cards that are only used up.</summary>
    [Authored] MemberLevelUpData m_coachList = null!;

    [Authored] SceneObject m_memberPart = null!;
    [Authored] CommonButton m_btnRecommended = null!, m_btnLevelUp = null!;
    [Authored] CampaignPop m_levelUpPop = null!;
    [Authored] Label m_selectNum = null!;

    UCardObject m_baseUCardObj = null!;

    /// <summary>The card whose level is to rise.</summary>
    UCardObject GrowingCard { get => m_baseUCardObj; set => m_baseUCardObj = value; }

    /// <summary>
    /// Exists only between the grid callback in Init and Release. Code that reads it outside that
    /// span meets null.
    /// </summary>
    static LevelUpSelectData Selection => MemberManager.Instance!.levelUpSelectData!;

    /// <summary>Whether the star skill can still rise. Cards of the chorus have none.</summary>
    bool HasSkillToLearn =>
        GrowingCard.star_level < MemberManager.StarSkillLevelMax(SysMaster.GetCardObject(GrowingCard.card_id)
            ?.skill_star_id);

    protected override void Made()
    {
        CardTabs.SetDelegate(tab => ShowTab((TabType)tab));
        m_btnRecommended.SetDelegate(_ => onRecommended());
        m_btnLevelUp.SetDelegate(_ => onLevelUpButton());
    }

    public override void Init()
    {
        SetTitleBar(Mb_Title04, Mb_Title04_FlowText01, Mb_Title04_FlowText02, Mb_Title04_FlowText03,
            backPage: Jump.List);
        if (MemberManager.Instance!.LoadUCardObj() is not { } card)
        {
            Leave(Jump.List);
            return;
        }
        GrowingCard = card;
        Dialogs.OnCardDetailsClosed = OnCardChanged;
        m_levelUpPop.Init();
        // Has to come before the selection is made, because SetInfo, which the selection is given
        // below, computes the gain from the card stored here.
        m_levelInfo.Init(card);
        CardTabs.SelectOneButton((int)TabType.Member);
        ShowTab(TabType.Member);
        CardData.ListStartsAtTop = true;
        // The waiting room counts, too, when the player is told that he would use up the last copy of a card, so its
        // cards are fetched first.
        MemberAPIManager.Instance!.CardStorageList(() =>
            FillGrid(CardData.memberCardDataList, onClick, levelupSettingSortFilter, () =>
            {
                // The coach list on the next line takes its ids from this object, so it must exist
                // first. Its four callbacks are the way in which a changed choice reaches the
                // page.
                MemberManager.Instance.levelUpSelectData = new(m_levelInfo.SetInfo,
                    ShowCounts, m_btnLevelUp.Enable, GreyOutUseless);
                m_coachList.OnStart(Selection.materialCardIdList);
                Selection.ClearSelectCardData();
                In();
            }, grayedOutClickDel: OnGreyedCardClick));
    }

    protected override void Release()
    {
        base.Release();
        MemberManager.Instance!.levelUpSelectData = null;
        CardData.ResetSelectNum();
        AppSceneMember.listType = AppSceneMember.ListType.LevelUp;
    }

    void ShowTab(TabType tab)
    {
        m_memberPart.Active = tab == TabType.Member;
        m_coachList.Object.Active = tab == TabType.Warehouse;
        m_coachList.OnRefresh();
    }

    /// <summary>
    /// The growing card is removed after sorting, so it can't be offered as material for itself.
    /// The cards that can't be used up are then moved behind the others.
    /// </summary>
    int levelupSettingSortFilter(OrderType order, SortType sortType, FilterData filter)
    {
        var cards = CardData.memberCardDataList.Sort(order, sortType, filter).GetUCardObjList();
        cards.RemoveAll(card => card.card_no == GrowingCard.card_no);
        return ShowCards(PutGreyedLast(cards, CardData.memberCardDataList),
            MemberManager.levelUpSortType(sortType), filter);
    }

    /// <summary>
    /// A tap on a chosen card takes it back, and a tap on another card adds it. The removed card
    /// must lose its frame and badge here, because ShowMarks touches only the cards that are still
    /// in the selection.
    /// </summary>
    void onClick(UCardObject card)
    {
        if (Selection.mamberSelectUCardObjList.Any(selectedCard => selectedCard.card_no == card.card_no))
        {
            Selection.RemoveSelectCardData(card);
            CardGrid.SetSelectFrame([card], enable: false);
            CardGrid.SetBadgeCount([card], Cards.CardIconManager.NoBadge);
        }
        else Selection.AddSelectCardData(card);
        ShowMarks();
    }

    /// <summary>
    /// Marks what the selection holds and not what was tapped, so the grid shows the choice as it
    /// really is after an add or a removal.
    /// </summary>
    static void ShowMarks()
    {
        UCardObject[] chosenCards = [.. Selection.mamberSelectUCardObjList];
        CardGrid.SetSelectFrame(chosenCards, enable: true);
        CardGrid.SetBadgeCount(chosenCards, badgeCount: null);
    }

    /// <summary>
    /// Explains only cards that can't be used up at all. A card greyed merely because it would be
    /// wasted now, such as one of rarity N when only the skill can gain, gets no message.
    /// </summary>
    static void OnGreyedCardClick(UCardObject card)
    {
        if (CardData.memberCardDataList.GetCardData(card) is not { grayedOutData.levelUpPertner: true } cardData)
            return;
        if (cardData.CharaType == Sys.CharaType.SellOthers) Tell(Mb_Title04, Mb_OnlyForSale);
        else TellWhyKept(Mb_Title04, card);
    }

    /// <summary>
    /// The limit holds for both tabs together: 3 cards and 2 coaches show as 5 before the slash.
    /// </summary>
    void ShowCounts(int members, int materials)
    {
        ShowChosenCount(CardTabs, (int)TabType.Member, members);
        ShowChosenCount(CardTabs, (int)TabType.Warehouse, materials);
        m_selectNum.Text = $"{members + materials}/{LevelUpSelectData.MaxSelect}";
        m_coachList.OnRefresh();
    }

    /// <summary>Greys out the cards that can't be used up, and those that would be wasted now.</summary>
    static void GreyOutUseless(UsefulCards usefulCards)
    {
        // Chosen cards are exempt from greying, so that the player can still tap them to take them
        // back even when nothing more is useful.
        var chosenCardNumbers = Selection.mamberSelectUCardObjList.Select(static card => card.card_no).ToHashSet();
        CardGrid.SetGreyedOut(CardData.memberCardDataList.GetUCardObjList(), enable: false);
        CardGrid.SetGreyedOut(
            [.. CardData.memberCardDataList.Where(IsUseless).Select(static card => card.uCardObj)], enable: true);

        // With Nothing, each card that isn't chosen is greyed. With ForSkill, those of rarity N
        // join the ones that can't be used up, and otherwise only the latter are greyed.
        bool IsUseless(MemberCardData card) => !chosenCardNumbers.Contains(card.CardNo)
            && (usefulCards == UsefulCards.Nothing || card.grayedOutData.levelUpPertner
                || usefulCards == UsefulCards.ForSkill && card.Rarity == Sys.Rarity.N);
    }

    /// <summary>
    /// Updates the page when a card's details have closed: the player may have locked the card there.
    /// </summary>
    void OnCardChanged(UCardObject card)
    {
        // The stored list is updated first, so that whatever is redrawn afterwards sees the new
        // lock.
        CardData.memberCardDataList.Update(card);
        if (card.card_no == GrowingCard.card_no) m_levelInfo.BaseCardUpdate(card);
        bool isChosen = Selection.mamberSelectUCardObjList.Any(selectedCard => selectedCard.card_no == card.card_no);
        // onClick removes the card here only because it is known to be chosen; for any other card
        // the same call would add it.
        if (isChosen && card.favorite_flag == 1) onClick(card);
        else Selection.ReportChoice();
    }

    void onRecommended() => Dialogs.LevelUpRecommendedDialogOpen((rarities, memberType) =>
    {
        // The candidates are tried one by one, and those that come after the top levels are
        // reached are left out. For SkillOthers, the star skill's top level alone ends the search.
        var recommended = m_levelInfo.SetInfoRecommended(
            LevelUpRecommended.SelectRecommended(GrowingCard, rarities, memberType),
            memberType == MemberLevelUpRecommended.MemberButtonType.SkillOthers);
        // An empty result leaves the earlier choice and its marks untouched, since they are
        // replaced only further down.
        if (recommended.Count == 0)
        {
            Dialogs.SimpleOkDialogOpen(Mb_Dialog_Title06.Text(),
                (memberType == MemberLevelUpRecommended.MemberButtonType.SkillOthers && !HasSkillToLearn
                    ? Mb_NoSkillLeft
                    : Mb_Dialog_Text04).Text());
            return;
        }
        // Copied and unmarked before SetSelectCardData replaces the choice, as the old cards could
        // not be found through the selection afterwards.
        UCardObject[] previousCards = [.. Selection.mamberSelectUCardObjList];
        CardGrid.SetSelectFrame(previousCards, enable: false);
        CardGrid.SetBadgeCount(previousCards, Cards.CardIconManager.NoBadge);
        Selection.SetSelectCardData(recommended);
        ShowMarks();
        Dialogs.LevelUpRecommendListDialogOpen(recommended);
    }, GrowingCard.card_level >= SysMaster.GetCardMaxLevel(GrowingCard.card_id));

    /// <summary>
    /// The count of remaining cards is checked first and can't be overridden. The two warnings that
    /// follow can be confirmed, and each passes on to the next step only then or when it has
    /// nothing to warn about.
    /// </summary>
    void onLevelUpButton()
    {
        if (MemberManager.CheckMinCardCout(CardData.memberCardDataList.GetUCardObjList(),
            Selection.mamberSelectUCardObjList))
            Tell(Mb_Dialog_Title17, Mb_Dialog_Text09);
        else
            ziggCheck(() => rarityCheck(() => Dialogs.LevelUpConfirmPartnerDialogOpen(Selection.selectCardDataList,
                GrowingCard.card_id, SendLevelUp)));
    }

    /// <summary>Warns the player before coaches are wasted: one of the best coaches for a skill is enough.</summary>
    void ziggCheck(Action onConfirmed)
    {
        // SelectNum counts how many of one coach are chosen, so a single entry can stand for
        // several.
        var coaches = CardData.materialCardDataList.FindAll(static coach => coach.SelectNum > 0
            && SysMaster.GetCharaObject(coach.mCardData)?.chara_type == (int)Sys.CharaType.SkillOthers);
        var bestCoaches = coaches.FindAll(static coach => coach.mCardData.rarity == (int)Sys.Rarity.SSR);
        bool hasGoodCoach = coaches.Exists(
            static coach => coach.mCardData.rarity is (int)Sys.Rarity.SR or (int)Sys.Rarity.R);
        // One SSR coach chosen twice brings Text22, and one SSR coach together with an R coach
        // brings Text21. A single SSR coach alone, or only SR and R coaches, passes without a
        // question.
        bool areBestCoachesWasted = bestCoaches.Exists(static coach => coach.SelectNum > 1);
        bool areGoodCoachesWasted = bestCoaches.Count > 0 && hasGoodCoach;
        if (areBestCoachesWasted) Warn(Mb_Dialog_Text22);
        else if (areGoodCoachesWasted) Warn(Mb_Dialog_Text21);
        else onConfirmed();

        // When the star skill can't rise further, the text about its uselessness replaces either
        // warning.
        void Warn(Words text) => Ask(Mb_Dialog_Title25, HasSkillToLearn ? text : Mb_NoUseForZigg,
            UIDialog.Icon.Caution, onConfirmed);
    }

    /// <summary>
    /// Looks up the rarity by card id. An id without a card gives null, which compares as false and
    /// so raises no question.
    /// </summary>
    static void rarityCheck(Action onConfirmed)
    {
        if (Selection.selectCardDataList.Any(
            static selectedCard => SysMaster.GetCardObject(selectedCard.cardId)?.rarity >= (int)Sys.Rarity.SR))
            Ask(Mb_Dialog_Title05, Mb_Dialog_Text03, UIDialog.Icon.Caution, onConfirmed);
        else onConfirmed();
    }

    /// <summary>
    /// The card number, the count and the old levels are read before the request, because the
    /// answer comes later, when the selection may be gone and the card may have grown. The staging
    /// needs the old levels to show the change.
    /// </summary>
    void SendLevelUp()
    {
        long baseCardNo = GrowingCard.card_no;
        int cardCount = Selection.selectCardDataList.Count;
        var levelsBefore = m_levelInfo.GetProductionData();
        MemberAPIManager.Instance!.CardSelfTraining(baseCardNo,
            [.. Selection.mamberSelectUCardObjList.Select(static card => card.card_no)],
            answer => AppSceneMemberStaging.OpenLevelUp(baseCardNo,
                cardCount, answer.great_success_flag, levelsBefore));
    }
}
