/*
 * Runs shows, duels, votes, shifts, encores and outings against a test server and compares its
 * answers with expected statuses, points and rewards. Each test starts its own server from a named
 * profile and calls it through a TestClient: Get throws unless the status is OK, so Ask is used
 * where a refusal is expected. Between calls, ChangePlayer runs code on the server's view of the
 * player, either to set up a state or to carry computed values out through captured locals. Tests
 * move time by writing to server.Clock, and after a jump to another day the client must enter the
 * game again, or calls such as MypageMypage answer DateChanged.
 */
using Comm.Api;
using Comm.Core.Api;
using Quorel.Core;
using Quorel.Rules;
using Quorel.Server.Visits;
using Perform = Comm.Core.Api.Performance.Start.Request.Main;
using PerformanceLevel = Comm.Core.Api.Revival.Performancelevel.Request.PerformanceLevelList.PerformanceLevelListObject;

namespace Quorel.Tests.Server;

public sealed class ShowTests
{
    /// <summary>
    /// The boost is the sp spent on one start. From 5 sp, a boost of 1 allows at most five starts
    /// and a boost of 2 at most two, and the show has to be cleared within them.
    /// </summary>
    [Theory, InlineData(1), InlineData(2)]
    public async Task A_show_counts_what_the_unit_is_worth_and_costs_what_is_put_into_it(int boost)
    {
        await using var server = await TestServer.Start(profile: "middle");
        using var client = new TestClient(server.Address, account: "a");
        await client.EnterGame();
        var guest = (await client.Get(Calls.PerformanceSupport)).friend_list![0];
        long unitPoints = 0;
        long neededPoints = 0;
        const int spBefore = 5;
        var card = guest.deck_performance![0].card_id;
        server.ChangePlayer(visit =>
        {
            // The show has to be opened first, since Single needs exactly one row. The estimate
            // then takes the same guest and card that the requests name, so the expected points
            // come from the server's own rules and not from a fixed number.
            visit.OpenShow(program: 1);
            var show = visit.User.u_program_performance!.Single();
            var showContext = visit.GetShowContext(program: 1, show.attr_type, (int)Sys.ProgramTeamType.Spring);
            unitPoints = visit.EstimateWithGuest(showContext, guest.player_id, card).ShowPoints;
            neededPoints = show.need_satisfy_point;
            visit.Status.sp = spBefore;
        });
        Perform CreateRequest(long points, int sp) =>
            new()
            {
                program_id = 1, performance_id = 1, use_sp = sp, satisfy_point = points, used_deck_no = 1,
                support_friend_id = guest.player_id, card_id = card
            };

        // One point more than the unit is worth still gets an OK status, but with the injustice
        // flag set. It is measured against the estimate for one sp, so it has to be sent before
        // the points are multiplied below.
        var tooManyPoints = CreateRequest(unitPoints + 1, sp: 1);
        Assert.Equal(1, (await client.Get(Calls.PerformanceStart, tooManyPoints)).injustice_flag);
        unitPoints *= ShowEstimate.PointFactorsBySp[boost];
        // Holds what must be left after the start that is about to be sent, so one boost is
        // already taken off. The refused request above isn't counted, and the check after the loop
        // would fail if it had cost sp.
        int sp = spBefore - boost;
        Comm.Core.Api.Performance.Start.Response.Main answer;
        // The total includes the start being sent. A start that doesn't clear the show must leave
        // the total below the need, and there must be sp for one more; otherwise the loop fails
        // here instead of running on.
        for (long totalPoints = unitPoints; ; totalPoints += unitPoints)
        {
            answer = await client.Get(Calls.PerformanceStart, CreateRequest(unitPoints, boost));
            if (answer.performance_clear is not null) break;
            sp -= boost;
            Assert.True(totalPoints < neededPoints && sp >= 0);
        }
        Assert.Equal(sp, answer.item_save_info!.u_status!.sp);
        // Clearing moves the show on to level 2, closed and with no points gathered. As it is
        // closed, the last start in this test is refused with TimeOver.
        var nextShow = answer.item_save_info!.u_program_performance!.Single();
        Assert.Equal((2, 0, 0u), (nextShow.performance_level, nextShow.showing_flag, nextShow.performed_satisfy_point));
        var coinReward = answer.performance_clear!.item_event_info!.First(reward => reward.type == (int)ItemType.Coin);
        const int coinsForFirstLevel = 300;
        Assert.Equal(coinsForFirstLevel, coinReward.num);
        Assert.Equal(2, answer.performance_first_clear!.item_event_info!.Length);
        Assert.Equal((int)enStatusCode.TimeOver,
            (await client.Ask(Calls.PerformanceStart, CreateRequest(unitPoints, boost))).status_code);
    }

    /// <summary>
    /// The player wins the duel of an event with five cards that the event favours. The points of the event then buy
    /// capsules until none is left.
    /// </summary>
    [Fact]
    public async Task Duels_bring_points_for_capsules()
    {
        await using var server = await TestServer.Start(profile: "middle");
        using var client = new TestClient(server.Address, account: "a");
        await client.EnterGame();
        var guest = (await client.Get(Calls.PerformanceSupport)).friend_list![0];
        long points = 0;
        int duel = 0;
        var card = guest.deck_performance![1].card_id;
        server.ChangePlayer(visit =>
        {
            // Fills the deck that the request calls number 1 with favoured cards. DistinctBy keeps
            // one card for each character, and AddCard gives the player a copy of his own, whose
            // card_no is what this deck stores.
            visit.User.u_deck_performance![0].Cards = [.. visit.World.Master.m_event_boost_card!
                .Where(static row => row is { event_boost_id: EventIds.Duels, set_flag: 1 })
                .Select(row => visit.World.Card(row.card_id)!).DistinctBy(static favouredCard => favouredCard.chara_id)
                .Take(5).Select(favouredCard => (long?)visit.AddCard(favouredCard).card_no)];
            duel = visit.OpenShow(EventIds.Duels)!.Value.Id;
            var duelRow = visit.User.u_program_etude!.Single();
            // With a need of a single point, one start is enough to win.
            duelRow.need_clear_point = 1;
            var showContext = visit.GetShowContext(EventIds.Duels, duelRow.attr_type, Visit.NoSeason);
            var estimate = visit.EstimateWithGuest(showContext, guest.player_id, card).DuelPoints;
            const int factorForTwoSp = 3;
            // The ad-lib points are added before the factor is applied, so they are tripled too.
            // The player gets just the 2 sp that this one start spends.
            points = (estimate.Points + estimate.LeadAdLib) * factorForTwoSp;
            visit.Status.sp = 2;
        });
        var answer = await client.Get(Calls.EtudeStart,
            new()
            {
                program_id = EventIds.Duels, etude_id = duel, use_sp = 2, get_gauge_point = points, used_deck_no = 1,
                support_friend_id = guest.player_id, card_id = card
            });
        const int greatVictoryKinds = 3;
        // An injustice flag of 0 shows that the server accepts the full computed points as
        // possible. The need of 1 is far exceeded, and the answer lists three great victories.
        Assert.Equal((0, greatVictoryKinds), (answer.injustice_flag, answer.over_act_list!.Length));
        const int pointsBefore = 600, duelPoints = 1650;
        // The balance must be 600 + 1650 = 2250 plus whatever the favoured cards add. A missing
        // boost counts as 0.
        Assert.Equal(pointsBefore + duelPoints + (answer.boost_event_point ?? 0),
            answer.item_save_info!.u_event!.First(row => row.event_id == EventIds.Duels).remaining_event_point);

        const int affordableCapsules = 5, pointsPerCapsule = 50;
        // Sets the balance to 5 * 50 = 250 points, so that buying many yields exactly five
        // capsules and leaves nothing over.
        server.ChangePlayer(visit => visit.User.u_event!.First(row => row.event_id == EventIds.Duels)
            .remaining_event_point = affordableCapsules * pointsPerCapsule);
        const int payForOne = 1, payForMany = 2, firstBox = (int)Sys.PebbponType.BoxA;
        var capsuleAnswer = await client.Get(Calls.ScoutPebbpon,
            new() { event_id = EventIds.Duels, pebbpon_type = firstBox, consume_type = payForMany });
        Assert.Equal((5, 1), (capsuleAnswer.pebbpon!.item_event_info!.Length, capsuleAnswer.complete_flag));
        // The balance is now 0, less than the 50 points of one capsule, so even a single purchase
        // is refused.
        Assert.Equal((int)enStatusCode.NotEnoughItem,
            (await client.Ask(Calls.ScoutPebbpon,
                new() { event_id = EventIds.Duels, pebbpon_type = firstBox, consume_type = payForOne })).status_code);
    }

    /// <summary>A cast, and what it adds to the play's 250 points.</summary>
    [Theory]
    [InlineData(new[] { 109, 91, 127, 325, 163, 145 }, 120)]
    [InlineData(new[] { 1, 19, 37, 55, 73, 379 }, 0)]
    public async Task Favoured_cards_bring_their_points_in_an_events_play(int[] cast, int boost)
    {
        await using var server = await TestServer.Start(profile: "fresh");
        using var client = new TestClient(server.Address, account: "a");
        await client.EnterGame();
        server.ChangePlayer(visit =>
        {
            // The play's deck names cards by card id, so entries in the album are enough here,
            // unlike in the duel, whose deck holds the card_no of owned copies.
            foreach (int card in cast) visit.AddToAlbum(visit.World.Card(card)!);
            visit.TryReceive((int)ItemType.OthersItem, count: 1, (int)Sys.ItemID.TicketSummerID);
        });
        var answer = await client.Get(Calls.TheaterStart, new()
        {
            program_id = EventIds.IceCream, theater_id = 6, u_deck_theater = [new()
            {
                deck_no = 1, card_id_1 = cast[0], card_id_2 = cast[1], card_id_3 = cast[2], card_id_4 = cast[3],
                card_id_5 = cast[4], card_id_6 = cast[5],
            }],
        });
        // The answer may leave the boost out when no card is favoured, so null and 0 count as the
        // same.
        Assert.Equal(boost, answer.boost_event_point ?? 0);
        const int playPoints = 250;
        // Compares the event's whole total, 250 + 120 = 370 for the first cast and 250 for the
        // second. That works only because the player starts with no points in this event.
        Assert.Equal(playPoints + boost,
            answer.item_save_info!.u_event!.First(static row => row.event_id == EventIds.IceCream).event_point);
    }

    /// <summary>A show that opened after its event couldn't be started.</summary>
    [Theory]
    [InlineData(EventIds.IceCream)]
    [InlineData(EventIds.Duels)]
    [InlineData(EventIds.Vote)]
    [InlineData(EventIds.Camp)]
    [InlineData(EventIds.Outing)]
    public async Task No_show_opens_after_its_event(int program)
    {
        await using var server = await TestServer.Start(profile: "fresh");
        using var client = new TestClient(server.Address, account: "a");
        // The end is read from the server's own table, so the cases stay right when the dates in
        // it change.
        string end = server.World.Master.m_event!.First(row => row.program_id == program).event_ed_date!;
        // Tries one minute before the end, then one minute after it. For an end at 12:00 that is
        // 11:59 and 12:01; the exact moment of the end isn't tested.
        foreach (int minutesAfterEnd in (int[])[-1, 1])
        {
            server.Clock.Now = DateTime.Parse(end).AddMinutes(minutesAfterEnd);
            await client.EnterGame();
            server.ChangePlayer(visit =>
            {
                // Empties the three lists so that a show from the profile or from the first round
                // can't influence whether a new one opens.
                visit.User.u_program_performance = [];
                visit.User.u_program_etude = [];
                visit.User.u_program_outing = [];
                // A show must open in the round before the end, and OpenShow must return null in
                // the round after it.
                Assert.Equal(minutesAfterEnd < 0, visit.OpenShow(program, spot: 1) != null);
            });
        }
    }

    [Fact]
    public async Task Rankings_votes_and_shifts()
    {
        await using var server = await TestServer.Start(profile: "middle");
        using var client = new TestClient(server.Address, account: "a");
        await client.EnterGame();
        var ranking = await client.Get(Calls.MypageEventranking, new() { event_id = EventIds.IceCream });
        // Name and rank have to match in the same row, so the player is listed at the very place
        // the answer gives as his own.
        Assert.Contains(ranking.ranking_list!, row => row.player_name == "Robin"
            && row.event_ranking == ranking.self_ranking);
        // A page number past the end isn't an error: the answer is OK and its last row is the one
        // ranked 41.
        var lastPage = await client.Get(Calls.MypageEventranking, new() { event_id = EventIds.IceCream, page_no = 99 });
        Assert.Equal(41u, lastPage.ranking_list![^1].event_ranking);

        // Shifts pay half as much again on this day.
        server.Clock.Now = new(2019, 12, 5, 12, 0, 0);
        await client.EnterGame();
        // The hash ties the end of a shift to its start, so WorkEnd has to send back the one
        // received here.
        var hash = (await client.Get(Calls.WorkStart, new() { workarea_id = 1, workspot_id = 3 })).hash;
        var shift = new Comm.Core.Api.Work.End.Request.Main
        {
            hash = hash, workarea_id = 1, workspot_id = 3, get_coin = 150, get_item_count = 1
        };
        // No time has passed on the test's clock, so the claim is flagged. The shift stays open
        // all the same: the identical request is accepted 30 seconds later.
        Assert.Equal(1, (await client.Get(Calls.WorkEnd, shift)).injustice_flag);
        server.Clock.Now += TimeSpan.FromSeconds(30);
        var shiftAnswer = await client.Get(Calls.WorkEnd, shift);
        Assert.Equal(0, shiftAnswer.injustice_flag);
        var firstReward = shiftAnswer.work_clear!.item_event_info![0];
        // The claimed 150 coins are paid as 150 * 1.5 = 225.
        Assert.Equal(((int)ItemType.Coin, 225), (firstReward.type, firstReward.num));
        // The place rests for as long as the table says.
        var restTime = TimeSpan.FromMinutes(server.World.Master.m_workspot!.First(static place =>
            place.workspot_id == 3)
            .standby_time);
        var lastSeconds = TimeSpan.FromSeconds(20);
        // The waits add up. After the first, 20 seconds of rest are missing and the place is
        // refused; the second completes the rest time and the shift can start.
        foreach (var (waitTime, status) in ((TimeSpan, enStatusCode)[])
            [(restTime - lastSeconds, enStatusCode.InPreparation), (lastSeconds, enStatusCode.OK)])
        {
            server.Clock.Now += waitTime;
            Assert.Equal((int)status,
                (await client.Ask(Calls.WorkStart, new() { workarea_id = 1, workspot_id = 3 })).status_code);
        }

        server.Clock.Now = new(2019, 12, 9, 12, 0, 0); // the vote is on
        await client.EnterGame();
        server.ChangePlayer(visit => visit.TryReceive((int)ItemType.VotePoint, count: 5_000, id: null));
        const int thandi = (int)Sys.CharaID.Thandi;
        // One point more than was just received is refused, which also shows that the player held
        // none before. The refusal takes nothing away, as the next vote spends the full 5,000.
        Assert.Equal((int)enStatusCode.NotEnoughCheerPoint,
            (await client.Ask(Calls.CheerVote,
                new() { event_id = EventIds.Vote, chara_id = thandi, cheer_point = 5_001 })).status_code);
        var vote = await client.Get(Calls.CheerVote,
            new() { event_id = EventIds.Vote, chara_id = thandi, cheer_point = 5_000 });
        Assert.Equal((thandi, 1u), (vote.ranking_info![0].chara_id, vote.ranking_info[0].ranking));
        const int cheersTitle = 104;
        Assert.Contains(vote.item_save_info!.u_title!, title => title.title_id == cheersTitle);

        // Another event, in which players collected ices, has ended, and each gets the reward for his place in it.
        var user = (await client.Get(Calls.InfoBasic)).user!;
        Assert.Contains(user.u_box!, present => present.message!.StartsWith("For place"));
    }

    [Fact]
    public async Task The_first_shift_at_each_place_brings_a_reward()
    {
        await using var server = await TestServer.Start(profile: "middle");
        using var client = new TestClient(server.Address, account: "a");
        await client.EnterGame();
        // Place 3 comes twice: only its first shift brings the extra reward, while place 1 has a
        // first shift of its own.
        foreach (var (place, isFirst) in ((int, bool)[])[(3, true), (1, true), (3, false)])
        {
            var hash = (await client.Get(Calls.WorkStart, new() { workarea_id = 1, workspot_id = place })).hash;
            // Two hours are long enough for the shift, and the shift at place 1 also gives place 3
            // time to rest before it is used again.
            server.Clock.Now += TimeSpan.FromHours(2);
            var shiftAnswer = await client.Get(Calls.WorkEnd,
                new() { hash = hash, workarea_id = 1, workspot_id = place });
            Assert.Equal(isFirst, shiftAnswer.work_first_clear != null);
        }
    }

    [Fact]
    public async Task A_new_day_waits_for_the_end_of_a_shift()
    {
        await using var server = await TestServer.Start(profile: "middle");
        using var client = new TestClient(server.Address, account: "a");
        await client.EnterGame();
        var hash = (await client.Get(Calls.WorkStart, new() { workarea_id = 1, workspot_id = 3 })).hash;
        // The client deliberately doesn't enter the game again, so the server still has the player
        // on the old day.
        server.Clock.Now += TimeSpan.FromDays(1);
        Assert.Equal((int)enStatusCode.DateChanged, (await client.Ask(Calls.MypageMypage)).status_code);
        // The wrong work area gives Conflict and not DateChanged, so the end of a shift is
        // examined even though the day has changed. The failed attempt leaves the shift open for
        // the right request below.
        Assert.Equal((int)enStatusCode.Conflict,
            (await client.Ask(Calls.WorkEnd, new() { hash = hash, workarea_id = 2, workspot_id = 3 })).status_code);
        const int coins = 20;
        var shiftAnswer = await client.Get(Calls.WorkEnd,
            new() { hash = hash, workarea_id = 1, workspot_id = 3, get_coin = coins });
        Assert.Equal(coins, shiftAnswer.work_clear!.item_event_info![0].num);
        // Only the end of the running shift was let through. Starting a new one is refused until
        // the player enters the new day.
        Assert.Equal((int)enStatusCode.DateChanged,
            (await client.Ask(Calls.WorkStart, new() { workarea_id = 1, workspot_id = 1 })).status_code);
    }

    [Fact]
    public async Task Events_take_part_only_while_they_are_on()
    {
        await using var server = await TestServer.Start(profile: "middle");
        using var client = new TestClient(server.Address, account: "a");
        await client.EnterGame();
        // The outing event isn't on yet at the profile's time, so even its first spot is closed.
        Assert.Equal((int)enStatusCode.Closed, await OpenSpot(spot: 1));
        Assert.Equal((int)enStatusCode.BadRequest,
            (await client.Ask(Calls.RevivalPerformancelevel,
                new() { performance_level_list = [new(), new(), new(), new()] })).status_code);

        server.Clock.Now = new(2019, 12, 23, 12, 0, 0);
        await client.EnterGame();
        // The first spot is open from the start of the event, so opening it once more reports
        // AlreadyFlagged. The second still waits for the first.
        Assert.Equal<int[]>([(int)enStatusCode.AlreadyFlagged, (int)enStatusCode.Closed],
            [await OpenSpot(spot: 1), await OpenSpot(spot: 2)]);
        // The last reward of a spot opens the next spot.
        server.ChangePlayer(visit => visit.GainEventPoints(EventIds.Outing, points: 2_000, spot: 1));
        Assert.Equal((int)enStatusCode.OK, await OpenSpot(spot: 2));

        // Another encore can begin only when the last reward of this one is reached.
        Assert.Equal((int)enStatusCode.OK, await ChooseEncore(EventIds.DeckchairEncore));
        Assert.Equal((int)enStatusCode.Conflict, await ChooseEncore(EventIds.SoupEncore));
        // The points go far past the last reward, which removes the reason for the refusal above.
        server.ChangePlayer(visit => visit.GainEventPoints(EventIds.DeckchairEncore, points: 10_000_000));
        int showId = 0;
        server.ChangePlayer(visit => showId = visit.OpenShow(EventIds.DeckchairEncore)!.Value.Id);
        // Reaching the last reward isn't enough while a show of the encore is open. Retiring from
        // that show is what lets the next choice succeed.
        Assert.Equal((int)enStatusCode.Conflict, await ChooseEncore(EventIds.SoupEncore));
        await client.Get(Calls.PerformanceRetire,
            new() { program_id = EventIds.DeckchairEncore, performance_id = showId });
        Assert.Equal((int)enStatusCode.OK, await ChooseEncore(EventIds.SoupEncore));

        // An encore that is chosen once more doesn't give its rewards again.
        server.ChangePlayer(visit => visit.User.u_event_revival_select!.clear_flag = 1);
        // The flag set just above marks the second encore as finished without earning its points,
        // as the switch back would otherwise be refused.
        Assert.Equal((int)enStatusCode.OK, await ChooseEncore(EventIds.DeckchairEncore));
        server.ChangePlayer(visit =>
        {
            var encore = visit.World.Master.m_event!.First(row => row.event_id == EventIds.DeckchairEncore);
            // The highest threshold is granted in one go, so a reward that was still to be had
            // would be returned here. Null means that none was given.
            Assert.Null(visit.GainEventPoints(encore,
                (int)visit.World.Master.m_event_point_reward!.Where(row => row.event_id == EventIds.DeckchairEncore)
                    .Max(row => row.min_event_point)));
            // Three choices were made but only two different encores, so choosing the first again
            // adds no second row for it.
            Assert.Equal(2, visit.User.u_original_event!.Length);
            Assert.Equal(1, visit.User.u_event_revival_select!.clear_flag);
        });

        // The player chooses how hard the shows of an encore are. That also holds for a show that is open already.
        const int firstShow = 8011;
        // The show has to be open before the level is chosen, since the check below is about a
        // show that is already running.
        server.ChangePlayer(static visit => visit.OpenShow(EventIds.DeckchairEncore));
        // Range(8011, 4) gives the shows 8011 to 8014, all set to level 10. The refused request
        // earlier also had four entries, but empty ones.
        await client.Get(Calls.RevivalPerformancelevel, new()
        {
            event_revival_id = 1, event_id = EventIds.DeckchairEncore,
            performance_level_list = [.. Enumerable.Range(firstShow, 4).Select(static show => new PerformanceLevel
            {
                performance_id = show, performance_level = 10
            })],
        });
        server.ChangePlayer(static visit =>
        {
            // The level and the points needed must change together: a row with level 10 and its
            // old need would fail.
            var openShow = visit.User.u_program_performance!.Single(static show => show.performance_id == firstShow);
            Assert.Equal((10, 23_570u), (openShow.performance_level, openShow.need_satisfy_point));
        });

        async Task<int> OpenSpot(int spot) =>
            (await client.Ask(Calls.OutingOpen, new() { event_id = EventIds.Outing, spot_id = spot })).status_code;
        async Task<int> ChooseEncore(int id) =>
            (await client.Ask(Calls.RevivalSelect, new() { event_revival_id = 1, event_id = id })).status_code;
    }

    /// <summary>
    /// A good outing opens the next spot. The server refuses another spot, and too many points. After the event the
    /// player may go where he likes.
    /// </summary>
    [Fact]
    public async Task Outings_lead_from_place_to_place()
    {
        await using var server = await TestServer.Start(profile: "middle");
        using var client = new TestClient(server.Address, account: "a");
        // The clock is set before the first entry, so the player begins on this day and needn't
        // enter again.
        server.Clock.Now = new(2019, 12, 23, 12, 0, 0); // the outings are on
        await client.EnterGame();
        var guest = (await client.Get(Calls.PerformanceSupport)).friend_list![0];
        const int outingToAnySpot = 99;
        int outing = 0;
        long unitPoints = 0;
        var card = guest.deck_performance![0].card_id;
        // Sets both the outing and its points, which StartOuting reads when it is called, so this
        // has to come first.
        OpenOuting(spot: 1);
        Assert.Equal((int)enStatusCode.Closed, (await StartOuting(spot: 2, unitPoints)).status_code);
        Assert.Equal(1, (await StartOuting(spot: 1, unitPoints + 1)).body!.injustice_flag);
        // The exact estimate is accepted after one point more was flagged, and as the need is 1,
        // this single start clears the outing.
        var answer = (await StartOuting(spot: 1, unitPoints)).body!;
        Assert.NotNull(answer.outing_clear);
        Assert.NotNull(answer.outing_first_clear);
        var firstSpot = answer.item_save_info!.u_event_outing_spot!.Single();
        Assert.Equal((1, 1), (firstSpot.spot_id, firstSpot.clear_flag));
        Assert.True(firstSpot.event_point >= 250);
        // A cleared outing can't be started again, but its clear has opened the second spot, as
        // the next call shows.
        Assert.Equal((int)enStatusCode.TimeOver, (await StartOuting(spot: 1, unitPoints)).status_code);
        Assert.Equal((int)enStatusCode.OK,
            (await client.Ask(Calls.OutingOpen, new() { event_id = EventIds.Outing, spot_id = 2 })).status_code);

        // An outing that was called before the event's end is refused after it.
        server.ChangePlayer(visit => outing = visit.OpenShow(EventIds.Outing, spot: 1, isExtra: true)!.Value.Id);
        server.Clock.Now = new(2019, 12, 30, 12, 0, 0);
        await client.EnterGame();
        Assert.Equal((int)enStatusCode.TimeOver, (await StartOuting(spot: 1, unitPoints)).status_code);
        // Closes the leftover outing by hand. When the user is then read, the only one showing is
        // the outing that may go to any spot.
        server.ChangePlayer(visit => visit.User.u_program_outing!.First(row =>
            row.outing_id == outing).showing_flag = 0);
        var laterUser = (await client.Get(Calls.InfoBasic)).user!;
        Assert.Equal(outingToAnySpot, laterUser.u_program_outing!.Single(row => row.showing_flag == 1).outing_id);
        long pointsBefore = laterUser.u_event!.First(row => row.event_id == EventIds.Outing).event_point;
        OpenOuting(spot: null);
        // The same outing serves for both spots, though the test never opened either, and it can
        // be started again after a clear. No first-clear reward comes with it.
        for (int spot = 3; spot <= 4; spot++)
        {
            answer = (await StartOuting(spot, unitPoints)).body!;
            Assert.NotNull(answer.outing_clear);
            Assert.Null(answer.outing_first_clear);
        }
        // Outings after the end still clear, but the event's points must stay as they were.
        server.ChangePlayer(visit => Assert.Equal(pointsBefore,
            visit.User.u_event!.First(row => row.event_id == EventIds.Outing).event_point));

        // Prepares an outing for StartOuting: a need of 1, 5 sp and fresh points. Null stands for
        // the outing to any spot, which the server has already opened, so OpenShow is called only
        // for a given spot.
        void OpenOuting(int? spot) => server.ChangePlayer(visit =>
        {
            outing = spot == null ? outingToAnySpot : visit.OpenShow(EventIds.Outing, spot)!.Value.Id;
            var outingRow = visit.User.u_program_outing!.First(row => row.outing_id == outing);
            outingRow.need_satisfy_point = 1;
            const int summer = (int)Sys.ProgramTeamType.Summer;
            // The copy made by "with" takes its event from OutingEventOf in place of the one
            // GetShowContext chose, so the estimate counts with that event.
            var showContext = visit.GetShowContext(EventIds.Outing, outingRow.attr_type, summer) with
            {
                Event = visit.OutingEventOf(EventIds.Outing)
            };
            unitPoints = visit.EstimateWithGuest(showContext, guest.player_id, card).ShowPoints;
            visit.Status.sp = 5;
        });
        // Returns the whole answer and not just its body, so that callers can also check a
        // refusal.
        Task<Root<Comm.Core.Api.Outing.Start.Response.Main>> StartOuting(int spot, long points) =>
            client.Ask(Calls.OutingStart,
                new()
                {
                    program_id = EventIds.Outing, outing_id = outing, spot_id = spot, use_sp = 1,
                    satisfy_point = points, used_deck_no = 1, support_friend_id = guest.player_id, card_id = card
                });
    }
}
