/*
 * Supplies the lists from which the base dialog shows cards for a shift, and handles the pick. The
 * grey list is worked out from the current work deck at each call, which also refreshes m_partner
 * for getSameList. A tap on a grey card does nothing.
 */
using static Quorel.Features.Cards.SortFilterCommon;

namespace Quorel.Features.Work;

/// <summary>Lets the player pick a card for a shift. Cards of the partner's character are grey.</summary>
public sealed class UIDialogSelectActorArbeit : UIDialogMemberChange
{
    UCardObject? m_partner;

    protected override List<UCardObject> getDisplayList() =>
        CardSortFilterManager.SortFilter(SysUser.User.u_card ?? [], m_currentOrderType, m_sortType,
            FilterData.Of(FilterType.Main), m_eventBoostCardObjectList, m_isBoostParam);

    protected override List<UCardObject> getGreyedOutList(bool isLead)
    {
        List<UCardObject> pair = [.. (SysUser.getWorkDeck() ?? [])
            .Select(static number => SysUser.GetCardObject(number ?? SelectNone)).OfType<UCardObject>()];
        // With cards 7 and 9 in the deck and 7 in this slot, 9 is the partner. If this slot is
        // empty, the first card found is the partner.
        m_partner = pair.Find(card => card.card_no != m_u_card?.card_no);
        List<UCardObject> greyCards =
            [.. getDisplayList().Where(card => m_partner != null && CharaOf(card) == CharaOf(m_partner))];
        var currentCard = m_u_card;
        if (currentCard != null && !greyCards.Contains(currentCard)) greyCards.Insert(0, currentCard);
        return greyCards;
    }

    /// <summary>
    /// The grey list is built before the filter runs, so m_partner is up to date when it is
    /// compared.
    /// </summary>
    protected override List<UCardObject> getSameList() =>
        [.. getGreyedOutList(isLead: false).Where(card => card != m_u_card && card != m_partner)];

    protected override void onClick(UCardObject card)
    {
        if (CardIconManager.Instance?.GetVirtualData(card) is not { tempData.greyedOut: false }) return;
        Out(_ =>
        {
            m_selectFinishDel?.Invoke(card.card_no);
            m_finishDel?.Invoke();
        });
    }

    static int? CharaOf(UCardObject card) => SysMaster.GetCardObject(card.card_id)?.chara_id;
}
