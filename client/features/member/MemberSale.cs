/*
 * Runs the sale page, where cards from the company and the waiting room are chosen in one shared
 * list while two tabs decide which source the grid shows. Init fetches the stored cards before
 * picking starts, and ShowTab then swaps the source through AppSceneMember.CurrentTabListType,
 * which Cards reads. Changes to the choice reach ShowSelection, which updates the price and the
 * count on both tabs. A sale goes from onSale through its checks and dialogs to the server call,
 * and saleResult then removes the sold cards from the local lists and starts the farewell voice.
 */
using static Quorel.Features.Cards.SortFilterCommon;
using Jump = Quorel.Features.Member.AppSceneMember.Jump;
using TabListType = Quorel.Features.Member.AppSceneMember.TabListType;
using Words = Quorel.Text.FixedStringAppStringMember.ID;

namespace Quorel.Features.Member;

/// <summary>The page that sells up to twenty cards, from the company and from the waiting room.</summary>
public sealed class MemberSale : MemberPickBase
{
    /// <summary>The cue of the line that an actor says at the farewell.</summary>
    const string FarewellCue = "3";

    const Words SaleTitle = Mb_Title09, OnlyTwentyAtOnce = Mb_Title09_FlowText01;

    [Authored] CommonTab m_tabR = null!;
    CommonTab CardTabs => m_tabR;
    [Authored] CommonButton m_btnPebb = null!;
    [Authored] SaleInfo m_saleInfo = null!;
    /// <summary>
    /// Characters whose voice sheets this page has requested. Release removes those sheets again,
    /// and the set keeps a character sold twice from being listed twice.
    /// </summary>
    readonly HashSet<int> m_voiceCharaIdList = [];

    /// <summary>The scroll position of the other tab's cards; null for the top.</summary>
    Vector3? m_otherTabScrollPosition;

    protected override List<MemberCardData> Cards =>
        AppSceneMember.ShowsStorage ? CardData.storageCardDataList : CardData.memberCardDataList;
    /// <summary>
    /// Both numbers are zero or negative, since a sale only takes cards away. With five chosen,
    /// three of them from the company, this gives -3 members and 3 - 5 = -2 stored.
    /// </summary>
    protected override (int Members, int Stored) CountChanges =>
        (Members: -ChosenMembers.Count, Stored: ChosenMembers.Count - m_selectUCardObjList.Count);

    /// <summary>The chosen cards that come from the company.</summary>
    List<UCardObject> ChosenMembers =>
        m_selectUCardObjList.FindAll(static card => CardData.memberCardDataList.GetCardData(card) != null);

    protected override void Made()
    {
        base.Made();
        CardTabs.SetDelegate(tab => ShowTab((TabListType)tab));
        m_btnPebb.SetDelegate(_ => onPebb());
        m_btnGo.SetDelegate(_ => onSale());
    }

    public override void Init()
    {
        SetTitleBar(SaleTitle, OnlyTwentyAtOnce, Mb_Title09_FlowText02, Mb_Title09_FlowText03, backPage: Jump.Top);
        m_otherTabScrollPosition = null;
        FetchStoredCards(() =>
        {
            // Set before the button is selected, so that ShowTab returns at once if the selection
            // reports back, and StartPicking reads the company's cards.
            AppSceneMember.CurrentTabListType = TabListType.Member;
            CardTabs.SelectOneButton((int)TabListType.Member);
            StartPicking(() => In());
        });
    }

    protected override void Release()
    {
        base.Release();
        // The tab type is static and outlives this page, so it is put back for the pages that read
        // it next.
        AppSceneMember.CurrentTabListType = TabListType.Member;
        foreach (int charaId in m_voiceCharaIdList)
            AppCueSheetManager.Instance?.removeCueSheet(SysSound.GetCardVoice(charaId).cueSheetName);
        m_voiceCharaIdList.Clear();
    }

    void ShowTab(TabListType tab)
    {
        // Without this return, a tap on the open tab would swap the two scroll positions and move
        // the list.
        if (AppSceneMember.CurrentTabListType == tab) return;
        AppSceneMember.CurrentTabListType = tab;
        CardGrid.OnEnd();
        var listObject = m_scrollViewCtrl.UIScrollViewCamera.Object;
        // The two tabs trade places in one field: the saved position has to be read before the
        // present one overwrites it. On the first switch nothing is saved, so the new list starts
        // at its top.
        var savedPosition = m_otherTabScrollPosition;
        m_otherTabScrollPosition = listObject.Position;
        CardData.ListStartsAtTop = savedPosition == null;
        if (savedPosition != null) listObject.Position = savedPosition.Value;
        StartPicking(static () => { });
    }

    protected override void ShowSelection()
    {
        base.ShowSelection();
        m_saleInfo.setDisplay(m_selectUCardObjList);
        int memberCount = ChosenMembers.Count;
        ShowChosenCount(CardTabs, (int)TabListType.Member, memberCount);
        ShowChosenCount(CardTabs, (int)TabListType.Storage, m_selectUCardObjList.Count - memberCount);
    }

    protected override void OnGreyedCardClick(UCardObject card)
    {
        // A card that is greyed only because the choice is full is missing from the list's own
        // greyed cards, and gets the message about the limit. One with a reason of its own gets
        // that reason, even when the choice is full.
        if (IsFull && !Cards.GetGrayedOutList().Exists(greyedCard => greyedCard.card_no == card.card_no))
            Tell(SaleTitle, OnlyTwentyAtOnce);
        else TellWhyKept(SaleTitle, card);
    }

    void onPebb() => ChooseAllForSale();

    /// <summary>Chooses the cards that are only good for selling, the dearest first.</summary>
    void ChooseAllForSale()
    {
        var filter = new FilterData
        {
            filterTypeCharaList = SysMaster.GetCharactorIdList(target_teamType: null, except_charaType: null)!,
            commonFilterData = { filterTypeList = [FilterType.SellOthers, FilterType.NonLock] }
        };
        // Each list is sorted by itself and the company's comes first, so a stored card follows
        // the company's cards even if it is rarer. With a limit of 20, 15 finds in the company and
        // 8 in the waiting room give 15 + 5.
        var cardsForSale = FindForSale(CardData.memberCardDataList).Concat(FindForSale(CardData.storageCardDataList))
            .Take(SelectMax).ToList();
        // Leaves before Clear, so a search without finds keeps what the player had chosen.
        if (cardsForSale.Count == 0)
        {
            const Words title = Mb_Dialog_Title21, nothingForSale = Mb_Dialog_Text14;
            Dialogs.SimpleOkDialogOpen(title.Text(), nothingForSale.Text());
            return;
        }
        Clear();
        m_selectUCardObjList = cardsForSale;
        ShowSelection();
        Dialogs.ConfirmPartnerDialogOpen(
            [.. cardsForSale.Select(static card => new LevelUpSelectData.SelectCardData(card, card.card_id))],
            Mb_Dialog_Title20.Text(), Mb_Dialog_Text13.Text(), UIDialog.Button.L_Po, okDel: null);

        List<UCardObject> FindForSale(List<MemberCardData> cards) =>
            cards.Sort(OrderType.Descending, SortType.Rarity, filter).GetUCardObjList();
    }

    void onSale()
    {
        const Words rareCardTitle = Mb_Dialog_Title05, rareCardQuestion = Mb_Dialog_Text10;
        var members = ChosenMembers;
        // Only the chosen company cards are weighed against the minimum, because selling stored
        // cards leaves the company's size as it is.
        if (MemberManager.CheckMinCardCout(CardData.memberCardDataList.GetUCardObjList(), members))
            TellTooFewActorsStay();
        else if (m_selectUCardObjList.Exists(
            static card => SysMaster.GetCardObject(card.card_id)?.rarity >= (int)Sys.Rarity.SR))
            Ask(rareCardTitle, rareCardQuestion, UIDialog.Icon.Caution, ConfirmSale);
        else ConfirmSale();

        // Splits the choice by origin, as the server call takes the two groups separately. Except
        // works here because members holds the very objects found in the choice.
        void ConfirmSale() =>
            Dialogs.SaleCheckDialogOpen(m_saleInfo.SaleCoin, m_selectUCardObjList,
                () => MemberAPIManager.Instance!.CardSell(members.GetCardNoList(),
                    m_selectUCardObjList.Except(members).ToList().GetCardNoList(), saleResult));
    }

    void saleResult()
    {
        // Needs at least one chosen card. The character is read before Refresh, so the farewell
        // doesn't depend on what becomes of the choice there.
        int firstCharaId = SysMaster.GetCardObject(m_selectUCardObjList[0].card_id)!.chara_id;
        var soldCardNumbers = m_selectUCardObjList.GetCardNoList();
        // Both lists get all the sold numbers, so the cards needn't be split by origin again.
        CardData.memberCardDataList.Remove(soldCardNumbers);
        CardData.storageCardDataList.Remove(soldCardNumbers);
        // The lists have just changed, so the other tab's old position is dropped and it opens at
        // the top.
        m_otherTabScrollPosition = null;
        Refresh();
        StaticMenu.Instance?.Refresh();
        const Words soldTitle = Mb_Dialog_Title15, coinsNowText = Mb_Dialog_Text08;
        Dialogs.SimpleMiDialogOpen(soldTitle.Text(),
            coinsNowText.Text(
                $"{MemberColour.Changed}{MemberManager.Instance!.PossessionCoin:N0}{MemberColour.Plain}"),
            onOpened: () => Run(SayFarewell(firstCharaId)));
    }

    /// <summary>
    /// Runs as a coroutine that yields once a frame until no download is under way. The character
    /// is noted before the sheet is added, so Release also covers a sheet that lacks the farewell
    /// cue.
    /// </summary>
    IEnumerator SayFarewell(int charaId)
    {
        var sheet = SysSound.GetCardVoice(charaId);
        SysDownload.Download(sheet, MemberManager.TagName);
        while (AppResourceManager.IsDownload) yield return null;
        m_voiceCharaIdList.Add(charaId);
        if (AppCueSheetManager.Instance?.addCueSheetList(sheet.cueSheetName,
            androidUseLowLatencyVoicePool: false, sheet.cueSheetPath) is { } voice
            && voice.IsCueName(FarewellCue)) voice.playVoice(FarewellCue);
    }

    /// <summary>Shows the coins that the chosen cards bring.</summary>
    public sealed class SaleInfo : Component
    {
        [Authored] Label m_labelCoinNum = null!, m_labelAfterNum = null!;

        public int SaleCoin { get; private set; }

        public void setDisplay(List<UCardObject> cards)
        {
            SaleCoin = cards.Sum(salePriceCoin);
            var memberManager = MemberManager.Instance!;
            long coinsAfter = memberManager.CoinAfter(SaleCoin);
            // A gain of 1500 is shown as +1,500 and zero as a dash. The value comes from the
            // balance after the sale minus the present one, not from SaleCoin itself.
            const string gainOrDash = "{0:+#,0;;–}";
            Rolling.Of(m_labelCoinNum, MemberColour.ForChange(SaleCoin > 0) + gainOrDash)
                .Follow(coinsAfter - memberManager.PossessionCoin);
            Rolling.Of(m_labelAfterNum).Follow(coinsAfter);
        }

        /// <summary>
        /// A card without master data counts as 0 coins, so the sum still works. If only the
        /// character is missing, the price is worked out with type 0.
        /// </summary>
        static int salePriceCoin(UCardObject ownCard) =>
            SysMaster.GetCardObject(ownCard.card_id) is { } card
                ? CardTraining.SalePrice(SysMaster.CardRules, card,
                    SysMaster.GetCharaObject(card)?.chara_type ?? 0, ownCard.card_level)
                : 0;
    }
}
