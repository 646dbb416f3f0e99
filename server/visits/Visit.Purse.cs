namespace Quorel.Server.Visits;

/// <summary>Currencies and things. Nothing ever falls below zero: taking too much fails and returns false.</summary>
public sealed partial class Visit
{
    public const int MaxPearls = 99_999;
    const int MaxHistoryRows = 100;

    public int PearlCount => Status.diamond_free + Status.diamond_purchase;

    /// <summary>Takes pearls, given ones first, and adds them to the player's list of spent pearls.</summary>
    /// <param name="reason">The number of the text that says in the list what the pearls were spent on.</param>
    /// <param name="drawId">The draw that this text names.</param>
    public bool TrySpendPearls(int pearlCount, int reason, int? drawId = null, bool boughtOnly = false)
    {
        if (pearlCount < 0 || (boughtOnly ? Status.diamond_purchase : PearlCount) < pearlCount) return false;
        int givenPearlCount = boughtOnly ? 0 : Math.Min(pearlCount, Status.diamond_free);
        Status.diamond_free -= givenPearlCount;
        Status.diamond_purchase -= pearlCount - givenPearlCount;
        if (pearlCount > 0)
            Player.Notes.spent = [new() { date = NowText, count = (uint)pearlCount,
                reason = reason, option = drawId },
                .. (Player.Notes.spent ?? []).Take(MaxHistoryRows - 1)];
        return true;
    }

    public bool TrySpendCoins(int count)
    {
        if (count < 0 || Status.coin < count) return false;
        Status.coin -= count;
        return true;
    }

    /// <summary>The number of an item that the player has. Items that have gone bad don't count.</summary>
    public int ItemCount(int item)
    {
        if (User.u_item?.FirstOrDefault(row => row.item_id == item) is not { } ownItem) return 0;
        bool hasGoneBad = ownItem.consume_date is { } lastDate && HasCome(lastDate);
        return hasGoneBad ? 0 : ownItem.num;
    }

    public bool TryRemoveItems(int item, int count)
    {
        if (count < 0 || ItemCount(item) < count) return false;
        if (count > 0) User.u_item!.First(row => row.item_id == item).num -= count;
        return true;
    }

    /// <summary>Takes a price of several things, or nothing when one of them is short.</summary>
    /// <param name="reason">The number of the text that says in the player's list of spent pearls what they were spent
    /// on. Only used when the price has pearls.</param>
    public bool TryPayPrice(ItemEventInfoRootObject? price, int times = 1, int reason = 0)
    {
        var itemsToPay = price?.item_event_info ?? [];
        return times > 0 && itemsToPay.All(cost => CountOwned(cost) >= (long)cost.num * times)
            && itemsToPay.All(cost => TryPay(cost, cost.num * times, reason));
    }

    int CountOwned(ItemEventInfoObject thing) => (ItemType)thing.type switch
    {
        ItemType.FreeDiamond => PearlCount,
        ItemType.Coin => Status.coin,
        ItemType.FriendPoint => Status.friend_point,
        _ => ItemCount(thing.option_id ?? 0),
    };

    bool TryPay(ItemEventInfoObject thing, int count, int reason)
    {
        switch ((ItemType)thing.type)
        {
            case ItemType.FreeDiamond: return TrySpendPearls(count, reason);
            case ItemType.Coin: return TrySpendCoins(count);
            case ItemType.FriendPoint: Status.friend_point -= count; return true;
            default: return TryRemoveItems(thing.option_id ?? 0, count);
        }
    }

    public int LpMax => World.Rank(Status.player_rank).lp_max;

    Stamina Lp
    {
        get => new(Status.lp, Status.lp_next_recovery_time, Stamina.LpInterval);
        set => (Status.lp, Status.lp_next_recovery_time) = (value.Points, value.NextPointDelay);
    }

    Stamina Sp
    {
        get => new(Status.sp, Status.sp_next_recovery_time, Stamina.SpInterval);
        set => (Status.sp, Status.sp_next_recovery_time) = (value.Points, value.NextPointDelay);
    }

    public bool TrySpendLp(int points)
    {
        if (Status.lp < points) return false;
        Lp = Lp.Spend(points, LpMax);
        return true;
    }

    public bool TrySpendSp(int points)
    {
        if (Status.sp < points) return false;
        Sp = Sp.Spend(points, Stamina.SpMax);
        return true;
    }

    /// <summary>Lets LP and SP grow back for the time since the last call.</summary>
    public void RecoverStamina()
    {
        const int maxSeconds = int.MaxValue / 2;
        string recoveryTime = ServerDate.Text(NowWithSkippedTime);
        if (Player.Notes.stamina_date is { } lastRecoveryTime)
        {
            var timeSinceRecovery = ServerDate.Read(recoveryTime) - ServerDate.Read(lastRecoveryTime);
            int seconds = (int)Math.Clamp(timeSinceRecovery.TotalSeconds, min: 0, maxSeconds);
            (Lp, Sp) = (Lp.StateAfter(seconds, LpMax), Sp.StateAfter(seconds, Stamina.SpMax));
        }
        Player.Notes.stamina_date = recoveryTime;
    }
}
