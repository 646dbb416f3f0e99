/*
 * Checks what the game's events give, take and show as the calendar moves on: points, places,
 * rewards, guests, stories, votes, capsules and web pages. A test usually starts its own
 * TestServer from a named profile, sets the server's clock and enters the game with a TestClient.
 * It then alternates between calls a player would make and ChangePlayer, which reaches the
 * player's visit directly to prepare or check his state. The order matters: values to compare are
 * read before the clock jumps, and a test enters the game again after a jump unless it is about a
 * page that stayed open. A few tests need only the world's tables or its calendar round and use no
 * client.
 */
using Comm.Api;
using Comm.Core.Api;
using Comm.Core.Api.GenericObjects.Master;
using Quorel.Core;
using Quorel.Server;
using Quorel.Server.Storage;
using Perform = Comm.Core.Api.Performance.Start.Request.Main;

namespace Quorel.Tests.Server;

/// <summary>Tests what an event does without the player: others gain points, and its end comes once.</summary>
public sealed class EventTests
{
    /// <summary>The card of the guest who trains at the camp.</summary>
    const int GuestCard = 130;

    /// <summary>The points that a lesson of an event brings.</summary>
    const int PointsPerLesson = 20;

    /// <summary>
    /// Looks at the ranking at seven moments of one day and compares each with the one before. The
    /// points may only grow, rivals rest at night, and both the order and the player's own place
    /// have to change at some time.
    /// </summary>
    [Fact]
    public async Task Others_play_through_the_day_and_places_are_won_and_lost()
    {
        await using var server = await TestServer.Start(profile: "middle");
        using var client = new TestClient(server.Address, account: "a");
        var places = new List<uint>();
        Dictionary<uint, long> pointsBefore = [];
        // One change of order during the day is enough, so this is gathered over all the hours and
        // checked after the loop.
        bool isOvertaken = false;
        foreach (int hour in (int[])[3, 5, 10, 15, 19, 21, 23])
        {
            server.Clock.Now = new(2019, 12, 3, hour, 30, 0);
            await client.EnterGame();
            // The player gains at each hour, also at night. That makes him the one who gains when
            // his rivals don't.
            server.ChangePlayer(visit => visit.GainEventPoints(EventIds.IceCream, points: 3_000));
            Dictionary<uint, long> pointsNow = [];
            for (uint page = 1; page <= 3; page++)
            {
                var ranking = await client.Get(Calls.MypageEventranking,
                    new() { event_id = EventIds.IceCream, page_no = page });
                // Keyed by player, so someone who appears on two pages is counted once.
                foreach (var row in ranking.ranking_list!) pointsNow[row.player_id] = row.event_point;
            }
            // The indexer throws if somebody from the last look is missing now, so this also
            // checks that nobody drops off the three pages. On the first pass there is nothing to
            // check.
            Assert.All(pointsBefore, entry => Assert.InRange(pointsNow[entry.Key] - entry.Value, 0, 10_000));
            // At night only the player gains points, not his rivals.
            int gainingCount = pointsNow.Count(entry => pointsBefore.GetValueOrDefault(entry.Key) != entry.Value);
            // The equality works both ways. Between 3:30 and 5:30 exactly one may gain, and at
            // each later look the number must differ from one. On the first pass nothing is known
            // yet, so the right side is false, as it should be for hour 3.
            Assert.Equal(hour == 5, pointsBefore.Count > 0 && gainingCount == 1);
            var orderBefore = pointsBefore.OrderByDescending(entry => entry.Value).Select(entry => entry.Key);
            var orderNow = pointsNow.OrderByDescending(entry => entry.Value).Select(entry => entry.Key);
            // Newcomers are filtered out first, because somebody who merely appears on the pages
            // has overtaken nobody among those already known.
            isOvertaken |= pointsBefore.Count > 0
                && !orderBefore.SequenceEqual(orderNow.Where(pointsBefore.ContainsKey));
            pointsBefore = pointsNow;
            var place = await client.Get(Calls.MypageEventmypage, new() { event_id = EventIds.IceCream });
            places.Add(place.self_ranking!.Value);
        }
        Assert.True(isOvertaken);
        // A smaller number is a better place. Each place is paired with the next, so places 9, 7,
        // 8 give the pairs (9, 7) and (7, 8), and the first of them is a rise.
        Assert.Contains(places.Zip(places.Skip(1)), pair => pair.Second < pair.First);
    }

    /// <summary>
    /// Thirty-five days after 1 December is 5 January at five in the morning, when the next round
    /// of the calendar begins. The ranking must be empty then rather than filled with the rivals of
    /// the last round.
    /// </summary>
    [Theory, InlineData(EventIds.IceCream), InlineData(EventIds.Duels)]
    public async Task Nobody_has_played_before_an_event_comes_again(int id)
    {
        await using var server = await TestServer.Start(profile: "fresh");
        using var client = new TestClient(server.Address, account: "a");
        server.Clock.Now = new DateTime(2019, 12, 1, 5, 0, 0).AddDays(35);
        await client.EnterGame();
        Assert.Empty((await client.Get(Calls.MypageEventranking, new() { event_id = id, page_no = 1 }))
            .ranking_list!);
    }

    /// <summary>Checks every line of the page, from the first to the last.</summary>
    [Fact]
    public async Task Whoever_opens_a_ranking_finds_himself_on_its_page()
    {
        await using var server = await TestServer.Start(profile: "middle");
        using var client = new TestClient(server.Address, account: "a");
        server.Clock.Now = new(2019, 12, 3, 12, 30, 0);
        await client.EnterGame();
        var ranking = await client.Get(Calls.MypageEventranking, new() { event_id = EventIds.IceCream, page_no = 1 });
        // The list is read once, before the player's points change. For each line the player is
        // given exactly the points of the rival on it, and his place is compared with the one that
        // rival had.
        foreach (var rival in ranking.ranking_list!)
        {
            // The points are written into the row directly, so they can also go down from one
            // rival to the next, and no rewards are given on the way.
            server.ChangePlayer(visit =>
                visit.User.u_event!.First(static row => row.event_id == EventIds.IceCream).event_point =
                    rival.event_point);
            // Page 0 asks for whichever page the player himself is on.
            var page = await client.Get(Calls.MypageEventranking, new() { event_id = EventIds.IceCream, page_no = 0 });
            // The place may be null in the answer, so the places of the list are cast to the same
            // nullable type to be comparable.
            Assert.Contains(page.self_ranking, page.ranking_list!.Select(static row => (uint?)row.event_ranking));
            // The list of rewards says how many points a place takes, so as many points give that place or a better
            // one.
            Assert.InRange(page.self_ranking, 1u, rival.event_ranking);
        }
    }

    /// <summary>
    /// Account a gets the points of an event in one go, account b in steps that stop exactly at
    /// each mark. Both must receive the same gifts in the same order, so no mark is skipped by a
    /// long jump or paid twice by short ones.
    /// </summary>
    [Fact]
    public async Task Each_mark_of_an_event_pays_once_however_one_comes_to_it()
    {
        await using var server = await TestServer.Start(profile: "fresh");
        foreach (string account in (string[])["a", "b"])
            using (var client = new TestClient(server.Address, account)) await client.Get(Calls.InfoBasic);
        var master = server.World.Master;
        foreach (var eventRow in master.m_event!)
        {
            const int noSpot = 0; // the reward is for the whole event
            // The last entry is used as the highest mark below, so this relies on the table
            // listing an event's marks in rising order.
            int[] rewardPoints = [.. master.m_event_point_reward!.Where(row => (row.event_id, row.spot_id)
                == (eventRow.event_id, noSpot)).Select(static row => row.min_event_point)];
            // An event without marks for the whole of it has nothing to compare, and the last
            // mark, read below, wouldn't exist.
            if (rewardPoints.Length == 0) continue;
            // Without an interval this is 0, and the five further marks fall on the last one.
            // Account b then gains 0 points five times, which must bring no gift.
            int pointsPerFurtherReward = eventRow.loop_interval_point ?? 0;
            // Five turns beyond the last mark are tried. With marks 100 and 300 and an interval of
            // 50 they are 350, 400, 450, 500 and 550.
            var loopRewardPoints = Enumerable.Range(1, 5)
                .Select(turn => rewardPoints[^1] + turn * pointsPerFurtherReward);
            rewardPoints = [.. rewardPoints, .. loopRewardPoints];
            // Turns marks into gains by subtracting the previous mark, or 0 for the first: 100,
            // 300, 350 become 100, 200, 50. The gains add up to the last mark, so both accounts
            // end with the same points.
            var steps = rewardPoints.Zip(rewardPoints.Prepend(0), static (next, previous) => next - previous);
            Assert.Equal(GainPoints("a", rewardPoints[^1]), GainPoints("b", [.. steps]));

            // Gives the account these gains one after another and writes each gift as a line with
            // its mark, type, option and number. A gain that reaches nothing may return null,
            // which adds no line.
            string GainPoints(string account, params int[] points)
            {
                List<string> gifts = [];
                server.ChangePlayer(visit =>
                {
                    foreach (int gain in points)
                        gifts.AddRange(visit.GainEventPoints(eventRow, gain)?.item_event_info!
                            .Select(static gift => $"{gift.min_event_point}: {gift.type} {gift.option_id} ×{gift.num}")
                            ?? []);
                }, account);
                return string.Join('\n', gifts);
            }
        }
    }

    /// <summary>
    /// The event ends between two calls of a player who is already in the game. His next call has
    /// to settle the show, the place and the mission, and later calls must not settle them again.
    /// </summary>
    [Fact]
    public async Task An_event_that_ends_while_the_player_is_there_gives_its_reward_once()
    {
        await using var server = await TestServer.Start(profile: "middle");
        using var client = new TestClient(server.Address, account: "a");
        server.Clock.Now = new(2019, 12, 8, 19, 50, 0); // ten minutes before the event ends
        await client.EnterGame();
        string? showEnd = null;
        server.ChangePlayer(visit =>
        {
            // The list is emptied so that the show opened next is its first entry.
            visit.User.u_program_performance = [];
            visit.OpenShow(EventIds.IceCream);
            showEnd = visit.User.u_program_performance![0].performance_limited_date;
            // A mission that is done but whose reward hasn't been fetched. It must arrive as a
            // present when the event is over.
            visit.User.u_task_limited = [new() { task_limited_id = 3, clear_flag = 1 }];
        });
        // The show was opened ten minutes before the event ends, and its own time is up at that
        // end.
        Assert.Equal("2019-12-08 20:00:00", showEnd);

        server.Clock.Now = new(2019, 12, 8, 20, 5, 0); // five minutes after its end
        // The player doesn't enter the game again here, so looking at the presents is what meets
        // the ended event.
        await client.Get(Calls.BoxList);
        CheckMessages();
        // Three more calls and a new entry give the settlement the chance to happen twice.
        for (int visit = 0; visit < 3; visit++) await client.Get(Calls.MypageMypage);
        await client.EnterGame();
        CheckMessages();

        // A place may be rewarded with several presents that share a text, so its different texts
        // are counted. The mission's message must be on exactly one present.
        void CheckMessages() =>
            server.ChangePlayer(visit =>
            {
                var messages = visit.User.u_box!.Select(static present => present.message!).ToList();
                Assert.Single(messages.Where(static message => message.StartsWith("For place")).Distinct());
                Assert.Single(messages, static message => message.StartsWith("A limited mission"));
            });
    }

    /// <summary>
    /// Goes up the same ladder of rewards in two rounds. In the first its ends are a story and a
    /// title. The player keeps those for good, so in the second round both ends have become free
    /// diamonds.
    /// </summary>
    [Fact]
    public async Task What_one_has_for_good_comes_as_a_pearl_in_the_next_round()
    {
        await using var server = await TestServer.Start(profile: "fresh");
        using var client = new TestClient(server.Address, account: "a");
        foreach (var (firstReward, lastReward) in ((Sys.ItemType, Sys.ItemType)[])
            [(Sys.ItemType.EventStory, Sys.ItemType.Title), (Sys.ItemType.FreeDiamond, Sys.ItemType.FreeDiamond)])
        {
            await client.EnterGame();
            server.ChangePlayer(visit =>
            {
                // One gain of 20,000 points reaches the first and last rewards together, so the
                // ends of a single answer can be compared.
                var reachedRewards = visit.GainEventPoints(EventIds.IceCream, points: 20_000)!.item_event_info!;
                Assert.Equal(firstReward, (Sys.ItemType)reachedRewards[0].type);
                Assert.Equal(lastReward, (Sys.ItemType)reachedRewards[^1].type);
                // The presents are received as well, because the second round can only replace
                // what the player really has.
                foreach (var present in visit.User.u_box!)
                    visit.TryReceive(present.type, present.num, present.option_id);
            });
            // Moves the clock on by the length of one round, to the same day of the next.
            server.Clock.Now += TimeSpan.FromDays(35);
        }
    }

    /// <summary>
    /// As a guest the camp's card learns with the chance that the game names. It doesn't play in extra shows.
    /// </summary>
    [Theory]
    [InlineData(true, false, 1), InlineData(false, false, 0), InlineData(true, true, 0)]
    public async Task The_card_of_the_camp_learns_as_a_guest(bool isGuest, bool isExtra, int appearanceCount)
    {
        await using var server = await TestServer.Start(profile: "middle");
        using var client = new TestClient(server.Address, account: "a");
        server.Clock.Now = new(2019, 12, 16, 12, 0, 0); // the camp is on
        await client.EnterGame();
        var friend = (await client.Get(Calls.PerformanceSupport)).friend_list![0];
        var request = new Perform { program_id = EventIds.Camp, use_sp = 1, used_deck_no = 1 };
        // Opens the show and fills in the request as a client would: the show's id, the guest's
        // card, the friend it belongs to and the points that the player claims.
        server.ChangePlayer(visit =>
        {
            request.performance_id = visit.OpenShow(EventIds.Camp, isExtra: isExtra)!.Value.Id;
            var show = visit.User.u_program_performance!.Single(row => row.program_id == EventIds.Camp);
            // Either the camp's own card is the guest, which goes with no friend's id, or the
            // first card of a friend's deck is. The friend's case shows that the camp's card
            // learns nothing when it isn't on stage.
            request.card_id = isGuest
                ? visit.User.u_event_training_card!.Single().card_id
                : friend.deck_performance![0].card_id;
            request.support_friend_id = isGuest ? null : friend.player_id;
            var stage = visit.GetShowContext(EventIds.Camp, show.attr_type, (int)Sys.ProgramTeamType.Mix);
            var guest = visit.FindGuest(request.support_friend_id, request.card_id, stage)!;
            // The claim is the server's own estimate for this stage, unit and guest. Made-up
            // points could raise the injustice flag, which is checked below.
            request.satisfy_point =
                visit.Estimate(stage, visit.GetShowUnit(deck: 1)!, guest, isGuestFromCamp: isGuest, out _).ShowPoints;
            // The show uses one of these, so the player can't fail for want of them.
            visit.Status.sp = 5;
        });
        // Learning depends on chance. With luck forced, the one appearance is certain, and the two
        // cases that expect none can't pass through bad luck.
        server.IsLucky = true;
        Assert.NotEqual(1, (await client.Get(Calls.PerformanceStart, request)).injustice_flag);
        server.ChangePlayer(visit =>
            Assert.Equal(appearanceCount, visit.User.u_event_training_card!.Single().cutin_count));
    }

    /// <summary>
    /// Plays one and the same show twice, first at level 3 and then at level 1. Both succeed, but
    /// only the first may bring the reward for a first success, since a lower level doesn't count
    /// as a new show.
    /// </summary>
    [Fact]
    public async Task A_show_of_an_encore_pays_its_first_success_once_at_whatever_level()
    {
        await using var server = await TestServer.Start(profile: "middle");
        using var client = new TestClient(server.Address, account: "a");
        server.Clock.Now = new(2019, 12, 23, 12, 0, 0); // the encore is on
        await client.EnterGame();
        // The encore lets the player choose which event returns, and this has to happen before a
        // show of that event is opened.
        await client.Get(Calls.RevivalSelect, new() { event_revival_id = 1, event_id = EventIds.DeckchairEncore });
        var friend = (await client.Get(Calls.PerformanceSupport)).friend_list![0];
        var request = new Perform
        {
            program_id = EventIds.DeckchairEncore, use_sp = 1, used_deck_no = 1, support_friend_id = friend.player_id,
            card_id = friend.deck_performance![0].card_id
        };
        server.ChangePlayer(visit => request.performance_id = visit.OpenShow(EventIds.DeckchairEncore)!.Value.Id);
        foreach (var (level, isFirst) in ((int, bool)[])[(3, true), (1, false)])
        {
            server.ChangePlayer(visit =>
            {
                var show = visit.User.u_program_performance!.Single(row => row.performance_id
                    == request.performance_id);
                // Puts the show back on the programme, so that the one already played in the first
                // turn can be played again.
                show.showing_flag = 1;
                show.performance_level = level;
                // With one point needed, any estimate above zero is a success at either level, so
                // the level alone differs between the turns.
                show.need_satisfy_point = 1;
                int team = visit.World.Master.m_program_performance!
                    .First(row => row.performance_id == request.performance_id).team_type;
                var stage = visit.GetShowContext(EventIds.DeckchairEncore, show.attr_type, team);
                request.satisfy_point = visit.EstimateWithGuest(stage, friend.player_id, request.card_id).ShowPoints;
                // Refilled on each turn, because the show before has used some.
                visit.Status.sp = 5;
            });
            var answer = await client.Get(Calls.PerformanceStart, request);
            // The ordinary reward comes in both turns. This proves that the second show succeeded,
            // so the missing first reward has no other cause.
            Assert.NotNull(answer.performance_clear);
            Assert.Equal(isFirst, answer.performance_first_clear != null);
        }
    }

    /// <summary>
    /// The ticket for the card may have come from a lesson, and the player may look into the presents long after the
    /// camp.
    /// </summary>
    [Fact]
    public async Task The_card_of_the_camp_stays_with_whoever_has_earned_it()
    {
        await using var server = await TestServer.Start(profile: "middle");
        using var client = new TestClient(server.Address, account: "a");
        server.Clock.Now = new(2019, 12, 16, 12, 0, 0); // the camp is on
        await client.EnterGame();
        server.ChangePlayer(visit =>
        {
            // Enough points for the camp's card to be owed to the player, as the check after the
            // camp shows.
            visit.GainEventPoints(EventIds.Camp, points: 4100);
            // The level is the mark that is followed through both later dates, down to the card
            // that is finally received.
            visit.User.u_event_training_card!.Single().card_level = 30;
        });
        server.Clock.Now = new(2019, 12, 22, 21, 0, 0);
        await client.EnterGame();
        // After the camp its card lies among the presents under a type of its own, distinct from
        // ordinary cards.
        server.ChangePlayer(visit => Assert.Contains(visit.User.u_box!,
            present => present.type == (int)ItemType.TrainingCard));
        // This is 97 days after 1 December, so the calendar has begun two further rounds of 35
        // days since the camp.
        server.Clock.Now = new(2020, 3, 7, 12, 0, 0);
        await client.EnterGame();
        long[] presents = [];
        int level = 0;
        // By now the present is expected under the type of an ordinary card. All such presents are
        // fetched, since the box may hold others besides.
        server.ChangePlayer(visit => presents = [.. visit.User.u_box!
            .Where(static present => present.type == (int)ItemType.Card).Select(static present => present.box_no)]);
        await client.Get(Calls.BoxGet, new() { box_no_list = presents });
        // Takes the last row with this card, in case the player has it more than once.
        server.ChangePlayer(visit =>
            level = visit.User.u_card!.Last(static card => card.card_id == GuestCard).card_level);
        Assert.Equal(30, level);
    }

    /// <param name="isFirst">Whether the player has done nothing for the event before this lesson.</param>
    [Theory, InlineData(false), InlineData(true)]
    public async Task A_lesson_that_began_in_time_counts_until_the_places_are_given_out(bool isFirst)
    {
        await using var server = await TestServer.Start(profile: "stage");
        using var client = new TestClient(server.Address, account: "a");
        server.Clock.Now = new(2019, 12, 8, 19, 58, 0); // two minutes before the event ends
        await client.EnterGame();
        server.Clock.Now = new(2019, 12, 8, 20, 3, 0); // three minutes after its end
        // Everything happens within one change: the first lesson is finished after the event's end
        // but before FinishEvents, the second after it. The first must still count and the second
        // not.
        server.ChangePlayer(visit =>
        {
            // Without any event rows, the late lesson has to create the row that holds its points.
            if (isFirst) visit.User.u_event = [];
            Assert.Equal(PointsPerLesson, GainPointsFromLesson());
            // This gives out the places, and from here on points would change a ranking that has
            // been settled.
            visit.FinishEvents();
            Assert.Equal(0, GainPointsFromLesson());

            // Finishes the event's first lesson and returns what it added. Only the difference is
            // measured, so points from before don't matter.
            long GainPointsFromLesson()
            {
                long pointsBefore = GetPoints();
                var lesson = visit.World.Master.m_program_lesson!
                    .First(static row => row.program_id == EventIds.IceCream);
                visit.FinishLesson(lesson, lessonState: new(), visit.GetLessonUnit(deck: 1)!);
                return GetPoints() - pointsBefore;
            }

            // A row that doesn't exist counts as no points, which is what the first lesson starts
            // from when the event rows were cleared.
            long GetPoints() =>
                visit.User.u_event!.FirstOrDefault(static row => row.event_id == EventIds.IceCream)?.event_point ?? 0;
        });
    }

    /// <summary>An event, a day on which it runs, one after its end, and the spot of its lesson.</summary>
    [Theory]
    [InlineData(EventIds.IceCream, 2, 9, 0)]
    [InlineData(EventIds.Vote, 9, 16, 0)]
    [InlineData(EventIds.Outing, 22, 30, 1)]
    public async Task Lessons_of_an_event_bring_its_points_until_it_ends(int id, int runningDay, int endedDay, int spot)
    {
        await using var server = await TestServer.Start(profile: "stage");
        using var client = new TestClient(server.Address, account: "a");
        // Both days are played on one server, so the second starts with the points of the first
        // and must leave them as they are.
        foreach (int day in (int[])[runningDay, endedDay])
        {
            // The day is added to 1 December, so day 2 is the 3rd and day 9 is the 10th, after the
            // ice cream event has ended on the 8th.
            server.Clock.Now = new DateTime(2019, 12, 1, 12, 30, 0).AddDays(day);
            await client.EnterGame();
            long points = 0, cheers = 0;
            server.ChangePlayer(visit =>
            {
                // A sweep repeats a lesson that has been completed before, so it is marked as
                // such. The points are read after entering the game, which keeps anything gained
                // on entry out of the difference.
                visit.GetOrAddLessonRow(id, lesson: 1).lesson_clear_flag = 1;
                (points, cheers) = GetPoints(visit);
            });
            // Ask rather than Get, because the call is expected to be refused on the second day.
            var answer = await client.Ask(Calls.LessonSweep, new() { program_id = id, lesson_id = 1, use_deck_no = 1 });
            server.ChangePlayer(visit =>
            {
                long expectedGain = day == runningDay ? PointsPerLesson : 0;
                // The vote brings as many cheers as points, other events bring none.
                long expectedCheers = id == EventIds.Vote ? expectedGain : 0;
                Assert.Equal((points + expectedGain, cheers + expectedCheers), GetPoints(visit));
                // Spot 0 stands for an event without spots. For the outing the spot must hold
                // exactly what the lesson brought.
                if (spot > 0 && day == runningDay)
                    Assert.Equal(expectedGain,
                        visit.User.u_event_outing_spot!.First(row => row.spot_id == spot).event_point);
            });
            Assert.Equal(day == runningDay, answer.status_code == (int)enStatusCode.OK);
        }

        (long Points, long Cheers) GetPoints(Quorel.Server.Visits.Visit visit) =>
            (visit.User.u_event?.FirstOrDefault(row => row.event_id == id)?.event_point ?? 0,
                visit.User.u_cheer_point?.FirstOrDefault(row => row.event_id == id)?.cheer_point ?? 0);
    }

    /// <summary>
    /// On a day of the calendar the player does a limited mission and leaves. When he comes back on a later day, the
    /// mission's reward waits among his presents. Cheers that come too late for the vote have turned into posies. A
    /// mission that the calendar no longer knows leaves nothing.
    /// </summary>
    [Theory]
    [InlineData(2, 3, 9, Sys.ItemType.FreeDiamond, 2)]
    [InlineData(2, 3, 40, Sys.ItemType.FreeDiamond, 2)]
    [InlineData(2, 99, 9, null, 0)]
    [InlineData(9, 7, 12, null, 0)]
    [InlineData(9, 7, 16, Sys.ItemType.FriendPoint, 100)]
    public async Task Limited_missions_leave_what_they_owe(
        int day, int mission, int returnDay, Sys.ItemType? itemType, int rewardCount)
    {
        // The days count from 1 December. Day 9 falls after the event's end and day 40 in the next
        // round. For the vote, which ends on the 15th, day 12 is still within it and sends nothing
        // yet, while day 16 is past it and brings 100 posies.
        await using var server = await TestServer.Start(profile: "stage");
        using var client = new TestClient(server.Address, account: "a");
        server.Clock.Now = new DateTime(2019, 12, 1, 12, 0, 0).AddDays(day);
        await client.EnterGame();
        // Mission 99 of the third case takes the same path, although the calendar has no such
        // mission, and must cause neither a present nor an error.
        server.ChangePlayer(visit => visit.User.u_task_limited = [new() { task_limited_id = mission, clear_flag = 1 }]);
        server.Clock.Now = new DateTime(2019, 12, 1, 12, 0, 0).AddDays(returnDay);
        // The first call after the return pays what is owed, the second must find it paid.
        for (int attempt = 0; attempt < 2; attempt++) await client.Get(Calls.InfoBasic);
        await client.Get(Calls.BoxList);
        server.ChangePlayer(visit =>
        {
            // Other presents may lie in the box as well, so those of limited missions are
            // recognised by the texts that have this source.
            var textsOfMissionRewards = visit.World.Data.TextsForPlayers
                .Where(static row => row.Source == "mission_limited")
                .Select(static row => row.text).ToHashSet();
            // The whole list is compared, so a second present for the same mission would fail as
            // well.
            Assert.Equal(itemType == null ? [] : [((int)itemType, rewardCount)],
                visit.User.u_box!.Where(present => textsOfMissionRewards.Contains(present.message))
                    .Select(static present => (present.type, present.num)));
            // The mission's row must be gone once it is paid, or it could be paid again.
            if (itemType != null)
                Assert.DoesNotContain(visit.User.u_task_limited!, row => row.task_limited_id == mission);
        });
    }

    /// <summary>A day of the calendar, an event's story, and whether bookmarks open it then.</summary>
    [Theory]
    [InlineData(2, 91, enStatusCode.OK)]
    [InlineData(2, EventIds.IceCream, enStatusCode.Closed)]
    [InlineData(2, EventIds.Camp, enStatusCode.Closed)]
    [InlineData(9, EventIds.IceCream, enStatusCode.OK)]
    [InlineData(36, EventIds.Camp, enStatusCode.OK)]
    [InlineData(36, EventIds.IceCream, enStatusCode.Closed)]
    [InlineData(20, EventIds.FindersWeek, enStatusCode.OK)]
    [InlineData(29, EventIds.FindersWeek, enStatusCode.Closed)]
    public async Task Bookmarks_open_what_an_event_has_left_behind(int day, int story, enStatusCode expected)
    {
        // A story is closed while its event is still to come or running, open once it has ended,
        // and closed again in the next round. The ice cream event shows all of this: closed on day
        // 2, open on day 9, closed on day 36.
        await using var server = await TestServer.Start(profile: "fresh");
        using var client = new TestClient(server.Address, account: "a");
        server.Clock.Now = new DateTime(2019, 12, 1, 12, 0, 0).AddDays(day);
        // The tables sent to the client carry the flag that a player sees. It is compared with the
        // same expectation as the real attempt to open the story, so the two can't disagree.
        var stories = (await client.Get(Calls.InfoBasic)).master!.m_story_event!;
        // Fifty bookmarks are plenty, so a refusal can only come from the calendar.
        server.ChangePlayer(static visit =>
            visit.TryReceive((int)ItemType.OthersItem, count: 50, (int)Sys.ItemID.BookmarkItemId));
        // A story that isn't in the list at all counts as not open.
        Assert.Equal(expected == enStatusCode.OK,
            stories.Any(row => row.event_story_id == story && row.bookmark_open_flag == 1));
        Assert.Equal((int)expected, (await client.Ask(Calls.StoryEventopen,
            new() { event_story_id = story, event_story_episode_id = 1 })).status_code);
    }

    /// <summary>
    /// Events have new dates in each round of the calendar. The actors' greetings for feasts keep theirs.
    /// </summary>
    [Theory]
    [InlineData(nameof(MasterObject.m_event), true)]
    [InlineData(nameof(MasterObject.m_voice), false)]
    public void Feasts_stay_where_they_are(string table, bool isMoving)
    {
        // The same tables are taken for the calendar's first round and for the one after it, and
        // only the end dates are compared. For events they must differ, for voices they must be
        // equal.
        var firstRound = WorldTables.Of(TestServer.Content);
        var secondRound = firstRound.ForCalendarRound(1);
        Assert.Equal(isMoving, GetEndDates(firstRound) != GetEndDates(secondRound));

        // Joins the end dates of all rows in their order. The table is found by its field name, so
        // one function serves rows of different types.
        string GetEndDates(WorldTables world) => string.Join(' ', ((object[])typeof(MasterObject).GetField(table)!
            .GetValue(world.Master)!).Select(static row => row.GetType().GetField("ed_date")!.GetValue(row)));
    }

    /// <summary>
    /// The day before and the day after frame the one with a background. The dates have no hour and
    /// so mean midnight, which shows that this day changes at midnight and not at five.
    /// </summary>
    [Theory]
    [InlineData("2020-03-31", 0)]
    [InlineData("2020-04-01", 1)]
    [InlineData("2020-04-02", 0)]
    public void One_day_has_a_title_of_its_own(string day, int backgroundCount)
    {
        var tablesOfDay = WorldTables.Of(TestServer.Content).TablesAt(DateTime.Parse(day));
        Assert.Equal(backgroundCount, tablesOfDay.m_title_background!.Length);
    }

    /// <summary>What the player reads and what he may do agree, to the second.</summary>
    [Theory]
    [InlineData(50, 0)]
    [InlineData(60, 1)]
    public async Task An_event_is_over_in_the_second_of_its_date(int seconds, int endedFlag)
    {
        await using var server = await TestServer.Start(profile: "stage");
        using var client = new TestClient(server.Address, account: "a");
        await client.EnterGame();
        // The event ends at eight. The case before its end is ten seconds away from it, because the clock runs on.
        server.Clock.Now = new DateTime(2019, 12, 8, 19, 59, 0).AddSeconds(seconds);
        server.ChangePlayer(visit =>
        {
            // The tables and the visit are asked about the same moment. Three answers must agree:
            // the flag in the event's row, whether the visit treats it as running, and whether
            // cards are still favoured.
            var currentTables = visit.World.TablesAt(visit.Now);
            var eventRow = currentTables.m_event!.First(static row => row.event_id == EventIds.IceCream);
            // The cards that an event favours are linked to it by this id, and they must leave the
            // table at its end.
            bool favoursCards =
                currentTables.m_event_boost_card!.Any(row => row.event_boost_id == eventRow.event_boost_id);
            bool isOver = endedFlag == 1;
            Assert.Equal(endedFlag, eventRow.event_ed_flag);
            Assert.Equal(!isOver, visit.IsRunning(eventRow));
            Assert.Equal(!isOver, favoursCards);
        });
    }

    /// <summary>The title says how many cheers one actor needs.</summary>
    [Theory, InlineData(5_000, 1, true), InlineData(2_500, 2, false)]
    public async Task A_title_for_cheers_is_earned_with_one_actor(uint cheers, int actors, bool isEarned)
    {
        const int titleId = 104;
        await using var server = await TestServer.Start(profile: "stage");
        using var client = new TestClient(server.Address, account: "a");
        server.Clock.Now = new(2019, 12, 10, 12, 0, 0);
        await client.EnterGame();
        // Both cases spend the same 5,000 cheers, on one actor or as 2,500 for each of two. Only
        // the way they are shared can decide about the title.
        server.ChangePlayer(static visit => visit.User.u_cheer_point!.Single().cheer_point = 5_000);
        // Takes actor 7 alone or 7 and 11, depending on the case.
        foreach (int actor in (int[])[.. new[] { 7, 11 }.Take(actors)])
            await client.Get(Calls.CheerVote,
                new() { event_id = EventIds.Vote, chara_id = actor, cheer_point = cheers });
        server.ChangePlayer(visit => Assert.Equal(isEarned,
            visit.User.u_title!.Any(static row => row.title_id == titleId)));
    }

    [Fact]
    public async Task Cheers_that_wait_when_the_vote_ends_are_posies_also_on_an_open_page()
    {
        await using var server = await TestServer.Start(profile: "stage");
        using var client = new TestClient(server.Address, account: "a");
        server.Clock.Now = new(2019, 12, 15, 19, 59, 0); // a minute before the vote ends
        await client.EnterGame();
        int posies = 0;
        const int presentedCheers = 100;
        long keptCheers = 0;
        server.ChangePlayer(visit =>
        {
            // Cheers in hand and cheers in a present take different ways when the vote ends, so
            // both are noted before it.
            keptCheers = visit.User.u_cheer_point!.Single().cheer_point;
            visit.SendPresent((int)ItemType.VotePoint, presentedCheers, id: null, "From the tests.");
            posies = visit.Status.friend_point;
        });
        // The present is found by its number of 100, so no other present may have the same.
        long cheerPresent = (await client.Get(Calls.BoxList)).u_box!
            .Single(static present => present.num == presentedCheers).box_no;
        // The game isn't entered again, so the page with the cheers in it is still open when they
        // are fetched.
        server.Clock.Now = new(2019, 12, 15, 20, 0, 0); // the vote has ended
        await client.Get(Calls.BoxGet, new() { box_no_list = [cheerPresent] });
        server.ChangePlayer(visit =>
        {
            // The present pays one posy for each cheer, and it pays them at once.
            Assert.Equal(posies + 100, visit.Status.friend_point);
            // Cheers that were fetched and never given wait among the presents as posies.
            Assert.Contains(visit.User.u_box!,
                present => (present.type, present.num) == ((int)ItemType.FriendPoint, keptCheers));
            // The cheers in hand must be gone after the exchange, or they would exist twice.
            Assert.Equal(0, visit.User.u_cheer_point!.Single().cheer_point);
        });
    }

    /// <summary>The capsule machine stays for a week longer than the duels that bring its claps.</summary>
    [Theory]
    [InlineData(15, 600, 0)]
    [InlineData(20, 0, 600)]
    [InlineData(80, 0, 600)]
    public async Task Claps_that_nobody_has_spent_are_posies_when_the_machine_has_left(int day, int claps, int posies)
    {
        await using var server = await TestServer.Start(profile: "middle");
        using var client = new TestClient(server.Address, account: "a");
        await client.EnterGame();
        server.Clock.Now += TimeSpan.FromDays(day);
        // The second call finds the claps already exchanged. Paying again would give 1,200 posies
        // instead of 600.
        for (int i = 0; i < 2; i++) await client.Get(Calls.InfoBasic);
        server.ChangePlayer(visit =>
        {
            // In a later round the player may have no row for the duels, which counts as no claps
            // left.
            var duels = visit.User.u_event!.FirstOrDefault(static row => row.event_id == EventIds.Duels);
            int posiesSent = visit.User.u_box!.Where(static present => present.type == (int)ItemType.FriendPoint)
                .Sum(static present => present.num);
            // Claps and posies are compared as a pair: the 600 must be on one side or the other,
            // never on both or on neither.
            Assert.Equal((claps, posies), (duels?.remaining_event_point ?? 0, posiesSent));
        });
    }

    /// <summary>
    /// A player who plays through the night stays in the old round of the calendar, and loses nothing that he does
    /// there.
    /// </summary>
    [Theory, InlineData(4, 0), InlineData(5, 1)]
    public async Task The_calendar_goes_round_in_the_morning(int hour, int round)
    {
        await using var server = await TestServer.Start(profile: "fresh");
        // 5 January is 35 days after 1 December, the first day of the next round. At 4:30 the old
        // round still runs, at 5:30 the new one has begun.
        server.Clock.Now = new(2020, 1, 5, hour, 30, 0);
        Assert.Equal(round, server.World.CalendarRound);
    }

    [Fact]
    public async Task Nobody_counts_votes_after_the_end()
    {
        await using var server = await TestServer.Start(profile: "stage");
        using var client = new TestClient(server.Address, account: "a");
        // Equal results fall together in a set, so a count that never changes leaves one entry.
        var counts = new HashSet<string>();
        // These are 16, 18 and 22 December, all after the vote's end on the 15th.
        foreach (int day in (int[])[15, 17, 21])
        {
            server.Clock.Now = new DateTime(2019, 12, 1, 12, 30, 0).AddDays(day);
            await client.EnterGame();
            var voteCount = await client.Get(Calls.MypageEventcheer, new() { event_id = EventIds.Vote });
            // The date of the count and the order of the actors make one text, so a change in
            // either gives a second entry.
            counts.Add(voteCount.vote_ranking_date
                + string.Concat(voteCount.ranking_info!.Select(static row => $" {row.chara_id}")));
        }
        // Single returns the only entry, so the same line checks that there is just one and that
        // it dates from the end of the vote.
        Assert.StartsWith("2019-12-15 20:00", Assert.Single(counts), StringComparison.Ordinal);
    }

    [Fact]
    public async Task The_first_count_stays_as_it_was_read_out()
    {
        await using var server = await TestServer.Start(profile: "stage");
        // The browser below is a plain HttpClient that names no account, so the client plays under
        // the one the store uses before anybody signs in.
        using var client = new TestClient(server.Address, PlayerStore.AccountBeforeSignIn);
        using var browser = new HttpClient { BaseAddress = server.Address };
        var pages = new HashSet<string>();
        // The days are 11, 14 and 15 December. The page is read on the last two, each time before
        // that day's cheers are given.
        foreach (int day in (int[])[10, 13, 14])
        {
            server.Clock.Now = new DateTime(2019, 12, 1, 12, 0, 0).AddDays(day);
            await client.EnterGame();
            if (day > 10) pages.Add(await browser.GetStringAsync($"page/cheer-result.html?event_id={EventIds.Vote}"));
            const int lastDay = 14;
            // The cheers are 4,000 twice and then the 400 that remain. The 4,000 of day 13 fall
            // between the two readings and would show on the second if the first count were still
            // open.
            uint cheers = day == lastDay ? 400u : 4_000u; // the player has 8,400 in all
            await client.Get(Calls.CheerVote,
                new() { event_id = EventIds.Vote, chara_id = (int)Sys.CharaID.Wanda, cheer_point = cheers });
        }
        // Both readings must be the same text, with the actor who got the cheers in first place.
        Assert.Contains("1. <b>Wanda Nowak", Assert.Single(pages));
    }

    /// <summary>A day of the calendar, an hour, a page, what it says then and what it doesn't.</summary>
    [Theory]
    [InlineData(1, 12, "news", "Forty-Four Flavours", "Shore Leave")]
    [InlineData(24, 12, "news", "Shore Leave", "Forty-Four Flavours")]
    [InlineData(35, 4, "news-event", "everything found its owner", "Halfway Across")]
    [InlineData(36, 12, "news-event", "Halfway Across", "Finders' Week")]
    [InlineData(10, 12, "cheer-result", "everybody is ahead", "1. ")]
    [InlineData(12, 12, "cheer-result", "1. ", "All of them")]
    [InlineData(14, 23, "cheer-result", "1. <b>Wanda Nowak", "everybody is ahead")]
    public async Task Pages_tell_what_is_on_today(
        int day, int hour, string page, string expectedText, string absentText)
    {
        await using var server = await TestServer.Start(profile: "stage");
        using var client = new TestClient(server.Address, PlayerStore.AccountBeforeSignIn);
        const int voteDay = 9;
        // The player first enters on the day of the vote, whatever day the case is about, because
        // cheers can be given only then. The clock is set to the day in question afterwards, which
        // may also mean going back.
        server.Clock.Now = new DateTime(2019, 12, 1, 12, 0, 0).AddDays(voteDay);
        await client.EnterGame();
        // These cheers put one actor in first place on the pages of later days.
        if (day > voteDay)
            await client.Get(Calls.CheerVote,
                new() { event_id = EventIds.Vote, chara_id = (int)Sys.CharaID.Wanda, cheer_point = 8_000 });
        // Day 35 at four in the morning still belongs to the old round and looks back on it. Day
        // 36 at noon already shows the new one.
        server.Clock.Now = new DateTime(2019, 12, 1, hour, 0, 0).AddDays(day);
        using var browser = new HttpClient { BaseAddress = server.Address };
        string text = await browser.GetStringAsync($"page/{page}.html?event_id={EventIds.Vote}");
        Assert.Contains(expectedText, text);
        // The absent text is one that belongs to another day, so a page that simply shows
        // everything would fail.
        Assert.DoesNotContain(absentText, text);
    }

    /// <summary>
    /// The type of capsule, how it is drawn (1 for one, 2 for many), the points before, how many capsules come out, and
    /// what they cost.
    /// </summary>
    [Theory]
    [InlineData(1, 1, 600, 1, 50)]
    [InlineData(1, 2, 600, 5, 250)]
    [InlineData(1, 2, 199, 3, 150)]
    [InlineData(1, 2, 99, 0, 0)]
    [InlineData(1, 1, 49, 0, 0)]
    [InlineData(3, 2, 5_000, 10, 700)]
    [InlineData(4, 1, 5_000, 0, 0)]
    public async Task Capsules_cost_what_they_say(int boxType, int drawType, int points, int capsuleCount, int cost)
    {
        // A capsule of box 1 costs 50. Drawing many stops at five for 600 points, gives three for
        // 199, and is refused for 99, which would pay for only one. Box 3 gives ten at 70 each.
        // Box 4 is refused despite 5,000 points, because it isn't open yet.
        await using var server = await TestServer.Start(profile: "middle");
        using var client = new TestClient(server.Address, account: "a");
        await client.EnterGame();
        server.ChangePlayer(visit => GetDuelRow(visit).remaining_event_point = points);
        var answer = await client.Ask(Calls.ScoutPebbpon,
            new() { event_id = EventIds.Duels, pebbpon_type = boxType, consume_type = drawType });
        Assert.Equal(capsuleCount > 0 ? enStatusCode.OK : enStatusCode.NotEnoughItem, (enStatusCode)answer.status_code);
        // A refused call may have no body, which counts as no capsules.
        Assert.Equal(capsuleCount, answer.body?.pebbpon?.item_event_info?.Length ?? 0);
        // In the refused cases the cost is 0, so the points must be untouched.
        server.ChangePlayer(visit => Assert.Equal(points - cost, GetDuelRow(visit).remaining_event_point));
    }

    /// <summary>
    /// Empties all six boxes in order and checks each draw, then draws once more from a box that
    /// was emptied before. That is possible only if the last box has filled the slots again.
    /// </summary>
    [Fact]
    public async Task Slots_are_filled_again_when_all_three_are_empty_and_cost_more_then()
    {
        await using var server = await TestServer.Start(profile: "middle");
        using var client = new TestClient(server.Address, account: "a");
        await client.EnterGame();
        const int boxCount = (int)Sys.PebbponType.BoxF; // three boxes, and the same three filled again
        // These are the two ways to draw that the theory above calls 1 and 2.
        const int payForOne = 1, payForMany = 2;
        HashSet<int> knownCards = [];
        server.ChangePlayer(visit =>
        {
            // So many points that a refusal within the loop can only mean an empty box.
            GetDuelRow(visit).remaining_event_point = 100_000;
            // Cards that the player has owned before the first draw, so that the flag for new
            // cards can be predicted.
            knownCards.UnionWith(visit.User.u_card_album!
                .Where(static row => row.get_type == (int)Sys.AlbumType.OwnCard).Select(static row => row.card_id));
        });
        for (int box = 1; box <= boxCount; box++)
        {
            int drawnCount = 0;
            int capsuleCount = 0;
            // The number of capsules in a box is the sum over its rows in the tables, so the test
            // follows the content if that changes.
            server.ChangePlayer(visit => capsuleCount = visit.World.Master.m_event_pebbpon_sheet!
                .Where(row => (row.event_id, row.pebbpon_type) == (EventIds.Duels, box))
                .Sum(static row => row.max_count));
            while (drawnCount < capsuleCount)
            {
                var answer = await client.Get(Calls.ScoutPebbpon,
                    new()
                    {
                        event_id = EventIds.Duels, pebbpon_type = box,
                        consume_type = capsuleCount - drawnCount > 1 ? payForMany : payForOne
                    });
                // A draw of many may bring fewer than usual near the end, so the capsules are
                // counted from the answer.
                drawnCount += answer.pebbpon!.item_event_info!.Length;
                // The flag must come with the draw that empties the box, neither sooner nor later.
                Assert.Equal(drawnCount == capsuleCount, answer.complete_flag == 1);
                foreach (var card in answer.pebbpon.item_event_info
                    .Where(static reward => reward.type == (int)ItemType.Card))
                    Assert.Equal(knownCards.Add(card.option_id!.Value), card.new_flag == 1);
            }
            bool isLastBox = box == boxCount;
            // An emptied box refuses further draws. The last one is left out, because the slots
            // are filled again when it is empty.
            if (!isLastBox)
                Assert.Equal((int)enStatusCode.NotEnoughItem,
                    (await client.Ask(Calls.ScoutPebbpon,
                        new() { event_id = EventIds.Duels, pebbpon_type = box, consume_type = payForOne }))
                    .status_code);
        }
        // Sixty points are just enough for one capsule here and leave 0, while one from box 1
        // costs 50.
        server.ChangePlayer(visit => GetDuelRow(visit).remaining_event_point = 60);
        const int refilledBox = (int)Sys.PebbponType.BoxD;
        await client.Get(Calls.ScoutPebbpon,
            new() { event_id = EventIds.Duels, pebbpon_type = refilledBox, consume_type = payForOne });
        server.ChangePlayer(visit => Assert.Equal(0, GetDuelRow(visit).remaining_event_point));
    }

    /// <summary>
    /// Returns the player's own row, so an assignment to it changes his state. First throws when
    /// there is none, so the profile must have a player who has taken part in the duels.
    /// </summary>
    static Comm.Core.Api.GenericObjects.User.UEventObject GetDuelRow(Quorel.Server.Visits.Visit visit) =>
        visit.User.u_event!.First(static row => row.event_id == EventIds.Duels);
}
