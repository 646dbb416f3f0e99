using Paths = Quorel.Assets.SysPath.Prefab.UI.Member;

namespace Quorel.Features.Member;

// Dialogs that ask or tell something, some of them with the cards that they are about. The callbacks that they are
// given run when the dialog has closed.
public sealed partial class MemberDialogManager
{
    UIDialogSelectActor? m_uiDialog_selectAct;
    UIDialogCompareActor? m_uiDialog_compareAct;
    Action<long>? m_selectActDialogDel;

    public void SimpleNoYesDialogOpen(string titleText, string uiText,
        UIDialog.Icon iconType, Action? okDel, Action? cancelDel = null) =>
            UIDialogManager.Ask(iconType, titleText, uiText, new(SysString.No, cancelDel),
                new(SysString.Yes, okDel), MemberManager.TagName);

    /// <param name="onOpened">Called when the dialog has opened.</param>
    public void SimpleMiDialogOpen(string titleText, string uiText, UIDialog.Icon iconType = UIDialog.Icon.Info,
        Action? onClosed = null, Action? onOpened = null)
    {
        UIDialogManager.Tell(iconType, titleText, uiText, MemberManager.TagName, onClosed).FinishIn += onOpened;
    }

    public void SimpleOkDialogOpen(string titleText, string uiText, UIDialog.Icon iconType = UIDialog.Icon.Info,
        Action? okDel = null) => UIDialogManager.Confirm(iconType, titleText, uiText, MemberManager.TagName, okDel);

    /// <param name="positiveText">The text of the button that leads on.</param>
    public void SimpleMiYesDialogOpen(string titleText, string uiText, string positiveText, UIDialog.Icon iconType,
        Action? okDel, Action? cancelDel) =>
            UIDialogManager.OfferChoice(iconType, titleText, uiText,
                new(SysString.Close, cancelDel), new(positiveText, okDel), MemberManager.TagName);

    /// <summary>Tells that the company is full. The player can make room among the cards, or buy more places.</summary>
    public void StorageCardLimitDialog(Action? onLeftPressed, Action? centerDel, Action? onRightPressed)
    {
        bool canExtend = MemberManager.Instance!.MaxPossessionMember != Sys.CardListCountMax;
        UIDialogManager.Open(UIDialog.Icon.Caution, Notice.Di_Dialog_Get_Title01.Text(),
            (canExtend ? Notice.Di_Dialog_Get_Text01 : Notice.Di_Dialog_Get_Text_NoMore).Text(),
            UIDialog.Button.S_Mi_Po_Po,
            [new(SysString.Close, onLeftPressed), new(Common.ToMember.Text(), centerDel),
                new(Common.ToExtend.Text(), onRightPressed, isEnabled: canExtend)],
            MemberManager.TagName);
    }

    public void MemberTopHelpDialogOpen() =>
        UIDialogManager.CreateWebView(animeFinishDel: null,
            AppWebViewManager.webViewType.MemberTopHelp, MemberManager.TagName)
            .InOnce();

    /// <summary>
    /// Shows up to twenty cards and asks about them; without <paramref name="cancelDel"/> and question it only shows
    /// them.
    /// </summary>
    public void ConfirmPartnerDialogOpen(IReadOnlyList<LevelUpSelectData.SelectCardData> selectedCards, string title,
        string uiText, UIDialog.Button buttonType, Action? okDel, Action? cancelDel = null)
    {
        var content = UIDialogManager.CreateContent<MemberConfirmPartner>(
            Paths.Path_DialogContW_ConfirmPartner, MemberManager.TagName);
        string lastCopies = NameLastCopies(selectedCards);
        content.OnStart(selectedCards, lastCopies == "" ? uiText : $"{uiText.Split('\n')[0]}\n{lastCopies}");
        AskAboutCards(title, content, okDel, cancelDel).button
            .Hide(CommonDialogButton.Position.Left, buttonType == UIDialog.Button.L_Po);
    }

    /// <summary>
    /// Names the cards of which the player would have none left, the rarest first, as many as there is room for. A card
    /// in bloom counts as the same card. Plain cards, and those that are only for sale, aren't named.
    /// </summary>
    static string NameLastCopies(IReadOnlyList<LevelUpSelectData.SelectCardData> selectedCards)
    {
        const int maxNames = 4;
        HashSet<long> leavingCardNumbers =
            [.. selectedCards.Select(static selectedCard => selectedCard.uCardObj?.card_no ?? 0)];
        HashSet<int> remainingGroups = [.. (SysUser.User.u_card ?? [])
            .Concat(MemberCardDataManager.Instance!.storageCardDataList.GetUCardObjList())
            .Where(card => !leavingCardNumbers.Contains(card.card_no))
            .Select(static card => BloomGroupOf(card.card_id))];
        string[] names = [.. selectedCards
            .Where(selectedCard => selectedCard.uCardObj is { } ownCard
                && !remainingGroups.Contains(BloomGroupOf(selectedCard.cardId))
                && !new MemberCardData(ownCard).IsUntouchedCommonCard)
            .Select(static selectedCard => selectedCard.cardId)
            .Where(static cardId => SysMaster.GetCharaObjectFromCardID(cardId)
                is { chara_type: not (int)Sys.CharaType.SellOthers })
            .OrderByDescending(static cardId => SysMaster.GetCardObject(cardId)!.rarity)
            .Select(SysString.GetCardShortName).Distinct()];
        if (names.Length == 0) return "";
        // One name more is written out, too, since "and 1 others" would be wrong.
        if (names.Length <= maxNames + 1) return Mb_LastOnes.Text(string.Join(", ", names));
        string firstNames = string.Join(", ", names[..maxNames]);
        string firstNamesAndCount = Mb_LastMany.Text(firstNames, names.Length - maxNames);
        return Mb_LastOnes.Text(firstNamesAndCount);

        static int BloomGroupOf(int cardId) => SysMaster.GetCardObject(cardId)?.bloom_group_id ?? 0;
    }

    /// <param name="raisedCardId">The id of the card that is levelled up.</param>
    public void LevelUpConfirmPartnerDialogOpen(IReadOnlyList<LevelUpSelectData.SelectCardData> selectCardData,
        int raisedCardId, Action? okDel, Action? cancelDel = null) =>
            ConfirmPartnerDialogOpen(selectCardData, Mb_Dialog_Title16.Text(),
                Mb_Text04.Text(SysString.GetCardShortName(raisedCardId)), UIDialog.Button.L_Ne_Po, okDel, cancelDel);

    public void LevelUpRecommendListDialogOpen(
        IReadOnlyList<LevelUpSelectData.SelectCardData> selectCardData, Action? okDel = null) =>
            ConfirmPartnerDialogOpen(selectCardData, Mb_Dialog_Title07.Text(), Mb_Dialog_Text11.Text(),
                UIDialog.Button.L_Po, okDel);

    public void SaleCheckDialogOpen(int gainedCoins, IReadOnlyList<UCardObject> chosenCards, Action? okDel)
    {
        var content = UIDialogManager.CreateContent<MemberConfirmSale>(
            Paths.Path_DialogContW_ConfirmSale, MemberManager.TagName);
        List<LevelUpSelectData.SelectCardData> soldCards =
            [.. chosenCards.Select(static card => new LevelUpSelectData.SelectCardData(card, card.card_id))];
        content.OnStart(soldCards, gainedCoins, NameLastCopies(soldCards));
        AskAboutCards(Mb_Dialog_Title14.Text(), content, okDel);
    }

    public void ListConfirmPartnerDialogOpen(IReadOnlyList<UCardObject> chosenCards,
        MemberConfirmMove.DialogType dialogType, Action? okDel, Action? cancelDel = null)
    {
        var content = UIDialogManager.CreateContent<MemberConfirmMove>(
            Paths.Path_DialogContW_ConfirmMove, MemberManager.TagName);
        content.OnStart(chosenCards, dialogType);
        AskAboutCards(Mb_Dialog_Title22.Text(), content, okDel, cancelDel);
    }

    static UIDialog AskAboutCards(string title, Component cards, Action? okDel, Action? cancelDel = null) =>
        UIDialogManager.Open(UIDialog.Icon.Info, title, cards, UIDialog.Button.L_Ne_Po,
            [new(SysString.Cancel, cancelDel), new(SysString.OK, okDel)]);

    /// <summary>Lets the player pick a card for a place in a unit.</summary>
    /// <param name="currentCardNo">The number of the card that stands there now, or -1.</param>
    public void SelectActDialogOpen(long currentCardNo, Sys.UnitType unitType, int unitNumber, Action<long> onSelected)
    {
        m_selectActDialogDel = onSelected;
        m_uiDialog_selectAct ??= UIDialogManager.CreateSelectActor(card => m_selectActDialogDel?.Invoke(card),
            animeFinishDel: null, App.UI.Front, MemberManager.TagName);
        m_uiDialog_selectAct.In(currentCardNo, unitType, unitNumber, eventBoostCardObjectList: BoostsOf(unitType));
    }

    /// <summary>
    /// Lets the player pick a card for a place in a unit, and shows it beside the card that stands there now.
    /// </summary>
    /// <param name="isLead">Whether the place is the lead's in a unit for one genre, so that only cards of this genre
    /// fit.</param>
    public void CompareActDialogOpen(long currentCardNo, Sys.UnitType unitType,
        int unitNumber, Action<long> onSelected, bool isLead)
    {
        m_selectActDialogDel = onSelected;
        m_uiDialog_compareAct ??= UIDialogManager.CreateCompareActor(card => m_selectActDialogDel?.Invoke(card),
            animeFinishDel: null, App.UI.Front, MemberManager.TagName);
        m_uiDialog_compareAct.In(currentCardNo, unitType, unitNumber, isLead: isLead,
            eventBoostCardObjectList: BoostsOf(unitType));
    }

    static List<MEventBoostCardObject> BoostsOf(Sys.UnitType unitType) =>
        SysMaster.GetUnitTypeBoostObjList(unitType, MemberManager.Instance!.MEventBoostObjList);
}
