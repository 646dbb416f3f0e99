/*
 * Checks SysUser's rules for event prices, votes, deck places, card bonuses, items and age against
 * small hand-made rows. Most tests put their rows straight into the shared User and Master objects
 * and then call SysUser, which reads them from there; others pass rows as arguments. Replaced
 * lists are not put back, so a test must set the rows it depends on and not count on the sample
 * data or an earlier test. Some calls also leave a list sorted, which is checked as part of their
 * behaviour.
 */
using Comm.Core.Api.GenericObjects.Master;
using Comm.Core.Api.GenericObjects.User;
using Quorel.Core;
using Quorel.Data;
using BoostType = Quorel.Core.Sys.BoostType;
using PebbponBox = Quorel.Core.Sys.PebbponBox;
using PebbponType = Quorel.Core.Sys.PebbponType;
using UnitType = Quorel.Core.Sys.UnitType;

namespace Quorel.Tests.Data;

/// <summary>Rules on the player's rows, with a few rows of our own in place of the server's.</summary>
[Collection("scene")]
public sealed class PlayerRuleTests : IClassFixture<SharedGame>
{
    const int EventId = 9001;

    /// <summary>
    /// Both are looked up at each use, so the tests write to the objects that SysUser and SysMaster
    /// hold at that moment.
    /// </summary>
    static UserObject User => SysUser.User;
    static MasterObject Master => SysMaster.Instance;

    public PlayerRuleTests(SharedGame shared) => shared.EnsureStarted();

    [Fact]
    public void Capsules_are_priced_by_points_draws_left_and_refills()
    {
        UEventPebbponObject CreateBox(PebbponType type, int completeFlag, int refillCount = 0) =>
            new()
            {
                event_id = EventId, pebbpon_type = (int)type, complete_flag = completeFlag, loop_count = refillCount
            };
        // Boxes A and B are done and C is still open, which matters for the box type checks at the
        // end of this test.
        User.u_event_pebbpon =
            [CreateBox(PebbponType.BoxA, completeFlag: 1), CreateBox(PebbponType.BoxB, completeFlag: 1),
                CreateBox(PebbponType.BoxC, completeFlag: 0)];
        // No sheet rows means nothing has been drawn yet, so the max_count set below is also the
        // number of capsules left.
        User.u_event_pebbpon_sheet = [];
        (int Points, int PointsPerDraw, int CapsulesLeft, int PriceOfMany)[] cases =
            [(1000, 30, 50, 300), (45, 30, 50, 60), (1000, 30, 0, 60), (1000, 30, 7, 210), (1000, 0, 50, 0)];
        // The price is for as many draws as points and capsules allow, but at least 2 and at most
        // 10. 1000 points at 30 would pay for 33 draws, so 10 cost 300; 45 points pay for one, yet
        // 60 is asked; 7 capsules cost 210. A price of 0 per draw gives 0.
        foreach (var (points, pointsPerDraw, capsulesLeft, price) in cases)
        {
            // The second row belongs to another event and must not be picked up.
            User.u_event = [new() { event_id = EventId, remaining_event_point = points }, new() { event_id = 3 }];
            Master.m_event_pebbpon_sheet =
                [new() { event_id = EventId, pebbpon_type = (int)PebbponType.BoxA, max_count = capsulesLeft }];
            Assert.Equal(price, SysUser.GetConsumePt(EventId, pointsPerDraw, PebbponBox.Red));
        }
        // The first fill is at the base price and later ones add 20 each, so a loop_count of 3
        // gives 100 + 2 * 20 = 140.
        var box = new MEventPebbponObject { consume_once = 100, add_point = 20, loop_flag = 1 };
        var filledBox = CreateBox(PebbponType.BoxA, completeFlag: 0, refillCount: 3);
        long priceOfOne =
            SysUser.GetEventPebbponConsumePoint(box, [filledBox], EventId, PebbponBox.Red, isSingleDraw: true);
        Assert.Equal(140, priceOfOne);
        // Prices are capped at 9,999,999, and a null list of boxes is accepted.
        var expensiveBox = new MEventPebbponObject { consume_once = 20_000_000 };
        List<UEventPebbponObject>? noBoxYet = null;
        long highestPrice =
            SysUser.GetEventPebbponConsumePoint(expensiveBox, noBoxYet, EventId, PebbponBox.Red, isSingleDraw: true);
        Assert.Equal(9_999_999, highestPrice);

        // Red stands for box A until A, B and C are all complete, then for box D. Index 2 is the C
        // box, the last one open.
        Assert.Equal(PebbponType.BoxA, SysUser.GetEventPebbponType(EventId, PebbponBox.Red));
        User.u_event_pebbpon[2].complete_flag = 1;
        Assert.Equal(PebbponType.BoxD, SysUser.GetEventPebbponType(EventId, PebbponBox.Red));
    }

    [Fact]
    public void The_favourite_got_most_votes_and_of_equals_was_first()
    {
        static UEventCheerPlaceObject CreateVotes(int charaId, long points, string time) =>
            new() { chara_id = charaId, cheer_point = points, up_date = $"2019-12-01 {time}" };
        // Characters 1 and 2 tie at 500, and 2 wins by its earlier time although it comes later in
        // the list. Character 3 has the earliest time but one point less, so time decides only
        // between equals.
        var favourite = SysUser.getEventCheerFavorite([CreateVotes(charaId: 1, points: 500, "10:00:00"),
            CreateVotes(charaId: 2, points: 500, "09:00:00"), CreateVotes(charaId: 3, points: 499, "08:00:00")]);
        Assert.Equal(2, favourite.chara_id);
        Assert.Equal(1, SysUser.getEventCheerFavorite([CreateVotes(charaId: 1, points: 1, "10:00:00")]).chara_id);
    }

    [Fact]
    public void A_card_stands_where_its_slot_is_shown()
    {
        // The seven decks hold the same cards, so different answers for decks 1, 6 and 7 can come
        // only from the deck number.
        User.u_deck_performance = [.. Enumerable.Range(1, 7)
            .Select(number => new UDeckPerformanceObject
            {
                deck_no = number, card_no_1 = 500, card_no_4 = 400, card_no_5 = 100
            })];
        User.u_deck_workspot = [new() { deck_no = 1, card_no_1 = 500, card_no_2 = 400 }];
        const int noPlace = -1;
        // In a performance deck card_no_1 is shown at place 2, card_no_4 at 0 and card_no_5 at 4,
        // while a work deck keeps its stored order. Deck 7 gives -1 even though its row exists.
        foreach (var (card, unit, deck, place) in ((long Card, UnitType, int Deck, int Place)[])[
            (Card: 500, UnitType.Performance, Deck: 1, Place: 2),
            (Card: 400, UnitType.Performance, Deck: 1, Place: 0),
            (Card: 100, UnitType.Performance, Deck: 6, Place: 4),
            (Card: 500, UnitType.Performance, Deck: 7, noPlace),
            (Card: 400, UnitType.Work, Deck: 1, Place: 1),
            (Card: 400, UnitType.Work, Deck: 9, noPlace),
            (Card: 500, UnitType.Battle, Deck: 1, noPlace)])
            Assert.Equal(place, SysUser.FindPlaceInUnit(card, unit, deck));
        // GetUnitArray differs from FindPlaceInUnit in two ways: it keeps the stored order, so
        // card_no_1 is at index 0, and it still returns cards for deck 7 and for work deck 9,
        // which has no row.
        Assert.Equal(500, SysUser.GetUnitArray(UnitType.Performance, deckNo: 7)![0]);
        Assert.Equal(500, SysUser.GetUnitArray(UnitType.Work, deckNo: 9)![0]);
    }

    [Fact]
    public void Three_groups_of_favoured_cards_make_a_season()
    {
        // The position gives the card: cards 1 and 4 are in group 1, card 2 in group 2 and card 3
        // in group 3. Card numbers equal card ids, so the deck below holds all four.
        int[] bloomGroups = [1, 2, 3, 1];
        Master.m_card =
            [.. bloomGroups.Select((group, i) => new MCardObject { card_id = i + 1, bloom_group_id = group })];
        User.u_card = [.. bloomGroups.Select((_, i) => new UCardObject { card_no = i + 1, card_id = i + 1 })];
        User.u_deck_performance = [new() { deck_no = 1, card_no_1 = 1, card_no_2 = 2, card_no_3 = 3, card_no_4 = 4 }];
        MEventBoostCardObject CreateFavouredCard(
            int card, BoostType type = BoostType.BestSeason, bool countsForSet = true) =>
            new() { card_id = card, boost_type = (int)type, set_flag = countsForSet ? 1 : 0 };
        static string DescribeFavouredCards(List<SysUser.BoostCardParamator> cards) =>
            string.Join(' ', cards.Select(card => $"{card.boostObject.card_id}{(card.effSeason ? "+" : "")}"));

        // The list starts in reverse order to show the sorting. Card 4 has no set flag, yet it
        // gets the bonus too, because cards 1, 2 and 3 already cover the three groups.
        List<MEventBoostCardObject> favouredCards =
        [
            CreateFavouredCard(4, countsForSet: false), CreateFavouredCard(3), CreateFavouredCard(2),
            CreateFavouredCard(1)
        ];
        // A "+" stands for the bonus of a whole set.
        Assert.Equal("1+ 2+ 3+ 4+", DescribeFavouredCards(SysUser.GetBoostCardObjectList(unitNo: 1, favouredCards)));
        // The caller's own list is sorted by card id, not just the result.
        Assert.Equal([1, 2, 3, 4], favouredCards.Select(static boost => boost.card_id));
        // With the other boost type card 3 drops out of the result, group 3 is no longer covered,
        // and the remaining cards lose the set bonus.
        var lessonFavourite = CreateFavouredCard(3, BoostType.ExpBestSeason);
        favouredCards = [CreateFavouredCard(1), CreateFavouredCard(2), lessonFavourite, CreateFavouredCard(4)];
        Assert.Equal("1 2 4", DescribeFavouredCards(SysUser.GetBoostCardObjectList(unitNo: 1, favouredCards)));
    }

    [Fact]
    public void Things_of_the_player_are_found_in_any_order_and_sorted()
    {
        // The rows are deliberately out of id order, since the lookups must not rely on the order
        // in which they arrive.
        User.u_item =
        [
            new() { item_id = (int)Sys.ItemID.ScoutLetter, num = 3 },
            new() { item_id = (int)Sys.ItemID.BookmarkItemId, num = 2 },
            new() { item_id = (int)Sys.ItemID.PlatinumTicket, num = 1 },
        ];
        Assert.Equal(1, SysUser.TicketCount);
        // An item with id 15 is held, as the sorted ids below show, but it does not count as a
        // ticket.
        Assert.Equal(0, SysUser.getTicket(ticket_id: 15));
        Assert.Equal(2, SysUser.GetBookmarkItemCount());
        Assert.Equal(3, SysUser.ScoutLetterCount);
        Assert.Equal(0, SysUser.ScoutLetterS_Count);
        // The lookups above leave the player's list sorted by id, so this check has to follow
        // them.
        Assert.Equal([13, 15, 41], User.u_item.Select(static item => item.item_id));
        // The sum would be 110000, but the count shown stops at 99999.
        User.u_status!.diamond_purchase = 60000;
        User.u_status.diamond_free = 50000;
        Assert.Equal(99999, SysUser.DiamondCount);
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(1, false)]
    public void Nobody_is_a_minor_from_the_twentieth_birthday_on(int daysAfterTheEve, bool isMinor)
    {
        // With 0 the birthday falls on the day after AppUser.Date, so the player is still a minor;
        // with 1 it falls on that very day and the player no longer is.
        var twentiethBirthday = AppUser.Date.AddDays(1 - daysAfterTheEve);
        User.birthday = $"{twentiethBirthday.AddYears(-20):yyyy-MM-dd}";
        Assert.Equal(isMinor, SysUser.IsMinor);
    }
}
