/*
 * Sorts players by one key and one direction, which all callers share because both are stored as
 * whole numbers in AppGlobalManager. Sorted reads them on each call, so a change takes effect at
 * the next sorting and not in lists already made.
 */
using Common = Quorel.Text.FixedStringAppStringCmn.ID;

namespace Quorel.Features.Friend;

/// <summary>How all lists of players are sorted, while the program runs.</summary>
public static class FriendOrder
{
    /// <summary>
    /// The numbers are what is stored, and a missing entry reads as 0, so LastLogin is the default.
    /// </summary>
    public enum SortType { LastLogin, Rank, Rarity, Lv, FriendTerm }

    const string SortTypeKey = "FriendDialogSort_SortType", ScendingTypeKey = "FriendDialogSort_ScendingType";

    public static SortType Key { get => (SortType)AppGlobalManager.GetInt(SortTypeKey, 0); set => AppGlobalManager.SetInt(SortTypeKey, (int)value); }
    public static bool IsAscending { get => AppGlobalManager.GetInt(ScendingTypeKey, 0) != 0; set => AppGlobalManager.SetInt(ScendingTypeKey, value ? 1 : 0); }

    public static string NameOf(SortType key) => key switch
    {
        SortType.LastLogin => SysString.GetCommon(Common.LastLogin),
        SortType.Rank => SysString.GetCommon(Common.Rank),
        SortType.Rarity => SysString.GetCommon(Common.Rarity),
        SortType.Lv => SysString.GetCommon(Common.Level),
        _ => SysString.GetFriend(FixedStringAppStringFriend.ID.Friend_Term),
    } ?? "";

    /// <summary>Equal ones stand in the order of their numbers, so that nobody changes places.</summary>
    public static List<FriendData> Sorted(IEnumerable<FriendData> list)
    {
        // The chosen key comes first and the others break ties. The player's number comes last and
        // ascends.
        List<FriendData> sorted = [.. list.OrderByDescending(First).ThenByDescending(static one => one.dateLogin).ThenByDescending(static one => one.rank)
            .ThenByDescending(Rarity).ThenByDescending(static one => one.CardLeader?.lv ?? 0).ThenBy(static one => one.playerId)];
        // This turns the ties round as well: equal players 3 and 5 stand as 3, 5 when descending
        // and as 5, 3 when ascending.
        if (IsAscending) sorted.Reverse();
        return sorted;
    }

    static long First(FriendData one) => Key switch
    {
        SortType.LastLogin => one.dateLogin.Ticks,
        SortType.Rank => one.rank,
        SortType.Rarity => Rarity(one),
        SortType.Lv => one.CardLeader?.lv ?? 0,
        _ => one.dateFriend.Ticks,
    };

    /// <summary>
    /// A player without a leader card, or with one that isn't found, counts as rarity 0.
    /// </summary>
    static int Rarity(FriendData one) => SysMaster.GetCardObject(one.CardLeader?.id ?? 0)?.rarity ?? 0;
}
