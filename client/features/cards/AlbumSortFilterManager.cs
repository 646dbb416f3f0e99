using AlbumType = Quorel.Core.Sys.AlbumType;

namespace Quorel.Features.Cards;

/// <summary>
/// Sorts and filters the cards of the album. A card has two places there: one as it was before it bloomed, and one for
/// its first and second bloom together.
/// </summary>
public sealed class AlbumSortFilterManager : SortFilterCommon
{
    /// <summary>Which cards to list: those that the player's album knows, or all that there are.</summary>
    public enum GetCardData { User, Master }

    /// <summary>The album's switch that hides empty places.</summary>
    public enum PossessionOnlyType { ON, OFF }

    static readonly SortType[] m_teamSortTypeArray =
        [SortType.TeamType, SortType.CharaId, SortType.Rarity, SortType.BloomGroup, SortType.CardId];
    static readonly OrderType[] m_teamOrderTypeArray =
        [OrderType.Ascending, OrderType.Ascending, OrderType.Descending, OrderType.Ascending, OrderType.Ascending];
    static readonly SortType[] m_raritySortTypeArray =
        [SortType.Rarity, SortType.CharaId, SortType.BloomGroup, SortType.CardId];
    static readonly OrderType[] m_rarityOrderTypeArray =
        [OrderType.Ascending, OrderType.Ascending, OrderType.Ascending, OrderType.Ascending];
    static readonly SortType[] m_attrSortTypeArray =
        [SortType.AttrType, SortType.CharaId, SortType.Rarity, SortType.BloomGroup, SortType.CardId];
    static readonly OrderType[] m_attrOrderTypeArray = m_teamOrderTypeArray;

    AlbumSortFilterManager() { }

    /// <summary>Returns the cards in the album's own order, always ascending.</summary>
    /// <param name="sortType">TeamType, Rarity or AttrType.</param>
    /// <param name="cardIdList">The cards to sort, or null for all of <paramref name="getCardData"/>.</param>
    public static List<int> MemberAlbumSortFilter(SortType sortType, GetCardData getCardData,
        IEnumerable<int>? cardIdList, List<MEventBoostCardObject>? boostList, bool isBoostParam)
    {
        var (keys, orders) = sortType switch
        {
            SortType.TeamType => (m_teamSortTypeArray, m_teamOrderTypeArray),
            SortType.Rarity => (m_raritySortTypeArray, m_rarityOrderTypeArray),
            SortType.AttrType => (m_attrSortTypeArray, m_attrOrderTypeArray),
            _ => throw new ArgumentOutOfRangeException(nameof(sortType), sortType,
                "The album is sorted by troupe, rarity or attribute"),
        };
        ClearSortKeys();
        CreateSortTypeList(keys, orders);
        return sortFilter(new AlbumFilterData(), getCardData, boostList, isBoostParam, cardIdList);
    }

    /// <param name="cardIdList">The cards to sort, or null for those that the player's album knows.</param>
    public static List<int> SortFilter(OrderType orderType, SortType sortType, FilterDataBase filter,
        List<MEventBoostCardObject>? boostList, bool isBoostParam, IEnumerable<int>? cardIdList = null)
    {
        if (sortType == SortType.Rarity)
            return raritySortFilter(filter, orderType, boostList, isBoostParam, cardIdList);
        ClearSortKeys();
        CreateSortTypeList(sortType, orderType);
        return sortFilter(filter, GetCardData.User, boostList, isBoostParam, cardIdList);
    }

    [ForPatches] public static List<int> SortFilter(IReadOnlyList<OrderType> orderTypeList,
        IReadOnlyList<SortType> sortTypeList, FilterDataBase filter,
        List<MEventBoostCardObject>? boostList, bool isBoostParam, IEnumerable<int>? cardIdList = null)
    {
        ClearSortKeys();
        CreateSortTypeList(sortTypeList, orderTypeList);
        return sortFilter(filter, GetCardData.User, boostList, isBoostParam, cardIdList);
    }

    public static string SortFilterLabel(SortType sortType) => sortType switch
    {
        SortType.Rarity => Common.Rarity.Text(),
        SortType.TeamType => Common.Class.Text(),
        SortType.AttrType => Common.Attribute.Text(),
        _ => null,
    } ?? "";

    static List<int> sortFilter(FilterDataBase filter, GetCardData getCardData, List<MEventBoostCardObject>? boostList,
        bool isBoostParam, IEnumerable<int>? cardIdList)
    {
        var cards = ParamSetting(cardIdList ?? createCardIdList(getCardData), boostList, isBoostParam);
        return GetCardIds(Sorted(ApplyFilter(cards, filter)));
    }

    static List<int> raritySortFilter(FilterDataBase filter, OrderType orderType,
        List<MEventBoostCardObject>? boostList, bool isBoostParam, IEnumerable<int>? cardIdList)
    {
        var cards = ParamSetting(cardIdList ?? createCardIdList(GetCardData.User), boostList, isBoostParam);
        return GetCardIds(SortedByRarity(ApplyFilter(cards, filter), orderType));
    }

    static List<int> GetCardIds(List<CardParam> cards) => cards.ConvertAll(static card => card.cardId);

    /// <summary>
    /// Returns one card for each place of the album: first all cards as they were before they bloomed, then the bloomed
    /// ones. Once the album knows a card's second bloom, that one stands there instead of the first, unless only the
    /// first was ever the player's own.
    /// </summary>
    public static List<int> createCardIdList(GetCardData getCardData)
    {
        UCardAlbumObject[] album = SysUser.User.u_card_album ?? [];
        IEnumerable<MCardObject> listedCards = SysMaster.Instance.m_card ?? [];
        if (getCardData == GetCardData.User)
            listedCards = album.Select(static row => SysMaster.GetCardObject(row.card_id)).OfType<MCardObject>();
        var cardsByBloom = listedCards.ToLookup(static card => card.bloom);
        List<int> unbloomedCards = [.. cardsByBloom[0].Select(static card => card.card_id)];
        List<int> bloomedCards = [.. cardsByBloom[1].Select(static card => card.card_id)];
        foreach (var albumRow in album)
        {
            if (SysMaster.GetCardObject(albumRow.card_id) is not { bloom: Sys.BloomCountMax }) continue;
            int secondBloomId = albumRow.card_id;
            if (getCardData == GetCardData.User) getTypeConparison(bloomedCards, secondBloomId);
            else if (albumRow.get_type == (int)AlbumType.OwnCard) sumGroupId(bloomedCards, secondBloomId);
            else if (albumRow.get_type == (int)AlbumType.OthersCard) uBloom02Func(bloomedCards, secondBloomId);
        }
        return getActiveAlbumCardList([.. unbloomedCards, .. bloomedCards], getCardData);
    }

    /// <summary>
    /// Puts a card's second bloom in the place of the first, unless only the first was ever the player's own.
    /// </summary>
    static void getTypeConparison(List<int> cardIds, int secondBloomId)
    {
        int cardIndex = FindIndexOfBloomedCard(cardIds, secondBloomId);
        if (cardIndex < 0)
        {
            cardIds.Add(secondBloomId);
            return;
        }
        var secondBloomType = GetAlbumType(secondBloomId);
        bool isSecondBloomShown = GetAlbumType(cardIds[cardIndex]) switch
        {
            AlbumType.OwnCard => secondBloomType == AlbumType.OwnCard,
            AlbumType.OthersCard => secondBloomType is AlbumType.OwnCard or AlbumType.OthersCard,
            _ => false,
        };
        if (isSecondBloomShown) cardIds[cardIndex] = secondBloomId;
    }

    /// <summary>Puts a card's second bloom in the place of the first.</summary>
    static void sumGroupId(List<int> cardIds, int secondBloomId)
    {
        int index = FindIndexOfBloomedCard(cardIds, secondBloomId);
        if (index < 0) cardIds.Add(secondBloomId);
        else cardIds[index] = secondBloomId;
    }

    /// <summary>
    /// Puts a second bloom that the player knows only from others in the place of the first, unless the first was ever
    /// the player's own.
    /// </summary>
    static void uBloom02Func(List<int> cardIds, int secondBloomId)
    {
        int index = FindIndexOfBloomedCard(cardIds, secondBloomId);
        bool isFirstBloomReplaced = index >= 0 && GetAlbumType(cardIds[index]) is 0 or AlbumType.OthersCard;
        if (isFirstBloomReplaced) cardIds[index] = secondBloomId;
    }

    /// <summary>
    /// Removes the cards that the album doesn't show. In the list of all cards, the second bloom is added at the end
    /// where the album hides only the first.
    /// </summary>
    static List<int> getActiveAlbumCardList(List<int> cardIds, GetCardData getCardData)
    {
        var hiddenCards = cardIds.Select(SysMaster.GetCardObject).OfType<MCardObject>()
            .Where(static card => card.album_flag != 1).ToList();
        cardIds.RemoveAll(id => hiddenCards.Exists(card => card.card_id == id));
        var secondBlooms = hiddenCards.Where(static card => card.bloom == 1).Select(getsumBloom02Group).OfType<int>();
        if (getCardData == GetCardData.Master) cardIds.AddRange(secondBlooms);
        return cardIds;
    }

    static int? getsumBloom02Group(MCardObject firstBloom) =>
        SysMaster.Instance.m_card!.FirstOrDefault(card => card.bloom_group_id == firstBloom.bloom_group_id
            && card is { bloom: Sys.BloomCountMax, album_flag: 1 })?.card_id;

    /// <summary>
    /// Returns whether the player's album knows a card as an own one or as another player's; 0 for an unknown card.
    /// </summary>
    static AlbumType GetAlbumType(int cardId) => (AlbumType)(SysUser.GetCardAlbumObject(cardId)?.get_type ?? 0);
    static int GetBloomGroup(int cardId) => SysMaster.GetCardObject(cardId)?.bloom_group_id ?? 0;

    /// <summary>
    /// Returns the index at which a list of bloomed cards has this card, in its first or second bloom, or -1.
    /// </summary>
    static int FindIndexOfBloomedCard(List<int> cardIds, int cardId) =>
        cardIds.FindIndex(id => GetBloomGroup(id) == GetBloomGroup(cardId));
}
