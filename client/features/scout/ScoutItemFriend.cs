namespace Quorel.Features.Scout;

/// <summary>The draw for posies, which friends send. It starts without a question.</summary>
public sealed class ScoutItemFriend : ScoutItemBase
{
    public override void Fill()
    {
        m_panel[0].SetInfo((int)Sys.ItemID.FriendPt, SysString.GetItemName((int)Sys.ItemID.FriendPt), SysUser.FriendPt);
        Direct(0, Consume.DiamondContinuous);
        Direct(1, Consume.DiamondSingle);
    }

    void Direct(int ticket, Consume way)
    {
        Offer(ticket, way, ScoutPrice.Of(Scout, way) is not { IsShort: false });
        m_draw[ticket].SetDelegate(_ => ScoutManager.ScoutResultCommunication(Scout, way));
    }
}
