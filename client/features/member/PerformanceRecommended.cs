using static Quorel.Features.Cards.SortFilterCommon;
using static Quorel.Features.Member.LessonRecommended;
using SelectAttribute = Quorel.Features.Member.MemberRecommendDigest.SelectAttribute;
using SelectParam = Quorel.Features.Member.MemberRecommendDigest.SelectParam;

namespace Quorel.Features.Member;

/// <summary>The five strongest for a show, with or without an event's favour.</summary>
public static class PerformanceRecommended
{
    /// <summary>So many favoured cards of different kinds favour each other.</summary>
    const int BoostSetBounsSelectMax = 3;
    static readonly OrderType[] s_orders =
        [OrderType.Descending, OrderType.Descending, OrderType.Descending, OrderType.Ascending];

    /// <param name="genre">The attribute that the lead must have; 0 for any.</param>
    /// <returns>The lead first; null where nobody is left.</returns>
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
        return Five(found);
    }

    static List<long> Favoured(SortType[] keys)
    {
        var boosts = MemberManager.Instance!.MEventBoostObjList;
        // During an encore only its own favours count, and there are no sets.
        var encore = boosts.FindAll(static row => (Sys.BoostType)row.boost_type
            is Sys.BoostType.BestSeasonRevival or Sys.BoostType.PutiSeasonRevival);
        boosts = SysMaster.GetUnitTypeBoostObjList(Sys.UnitType.Performance, encore.Count > 0 ? encore : boosts);
        // Outings go on after their event, but a cast for them would bring nothing in the one that runs now.
        var over = (SysMaster.Instance.m_event ?? []).Where(SysMaster.HasEnded).Select(static row => row.event_boost_id)
            .ToHashSet();
        if (boosts.FindAll(row => !over.Contains(row.event_boost_id)) is { Count: > 0 } running) boosts = running;
        // Several events may run, and a cast plays for one of them.
        var (one, set) = encore.Count > 0 ? default : boosts.GroupBy(static row => row.event_boost_id)
            .Select(static rows => (Boosts: rows.ToList(), Set: BoostSet([.. rows])))
            .Where(static one => one.Set.Count > 0).OrderByDescending(static one => one.Set.Sum(Strength))
            .FirstOrDefault();
        return [.. (set ?? []).Concat(Sorted(FilterType.BestSeason, one ?? boosts))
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

    /// <summary>Three that favour each other; none when there aren't three.</summary>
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
