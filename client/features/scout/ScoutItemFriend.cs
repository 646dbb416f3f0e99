/*
 * Shows the posy count, then sets up a ten-card and a single-card ticket whose press goes straight
 * to the server request.
 */
namespace Quorel.Features.Scout;

/// <summary>The draw for posies, which friends send. It starts without a question.</summary>
public sealed class ScoutItemFriend : ScoutItemBase
{
    public override void Fill()
    {
        m_panel[0].SetInfo((int)Sys.ItemID.FriendPt, SysString.GetItemName((int)Sys.ItemID.FriendPt), SysUser.FriendPt);
        OfferDrawWithoutQuestion(TenCardTicket, Consume.DiamondContinuous);
        OfferDrawWithoutQuestion(SingleCardTicket, Consume.DiamondSingle);
    }

    void OfferDrawWithoutQuestion(int ticket, Consume payment)
    {
        // A ticket is closed when the draw has no price for this payment or the player owns less
        // than it.
        OfferDraw(ticket, payment, isClosed: !ScoutPrice.CanPay(Scout, payment));
        m_draw[ticket].SetDelegate(_ => ScoutManager.ScoutResultCommunication(Scout, payment));
    }
}
