/*
 * Tests what a player meets from day to day: missions, presents, stamps, stories, titles, names,
 * ranks and friends. A test usually starts a server with a prepared or a newly registered player,
 * signs in through TestClient, and then mixes the client's calls with direct changes in
 * server.ChangePlayer. Time passes when a test moves server.Clock, and mostly a new EnterGame
 * follows, because the changes of a new day come with the sign-in. Assertions look at the answers
 * and at the player's state on the server. The test of the mission tables needs no server and
 * reads the content directly.
 */
using System.Text;
using Comm.Api;
using Comm.Core.Api;
using Quorel.Content.Tool;
using Quorel.Content.World;
using Quorel.Core;
using Quorel.Messages;
using Quorel.Rules;
using Quorel.Server.Storage;
using Quorel.Server.Visits;
using LimitedGift = Comm.Core.Api.Mypage.Mypage.Response.MLoginbonusLimited.MLoginbonusLimitedObject;

namespace Quorel.Tests.Server;

public sealed class DailyLifeTests
{
    /// <summary>
    /// Follows one reward all the way: the deed completes the mission, fetching the mission lays
    /// its rewards among the presents, and fetching the presents pays them out. Later parts of the
    /// test build on the coin present that stays behind in the first part.
    /// </summary>
    [Fact]
    public async Task A_mission_pays_into_the_presents_and_they_into_the_purse()
    {
        await using var server = await TestServer.Start(profile: "fresh");
        using var client = new TestClient(server.Address, account: "a");
        await client.EnterGame();
        Assert.Empty((await client.Get(Calls.TaskDaily, new() { task_daily_id_list = [1] }))
            .task_daily_achievement!.item_event_info!);
        // Completes daily mission 1 without playing a lesson. The same request brought nothing
        // just before and brings nothing again after the one time it pays.
        server.ChangePlayer(visit => visit.CountDeed(Deed.Lessons));
        var missionAnswer = await client.Get(Calls.TaskDaily, new() { task_daily_id_list = [1] });
        Assert.Equal(2, missionAnswer.task_daily_achievement!.item_event_info!.Length);
        Assert.Empty((await client.Get(Calls.TaskDaily, new() { task_daily_id_list = [1] }))
            .task_daily_achievement!.item_event_info!);

        var box = (await client.Get(Calls.BoxList)).u_box!;
        Assert.Equal([ItemType.ConsumeItem, ItemType.Coin], box.Select(present => (ItemType)present.type));
        Assert.Equal("A day's list. Neatly ticked.", box[1].message);
        server.ChangePlayer(visit =>
        {
            // The same kind of present now gets another text than the present above, so the
            // wording changes from one to the next. That is why the later count looks only at how
            // the text begins.
            Assert.Equal("A day's list. That was quick.", visit.PresentText("mission_daily"));
            Assert.Equal("For place 7. A good view.", visit.PresentText("event_place", 7));
        });
        // Leaves too little room in the purse for the coin present. The other present is received,
        // while the coins come back in failure_list and remain the one present in the box.
        server.ChangePlayer(visit => visit.Status.coin = 999_999_900);
        var presentAnswer = await client.Get(Calls.BoxGet,
            new() { box_no_list = [.. box.Select(present => present.box_no)] });
        Assert.Equal(box[0].box_no, presentAnswer.get_list!.Single().box_no);
        Assert.Equal(box[1].box_no, presentAnswer.failure_list!.Single().box_no);
        Assert.Equal(1, presentAnswer.item_save_info!.u_mypage_announce!.box_count);
        // The history has only the present that was received, not the one that failed.
        Assert.Single((await client.Get(Calls.BoxHistory)).u_box_history!);

        // A mission's reward that isn't fetched in time comes into the presents by itself.
        server.Clock.Now += TimeSpan.FromDays(1);
        await client.EnterGame();
        server.ChangePlayer(visit => visit.CountDeed(Deed.Lessons));
        server.Clock.Now += TimeSpan.FromDays(1);
        await client.EnterGame();
        server.ChangePlayer(visit => Assert.Null(visit.Announcements.last_get_task_daily_id));
        var laterBox = (await client.Get(Calls.BoxList)).u_box!;
        // Three are the coin present left from the first day and the two rewards of the mission
        // that was completed on the second day and not fetched.
        Assert.Equal(3, laterBox.Count(static present => present.message!.StartsWith("A day's list")));

        // Presents wait for a month, and a few days longer for a player who was away. What became a present only
        // because the player had no room for it stays for ever.
        server.ChangePlayer(static visit =>
            visit.Give([new() { type = (int)ItemType.Coin, num = 1000 }], "Too many for one purse."));
        // The alert is still off while the presents are only two days old. The 1000 coins just
        // given don't fit into the purse and so have become a present too.
        Assert.Equal(0, (await client.Get(Calls.MypageMypage)).box_alert_flag);
        // The first coin present is two days old here. The steps bring it to 30.5, 31.5, 32.5 and
        // 33.6 days. It is still there at 32.5 with the alert on, and at 33.6 it stands in
        // expired_list and the alert is off.
        foreach (var (daysAway, isGone) in new[] { (28.5, false), (1, false), (1, false), (1.1, true) })
        {
            server.Clock.Now += TimeSpan.FromDays(daysAway);
            await client.EnterGame();
            Assert.Equal(isGone ? 0 : 1, (await client.Get(Calls.MypageMypage)).box_alert_flag);
            Assert.Equal(isGone,
                (await client.Get(Calls.BoxList)).expired_list!.Any(present => present.box_no == box[1].box_no));
        }
        Assert.Contains((await client.Get(Calls.BoxList)).u_box!, static present => present.limit_date == null);
    }

    /// <summary>A call that has paid once pays nothing when the client makes it again.</summary>
    [Theory]
    [InlineData("api/task/daily", """{"task_daily_id_list":[1,2,3,4]}""")]
    [InlineData("api/task/weekly", """{"task_weekly_id_list":[1,2,3,4]}""")]
    [InlineData("api/task/limited", """{"task_limited_id_list":[1,2,3,4,5]}""")]
    [InlineData("api/task/rookie", "{}")]
    [InlineData("api/title/reward", """{"title_id":1}""")]
    [InlineData("api/transfer/snschange", "{}")]
    [InlineData("api/card/sell", """{"sell_card_list":[8]}""")]
    [InlineData("api/card/sell", """{"sell_card_storage_list":[9]}""")]
    [InlineData("api/story/main", """{"act_id":1,"episode_id":1}""")]
    [InlineData("api/story/event", """{"event_story_id":102,"event_story_episode_id":1}""")]
    [InlineData("api/story/backstage", """{"backstage_id":1,"backstage_episode_id":1}""")]
    [InlineData("api/story/crossbackstage", """{"cross_backstage_id":1}""")]
    [InlineData("api/story/campbackstage", """{"camp_backstage_id":1}""")]
    public async Task What_pays_once_pays_once(string call, string request)
    {
        await using var server = await TestServer.Start(profile: "fresh");
        using var client = new TestClient(server.Address, account: "a");
        await client.EnterGame();
        // Puts card 9 into storage, where the case with sell_card_storage_list looks for it. Card
        // 8 stays among the ordinary cards for the other sale.
        await client.Get(Calls.CardstorageMove, new() { move_type = 1, move_card_list = [9] });
        server.ChangePlayer(static visit =>
        {
            // Counting each deed 100 times completes the missions that the cases fetch.
            // AccountLinked is left out, so that deed is still undone when a case makes its call.
            foreach (var deed in Enum.GetValues<Deed>().Where(static deed => deed != Deed.AccountLinked))
                visit.CountDeed(deed, times: 100, program: EventIds.IceCream);
            // The player has a story of each kind that he hasn't read yet.
            var user = visit.User;
            user.u_story_episode = [new() { act_id = 1, episode_id = 1 }];
            user.u_story_event_episode = [new() { event_story_id = 102, event_story_episode_id = 1 }];
            user.u_story_backstage_episode = [new() { backstage_id = 1, backstage_episode_id = 1 }];
            user.u_story_cross_backstage = [new() { cross_backstage_id = 1 }];
            user.u_story_camp_backstage = [new() { camp_backstage_id = 1 }];
        });
        // The first call must raise the sum, or the case would prove nothing. The second must
        // leave it as it is.
        int countBefore = CountBelongings();
        int countAfterOne = await MakeCall();
        int countAfterTwo = await MakeCall();
        Assert.True(countAfterOne > countBefore);
        Assert.Equal(countAfterOne, countAfterTwo);

        async Task<int> MakeCall()
        {
            // The answer is ignored, because the second call may be refused or may succeed with
            // nothing in it. Only the belongings decide.
            await client.Send(call, Wire.FromJson(Encoding.UTF8.GetBytes(request)));
            return CountBelongings();
        }

        // Adds up pearls, coins, presents and cards into one number, which is enough to see
        // whether anything came in. A present counts as 1 whatever is in it, so a reward of 500
        // coins adds 500 in the purse but 1 in the box. Cards in storage aren't counted, so
        // selling one shows only what it brings.
        int CountBelongings()
        {
            int count = 0;
            server.ChangePlayer(visit =>
            {
                // Material cards lie in piles, so the sizes of the piles are added and not their
                // number. A player without any may have null here.
                int cardCount = visit.User.u_card!.Length
                    + (visit.User.u_card_material ?? []).Sum(static pile => pile.num);
                count = visit.PearlCount + visit.Status.coin + (visit.User.u_box?.Length ?? 0) + cardCount;
            });
            return count;
        }
    }

    /// <summary>What a deed is called in missions, and where it is done.</summary>
    static readonly Dictionary<Deed, (string Words, ulong[] Places)> s_deeds = new()
    {
        [Deed.Lessons] = ("lessons?", [AppScreen.ScreenId_Acting_Main, AppScreen.ScreenId_Acting_Event]),
        [Deed.Shows] = ("shows?|outings", [AppScreen.ScreenId_Acting_Main, AppScreen.ScreenId_Acting_Event]),
        [Deed.Shifts] = ("shifts?", [AppScreen.ScreenId_Arbeit_Top]),
        [Deed.Days] = ("Drop in", []),
        [Deed.Flowers] = ("flowers", [AppScreen.ScreenId_Mypage_Friend_List]),
        [Deed.FriendsAsked] = ("ask for a friend", [AppScreen.ScreenId_Mypage_Friend_Search]),
        [Deed.FriendDraws] = ("posies", [AppScreen.ScreenId_Scout_Friend]),
        [Deed.Rank] = ("rank", [AppScreen.ScreenId_Acting_Main]),
        [Deed.Episodes] = ("episodes", [AppScreen.ScreenId_Story_Main_Top]),
        [Deed.CardLevel] = ("raise a card", [AppScreen.ScreenId_Member_Practice]),
        [Deed.PlaysWatched] = ("watch", [AppScreen.ScreenId_Acting_Main]),
        [Deed.TransferCode] = ("transfer code", [AppScreen.ScreenId_Menu_Migration_Code]),
    };

    /// <summary>
    /// Compares three things for each mission: the deed that the server counts for its type, the
    /// words that the player reads, and the screen that its link opens. A mission with a deed that
    /// s_deeds lacks fails with a missing key, so a new deed needs an entry there.
    /// </summary>
    [Fact]
    public void Each_mission_counts_what_it_asks_for_and_leads_there()
    {
        var master = new WorldSource(ProjectFolder.Content).Master;
        var texts = new WorldTexts(ProjectFolder.Content);
        // Stands for a mission that isn't bound to one play. Only the limited missions bring an
        // option_id, and for the others this 0 switches off the last check below.
        const int anyPlay = 0;
        Check(MissionList.Daily, master.m_task_daily!
            .Select(static row => (row.task_type, row.task_explanation_id, row.transition_link, anyPlay)));
        Check(MissionList.Weekly, master.m_task_weekly!
            .Select(static row => (row.task_type, row.task_explanation_id, row.transition_link, anyPlay)));
        Check(MissionList.Limited, master.m_task_limited!
            .Select(static row => (row.task_type, row.task_explanation_id, row.transition_link, row.option_id)));
        Check(MissionList.Newcomer, master.m_task_rookie!.Select(static row =>
            (row.task_rookie_type, (int?)row.task_rookie_explanation_id, row.transition_link, Play: anyPlay)));

        // Leaves out the mission that asks for the whole list, since it has no deed of its own.
        void Check(MissionList list, IEnumerable<(int Type, int? Text, long? Link, int Play)> missions)
        {
            foreach (var (type, text, link, play)
                in missions.Where(mission => mission.Type != list.WholeListMissionType))
            {
                // Mission types count from 1 and the list of deeds from 0, so type 1 is the deed
                // at index 0. A type without a deed throws here.
                var (wordsOfDeed, screensOfDeed) = s_deeds[list.Deeds[type - 1]!.Value];
                // The words are a regular expression, so "lessons?" fits both one lesson and
                // several. Newcomer missions have their texts in D_RookieText, which is searched
                // only when D_Challenge has no such text.
                Assert.Matches(wordsOfDeed, texts.Find("D_Challenge", text) ?? texts.Find("D_RookieText", text));
                // A mission may do without a link. If it has one, the screen must be among those
                // of its deed, so a deed with no places, such as Days, allows no link at all.
                if (link is { } linkedScreen) Assert.Contains((ulong)linkedScreen, screensOfDeed);
                // A mission for one particular play must lead to the event screen. Here a missing
                // link fails too.
                if (play > 0) Assert.Equal((long)AppScreen.ScreenId_Acting_Event, link);
            }
        }
    }

    /// <summary>A player comes every day for a fortnight, which begins on a Sunday.</summary>
    [Fact]
    public async Task Each_day_has_its_stamp_and_its_missions_and_each_week_its_own()
    {
        await using var server = await TestServer.Start(profile: "fresh");
        using var client = new TestClient(server.Address, account: "a");
        // Each text gets a digit a day.
        string stampDigits = "", dailyMissionDigits = "", weeklyMissionDigits = "";
        // The loop's own step moves the clock, so a day has passed after the last round as well.
        // There are 15 rounds, which shows the first day after the fortnight too.
        for (int day = 0; day < 15; day++, server.Clock.Now += TimeSpan.FromDays(1))
        {
            await client.EnterGame();
            // Must be taken before the call for the home page, because that call hands out the
            // gift of the stamp.
            var belongingsBefore = Belongings.Of(server);
            var home = await client.Get(Calls.MypageMypage);
            // Only one of the two stamp cards has a count on any day. The other is null, adds no
            // digit here and matches no row below, so that Single finds exactly one gift.
            stampDigits += $"{home.u_loginbonus_rookie!.login_count}{home.u_loginbonus!.login_count}";
            // The player has received the gift that the page shows below today's stamp.
            var gift = home.m_loginbonus_rookie!.Where(row => row.login_normal_count
                == home.u_loginbonus_rookie.login_count).Select(static row => (row.type, row.num, row.option_id))
                .Concat(home.m_loginbonus!.Where(row => row.login_normal_count == home.u_loginbonus.login_count)
                    .Select(static row => (row.type, row.num, row.option_id))).Single();
            Assert.Equal(gift.num, Belongings.Of(server).GainSince(gift.type, gift.option_id, belongingsBefore));
            server.ChangePlayer(visit =>
            {
                // Reads the daily missions before today's lesson is counted. The digit stays 0
                // only if yesterday's lesson has been cleared away.
                dailyMissionDigits += visit.User.u_task_daily!.Sum(static row => row.clear_count);
                visit.CountDeed(Deed.Lessons);
                const int fiveLessonsMission = 2;
                // Reads the weekly mission after today's lesson. It asks for five lessons, so the
                // count stops at 5 for the rest of the week.
                weeklyMissionDigits += visit.User.u_task_weekly!
                    .Single(static row => row.task_weekly_id == fiveLessonsMission).clear_count;
            });
        }
        // Seven stamps of the first card, seven of the second, and then the second begins again at
        // 1.
        Assert.Equal("123456712345671", stampDigits);
        Assert.Equal("000000000000000", dailyMissionDigits);
        // The first 1 is the Sunday. Then come two weeks from Monday to Sunday, each as 1234555,
        // so the count starts anew on Monday.
        Assert.Equal("112345551234555", weeklyMissionDigits);

        // Each list has a mission that asks for all others. It is done as soon as they are.
        server.ChangePlayer(static visit =>
        {
            foreach (var deed in Enum.GetValues<Deed>()) visit.CountDeed(deed, times: 100);
            Assert.All(visit.User.u_task_daily!, static row => Assert.Equal(1, row.clear_flag));
        });
    }

    /// <summary>
    /// The lengths of absence go from a single day to more than a year. What the home page lists as
    /// gifts must add up to what the player really gained, and what it doesn't list must lie among
    /// the presents.
    /// </summary>
    [Theory]
    [InlineData(1), InlineData(17), InlineData(50), InlineData(400)]
    public async Task Whatever_comes_with_the_greeting_stands_there_or_on_a_present(int daysAway)
    {
        await using var server = await TestServer.Start(profile: "middle");
        using var client = new TestClient(server.Address, account: "a");
        await client.EnterGame();
        // Takes the first greeting's gifts, so that only those of the return are measured below.
        await client.Get(Calls.MypageMypage);
        server.Clock.Now += TimeSpan.FromDays(daysAway);
        await client.EnterGame();
        // Counts what lies in presents apart from what the player has in hand. Names of things
        // still in a present contain " in ", by which the sum below leaves them out.
        var belongingsBefore = Belongings.Of(server, separatePresents: true);
        var home = await client.Get(Calls.MypageMypage);
        // Gathers what the page shows for today: the row of the current stamp, the row of the day
        // just reached, today's gift of each running event, and the friend points. Only the total
        // is compared, not each kind of gift.
        var gifts = home.m_loginbonus!.Where(row => row.login_normal_count == home.u_loginbonus!.login_count)
            .Select(static row => (row.type, row.num, row.option_id))
            .Concat(home.m_loginbonus_just!.Where(row => row.just_num == home.u_loginbonus_just!.login_count)
                .Select(static row => (row.type, row.num, row.option_id)))
            .Concat(home.m_loginbonus_limited!.Where(IsTodaysGiftOfEvent)
                .Select(static row => (row.type, row.num, row.option_id)))
            .Append((type: (int)ItemType.FriendPoint, num: (int)home.total_friend_point, option_id: null)).ToList();
        var belongingsAfter = Belongings.Of(server, separatePresents: true);
        Assert.Equal(gifts.Sum(static gift => gift.num), belongingsAfter.ChangesSince(belongingsBefore)
            .Where(static change => !IsStillInPresent(change.Name))
            .Sum(static change => change.NewCount - change.OldCount));

        // The player went away on the fifteenth day after he had registered.
        const int dayOfLeaving = 15;
        // The counted days that fell into the absence. For 17 days away these are the rows with a
        // just_num from 16 to 32.
        int[] dayCounts = [.. home.m_loginbonus_just!.Select(static row => row.just_num)
            .Where(day => day > dayOfLeaving && day <= dayOfLeaving + daysAway)];
        // The page tells only of the last such day, and has no count if there was none, which
        // LastOrDefault gives as 0. The earlier days must each have left a present with its own
        // text.
        Assert.Equal(dayCounts.LastOrDefault(), home.u_loginbonus_just!.login_count ?? 0);
        // The latest present lies on top.
        Assert.Equal(dayCounts.SkipLast(1).Reverse().Select(static day => $"Day {day}. Somebody keeps count."),
            (await client.Get(Calls.BoxList)).u_box!.Select(static present => present.message!)
                .Where(static message => message.StartsWith("Day ", StringComparison.Ordinal)));

        static bool IsStillInPresent(string name) => name.Contains(" in ");
        // Several events can run at once, so a gift must belong to an event that the player takes
        // part in and also to the number of days that he has come to that event.
        bool IsTodaysGiftOfEvent(LimitedGift gift) => home.u_loginbonus_limited!.Any(progress =>
            progress.loginbonus_limited_id == gift.loginbonus_limited_id
            && progress.login_count == gift.login_limited_count);
    }

    [Fact]
    public async Task A_new_month_seals_ten_letters_in_one_and_fills_the_shelves_again()
    {
        const int letter = (int)Sys.ItemID.ScoutLetter;
        const int sealedLetter = (int)Sys.ItemID.ScoutLetterS;
        const int monthlyOffer = 11;
        const int onceOffer = 31;
        await using var server = await TestServer.Start(profile: "fresh");
        using var client = new TestClient(server.Address, account: "a");
        await client.EnterGame();
        server.ChangePlayer(static visit => visit.TryReceive((int)ItemType.OthersItem, count: 55, letter));
        // Uses both offers once, so that both stand in the player's list of used offers before
        // time passes.
        foreach (int offer in (int[])[monthlyOffer, onceOffer])
            await client.Get(Calls.ExchangeChange, new() { exchange_id = offer, count = 1 });
        (int Days, int Letters, int SealedLetters, int[] UsedOffers)[] visits =
            [
                (Days: 30, Letters: 25, SealedLetters: 0, [monthlyOffer, onceOffer]),
                (Days: 1, Letters: 5, SealedLetters: 2, [onceOffer]),
                (Days: 30, Letters: 5, SealedLetters: 2, [onceOffer]),
            ];
        foreach (var (days, letters, sealedLetters, usedOffers) in visits)
        {
            server.Clock.Now += TimeSpan.FromDays(days);
            await client.EnterGame();
            server.ChangePlayer(visit =>
            {
                Assert.Equal(letters, visit.ItemCount(letter));
                // Sealed letters arrive as presents, so they are looked for in the box and not
                // among the items.
                Assert.Equal(sealedLetters,
                    (visit.User.u_box ?? []).Where(static present => present.option_id == sealedLetter)
                        .Sum(static present => present.num));
                Assert.Equal(string.Join(' ', usedOffers),
                    string.Join(' ', visit.User.u_exchange!.Select(static row => row.exchange_id)));
            });
        }
    }

    /// <summary>Stories and places open at exactly the rank that the tables name.</summary>
    [Fact]
    public async Task What_opens_with_a_rank_opens_with_that_rank()
    {
        await using var server = await TestServer.Start(profile: "fresh");
        using var client = new TestClient(server.Address, account: "a");
        await client.EnterGame();
        server.ChangePlayer(static visit =>
        {
            // Starts with empty lists, so that what stands in them later was opened by the loop.
            var (user, master) = (visit.User, visit.World.Master);
            (user.u_story_episode, user.u_program, user.u_workspot) = ([], [], []);
            // Climbs one rank at a time and keeps what was opened, so the expected numbers count
            // all rows up to the current rank. Something that opens a rank too early or too late
            // fails at that very rank.
            for (int rank = 1; rank <= 20; rank++)
            {
                visit.Status.player_rank = rank;
                visit.OpenEverythingAllowed();
                // One episode is open besides those that the table names, hence the 1.
                Assert.Equal(1 + master.m_story_open!.Count(open => open.story_open_rank <= rank),
                    user.u_story_episode!.Length);
                Assert.Equal(master.m_workspot!.Count(place => place.spot_open_rank <= rank), user.u_workspot!.Length);
            }
        });
    }

    /// <summary>
    /// The event's play is on the board only after the next sign-in, so the new rank must not announce it before.
    /// </summary>
    [Fact]
    public async Task A_rank_opens_no_event_that_has_begun_meanwhile()
    {
        await using var server = await TestServer.Start(profile: "middle");
        using var client = new TestClient(server.Address, account: "a");
        // The player signs in at ten to noon and gains the rank at ten past, so the event begins
        // while he is already in the game.
        server.Clock.Now = new(2019, 12, 8, 11, 50, 0);
        await client.EnterGame();
        server.Clock.Now += TimeSpan.FromMinutes(20);
        server.ChangePlayer(static visit =>
        {
            int programCount = visit.User.u_program!.Length;
            int nextRank = visit.Status.player_rank + 1;
            // The table's exp is a total, so the difference to the player's own exp gives exactly
            // one more rank.
            var rankGain = visit.GainExp((int)(visit.World.Rank(nextRank).exp - visit.Status.player_exp));
            Assert.Equal(1, rankGain.GainedRankCount);
            // The player's list does get a new program at this moment, yet the gain must not
            // report it as one that the rank has opened.
            Assert.Equal(programCount + 1, visit.User.u_program!.Length);
            Assert.False(rankGain.OpensProgram);
        });
    }

    /// <summary>A new name is kept, and no other name changes.</summary>
    [Theory]
    [InlineData("api/player/update", """{"player_name":"Gulls"}""", "player")]
    [InlineData("api/player/update", """{"heroine_name":"Gulls"}""", "keeper")]
    [InlineData("api/player/update", """{"self_introduction":"Gulls"}""", "comment")]
    [InlineData("api/deck/namechange", """{"deck_type":1,"deck_no":2,"deck_name":"Gulls"}""", "lesson 2")]
    [InlineData("api/deck/namechange", """{"deck_type":2,"deck_no":2,"deck_name":"Gulls"}""", "show 2")]
    [InlineData("api/deck/namechange", """{"deck_type":4,"deck_no":1,"deck_name":"Gulls"}""", "line 1")]
    public async Task A_new_name_stays_where_it_was_given(string call, string request, string changedName)
    {
        await using var server = await TestServer.Start(profile: "fresh");
        using var client = new TestClient(server.Address, account: "a");
        await client.EnterGame();
        await client.Send(call, Wire.FromJson(Encoding.UTF8.GetBytes(request)));
        server.ChangePlayer(visit =>
        {
            // Puts all names of the player and his decks into one list, each with a word for where
            // it belongs. Deck type 1 is found among the lesson decks, type 2 among the
            // performance decks and type 4 among the favourite decks. A name written to the wrong
            // deck, or to two places, changes the list of matches.
            var user = visit.User;
            (string NamedThing, string? Name)[] names =
            [
                ("player", user.player_name), ("keeper", user.heroine_name), ("comment", user.self_introduction),
                .. user.u_deck_lesson!.Select(static deck => ($"lesson {deck.deck_no}", deck.deck_name)),
                .. user.u_deck_performance!.Select(static deck => ($"show {deck.deck_no}", deck.deck_name)),
                .. user.u_deck_favorite!.Select(static deck => ($"line {deck.deck_no}", deck.deck_name)),
            ];
            Assert.Equal([changedName],
                names.Where(static entry => entry.Name == "Gulls").Select(static entry => entry.NamedThing));
        });
    }

    /// <summary>The server takes as many letters as the game lets the player type, and not one more.</summary>
    [Theory]
    [InlineData("api/player/update", "player_name", 10)]
    [InlineData("api/player/update", "heroine_name", 5)]
    [InlineData("api/player/update", "self_introduction", 60)]
    [InlineData("api/deck/namechange", "deck_type\":1,\"deck_no\":2,\"deck_name", 10)]
    public async Task A_name_may_fill_its_field(string call, string field, int length)
    {
        await using var server = await TestServer.Start(profile: "fresh");
        using var client = new TestClient(server.Address, account: "a");
        await client.EnterGame();
        // Both sides of the limit are tried. A field for 10 letters must take 10 and refuse 11.
        Assert.Equal((int)enStatusCode.OK, await SendName(length));
        Assert.Equal((int)enStatusCode.BadRequest, await SendName(length + 1));

        // Builds the request by putting the field's name between quotation marks. The case for
        // decks passes a longer piece of JSON as its name, so that deck_type and deck_no come
        // before deck_name and the whole is still one valid object.
        async Task<int> SendName(int letters) => Wire.Unpack<Root>(await client.Send(call, Wire.FromJson(
            Encoding.UTF8.GetBytes($"{{\"{field}\":\"{new string('o', letters)}\"}}")))).status_code;
    }

    [Fact]
    public async Task A_new_rank_fills_up_LP_and_takes_none()
    {
        await using var server = await TestServer.Start(profile: "fresh");
        using var client = new TestClient(server.Address, account: "a");
        await client.EnterGame();
        server.ChangePlayer(static visit =>
        {
            // Starts once with 5 LP less than the maximum and once with 40 more.
            foreach (int extraLp in (int[])[-5, 40])
            {
                int lpBefore = visit.Status.lp = visit.LpMax + extraLp;
                // Exp comes in steps of 10 until the rank changes, so the test needs no number
                // from the rank table.
                int oldRank = visit.Status.player_rank;
                while (visit.Status.player_rank == oldRank) visit.GainExp(10);
                // LpMax is read again here, because it belongs to the new rank. If it were 60
                // before and after, 55 LP would rise to 60, but 100 LP would stay 100.
                Assert.Equal(Math.Max(lpBefore, visit.LpMax), visit.Status.lp);
            }
        });
    }

    [Fact]
    public async Task What_finds_no_room_waits_among_the_presents_and_is_told_of()
    {
        await using var server = await TestServer.Start(profile: "fresh");
        using var client = new TestClient(server.Address, account: "a");
        await client.EnterGame();
        server.ChangePlayer(static visit =>
        {
            visit.User.u_box = [];
            // With an empty purse the 10 coins come in, no present appears and over_flag is 0.
            // With the purse at its limit, the same gift becomes one present and over_flag is 1.
            foreach (bool isFull in (bool[])[false, true])
            {
                visit.Status.coin = isFull ? visit.World.Item((int)Sys.ItemID.Coin)!.num_max_limit : 0;
                var gift = visit.Give([new() { type = (int)Sys.ItemType.Coin, num = 10 }], "Found under a chair.");
                Assert.Equal((isFull ? 1 : 0, isFull ? 1 : 0), (gift.over_flag, visit.User.u_box!.Length));
            }
        });
    }

    /// <summary>
    /// Cards for which the player has no room gather in one present. Each sum of money stays a present of its own,
    /// because a present of money is received as a whole.
    /// </summary>
    [Theory]
    [InlineData(Sys.ItemType.Card, 1, "2"), InlineData(Sys.ItemType.Coin, null, "1 1")]
    public async Task What_finds_no_room_again_and_again_doesnt_fill_the_presents(
        Sys.ItemType itemType, int? id, string presents)
    {
        await using var server = await TestServer.Start(profile: "fresh");
        using var client = new TestClient(server.Address, account: "a");
        await client.EnterGame();
        server.ChangePlayer(visit =>
        {
            visit.User.u_box = [];
            // Leaves no room for cards and none for coins, so both cases meet a full player.
            visit.Status.card_max = 0;
            visit.Status.coin = visit.World.Item((int)Sys.ItemID.Coin)!.num_max_limit;
            for (int times = 0; times < 2; times++)
                visit.Give([new() { type = (int)itemType, num = 1, option_id = id }], "Found in a lesson.");
            // Lists the size of each present. "2" is one present with both cards, "1 1" two
            // presents with one coin each.
            Assert.Equal(presents, string.Join(' ', visit.User.u_box!.Select(static present => present.num)));
        });
    }

    /// <summary>
    /// Sets up three presents that fit only in part, each for another limit: the places for cards,
    /// the limit of one item, and the pile of a material card.
    /// </summary>
    [Fact]
    public async Task Of_many_in_one_present_as_many_come_as_there_is_room_for()
    {
        await using var server = await TestServer.Start(profile: "fresh");
        using var client = new TestClient(server.Address, account: "a");
        await client.EnterGame();
        const int ticket = (int)Sys.ItemID.PlatinumTicket;
        const int materialCard = 411;
        long[] presents = [];
        server.ChangePlayer(visit =>
        {
            visit.User.u_box = [];
            // Leaves three places, so 3 of the 5 cards come and 2 stay.
            visit.Status.card_max = visit.User.u_card!.Length + 3;
            visit.SendPresent((int)ItemType.Card, count: 5, id: 1, "A whole choir.");
            int roomForTickets = visit.World.Item(ticket)!.num_max_limit - visit.ItemCount(ticket);
            // Fills the tickets up to one below their limit, so 1 of the 40 comes and 39 stay.
            visit.TryReceive((int)ItemType.OthersItem, roomForTickets - 1, ticket);
            visit.SendPresent((int)ItemType.OthersItem, count: 40, ticket, "Tickets.");
            // With 997 in the pile, 2 of the 6 still come and 4 stay. They come although the first
            // present has already taken the last places for cards, so material cards don't need
            // such a place.
            visit.TryReceive((int)ItemType.Card, count: 997, materialCard);
            visit.SendPresent((int)ItemType.Card, count: 6, materialCard, "More cooks.");
            // Keeps the numbers in the order of sending, in which the two lists of the answer are
            // compared below.
            presents = [.. visit.User.u_box!.Select(static present => present.box_no)];
        });
        var presentAnswer = await client.Get(Calls.BoxGet, new() { box_no_list = presents });
        Assert.Equal([3, 1, 2], presentAnswer.get_list!.Select(static present => present.num));
        Assert.Equal([2, 39, 4], presentAnswer.failure_list!.Select(static present => present.num));
        // More places help only the present with ordinary cards, and its remaining 2 come. The
        // other two are asked for again but still find no room.
        server.ChangePlayer(static visit => visit.Status.card_max += 5);
        presentAnswer = await client.Get(Calls.BoxGet, new() { box_no_list = presents });
        Assert.Equal(2, presentAnswer.get_list!.Single().num);
        // The box shows the latest present first, so the 4 material cards stand before the 39
        // tickets.
        Assert.Equal([4, 39], (await client.Get(Calls.BoxList)).u_box!.Select(static present => present.num));
    }

    /// <summary>
    /// Missions, the menu and the footer may lead the player to something new before home tells of it.
    /// </summary>
    [Fact]
    public async Task Home_doesnt_tell_of_what_was_fetched_or_read_meanwhile()
    {
        const int laterAct = 5;
        await using var server = await TestServer.Start(profile: "fresh");
        using var client = new TestClient(server.Address, account: "a");
        await client.EnterGame();
        // Sets up each piece of news by hand, together with the mission, episode or present that
        // it is about, so that the calls below have something to fetch or read.
        server.ChangePlayer(static visit =>
        {
            visit.User.u_task_rookie = [new() { task_rookie_id = 1, clear_flag = 1 }];
            visit.User.u_task_daily = [new() { task_daily_id = 1, clear_flag = 1 }];
            visit.TryOpenEpisode(laterAct, episode: 1);
            visit.SendPresent((int)ItemType.Coin, count: 10, id: null, "For place 7.");
            visit.SendPresent((int)ItemType.Coin, count: 20, id: null, "For your points.");
            visit.Announcements.last_get_task_rookie_id = 1;
            visit.Announcements.last_get_task_daily_id = 1;
            visit.Announcements.last_get_title_id = 1;
            visit.Announcements.story_open_flag = 1;
            visit.Announcements.event_finish_flag = 1;
            visit.Announcements.change_item = [new() { change_type = ItemExchange.Monthly }];
        });
        await client.Get(Calls.TaskRookie);
        await client.Get(Calls.TaskDaily, new() { task_daily_id_list = [1] });
        await client.Get(Calls.TitleReward, new() { title_id = 1 });
        await client.Get(Calls.StoryMain, new() { act_id = laterAct, episode_id = 1 });
        var box = (await client.Get(Calls.BoxList)).u_box!;
        // Fetches only the present of 10 coins and leaves the one of 20 in the box. The news about
        // the event and the exchanged items must be gone all the same.
        await client.Get(Calls.BoxGet, new() { box_no_list = [box.First(static present => present.num == 10).box_no] });
        server.ChangePlayer(static visit =>
        {
            Assert.Null(visit.Announcements.last_get_task_rookie_id);
            Assert.Null(visit.Announcements.last_get_task_daily_id);
            Assert.Null(visit.Announcements.last_get_title_id);
            Assert.Equal(0, visit.Announcements.story_open_flag);
            Assert.Equal(0, visit.Announcements.event_finish_flag);
            Assert.Null(visit.Announcements.change_item);
        });
    }

    [Fact]
    public async Task The_first_days_news_are_about_the_player_and_titles_are_told_one_a_day()
    {
        await using var server = await TestServer.Start(profile: "fresh");
        // The browser asks for the news page without naming an account, so the client plays as
        // AccountBeforeSignIn to be the player whom that page is about.
        using var client = new TestClient(server.Address, PlayerStore.AccountBeforeSignIn);
        using var browser = new HttpClient { BaseAddress = server.Address };
        await client.EnterGame();
        // The angle brackets must appear on the page as &lt; and &gt;. Written as they are, they
        // would be read as a tag.
        server.ChangePlayer(visit => visit.User.player_name = "<Robin>");
        // Only the first day's page tells of the player's arrival. A title must be announced on
        // both days.
        foreach (bool isFirst in new[] { true, false })
        {
            await client.Get(Calls.MypageMypage);
            server.ChangePlayer(static visit => Assert.NotNull(visit.Announcements.last_get_title_id));
            Assert.Equal(isFirst,
                (await browser.GetStringAsync("page/news.html"))
                    .Contains("<b>&lt;Robin&gt;</b> came", StringComparison.Ordinal));
            server.Clock.Now += TimeSpan.FromDays(1);
            await client.EnterGame();
        }
        // Titles are told one a day, also when several came together. The one for a week of visits comes last.
        server.ChangePlayer(static visit => visit.EarnTitles("event", static _ => true));
        var titles = new List<int?>();
        // Each round notes the title that the last visit to the home page announced, then takes it
        // down, lets a day pass and visits again for the next one. AnnounceDown must come after
        // the note, or there would be nothing left to read.
        for (int day = 0; day < 9; day++)
        {
            server.ChangePlayer(visit => titles.Add(visit.Announcements.last_get_title_id));
            await client.Get(Calls.AnnounceDown, new() { title_flag = 1 });
            server.Clock.Now += TimeSpan.FromDays(1);
            await client.EnterGame();
            await client.Get(Calls.MypageMypage);
        }
        const int sevenDaysTitle = 8;
        // The titles from 101 are those of events.
        Assert.Equal([105, 103, 102, 101, 3, 2, 1, sevenDaysTitle, null], titles);
        // Until the first nine missions are done, the news leads to them before it leads to events, which are closed.
        foreach (bool isDone in new[] { false, true })
        {
            // The first round sees the page with the missions still open. The row set at the end
            // of that round marks them all as fetched, and in the second round the link must be
            // gone.
            Assert.Equal(!isDone,
                (await browser.GetStringAsync("page/news.html"))
                    .Contains("To the First Nine", StringComparison.Ordinal));
            server.ChangePlayer(static visit => visit.User.u_task_rookie =
                [new() { task_rookie_id = Quorel.Server.Visits.MissionList.AllNewcomerMissionsId, receipt_flag = 1 }]);
        }
        // A player may do all nine missions on the first day.
        server.ChangePlayer(static visit => visit.Player.Notes.bonus_days = 1);
        Assert.DoesNotContain("Nine small things",
            await browser.GetStringAsync("page/news.html"), StringComparison.Ordinal);
    }

    [Theory]
    [InlineData(23, false), InlineData(24, true), InlineData(28, true), InlineData(29, false)]
    public async Task Whoever_comes_after_midnight_has_the_title_for_it_also_after_an_evening_visit(
        int hour, bool hasTitle)
    {
        await using var server = await TestServer.Start(profile: "fresh");
        using var client = new TestClient(server.Address, account: "a");
        foreach (int visitHour in new[] { 20, hour })
        {
            // Hours above 23 run into the next date, so 24 is midnight, 28 is four in the morning
            // and 29 is five. The title thus comes at midnight and at four, but not at 23 or at
            // five.
            server.Clock.Now = new DateTime(2019, 12, 3).AddHours(visitHour);
            await client.EnterGame();
            await client.Get(Calls.MypageMypage);
        }
        const int midnightTitle = 9;
        server.ChangePlayer(visit => Assert.Equal(hasTitle,
            visit.User.u_title!.Any(static title => title.title_id == midnightTitle)));
    }

    [Fact]
    public async Task Whoever_sits_in_the_waiting_room_counts_for_the_title_of_a_hundred_cards()
    {
        await using var server = await TestServer.Start(profile: "fresh");
        using var client = new TestClient(server.Address, account: "a");
        await client.EnterGame();
        const int hundredCardsTitle = 6;
        server.ChangePlayer(static visit =>
        {
            const int cardsBeforeLastTwo = 98;
            // Fills the storage so that cards in hand and in storage together are 98. This works
            // only while the player has no more than 98 in hand, because Repeat throws for a
            // negative count.
            int storedCount = cardsBeforeLastTwo - visit.User.u_card!.Length;
            visit.Player.Notes.storage = [.. Enumerable.Repeat(visit.User.u_card[0], storedCount)];
            foreach (bool hasTitle in new[] { false, true })
            {
                // The first new card makes 99 and must not bring the title, the second makes 100
                // and must.
                visit.AddCard(visit.World.Card(1)!);
                Assert.Equal(hasTitle, visit.User.u_title!.Any(static title => title.title_id == hundredCardsTitle));
            }
        });
    }

    /// <summary>
    /// Begins with a newly registered player instead of a profile, so that only the first episode
    /// is open.
    /// </summary>
    [Fact]
    public async Task A_story_pays_once_and_opens_the_next()
    {
        await using var server = await TestServer.Start();
        using var client = new TestClient(server.Address, account: "a");
        await client.Register();
        await client.EnterGame();
        // Episode 2 can't be read before episode 1 has opened it.
        Assert.Equal((int)enStatusCode.BadRequest,
            (await client.Ask(Calls.StoryMain, new() { act_id = 1, episode_id = 2 })).status_code);
        var readAnswer = await client.Get(Calls.StoryMain, new() { act_id = 1, episode_id = 1 });
        // The answer already holds both results: episode 1 is marked as read, and episode 2 has
        // been added unread.
        Assert.Equal([(1, 1), (2, 0)],
            readAnswer.item_save_info!.u_story_episode!.Select(row => (row.episode_id, row.read_flag)));
        Assert.Equal(1, readAnswer.story_first_read!.item_event_info!.Single().num);
        Assert.Equal(1, readAnswer.u_illust_album!.Single().illust_album_id);
        // Reading again is refused with a status of its own, so it can be told from reading an
        // episode that isn't open.
        Assert.Equal((int)enStatusCode.AlreadyFlagged,
            (await client.Ask(Calls.StoryMain, new() { act_id = 1, episode_id = 1 })).status_code);
    }

    [Fact]
    public async Task Whoever_skips_the_beginning_can_read_what_comes_after_the_draw()
    {
        await using var server = await TestServer.Start();
        using var client = new TestClient(server.Address, account: "a");
        await client.Register();
        await client.EnterGame();
        const int stepAfterDraw = 8;
        // Goes on past the first draw without reading any episode, as a player does who skips the
        // beginning.
        foreach (int step in new[] { TutorialStep.FirstDraw, stepAfterDraw })
            await client.Get(Calls.TutorialProgress, new() { main_tutorial_id = step });
        // Reads the episodes after the draw first and then goes back, but leaves out episode 4.
        // With six of seven read the title must not come yet, and it comes with the last one,
        // whatever the order.
        foreach (int episode in new[] { 5, 6, 7, 1, 2, 3 }) await Read(episode);
        Assert.False(HasReadAll());
        await Read(episode: 4);
        Assert.True(HasReadAll());

        Task Read(int episode) => client.Get(Calls.StoryMain, new() { act_id = 1, episode_id = episode });
        bool HasReadAll()
        {
            const int readersTitle = 3;
            bool hasRead = false;
            server.ChangePlayer(visit =>
                hasRead = visit.User.u_title!.Any(static title => title.title_id == readersTitle));
            return hasRead;
        }
    }

    [Fact]
    public async Task After_the_first_evening_the_best_newcomer_is_cast_and_the_first_stamp_waits_for_the_next_visit()
    {
        await using var server = await TestServer.Start();
        using var client = new TestClient(server.Address, account: "a");
        await client.Register();
        await client.EnterGame();
        // The draw happens between these two steps. The decks can be filled with the drawn cards
        // only once the last step is reported, so the draw must come before it.
        await client.Get(Calls.TutorialProgress, new() { main_tutorial_id = TutorialStep.FirstDraw });
        await client.Get(Calls.ScoutPlay,
            new() { scout_id = 1, consume_type = (int)Sys.ScoutConsumeType.DiamondContinuous });
        await client.Get(Calls.TutorialProgress, new() { main_tutorial_id = TutorialStep.End });
        server.ChangePlayer(visit =>
        {
            int GetRarity(long cardNumber) => visit.World.Card(visit.Card(cardNumber)!.card_id)!.rarity;
            int bestRarity = visit.User.u_card!.Max(card => GetRarity(card.card_no));
            // At least one card of the best rarity must be in the first lesson deck and in the
            // first performance deck. The places must all be filled, because an empty one would
            // throw at Value.
            foreach (var deck in (IDeck[])[visit.User.u_deck_lesson![0], visit.User.u_deck_performance![0]])
                Assert.Equal(bestRarity, deck.Cards.Max(cardNumber => GetRarity(cardNumber!.Value)));
        }, account: "a");
        Assert.Null((await client.Get(Calls.MypageMypage)).u_loginbonus_rookie!.login_count);
        // Two hours later the home page alone still gives no stamp. Only the next sign-in brings
        // it.
        server.Clock.Now += TimeSpan.FromHours(2);
        Assert.Null((await client.Get(Calls.MypageMypage)).u_loginbonus_rookie!.login_count);
        await client.EnterGame();
        Assert.Equal(1, (await client.Get(Calls.MypageMypage)).u_loginbonus_rookie!.login_count);
    }

    [Fact]
    public async Task Whoever_ends_the_first_evening_just_before_a_new_day_has_its_stamp()
    {
        await using var server = await TestServer.Start();
        using var client = new TestClient(server.Address, account: "a");
        // Half past four in the morning still belongs to the evening before. Forty minutes later a
        // new day has begun, so the sign-in then brings the first stamp.
        server.Clock.Now = server.Clock.Now.Date.AddDays(1).AddHours(4.5);
        await client.Register();
        await client.EnterGame();
        await client.Get(Calls.TutorialProgress, new() { main_tutorial_id = TutorialStep.End });
        server.Clock.Now += TimeSpan.FromMinutes(40);
        await client.EnterGame();
        Assert.Equal(1, (await client.Get(Calls.MypageMypage)).u_loginbonus_rookie!.login_count);
    }

    [Fact]
    public async Task Whoever_answers_nobody_for_weeks_or_asks_everybody_finds_guests_for_a_show()
    {
        await using var server = await TestServer.Start(profile: "fresh");
        using var client = new TestClient(server.Address, account: "a");
        // Signs in daily for 45 days without ever answering a request from a neighbour.
        for (int day = 0; day < 45; day++)
        {
            server.Clock.Now += TimeSpan.FromDays(1);
            await client.EnterGame();
        }
        Assert.Equal(10, (await client.Get(Calls.InfoFriend, new() { all_flag = 1 })).guest_list!.Length);

        // There are guests also when the player has asked all neighbours for friendship.
        server.ChangePlayer(static visit =>
        {
            // Both loops are needed. The first turns friends and open requests into requests sent,
            // and the second does the same for the neighbours who had no note yet. After that
            // Guests is empty, so the ten guests of the next answer can't come from there.
            foreach (var note in visit.Player.Notes.friends!) note.state = Visit.StateRequestSent;
            foreach (var guest in visit.Guests()) visit.AddFriendNote(guest.player_id, Visit.StateRequestSent);
            Assert.Empty(visit.Guests());
        });
        Assert.Equal(10, (await client.Get(Calls.PerformanceSupport)).guest_list!.Length);
    }

    [Fact]
    public async Task Whoever_plays_along_brings_as_many_posies_as_the_list_says()
    {
        await using var server = await TestServer.Start(profile: "middle");
        using var client = new TestClient(server.Address, account: "a");
        await client.EnterGame();
        var lists = await client.Get(Calls.PerformanceSupport);
        server.ChangePlayer(visit =>
        {
            // Takes one friend and one guest, because the list may promise different points for
            // them. What it promises must be exactly what the player gains.
            foreach (var player in new[] { lists.friend_list![0], lists.guest_list![0] })
            {
                int friendPointsBefore = visit.Status.friend_point;
                visit.RewardGuestShow(player.player_id);
                Assert.Equal(player.add_friend_point, visit.Status.friend_point - friendPointsBefore);
            }
            // With friend points at their limit, the reward must not be lost. It lies at the end
            // of u_box as the newest present, with the full number of points.
            visit.Status.friend_point = 999_999;
            visit.RewardGuestShow(lists.friend_list[1].player_id);
            Assert.Equal((int)Sys.ItemType.FriendPoint, visit.User.u_box![^1].type);
            Assert.Equal(lists.friend_list[1].add_friend_point, visit.User.u_box[^1].num);
        });
    }

    [Fact]
    public async Task Nobody_ends_a_friendship_to_ask_a_friend()
    {
        await using var server = await TestServer.Start(profile: "middle");
        using var client = new TestClient(server.Address, account: "a");
        await client.EnterGame();
        var friends = (await client.Get(Calls.InfoFriend, new() { all_flag = 1 })).friend_list!;
        server.ChangePlayer(visit =>
        {
            // Fills the friend list to its limit with made-up ids. The condition counts the
            // friends anew each time, so an id that adds no friend only costs one more round.
            for (uint id = 1; visit.FriendNotes(Visit.StateFriend).Count() < visit.MaxFriends; id++)
                visit.AddFriendNote(id, Visit.StateFriend);
        });
        // The full list must not decide the answer here: the player asked is already a friend, and
        // that status comes first.
        Assert.Equal((int)enStatusCode.AlreadyFriend,
            (await client.Ask(Calls.FriendRequest, new() { target_player_id = friends[0].player_id })).status_code);

        // Two neighbours accept within a minute, but the friend list has room for only one of them.
        server.ChangePlayer(static visit => visit.Player.Notes.friends =
            [.. visit.Player.Notes.friends!.Where(static note => note.id != 1)]);
        server.Clock.Now += TimeSpan.FromMinutes(1);
        await client.Get(Calls.InfoFriend, new() { all_flag = 1 });
        // Removing the friend with id 1 made one free place. A second acceptance would bring the
        // count above the limit.
        server.ChangePlayer(static visit => Assert.Equal(visit.MaxFriends,
            visit.FriendNotes(Visit.StateFriend).Count()));
    }

    /// <summary>
    /// Follows the friend lists through one long visit. The later steps use friends and requests
    /// left by the earlier ones, so their order can't be changed freely.
    /// </summary>
    [Fact]
    public async Task Two_who_ask_each_other_are_friends()
    {
        await using var server = await TestServer.Start(profile: "middle");
        using var client = new TestClient(server.Address, account: "a");
        await client.EnterGame();
        var lists = await client.Get(Calls.InfoFriend, new() { all_flag = 1 });
        Assert.Equal((12, 3), (lists.friend_list!.Length, lists.friend_request_list!.Length));
        Assert.All(lists.friend_list, friend => Assert.Equal(3, friend.deck_performance!.Length));
        // No neighbour is in two lists.
        Assert.Distinct(from list in new[] { lists.friend_list, lists.friend_request_list, lists.friend_accept_list,
            lists.guest_list }
                        from player in list!
                        select player.player_id);

        // Asks somebody whose own request is still waiting. That makes the two friends at once, so
        // there are 13 instead of 12 and no new request is sent.
        var answer = await client.Get(Calls.FriendRequest,
            new() { target_player_id = lists.friend_accept_list![0].player_id });
        Assert.Equal(13, answer.friend_list!.Length);
        Assert.Null(answer.friend_request_list);
        uint[] friendIds = [.. answer.friend_list.Select(friend => friend.player_id)];
        var rewardForFlowers =
            (await client.Get(Calls.FriendGood, new() { target_player_id_list = friendIds })).friend_flower!;
        const int posiesPerFlower = 5;
        // Thirteen friends at 5 posies each make 65. The same request again on that day brings an
        // empty list.
        Assert.Equal(friendIds.Length * posiesPerFlower, rewardForFlowers.item_event_info![0].num);
        Assert.Empty((await client.Get(Calls.FriendGood, new() { target_player_id_list = friendIds }))
            .friend_flower!.item_event_info!);
        // To end a friendship and begin it again brings nothing more on the same day.
        uint formerFriend = friendIds.First(static id => id % 2 == 0);
        await client.Get(Calls.FriendDelete, new() { target_player_id = formerFriend });
        await client.Get(Calls.FriendRequest, new() { target_player_id = formerFriend });
        // Gives the neighbour the time to accept, and the InfoFriend call then fetches the lists.
        // The flower given before must still count for this friend, although the friendship was
        // ended in between.
        server.Clock.Now += TimeSpan.FromMinutes(1);
        await client.Get(Calls.InfoFriend, new() { all_flag = 1 });
        Assert.Empty((await client.Get(Calls.FriendGood, new() { target_player_id_list = [formerFriend] }))
            .friend_flower!.item_event_info!);
        Assert.Equal((int)enStatusCode.PlayerNotFound,
            (await client.Ask(Calls.FriendSearch, new() { public_id = 1 })).status_code);

        // The home page marks new friends and new requests. Once the player has read the list of friends, only the mark
        // for requests stays.
        server.ChangePlayer(static visit =>
            (visit.Announcements.friend_flag, visit.Announcements.friend_accept_flag) = (1, 1));
        await client.Ask(Calls.FriendListread, new());
        server.ChangePlayer(static visit =>
            Assert.Equal((0, 1), (visit.Announcements.friend_flag, visit.Announcements.friend_accept_flag)));

        var home = await client.Get(Calls.MypageMypage);
        const int posiesPerShow = 10;
        // The total is made up of 5 points for each flower received and 10 for each show in which
        // the player helped out. The first look at the home page pays it, so the second shows 0.
        Assert.Equal(posiesPerFlower * home.friend_flower_count + posiesPerShow * home.friend_support_count,
            (int)home.total_friend_point);
        Assert.True(home.total_friend_point > 0);
        Assert.Equal(0u, (await client.Get(Calls.MypageMypage)).total_friend_point);

        server.Clock.Now += TimeSpan.FromMinutes(1);
        // Of the three requests sent at the start, at least one must have been answered by now.
        // How many exactly is left open.
        Assert.InRange((await client.Get(Calls.InfoFriend, new() { all_flag = 1 })).friend_request_list!.Length, 0, 2);

        // When the player asks a neighbour who has already asked him, the home page stops announcing that request.
        uint askerId = 0;
        server.ChangePlayer(visit =>
        {
            // The guest must be chosen before the notes are cleared. His request is then the only
            // note, so once it is answered no other is left to announce.
            askerId = visit.Guests()[0].player_id;
            visit.Player.Notes.friends = null;
            visit.AddFriendNote(askerId, Visit.StateRequestReceived);
            visit.Announcements.friend_accept_flag = 1;
        });
        await client.Get(Calls.FriendRequest, new() { target_player_id = askerId });
        server.ChangePlayer(static visit => Assert.Equal(0, visit.Announcements.friend_accept_flag));
    }
}
