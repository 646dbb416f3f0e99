namespace Quorel.Features.Scout;

/// <summary>
/// A draw of ten cards for bought pearls, which also brings a ticket. For the ticket the player chooses any card.
/// </summary>
public class ScoutItemChoice : ScoutItemBase
{
    readonly ScoutChoice m_choice = new();

    public override void Fill()
    {
        ShowPearls();
        ShowItem(panel: 1, Scout.ticket_item_id1);
        string ticketName = SysString.GetItemName(Scout.ticket_item_id1 ?? 0);
        OfferDrawOnce(TenCardTicket, Consume.DiamondPurchase, Sc_StBtn01.Text(ticketName));
        m_draw[SingleCardTicket].SetButton(Sc_StBtn02.Text(ticketName), price: null);
        m_draw[SingleCardTicket].SetDelegate(_ => m_choice.choiceScoutDialogOpen(Scout));
    }
}
