/*
 * Lets the player pick one card from a grid and send it to special training. Init clears the
 * choice, fills the grid and, once that is done, may choose a card by itself. Every change of
 * choice goes through onClick to SetInfo, where the info panel redraws and its result switches the
 * training button. A confirmed dialog sends the request, and its callback opens the staging.
 */
using Quorel.Features.Member;
using static Quorel.Features.Cards.SortFilterCommon;
using Jump = Quorel.Features.Member.AppSceneMember.Jump;

namespace Quorel.Features.Growth;

/// <summary>
/// The page of the special training, which takes items and coins and makes a card stronger in everything.
/// </summary>
public sealed class MemberParamUp : MemberSortBtn
{
    [Authored] MemberParamUpInfo m_paramInfo = null!;
    [Authored] CommonButton m_btnParamUp = null!;
    UCardObject? m_baseUCardObj;

    /// <summary>The card that is to be trained; null until the player chooses one.</summary>
    UCardObject? GrowingCard { get => m_baseUCardObj; set => m_baseUCardObj = value; }

    protected override void Made() =>
        m_btnParamUp.SetDelegate(_ =>
        {
            // The number is copied before the dialog opens, so the request and the staging use the
            // same card whatever GrowingCard holds by then.
            long cardNo = GrowingCard!.card_no;
            Dialogs.SimpleNoYesDialogOpen(Mb_Dialog_Title08.Text(),
                Mb_Dialog_Text05.Text(SysString.GetCardShortName(GrowingCard.card_id)), UIDialog.Icon.Info,
                () => MemberAPIManager.Instance!.CardSpecialTraining(cardNo,
                    () => AppSceneMemberStaging.OpenParamUp(cardNo)));
        });

    public override void Init()
    {
        SetTitleBar(Mb_Title05, Mb_Title05_FlowText01, Mb_Title05_FlowText02, Mb_Title05_FlowText03,
            backPage: Jump.Top);
        // The grid shows a card's new lock by itself, and the page has nothing more to update.
        Dialogs.OnCardDetailsClosed = static _ => { };
        CardData.ListStartsAtTop = true;
        // Must come before SetInfo, which draws the panel for no card, and before onClick below,
        // which would deselect a card that is already chosen.
        GrowingCard = null;
        SetInfo();
        FillGrid(CardData.memberCardDataList, onClick, paramupSettingSortFilter, () =>
        {
            // A card that is missing from the list or greyed out for training fails this pattern
            // and isn't preselected.
            if (Screen.CardOpenedWith is { } card
                && CardData.memberCardDataList.GetCardData(card) is { grayedOutData.paramUp: false })
            {
                onClick(card);
                CardGrid.ScrollToCard(card);
            }
            // Cleared even if nothing was preselected, so the request is used up once.
            Screen.CardOpenedWith = null;
            In(TutorialSubDef.ScreenType.Training);
        }, grayedOutClickDel: static card =>
        {
            if (CardData.memberCardDataList.GetCardData(card) is { CharaType: Sys.CharaType.SellOthers })
                Tell(Mb_Title05, Mb_OnlyForSale);
            else Tell(Mb_Dialog_Title32, Mb_Dialog_Text40);
        });
    }

    /// <summary>
    /// The player's sort type decides the order of the cards, but ShowCards gets
    /// SpecialTrainingLevel whichever type was chosen.
    /// </summary>
    int paramupSettingSortFilter(OrderType order, SortType sortType, FilterData filter) =>
        ShowCards(PutGreyedLast(CardData.memberCardDataList.Sort(order, sortType, filter).GetUCardObjList(),
            CardData.memberCardDataList), SortType.SpecialTrainingLevel, filter);

    void onClick(UCardObject card)
    {
        if (GrowingCard is { } previousCard) CardGrid.SetSelectFrame([previousCard], enable: false);
        // Tapping the chosen card again deselects it: 7 then 7 ends with null, 7 then 9 ends with
        // 9.
        GrowingCard = GrowingCard?.card_no == card.card_no ? null : card;
        if (GrowingCard != null) CardGrid.SetSelectFrame([card], enable: true);
        SetInfo();
    }

    void SetInfo() => m_btnParamUp.Enable(m_paramInfo.SetInfo(GrowingCard));
}
