using System.Text;
using Comm.Api;
using Comm.Core.Api;
using Quorel.Content.Tool;
using Quorel.Content.World;
using Quorel.Core;
using Quorel.Messages;
using Quorel.Rules;
using Quorel.Server.Visits;

namespace Quorel.Tests.Server;

public sealed class DailyLifeTests
{
    [Fact]
    public async Task A_mission_pays_into_the_presents_and_they_into_the_purse()
    {
        await using var server = await TestServer.Start("fresh");
        using var stranger = new Stranger(server.Address, "a");
        await stranger.Get(Calls.InfoBasic);
        Assert.Empty((await stranger.Get(Calls.TaskDaily, new() { task_daily_id_list = [1] }))
            .task_daily_achievement!.item_event_info!);
        server.Change(visit => visit.Did(Deed.Lessons));
        Assert.Equal(2,
            (await stranger.Get(Calls.TaskDaily, new() { task_daily_id_list = [1] }))
                .task_daily_achievement!.item_event_info!.Length);
        Assert.Empty((await stranger.Get(Calls.TaskDaily, new() { task_daily_id_list = [1] }))
            .task_daily_achievement!.item_event_info!);

        var box = (await stranger.Get(Calls.BoxList)).u_box!;
        Assert.Equal([100, 2], box.Select(present => present.type));
        Assert.Equal("A day's list. Neatly ticked.", box[1].message);
        server.Change(visit => Assert.Equal(("A day's list. That was quick.", "For place 7. A good view."),
            (visit.Label("mission_daily"), visit.Label("event_place", 7))));
        server.Change(visit => visit.Status.coin = 999_999_900);
        var received = await stranger.Get(Calls.BoxGet,
            new() { box_no_list = [.. box.Select(present => present.box_no)] });
        Assert.Equal((box[0].box_no, box[1].box_no),
            (received.get_list!.Single().box_no, received.failure_list!.Single().box_no));
        Assert.Equal(1, received.item_save_info!.u_mypage_announce!.box_count);
        Assert.Single((await stranger.Get(Calls.BoxHistory)).u_box_history!);

        // A mission's reward that isn't fetched in time comes into the presents by itself.
        server.Clock.Now += TimeSpan.FromDays(1);
        await stranger.Get(Calls.InfoBasic);
        server.Change(visit => visit.Did(Deed.Lessons));
        server.Clock.Now += TimeSpan.FromDays(1);
        await stranger.Get(Calls.InfoBasic);
        server.Change(visit => Assert.Null(visit.Announce.last_get_task_daily_id));
        Assert.Equal(3,
            (await stranger.Get(Calls.BoxList)).u_box!
                .Count(static present => present.message!.StartsWith("A day's list")));

        // Presents wait for a month, and a few days longer for a player who was away. A present that only found no room
        // stays.
        server.Change(static visit =>
            visit.Give([new() { type = (int)ItemType.Coin, num = 1000 }], "Too many for one purse."));
        Assert.Equal(0, (await stranger.Get(Calls.MypageMypage)).box_alert_flag);
        foreach (var (days, isGone) in new[] { (28.5, false), (1, false), (1, false), (1.1, true) })
        {
            server.Clock.Now += TimeSpan.FromDays(days);
            await stranger.Get(Calls.InfoBasic);
            Assert.Equal(isGone ? 0 : 1, (await stranger.Get(Calls.MypageMypage)).box_alert_flag);
            Assert.Equal(isGone,
                (await stranger.Get(Calls.BoxList)).expired_list!.Any(present => present.box_no == box[1].box_no));
        }
        Assert.Contains((await stranger.Get(Calls.BoxList)).u_box!, static present => present.limit_date == null);
    }

    /// <summary>The same call with a new request brings nothing more.</summary>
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
        await using var server = await TestServer.Start("fresh");
        using var stranger = new Stranger(server.Address, "a");
        await stranger.Get(Calls.InfoBasic);
        await stranger.Get(Calls.CardstorageMove, new() { move_type = 1, move_card_list = [9] });
        server.Change(static visit =>
        {
            foreach (var deed in Enum.GetValues<Deed>().Where(static deed => deed != Deed.Linked))
                visit.Did(deed, 100, program: 102);
            // Stories that nobody has read yet.
            var user = visit.User;
            user.u_story_episode = [new() { act_id = 1, episode_id = 1 }];
            user.u_story_event_episode = [new() { event_story_id = 102, event_story_episode_id = 1 }];
            user.u_story_backstage_episode = [new() { backstage_id = 1, backstage_episode_id = 1 }];
            user.u_story_cross_backstage = [new() { cross_backstage_id = 1 }];
            user.u_story_camp_backstage = [new() { camp_backstage_id = 1 }];
        });
        int before = Has(), once = await Asked(), twice = await Asked();
        Assert.True(once > before);
        Assert.Equal(once, twice);

        async Task<int> Asked()
        {
            await stranger.Send(call, Wire.FromJson(Encoding.UTF8.GetBytes(request)));
            return Has();
        }

        int Has()
        {
            int count = 0;
            server.Change(visit => count = visit.Diamonds + visit.Status.coin + (visit.User.u_box?.Length ?? 0)
                + visit.User.u_card!.Length + (visit.User.u_card_material ?? []).Sum(static pile => pile.num));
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
        [Deed.Plays] = ("watch", [AppScreen.ScreenId_Acting_Main]),
        [Deed.TransferCode] = ("transfer code", [AppScreen.ScreenId_Menu_Migration_Code]),
    };

    [Fact]
    public void Each_mission_counts_what_it_asks_for_and_leads_there()
    {
        var (master, texts) = (new WorldSource(ProjectFolder.Content).Master, new WorldTexts(ProjectFolder.Content));
        Check(MissionList.Daily, master.m_task_daily!
            .Select(static row => (row.task_type, row.task_explanation_id, row.transition_link, 0)));
        Check(MissionList.Weekly, master.m_task_weekly!
            .Select(static row => (row.task_type, row.task_explanation_id, row.transition_link, 0)));
        Check(MissionList.Limited, master.m_task_limited!
            .Select(static row => (row.task_type, row.task_explanation_id, row.transition_link, row.option_id)));
        Check(MissionList.Newcomer, master.m_task_rookie!.Select(static row =>
            (row.task_rookie_type, (int?)row.task_rookie_explanation_id, row.transition_link, 0)));

        void Check(MissionList list, IEnumerable<(int Type, int? Text, long? Link, int Play)> missions)
        {
            foreach (var (type, text, link, play) in missions.Where(mission => mission.Type != list.WholeList))
            {
                var (words, places) = s_deeds[list.Deeds[type - 1]!.Value];
                Assert.Matches(words, texts.Find("D_Challenge", text) ?? texts.Find("D_RookieText", text));
                if (link is { } place) Assert.Contains((ulong)place, places);
                if (play > 0) Assert.Equal((long)AppScreen.ScreenId_Acting_Event, link);
            }
        }
    }

    /// <summary>A player comes every day for a fortnight, which begins on a Sunday.</summary>
    [Fact]
    public async Task Each_day_has_its_stamp_and_its_missions_and_each_week_its_own()
    {
        await using var server = await TestServer.Start("fresh");
        using var stranger = new Stranger(server.Address, "a");
        string stamps = "", daily = "", weekly = "";
        for (int day = 0; day < 15; day++, server.Clock.Now += TimeSpan.FromDays(1))
        {
            await stranger.Get(Calls.InfoBasic);
            var before = Wealth.Of(server);
            var home = await stranger.Get(Calls.MypageMypage);
            stamps += $"{home.u_loginbonus_rookie!.login_count}{home.u_loginbonus!.login_count}";
            // The gift that stands below the stamp is the one that has come.
            var gift = home.m_loginbonus_rookie!.Where(row => row.login_normal_count
                == home.u_loginbonus_rookie.login_count).Select(static row => (row.type, row.num, row.option_id))
                .Concat(home.m_loginbonus!.Where(row => row.login_normal_count == home.u_loginbonus.login_count)
                    .Select(static row => (row.type, row.num, row.option_id))).Single();
            Assert.Equal(gift.num, Wealth.Of(server).MoreOf(gift.type, gift.option_id, before));
            server.Change(visit =>
            {
                daily += visit.User.u_task_daily!.Sum(static row => row.clear_count);
                visit.Did(Deed.Lessons);
                weekly += visit.User.u_task_weekly!.Single(static row => row.task_weekly_id == 2).clear_count;
            });
        }
        Assert.Equal(("123456712345671", "000000000000000", "112345551234555"), (stamps, daily, weekly));

        // When all missions of a list are done, the mission that asks for all of them is done, too.
        server.Change(static visit =>
        {
            foreach (var deed in Enum.GetValues<Deed>()) visit.Did(deed, 100);
            Assert.All(visit.User.u_task_daily!, static row => Assert.Equal(1, row.clear_flag));
        });
    }

    [Theory]
    [InlineData(1), InlineData(17), InlineData(50), InlineData(400)]
    public async Task Whatever_comes_with_the_greeting_stands_there_or_on_a_present(int daysAway)
    {
        await using var server = await TestServer.Start("middle");
        using var stranger = new Stranger(server.Address, "a");
        await stranger.Get(Calls.InfoBasic);
        await stranger.Get(Calls.MypageMypage);
        server.Clock.Now += TimeSpan.FromDays(daysAway);
        await stranger.Get(Calls.InfoBasic);
        var before = Wealth.Of(server, apart: true);
        var home = await stranger.Get(Calls.MypageMypage);
        var told = home.m_loginbonus!.Where(row => row.login_normal_count == home.u_loginbonus!.login_count)
            .Select(static row => (row.type, row.num, row.option_id))
            .Concat(home.m_loginbonus_just!.Where(row => row.just_num == home.u_loginbonus_just!.login_count)
                .Select(static row => (row.type, row.num, row.option_id)))
            .Concat(home.m_loginbonus_limited!.Where(row => home.u_loginbonus_limited!
                .Any(own => (own.loginbonus_limited_id, own.login_count)
                    == (row.loginbonus_limited_id, row.login_limited_count)))
                .Select(static row => (row.type, row.num, row.option_id)))
            .Append((type: (int)ItemType.FriendPoint, num: (int)home.total_friend_point, option_id: null)).ToList();
        var after = Wealth.Of(server, apart: true);
        Assert.Equal(told.Sum(static gift => gift.num), after.Since(before)
            .Where(static change => !change.Name.Contains(" in ")).Sum(static change => change.Has - change.Had));

        // The player had played for fourteen days before he went away.
        int[] marks = [.. home.m_loginbonus_just!.Select(static row => row.just_num)
            .Where(mark => mark > 15 && mark <= 15 + daysAway)];
        Assert.Equal(marks.LastOrDefault(), home.u_loginbonus_just!.login_count ?? 0);
        // The latest present lies on top.
        Assert.Equal(marks.SkipLast(1).Reverse().Select(static mark => $"Day {mark}. Somebody keeps count."),
            (await stranger.Get(Calls.BoxList)).u_box!.Select(static present => present.message!)
                .Where(static message => message.StartsWith("Day ", StringComparison.Ordinal)));
    }

    [Fact]
    public async Task A_new_month_seals_ten_letters_in_one_and_fills_the_shelves_again()
    {
        const int letter = 41, sealedOne = 42, monthly = 11, once = 31;
        await using var server = await TestServer.Start("fresh");
        using var stranger = new Stranger(server.Address, "a");
        await stranger.Get(Calls.InfoBasic);
        server.Change(static visit => visit.Receive((int)ItemType.OthersItem, 55, letter));
        foreach (int offer in (int[])[monthly, once])
            await stranger.Get(Calls.ExchangeChange, new() { exchange_id = offer, count = 1 });
        foreach (var (days, letters, sealedOnes, had) in ((int, int, int, int[])[])
            [(30, 25, 0, [monthly, once]), (1, 5, 2, [once]), (30, 5, 2, [once])])
        {
            server.Clock.Now += TimeSpan.FromDays(days);
            await stranger.Get(Calls.InfoBasic);
            server.Change(visit => Assert.Equal((letters, sealedOnes, string.Join(' ', had)), (visit.Count(letter),
                (visit.User.u_box ?? []).Where(static one => one.option_id == sealedOne).Sum(static one => one.num),
                string.Join(' ', visit.User.u_exchange!.Select(static row => row.exchange_id)))));
        }
    }

    /// <summary>Stories and places open at exactly the rank that the tables name.</summary>
    [Fact]
    public async Task What_opens_with_a_rank_opens_with_that_rank()
    {
        await using var server = await TestServer.Start("fresh");
        using var stranger = new Stranger(server.Address, "a");
        await stranger.Get(Calls.InfoBasic);
        server.Change(static visit =>
        {
            var (user, master) = (visit.User, visit.House.Master);
            (user.u_story_episode, user.u_program, user.u_workspot) = ([], [], []);
            for (int rank = 1; rank <= 20; rank++)
            {
                visit.Status.player_rank = rank;
                visit.Open();
                Assert.Equal((rank, 1 + master.m_story_open!.Count(open => open.story_open_rank <= rank),
                    master.m_workspot!.Count(place => place.spot_open_rank <= rank)),
                    (rank, user.u_story_episode!.Length, user.u_workspot!.Length));
            }
        });
    }

    /// <summary>
    /// The event's play is on the board only after the next sign-in, so the new rank must not announce it before.
    /// </summary>
    [Fact]
    public async Task A_rank_opens_no_event_that_has_begun_meanwhile()
    {
        await using var server = await TestServer.Start("middle");
        using var stranger = new Stranger(server.Address, "a");
        server.Clock.Now = new(2019, 12, 8, 11, 50, 0);
        await stranger.Get(Calls.InfoBasic);
        server.Clock.Now += TimeSpan.FromMinutes(20);
        server.Change(static visit =>
        {
            int acts = visit.User.u_program!.Length, next = visit.Status.player_rank + 1;
            var growth = visit.GainExp((int)(visit.House.Rank(next).exp - visit.Status.player_exp));
            Assert.Equal((1, acts + 1, false), (growth.Ranks, visit.User.u_program!.Length, growth.Program));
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
    public async Task A_new_name_stays_where_it_was_given(string call, string request, string named)
    {
        await using var server = await TestServer.Start("fresh");
        using var stranger = new Stranger(server.Address, "a");
        await stranger.Get(Calls.InfoBasic);
        await stranger.Send(call, Wire.FromJson(Encoding.UTF8.GetBytes(request)));
        server.Change(visit =>
        {
            var user = visit.User;
            (string What, string? Name)[] all =
            [
                ("player", user.player_name), ("keeper", user.heroine_name), ("comment", user.self_introduction),
                .. user.u_deck_lesson!.Select(static deck => ($"lesson {deck.deck_no}", deck.deck_name)),
                .. user.u_deck_performance!.Select(static deck => ($"show {deck.deck_no}", deck.deck_name)),
                .. user.u_deck_favorite!.Select(static deck => ($"line {deck.deck_no}", deck.deck_name)),
            ];
            Assert.Equal([named], all.Where(static one => one.Name == "Gulls").Select(static one => one.What));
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
        await using var server = await TestServer.Start("fresh");
        using var stranger = new Stranger(server.Address, "a");
        await stranger.Get(Calls.InfoBasic);
        Assert.Equal((int)enStatusCode.OK, await Name(length));
        Assert.Equal((int)enStatusCode.BadRequest, await Name(length + 1));

        async Task<int> Name(int letters) => Wire.Unpack<Root>(await stranger.Send(call, Wire.FromJson(
            Encoding.UTF8.GetBytes($"{{\"{field}\":\"{new string('o', letters)}\"}}")))).status_code;
    }

    [Fact]
    public async Task A_new_rank_fills_up_LP_and_takes_none()
    {
        await using var server = await TestServer.Start("fresh");
        using var stranger = new Stranger(server.Address, "a");
        await stranger.Get(Calls.InfoBasic);
        server.Change(static visit =>
        {
            foreach (int more in (int[])[-5, 40])
            {
                int before = visit.Status.lp = visit.LpMax + more, rank = visit.Status.player_rank;
                while (visit.Status.player_rank == rank) visit.GainExp(10);
                Assert.Equal(Math.Max(before, visit.LpMax), visit.Status.lp);
            }
        });
    }

    [Fact]
    public async Task What_finds_no_room_waits_among_the_presents_and_is_told_of()
    {
        await using var server = await TestServer.Start("fresh");
        using var stranger = new Stranger(server.Address, "a");
        await stranger.Get(Calls.InfoBasic);
        server.Change(static visit =>
        {
            visit.User.u_box = [];
            foreach (bool isFull in (bool[])[false, true])
            {
                visit.Status.coin = isFull ? visit.House.Item(2)!.num_max_limit : 0;
                var given = visit.Give([new() { type = (int)Sys.ItemType.Coin, num = 10 }], "Found under a chair.");
                Assert.Equal((isFull ? 1 : 0, isFull ? 1 : 0), (given.over_flag, visit.User.u_box!.Length));
            }
        });
    }

    /// <summary>
    /// Cards without room gather in one present. Money is received as a whole, so each sum stays a present of its own.
    /// </summary>
    [Theory]
    [InlineData(Sys.ItemType.Card, 1, "2"), InlineData(Sys.ItemType.Coin, null, "1 1")]
    public async Task What_finds_no_room_again_and_again_doesnt_fill_the_presents(Sys.ItemType type, int? id,
        string presents)
    {
        await using var server = await TestServer.Start("fresh");
        using var stranger = new Stranger(server.Address, "a");
        await stranger.Get(Calls.InfoBasic);
        server.Change(visit =>
        {
            (visit.User.u_box, visit.Status.card_max, visit.Status.coin) = ([], 0, visit.House.Item(2)!.num_max_limit);
            for (int times = 0; times < 2; times++)
                visit.Give([new() { type = (int)type, num = 1, option_id = id }], "Found in a lesson.");
            Assert.Equal(presents, string.Join(' ', visit.User.u_box!.Select(static one => one.num)));
        });
    }

    [Fact]
    public async Task Of_many_in_one_present_as_many_come_as_there_is_room_for()
    {
        await using var server = await TestServer.Start("fresh");
        using var stranger = new Stranger(server.Address, "a");
        await stranger.Get(Calls.InfoBasic);
        const int ticket = 13, coach = 411;
        long[] presents = [];
        server.Change(visit =>
        {
            visit.User.u_box = [];
            visit.Status.card_max = visit.User.u_card!.Length + 3;
            visit.Send((int)ItemType.Card, 5, 1, "A whole choir.");
            visit.Receive((int)ItemType.OthersItem,
                visit.House.Item(ticket)!.num_max_limit - visit.Count(ticket) - 1, ticket);
            visit.Send((int)ItemType.OthersItem, 40, ticket, "Tickets.");
            visit.Receive((int)ItemType.Card, 997, coach);
            visit.Send((int)ItemType.Card, 6, coach, "More cooks.");
            presents = [.. visit.User.u_box!.Select(static present => present.box_no)];
        });
        var received = await stranger.Get(Calls.BoxGet, new() { box_no_list = presents });
        Assert.Equal([3, 1, 2], received.get_list!.Select(static one => one.num));
        Assert.Equal([2, 39, 4], received.failure_list!.Select(static one => one.num));
        server.Change(static visit => visit.Status.card_max += 5);
        received = await stranger.Get(Calls.BoxGet, new() { box_no_list = presents });
        Assert.Equal(2, received.get_list!.Single().num);
        Assert.Equal([4, 39], (await stranger.Get(Calls.BoxList)).u_box!.Select(static one => one.num));
    }

    /// <summary>
    /// Missions, the menu and the footer may lead the player to something new before home tells of it.
    /// </summary>
    [Fact]
    public async Task Home_doesnt_tell_of_what_was_fetched_or_read_meanwhile()
    {
        const int later = 5;
        await using var server = await TestServer.Start("fresh");
        using var stranger = new Stranger(server.Address, "a");
        await stranger.Get(Calls.InfoBasic);
        server.Change(static visit =>
        {
            visit.User.u_task_rookie = [new() { task_rookie_id = 1, clear_flag = 1 }];
            visit.User.u_task_daily = [new() { task_daily_id = 1, clear_flag = 1 }];
            visit.OpenEpisode(later, 1);
            visit.Send((int)ItemType.Coin, 10, null, "For place 7.");
            visit.Send((int)ItemType.Coin, 20, null, "For your points.");
            (visit.Announce.last_get_task_rookie_id, visit.Announce.last_get_task_daily_id,
                visit.Announce.last_get_title_id, visit.Announce.story_open_flag, visit.Announce.event_finish_flag) =
                (1, 1, 1, 1, 1);
            visit.Announce.change_item = [new() { change_type = 1 }];
        });
        await stranger.Get(Calls.TaskRookie);
        await stranger.Get(Calls.TaskDaily, new() { task_daily_id_list = [1] });
        await stranger.Get(Calls.TitleReward, new() { title_id = 1 });
        await stranger.Get(Calls.StoryMain, new() { act_id = later, episode_id = 1 });
        var box = (await stranger.Get(Calls.BoxList)).u_box!;
        await stranger.Get(Calls.BoxGet,
            new() { box_no_list = [box.First(static present => present.num == 10).box_no] });
        server.Change(static visit => Assert.Equal((null, null, null, 0, 0, null),
            (visit.Announce.last_get_task_rookie_id, visit.Announce.last_get_task_daily_id,
                visit.Announce.last_get_title_id, visit.Announce.story_open_flag, visit.Announce.event_finish_flag,
                visit.Announce.change_item)));
    }

    [Fact]
    public async Task The_first_days_news_are_about_the_player_and_titles_are_told_one_a_day()
    {
        await using var server = await TestServer.Start("fresh");
        using var stranger = new Stranger(server.Address, Guid.Empty.ToString());
        using var browser = new HttpClient { BaseAddress = server.Address };
        await stranger.Get(Calls.InfoBasic);
        server.Change(visit => visit.User.player_name = "<Robin>");
        foreach (bool first in new[] { true, false })
        {
            await stranger.Get(Calls.MypageMypage);
            server.Change(static visit => Assert.NotNull(visit.Announce.last_get_title_id));
            Assert.Equal(first,
                (await browser.GetStringAsync("page/news.html"))
                    .Contains("<b>&lt;Robin&gt;</b> came", StringComparison.Ordinal));
            server.Clock.Now += TimeSpan.FromDays(1);
            await stranger.Get(Calls.InfoBasic);
        }
        // Titles are told one a day, also when several came together. The one for a week of visits comes last.
        server.Change(static visit => visit.EarnTitles("event", static _ => true));
        var told = new List<int?>();
        for (int day = 0; day < 9; day++)
        {
            server.Change(visit => told.Add(visit.Announce.last_get_title_id));
            await stranger.Get(Calls.AnnounceDown, new() { title_flag = 1 });
            server.Clock.Now += TimeSpan.FromDays(1);
            await stranger.Get(Calls.InfoBasic);
            await stranger.Get(Calls.MypageMypage);
        }
        Assert.Equal([105, 103, 102, 101, 3, 2, 1, 8, null], told);
        // Until the first nine missions are done, the news leads to them before it leads to events, which are closed.
        foreach (bool done in new[] { false, true })
        {
            Assert.Equal(!done,
                (await browser.GetStringAsync("page/news.html"))
                    .Contains("To the First Nine", StringComparison.Ordinal));
            server.Change(static visit => visit.User.u_task_rookie = [new() { task_rookie_id = 10, receipt_flag = 1 }]);
        }
        // A player may do all nine missions on the first day.
        server.Change(static visit => visit.Player.Notes.bonus_days = 1);
        Assert.DoesNotContain("Nine small things", await browser.GetStringAsync("page/news.html"),
            StringComparison.Ordinal);
    }

    [Theory]
    [InlineData(23, false), InlineData(24, true), InlineData(28, true), InlineData(29, false)]
    public async Task Whoever_comes_after_midnight_has_the_title_for_it_also_after_an_evening_visit(int hour, bool has)
    {
        await using var server = await TestServer.Start("fresh");
        using var stranger = new Stranger(server.Address, "a");
        foreach (int at in new[] { 20, hour })
        {
            server.Clock.Now = new DateTime(2019, 12, 3).AddHours(at);
            await stranger.Get(Calls.InfoBasic);
            await stranger.Get(Calls.MypageMypage);
        }
        server.Change(visit => Assert.Equal(has, visit.User.u_title!.Any(static title => title.title_id == 9)));
    }

    [Fact]
    public async Task Whoever_sits_in_the_waiting_room_counts_for_the_title_of_a_hundred_cards()
    {
        await using var server = await TestServer.Start("fresh");
        using var stranger = new Stranger(server.Address, "a");
        await stranger.Get(Calls.InfoBasic);
        server.Change(static visit =>
        {
            visit.Player.Notes.storage = [.. Enumerable.Repeat(visit.User.u_card![0], 98 - visit.User.u_card.Length)];
            foreach (bool has in new[] { false, true })
            {
                visit.AddCard(visit.House.Card(1)!);
                Assert.Equal(has, visit.User.u_title!.Any(static title => title.title_id == 6));
            }
        });
    }

    [Fact]
    public async Task A_story_pays_once_and_opens_the_next()
    {
        await using var server = await TestServer.Start();
        using var stranger = new Stranger(server.Address, "a");
        await stranger.Register();
        await stranger.Get(Calls.InfoBasic);
        Assert.Equal((int)enStatusCode.BadRequest,
            (await stranger.Ask(Calls.StoryMain, new() { act_id = 1, episode_id = 2 })).status_code);
        var read = await stranger.Get(Calls.StoryMain, new() { act_id = 1, episode_id = 1 });
        Assert.Equal([(1, 1), (2, 0)],
            read.item_save_info!.u_story_episode!.Select(row => (row.episode_id, row.read_flag)));
        Assert.Equal((1, 1),
            (read.story_first_read!.item_event_info!.Single().num, read.u_illust_album!.Single().illust_album_id));
        Assert.Equal((int)enStatusCode.AlreadyFlagged,
            (await stranger.Ask(Calls.StoryMain, new() { act_id = 1, episode_id = 1 })).status_code);
    }

    [Fact]
    public async Task Whoever_skips_the_beginning_can_read_what_comes_after_the_draw()
    {
        await using var server = await TestServer.Start();
        using var stranger = new Stranger(server.Address, "a");
        await stranger.Register();
        await stranger.Get(Calls.InfoBasic);
        foreach (int step in new[] { TutorialStep.FirstDraw, 8 })
            await stranger.Get(Calls.TutorialProgress, new() { main_tutorial_id = step });
        foreach (int episode in new[] { 5, 6, 7, 1, 2, 3 }) await Read(episode);
        Assert.False(HasReadAll());
        await Read(4);
        Assert.True(HasReadAll());

        Task Read(int episode) => stranger.Get(Calls.StoryMain, new() { act_id = 1, episode_id = episode });
        bool HasReadAll()
        {
            bool has = false;
            server.Change(visit => has = visit.User.u_title!.Any(static title => title.title_id == 3));
            return has;
        }
    }

    [Fact]
    public async Task After_the_first_evening_the_best_newcomer_is_cast_and_the_first_stamp_waits_for_the_next_visit()
    {
        await using var server = await TestServer.Start();
        using var stranger = new Stranger(server.Address, "a");
        await stranger.Register();
        await stranger.Get(Calls.InfoBasic);
        await stranger.Get(Calls.TutorialProgress, new() { main_tutorial_id = TutorialStep.FirstDraw });
        await stranger.Get(Calls.ScoutPlay, new() { scout_id = 1, consume_type = 3 });
        await stranger.Get(Calls.TutorialProgress, new() { main_tutorial_id = TutorialStep.End });
        server.Change(visit =>
        {
            int Rarity(long no) => visit.House.Card(visit.Card(no)!.card_id)!.rarity;
            int best = visit.User.u_card!.Max(card => Rarity(card.card_no));
            foreach (var deck in (IDeck[])[visit.User.u_deck_lesson![0], visit.User.u_deck_performance![0]])
                Assert.Equal(best, deck.Cards.Max(no => Rarity(no!.Value)));
        }, "a");
        Assert.Null((await stranger.Get(Calls.MypageMypage)).u_loginbonus_rookie!.login_count);
        server.Clock.Now += TimeSpan.FromHours(2);
        Assert.Null((await stranger.Get(Calls.MypageMypage)).u_loginbonus_rookie!.login_count);
        await stranger.Get(Calls.InfoBasic);
        Assert.Equal(1, (await stranger.Get(Calls.MypageMypage)).u_loginbonus_rookie!.login_count);
    }

    [Fact]
    public async Task Whoever_ends_the_first_evening_just_before_a_new_day_has_its_stamp()
    {
        await using var server = await TestServer.Start();
        using var stranger = new Stranger(server.Address, "a");
        server.Clock.Now = server.Clock.Now.Date.AddHours(28.5);
        await stranger.Register();
        await stranger.Get(Calls.InfoBasic);
        await stranger.Get(Calls.TutorialProgress, new() { main_tutorial_id = TutorialStep.End });
        server.Clock.Now += TimeSpan.FromMinutes(40);
        await stranger.Get(Calls.InfoBasic);
        Assert.Equal(1, (await stranger.Get(Calls.MypageMypage)).u_loginbonus_rookie!.login_count);
    }

    [Fact]
    public async Task Whoever_answers_nobody_for_weeks_or_asks_everybody_finds_guests_for_a_show()
    {
        await using var server = await TestServer.Start("fresh");
        using var stranger = new Stranger(server.Address, "a");
        for (int day = 0; day < 45; day++)
        {
            server.Clock.Now += TimeSpan.FromDays(1);
            await stranger.Get(Calls.InfoBasic);
        }
        Assert.Equal(10, (await stranger.Get(Calls.InfoFriend, new() { all_flag = 1 })).guest_list!.Length);

        // There are guests also when the player has asked all neighbours for friendship.
        server.Change(static visit =>
        {
            foreach (var note in visit.Player.Notes.friends!) note.state = Visit.Asked;
            foreach (var guest in visit.Guests()) visit.Meet(guest.player_id, Visit.Asked);
            Assert.Empty(visit.Guests());
        });
        Assert.Equal(10, (await stranger.Get(Calls.PerformanceSupport)).guest_list!.Length);
    }

    [Fact]
    public async Task Whoever_plays_along_brings_as_many_posies_as_the_list_says()
    {
        await using var server = await TestServer.Start("middle");
        using var stranger = new Stranger(server.Address, "a");
        await stranger.Get(Calls.InfoBasic);
        var lists = await stranger.Get(Calls.PerformanceSupport);
        server.Change(visit =>
        {
            foreach (var one in new[] { lists.friend_list![0], lists.guest_list![0] })
            {
                int before = visit.Status.friend_point;
                visit.PlayWith(one.player_id);
                Assert.Equal(one.add_friend_point, visit.Status.friend_point - before);
            }
            visit.Status.friend_point = 999_999;
            visit.PlayWith(lists.friend_list[1].player_id);
            Assert.Equal(((int)Sys.ItemType.FriendPoint, lists.friend_list[1].add_friend_point),
                (visit.User.u_box![^1].type, visit.User.u_box[^1].num));
        });
    }

    [Fact]
    public async Task Nobody_ends_a_friendship_to_ask_a_friend()
    {
        await using var server = await TestServer.Start("middle");
        using var stranger = new Stranger(server.Address, "a");
        await stranger.Get(Calls.InfoBasic);
        var friends = (await stranger.Get(Calls.InfoFriend, new() { all_flag = 1 })).friend_list!;
        server.Change(visit =>
        {
            for (uint id = 1; visit.Friends(Visit.IsFriend).Count() < visit.FriendsAtMost; id++)
                visit.Meet(id, Visit.IsFriend);
        });
        Assert.Equal((int)enStatusCode.AlreadyFriend,
            (await stranger.Ask(Calls.FriendRequest, new() { target_player_id = friends[0].player_id })).status_code);

        // Two neighbours accept within a minute, but the friend list has room for only one of them.
        server.Change(static visit => visit.Player.Notes.friends =
            [.. visit.Player.Notes.friends!.Where(static note => note.id != 1)]);
        server.Clock.Now += TimeSpan.FromMinutes(1);
        await stranger.Get(Calls.InfoFriend, new() { all_flag = 1 });
        server.Change(static visit => Assert.Equal(visit.FriendsAtMost, visit.Friends(Visit.IsFriend).Count()));
    }

    [Fact]
    public async Task Two_who_ask_each_other_are_friends()
    {
        await using var server = await TestServer.Start("middle");
        using var stranger = new Stranger(server.Address, "a");
        await stranger.Get(Calls.InfoBasic);
        var lists = await stranger.Get(Calls.InfoFriend, new() { all_flag = 1 });
        Assert.Equal((12, 3), (lists.friend_list!.Length, lists.friend_request_list!.Length));
        Assert.All(lists.friend_list, friend => Assert.Equal(3, friend.deck_performance!.Length));
        // No neighbour is in two lists.
        Assert.Distinct(from list in new[] { lists.friend_list, lists.friend_request_list, lists.friend_accept_list,
            lists.guest_list }
                        from one in list!
                        select one.player_id);

        var answer = await stranger.Get(Calls.FriendRequest,
            new() { target_player_id = lists.friend_accept_list![0].player_id });
        Assert.Equal(13, answer.friend_list!.Length);
        Assert.Null(answer.friend_request_list);
        uint[] all = [.. answer.friend_list.Select(friend => friend.player_id)];
        Assert.Equal(65,
            (await stranger.Get(Calls.FriendGood, new() { target_player_id_list = all }))
                .friend_flower!.item_event_info![0].num);
        Assert.Empty((await stranger.Get(Calls.FriendGood, new() { target_player_id_list = all }))
            .friend_flower!.item_event_info!);
        // To end a friendship and begin it again brings nothing more on the same day.
        uint old = all.First(static id => id % 2 == 0);
        await stranger.Get(Calls.FriendDelete, new() { target_player_id = old });
        await stranger.Get(Calls.FriendRequest, new() { target_player_id = old });
        server.Clock.Now += TimeSpan.FromMinutes(1);
        await stranger.Get(Calls.InfoFriend, new() { all_flag = 1 });
        Assert.Empty((await stranger.Get(Calls.FriendGood, new() { target_player_id_list = [old] }))
            .friend_flower!.item_event_info!);
        Assert.Equal((int)enStatusCode.PlayerNotFound,
            (await stranger.Ask(Calls.FriendSearch, new() { public_id = 1 })).status_code);

        // When the player has read one list, the mark of the other one stays.
        server.Change(static visit => (visit.Announce.friend_flag, visit.Announce.friend_accept_flag) = (1, 1));
        await stranger.Ask(Calls.FriendListread, new());
        server.Change(static visit =>
            Assert.Equal((0, 1), (visit.Announce.friend_flag, visit.Announce.friend_accept_flag)));

        var home = await stranger.Get(Calls.MypageMypage);
        Assert.Equal(5 * home.friend_flower_count + 10 * home.friend_support_count, (int)home.total_friend_point);
        Assert.True(home.total_friend_point > 0);
        Assert.Equal(0u, (await stranger.Get(Calls.MypageMypage)).total_friend_point);

        server.Clock.Now += TimeSpan.FromMinutes(1);
        Assert.InRange((await stranger.Get(Calls.InfoFriend, new() { all_flag = 1 })).friend_request_list!.Length, 0,
            2);

        // When the player asks somebody who has already asked him, the mark of that request goes.
        uint both = 0;
        server.Change(visit =>
        {
            both = visit.Guests()[0].player_id;
            visit.Player.Notes.friends = null;
            visit.Meet(both, Visit.Asking);
            visit.Announce.friend_accept_flag = 1;
        });
        await stranger.Get(Calls.FriendRequest, new() { target_player_id = both });
        server.Change(static visit => Assert.Equal(0, visit.Announce.friend_accept_flag));
    }
}
