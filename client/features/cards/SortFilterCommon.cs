/*
 * Turns a sort key and a direction into a chain of comparisons and orders cards by it.
 * CreateSortTypeList builds the chain and stores it in the static m_sortOrderData, and
 * CompareCardParam then walks it until two cards differ. The keys therefore have to be set before
 * Sorted or CompareCardParam runs, and they stay in force until the next call replaces or clears
 * them. SortedByRarity sets chains of its own, so it overwrites whatever a caller had chosen
 * before.
 */
namespace Quorel.Features.Cards;

/// <summary>
/// Sorts and filters lists of cards. One chain of sort keys is set at a time, right before the sort that uses it. Lists
/// of the player's cards go through <see cref="CardSortFilterManager"/>, those of the album through
/// <see cref="AlbumSortFilterManager"/>.
/// </summary>
public partial class SortFilterCommon
{
    /// <summary>
    /// A new key needs an arm in ComparisonOf, or else it compares all cards as equal, and one in
    /// NameOf if a button is to show it.
    /// </summary>
    public enum SortType
    {
        None, CharaId, CardId, Rarity, CardIntimacy, CardLevel, GetDate, BloomCount, SpecialTrainingLevel, Comedy,
        Action, Serious, Total, TeamType, AttrType, BloomGroup, StarSkillLevel, BoostBounsPoint,
    }

    public enum OrderType { Descending, Ascending }

    /// <summary>The keys of a sort from the first to the last, each with its direction.</summary>
    public sealed class SortOrderData
    {
        /// <summary>
        /// Key and direction belong together by position. CompareCardParam reads only comapreList,
        /// so changing these two lists alone doesn't change a sort.
        /// </summary>
        public List<SortType> sortTypeList = [];
        public List<OrderType> orderTypeList = [];

        /// <summary>The comparisons for the sort keys, each with its direction.</summary>
        public (Func<CardParam, CardParam, OrderType, int> Compare, OrderType Order)[] comapreList = [];
    }

    /// <summary>
    /// CardId comes fourth, so the keys after it only decide between copies of the same card.
    /// </summary>
    static readonly SortType[] m_defaultSortTypeArray =
    [
        SortType.Rarity, SortType.BloomCount, SortType.CardLevel, SortType.CardId, SortType.SpecialTrainingLevel,
        SortType.CardIntimacy, SortType.AttrType, SortType.GetDate,
    ];

    /// <summary>
    /// One direction for each key of m_defaultSortTypeArray. The two are zipped, so a ninth key
    /// without a ninth direction would be dropped silently.
    /// </summary>
    static readonly OrderType[] m_defaultOrderTypeArray = [.. Enumerable.Repeat(OrderType.Ascending, 8)];

    static readonly SortType[] m_defaultSortTypeCharaArry =
    [
        SortType.CharaId, SortType.Rarity, SortType.BloomCount, SortType.CardId, SortType.CardLevel,
        SortType.SpecialTrainingLevel, SortType.CardIntimacy, SortType.GetDate,
    ];

    /// <summary>
    /// Matches m_defaultSortTypeCharaArry by position. An ascending sort by character thus lists
    /// each character's cards from the highest rarity down; a descending one flips every entry,
    /// which puts the lowest rarity first.
    /// </summary>
    static readonly OrderType[] m_defaultOrderTypeCharaArry =
    [
        OrderType.Ascending, OrderType.Descending, OrderType.Ascending, OrderType.Ascending, OrderType.Descending,
        OrderType.Descending, OrderType.Descending, OrderType.Descending,
    ];

    static SortOrderData m_sortOrderData = new();

    protected SortFilterCommon() { }

    protected static void ClearSortKeys() => OnInit();
    /// <summary>
    /// With an empty chain CompareCardParam returns 0 for each pair, so Sorted leaves the cards in
    /// the order they came in.
    /// </summary>
    public static void OnInit() => m_sortOrderData = new();

    /// <summary>
    /// Sets the keys of the next sort: first the given key, then the usual ones, which are reversed when the given key
    /// descends.
    /// </summary>
    public static void CreateSortTypeList(SortType sortType, OrderType orderType)
    {
        var (keys, orders) = sortType == SortType.CharaId
            ? (m_defaultSortTypeCharaArry, m_defaultOrderTypeCharaArry)
            : (m_defaultSortTypeArray, m_defaultOrderTypeArray);
        // The tables hold the directions for an ascending sort; for a descending one each entry is
        // flipped.
        var sortKeyChain = keys.Zip(orders,
            (key, order) => (Key: key, Order: orderType == OrderType.Ascending ? order : Reversed(order))).ToList();
        // The character chain already begins with CharaId in the requested direction, so only
        // other keys have to be moved to the front.
        if (sortType != SortType.CharaId)
        {
            // The key leaves its usual place so that it isn't compared twice. CardLevel,
            // descending, gives CardLevel, Rarity, BloomCount, CardId and so on, 8 keys in all;
            // Comedy isn't among the usual keys, so its chain has 9. None compares as equal and
            // leaves the decision to the usual keys.
            sortKeyChain.RemoveAll(entry => entry.Key == sortType);
            sortKeyChain.Insert(0, (sortType, orderType));
        }
        CreateSortTypeList([.. sortKeyChain.Select(static entry => entry.Key)],
            [.. sortKeyChain.Select(static entry => entry.Order)]);
    }

    /// <param name="orderTypeList">One direction for each key.</param>
    public static void CreateSortTypeList(IReadOnlyList<SortType> sortTypeList, IReadOnlyList<OrderType> orderTypeList)
    {
        // Zip below stops at the shorter list, so without this check the keys that lack a
        // direction would vanish unnoticed. Surplus directions do no harm.
        if (orderTypeList.Count < sortTypeList.Count)
            throw new ArgumentException("Each sort key needs a direction", nameof(orderTypeList));
        m_sortOrderData.sortTypeList = [.. sortTypeList];
        m_sortOrderData.orderTypeList = [.. orderTypeList];
        m_sortOrderData.comapreList =
            [.. sortTypeList.Zip(orderTypeList, static (key, order) => (ComparisonOf(key), order))];
    }

    /// <summary>
    /// Compares two cards by the sort keys that were set last. The result is below 0 when the first card comes first.
    /// </summary>
    public static int CompareCardParam(CardParam x, CardParam y)
    {
        // A later key counts only when all keys before it gave 0.
        foreach (var (compare, order) in m_sortOrderData.comapreList)
            if (compare(x, y, order) is not 0 and var result) return result;
        // Cards that tie on all keys keep their incoming order in Sorted, because LINQ's Order is
        // stable.
        return 0;
    }

    /// <summary>Returns cards in the order of the sort keys that were set last.</summary>
    protected static List<CardParam> Sorted(IEnumerable<CardParam> cards) =>
        [.. cards.Order(Comparer<CardParam>.Create(CompareCardParam))];

    /// <summary>
    /// Sorts cards by rarity. Copies of a card stay together, the highest level first, and the best copy decides where
    /// they stand.
    /// </summary>
    protected static List<CardParam> SortedByRarity(List<CardParam> cards, OrderType orderType)
    {
        ClearSortKeys();
        // The first pass puts the copies of a card in order of level. GroupBy keeps that order, so
        // the first of each group is the copy with the highest level.
        CreateSortTypeList([SortType.Rarity, SortType.CardId, SortType.CardLevel], AllDescending(keyCount: 3));
        var copiesByBestCard = Sorted(cards).GroupBy(static card => card.cardId)
            .ToDictionary(static copies => copies.First(), static copies => copies.ToList());
        ClearSortKeys();
        // The second pass ranks only the best copies. Their card ids differ, so the last key
        // settles any tie. This chain stays set after the method returns.
        CreateSortTypeList([SortType.Rarity, SortType.BloomCount, SortType.CardLevel, SortType.CardId],
            AllDescending(keyCount: 4));
        // With equal rarity and bloom count, card 7 at levels 80 and 10 and card 9 at level 60
        // come out as 7 (80), 7 (10), 9 (60), because level 80 beats 60.
        var sortedCards = Sorted(copiesByBestCard.Keys).SelectMany(bestCard => copiesByBestCard[bestCard]).ToList();
        // Reversing the whole list also turns the copies round: the example becomes 9 (60), 7
        // (10), 7 (80).
        if (orderType == OrderType.Ascending) sortedCards.Reverse();
        return sortedCards;

        static OrderType[] AllDescending(int keyCount) =>
            [.. Enumerable.Repeat(OrderType.Descending, keyCount)];
    }

    static OrderType Reversed(OrderType order) =>
        order == OrderType.Ascending ? OrderType.Descending : OrderType.Ascending;

    /// <summary>
    /// The default arm makes None count as a tie, which passes the decision to the next key.
    /// </summary>
    static Func<CardParam, CardParam, OrderType, int> ComparisonOf(SortType type) => type switch
    {
        SortType.CharaId => compareCardParamCharaId,
        SortType.CardId => compareCardParamCardId,
        SortType.Rarity => compareCardParamRarity,
        SortType.CardIntimacy => compareCardParamCardIntimacy,
        SortType.CardLevel => compareCardParamCardLevel,
        SortType.GetDate => compareCardParamGetDate,
        SortType.BloomCount => compareCardParamBloomCount,
        SortType.SpecialTrainingLevel => compareCardParamSpecialTrainingLevel,
        SortType.Comedy => compareCardParamComedy,
        SortType.Action => compareCardParamAction,
        SortType.Serious => compareCardParamSerious,
        SortType.Total => compareCardParamTotal,
        SortType.TeamType => compareCardParamTeamType,
        SortType.AttrType => compareCardParamAttrType,
        SortType.BloomGroup => compareCardparamBloomGroup,
        SortType.StarSkillLevel => compareCardparamStarSkillLevel,
        SortType.BoostBounsPoint => compareCardparamBoostBounsPoint,
        _ => static (_, _, _) => 0,
    };

    static int compareCardParamCharaId(CardParam x, CardParam y, OrderType order) =>
        compareCardParamSub(x.charaId, y.charaId, order);
    static int compareCardParamCardId(CardParam x, CardParam y, OrderType order) =>
        compareCardParamSub(x.cardId, y.cardId, order);
    static int compareCardParamRarity(CardParam x, CardParam y, OrderType order) =>
        compareCardParamSub(x.rarity, y.rarity, order);
    static int compareCardParamCardIntimacy(CardParam x, CardParam y, OrderType order) =>
        compareCardParamSub(x.intimacy, y.intimacy, order);
    static int compareCardParamCardLevel(CardParam x, CardParam y, OrderType order) =>
        compareCardParamSub(x.cardLevel, y.cardLevel, order);
    static int compareCardParamGetDate(CardParam x, CardParam y, OrderType order) =>
        compareCardParamSub(x.getDate, y.getDate, order);
    static int compareCardParamBloomCount(CardParam x, CardParam y, OrderType order) =>
        compareCardParamSub(x.bloomCount, y.bloomCount, order);
    static int compareCardParamSpecialTrainingLevel(CardParam x, CardParam y, OrderType order) =>
        compareCardParamSub(x.specialTrainingLevel, y.specialTrainingLevel, order);
    static int compareCardParamComedy(CardParam x, CardParam y, OrderType order) =>
        compareCardParamSub(x.comedy, y.comedy, order);
    static int compareCardParamAction(CardParam x, CardParam y, OrderType order) =>
        compareCardParamSub(x.action, y.action, order);
    static int compareCardParamSerious(CardParam x, CardParam y, OrderType order) =>
        compareCardParamSub(x.serious, y.serious, order);
    static int compareCardParamTotal(CardParam x, CardParam y, OrderType order) =>
        compareCardParamSub(x.total, y.total, order);
    static int compareCardParamTeamType(CardParam x, CardParam y, OrderType order) =>
        compareCardParamSub(x.teamType, y.teamType, order);
    static int compareCardParamAttrType(CardParam x, CardParam y, OrderType order) =>
        compareCardParamSub(x.attrType, y.attrType, order);
    static int compareCardparamBloomGroup(CardParam x, CardParam y, OrderType order) =>
        compareCardParamSub(x.bloomGroup, y.bloomGroup, order);
    static int compareCardparamStarSkillLevel(CardParam x, CardParam y, OrderType order) =>
        compareCardParamSub(x.starSkillLevel, y.starSkillLevel, order);
    static int compareCardparamBoostBounsPoint(CardParam x, CardParam y, OrderType order) =>
        compareCardParamSub(x.boostBounsPoint, y.boostBounsPoint, order);
    /// <summary>
    /// Descending swaps the operands. For 3 and 5, ascending gives a result below 0 and descending
    /// one above 0. CompareTo, unlike a subtraction, can't overflow.
    /// </summary>
    static int compareCardParamSub(long x, long y, OrderType order) =>
        order == OrderType.Ascending ? x.CompareTo(y) : y.CompareTo(x);
}
