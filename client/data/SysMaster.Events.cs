using System.Runtime.InteropServices;

namespace Quorel.Data;

// Events: rewards, the growth of their training card, votes, favoured cards and capsule boxes.
public static partial class SysMaster
{
    const int MinSpecialtraining = 3;

    /// <summary>Returns an outing event's rewards, spot after spot, or null while the table hasn't come.</summary>
    public static List<MEventPointRewardObjectExtension>? GetOutingEventPointRewardObjectList(int event_id)
    {
        if (Instance.m_event_point_reward is not { Length: > 0 } rows) return null;
        var rewardsBySpot = rows.Where(row => row.event_id == event_id).GroupBy(static row => row.spot_id)
            .OrderBy(static spotRewards => spotRewards.Key)
            .Select(static spotRewards => spotRewards.OrderBy(static row => row.event_point_reward_id)
                .Select(static row => new MEventPointRewardObjectExtension().Set(row, isLastOfSpot: false)).ToList())
            .ToList();
        // The last reward of a spot also opens the next spot, except at the last spot.
        foreach (var spotRewards in rewardsBySpot.SkipLast(1)) spotRewards[^1].SetEndFrag(isLastOfSpot: true);
        return [.. rewardsBySpot.SelectMany(static spotRewards => spotRewards)];
    }

    public static int GetEventCardStartMaxLevel(int event_id) =>
        MaxOf(Instance.m_event_card_star, row => row.event_id == event_id, static row => row.star_level, minimum: 0);

    public static int GetEventCardMaxLevel(int event_id) =>
        MaxOf(Instance.m_event_card_level, row => row.event_id == event_id, static row => row.card_level, minimum: 0);

    public static int GetEventCardMaxSpecialtraining(int event_id) =>
        MaxOf(Instance.m_event_card_specialtraining, row => row.event_id == event_id,
            static row => row.specialtraining, MinSpecialtraining);

    static int MaxOf<T>(T[]? rows, Func<T, bool> fits, Func<T, int> value, int minimum) =>
        Math.Max(minimum, (rows ?? []).Where(fits).Select(value).DefaultIfEmpty(minimum).Max());

    /// <summary>Returns whether an event has reached its end date. The event's page stays for some days.</summary>
    public static bool HasEnded(MEventObject row) =>
        row.event_ed_flag == 1 || AppUser.Date >= SysRequest.StringToDate(row.event_ed_date!);

    /// <summary>Returns how far a vote is. Its last days begin with the day before its end.</summary>
    public static Sys.VoteSection GetEventVoteSection(int event_id)
    {
        if (GetEventObjectPassEventId(event_id) is not { event_type: (int)Sys.EventType.Vote } row)
            return Sys.VoteSection.None;
        var now = AppUser.Date;
        var eventEnd = SysRequest.StringToDate(row.event_ed_date!);
        if (now >= eventEnd) return Sys.VoteSection.End;
        return now < eventEnd.AddDays(-1).Date ? Sys.VoteSection.Normal : Sys.VoteSection.BeforeEnd;
    }

    /// <summary>
    /// Returns how events favour a card, or null. Sorts the caller's list by card, so keep a copy of any other order.
    /// </summary>
    public static MEventBoostCardObject? GetBoostCardObject(List<MEventBoostCardObject>? boostList, int card_id)
    {
        if (boostList == null) return null;
        Order(CollectionsMarshal.AsSpan(boostList), static row => row.card_id);
        return Sys.GetBinarySearch(card_id, boostList.Count, boostList,
            static (rows, index) => rows[index], static row => row.card_id);
    }

    /// <summary>Sorts the rows, unless they are in order already.</summary>
    internal static void Order<T>(Span<T> rows, Func<T, long> keyOf)
    {
        for (int i = 1; i < rows.Length; i++)
            if (keyOf(rows[i]) < keyOf(rows[i - 1]))
            {
                rows.Sort((a, b) => keyOf(a).CompareTo(keyOf(b)));
                return;
            }
    }

    public static List<MEventBoostCardObject> GetBoostCardObjectList(List<MEventBoostCardObject>? boostList,
        int card_id) => boostList?.FindAll(row => row.card_id == card_id) ?? [];

    /// <summary>
    /// Returns all cards that events favour now. Of the encores only the one that the player has chosen favours cards.
    /// </summary>
    public static List<MEventBoostCardObject> GetBoostCardObjectList()
    {
        int encoreBoostId = SysUser.Instance.u_event_revival_select is { clear_flag: not 1 } chosenEncore
            ? GetEventObjectPassEventId(chosenEncore.event_id)?.event_boost_id ?? 0
            : 0;
        // The table may still list cards that an ended event favoured. Only outings can be played longer.
        var endedBoosts = (Instance.m_event ?? []).Where(static one => one.event_type != (int)Sys.EventType.Outing
            && HasEnded(one)).Select(static one => one.event_boost_id).ToHashSet();
        return [.. (Instance.m_event_boost_card ?? []).Where(row => !endedBoosts.Contains(row.event_boost_id)
            && (row.event_boost_id == encoreBoostId || (Sys.BoostType)row.boost_type
                is not (Sys.BoostType.BestSeasonRevival or Sys.BoostType.PutiSeasonRevival)))];
    }

    /// <summary>Returns the favoured cards whose bonus counts in this kind of unit.</summary>
    public static List<MEventBoostCardObject> GetUnitTypeBoostObjList(Sys.UnitType unitType,
        List<MEventBoostCardObject>? boostCards) => boostCards?.FindAll(row => (Sys.BoostType)row.boost_type switch
        {
            Sys.BoostType.BestSeason or Sys.BoostType.PutitSeason or Sys.BoostType.BestSeasonRevival
                or Sys.BoostType.PutiSeasonRevival => unitType is Sys.UnitType.Performance or Sys.UnitType.Theatergoing,
            Sys.BoostType.ExpBestSeason or Sys.BoostType.ExpPutitSeason => unitType == Sys.UnitType.Lesson,
            _ => false,
        }) ?? [];

    public static MEventPebbponObject? GetEventPebbponObject(int event_id, Sys.PebbponBox pebbponBox)
    {
        int type = (int)SysUser.GetEventPebbponType(event_id, pebbponBox);
        return First(Instance.m_event_pebbpon, row => row.event_id == event_id && row.pebbpon_type == type);
    }

    /// <param name="pebbponType">The set of capsules. None stands for the set that the box contains now.</param>
    public static List<MEventPebbponSheetObject>? GetEventPebbponSheetObjectList(int event_id,
        Sys.PebbponBox pebbponBox, Sys.PebbponType pebbponType)
    {
        int type = (int)(pebbponType == Sys.PebbponType.None
            ? SysUser.GetEventPebbponType(event_id, pebbponBox)
            : pebbponType);
        return List(Instance.m_event_pebbpon_sheet, row => row.event_id == event_id && row.pebbpon_type == type);
    }

    /// <summary>Returns the number of capsules in the full box.</summary>
    public static int GetMaxGachaCount(int event_id, Sys.PebbponBox pebbponBox)
    {
        if (GetEventPebbponSheetObjectList(event_id, pebbponBox, Sys.PebbponType.None) is { } rows)
            return rows.Sum(static row => row.max_count);
        App.Assert("対象ぺぶぽんシートにデータがありません。 pebbponBox_:" + pebbponBox); // the box has no rows
        return 0;
    }
}
