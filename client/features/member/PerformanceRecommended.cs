using static Quorel.Features.Cards.SortFilterCommon;
using static Quorel.Features.Member.LessonRecommended;
using SelectAttribute = Quorel.Features.Member.MemberRecommendDigest.SelectAttribute;
using SelectParam = Quorel.Features.Member.MemberRecommendDigest.SelectParam;

namespace Quorel.Features.Member;

/// <summary>
/// Chooses the five strongest cards for a show, with or without regard to the cards that an event favours.
/// </summary>
public static class PerformanceRecommended
{
    /// <summary>The number of different favoured cards that make a set.</summary>
    const int BoostSetBounsSelectMax = 3;
    static readonly OrderType[] s_orders =
        [OrderType.Descending, OrderType.Descending, OrderType.Descending, OrderType.Ascending];

    /// <param name="genre">The attribute that the lead must have; 0 for any.</param>
    /// <returns>The five cards, the lead first; null for a place for which no card is left.</returns>
    public static long?[] Recommended(SelectParam selectParam, SelectAttribute selectAttribute, int genre)
    {
        var strength = selectAttribute switch
        {
            SelectAttribute.Comedy => SortType.Comedy,
            SelectAttribute.Action => SortType.Action,
            SelectAttribute.Serious => SortType.Serious,
            _ => SortType.Total,
        };
        SortType[] keys = [strength, SortType.Rarity, SortType.CardLevel, SortType.TeamType];
        var found = selectParam == SelectParam.Boost ? Favoured(keys)
            : CardSortFilterManager.SortFilter(s_orders, keys, FilterData.Of(FilterType.NonOthers), null, false);
        int lead = genre == 0 ? -1 : found.FindIndex(card => CardOf(card)?.attr_type == genre);
        if (lead > 0)
        {
            long card = found[lead];
            found.RemoveAt(lead);
            found.Insert(0, card);
        }
        return FirstFive(found);
    }

    static List<long> Favoured(SortType[] keys)
    {
        var boosts = MemberManager.Instance!.MEventBoostObjList;
        // During an encore of an event only the cards count that the encore favours, and there are no sets.
        var encore = boosts.FindAll(static row => (Sys.BoostType)row.boost_type
            is Sys.BoostType.BestSeasonRevival or Sys.BoostType.PutiSeasonRevival);
        boosts = SysMaster.GetUnitTypeBoostObjList(Sys.UnitType.Performance, encore.Count > 0 ? encore : boosts);
        // An outing event favours cards even after its end, but those bring nothing in the event that runs now.
        var endedBoostIds = (SysMaster.Instance.m_event ?? []).Where(SysMaster.HasEnded)
            .Select(static row => row.event_boost_id)
            .ToHashSet();
        if (boosts.FindAll(row => !endedBoostIds.Contains(row.event_boost_id)) is { Count: > 0 } running)
            boosts = running;
        // Several events may run, and a unit plays for one of them.
        var (setBoosts, set) = encore.Count > 0 ? default : boosts.GroupBy(static row => row.event_boost_id)
            .Select(static rows => (Boosts: rows.ToList(), Set: BoostSet([.. rows])))
            .Where(static one => one.Set.Count > 0).OrderByDescending(static one => one.Set.Sum(Strength))
            .FirstOrDefault();
        return [.. (set ?? []).Concat(Sorted(FilterType.BestSeason, setBoosts ?? boosts))
            .Concat(Sorted(FilterType.BestSeason, boosts)).Concat(Sorted(FilterType.NonBestSeason, boosts)).Distinct()];

        List<long> Sorted(FilterType favoured, List<MEventBoostCardObject> boosts) =>
            CardSortFilterManager.SortFilter(s_orders, keys, FilterData.Of(favoured, FilterType.NonOthers), boosts,
                true);
    }

    static int Strength(long card)
    {
        if (SysUser.GetCardObject(card) is not { } own) return 0;
        var (comedy, action, serious) = SysMaster.GetCardParamator(own.card_id, own.card_level, own.specialtraining);
        return comedy + action + serious;
    }

    /// <summary>Returns a set of favoured cards, or an empty list when the player can't make one.</summary>
    static List<long> BoostSet(List<MEventBoostCardObject> boosts)
    {
        var ofSets = boosts.FindAll(static row => row.set_flag == 1);
        if (ofSets.Count == 0) return [];
        var set = CardSortFilterManager.SortFilter(OrderType.Descending, SortType.Total,
            FilterData.Of(FilterType.BestSeason, FilterType.NonOthers), ofSets, true)
            .DistinctBy(static card => CardOf(card)?.bloom_group_id).Take(BoostSetBounsSelectMax).ToList();
        return set.Count == BoostSetBounsSelectMax ? set : [];
    }
}
