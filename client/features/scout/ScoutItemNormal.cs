using Consume = Quorel.Core.Sys.ScoutConsumeType;

namespace Quorel.Features.Scout;

/// <summary>Always there: for pearls one or ten, for a button one, and one a day for bought pearls.</summary>
public sealed class ScoutItemNormal : ScoutItemBase
{
    public override void Fill()
    {
        ShowPearls(1, 0);
        ShowThing(2, Scout.ticket_item_id1);
        Offer(0, Consume.DiamondContinuous);
        Offer(1, Consume.DiamondSingle);
        Offer(2, Consume.Item, ScoutPrice.Of(Scout, Consume.Item) is not { IsShort: false });
        // One such draw a day, whatever the boat.
        Offer(3, Consume.DiamondPurchase, SysUser.User.u_scout_limited?.Any(static row => row.limited_period_type == (int)ScoutRules.Limit.Today) == true);
    }
}
