/*
 * Plays lessons against a test server and checks what the server answers and what it saves for the
 * player. A test starts the server with a named profile, makes a client call before its first
 * ChangePlayer, and then sets the player's state or moves the server's clock. The usual path is
 * LessonStart, one LessonStep for each turn, and LessonEnd, each call carrying the hash and the
 * lesson count that follow from the one before. When a turn shows a story, LessonAdvend closes it.
 * One test leaves the calls aside and takes its turns directly on the visit.
 */
using Comm.Api;
using Comm.Core.Api;
using Comm.Core.Api.GenericObjects.User;
using Quorel.Core;
using Quorel.Rules;
using Quorel.Server.Players;
using Quorel.Server.Visits;

namespace Quorel.Tests.Server;

public sealed class LessonTests
{
    /// <summary>What <c>lesson_count</c> must be when a lesson of ten turns ends.</summary>
    const int CountAfterTenTurns = 11;

    /// <summary>The numbers of all turns and of the end fit each other, as the client adds them up.</summary>
    [Theory]
    [InlineData(50)]
    [InlineData(95)]
    public async Task A_lesson_is_played_to_its_end(int steam)
    {
        const int learningBefore = 25, turnCount = 10, coinReward = 200, cardExpGain = 6, closenessGain = 3;
        await using var server = await TestServer.Start(profile: "fresh");
        using var client = new TestClient(server.Address, account: "a");
        // This snapshot is taken before the lesson, so its LP, player exp and card exp are the
        // base for the sums further down.
        var userBefore = (await client.Get(Calls.InfoBasic)).user!;
        server.ChangePlayer(visit =>
        {
            // The lesson starts from this steam: 50 leaves some way to go to the full 100, while
            // 95 is only 5 short of it.
            visit.Status.tension = steam;
            visit.GetOrAddLessonRow(program: 1, lesson: 1).learning = learningBefore;
        });

        var start = await client.Get(Calls.LessonStart, new() { program_id = 1, lesson_id = 1, use_deck_no = 1 });
        const int neededLp = 6, fullSteam = 100;
        // LP is paid at the start, not at the end, and the start's own answer must already show
        // the lower value.
        Assert.Equal(userBefore.u_status!.lp - neededLp, start.item_save_info!.u_status!.lp);
        var hash = start.hash;
        int learning = learningBefore;
        // Mirrors the server's count of strong turns still to come; zero means that steam can rise
        // again.
        int strongTurns = 0;
        var exp = userBefore.u_status.player_exp;
        var stories = new List<int>();
        for (int turn = 1; turn <= turnCount; turn++)
        {
            // A step with a wrong hash must be refused without using up the turn, since the right
            // hash is then sent with the same lesson_count and has to succeed.
            Assert.Equal((int)enStatusCode.Conflict,
                (await client.Ask(Calls.LessonStep,
                    new() { program_id = 1, lesson_id = 1, hash = "other", lesson_count = turn })).status_code);
            var step = await client.Get(Calls.LessonStep,
                new() { program_id = 1, lesson_id = 1, hash = hash, lesson_count = turn });
            // The hash goes from each answer into the next request, so leaving this out would
            // break the chain at the next turn.
            hash = step.hash;
            // Position 0 is the partner; the cards of the unit count from 1.
            bool isPartnersTurn = step.position_no == 0;
            // Learning rises on the partner's turns alone. On other turns the sum stays as it is,
            // and the next check demands that the server's does too.
            if (isPartnersTurn) learning += step.add_point + step.add_point_actorshigh;
            Assert.Equal(learning, step.learning);
            // The assignment inside the check keeps the running total, so this line must run on
            // every turn, even if the check itself is changed.
            Assert.Equal(exp += step.add_player_exp + step.add_player_exp_actorshigh, step.player_exp);
            // The test adds up the reported gain and looks for exactly 100, so add_tension has to
            // be the gain that really counted: from 95 it may be 5 at most.
            steam += step.add_tension;
            if (strongTurns > 0)
            {
                // Strong turns add no steam. After the turn that fills it, the next five must
                // report 4, 3, 2, 1 and 0 remaining.
                strongTurns--;
                Assert.Equal((strongTurns, 0), (step.remaining_actorshigh, step.add_tension));
            }
            else if (steam == fullSteam)
            {
                // The turn that fills the steam only announces the five strong turns and is not
                // one of them.
                strongTurns = 5;
                Assert.Equal((1, strongTurns), (step.actorshigh_flag, step.remaining_actorshigh));
            }
            // Steam stays at 100 through the strong turns and falls to 0 in the answer to the last
            // one. This must come after the countdown above and before the comparison below.
            if (strongTurns == 0 && steam == fullSteam) steam = 0;
            Assert.Equal(steam, step.tension);
            if (step.lesson_adv_flag == 0) continue;

            stories.Add(step.lesson_adv_event_info!.lesson_episode_id);
            Assert.Equal(1, step.lesson_learning!.item_event_info![0].num);
            // Until the story is closed, a resumed lesson must show it again, so that a player who
            // left in the middle does not miss it.
            var openLesson = await client.Get(Calls.LessonResume, new() { program_id = 1, lesson_id = 1 });
            Assert.Equal(1, openLesson.lesson_adv_flag);
            // Closing the story under another play's number is refused, and the right call after
            // it must still find the story open.
            Assert.Equal((int)enStatusCode.BadRequest,
                (await client.Ask(Calls.LessonAdvend,
                    new() { program_id = 2, lesson_id = 1, lesson_episode_id = stories[^1] })).status_code);
            await client.Get(Calls.LessonAdvend,
                new() { program_id = 1, lesson_id = 1, lesson_episode_id = stories[^1] });
            var resumedLesson = await client.Get(Calls.LessonResume, new() { program_id = 1, lesson_id = 1 });
            // The turn that showed the story counts as done: if it came on turn 3, the lesson goes
            // on with 4.
            Assert.Equal(turn + 1, resumedLesson.next_lesson_count);
            Assert.Equal(0, resumedLesson.lesson_adv_flag);
            Assert.Equal(learning, resumedLesson.learning);
            // A resumed client knows only this hash, so the next step or the end must accept it.
            hash = resumedLesson.hash;
        }
        // One story in the whole lesson, and it is the first.
        Assert.Equal([1], stories);

        // The check takes the first five cards of the list to be the ones that play in deck 1.
        var unit = userBefore.u_card![..5];
        // Read after the last turn and before the end, so the gain of 3 checked below is what the
        // end alone brings.
        var closeness = (await client.Get(Calls.CardIntimacy)).item_save_info!.u_card_intimacy!;
        int coins = 0;
        // Only reads the coins. It has to happen right before the end, or coins from the turns
        // would be mixed up with the reward.
        server.ChangePlayer(visit => coins = visit.Status.coin);
        // The count sent at the end is one past the last turn, here 11.
        var end = await client.Get(Calls.LessonEnd,
            new() { program_id = 1, lesson_id = 1, hash = hash, lesson_count = turnCount + 1 });
        var savedData = end.item_save_info!;
        // The first success in a lesson brings coins, and the list of finds holds them all.
        var foundCoins = end.lesson_clear!.item_event_info!
            .Single(static foundReward => foundReward.type == (int)ItemType.Coin);
        Assert.Equal(coinReward, foundCoins.num);
        Assert.Equal(coins + coinReward, savedData.u_status!.coin);
        foreach (var card in unit)
            Assert.Equal(card.card_exp + cardExpGain,
                savedData.u_card!.First(savedCard => savedCard.card_no == card.card_no).card_exp);
        // Closeness is kept by bloom group and not by card number, so rows are matched on
        // bloom_group_id.
        Assert.All(savedData.u_card_intimacy!.Take(5),
            savedRow => Assert.Equal(
                closeness.First(row => row.bloom_group_id == savedRow.bloom_group_id).intimacy + closenessGain,
                savedRow.intimacy));
        var lessonRow = savedData.u_program_lesson!.Single(static row => row is { program_id: 1, lesson_id: 1 });
        Assert.Equal((1, 1u), (lessonRow.lesson_clear_flag, lessonRow.clear_count));
        Assert.Equal((1, 1, 1),
            (lessonRow.mission1_clear_flag, lessonRow.mission2_clear_flag, lessonRow.mission3_clear_flag));
        // Each mission pays, and all three together once more.
        Assert.Equal(3 * LessonRules.MissionPearls, end.lesson_mission_achievement!.item_event_info!.Single().num);
        Assert.Equal(LessonRules.AllMissionsPearls, end.lesson_mission_all_achievement!.item_event_info!.Single().num);
        // The end must also clear the open lesson, or the client would be offered a finished one
        // to continue.
        Assert.Null(savedData.u_continue!.continue_main!.lesson_id);
        Assert.Contains(savedData.u_task_daily!, task => task is { task_daily_id: 1, clear_flag: 1 });
        Assert.Equal(1, savedData.u_program_performance!.Single().showing_flag);

        // A finished lesson can be done by a quick run.
        var sweep = await client.Get(Calls.LessonSweep, new() { program_id = 1, lesson_id = 1, use_deck_no = 1 });
        // A quick run gives the first card the same 6 exp as the played lesson, counted from what
        // the end has saved.
        Assert.Equal(savedData.u_card![0].card_exp + cardExpGain, sweep.item_save_info!.u_card![0].card_exp);
        // Lesson 2 has not been played in this test, so a quick run of it is refused as closed.
        Assert.Equal((int)enStatusCode.Closed,
            (await client.Ask(Calls.LessonSweep,
                new() { program_id = 1, lesson_id = 2, use_deck_no = 1 })).status_code);
    }

    [Fact]
    public async Task A_quick_run_at_the_top_rank_tells_of_its_pearls()
    {
        await using var server = await TestServer.Start(profile: "full");
        using var client = new TestClient(server.Address, account: "a");
        await client.EnterGame();
        server.ChangePlayer(static visit =>
        {
            var ranks = visit.World.Master.m_player_rank!;
            // Past the last rank, pearls come after one more step as long as the last one in the
            // table. If the last two rows stood at 900 and 1000, that would be 1100.
            long expToFirstPearls = ranks[^1].exp + (ranks[^1].exp - ranks[^2].exp);
            // One point short of the mark, so whatever exp the quick run brings carries the player
            // over it.
            visit.Status.player_exp = expToFirstPearls - 1;
        });
        var sweep = await client.Get(Calls.LessonSweep, new() { program_id = 1, lesson_id = 1, use_deck_no = 1 });
        var pearls = sweep.lesson_clear!.item_event_info!
            .Single(static reward => reward.type == (int)ItemType.FreeDiamond);
        Assert.Equal(10, pearls.num);
    }

    /// <summary>
    /// Of the five cards that play on the first day, the event favours the first, the second and the last.
    /// </summary>
    [Fact]
    public async Task Small_Talk_pays_for_those_whom_it_favours()
    {
        await using var server = await TestServer.Start(profile: "fresh");
        using var client = new TestClient(server.Address, account: "a");
        // The clock moves before the first call, so the whole lesson is played on the day for
        // which the favoured cards are known.
        server.Clock.Now += TimeSpan.FromDays(6);
        long exp = (await client.Get(Calls.InfoBasic)).user!.u_status!.player_exp;
        string? hash = (await client.Get(Calls.LessonStart,
            new() { program_id = 1, lesson_id = 1, use_deck_no = 1 })).hash;
        for (int turn = 1; turn <= 10; turn++)
        {
            var step = await client.Get(Calls.LessonStep,
                new() { program_id = 1, lesson_id = 1, hash = hash, lesson_count = turn });
            hash = step.hash;
            bool isFavouredCardsTurn = step.position_no is 1 or 2 or 5;
            // The boost may be null, and null > 0 is false, so a turn without a favoured card
            // passes whether the field is missing or 0.
            Assert.Equal(isFavouredCardsTurn, step.add_player_exp_boost_card > 0);
            // The boost comes on top of the two usual gains and is part of the player's total;
            // null counts as nothing.
            Assert.Equal(exp += step.add_player_exp + step.add_player_exp_actorshigh
                + (step.add_player_exp_boost_card ?? 0), step.player_exp);
        }
        var end = await client.Get(Calls.LessonEnd,
            new() { program_id = 1, lesson_id = 1, hash = hash, lesson_count = CountAfterTenTurns });
        Assert.Equal(15, end.boost_event_player_exp);
    }

    /// <summary>The first cast is of the partner's troupe; the second has one genre and three troupes.</summary>
    [Fact]
    public async Task One_troupe_learns_more_and_one_genre_finds_more()
    {
        await using var server = await TestServer.Start(profile: "fresh");
        using var client = new TestClient(server.Address, account: "a");
        await client.EnterGame();
        server.ChangePlayer(static visit =>
        {
            int[] springCards = [1, 19, 37, 55, 73], actionCards = [91, 145, 217, 235, 325];
            var firstLesson = PlayLesson(Sys.Tutorial_lesson_id, springCards);
            // Four values also mean that this lesson has four turns. They add up to 88, so the
            // steam does not fill and no strong turn disturbs the numbers.
            Assert.Equal([22, 22, 22, 22], firstLesson.Select(static turn => turn.AddedSteam));
            var (troupeResult, genreResult) = (PlayHundredLessons(springCards), PlayHundredLessons(actionCards));
            Assert.True(troupeResult.Exp > genreResult.Exp, $"{troupeResult} {genreResult}");
            Assert.True(troupeResult.Finds < genreResult.Finds, $"{troupeResult} {genreResult}");

            (int Exp, int Finds) PlayHundredLessons(int[] cards)
            {
                // A hundred lessons even out the chance in single turns. ToList matters because
                // the turns are read twice below, and without it the lessons would be played anew
                // for the second sum.
                var turns = Enumerable.Range(0, 100).SelectMany(_ => PlayLesson(id: 1, cards)).ToList();
                return (turns.Sum(static turn => turn.ExtraExp),
                    turns.Count(static turn => turn.FoundItem || turn.FoundCard));
            }

            List<Visit.Turn> PlayLesson(int id, int[] cards)
            {
                var lesson =
                    visit.World.Master.m_program_lesson!.First(row => (row.program_id, row.lesson_id) == (1, id));
                // A new note for each lesson, shared by all its turns, so that nothing carries
                // over from one lesson to the next.
                var lessonState = new LessonNote();
                UCardObject[] cast = [.. cards.Select(static card => new UCardObject { card_id = card })];
                return [.. Enumerable.Range(0, lesson.max_lesson_count)
                    .Select(_ => visit.TakeTurn(lesson, lessonState, cast, partnerComes: true))];
            }
        });
    }

    [Theory]
    [InlineData(EventIds.IceCream, 0)]
    [InlineData(EventIds.LongLamp, 14)]
    [InlineData(EventIds.Duels, 0)]
    [InlineData(EventIds.Vote, 8)]
    [InlineData(EventIds.Camp, 15)]
    [InlineData(EventIds.Outing, 22)]
    [InlineData(EventIds.DeckchairEncore, 10)]
    public async Task An_event_has_news_for_one_of_its_lessons(int program, int days)
    {
        await using var server = await TestServer.Start(profile: "stage");
        using var client = new TestClient(server.Address, account: "a");
        server.Clock.Now += TimeSpan.FromDays(days);
        // A revival has to be chosen by the player before its lessons can be played.
        if (program == EventIds.DeckchairEncore)
            await client.Get(Calls.RevivalSelect, new() { event_revival_id = 1, event_id = program });
        await client.Get(Calls.InfoEvent);

        var newsIds = new List<int>();
        // The second lesson is there to show that the news does not come again.
        for (int times = 0; times < 2; times++)
        {
            // Filled up before each start, so that the second lesson cannot fail for want of LP.
            server.ChangePlayer(static visit => visit.Status.lp = 50);
            string? hash = (await client.Get(Calls.LessonStart,
                new() { program_id = program, lesson_id = 1, use_deck_no = 1 })).hash;
            for (int turn = 1; turn <= 10; turn++)
            {
                var step = await client.Get(Calls.LessonStep,
                    new() { program_id = program, lesson_id = 1, hash = hash, lesson_count = turn });
                hash = step.hash;
                if (step.special_lesson_adv_flag == 0) continue;

                newsIds.Add(step.special_lesson_adv_event_info!.lesson_episode_id);
                var openLesson = await client.Get(Calls.LessonResume, new() { program_id = program, lesson_id = 1 });
                Assert.Equal(1, openLesson.special_lesson_adv_flag);
                Assert.Equal(newsIds[^1], openLesson.special_lesson_adv_event_info!.lesson_episode_id);
                await client.Get(Calls.LessonAdvend,
                    new() { program_id = program, lesson_id = 1, lesson_episode_id = newsIds[^1] });
                // The hash of this answer is not used: the one from the step must still hold after
                // the story is closed and the lesson resumed.
                openLesson = await client.Get(Calls.LessonResume, new() { program_id = program, lesson_id = 1 });
                Assert.Equal(0, openLesson.special_lesson_adv_flag);
            }
            await client.Get(Calls.LessonEnd,
                new() { program_id = program, lesson_id = 1, hash = hash, lesson_count = CountAfterTenTurns });
        }
        // Two whole lessons together bring story 20 exactly once.
        Assert.Equal([20], newsIds);
    }

    [Theory]
    [InlineData(1, true)]
    [InlineData(EventIds.Duels, false)]
    public async Task An_open_lesson_waits_as_long_as_its_play_is_on(int program, bool isKept)
    {
        await using var server = await TestServer.Start(profile: "stage");
        using var client = new TestClient(server.Address, account: "a");
        await client.EnterGame();
        // Writes the open lesson straight into the player's data, so no LessonStart is needed and
        // only the clean-up by date is tested.
        server.ChangePlayer(visit => visit.User.u_continue = new()
        {
            continue_main = new() { program_id = program, lesson_id = 1, use_deck_no = 1 }
        });
        Assert.Equal(program, (await client.Get(Calls.InfoBasic)).user!.u_continue!.continue_main!.program_id);
        server.Clock.Now += TimeSpan.FromDays(25);
        // After 25 days the lesson of play 1 is still offered, while that of the event is gone and
        // its program_id is null.
        Assert.Equal(isKept ? program : null,
            (await client.Get(Calls.InfoBasic)).user!.u_continue!.continue_main!.program_id);
    }

    /// <summary>
    /// Each case names the lesson's play and the story that the lesson has just shown. It ends early because the player
    /// gives up, or else because the event of the play ends.
    /// </summary>
    [Theory]
    [InlineData(1, 1, true)]
    [InlineData(EventIds.IceCream, 20, true)]
    [InlineData(EventIds.IceCream, 20, false)]
    public async Task What_a_lesson_has_brought_stays_when_it_ends_early(int program, int story, bool givesUp)
    {
        await using var server = await TestServer.Start(profile: "stage");
        using var client = new TestClient(server.Address, account: "a");
        await client.EnterGame();
        server.ChangePlayer(visit =>
        {
            visit.GetOrAddLessonRow(program, lesson: 1).learning = 29;
            visit.Status.lp = 50;
            // Emptied so that the story found at the end can only have come from this lesson.
            visit.User.u_story_program_lesson_episode = [];
        });
        string? hash = (await client.Get(Calls.LessonStart,
            new() { program_id = program, lesson_id = 1, use_deck_no = 1 })).hash;
        // Stops at the turn that shows the story. LessonAdvend is not called, so the lesson is
        // left with its story still open.
        for (int turn = 1, storyFlag = 0; storyFlag == 0; turn++)
        {
            var step = await client.Get(Calls.LessonStep,
                new() { program_id = program, lesson_id = 1, hash = hash, lesson_count = turn });
            hash = step.hash;
            storyFlag = story == 1 ? step.lesson_adv_flag : step.special_lesson_adv_flag;
        }
        const int foundThing = 38;
        int findCount = 0;
        server.ChangePlayer(visit =>
        {
            // Puts a find of three pieces into the running lesson's notes, so the result does not
            // hang on what chance brings.
            Rows.Add(ref visit.Player.Notes.lesson!.finds,
                new() { type = (int)ItemType.OthersItem, num = 3, option_id = foundThing });
            // With an empty box, whatever is counted there later was sent after this point.
            visit.User.u_box = [];
        });
        if (givesUp) await client.Get(Calls.LessonDestruction);
        else server.Clock.Now += TimeSpan.FromDays(20);
        // Entering again comes before the checks, so that a lesson whose event has ended meanwhile
        // is settled by then.
        await client.EnterGame();
        server.ChangePlayer(visit =>
        {
            Assert.Null(visit.User.u_continue!.continue_main!.program_id);
            // The story stays with the player in both cases, though it was never closed.
            Assert.Contains(visit.User.u_story_program_lesson_episode!, row => (row.program_id,
                row.lesson_id, row.lesson_episode_id) == (program, 1, story));
            findCount = visit.User.u_box!.Where(static present => present.option_id == foundThing)
                .Sum(static present => present.num);
        });
        // A player who gives up loses what he found in the lesson, as the client has told him.
        Assert.Equal(givesUp ? 0 : 3, findCount);
    }

    [Fact]
    public async Task Whoever_lacks_a_story_that_is_long_due_gets_it_with_the_next_lesson()
    {
        await using var server = await TestServer.Start(profile: "stage");
        using var client = new TestClient(server.Address, account: "a");
        await client.EnterGame();
        server.ChangePlayer(visit =>
        {
            // Learning of 60 lies beyond the first two stories, while the list below says that the
            // player has neither.
            visit.GetOrAddLessonRow(program: 1, lesson: 1).learning = 60;
            visit.Status.lp = 50;
            visit.User.u_story_program_lesson_episode = [];
        });
        await client.Get(Calls.LessonStart, new() { program_id = 1, lesson_id = 1, use_deck_no = 1 });
        // The start alone must add both missing stories, in order; no turn is played.
        server.ChangePlayer(visit => Assert.Equal([1, 2],
            visit.User.u_story_program_lesson_episode!.Select(static row => row.lesson_episode_id)));
    }

    [Fact]
    public async Task A_lesson_needs_its_LP_an_open_act_and_a_full_unit()
    {
        await using var server = await TestServer.Start(profile: "fresh");
        using var client = new TestClient(server.Address, account: "a");
        await client.EnterGame();
        // Uses Ask, since the status code of a refused start is what the test needs.
        async Task<int> Start(int program, int lesson, int deck) =>
            (await client.Ask(Calls.LessonStart,
                new() { program_id = program, lesson_id = lesson, use_deck_no = deck })).status_code;
        Assert.Equal((int)enStatusCode.Closed, await Start(program: 2, lesson: 1, deck: 1));
        Assert.Equal((int)enStatusCode.BadRequest, await Start(program: 1, lesson: 1, deck: 2));
        // One less than the 6 LP that this lesson costs.
        server.ChangePlayer(visit => visit.Status.lp = 5);
        Assert.Equal((int)enStatusCode.NotEnough, await Start(program: 1, lesson: 1, deck: 1));
        // Three minutes are enough to bring back the missing LP, and the same start then succeeds,
        // so the refusals before it have left nothing in its way.
        server.Clock.Now += TimeSpan.FromMinutes(3);
        Assert.Equal((int)enStatusCode.OK, await Start(program: 1, lesson: 1, deck: 1));
    }
}
