/*
 * Checks in what order cards come and which of them pass a filter, for the player's list and for
 * the album. Manager.SortFilter gives card numbers and ParamSetting turns them into rows with
 * values; the expected order or selection is then worked out from such rows instead of a fixed
 * list. The album tests handle card ids and look up the master data for them. The player's data is
 * static and stays loaded between tests, so a test that replaces a part of it has to put the old
 * part back.
 */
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
    /// <summary>
    /// Gives the number by which two neighbours are compared for a sort key. GetDate is read from
    /// the card number, so a higher number counts as a later card. A key named in a test's list
    /// must have an entry here, or the lookup throws.
    /// </summary>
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

    /// <summary>
    /// SortFilter returns card numbers in order, and ParamSetting makes rows of them in that same
    /// order. The untouched FilterData still keeps material cards out, as the first filter case
    /// below shows.
    /// </summary>
    static List<CardParam> SortCards(SortType type, OrderType order) =>
        ParamSetting(Manager.SortFilter(order, type, new FilterData(), boostList: null, isBoostParam: false),
            boostList: null, isBoostParam: false);

    /// <summary>
    /// xUnit creates the class anew for every test case, so this runs before each one with the same
    /// SharedGame.
    /// </summary>
    public CardSortTests(SharedGame shared) => shared.EnsureStarted();

    /// <summary>
    /// A minus before a key means that higher values come first. The keys after the first don't
    /// simply follow the chosen direction: with CharaId ascending, rarity falls while bloom count
    /// rises, and the descending case turns all these signs round.
    /// </summary>
    [Theory]
    [InlineData(SortType.CardLevel, OrderType.Descending,
        "-CardLevel -Rarity -BloomCount -CardId -SpecialTrainingLevel -CardIntimacy -AttrType -GetDate")]
    [InlineData(SortType.Total, OrderType.Ascending,
        "Total Rarity BloomCount CardLevel CardId SpecialTrainingLevel CardIntimacy AttrType GetDate")]
    [InlineData(SortType.CharaId, OrderType.Ascending,
        "CharaId -Rarity BloomCount CardId -CardLevel -SpecialTrainingLevel -CardIntimacy -GetDate")]
    [InlineData(SortType.CharaId, OrderType.Descending,
        "-CharaId Rarity -BloomCount -CardId CardLevel SpecialTrainingLevel CardIntimacy GetDate")]
    public void Cards_equal_in_one_key_are_told_apart_by_the_next(SortType sortType, OrderType order, string keyNames)
    {
        // "-Rarity" becomes the getter for rarity with the sign -1, and "Rarity" the same getter
        // with 1.
        var keys = keyNames.Split(' ')
            .Select(name => (GetValue: s_keys[Enum.Parse<SortType>(name.TrimStart('-'))],
                Sign: name.StartsWith('-') ? -1 : 1))
            .ToList();
        var cards = SortCards(sortType, order);
        // With no cards or a single one the loop below would have no pairs and pass without
        // checking anything.
        Assert.True(cards.Count > 10);
        foreach (var (card, nextCard) in cards.Zip(cards.Skip(1)))
        {
            // A negative result means that the pair stands in the right order. For -CardLevel,
            // levels 40 and 10 compare as positive, and the sign turns that negative.
            var comparisons = keys.Select(key => key.Sign * key.GetValue(card).CompareTo(key.GetValue(nextCard)));
            // The comparisons are made lazily, so keys after the first difference aren't looked
            // at. Two cards that are equal in all keys make First throw, which fails the test too.
            int firstDifference = comparisons.First(static comparison => comparison != 0);
            Assert.True(firstDifference < 0, $"{card.cardNo} stands before {nextCard.cardNo}");
        }
    }

    [Fact]
    public void By_rarity_the_copies_of_a_card_stay_together()
    {
        var cards = SortCards(SortType.Rarity, OrderType.Descending);
        // A new group starts wherever two neighbours differ. The ids 5, 5, 7, 5 give three groups
        // but two distinct ids, so a copy that stands apart makes the numbers unequal.
        int groupCount = 1 + cards.Zip(cards.Skip(1)).Count(pair => pair.First.cardId != pair.Second.cardId);
        Assert.Equal(cards.Select(card => card.cardId).Distinct().Count(), groupCount);
        Assert.Equal(cards.OrderByDescending(card => card.rarity).Select(card => card.rarity),
            cards.Select(card => card.rarity));
        // One direction must be the exact mirror of the other, also among cards of equal rarity.
        Assert.Equal(cards.Select(card => card.cardNo).Reverse(),
            SortCards(SortType.Rarity, OrderType.Ascending).Select(card => card.cardNo));
    }

    [Fact]
    public void A_filter_lets_through_what_fits_all_its_parts()
    {
        // These rows come straight from the player's cards without SortFilter, so the materials
        // that a filter should drop are still among them.
        var allCards = ParamSetting(SysUser.User.u_card!, boostList: null, isBoostParam: false);
        var favouredCard = allCards[0].cardId;
        const int bonusPoints = 7;
        // One card is favoured. The cases for Boost and BestSeason look for it, and the
        // coefficient is used again for the boosted values at the end.
        List<MEventBoostCardObject> boosts =
            [new() { card_id = favouredCard, parameter_coefficient = "1.5", bonus_event_point = bonusPoints }];
        (Action<FilterData> ChooseFilter, Func<CardParam, bool> Passes)[] cases =
        [
            (_ => { }, card => !IsMaterial(card)),
            (filter => filter.filterTypeAttrList = [FilterTypeAttr.Co, FilterTypeAttr.Ac],
                card => card.attrType is 1 or 2 && !IsMaterial(card)),
            (filter => filter.filterTypeRarityList = [], _ => false),
            (filter => filter.filterTypeIntimacy = FilterTypeIntimacy.Max,
                card => card.intimacy == card.maxIntimacy && !IsMaterial(card)),
            (filter => filter.filterTypeIntimacy = FilterTypeIntimacy.Unachieved,
                card => card.intimacy < card.maxIntimacy && !IsMaterial(card)),
            (filter => filter.filterTypeBoost = FilterTypeBoost.Boost, card => card.cardId == favouredCard),
            (filter => filter.commonFilterData.filterTypeList = [FilterType.Main, FilterType.NonLock],
                card => card is { charaType: (int)Sys.CharaType.Main, isLock: 0 }),
            (filter =>
                {
                    // With OR one matching type is enough, so a card passes as the favoured one or
                    // as an SSR. The case with Main and NonLock leaves filterCalc as it is, and
                    // there a card must match both.
                    filter.commonFilterData.filterTypeList = [FilterType.BestSeason, FilterType.SSR];
                    filter.commonFilterData.filterCalc = CommonFilterCalc.OR;
                },
                card => (card.cardId == favouredCard || card.rarity == (int)Sys.Rarity.SSR) && !IsMaterial(card)),
            (filter => filter.commonFilterData.filterTypeList = [], _ => false),
        ];
        // A list that a case leaves untouched doesn't narrow the result, whereas an empty list
        // lets no card through.
        foreach (var (chooseFilter, passes) in cases)
        {
            var filter = new FilterData();
            chooseFilter(filter);
            // Sorting by GetDate ascending means ascending card numbers, so the expected numbers
            // only need to be put in order.
            Assert.Equal(allCards.Where(passes).Select(card => card.cardNo).Order(),
                Manager.SortFilter(OrderType.Ascending, SortType.GetDate, filter, boosts, isBoostParam: false));
        }
        var boostedCard = ParamSetting([allCards[0].uCardObject!], boosts, isBoostParam: true)[0];
        // The cast drops the fraction: a comedy of 101 would become 151, not 152.
        int expectedComedy = (int)(allCards[0].comedy * 1.5);
        Assert.Equal((expectedComedy, bonusPoints), (boostedCard.comedy, boostedCard.boostBounsPoint));

        static bool IsMaterial(CardParam card) =>
            (Sys.CharaType)card.charaType is Sys.CharaType.ExpOthers or Sys.CharaType.SkillOthers;
    }

    [Fact]
    public void A_card_and_its_bloom_share_a_place_in_the_album()
    {
        const AlbumSortFilterManager.GetCardData allCardsOfTheGame = AlbumSortFilterManager.GetCardData.Master;
        var shownCards = AlbumSortFilterManager.MemberAlbumSortFilter(SortType.TeamType,
            allCardsOfTheGame, cardIdList: null, boostList: null, isBoostParam: false);
        Assert.Equal(shownCards.Count, shownCards.Distinct().Count());
        Assert.All(shownCards, id => Assert.Equal(1, SysMaster.GetCardObject(id)!.album_flag));
        // OrderBy keeps equal elements in their order, so this checks the sequence of teams and
        // leaves the order within a team open.
        Assert.Equal(shownCards.OrderBy(id => SysMaster.GetCharaObjectFromCardID(id)!.team_type), shownCards);
        var bloomedCards = shownCards.Select(SysMaster.GetCardObject).Where(card => card!.bloom > 0)
            .GroupBy(card => card!.bloom_group_id);
        Assert.All(bloomedCards, group => Assert.Single(group));
    }

    /// <summary>How the album knows a card: as the player's, as seen with others, or not at all.</summary>
    const int Owned = (int)Sys.AlbumType.OwnCard, Seen = (int)Sys.AlbumType.OthersCard, Unknown = 0;

    /// <summary>Cards 2 and 3 are the same card before and after it bloomed.</summary>
    [Theory]
    [InlineData(Owned, Owned, 3, 3)]
    [InlineData(Owned, Seen, 2, 2)]
    [InlineData(Seen, Seen, 3, 3)]
    [InlineData(Unknown, Owned, 3, 3)]
    [InlineData(Owned, Unknown, 2, 2)]
    [InlineData(Unknown, Unknown, 0, 2)]
    public void The_album_shows_the_bloom_that_the_player_has_got_furthest(
        int plainAlbumType, int bloomedAlbumType, int expectedOwnCard, int expectedAlbumCard)
    {
        const int plainCard = 2;
        const int bloomedCard = 3;
        // The album is static data that later tests read as well, so the finally block restores it
        // even when an assertion fails.
        var albumBefore = SysUser.User.u_card_album;
        try
        {
            // An unknown card has no row in the player's album.
            UCardAlbumObject[] cards =
            [
                new() { card_id = plainCard, get_type = plainAlbumType },
                new() { card_id = bloomedCard, get_type = bloomedAlbumType },
            ];
            // With both cards unknown the album is empty; then the player's source shows neither
            // card, while the master source still shows the plain one.
            SysUser.User.u_card_album = [.. cards.Where(card => card.get_type != Unknown)];
            // Owning counts before bloom: a plain card that is owned wins over a bloomed one that
            // was merely seen. When both are owned or both seen, the bloomed one is shown.
            Assert.Equal(expectedOwnCard, FindShownCard(AlbumSortFilterManager.GetCardData.User));
            Assert.Equal(expectedAlbumCard, FindShownCard(AlbumSortFilterManager.GetCardData.Master));
        }
        finally { SysUser.User.u_card_album = albumBefore; }

        // Gives 0 when neither card is listed and throws when both are, so each call also checks
        // that the two share one place.
        int FindShownCard(AlbumSortFilterManager.GetCardData source) =>
            AlbumSortFilterManager.createCardIdList(source).SingleOrDefault(id => id is plainCard or bloomedCard);
    }

    [Fact]
    public void The_button_says_what_a_list_is_sorted_by_and_whether_it_is_narrowed()
    {
        Assert.Equal("Lv/All", SortFilterLabel(SortType.CardLevel, new FilterData()));
        Assert.Equal("Lv/Filtered",
            SortFilterLabel(SortType.CardLevel, new FilterData { filterTypeRarityList = [FilterTypeRarity.SSR] }));
        // Without a sort type the label has no slash, but a sort type with an empty name, as
        // CardId has here, leaves the slash in front.
        Assert.Equal("All", SortFilterLabel(SortType.None, FilterType.None));
        Assert.Equal("Rarity/Early Boat", SortFilterLabel(SortType.Rarity, FilterType.Spring));
        Assert.Equal("/Comedy", SortFilterLabel(SortType.CardId, FilterType.Comedy));
    }
}
