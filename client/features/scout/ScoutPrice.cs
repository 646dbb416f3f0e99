namespace Quorel.Features.Scout;

/// <summary>The price of a draw: what is paid, how much of it, and how much the player has.</summary>
/// <param name="Item">The item that is paid, for its picture.</param>
public readonly record struct ScoutPrice(string Name, int Item, int Cost, int Owned)
{
    public bool IsPearls => Item == (int)Sys.ItemID.Diamond;
    public bool IsTooHigh => Owned < Cost;
    public int OwnedAfterwards => Owned - Cost;

    /// <summary>Whether the draw can be paid in this way, and the player has enough for it.</summary>
    public static bool CanPay(MScoutObject scout, Consume payment, int rarity = 0) =>
        Of(scout, payment, rarity) is { IsTooHigh: false };

    /// <summary>The price of a draw, or null when the draw can't be paid in this way.</summary>
    /// <param name="rarity">The rarity of the chosen card, for draws where each rarity has a price of its own.</param>
    public static ScoutPrice? Of(MScoutObject scout, Consume payment, int rarity = 0)
    {
        bool isFriendDraw = scout.scout_type == (int)Sys.ScoutType.Friend;
        bool isFree = scout.scout_id == ScoutRules.TutorialPremiumId;
        return payment switch
        {
            Consume.DiamondPurchase when scout.purchase_consume is { } cost => new(Common.PaidDiamomd.Text(),
                (int)Sys.ItemID.Diamond, cost, SysUser.User.u_status?.diamond_purchase ?? 0),
            Consume.DiamondSingle when scout.consume_once is { } cost => CurrencyPrice(cost),
            Consume.DiamondContinuous when scout.consume_continuously is { } cost => CurrencyPrice(cost),
            Consume.Item when scout.scout_type == (int)Sys.ScoutType.Revival => (Sys.Rarity)rarity switch
            {
                Sys.Rarity.R => ItemPrice(scout.ticket_item_id1, scout.ticket_consume_num1),
                Sys.Rarity.SR => ItemPrice(scout.ticket_item_id2, scout.ticket_consume_num2),
                Sys.Rarity.SSR => ItemPrice(scout.ticket_item_id3, scout.ticket_consume_num3),
                _ => null,
            },
            Consume.Item => ItemPrice(scout.ticket_item_id1, scout.ticket_consume_num1),
            _ => null,
        };

        ScoutPrice CurrencyPrice(int cost) => isFriendDraw
            ? new(SysString.GetItemName((int)Sys.ItemID.FriendPt), (int)Sys.ItemID.FriendPt, cost, SysUser.FriendPt)
            : new(Common.Diamond.Text(), (int)Sys.ItemID.Diamond, isFree ? 0 : cost, SysUser.DiamondCount);

        static ScoutPrice? ItemPrice(int? item, int? cost) =>
            item is { } id ? new(SysString.GetItemName(id), id, cost ?? 1, CountOf(id)) : null;
    }

    public static int CountOf(int item) => SysUser.GetItemObject(item)?.num ?? 0;
}
