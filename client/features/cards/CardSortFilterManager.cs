/*
 * Turns a set of the player's cards into a filtered and sorted list, either of card numbers or of
 * the player's card rows. Each public overload first has ParamSetting work out the values of the
 * cards, then filters and sorts them, and at last reduces them to what its caller wants. The sort
 * keys aren't handed along: they lie in static state of the base class, so they have to be cleared
 * and created before Sorted runs.
 */
namespace Quorel.Features.Cards;

/// <summary>Sorts and filters the player's cards. The results are new lists.</summary>
public sealed class CardSortFilterManager : SortFilterCommon
{
    CardSortFilterManager() { }

    /// <param name="boostList">The cards that events favour, or null.</param>
    /// <param name="isBoostParam">Whether the values of favoured cards include the favour.</param>
    /// <param name="cardNoList">The cards to sort, or null for all of the player's cards.</param>
    public static List<long> SortFilter(OrderType orderType, SortType sortType, FilterDataBase filter,
        List<MEventBoostCardObject>? boostList, bool isBoostParam, IEnumerable<long>? cardNoList = null) =>
            CardNumbers(SortByKey(CardParams(cardNoList, boostList, isBoostParam), orderType, sortType, filter));

    public static List<long> SortFilter(IReadOnlyList<OrderType> orderTypeList,
        IReadOnlyList<SortType> sortTypeList, FilterDataBase filter,
        List<MEventBoostCardObject>? boostList, bool isBoostParam, IEnumerable<long>? cardNoList = null) =>
            CardNumbers(SortByChain(
                CardParams(cardNoList, boostList, isBoostParam), orderTypeList, sortTypeList, filter));

    public static List<UCardObject> SortFilter(IEnumerable<UCardObject> cards, OrderType orderType, SortType sortType,
        FilterDataBase filter, List<MEventBoostCardObject>? boostList, bool isBoostParam) =>
            CardRows(SortByKey(ParamSetting(cards, boostList, isBoostParam), orderType, sortType, filter));

    public static List<UCardObject> SortFilter(IEnumerable<UCardObject> cards,
        IReadOnlyList<OrderType> orderTypeList, IReadOnlyList<SortType> sortTypeList,
        FilterDataBase filter, List<MEventBoostCardObject>? boostList, bool isBoostParam) =>
            CardRows(SortByChain(ParamSetting(cards, boostList, isBoostParam), orderTypeList, sortTypeList, filter));

    /// <summary>
    /// Null and an empty list differ here: null takes all of the player's cards, while an empty
    /// list gives an empty result.
    /// </summary>
    static List<CardParam> CardParams(IEnumerable<long>? cardNoList,
        List<MEventBoostCardObject>? boostList, bool isBoostParam) =>
            cardNoList == null
                ? ParamSetting(SysUser.User.u_card ?? [], boostList, isBoostParam)
                : ParamSetting(cardNoList, boostList, isBoostParam);

    static List<CardParam> SortByKey(
        List<CardParam> cards, OrderType orderType, SortType sortType, FilterDataBase filter)
    {
        // As the only key, rarity has a sort of its own, which is given the order directly and so
        // needs no sort keys. In a chain, rarity goes through CreateSortTypeList like the other
        // types.
        if (sortType == SortType.Rarity) return raritySortFilter(filter, orderType, cards);
        // Without this, keys from an earlier sort could still count in this one.
        ClearSortKeys();
        CreateSortTypeList(sortType, orderType);
        return sortFilter(filter, cards);
    }

    static List<CardParam> SortByChain(List<CardParam> cards, IReadOnlyList<OrderType> orderTypeList,
        IReadOnlyList<SortType> sortTypeList, FilterDataBase filter)
    {
        ClearSortKeys();
        CreateSortTypeList(sortTypeList, orderTypeList);
        return sortFilter(filter, cards);
    }

    /// <summary>
    /// Filtering comes first, so that only the cards that pass are sorted. The sort keys must
    /// already stand when this is called.
    /// </summary>
    static List<CardParam> sortFilter(FilterDataBase filter, List<CardParam> cards) =>
        Sorted(ApplyFilter(cards, filter));
    static List<CardParam> raritySortFilter(FilterDataBase filter, OrderType orderType, List<CardParam> cards) =>
        SortedByRarity(ApplyFilter(cards, filter), orderType);

    static List<long> CardNumbers(List<CardParam> cards) => cards.ConvertAll(static card => card.cardNo);
    /// <summary>
    /// The row can't be null here, since these cards come from the overload of ParamSetting that
    /// starts from the player's own rows. Only cards made from bare card IDs lack one.
    /// </summary>
    static List<UCardObject> CardRows(List<CardParam> cards) => cards.ConvertAll(static card => card.uCardObject!);
}
