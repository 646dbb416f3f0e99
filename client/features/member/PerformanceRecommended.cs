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
    static readonly OrderType[] s_sortOrders =
        [OrderType.Descending, OrderType.Descending, OrderType.Descending, OrderType.Ascending];

    /// <param name="leadGenre">The attribute that the lead must have; 0 for any.</param>
    /// <returns>The five cards, the lead first; null for a place for which no card is left.</returns>
    public static long?[] Recommended(SelectParam selectParam, SelectAttribute selectAttribute, int leadGenre)
    {
        var strengthKey = selectAttribute switch
        {
            SelectAttribute.Comedy => SortType.Comedy,
            SelectAttribute.Action => SortType.Action,
            SelectAttribute.Serious => SortType.Serious,
            _ => SortType.Total,
        };
        SortType[] sortKeys = [strengthKey, SortType.Rarity, SortType.CardLevel, SortType.TeamType];
        var onlyActors = FilterData.Of(FilterType.NonOthers);
        var strongestCards = selectParam == SelectParam.Boost
            ? FindFavoured(sortKeys)
            : CardSortFilterManager.SortFilter(s_sortOrders, sortKeys, onlyActors,
                boostList: null, isBoostParam: false);
        int leadIndex = leadGenre == 0 ? -1 : strongestCards.FindIndex(card => CardOf(card)?.attr_type == leadGenre);
        if (leadIndex > 0)
        {
            long leadCard = strongestCards[leadIndex];
            strongestCards.RemoveAt(leadIndex);
            strongestCards.Insert(0, leadCard);
        }
        return TakeFirstFive(strongestCards);
    }

    static List<long> FindFavoured(SortType[] sortKeys)
    {
        var boosts = MemberManager.Instance!.MEventBoostObjList;
        // During an encore of an event only the cards count that the encore favours, and there are no sets.
        var encoreBoosts = boosts.FindAll(static row => (Sys.BoostType)row.boost_type
            is Sys.BoostType.BestSeasonRevival or Sys.BoostType.PutiSeasonRevival);
        bool isEncore = encoreBoosts.Count > 0;
        boosts = SysMaster.GetUnitTypeBoostObjList(Sys.UnitType.Performance, isEncore ? encoreBoosts : boosts);
        // An outing event favours cards even after its end, but such cards bring nothing in the event that runs now.
        var endedBoostIds = (SysMaster.Instance.m_event ?? []).Where(SysMaster.HasEnded)
            .Select(static row => row.event_boost_id)
            .ToHashSet();
        if (boosts.FindAll(row => !endedBoostIds.Contains(row.event_boost_id)) is { Count: > 0 } runningBoosts)
            boosts = runningBoosts;
        // Several events may run at once, but a unit plays for one of them, so a set of favoured cards belongs to a
        // single event.
        var (setBoosts, cardSet) = isEncore ? default : FindBestSet();
        return [.. (cardSet ?? []).Concat(SortCards(FilterType.BestSeason, setBoosts ?? boosts))
            .Concat(SortCards(FilterType.BestSeason, boosts)).Concat(SortCards(FilterType.NonBestSeason, boosts))
            .Distinct()];

        (List<MEventBoostCardObject> Boosts, List<long> Cards) FindBestSet() =>
            boosts.GroupBy(static row => row.event_boost_id)
                .Select(static eventBoosts => (Boosts: eventBoosts.ToList(), Cards: FindBoostSet([.. eventBoosts])))
                .Where(static candidate => candidate.Cards.Count > 0)
                .OrderByDescending(static candidate => candidate.Cards.Sum(GetStrength)).FirstOrDefault();

        List<long> SortCards(FilterType favoured, List<MEventBoostCardObject> boosts) =>
            CardSortFilterManager.SortFilter(s_sortOrders, sortKeys,
                FilterData.Of(favoured, FilterType.NonOthers), boosts, isBoostParam: true);
    }

    static int GetStrength(long card)
    {
        if (SysUser.GetCardObject(card) is not { } ownCard) return 0;
        var (comedy, action, serious) =
            SysMaster.GetCardParamator(ownCard.card_id, ownCard.card_level, ownCard.specialtraining);
        return comedy + action + serious;
    }

    /// <summary>Returns a set of favoured cards, or an empty list when the player can't make one.</summary>
    static List<long> FindBoostSet(List<MEventBoostCardObject> boosts)
    {
        var boostsWithSet = boosts.FindAll(static row => row.set_flag == 1);
        if (boostsWithSet.Count == 0) return [];
        var cardSet = CardSortFilterManager.SortFilter(OrderType.Descending, SortType.Total,
            FilterData.Of(FilterType.BestSeason, FilterType.NonOthers), boostsWithSet, isBoostParam: true)
            .DistinctBy(static card => CardOf(card)?.bloom_group_id).Take(BoostSetBounsSelectMax).ToList();
        return cardSet.Count == BoostSetBounsSelectMax ? cardSet : [];
    }
}
