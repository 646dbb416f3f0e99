/*
 * Changes, sorts and queries lists of MemberCardData, with the card number as the key that ties an
 * entry to its UCardObject. Add, Remove and both Update methods end with the manager's
 * CheckSumBloomGroupCardList, so that what the entries say about their use fits the changed list.
 * Both Sort methods pass the bare card objects to CardSortFilterManager and map the result back to
 * the entries. GetGrayedOutList depends on the static screen state in AppSceneMember as well as on
 * the list.
 */
using static Quorel.Features.Cards.SortFilterCommon;
using Jump = Quorel.Features.Member.AppSceneMember.Jump;

namespace Quorel.Features.Member;

/// <summary>Keeps lists of cards in step with what the player does to them.</summary>
public static class MyMemberCardDataExtensions
{
    static MemberCardDataManager Manager => MemberCardDataManager.Instance!;

    /// <summary>
    /// The cards must not be in the list yet: nothing here checks for it, and FindCardData throws
    /// when two entries share a number.
    /// </summary>
    public static void Add(this List<MemberCardData> list, IEnumerable<UCardObject> cards)
    {
        list.AddRange(cards.Select(static card => new MemberCardData(card)));
        Manager.CheckSumBloomGroupCardList(list);
    }

    public static void Remove(this List<MemberCardData> list, IEnumerable<long> cardNoList)
    {
        // Copying the numbers first lets the caller pass a lazy query over this same list, which
        // could not be read while RemoveAll changes it. Numbers that aren't in the list have no
        // effect.
        var removedCardNumbers = cardNoList.ToHashSet();
        list.RemoveAll(card => removedCardNumbers.Contains(card.CardNo));
        Manager.CheckSumBloomGroupCardList(list);
    }

    /// <summary>Works out anew what the cards may be used for, after units have changed.</summary>
    public static void Update(this List<MemberCardData> list) => Manager.CheckSumBloomGroupCardList(list);

    /// <summary>Replaces the data of a card in the list by the card's new data.</summary>
    public static void Update(this List<MemberCardData> list, UCardObject card)
    {
        // The entry stays at its place in the list and takes over the new data itself. A card that
        // isn't in the list is skipped, but the check still runs.
        list.GetCardData(card)?.ConvertMemberCardData(card);
        Manager.CheckSumBloomGroupCardList(list);
    }

    public static MemberCardData? GetCardData(this List<MemberCardData> list, UCardObject card) =>
        list.Find(cardData => cardData.CardNo == card.card_no);
    public static List<long> GetCardNoList(this List<MemberCardData> list) =>
        list.ConvertAll(static card => card.CardNo);
    public static List<long> GetCardNoList(this List<UCardObject> list) => list.ConvertAll(static card => card.card_no);
    public static List<UCardObject> GetUCardObjList(this List<MemberCardData> list) =>
        list.ConvertAll(static card => card.uCardObj);

    /// <summary>
    /// Returns a new list and leaves the order of the given one alone; cards that the filter drops
    /// are missing from the result.
    /// </summary>
    public static List<MemberCardData> Sort(this List<MemberCardData> list,
        OrderType orderType, SortType sortType, FilterData filterData) =>
            FindCardData(list,
                CardSortFilterManager.SortFilter(list.GetUCardObjList(), orderType, sortType, filterData,
                    MemberManager.Instance?.MEventBoostObjList, isBoostParam: false));

    public static List<MemberCardData> Sort(this List<MemberCardData> list, IReadOnlyList<OrderType> orderTypes,
        IReadOnlyList<SortType> sortTypes, FilterData filterData, List<MEventBoostCardObject>? boostCards) =>
            FindCardData(list,
                CardSortFilterManager.SortFilter(list.GetUCardObjList(), orderTypes,
                    sortTypes, filterData, boostCards, isBoostParam: false));

    /// <summary>
    /// Brings the entries into the order of the cards: entries 7, 9, 4 and cards 4, 7 give the
    /// entries 4, 7. Each card must come from the list, because an unknown number throws.
    /// </summary>
    static List<MemberCardData> FindCardData(List<MemberCardData> list, List<UCardObject> cards)
    {
        var cardDataByNumber = list.ToDictionary(static card => card.CardNo);
        return cards.ConvertAll(card => cardDataByNumber[card.card_no]);
    }

    /// <summary>The cards that can't be chosen on the present screen.</summary>
    public static List<UCardObject> GetGrayedOutList(this List<MemberCardData> cards)
    {
        // The first matching line wins, so the LevelUp case of Jump.List must stay above the
        // general one, which would otherwise take it. A TabList other than Storage falls through
        // to null, and then no card is grayed out.
        Func<MemberCardData.GrayedOutData, bool>? isRefused = (AppSceneMember.CurrentJumpType,
            AppSceneMember.listType, AppSceneMember.CurrentTabListType) switch
        {
            (Jump.LevelUp, _, _) => static refusals => refusals.levelUpPertner,
            (Jump.ParamUp, _, _) => static refusals => refusals.paramUp,
            (Jump.Evolution, _, _) => static refusals => refusals.evolutionPertner,
            (Jump.List, AppSceneMember.ListType.LevelUp, _) => static refusals => refusals.levelUpBase,
            (Jump.List, _, _) => static refusals => refusals.evolutionBase,
            (Jump.TabList, _, AppSceneMember.TabListType.Storage) => static refusals => refusals.listStorage,
            (Jump.Sale, _, _) => static refusals => refusals.sale,
            _ => null,
        };
        return isRefused == null ? [] : cards.FindAll(card => isRefused(card.grayedOutData)).GetUCardObjList();
    }
}
