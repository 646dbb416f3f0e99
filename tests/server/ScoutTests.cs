/*
 * Plays draws and card choices against a test server that each test starts for itself, with a
 * fresh or a full player. Draws and choices go through the client's calls where the answer and its
 * status code matter, and straight to the visit inside server.ChangePlayer where thousands of
 * draws are counted. ChangePlayer also prepares the player, handing out pearls, medals or used-up
 * limits before the calls under test. Days pass when server.Clock.Now is moved; where a test needs
 * the player to notice the new day, it has him enter the game again after that.
 */
using Comm.Api;
using Comm.Core.Api;
using Comm.Core.Api.GenericObjects.User;
using Quorel.Rules;
using Consume = Quorel.Core.Sys.ScoutConsumeType;
using Sys = Quorel.Core.Sys;

namespace Quorel.Tests.Server;

/// <summary>
/// The tests share nothing but the constants below, which have to agree with the scout ids in the
/// game's content.
/// </summary>
public sealed class ScoutTests
{
    /// <summary>The numbers of the draws, or boats, that have these names in the game.</summary>
    const int EveningFerry = 2, FirstTen = 4, SummerBoat = 5, BackAgain = 8, StandingRoom = 13, ThirdTimeLucky = 14;
    /// <summary>
    /// A call is known by its request id. The same draw is sent twice with one id, then once more
    /// without it, and the answers, the pearls, the cards and the history must all show a single
    /// draw.
    /// </summary>
    [Fact]
    public async Task A_draw_is_paid_once_and_hands_out_what_it_says()
    {
        await using var server = await TestServer.Start(profile: "fresh");
        using var client = new TestClient(server.Address, account: "a");
        // Taken before the draw, so that the pearls and cards afterwards can be compared with what
        // this player had, not with fixed numbers.
        var userBefore = (await client.Get(Calls.InfoBasic)).user!;
        var draw = new Comm.Core.Api.Scout.Play.Request.Main
        {
            scout_id = EveningFerry, consume_type = (int)Consume.DiamondContinuous
        };

        // The client got no answer, because the connection broke, and makes the same call again.
        var firstAnswer = await client.Ask(Calls.ScoutPlay, draw, requestId: 77);
        // The id must be the same 77 as above. With another id this would be a draw of its own,
        // with other cards or a refusal.
        var repeatedAnswer = await client.Ask(Calls.ScoutPlay, draw, requestId: 77);
        var cards = firstAnswer.body!.scout!.item_event_info!;
        Assert.Equal(cards.Select(card => card.option_id),
            repeatedAnswer.body!.scout!.item_event_info!.Select(card => card.option_id));
        Assert.Equal(10, cards.Length);
        // Ten entries of one card each, so a card drawn twice isn't put together into one entry
        // with a count of 2.
        Assert.All(cards, card => Assert.Equal(((int)Sys.ItemType.Card, 1), (card.type, card.num)));
        var savedData = firstAnswer.body.item_save_info!;
        // The price of 50 is missing once, although the call was made twice. If the repeated call
        // had been carried out too, the next check on the cards and the history would differ as
        // well.
        Assert.Equal(userBefore.u_status!.diamond_free - 50, savedData.u_status!.diamond_free);
        Assert.Equal(userBefore.u_card!.Length + 10, savedData.u_card!.Length);
        // Without the id from above this counts as a new draw, and it is refused because what is
        // left after paying 50 isn't enough for another.
        Assert.Equal((int)enStatusCode.NotEnoughItem, (await client.Ask(Calls.ScoutPlay, draw)).status_code);
        // The history has a row for a card, so ten rows mean one draw: neither the repeated call
        // nor the refused one has left any.
        Assert.Equal(10, (await client.Get(Calls.ScoutHistory)).u_scout_history!.Length);
    }

    /// <summary>
    /// A draw paid with pearls brings ten letters as a bonus, and the free draw of the same boat
    /// brings none.
    /// </summary>
    [Theory]
    [InlineData(Consume.DiamondContinuous, 10)]
    [InlineData(Consume.FreeContinuous, null)]
    public async Task Letters_come_with_what_was_paid_for(Consume payment, int? letters)
    {
        await using var server = await TestServer.Start(profile: "fresh");
        using var client = new TestClient(server.Address, account: "a");
        await client.EnterGame();
        var answer = await client.Get(Calls.ScoutPlay, new() { scout_id = SummerBoat, consume_type = (int)payment });
        // When the answer has no bonus, the whole expression is null, which is what the free draw
        // expects. A bonus with a count of 0 would therefore not pass for it.
        Assert.Equal(letters, answer.bonus?.item_event_info![0]!.num);
    }

    /// <summary>Each card comes with the odds that the page with the details names.</summary>
    [Theory]
    [InlineData(2, Consume.DiamondSingle, 100_000)]
    [InlineData(5, Consume.DiamondContinuous, 10_000)]
    [InlineData(3, Consume.DiamondContinuous, 10_000)]
    public async Task The_odds_are_those_of_the_details(int scout, Consume payment, int drawCount)
    {
        // Draws with the full player are made on the visit itself, as that many calls through the
        // network would take too long to be counted.
        await using var server = await TestServer.Start(profile: "full");
        using var client = new TestClient(server.Address, account: "a");
        await client.EnterGame();
        var drawCounts = new Dictionary<int, int>();
        // The row is looked up once, outside the loop, and serves both the draws and the question
        // whether a sure card belongs to them.
        var row = server.World.Master.m_scout!.First(row => row.scout_id == scout);
        server.ChangePlayer(visit =>
        {
            const int cardsOfTenDraw = 10;
            for (int i = 0; i < drawCount; i++)
            {
                var cards = visit.DrawCards(row, payment);
                foreach (var card in cards) drawCounts[card.card_id] = drawCounts.GetValueOrDefault(card.card_id) + 1;
                // What follows is about the order of the cards in a draw of ten, so a single draw
                // stops here after it has been counted.
                if (cards.Count < cardsOfTenDraw) continue;
                // The draw opens with a card of low rarity, and the best one is kept for the
                // second half.
                Assert.InRange(cards[0].rarity, 1, 2);
                int highestRarity = cards.Max(static card => card.rarity);
                // The last card of the highest rarity must have an index from 5 to 9. With the
                // rarities 1 1 2 1 1 1 3 1 1 2 the highest is 3, found last at index 6, which is
                // right.
                Assert.InRange(cards.FindLastIndex(card => card.rarity == highestRarity), low: 5, high: 9);
            }
        });
        int cardCount = drawCounts.Values.Sum();
        // One card of such a draw follows odds of its own, so it has to be taken out of the
        // ordinary cards and reckoned apart.
        int sureCardCount = ScoutRules.HasSureCard((Sys.ScoutType)row.scout_type, payment) ? 1 : 0;
        // Gives 1 for single draws and 10 for draws of ten, from what was really drawn: 100,000
        // cards in 10,000 draws make 10.
        int cardsPerDraw = cardCount / drawCount;
        // A card that can't be the sure card is missing here and counts as 0 percent below.
        var sureOdds = ScoutRules.ComputeOdds(server.World.Data, scout, isSureCard: true)
            .ToDictionary(static chance => chance.Card, static chance => chance.Percent);
        foreach (var chance in ScoutRules.ComputeOdds(server.World.Data, scout))
        {
            double percentOfOrdinaryCards = chance.Percent * (cardsPerDraw - sureCardCount);
            double percentOfSureCards = sureOdds.GetValueOrDefault(chance.Card) * sureCardCount;
            // The percentages are for one card, so they are multiplied by the number of such cards
            // in a draw. A card with 2 percent ordinarily and 5 percent as the sure card, in
            // 10,000 draws of ten, is expected 100 * (2 * 9 + 5) = 2300 times.
            double expected = drawCount / 100.0 * (percentOfOrdinaryCards + percentOfSureCards);
            // Chance makes a count differ from what is expected by about its square root. Five
            // times that is allowed, about 240 for 2300, so that a right result hardly ever fails.
            // For a card with no chance at all the range is 0 to 0.
            double tolerance = 5 * Math.Sqrt(expected);
            Assert.InRange(drawCounts.GetValueOrDefault(chance.Card), expected - tolerance, expected + tolerance);
        }
    }

    /// <summary>
    /// Cards may differ and still show the same person, so the characters are compared and not the
    /// card ids. A thousand draws are made because a single one could have ten people by luck.
    /// </summary>
    [Fact]
    public async Task The_first_ten_are_ten_people()
    {
        await using var server = await TestServer.Start(profile: "fresh");
        using var client = new TestClient(server.Address, account: "a");
        await client.EnterGame();
        var firstBoat = server.World.Master.m_scout!.First(static row => row.scout_id == ScoutRules.TutorialPremiumId);
        server.ChangePlayer(visit =>
        {
            for (int draw = 0; draw < 1000; draw++)
            {
                var cards = visit.DrawCards(firstBoat, Consume.DiamondContinuous);
                Assert.Equal(10, cards.DistinctBy(static card => card.chara_id).Count());
            }
        });
    }

    /// <summary>
    /// Promises are counted by draws of ten. In each round a single draw comes first; if it counted
    /// too, the promise for a third draw would already be met by the single draw of the second
    /// round, and the draw of ten checked here would miss it.
    /// </summary>
    [Fact]
    public async Task A_promised_card_comes_with_its_draw()
    {
        await using var server = await TestServer.Start(profile: "fresh");
        // The clock is moved before the player enters for the first time, so he begins on the day
        // on which this draw is tried.
        server.Clock.Now += TimeSpan.FromDays(8);
        using var client = new TestClient(server.Address, account: "a");
        await client.EnterGame();
        // Enough pearls for five rounds of two draws, so that none of them fails for want of them.
        server.ChangePlayer(static visit => visit.Status.diamond_free = 1000);
        // From the number of a draw to the card promised for it. ToDictionary throws if two rows
        // have the same decision_count, so the table must not promise two cards for one number.
        var promisedCards = server.World.Master.m_scout_decision!.ToDictionary(
            static row => row.decision_count, static row => row.card_id);
        for (int drawNumber = 1; drawNumber <= 5; drawNumber++)
        {
            // A single draw doesn't count for the promised cards.
            await client.Get(Calls.ScoutPlay,
                new() { scout_id = ThirdTimeLucky, consume_type = (int)Consume.DiamondSingle });
            var answer = await client.Get(Calls.ScoutPlay,
                new() { scout_id = ThirdTimeLucky, consume_type = (int)Consume.DiamondContinuous });
            var cards = answer.scout!.item_event_info!;
            // Numbers without a promise are drawn all the same, as they count towards the later
            // ones, but their cards aren't checked.
            if (promisedCards.TryGetValue(drawNumber, out int card))
                Assert.Contains(cards, drawnCard => drawnCard.option_id == card);
        }

        // The draw comes again in the next round of the calendar, and promises the same cards.
        server.Clock.Now += TimeSpan.FromDays(35);
        // An empty list means that the count of the last round is gone and the next draw of ten is
        // the first again.
        Assert.Empty((await client.Get(Calls.InfoBasic)).user!.u_scout_decision!);
    }

    /// <summary>
    /// A draw in which the player has chosen a card in an older version, whether he has also drawn there, and whether
    /// he may choose again.
    /// </summary>
    [Theory]
    [InlineData(7, true, true)]
    [InlineData(4, false, true)]
    [InlineData(4, true, false)]
    public async Task A_boat_that_stays_is_open_to_those_who_have_chosen_long_ago(int scout, bool hasDrawn, bool isOpen)
    {
        await using var server = await TestServer.Start(profile: "fresh");
        using var client = new TestClient(server.Address, account: "a");
        await client.EnterGame();
        server.ChangePlayer(visit =>
        {
            // The same marks give different results: draw 7 is open with both, draw 4 with the
            // first alone, and draw 4 is closed once the one-time offer is used up as well.
            ScoutRules.UsedUp[] usedLimits =
                hasDrawn
                    ? [ScoutRules.UsedUp.WholeDraw, ScoutRules.UsedUp.OneTimeOffer]
                    : [ScoutRules.UsedUp.WholeDraw];
            // Written straight into the player's data, in place of whatever limits he has, since
            // these marks stand for an earlier choice that no call here can make.
            visit.User.u_scout_limited = [.. usedLimits
                .Select(limit => new UScoutLimitedObject { scout_id = scout, limited_period_type = (int)limit })];
            // He has medals to pay with, so a refusal can't be for want of one.
            visit.TryReceive((int)Sys.ItemType.OthersItem, count: 2, (int)Sys.ItemID.ChoiceMedal);
        });
        // He comes back the next day and enters again before he chooses, so the old marks have to
        // hold, or be lifted, across that step.
        server.Clock.Now += TimeSpan.FromDays(1);
        await client.EnterGame();
        Assert.Equal(isOpen ? enStatusCode.OK : enStatusCode.Closed, (enStatusCode)(await client.Ask(Calls.ScoutChange,
            new() { scout_id = scout, card_id = 22, item_id = (int)Sys.ItemID.ChoiceMedal })).status_code);
    }

    /// <summary>A draw that can be made once a day is open again at midnight, not when the game's day begins.</summary>
    [Theory]
    [InlineData(5, Consume.FreeContinuous, new[] { 200, 472, 200, 472, 200, 472, 472, 472 })]
    [InlineData(2, Consume.DiamondPurchase, new[] { 200, 472, 200, 472, 200, 472, 200, 472 })]
    public async Task Days_are_those_of_the_calendar(int scout, Consume payment, int[] expected)
    {
        await using var server = await TestServer.Start(profile: "fresh");
        // The clock starts at 23:54, shortly before midnight.
        server.Clock.Now = server.Clock.Now.Date.AddHours(23.9);
        using var client = new TestClient(server.Address, account: "a");
        await client.EnterGame();
        // Bought pearls, as the draw paid with DiamondPurchase takes these, and enough of them
        // that only the limit can refuse it.
        server.ChangePlayer(static visit => visit.Status.diamond_purchase = 100);
        var draw = new Comm.Core.Api.Scout.Play.Request.Main { scout_id = scout, consume_type = (int)payment };
        var codes = new List<int>();
        for (int day = 0; day < 4; day++)
        {
            // Two tries a day: the first shows whether the draw is open, the second that one draw
            // uses it up.
            codes.Add((await client.Ask(Calls.ScoutPlay, draw)).status_code);
            codes.Add((await client.Ask(Calls.ScoutPlay, draw)).status_code);
            const double hoursPastMidnight = 0.2;
            // The first step goes from 23:54 to 0:06, twelve minutes that must open the draw
            // again. The further steps are whole days, so the four rounds fall on four dates in a
            // row.
            server.Clock.Now += TimeSpan.FromHours(day == 0 ? hoursPastMidnight : 24);
            await client.EnterGame();
        }
        Assert.Equal(expected, codes);
    }

    /// <summary>
    /// In some draws the player chooses a card and pays for it with a button, which is an item. He has two of these
    /// buttons and tries to choose the card three times.
    /// </summary>
    [Theory]
    [InlineData(0, 7, 22, 12, enStatusCode.OK, enStatusCode.OK, enStatusCode.NotEnoughItem)]
    [InlineData(33, 10, 94, 52, enStatusCode.OK, enStatusCode.OK, enStatusCode.NotEnoughItem)]
    [InlineData(15, 15, 22, 43, enStatusCode.OK, enStatusCode.Closed, enStatusCode.Closed)]
    [InlineData(0, 8, 91, 38, enStatusCode.OK, enStatusCode.Used, enStatusCode.Used)]
    public async Task A_medal_is_good_as_long_as_there_are_more(int day,
        int scout, int card, int medal, params enStatusCode[] expected)
    {
        await using var server = await TestServer.Start(profile: "fresh");
        using var client = new TestClient(server.Address, account: "a");
        server.Clock.Now += TimeSpan.FromDays(day);
        await client.EnterGame();
        const int medalCount = 2;
        // He may have some of these medals already from entering the game, so just the difference
        // up to two is added.
        server.ChangePlayer(visit => visit.TryReceive((int)Sys.ItemType.OthersItem,
            medalCount - visit.ItemCount(medal), medal));
        // Three tries with two medals: NotEnoughItem at the third shows that a choice costs one
        // medal, while Closed or Used at the second shows a limit that is reached with a medal
        // still in hand.
        foreach (var expectedStatus in expected) Assert.Equal(expectedStatus, await ChooseCard());

        // A choice that was used up is open again when the calendar has gone round.
        server.Clock.Now += TimeSpan.FromDays(35);
        await client.EnterGame();
        // The earlier tries may have spent both medals, so he gets one more, and it is the
        // calendar alone that decides.
        server.ChangePlayer(visit => visit.TryReceive((int)Sys.ItemType.OthersItem, count: 1, medal));
        Assert.Equal(enStatusCode.OK, await ChooseCard());

        async Task<enStatusCode> ChooseCard() => (enStatusCode)(await client.Ask(Calls.ScoutChange,
            new() { scout_id = scout, card_id = card, item_id = medal })).status_code;
    }

    /// <summary>
    /// An item, a day on which it can still be exchanged, a later day on which it can't, and the item that the player
    /// has in its place then.
    /// </summary>
    [Theory]
    [InlineData(43, 15, 22, 12)]
    [InlineData(47, 22, 29, 12)]
    [InlineData(31, 9, 15, 13)]
    public async Task What_is_left_over_becomes_what_is_good_all_year(int itemId, int day, int lateDay, int otherItem)
    {
        await using var server = await TestServer.Start(profile: "fresh");
        using var client = new TestClient(server.Address, account: "a");
        // Both days are counted from this moment and not from one another: with 15 and 22 the
        // second visit is seven days after the first.
        var start = server.Clock.Now;
        server.Clock.Now = start.AddDays(day);
        await client.EnterGame();
        server.ChangePlayer(visit => visit.TryReceive((int)Sys.ItemType.OthersItem, count: 2, itemId));
        // Entering the game while the item is still good must leave it alone, so this is tried
        // before the late day.
        await client.EnterGame();
        server.ChangePlayer(visit => Assert.Equal(2, visit.ItemCount(itemId)));
        server.Clock.Now = start.AddDays(lateDay);
        await client.EnterGame();
        server.ChangePlayer(visit =>
        {
            Assert.Equal(0, visit.ItemCount(itemId));
            // The exchange is one for one and arrives as a single present of 2, not as two
            // presents of 1, and not directly among the items.
            Assert.Contains(visit.User.u_box!, present => (present.option_id, present.num) == (otherItem, 2));
        });
    }

    /// <summary>A draw may be closed for the day, for good, or for one card.</summary>
    [Fact]
    public async Task Some_draws_come_once()
    {
        await using var server = await TestServer.Start(profile: "fresh");
        using var client = new TestClient(server.Address, account: "a");
        await client.EnterGame();
        server.ChangePlayer(visit =>
        {
            visit.Status.diamond_purchase = 100;
            visit.TryReceive((int)ItemType.OthersItem, count: 1, (int)Sys.ItemID.RevivalMedal_R);
            visit.TryReceive((int)ItemType.OthersItem, count: 1, (int)Sys.ItemID.ChoiceMedal);
        });
        // With an item, a silver button, the player may choose a card even in a draw that he hasn't used yet.
        const int chosenCard = 22;
        var choice = new Comm.Core.Api.Scout.Change.Request.Main
        {
            scout_id = FirstTen, card_id = chosenCard, item_id = (int)Sys.ItemID.ChoiceMedal
        };
        // This spends the one silver button he was given, so the second choice further down
        // depends on the button that the paid draw brings.
        await client.Get(Calls.ScoutChange, choice);
        // A free draw doesn't use up the paid draw of the day.
        foreach (var (draw, payment) in new[]
        {
            (SummerBoat, Consume.FreeContinuous), (EveningFerry, Consume.DiamondPurchase),
            (FirstTen, Consume.DiamondPurchase),
        })
        {
            // The first try must succeed and the second be refused, which also shows that the
            // three offers don't use up one another.
            Assert.Equal(enStatusCode.OK, await Draw(draw, payment));
            Assert.Equal(enStatusCode.ConsumeLimit, await Draw(draw, payment));
        }

        // The paid draw has brought another silver button.
        var secondChoice = await client.Get(Calls.ScoutChange, choice);
        Assert.Equal(chosenCard, secondChoice.scout!.item_event_info!.Single().option_id);
        // Closed and not ConsumeLimit: now that he has drawn and chosen with his second button,
        // this boat doesn't come back with the next day.
        Assert.Equal(enStatusCode.Closed, await Draw(FirstTen, Consume.DiamondPurchase));
        var medalExchange = new Comm.Core.Api.Scout.Change.Request.Main
        {
            scout_id = BackAgain, card_id = 91, item_id = (int)Sys.ItemID.RevivalMedal_R
        };
        Assert.Equal((int)enStatusCode.OK, (await client.Ask(Calls.ScoutChange, medalExchange)).status_code);
        // The card has been taken, and the answer says so, rather than that he lacks a medal for
        // it.
        Assert.Equal((int)enStatusCode.Used, (await client.Ask(Calls.ScoutChange, medalExchange)).status_code);

        server.Clock.Now += TimeSpan.FromDays(1);
        await client.EnterGame();
        Assert.Equal(enStatusCode.OK, await Draw(EveningFerry, Consume.DiamondPurchase));
        Assert.Equal(enStatusCode.OK, await Draw(SummerBoat, Consume.FreeContinuous));
        // This draw hasn't begun on the second day. Fifteen days after the start, below, the same
        // call succeeds.
        Assert.Equal(enStatusCode.Closed, await Draw(StandingRoom, Consume.Item));

        server.Clock.Now += TimeSpan.FromDays(14);
        await client.EnterGame();
        server.ChangePlayer(static visit =>
            visit.TryReceive((int)ItemType.OthersItem, count: 2, (int)Sys.ItemID.PremiumMedal));
        Assert.Equal(enStatusCode.OK, await Draw(StandingRoom, Consume.Item));
        // One draw closes it for good, unlike the draws of the day above, which answer
        // ConsumeLimit and are open again a day later.
        Assert.Equal(enStatusCode.Closed, await Draw(StandingRoom, Consume.Item));

        // Uses Ask, as a refusal is an expected result here and its status code is what is
        // compared.
        async Task<enStatusCode> Draw(int scoutId, Consume payment) =>
            (enStatusCode)(await client.Ask(Calls.ScoutPlay,
                new() { scout_id = scoutId, consume_type = (int)payment })).status_code;
    }
}
