/*
 * Lets the player choose one partner from the loaded card's bloom group and sends the request that
 * uses it up. Init loads the card, fills the grid and narrows it to the partners. Each tap goes
 * through selectCard, which changes the choice and hands it to the info panel, whose answer
 * enables or disables the bloom button. The button then runs its checks and questions before the
 * request goes out, and a successful answer opens the staging. The growing card and the chosen
 * partner are the state shared by these steps.
 */
using Quorel.Features.Member;
using static Quorel.Features.Cards.SortFilterCommon;
using Jump = Quorel.Features.Member.AppSceneMember.Jump;

namespace Quorel.Features.Growth;

/// <summary>The page on which a card blooms: another card of the same kind is used up for it.</summary>
public sealed class MemberEvolution : MemberCommonBase
{
    [Authored] ScrollViewCtrl m_scrollViewCtrl = null!;
    [Authored] SceneObject m_blankText = null!;
    [Authored] MemberEvolutionInfo m_evolutionInfo = null!;
    [Authored] CommonButton m_btnEvolution = null!;

    UCardObject m_baseUCardObj = null!;

    /// <summary>The card that is to bloom.</summary>
    UCardObject GrowingCard { get => m_baseUCardObj; set => m_baseUCardObj = value; }
    /// <summary>
    /// Null while no partner is chosen. The button is then disabled, which is what lets
    /// onEvolutionButton take the value as present.
    /// </summary>
    UCardObject? m_currentPartnerUCardObj;

    protected override bool HasCards => true;

    protected override void Made() => m_btnEvolution.SetDelegate(_ => onEvolutionButton());

    public override void Init()
    {
        SetTitleBar(Mb_Title07, Mb_Title07_FlowText01, Mb_Title07_FlowText02, Mb_Title07_FlowText03,
            backPage: Jump.List);
        if (MemberManager.Instance!.LoadUCardObj() is not { } card)
        {
            Leave(Jump.List);
            return;
        }
        GrowingCard = card;
        m_currentPartnerUCardObj = null;
        Dialogs.OnCardDetailsClosed = OnCardChanged;
        m_evolutionInfo.Init(card);
        SetInfo();
        // The grid is set up with the whole card list, and the callback then replaces that with
        // the partners before the page comes in.
        m_scrollViewCtrl.Init(CardData.memberCardDataList.GetUCardObjList(), selectCard, () =>
        {
            ShowPartners(returnsToTop: true);
            In();
        }, SortType.None, new(), CardData.memberCardDataList.GetGrayedOutList(),
            grayedOutClickDel: static partner => TellWhyKept(Mb_Title07, partner));
    }

    protected override void Release()
    {
        base.Release();
        AppSceneMember.listType = AppSceneMember.ListType.Evolution;
    }

    /// <summary>Shows the other cards of the same kind. Cards that can't be used up come last.</summary>
    void ShowPartners(bool returnsToTop)
    {
        // Cards match by bloom group and not by card id, because each bloom of a card has an id of
        // its own. The sort on a bool puts false first and is stable, so usable cards lead and the
        // default order holds within both halves.
        int bloomGroup = SysMaster.GetCardObject(GrowingCard.card_id)!.bloom_group_id;
        List<UCardObject> partners = [.. CardData.memberCardDataList.Sort(DefaultOrderType, DefaultSortType, new())
            .Where(card => card.BloomGroupId == bloomGroup && card.CardNo != GrowingCard.card_no)
            .OrderBy(static card => card.grayedOutData.evolutionPertner).Select(static card => card.uCardObj)];
        m_blankText.Active = partners.Count == 0;
        CardGrid.OnSort(partners, SortType.BloomCount, filterData: null, returnsToTop);
    }

    /// <summary>
    /// Works as a toggle. With card 5 chosen, a tap on 8 moves the frame to 8, and another tap on 8
    /// leaves nothing chosen. The old frame has to go before the field is overwritten, or its card
    /// would no longer be known.
    /// </summary>
    void selectCard(UCardObject card)
    {
        if (m_currentPartnerUCardObj is { } previousPartner) CardGrid.SetSelectFrame([previousPartner], enable: false);
        m_currentPartnerUCardObj = m_currentPartnerUCardObj?.card_no == card.card_no ? null : card;
        if (m_currentPartnerUCardObj != null) CardGrid.SetSelectFrame([card], enable: true);
        SetInfo();
    }

    /// <summary>
    /// The panel answers true only with a partner, a next bloom and enough coins, so this one call
    /// keeps both the preview and the button in step with the choice.
    /// </summary>
    void SetInfo() => m_btnEvolution.Enable(m_evolutionInfo.SetInfo(m_currentPartnerUCardObj));

    /// <summary>
    /// Updates the page when a card's details have closed: the player may have locked the card there.
    /// </summary>
    void OnCardChanged(UCardObject card)
    {
        // The stored list comes first, since the greying and ShowPartners below read from it. Grey
        // is cleared from all cards before it is set again, so that a card unlocked in the dialog
        // loses it. A chosen partner that is now locked is passed to selectCard, which drops it
        // because it is already chosen.
        CardData.memberCardDataList.Update(card);
        if (card.card_no == GrowingCard.card_no) m_evolutionInfo.BaseCardUpdate(GrowingCard = card);
        CardGrid.SetGreyedOut(CardData.memberCardDataList.GetUCardObjList(), enable: false);
        CardGrid.SetGreyedOut(CardData.memberCardDataList.GetGrayedOutList(), enable: true);
        if (card.favorite_flag == 1 && m_currentPartnerUCardObj?.card_no == card.card_no) selectCard(card);
        ShowPartners(returnsToTop: false);
    }

    void onEvolutionButton()
    {
        var partner = m_currentPartnerUCardObj!;
        if (MemberManager.CheckMinCardCout(CardData.memberCardDataList.GetUCardObjList(), [partner]))
            Tell(Mb_Dialog_Title17, Mb_Dialog_Text09);
        else if (IsPartnerFurther())
            Ask(Mb_Dialog_Title12, Mb_Dialog_Text07, UIDialog.Icon.Caution, ConfirmBloom, () => selectCard(partner));
        else ConfirmBloom();

        // One lead is enough: a partner at bloom 2 for a growing card at bloom 1 brings up the
        // question even if its other values are lower. Declining it calls selectCard with the same
        // partner and so clears the choice.
        bool IsPartnerFurther() =>
            partner.specialtraining > GrowingCard.specialtraining || partner.star_level > GrowingCard.star_level
            || SysMaster.GetCardObject(partner.card_id)!.bloom > SysMaster.GetCardObject(GrowingCard.card_id)!.bloom;

        void ConfirmBloom() =>
            Dialogs.SimpleNoYesDialogOpen(Mb_Dialog_Title11.Text(),
                Mb_Dialog_Text06.Text(partner.card_level, SysString.GetCardShortName(partner.card_id)),
                UIDialog.Icon.Info, () =>
                {
                    // Read before the request, because the staging needs the id that the card had
                    // before it bloomed.
                    long cardNo = GrowingCard.card_no;
                    int oldCardId = GrowingCard.card_id;
                    MemberAPIManager.Instance!.CardBloom(cardNo, partner.card_no,
                        () => AppSceneMemberStaging.OpenEvolution(cardNo, oldCardId));
                });
    }
}
