using ItemID = Quorel.Core.Sys.ItemID;

namespace Quorel.Data;

/// <summary>Finds things in the player's data. Rows belong to the data store: they are read, never changed.</summary>
public static partial class SysUser
{
    const int AdultAge = 20;

    public static UserObject Instance => ApiCommManager.Instance!.DataStoreReader.userData;
    public static UserObject User => Instance;
    public static MasterObject Master => SysMaster.Instance;

    /// <summary>Returns the name of a setting that belongs to this player alone, not to the whole device.</summary>
    public static string PlayerSettingKey(string name) => name + Instance.player_id;

    /// <summary>The server's time of the last answer.</summary>
    public static DateTime LatestExecuteDate => SysRequest.LastRequestDate();
    public static bool TutorialClear => User.main_tutorial_clear_flag == 1;
    public static int GetMainTutorialID => User.main_tutorial_id;

    public static int DiamondCount =>
        User.u_status is { } status ? Math.Min(status.diamond_purchase + status.diamond_free, Sys.DiamondCountMax) : 0;
    public static int CoinCount => User.u_status?.coin ?? 0;
    public static int FriendPt => User.u_status?.friend_point ?? 0;
    public static int CardCount => User.u_card?.Length ?? 0;
    public static int CardCountMax => User.u_status?.card_max ?? 0;
    public static int FrinedCountMax => SysMaster.GetPlayerRankObject(AppUser.Rank)?.friend_max ?? 0;

    static int CountOf(int item_id) => GetItemObject(item_id)?.num ?? 0;

    public static int TicketCount => CountOf((int)ItemID.PlatinumTicket);
    // Tickets for draws from all troupes, and from one: Spring, Summer, Autumn or Winter.
    public static int TicketMixCount => CountOf((int)ItemID.TicketMixID);
    public static int TicketSpringCount => CountOf((int)ItemID.TicketSpringID);
    public static int TicketSummerCount => CountOf((int)ItemID.TicketSummerID);
    public static int TicketAutumnCount => CountOf((int)ItemID.TicketAutumnID);
    public static int TicketWinterCount => CountOf((int)ItemID.TicketWinterID);
    public static int ScoutLetterCount => CountOf((int)ItemID.ScoutLetter);
    public static int ScoutLetterS_Count => CountOf((int)ItemID.ScoutLetterS);
    public static int GetBookmarkItemCount() => CountOf((int)ItemID.BookmarkItemId);

    /// <summary>Returns how many tickets of a kind the player has, or 0 for an item that is no ticket.</summary>
    [ForPatches] public static int getTicket(int ticket_id) =>
        (ItemID)ticket_id is ItemID.PlatinumTicket or ItemID.TicketMixID
            or >= ItemID.TicketSpringID and <= ItemID.TicketWinterID
            ? CountOf(ticket_id)
            : 0;

    /// <summary>Returns how much the player has of the thing that a reward brings.</summary>
    public static int GetRewardItemCount(int itemType, int? option_id) => (Sys.ItemType)itemType switch
    {
        Sys.ItemType.FreeDiamond => DiamondCount,
        Sys.ItemType.Coin => CoinCount,
        Sys.ItemType.FriendPoint => FriendPt,
        Sys.ItemType.ConsumeItem or Sys.ItemType.TrainingItem or Sys.ItemType.OthersItem => CountOf(option_id ?? 0),
        _ => 0,
    };

    /// <summary>Returns the things of a kind that haven't expired, or null while the table hasn't come.</summary>
    public static List<UItemObject>? getItemList(Sys.ItemEffectType effectType)
    {
        if (User.u_item is not { Length: > 0 } rows) return null;
        return [.. rows.Where(row => row.num > 0
            && SysMaster.GetItemObject(row.item_id) is { item_category: (int)Sys.ItemCategory.Consume } item
            && item.effect_type == (int)effectType && IsUnexpired(row))];
    }

    /// <summary>Returns whether an item hasn't expired.</summary>
    public static bool IsUnexpired(UItemObject row) =>
        string.IsNullOrEmpty(row.consume_date) || AppUser.Date < SysRequest.StringToDate(row.consume_date);

    public static List<UItemObject>? GetLpItemList() => getItemList(Sys.ItemEffectType.LP);
    public static List<UItemObject>? GetSpItemList() => getItemList(Sys.ItemEffectType.SP);
    public static List<UItemObject>? GetEXPItemList() => getItemList(Sys.ItemEffectType.EXP);

    /// <summary>Whether the player is under 20 today. Without a birthday the player counts as a minor.</summary>
    public static bool IsMinor
    {
        get
        {
            if (User.birthday?.Split('-') is not [var yearText, var monthText, var dayText]
                || !int.TryParse(yearText, out int year) || !int.TryParse(monthText, out int month)
                || !int.TryParse(dayText, out int day))
                return true;
            var today = AppUser.Date;
            bool hadBirthdayThisYear = (today.Month, today.Day).CompareTo((month, day)) >= 0;
            int age = today.Year - year - (hadBirthdayThisYear ? 0 : 1);
            return age < AdultAge;
        }
    }

    /// <summary>
    /// Returns the number of days from the first login to the latest visit to the home page, with both days counted.
    /// </summary>
    public static int GetTotalLoginCount() =>
        (SysRequest.StringToDate(ApiCommManager.Instance!.DataStoreReader.MypageMypage!.execute_date!)
            - SysRequest.StringToDate(User.in_date!).Date).Days + 1; // since the first login

    /// <summary>Returns whether the player has had all gifts that come with purchases.</summary>
    public static bool IsAllGetProductBonusObject()
    {
        if (User.u_product_bonus is not { Length: > 0 } receivedBonuses
            || Master.m_product_bonus is not { Length: > 0 } productBonuses || productBonuses[0].max_bonus_count == 0)
            return false;
        var giftCount = productBonuses.Sum(static row => row.max_bonus_count);
        return giftCount == receivedBonuses.Sum(static row => row.get_bonus_count);
    }

    static long PlayerExp => User.u_status?.player_exp ?? 0;
    static long ExpOf(int rank) => SysMaster.GetPlayerRankObject(rank)?.exp ?? 0;

    /// <summary>
    /// The experience that is missing for the next rank. Past the last rank, each further step needs as much as that
    /// rank did.
    /// </summary>
    public static long NeedEXP =>
        AppUser.Rank < AppUser.RankMax ? ExpOf(AppUser.Rank + 1) - PlayerExp : LastRankExp - ExpPastLastRank;

    static long LastRankExp => ExpOf(AppUser.RankMax) - ExpOf(AppUser.RankMax - 1);

    /// <summary>The experience since the last full step past the highest rank; see <see cref="NeedEXP"/>.</summary>
    static long ExpPastLastRank => LastRankExp > 0 ? Math.Max(0, PlayerExp - ExpOf(AppUser.RankMax)) % LastRankExp : 0;

    /// <summary>The part of the present rank that is done, from 0 to 1.</summary>
    public static float ExpFillAmount
    {
        get
        {
            int rank = AppUser.Rank;
            if (rank >= AppUser.RankMax) return LastRankExp > 0 ? (float)((double)ExpPastLastRank / LastRankExp) : 0;
            if (SysMaster.GetPlayerRankObject(rank) is not { } rankRow
                || SysMaster.GetPlayerRankObject(rank + 1) is not { } nextRankRow) return 0;
            long gainedExp = PlayerExp - rankRow.exp;
            return (float)((double)gainedExp / (nextRankRow.exp - rankRow.exp));
        }
    }

    /// <summary>Returns the number of ranks that a gain of experience brings.</summary>
    public static int GetRankUpNum(int getEXP)
    {
        int count = 0;
        while (AppUser.Rank + count < AppUser.RankMax && PlayerExp + getEXP >= ExpOf(AppUser.Rank + count + 1)) count++;
        return count;
    }

    /// <summary>Returns the experience that the next episode of the main story still asks for, or 0.</summary>
    public static long GetNeedExp_2ndStory() =>
        AppUser.Rank >= Sys.MaxRankFor1stStory && User.u_story_episode?.LastOrDefault() is { } lastEpisode
            && SysMaster.GetNextStoryEpisodeObject(lastEpisode.act_id, lastEpisode.episode_id) is { } nextEpisode
                ? Math.Max(0, nextEpisode.story_open_value - (User.u_status?.story_exp ?? 0))
                : 0;
}
