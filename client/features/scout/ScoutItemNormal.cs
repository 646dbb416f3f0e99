namespace Quorel.Features.Scout;

/// <summary>
/// The draw that is always open: for pearls one or ten cards, for a button (an item) one, and one a day for bought
/// pearls.
/// </summary>
public sealed class ScoutItemNormal : ScoutItemBase
{
    const int ItemTicket = 2, DailyTicket = 3;

    public override void Fill()
    {
        ShowPearls(boughtPearlsPanel: 1, givenPearlsPanel: 0);
        ShowItem(panel: 2, Scout.ticket_item_id1);
        // In the tutorial there is only one ticket: a present that can be used once.
        bool isTutorialDraw = Scout.scout_id == ScoutRules.TutorialPremiumId;
        bool isTutorialDrawUsed = isTutorialDraw && SysUser.GetMainTutorialID > (int)TutorialMainDef.ID.Scout_Navi;
        OfferDraw(TenCardTicket, Consume.DiamondContinuous, isClosed: isTutorialDrawUsed);
        if (isTutorialDrawUsed) m_draw[TenCardTicket].SetButton(Sc_StBtnFinish.Text(), price: null);
        for (int i = 1; i < m_draw.Length; i++) m_draw[i].Object.Active = !isTutorialDraw;
        OfferDraw(SingleCardTicket, Consume.DiamondSingle);
        OfferDraw(ItemTicket, Consume.Item, isClosed: !ScoutPrice.CanPay(Scout, Consume.Item));
        OfferDraw(DailyTicket, Consume.DiamondPurchase,
            isClosed: ScoutRules.IsUsedToday(SysUser.User.u_scout_limited, AppUser.Date));
        var letter = SysMaster.GetScoutBonusLetterInfo(Scout.bonus_once);
        ShowNote(letter.num > 0 ? Sc_InfoSet08.Text(SysString.GetItemName(letter.option_id ?? 0)) : "");
    }
}
