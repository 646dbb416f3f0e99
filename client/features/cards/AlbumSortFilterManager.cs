using AlbumType = Quorel.Core.Sys.AlbumType;

namespace Quorel.Features.Cards;

/// <summary>Sorts and filters the cards of the album, where a card and its bloom share one place.</summary>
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

    public static List<int> SortFilter(IReadOnlyList<OrderType> orderTypeList,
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
    /// Returns one card for each place of the album: first the cards without bloom forms, then the groups, each with
    /// the furthest form that the player has had.
    /// </summary>
    public static List<int> createCardIdList(GetCardData getCardData)
    {
        UCardAlbumObject[] album = SysUser.User.u_card_album ?? [];
        IEnumerable<MCardObject> listedCards = SysMaster.Instance.m_card ?? [];
        if (getCardData == GetCardData.User)
            listedCards = album.Select(static row => SysMaster.GetCardObject(row.card_id)).OfType<MCardObject>();
        var cardsByBloom = listedCards.ToLookup(static card => card.bloom);
        List<int> cardsWithoutBloom = [.. cardsByBloom[0].Select(static card => card.card_id)];
        List<int> groupCards = [.. cardsByBloom[1].Select(static card => card.card_id)];
        foreach (var albumRow in album)
        {
            if (SysMaster.GetCardObject(albumRow.card_id) is not { bloom: Sys.BloomCountMax }) continue;
            int bloomedId = albumRow.card_id;
            if (getCardData == GetCardData.User) getTypeConparison(groupCards, bloomedId);
            else if (albumRow.get_type == (int)AlbumType.OwnCard) sumGroupId(groupCards, bloomedId);
            else if (albumRow.get_type == (int)AlbumType.OthersCard) uBloom02Func(groupCards, bloomedId);
        }
        return getActiveAlbumCardList([.. cardsWithoutBloom, .. groupCards], getCardData);
    }

    /// <summary>Puts a bloom in the place of its first form, unless only the first form was obtained.</summary>
    static void getTypeConparison(List<int> cardIds, int bloomedId)
    {
        int cardIndex = FindIndexOfGroup(cardIds, bloomedId);
        if (cardIndex < 0)
        {
            cardIds.Add(bloomedId);
            return;
        }
        var bloomedType = GetAlbumType(bloomedId);
        bool isBloomShown = GetAlbumType(cardIds[cardIndex]) switch
        {
            AlbumType.OwnCard => bloomedType == AlbumType.OwnCard,
            AlbumType.OthersCard => bloomedType is AlbumType.OwnCard or AlbumType.OthersCard,
            _ => false,
        };
        if (isBloomShown) cardIds[cardIndex] = bloomedId;
    }

    /// <summary>Puts a bloom in the place of its first form.</summary>
    static void sumGroupId(List<int> cardIds, int bloomedId)
    {
        int index = FindIndexOfGroup(cardIds, bloomedId);
        if (index < 0) cardIds.Add(bloomedId);
        else cardIds[index] = bloomedId;
    }

    /// <summary>
    /// Puts a bloom that only others have in the place of its first form, unless that is an own card.
    /// </summary>
    static void uBloom02Func(List<int> cardIds, int bloomedId)
    {
        int index = FindIndexOfGroup(cardIds, bloomedId);
        bool isWithoutOwnCard = index >= 0 && GetAlbumType(cardIds[index]) is 0 or AlbumType.OthersCard;
        if (isWithoutOwnCard) cardIds[index] = bloomedId;
    }

    /// <summary>
    /// Removes the cards that the album doesn't show. Where the album shows only the last form of such a card, that
    /// form is added at the end.
    /// </summary>
    static List<int> getActiveAlbumCardList(List<int> cardIds, GetCardData getCardData)
    {
        var hiddenCards = cardIds.Select(SysMaster.GetCardObject).OfType<MCardObject>()
            .Where(static card => card.album_flag != 1).ToList();
        cardIds.RemoveAll(id => hiddenCards.Exists(card => card.card_id == id));
        var lastForms = hiddenCards.Where(static card => card.bloom == 1).Select(getsumBloom02Group).OfType<int>();
        if (getCardData == GetCardData.Master) cardIds.AddRange(lastForms);
        return cardIds;
    }

    static int? getsumBloom02Group(MCardObject firstForm) =>
        SysMaster.Instance.m_card!.FirstOrDefault(card => card.bloom_group_id == firstForm.bloom_group_id
            && card is { bloom: Sys.BloomCountMax, album_flag: 1 })?.card_id;

    /// <summary>
    /// Returns whether the player's album knows a card as an own one or as another player's; 0 for an unknown card.
    /// </summary>
    static AlbumType GetAlbumType(int cardId) => (AlbumType)(SysUser.GetCardAlbumObject(cardId)?.get_type ?? 0);
    static int GetBloomGroup(int cardId) => SysMaster.GetCardObject(cardId)?.bloom_group_id ?? 0;

    /// <summary>Returns where a list has a card of the same group as this card, or -1.</summary>
    static int FindIndexOfGroup(List<int> cardIds, int cardId) =>
        cardIds.FindIndex(id => GetBloomGroup(id) == GetBloomGroup(cardId));
}
