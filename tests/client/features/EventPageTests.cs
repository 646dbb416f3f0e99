/*
 * Checks the pages of the events, and the ranking, vote, outing, encore and board that belong to
 * them, on chosen days of a fixed calendar. A test signs in, moves the server's clock with
 * ReturnOnDay, changes the player on the server and opens the page with OpenEventPage. The client
 * works with its own copy of the data, so a change on the server shows only after the data has
 * been loaded again. Some tests leave that out on purpose, to see what a client with old data
 * does. Client data is read from the static SysMaster and SysUser.
 */
using System.Numerics;
using System.Text.RegularExpressions;
using Quorel.Core;
using Quorel.Data;
using Quorel.Engine.Playing;
using Quorel.Engine.Scenes;
using Quorel.Engine.Widgets;
using Quorel.Features.Departures;
using Quorel.Features.Event.Top;
using Quorel.Features.Tutorial;
using Quorel.Features.Vote;
using Quorel.Net.Requests;
using Quorel.Server.Visits;
using Quorel.Text;
using ScreenType = Quorel.Core.AppScreen.ScreenType;

namespace Quorel.Tests.Features;

[Collection("scene")]
public sealed class EventPageTests
{
    /// <summary>Days on which an event runs, counted from 1 December.</summary>
    const int IceCreamDay = 3, SmallTalkDay = 6, EncoreDay = 10, VoteDay = 13, OutingDay = 23, RepeatedIceCreamDay = 36;

    /// <summary>Days on which an event is over, counted from 1 December.</summary>
    const int DayAfterIceCream = 8, DayAfterVote = 15, DayAfterOuting = 30;

    /// <summary>
    /// The wide window comes first, and CheckPage returns to it at the end.
    /// </summary>
    static readonly Vector2[] s_windowSizes = [new(1280, 720), new(360, 640), new(600, 1000)];

    /// <summary>Each kind of event, a day on which it runs, and one after its end.</summary>
    [Theory]
    [InlineData(EventIds.IceCream, 1, 9)]
    [InlineData(EventIds.LongLamp, 14, 24)]
    [InlineData(EventIds.Duels, 1, 14)]
    [InlineData(EventIds.Vote, 8, 16)]
    [InlineData(EventIds.SmallTalk, 6, 14)]
    [InlineData(EventIds.Camp, 15, 23)]
    [InlineData(EventIds.Outing, 22, 30)]
    [InlineData(EventIds.DeckchairEncore, 10, 32)]
    [InlineData(EventIds.HatEncore, 10, 32)]
    public void Every_event_says_what_comes_next_and_when_it_is_over(int id, int runningDay, int endedDay)
    {
        using var game = TestGame.SignIn("stage");
        ReturnOnDay(game, runningDay);
        // An encore's page asks for levels until they are chosen. The encore is set up as
        // explained, so that the page itself can be seen.
        if (id is EventIds.DeckchairEncore or EventIds.HatEncore)
            ChooseEncore(game, id, isExplained: true);
        OpenEventPage(game, id);
        SavePicture(game, id, "runs");
        Assert.True(game.Sees(id == EventIds.SmallTalk ? "Main Story" : "Event Story"));
        Assert.False(game.Sees("Presents"));
        Assert.False(IsClosedOnBoard());

        // The event's page is still open when the clock moves on. First the open page has to
        // change by itself, then a newly opened one has to show the same.
        ReturnOnDay(game, endedDay);
        game.Until(() => game.Sees("Presents")); // the open page changes without a tap
        OpenEventPage(game, id);
        SavePicture(game, id, "over");
        Assert.True(game.Sees("Presents"));
        Assert.False(game.Sees("Event Story"));
        // TryTap returns false when there is nothing to tap, so this checks that the button is
        // gone or out of reach.
        Assert.False(game.TryTap("#BtnCard"));
        // Outings stay open after their event.
        Assert.Equal(id != EventIds.Outing, IsClosedOnBoard());

        // An event has no state of its own on the board. It is found by the program that belongs
        // to it, and counts as closed when that program's type is Hide.
        bool IsClosedOnBoard()
        {
            int play = SysMaster.GetEventObjectPassEventId(id)!.program_id!.Value;
            return ActingUtil.GetPopType(play) == ActingUtil.PopType.Hide;
        }
    }

    /// <summary>Checks the event's page, its rewards, its ranking and its board.</summary>
    [Theory]
    [InlineData(EventIds.IceCream, 1)]
    [InlineData(EventIds.LongLamp, 14)]
    [InlineData(EventIds.Duels, 1)]
    [InlineData(EventIds.Vote, 8)]
    [InlineData(EventIds.SmallTalk, 6)]
    [InlineData(EventIds.Camp, 15)]
    [InlineData(EventIds.Outing, 22)]
    [InlineData(EventIds.DeckchairEncore, 10)]
    [InlineData(EventIds.HatEncore, 10)]
    public void Whatever_an_event_counts_has_one_name_and_room_for_its_numbers(int id, int day)
    {
        using var game = TestGame.SignIn("stage");
        ReturnOnDay(game, day);
        if (id is EventIds.DeckchairEncore or EventIds.HatEncore)
            ChooseEncore(game, id, isExplained: true);
        const int manyPoints = 161_350; // so many digits need the most room
        // The whole list is replaced, so the event has exactly this one row. Both counts get the
        // large number, as a page may show either of them.
        game.Server.ChangePlayer(visit => visit.User.u_event =
            [new() { event_id = id, event_point = manyPoints, remaining_event_point = manyPoints }]);
        game.ReloadPlayerData();
        OpenEventPage(game, id);
        var eventRow = SysMaster.GetEventObjectPassEventId(id)!;
        string ownName = SysString.GetEventPointName(eventRow.event_point_name_id);
        // The general word "points" is added to the names of all events, so that it also counts as
        // wrong wherever an event has a name of its own.
        var allNames = SysMaster.Instance.m_event!
            .Select(static row => SysString.GetEventPointName(row.event_point_name_id)).Append("points");
        // Becomes a choice in a regular expression, such as "hats|points". The event's own name
        // must be left out, or each correct text would be a fault.
        string otherNames = string.Join('|', allNames.Where(name => name != ownName).Distinct());
        // Faults are collected and not asserted one by one, so a failure lists all of them. The
        // set holds a fault once even if several labels or windows bring it, and sorts them for a
        // stable message.
        var faults = new SortedSet<string>(StringComparer.Ordinal);
        CheckPage("page");
        game.Tap("Rewards");
        game.Until(() => game.Sees("Close"));
        CheckPage("rewards");
        game.Tap("Close");
        // Not every event has a ranking, so a button that is missing is no fault here.
        if (game.TryTap("Ranking"))
        {
            game.WaitForScreen(ScreenType.Mypage_EventRanking);
            CheckPage("places");
        }
        // Only events with a program have a board to check. SmallTalk has a program too, but is
        // left out.
        if (eventRow.program_id is { } program && id != EventIds.SmallTalk)
        {
            game.Open(ScreenType.Acting_Main, ("program_id", program));
            CheckPage("board");
        }
        Assert.Empty(faults);

        void CheckPage(string page)
        {
            game.RunFrames(40);
            // The word boundaries keep a name from being found inside a longer word, and case is
            // ignored as a name may begin a sentence. Labels outside the screen don't count, as
            // nobody can read them.
            foreach (var label in Scene.Current.Root.FindAll<Label>(includesInactive: false))
                if (Regex.IsMatch(label.Text, $@"\b({otherNames})\b", RegexOptions.IgnoreCase)
                    && ScreenFinder.FindOnScreen(label.Object) != null)
                    faults.Add($"{page}: {label.Text}");
            // The first size is used again at the end. This checks the page after it has been
            // narrow, and leaves the wide window for the steps that follow.
            foreach (var windowSize in (Vector2[])[.. s_windowSizes, s_windowSizes[0]])
            {
                game.WindowSize = windowSize;
                game.RunFrames(40);
                faults.UnionWith(Legibility.Faults().Select(fault => $"{page}, {windowSize}: {fault.Fault}"));
            }
        }
    }

    [Fact]
    public void An_encore_is_explained_and_asks_for_its_levels_until_it_has_them()
    {
        using var game = TestGame.SignIn("stage");
        ReturnOnDay(game, EncoreDay);
        // Without isExplained both flags are 0, so the page begins with the explanation and then
        // asks for the levels.
        ChooseEncore(game, EventIds.DeckchairEncore);
        OpenEventPage(game, EventIds.DeckchairEncore);
        game.Until(() => game.Sees("An old page of the board"));
        game.Tap("An old page of the board");
        game.Tap("What to collect: memories");
        game.Until(() => game.Sees("Where do you start?"));
        // Each show has a row of buttons with levels, and a text with the points that its level needs.
        game.Tap(LevelButton(show: 2, place: 2));
        game.Tap(LevelButton(show: 3, place: 3));
        SavePicture(game, EventIds.DeckchairEncore, "levels");
        // Shows 2 and 3 have the levels just tapped, while 1 and 4 still have the level they began
        // with.
        Assert.Equal(["10,000", "35,355", "152,875", "35,000"], GetNeededPoints());
        game.Tap("Use Wheels");
        const string firstShowsLevelWheel = "#Show1/Drum";
        game.Drag(firstShowsLevelWheel, 0, 60);
        game.Tap(firstShowsLevelWheel);
        game.RunFrames(60);
        // Read after 60 frames, when the drag has had time to run out. If the drum were still
        // turning, the change awaited below could come from the drag and not from the mouse wheel.
        string pointsAfterDrag = GetNeededPoints()[0];
        game.TurnWheel(-1);
        game.Until(() => GetNeededPoints()[0] != pointsAfterDrag);
        SavePicture(game, EventIds.DeckchairEncore, "wheels");
        game.Tap("Use Buttons"); // a level of the wheel that has no button becomes level 1
        game.Back(); // leaves the choice of levels, for which a question asks first
        game.Until(() => game.Sees("Start every show at level 1?"));
        game.Back(); // answers "No", so the levels can still be chosen
        game.Until(() => game.Sees("Where do you start?"));
        game.Tap("Start Here");
        game.Until(() => game.Sees("Start like this?"));
        SavePicture(game, EventIds.DeckchairEncore, "confirm");
        game.Tap("No"); // the levels can still be changed
        game.Until(() => game.Sees("Where do you start?"));
        // Show 2 changes from the second button to the third after the "No". The level saved at
        // the end thus proves that the later choice counts.
        game.Tap(LevelButton(show: 2, place: 3));
        game.Tap("Start Here");
        game.Until(() => game.Sees("Start like this?"));
        game.Tap("Yes");
        // The client's own row shows both flags only when the answer has arrived, so the levels
        // aren't read too early.
        game.Until(() => SysUser.Instance.u_event_revival_select is { tutorial_flag: 1, start_level_flag: 1 });
        var chosenLevels = SysUser.Instance.u_program_performance!
            .Where(static row => Visit.EncoreOfShow(row.performance_id) == EventIds.DeckchairEncore)
            .Select(static row => row.performance_level);
        // Show 1 had a level from the wheel that has no button and fell back to 1. Shows 2 and 3
        // have the level of the third button, 20, and show 4 was never touched.
        int[] expectedLevels = [1, 20, 20, 1];
        Assert.Equal(expectedLevels, chosenLevels);
        OpenEventPage(game, EventIds.DeckchairEncore);
        Assert.False(game.Sees("Where do you start?"));

        static string LevelButton(int show, int place) => $"#Show{show}/Btn0{place}";
        // One text for each show, in the order of the shows, so index 0 belongs to show 1.
        string[] GetNeededPoints() => [.. game.Texts("Border")];
    }

    /// <summary>
    /// The chosen encore is HatEncore, but the board is opened with the program of DeckchairEncore.
    /// The text has to follow the player's choice and not the id of the program.
    /// </summary>
    [Fact]
    public void An_encores_lessons_bring_what_that_encore_counts()
    {
        using var game = TestGame.SignIn("stage");
        ReturnOnDay(game, EncoreDay);
        ChooseEncore(game, EventIds.HatEncore);
        game.Open(ScreenType.Acting_Main, ("program_id", EventIds.DeckchairEncore));
        Assert.Contains(Scene.Current.Root.FindAll<Label>(),
            static label => label.Text.StartsWith("Lessons bring hats"));
    }

    [Fact]
    public void Points_bring_a_reward_and_a_better_place()
    {
        using var game = TestGame.SignIn("stage");
        ReturnOnDay(game, IceCreamDay);
        OpenEventPage(game, EventIds.IceCream);
        Assert.True(game.Sees("150 scoops to go"));
        game.Tap("Ranking");
        game.WaitForScreen(ScreenType.Mypage_EventRanking);
        game.Tap("Find Me");
        game.Until(() => !game.TryTap("Lower")); // until the ranking's last place is in view
        // Goes one step up and back again, so that the place is read after both buttons have
        // worked.
        game.Tap("Higher");
        game.Tap("Lower");
        SavePicture(game, EventIds.IceCream, "place-before");
        int placeBefore = GetPlaceInRanking();

        game.Server.ChangePlayer(visit =>
            visit.GainEventPoints(EventIds.IceCream, points: 12_000));
        // The day stays the same. The call is there to load the new points and the event's data
        // again.
        ReturnOnDay(game, IceCreamDay);
        OpenEventPage(game, EventIds.IceCream);
        Assert.False(game.Sees("150 scoops to go"));
        game.Tap("Ranking");
        game.WaitForScreen(ScreenType.Mypage_EventRanking);
        game.Tap("Find Me");
        SavePicture(game, EventIds.IceCream, "place-after");
        Assert.True(GetPlaceInRanking() < placeBefore);

        // Takes the first of the places in view. A smaller number is a better place.
        int GetPlaceInRanking() => int.Parse(game.Texts("Rank")[0]);
    }

    /// <summary>
    /// With 12,000 points from the first run the player has had the episodes and is promised pearls
    /// instead. With none, the next episode is still to be had.
    /// </summary>
    [Theory]
    [InlineData(12_000, "Pearls")]
    [InlineData(0, "Episode 3 100 to go")]
    public void An_event_that_comes_again_promises_what_the_player_has_not_got(int extraPoints, string promisedText)
    {
        using var game = TestGame.SignIn("stage");
        ReturnOnDay(game, IceCreamDay);
        // The old rows are removed first, so the points of the first run are exactly those of the
        // case. They have to be gained while the clock stands in that run.
        game.Server.ChangePlayer(visit =>
        {
            visit.User.u_event = [];
            visit.GainEventPoints(EventIds.IceCream, extraPoints);
        });
        // Day 36 is 6 January, when the event runs a second time.
        ReturnOnDay(game, RepeatedIceCreamDay);
        OpenEventPage(game, EventIds.IceCream);
        Assert.True(game.Sees(promisedText));
    }

    [Fact]
    public void An_event_that_comes_again_promises_no_more_episodes_than_are_left()
    {
        using var game = TestGame.SignIn("stage");
        ReturnOnDay(game, RepeatedIceCreamDay);
        const int episode = (int)Sys.ItemType.EventStory;
        const int pearl = (int)Sys.ItemType.FreeDiamond;
        var repeatedEvent = SysMaster.GetEventObjectPassEventId(EventIds.IceCream);
        // Two episodes are left, so the third one that the event promises is a pearl.
        Assert.Equal([episode, episode, pearl], Enumerable.Range(0, 3).Select(GetPromisedReward));

        // Asks what an episode turns into when so many episodes have been promised before it. The
        // numbers 0, 1 and 2 stand for three rewards in a row, none of which has been received
        // yet.
        int GetPromisedReward(int episodesPromisedBefore) =>
            SysUser.GetActualReward(new() { type = episode, num = 1 }, repeatedEvent, episodesPromisedBefore)!.type;
    }

    [Fact]
    public void A_small_event_promises_only_episodes_that_are_open()
    {
        using var game = TestGame.SignIn("stage");
        ReturnOnDay(game, SmallTalkDay);
        OpenEventPage(game, EventIds.SmallTalk);
        Assert.Contains("New episode", game.Texts("PopInfo"));
        // Only the client's copy is marked as read, so the page is refreshed and not loaded again,
        // which would fetch the server's rows.
        foreach (var row in SysUser.Instance.u_story_episode!) row.read_flag = 1;
        AppSceneEventTop.Refresh();
        Assert.Contains("The next one opens later.", game.Texts("PopInfo"));
    }

    [Fact]
    public void A_small_events_banner_leads_to_the_board_and_then_to_the_events_draw()
    {
        using var game = TestGame.SignIn("stage");
        const int dayWithDraw = 8;
        // The same button leads to different screens on the two days. The draw's name may be seen
        // only on the second, which shows that the banner follows the day.
        foreach (var (day, screen) in ((int, ScreenType)[])
            [(SmallTalkDay, ScreenType.Acting_Main), (dayWithDraw, ScreenType.Scout_Event)])
        {
            ReturnOnDay(game, day);
            OpenEventPage(game, EventIds.SmallTalk);
            game.Tap("#BtnBanner");
            game.WaitForScreen(screen);
            const string nameOfDraw = "Third Time Lucky";
            Assert.Equal(day == dayWithDraw, game.Sees(nameOfDraw));
        }
    }

    [Fact]
    public void A_small_events_banner_may_open_a_page_of_the_news()
    {
        using var game = TestGame.SignIn("stage");
        ReturnOnDay(game, SmallTalkDay);
        // All banners are changed, so it doesn't matter which of them the page picks. This happens
        // before the page is opened, as it has to find the new target.
        foreach (var row in SysMaster.Instance.m_event_banner!)
        {
            row.transition_type = (int)Sys.TransitionType.InfoView;
            row.url = "better-now.html";
        }
        OpenEventPage(game, EventIds.SmallTalk);
        game.Tap("#BtnBanner");
        game.Until(() => game.Sees("News"));
    }

    [Fact]
    public void The_morning_after_an_event_its_page_shows_the_players_place_once()
    {
        using var game = TestGame.SignIn("stage");
        // The player has never opened the event's page. After the event its help isn't shown any more.
        const long eventPageHelp = 1L << (int)TutorialSubDef.ScreenType.Event_Top;
        // Clears the one bit that says this help has been seen, and leaves the bits of all other
        // pages as they are.
        game.Server.ChangePlayer(static visit => visit.User.scene_tutorial_id &= ~eventPageHelp);
        ReturnOnDay(game, DayAfterIceCream);
        game.Call(SysRequestMypage.Mypage);
        AppSceneManager.Next(ScreenType.Mypage_Top);
        game.WaitForScreen(ScreenType.Mypage_Top);
        AppSceneEventTop.SceneNext(EventIds.IceCream);
        game.WaitForScreen(ScreenType.Mypage_EventTop);
        // The place is shown first and the page's closing words after it, hence two waits in this
        // order.
        game.Until(() => game.Texts("LabelPlace").Contains("41"));
        game.Until(() => game.Sees("everybody got home"));
        Assert.False(game.Sees("#TutorialDialog"));
        // The second visit is checked without waiting: the closing words have to be there as soon
        // as the page is open, with no place shown before them.
        OpenEventPage(game, EventIds.IceCream);
        Assert.True(game.Sees("everybody got home"));
    }

    [Fact]
    public void Whoever_is_there_when_an_event_ends_hears_of_it_at_home()
    {
        using var game = TestGame.SignIn("stage");
        const int lastEventDay = 7;
        // Day 7 is 8 December at 13:00, seven hours before the event ends. The player's data is
        // loaded while it still runs.
        ReturnOnDay(game, lastEventDay);
        var eventEnd = new DateTime(2019, 12, 8, 20, 0, 0);
        // Only the clock moves. Nothing is reloaded, so the client has to find out by itself on
        // the way home.
        game.Server.Clock.Now = eventEnd.AddMinutes(1);
        // Home has to be entered from another page, as the news of the end comes on arrival.
        game.Open(ScreenType.Mypage_Pressent_List);
        AppSceneManager.Next(ScreenType.Mypage_Top);
        // Other dialogs may come first. Each attempt closes one that is in the way and returns
        // false, so that the search goes on.
        game.Until(() =>
        {
            if (game.Sees("The event is over")) return true;
            game.TryTap("Close");
            return false;
        });
    }

    /// <summary>The news leads to the event's page as soon as the event has begun.</summary>
    [Fact]
    public void Whoever_is_there_when_an_event_begins_hears_that_there_is_something_new()
    {
        using var game = TestGame.SignIn("stage");
        var voteBegin = new DateTime(2019, 12, 8, 12, 0, 0);
        // The data is loaded one minute before the vote begins and the page is opened one minute
        // after. The client therefore knows nothing of the vote yet and has to offer the new data.
        game.Server.Clock.Now = voteBegin.AddMinutes(-1);
        game.ReloadPlayerData();
        game.Server.Clock.Now = voteBegin.AddMinutes(1);
        AppSceneEventTop.SceneNext(EventIds.Vote);
        game.Until(() => game.Sees("There's something new to load."));
    }

    [Fact]
    public void A_player_can_give_all_cheers_at_once()
    {
        using var game = TestGame.SignIn("stage");
        ReturnOnDay(game, VoteDay);
        game.Open(ScreenType.Mypage_EventVoteChrMain, ("event_id", EventIds.Vote), ("chara_id", 1));
        game.Tap("Give Cheers");
        game.Until(() => game.Sees("Your cheers"));
        const string allCheersButton = "#BtnPtAll";
        game.Tap(allCheersButton);
        const string giveButton = "#Right";
        game.Tap(giveButton);
        // Read before the question is answered with "Yes", while the player still has all the
        // cheers. Afterwards the number would be gone.
        long allCheers = SysUser.GetVoteEventPoint(EventIds.Vote);
        game.Until(() => game.Sees("Give these cheers?") && game.Sees($"Cheers: {allCheers:#,0}"));
        game.Tap("Yes");
        // Taps away whatever is shown after the giving. The pattern asks for exactly one text that
        // isn't empty, as the label may be missing or still blank at first.
        game.Until(() =>
        {
            game.TryTap("#TouchScreen");
            return game.Texts("LabelTotalNum") is [not ""];
        });
        // The format puts a comma between the thousands and writes zero as "0". The candidate has
        // received all the cheers and the player has none left.
        Assert.Equal([$"{allCheers:#,0}"], game.Texts("LabelTotalNum"));
        Assert.Equal(["0"], game.Texts("LabelHaveNum"));
        // The cheers have earned the title, and no other candidate's page promises it again.
        game.Open(ScreenType.Mypage_EventVoteChrMain, ("event_id", EventIds.Vote), ("chara_id", 3));
        const string noTitleLeft = "-";
        Assert.Equal([noTitleLeft], game.Texts("NextTitleNum"));
    }

    [Fact]
    public void A_candidate_takes_no_cheers_once_the_vote_is_over()
    {
        using var game = TestGame.SignIn("stage");
        ReturnOnDay(game, VoteDay);
        game.Open(ScreenType.Mypage_EventVoteChrMain, ("event_id", EventIds.Vote), ("chara_id", 1));
        game.Tap("Give Cheers");
        game.Until(() => game.Sees("Your cheers"));
        // The clock passes the end while the dialog is open. Both the dialog and the button that
        // would open it again have to go.
        ReturnOnDay(game, DayAfterVote);
        game.Until(() => !game.Sees("Your cheers") && !game.Sees("Give Cheers"));
    }

    [Fact]
    public void The_bar_below_a_votes_pages_goes_when_the_vote_is_over()
    {
        using var game = TestGame.SignIn("stage");
        ReturnOnDay(game, VoteDay);
        OpenEventPage(game, EventIds.Vote);
        Assert.NotNull(EventStaticMenu.Instance); // the bar below the vote's pages
        Assert.True(game.Sees("Until 15 Dec"));
        // The end of the vote is met on the page where candidates are chosen, so that page has to
        // change while it is open.
        game.Open(ScreenType.Mypage_EventVoteChrSelect, ("event_id", EventIds.Vote));
        ReturnOnDay(game, DayAfterVote);
        game.Until(() => game.Sees("Ended 15 Dec") && game.Sees("All of them say thank you"));
        // The bar is kept in a static instance, so the page of another event has to show that it
        // was really removed and not only left behind.
        OpenEventPage(game, EventIds.Duels);
        Assert.Null(EventStaticMenu.Instance);
    }

    [Fact]
    public void After_its_event_every_spot_of_an_outing_is_open()
    {
        using var game = TestGame.SignIn("stage");
        ReturnOnDay(game, OutingDay);
        const int spotCount = 4;
        // Makes sure that some spots are still closed during the event. Otherwise the check after
        // it would prove nothing.
        Assert.NotEqual(spotCount, ActingUtil.GetSpotReleaseRateNumPair(EventIds.Outing).OpenSpots);
        ReturnOnDay(game, DayAfterOuting);
        Assert.Equal((OpenSpots: spotCount, AllSpots: spotCount),
            ActingUtil.GetSpotReleaseRateNumPair(EventIds.Outing));
    }

    [Fact]
    public void An_outing_without_a_chosen_spot_begins_on_the_map()
    {
        using var game = TestGame.SignIn("stage");
        ReturnOnDay(game, OutingDay);
        // The outing is open but no spot is set, so the page has to lead to the map. With spot_id
        // 1 it leads to the casting instead.
        game.Server.ChangePlayer(static visit => visit.OpenShow(EventIds.Outing));
        CheckEventButton(leadsToMap: true);
        game.Server.ChangePlayer(static visit => visit.User.u_program_outing![0].spot_id = 1);
        CheckEventButton(leadsToMap: false);

        void CheckEventButton(bool leadsToMap)
        {
            // ChangePlayer has changed the server only, so the data is loaded again before the
            // page is opened. Exactly one of the two buttons may be visible.
            ReturnOnDay(game, OutingDay);
            OpenEventPage(game, EventIds.Outing);
            Assert.Equal(leadsToMap, game.Sees("Outing Map"));
            Assert.Equal(!leadsToMap, game.Sees("Cast Outing"));
        }
    }

    [Fact]
    public void When_all_spots_are_done_the_page_names_the_nearest_reward()
    {
        using var game = TestGame.SignIn("stage");
        ReturnOnDay(game, OutingDay);
        const int pointsForAllRewards = 2000;
        // Spot 1 gets 2,000 points and has no reward left, while the spots 2 to 4 have 400 each.
        // With 300 to go, the next reward lies at 700, and of the three equal spots the page names
        // the first.
        GainPoints(pointsAtOtherSpots: 400);
        Assert.True(game.Sees("Next reward at spot 2") && game.Sees("300 stamps to go"));
        const string nextRewardButton = "#BtnConfirm";
        game.Tap(nextRewardButton);
        game.Until(() => game.Sees("Kite Hill"));
        // These points come on top of the 400, so the other spots also pass the 2,000 that are
        // enough for all rewards.
        GainPoints(pointsAtOtherSpots: pointsForAllRewards);
        Assert.True(game.Sees("Every reward is yours"));

        void GainPoints(int pointsAtOtherSpots)
        {
            game.Server.ChangePlayer(visit =>
            {
                var outing = visit.World.Master.m_event!.First(static row => row.event_id == EventIds.Outing);
                visit.GainEventPoints(outing, pointsForAllRewards, spot: 1);
                for (int spot = 2; spot <= 4; spot++) visit.GainEventPoints(outing, pointsAtOtherSpots, spot);
                // The spots are marked as done after the points have been given, so that the rows
                // of all four are reached.
                foreach (var row in visit.User.u_event_outing_spot!) row.clear_flag = 1;
            });
            ReturnOnDay(game, OutingDay);
            OpenEventPage(game, EventIds.Outing);
        }
    }

    [Fact]
    public void Episodes_of_an_outing_open_at_their_spot()
    {
        using var game = TestGame.SignIn("stage");
        // Without any episodes the points alone decide what is open. Spot 2 gets more points than
        // spot 1, yet the page counts only those at the episode's own spot: 300 are there and 300
        // are missing, so it opens at 600.
        game.Server.ChangePlayer(static visit =>
        {
            visit.User.u_story_event_episode = [];
            var outing = visit.World.Master.m_event!.First(static row => row.event_id == EventIds.Outing);
            visit.GainEventPoints(outing, points: 300, spot: 1);
            visit.GainEventPoints(outing, points: 400, spot: 2);
        });
        ReturnOnDay(game, OutingDay);
        OpenEventPage(game, EventIds.Outing);
        Assert.Contains("Episode 2 300 to go at spot 1", game.Texts("PopInfo"));
    }

    [Fact]
    public void An_encore_whose_rewards_were_had_says_how_far_its_end_is()
    {
        using var game = TestGame.SignIn("encore");
        ReturnOnDay(game, EncoreDay);
        game.Server.ChangePlayer(static visit =>
        {
            // The player has had all the encore's rewards before, and plays it again.
            visit.RememberEncore();
            visit.GainEventPoints(EventIds.DeckchairEncore, points: 1);
            visit.RememberEncore();
            // Takes back the mark that the encore is finished, so that the page counts towards the
            // end again and doesn't offer another encore.
            visit.User.u_event_revival_select!.clear_flag = 0;
            visit.User.u_event!.First(static row => row.event_id == EventIds.DeckchairEncore).event_point = 1500;
        });
        ReturnOnDay(game, EncoreDay);
        OpenEventPage(game, EventIds.DeckchairEncore);
        // The encore ends at 16,000 memories, and 1,500 of them are there.
        Assert.True(game.Sees("14,500 memories to the end"));

        // Beyond the end the last rewards are repeated, as long as the player chooses no other encore.
        const int pointsToTheEnd = 14_500;
        // Brings the count to exactly 16,000, the first value at which the rewards are repeated.
        game.Server.ChangePlayer(static visit => visit.GainEventPoints(EventIds.DeckchairEncore, pointsToTheEnd));
        ReturnOnDay(game, EncoreDay);
        OpenEventPage(game, EventIds.DeckchairEncore);
        Assert.True(game.Sees("One more per 2,000 memories"));
    }

    /// <summary>The board shows as open whatever the server keeps open, also after an encore's last reward.</summary>
    [Fact]
    public void The_board_shows_every_play_that_the_server_keeps_open()
    {
        using var game = TestGame.SignIn("encore");
        ReturnOnDay(game, EncoreDay);
        game.Server.ChangePlayer(static visit =>
        {
            // Everything the player has is opened at the start, so that the comparison covers all
            // kinds of plays and not just the encore.
            foreach (var program in visit.User.u_program!) visit.OpenShow(program.program_id);
        });
        game.ReloadPlayerData();
        CheckOpenPlays(isEncoreOpen: true);
        game.Server.ChangePlayer(static visit => visit.GainEventPoints(EventIds.DeckchairEncore, points: 1));
        CheckOpenPlays(isEncoreOpen: true);
        // Giving up the show closes it on the server. The client sends this call itself, as it
        // would from its page.
        game.Call(static done => SysRequestPerformance.Retire(EventIds.DeckchairEncore,
            SysUser.GetEventProgramObject(EventIds.DeckchairEncore)!.performance_id, done));
        CheckOpenPlays(isEncoreOpen: false);
        OpenEventPage(game, EventIds.DeckchairEncore);
        Assert.True(game.Sees("Choose Another"));

        // A lesson of the encore opens its show again, until the show's time is up.
        game.Server.ChangePlayer(static visit => visit.OpenShow(EventIds.DeckchairEncore));
        game.ReloadPlayerData();
        CheckOpenPlays(isEncoreOpen: true);
        // Three hours are longer than a show stays open, so time alone has to close it, without
        // another call to retire.
        game.Server.Clock.Now = game.Server.Clock.Now.AddHours(3);
        game.Call(SysRequestMypage.Mypage);
        CheckOpenPlays(isEncoreOpen: false);

        void CheckOpenPlays(bool isEncoreOpen)
        {
            // Brings the client up to the server's state. Without it, old data would be compared
            // with new.
            game.Call(SysRequestMypage.Mypage);
            List<int> openPrograms = [];
            // ChangePlayer is used only to read here. It gives access to the server's player, and
            // the list is handed out through the local variable.
            game.Server.ChangePlayer(visit =>
            {
                var openShows = visit.User.u_program_performance!
                    .Where(row => visit.IsShowOpen(row.showing_flag, row.performance_limited_date))
                    .Select(static row => row.program_id);
                var openDuels = visit.User.u_program_etude!
                    .Where(row => visit.IsShowOpen(row.showing_flag, row.etude_limited_date))
                    .Select(static row => row.program_id);
                int[] programsWithSomethingOpen = [.. openShows, .. openDuels];
                // The ids are taken in the order of u_program, as the client's list below is.
                // Assert.Equal compares two sequences element by element, so another order would
                // fail.
                openPrograms = [.. visit.User.u_program!.Select(static row => row.program_id)
                    .Where(id => programsWithSomethingOpen.Contains(id))];
            });
            // Checks the encore by name as well. Two lists that agree but both lack it, or both
            // wrongly contain it, would otherwise pass.
            Assert.Equal(isEncoreOpen, openPrograms.Contains(EventIds.DeckchairEncore));
            Assert.Equal(openPrograms, SysUser.Instance.u_program!.Select(static row => row.program_id)
                .Where(static id => ActingUtil.IsOpen(ActingUtil.GetPopType(id))));
        }
    }

    [Fact]
    public void A_link_that_names_no_event_finds_the_one_that_is_on()
    {
        // No day is set, so the clock stands where this saved game has it. The link carries only
        // the screen's id, and the page has to choose the event.
        using var game = TestGame.SignIn("stage");
        AppSceneManager.Jump(AppScreen.ScreenId_Mypage_EventTop);
        game.WaitForScreen(ScreenType.Mypage_EventTop);
        game.Until(() => game.Sees("Next reward"));
    }

    /// <summary>Loads the data as a player does who comes back at 13:00, so many days after 1 December.</summary>
    static void ReturnOnDay(TestGame game, int day)
    {
        // Day 0 is 1 December itself, so day 7 is 8 December and day 30 is 31 December. The clock
        // has to be set first, as the answers to the two calls below depend on it.
        game.Server.Clock.Now = new DateTime(2019, 12, 1, 13, 0, 0).AddDays(day);
        game.ReloadPlayerData();
        game.Call(SysRequestInfo.Event);
    }

    /// <param name="isExplained">Whether the player has read the explanation and has chosen the levels.</param>
    static void ChooseEncore(TestGame game, int id, bool isExplained = false)
    {
        int explainedFlag = isExplained ? 1 : 0;
        // Replaces the whole row, so whatever was chosen or finished before is forgotten.
        // Explanation and levels share one value here, although the game sets them as separate
        // flags.
        game.Server.ChangePlayer(visit => visit.User.u_event_revival_select = new()
        {
            event_revival_id = 1, event_id = id, selected_flag = 1,
            tutorial_flag = explainedFlag, start_level_flag = explainedFlag
        });
        game.ReloadPlayerData();
    }

    /// <summary>
    /// Goes home first, so the page is entered anew even when it is already open and can't keep
    /// what it showed before. ScreenFor picks the screen, as not all events need to have the same
    /// one.
    /// </summary>
    static void OpenEventPage(TestGame game, int id)
    {
        AppSceneManager.Next(ScreenType.Mypage_Top);
        game.WaitForScreen(ScreenType.Mypage_Top);
        game.Open(AppSceneEventTop.ScreenFor(id), ("event_id", id));
    }

    static void SavePicture(TestGame game, int id, string pictureName)
    {
        // Without the variable the method returns at once and no frames run. A test must therefore
        // not count on a picture to give the page time.
        if (Environment.GetEnvironmentVariable("EVENT_PICTURES") is not { } folder) return;
        game.RunFrames(60);
        game.SavePicture($"{folder}/{id}-{pictureName}.png");
    }
}
