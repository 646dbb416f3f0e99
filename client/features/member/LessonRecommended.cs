using static Quorel.Features.Cards.SortFilterCommon;
using SelectBoost = Quorel.Features.Member.MemberUnitLesson.SelectBoost;
using SelectSeason = Quorel.Features.Member.MemberUnitLesson.SelectSeason;

namespace Quorel.Features.Member;

/// <summary>
/// Chooses the five cards that gain most from a lesson: those whose closeness can still rise, the closest first.
/// </summary>
public static class LessonRecommended
{
    const int CastSize = 5;
    static readonly SortType[] s_sortKeys = [SortType.CardIntimacy, SortType.Rarity, SortType.Total, SortType.TeamType];
    static readonly OrderType[] s_sortOrders =
        [OrderType.Descending, OrderType.Descending, OrderType.Descending, OrderType.Ascending];
    static readonly SortType[] s_boostSortKeys =
        [SortType.BoostBounsPoint, SortType.CardIntimacy, SortType.Rarity, SortType.CardLevel, SortType.GetDate];
    static readonly OrderType[] s_boostSortOrders =
        [OrderType.Descending, OrderType.Descending, OrderType.Descending, OrderType.Descending, OrderType.Ascending];

    /// <returns>The five cards, the lead first; null for a place for which no card is left.</returns>
    public static long?[] UnitRecommendedClassSort(SelectBoost selectBoost, SelectSeason selectSeason)
    {
        var (wantedTroupe, otherTroupes) = selectSeason switch
        {
            SelectSeason.Spring => (FilterType.Spring, FilterType.NonSpring),
            SelectSeason.Summer => (FilterType.Summer, FilterType.NonSummer),
            SelectSeason.Autumn => (FilterType.Autumn, FilterType.NonAutumn),
            SelectSeason.Winter => (FilterType.Winter, FilterType.NonWinter),
            _ => (FilterType.None, FilterType.None),
        };
        List<long> recommendedCards = [.. FindBestCards(wantedTroupe)];
        if (wantedTroupe != FilterType.None) recommendedCards.AddRange(FindBestCards(otherTroupes));
        // Further cards of the same actor only fill places that are still free.
        var cardsOfDifferentActors = recommendedCards.DistinctBy(static card => CardOf(card)?.chara_id);
        return TakeFirstFive([.. cardsOfDifferentActors, .. recommendedCards]);

        IEnumerable<long> FindBestCards(FilterType troupeFilter) =>
            (selectBoost == SelectBoost.BoostMember ? FindFavoured(troupeFilter) : [])
            .Concat(SortCards(FilterType.NonIntimacyMax, troupeFilter))
            .Concat(SortCards(FilterType.IntimacyMax, troupeFilter));
    }

    /// <summary>Returns the first five cards. Copies of one card only fill places that are still free.</summary>
    public static long?[] TakeFirstFive(List<long> cards)
    {
        long?[] cast = new long?[CastSize];
        int placeIndex = 0;
        var differentCards = cards.DistinctBy(static card => CardOf(card)?.bloom_group_id);
        foreach (long card in differentCards.Union(cards).Take(CastSize))
            cast[placeIndex++] = card;
        return cast;
    }

    public static MCardObject? CardOf(long cardNo) => SysMaster.GetCardObject(IdOf(cardNo));

    static int IdOf(long cardNo) => SysUser.GetCardObject(cardNo)?.card_id ?? 0;

    static List<long> SortCards(FilterType closenessFilter, FilterType troupeFilter) =>
        CardSortFilterManager.SortFilter(s_sortOrders, s_sortKeys,
            FilterData.Of(closenessFilter, FilterType.NonOthers, troupeFilter), boostList: null, isBoostParam: false);

    /// <summary>
    /// Returns the cards that an event favours in lessons, by the points that they bring. Among equals, the ones whose
    /// closeness can still rise come first.
    /// </summary>
    static IEnumerable<long> FindFavoured(FilterType troupeFilter)
    {
        var boosts = SysMaster.GetUnitTypeBoostObjList(Sys.UnitType.Lesson, MemberManager.Instance!.MEventBoostObjList);
        return CardSortFilterManager.SortFilter(s_boostSortOrders, s_boostSortKeys,
            FilterData.Of(FilterType.NonOthers, troupeFilter, FilterType.BestSeason), boosts, isBoostParam: false)
            .OrderByDescending(card => FindBoost(card)?.bonus_event_point)
            .ThenBy(static card => SysUser.GetIntimacy(card) >= SysMaster.GetIntimacyMax_01(IdOf(card)));

        MEventBoostCardObject? FindBoost(long card) => SysMaster.GetBoostCardObject(boosts, IdOf(card));
    }
}
