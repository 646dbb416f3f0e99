using Comm.Core.Api.GenericObjects.Master;
using Comm.Core.Api.GenericObjects.User;
using Quorel.Core;
using Quorel.Data;
using Quorel.Features.Cards;
using static Quorel.Features.Cards.SortFilterCommon;
using Manager = Quorel.Features.Cards.CardSortFilterManager;

namespace Quorel.Tests.Features;

/// <summary>Tests sorting and filtering with the cards of a player who is two weeks into the game.</summary>
[Collection("scene")]
public sealed class CardSortTests : IClassFixture<SharedGame>
{
    static readonly Dictionary<SortType, Func<CardParam, long>> s_keys = new()
    {
        [SortType.CharaId] = card => card.charaId, [SortType.Rarity] = card => card.rarity,
        [SortType.BloomCount] = card => card.bloomCount,
        [SortType.CardLevel] = card => card.cardLevel, [SortType.CardId] = card => card.cardId,
        [SortType.SpecialTrainingLevel] = card => card.specialTrainingLevel,
        [SortType.CardIntimacy] = card => card.intimacy, [SortType.AttrType] = card => card.attrType,
        [SortType.GetDate] = card => card.cardNo,
        [SortType.Total] = card => card.total,
    };

    static List<CardParam> Sorted(SortType type, OrderType order) =>
        ParamSetting(Manager.SortFilter(order, type, new FilterData(), null, false), null, false);

    public CardSortTests(SharedGame shared) => shared.EnsureStarted();

    [Theory]
    [InlineData(SortType.CardLevel, OrderType.Descending,
        "-CardLevel -Rarity -BloomCount -CardId -SpecialTrainingLevel -CardIntimacy -AttrType -GetDate")]
    [InlineData(SortType.Total, OrderType.Ascending,
        "Total Rarity BloomCount CardLevel CardId SpecialTrainingLevel CardIntimacy AttrType GetDate")]
    [InlineData(SortType.CharaId, OrderType.Ascending,
        "CharaId -Rarity BloomCount CardId -CardLevel -SpecialTrainingLevel -CardIntimacy -GetDate")]
    [InlineData(SortType.CharaId, OrderType.Descending,
        "-CharaId Rarity -BloomCount -CardId CardLevel SpecialTrainingLevel CardIntimacy GetDate")]
    public void Cards_equal_in_one_key_are_told_apart_by_the_next(SortType type, OrderType order, string keyNames)
    {
        var keys = keyNames.Split(' ')
            .Select(key => (Key: s_keys[Enum.Parse<SortType>(key.TrimStart('-'))], Sign: key[0] == '-' ? -1 : 1))
            .ToList();
        var cards = Sorted(type, order);
        Assert.True(cards.Count > 10);
        foreach (var (a, b) in cards.Zip(cards.Skip(1)))
            Assert.True(keys.Select(key => key.Sign * key.Key(a).CompareTo(key.Key(b)))
                .First(result => result != 0) < 0,
                $"{a.cardNo} stands before {b.cardNo}");
    }

    [Fact]
    public void By_rarity_the_copies_of_a_card_stay_together()
    {
        var cards = Sorted(SortType.Rarity, OrderType.Descending);
        Assert.Equal(cards.Select(card => card.cardId).Distinct().Count(),
            cards.Zip(cards.Skip(1)).Count(pair => pair.First.cardId != pair.Second.cardId) + 1);
        Assert.Equal(cards.OrderByDescending(card => card.rarity).Select(card => card.rarity),
            cards.Select(card => card.rarity));
        Assert.Equal(cards.Select(card => card.cardNo).Reverse(),
            Sorted(SortType.Rarity, OrderType.Ascending).Select(card => card.cardNo));
    }

    [Fact]
    public void A_filter_lets_through_what_fits_all_its_parts()
    {
        var all = ParamSetting(SysUser.User.u_card!, null, false);
        var favoured = all[0].cardId;
        List<MEventBoostCardObject> boosts =
            [new() { card_id = favoured, parameter_coefficient = "1.5", bonus_event_point = 7 }];
        (Action<FilterData> Set, Func<CardParam, bool> Passes)[] cases =
        [
            (_ => { }, card => !IsMaterial(card)),
            (filter => filter.filterTypeAttrList = [FilterTypeAttr.Co, FilterTypeAttr.Ac],
                card => card.attrType is 1 or 2 && !IsMaterial(card)),
            (filter => filter.filterTypeRarityList = [], _ => false),
            (filter => filter.filterTypeIntimacy = FilterTypeIntimacy.Max,
                card => card.intimacy == card.maxIntimacy && !IsMaterial(card)),
            (filter => filter.filterTypeIntimacy = FilterTypeIntimacy.Unachieved,
                card => card.intimacy < card.maxIntimacy && !IsMaterial(card)),
            (filter => filter.filterTypeBoost = FilterTypeBoost.Boost, card => card.cardId == favoured),
            (filter => filter.commonFilterData.filterTypeList = [FilterType.Main, FilterType.NonLock],
                card => card is { charaType: (int)Sys.CharaType.Main, isLock: 0 }),
            (filter => (filter.commonFilterData.filterTypeList, filter.commonFilterData.filterCalc) =
                ([FilterType.BestSeason, FilterType.SSR], CommonFilterCalc.OR),
                card => (card.cardId == favoured || card.rarity == (int)Sys.Rarity.SSR) && !IsMaterial(card)),
            (filter => filter.commonFilterData.filterTypeList = [], _ => false),
        ];
        foreach (var (set, passes) in cases)
        {
            var filter = new FilterData();
            set(filter);
            Assert.Equal(all.Where(passes).Select(card => card.cardNo).Order(),
                Manager.SortFilter(OrderType.Ascending, SortType.GetDate, filter, boosts, false));
        }
        var boosted = ParamSetting([all[0].uCardObject!], boosts, true)[0];
        Assert.Equal((int)(all[0].comedy * 1.5), boosted.comedy);
        Assert.Equal(7, boosted.boostBounsPoint);

        static bool IsMaterial(CardParam card) =>
            (Sys.CharaType)card.charaType is Sys.CharaType.ExpOthers or Sys.CharaType.SkillOthers;
    }

    [Fact]
    public void A_card_and_its_bloom_share_a_place_in_the_album()
    {
        var shown = AlbumSortFilterManager.MemberAlbumSortFilter(SortType.TeamType,
            AlbumSortFilterManager.GetCardData.Master, null, null, false);
        Assert.Equal(shown.Count, shown.Distinct().Count());
        Assert.All(shown, id => Assert.Equal(1, SysMaster.GetCardObject(id)!.album_flag));
        Assert.Equal(shown.OrderBy(id => SysMaster.GetCharaObjectFromCardID(id)!.team_type), shown);
        var bloomed = shown.Select(SysMaster.GetCardObject).Where(card => card!.bloom > 0)
            .GroupBy(card => card!.bloom_group_id);
        Assert.All(bloomed, group => Assert.Single(group));
    }

    /// <summary>
    /// Cards 2 and 3 are the two stages of one bloom; each is the player's (1), only known (2) or neither (0).
    /// </summary>
    [Theory]
    [InlineData(1, 1, 3, 3)]
    [InlineData(1, 2, 2, 2)]
    [InlineData(2, 2, 3, 3)]
    [InlineData(0, 1, 3, 3)]
    [InlineData(1, 0, 2, 2)]
    [InlineData(0, 0, 0, 2)]
    public void The_album_shows_the_bloom_that_the_player_has_got_furthest(
        int first, int second, int expectedOwn, int expectedAll)
    {
        var album = SysUser.User.u_card_album;
        try
        {
            SysUser.User.u_card_album = [.. new[] { (Id: 2, Type: first), (Id: 3, Type: second) }
                .Where(row => row.Type > 0)
                .Select(row => new UCardAlbumObject { card_id = row.Id, get_type = row.Type })];
            Assert.Equal(expectedOwn, Shown(AlbumSortFilterManager.GetCardData.User));
            Assert.Equal(expectedAll, Shown(AlbumSortFilterManager.GetCardData.Master));
        }
        finally { SysUser.User.u_card_album = album; }

        int Shown(AlbumSortFilterManager.GetCardData source) =>
            AlbumSortFilterManager.createCardIdList(source).SingleOrDefault(id => id is 2 or 3);
    }

    [Fact]
    public void The_button_says_what_a_list_is_sorted_by_and_whether_it_is_narrowed()
    {
        Assert.Equal("Lv/All", SortFilterLabel(SortType.CardLevel, new FilterData()));
        Assert.Equal("Lv/Filtered",
            SortFilterLabel(SortType.CardLevel, new FilterData { filterTypeRarityList = [FilterTypeRarity.SSR] }));
        Assert.Equal("All", SortFilterLabel(SortType.None, FilterType.None));
        Assert.Equal("Rarity/Early Boat", SortFilterLabel(SortType.Rarity, FilterType.Spring));
        Assert.Equal("/Comedy", SortFilterLabel(SortType.CardId, FilterType.Comedy));
    }
}
