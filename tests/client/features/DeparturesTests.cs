/*
 * Runs the game client against a test server through TestGame and checks what a player reads and
 * reaches on the screens for plays, lessons, casting and outings. A typical test signs in, changes
 * the player's data or the clock on the server, brings that to the client with a reload or another
 * call, opens a screen, taps, and waits with Until for a text, an object or a screen. The order
 * matters, since the client works on its own copy of the data and learns the time from the server.
 * Small helpers find the play in the middle of the board, look up a picture by its name's
 * beginning, and prepare a game in the middle of the outing event.
 */
using System.Numerics;
using Quorel.Core;
using Quorel.Data;
using Quorel.Engine.Devices;
using Quorel.Engine.Playing;
using Quorel.Engine.Scenes;
using Quorel.Engine.Touching;
using Quorel.Engine.Widgets;
using Quorel.Features.Casting;
using Quorel.Features.Departures;
using Quorel.Net.Requests;
using Quorel.Rules;
using Quorel.Ui.Widgets;
using ScreenType = Quorel.Core.AppScreen.ScreenType;

namespace Quorel.Tests.Features;

/// <summary>
/// The tests read and write static state such as Scene.Current, ActingUtil, SysUser and
/// AppSceneDigest.Instance. xUnit doesn't run tests of one collection in parallel, so they can't
/// disturb each other there.
/// </summary>
[Collection("scene")]
public sealed class DeparturesTests
{
    [Fact]
    public void The_board_leads_to_what_waits_and_ends_first()
    {
        const int lessonToDo = 1;
        const int doneLesson = 2;
        const int interruptedLesson = 3;
        const int lessonThatEndsSoon = 11;
        using var game = TestGame.SignIn();
        // Lesson 2 counts as done through its clear flag, and lesson 3 as interrupted through the
        // continue entry. The call after it must come before the list is read, as
        // GetSortedLessonList gets only the play's id and takes the rest from the client.
        game.Server.ChangePlayer(visit =>
        {
            visit.GetOrAddLessonRow(EventIds.IceCream, doneLesson).lesson_clear_flag = 1;
            visit.User.u_continue!.continue_main =
                new() { program_id = EventIds.IceCream, lesson_id = interruptedLesson, use_deck_no = 1 };
        });
        game.Call(Net.Requests.SysRequestInfo.Basic);
        // The board leaves out a lesson that opens only in three days.
        Assert.Equal([interruptedLesson, lessonThatEndsSoon, lessonToDo, doneLesson],
            ActingUtil.GetSortedLessonList(EventIds.IceCream));

        // The board is first opened on the event, so the later tap on "Plays" has to change what
        // is shown. The wait asks for the tab type and a title together, because the type alone
        // wouldn't prove that the tab's plays are on the screen.
        game.Open(ScreenType.Acting_Main, ("program_id", EventIds.IceCream));
        game.Until(() => game.Texts("Title").Contains("Forty-Four Flavours"));
        game.Back();
        game.Until(() => game.Sees("This Week"));
        game.Tap("Plays");
        game.Until(() => ActingUtil.GetTabType(ScreenType.Acting_Main) == ActingUtil.TabType.Main
            && game.Texts("title").Contains("Hotel with One Bath"));

        // After the event's end only the interrupted lesson can still be held.
        game.Server.Clock.Now = game.Server.Clock.Now.AddDays(9);
        // Moving the server's clock isn't enough. This call brings the new time to the client, and
        // then lessons 11, 1 and 2 drop out of the list.
        game.Call(Net.Requests.SysRequestInfo.Basic);
        Assert.Equal([interruptedLesson], ActingUtil.GetSortedLessonList(EventIds.IceCream));
    }

    /// <summary>Links, banners and scripts may name a play that is over.</summary>
    [Theory]
    [InlineData(ScreenType.Acting_Lesson_Top)]
    [InlineData(ScreenType.Acting_Performance_Top)]
    public void A_link_to_what_is_not_on_leads_to_the_board(ScreenType screen)
    {
        const int closedPlay = 5;
        using var game = TestGame.SignIn();
        // One set of arguments serves both screens: the lesson screen is given a lesson and the
        // performance screen a theater. The wait is for the board, not for the screen that was
        // asked for.
        AppSceneManager.Next(screen, ("program_id", closedPlay), ("lesson_id", 1), ("theater_id", closedPlay));
        game.WaitForScreen(ScreenType.Acting_Main);
    }

    /// <summary>
    /// Plays that the player can't open don't count: events, which are closed to new players, and plays of other
    /// weekdays.
    /// </summary>
    [Fact]
    public void Once_the_last_open_play_was_looked_at_its_button_has_no_mark()
    {
        const int playOfAnotherWeekday = 13;
        using var game = TestGame.SignIn("fresh");
        // The added play keeps its new flag through the whole test. So the mark can go out only if
        // plays that can't be opened today are left out of the count.
        game.Server.ChangePlayer(static visit => visit.User.u_program =
            [.. visit.User.u_program!, new() { program_id = playOfAnotherWeekday, new_flag = 1 }]);
        game.ReloadPlayerData();
        game.Open(ScreenType.Acting_Main);
        // The mark is looked up once and watched to the end. That it is active at first has to be
        // checked, or the last wait would also pass with a mark that never appeared.
        var mark = Scene.Current.Root.FindNamed(FooterButtons.Departures)!.FindNamed("Pop")!;
        Assert.True(mark.Active);
        game.Tap("#TutorialDialog/Close");
        game.Tap(Targets.FirstPlay);
        game.Until(() => !mark.Active);
    }

    [Fact]
    public void A_return_to_the_start_forgets_how_plays_are_filtered_and_sorted()
    {
        using var game = TestGame.SignIn("fresh");
        // Act2 and Up differ from the values expected at the end, All and Down, so the final
        // checks can't pass unless something was really reset.
        ActingUtil.SetFilterEnumList([Sys.Filter.Act.Act2, Sys.Filter.Class.All]);
        ActingUtil.SetArrowType(CommonSortButtonSet.ArrowType.Up);
        game.Open(ScreenType.Acting_Main);
        // Opening the board must leave the filter alone. This shows that the reset comes from the
        // return to the start and not from the board.
        Assert.Contains(Sys.Filter.Act.Act2, ActingUtil.GetFilterEnumList());
        AppSceneManager.JumpTop();
        // The filter and the direction are read only after the start screen is reached, as the
        // jump needs frames to run before it is complete.
        game.Until(() => AppSceneManager.CurrentScreen == ScreenType.DownloadShort_Top);
        Assert.Equal([Sys.Filter.Act.All, Sys.Filter.Class.All], ActingUtil.GetFilterEnumList());
        Assert.Equal(CommonSortButtonSet.ArrowType.Down, ActingUtil.GetArrowType());
    }

    /// <summary>
    /// The two filters must both match. Act2 alone finds play 4 and Act2 with Spring finds nothing,
    /// so play 4 belongs to another troupe. The order of the ids counts too, as Assert.Equal
    /// compares the sequences item by item.
    /// </summary>
    [Theory]
    [InlineData(new[] { 1, 2, 3, 4 }, Sys.Filter.Act.All, Sys.Filter.Class.All)]
    [InlineData(new[] { 1 }, Sys.Filter.Act.Act1, Sys.Filter.Class.Spring)]
    [InlineData(new[] { 4 }, Sys.Filter.Act.Act2, Sys.Filter.Class.All)]
    [InlineData(new int[0], Sys.Filter.Act.Act2, Sys.Filter.Class.Spring)]
    public void Plays_are_found_by_act_and_troupe(int[] expectedPlays, params Enum[] filters)
    {
        using var game = TestGame.SignIn("fresh");
        // Ids above 9 are dropped before the comparison, so other plays in the list, such as the
        // weekday play 13, don't change the expected numbers.
        const int highestMainPlay = 9;
        Assert.Equal(expectedPlays, ActingUtil.Get_program_ids(filters).Where(static play => play <= highestMainPlay));
    }

    [Theory]
    [InlineData(CommonSortButtonSet.ArrowType.Down)]
    [InlineData(CommonSortButtonSet.ArrowType.Up)]
    public void The_newest_play_stands_in_the_middle_whichever_way_they_are_sorted(
        CommonSortButtonSet.ArrowType sortDirection)
    {
        using var game = TestGame.SignIn("stage");
        // The direction is set before the board opens, so the board is built with it. Play 4 has
        // to be in the middle for both directions.
        ActingUtil.SetArrowType(sortDirection);
        game.Open(ScreenType.Acting_Main);
        const int newestPlay = 4;
        game.Until(static () => GetMiddlePlay() == newestPlay);
    }

    /// <summary>
    /// The middle item is the active one whose X is exactly 0. While the items move, none may stand
    /// there and the result is null, so callers ask again and again within Until.
    /// </summary>
    static int? GetMiddlePlay() => Scene.Current.Root.FindAll<ActingActItem>(includesInactive: false)
        .FirstOrDefault(static item => item.Object.Position.X == 0)?.ProgramID;

    /// <summary>The header shows the number for the play in the middle, whichever tab was open before.</summary>
    [Fact]
    public void The_header_counts_the_tickets_of_the_play_in_the_middle()
    {
        using var game = TestGame.SignIn();
        game.Open(ScreenType.Acting_Main);
        // The order of the tabs makes the events follow the plays twice, and makes both "Plays"
        // and "This Week" follow the events. A ticket left over from the tab before would show up
        // in either direction.
        foreach (string tab in (string[])["Plays", "Events", "Plays", "Events", "This Week"])
        {
            game.Tap(tab);
            // After a tap the old tab's play may still be in the middle, or none at all. The wait
            // goes on until there is one and it is an event exactly when the tab is "Events".
            game.Until(() => GetMiddlePlay() is { } play
                && (ActingUtil.TypeOf(play) == Sys.ProgramType.Event) == (tab == "Events"));
            bool showsUsualTicket = FindSprite("IconTicket") == "IconTicket00";
            // The tab is in both tuples only so that a failure names the tab at which it happened.
            Assert.Equal((tab, tab != "Events"), (tab, showsUsualTicket));
        }
    }

    /// <summary>
    /// The name is only the beginning of the sprite's name: "IconTicket" finds "IconTicket00".
    /// Single throws if no sprite or more than one begins that way, so the beginning must be unique
    /// in the current scene. Sprites without a name count as empty and don't match.
    /// </summary>
    static string FindSprite(string name) =>
        Scene.Current.Root.FindAll<Sprite>().Select(static sprite => sprite.Name ?? "")
            .Single(sprite => sprite.StartsWith(name, StringComparison.Ordinal));

    [Theory]
    [InlineData(1)]
    [InlineData(EventIds.IceCream)]
    public void A_whole_play_costs_the_ticket_that_the_header_counts(int play)
    {
        using var game = TestGame.SignIn();
        game.Open(ScreenType.Acting_Main, ("program_id", play));
        game.Until(() => game.Sees("Cast Whole Play"));
        // The two pictures have different names, so only their endings can be compared:
        // "IconTicket00" yields "00", and the button's picture must yield the same. One case is an
        // ordinary play, the other an event.
        const string ticketInHeader = "IconTicket", ticketOnButton = "Sw_Ticket";
        Assert.Equal(GetTicketNumber(ticketInHeader), GetTicketNumber(ticketOnButton));

        // The pictures' names end with the two digits of the ticket.
        static string GetTicketNumber(string picture) => FindSprite(picture)[^2..];
    }

    /// <summary>The news leads new players to an event's page, too.</summary>
    [Theory]
    [InlineData(EventIds.IceCream, 0, "Lessons bring scoops")]
    [InlineData(EventIds.Outing, 22, "Outing Map")]
    public void Newcomers_hear_at_an_event_what_opens_it(int id, int days, string linkText)
    {
        using var game = TestGame.SignIn("fresh");
        // The outing event is on only 22 days after the test server's first day, while the other
        // event is on from the start. Signing in again follows the change of the clock, so that
        // the client starts with the new date.
        game.Server.Clock.Now = game.Server.Clock.Now.AddDays(days);
        game.SignInAgain();
        game.Open(ScreenType.Mypage_EventTop, ("event_id", id));
        game.Tap("Close");
        game.Tap(linkText);
        game.Until(() => game.Sees("Events aren't open yet"));
        game.Tap("The First Nine");
        game.WaitForScreen(ScreenType.Mypage_Mission_Rookie);
    }

    [Fact]
    public void A_filtered_board_has_a_dot_for_each_play_and_arrows_for_several()
    {
        using var game = TestGame.SignIn("full");
        game.Open(ScreenType.Acting_Main);
        game.Tap("Plays");
        game.Until(() => game.Texts("title").Contains("Hotel with One Bath"));
        var board = Scene.Current.Root.FindAll<ActingActSelectWindow>(includesInactive: false).Single();
        foreach (var act in Enum.GetValues<Sys.Filter.Act>())
            foreach (var troupe in Enum.GetValues<Sys.Filter.Class>())
            {
                // The same open board is filtered anew for each pair, so dots and arrows must also
                // vanish again when fewer plays remain, not just appear.
                List<Enum> filters = [act, troupe];
                board.OnFilter(filters);
                // The filters alone may find plays that belong to other tabs. The intersection
                // keeps those of the main tab, which the board shows here.
                int playCount = ActingUtil.Get_program_ids(filters)
                    .Intersect(ActingUtil.GetProgramIds(ActingUtil.TabType.Main)).Count();
                bool hasSeveralPlays = playCount > 1;
                // A single play needs no dot, nor does an empty board: 4 plays give 4 dots and
                // arrows, while 1 or 0 plays give no dots and no arrows.
                int expectedDotCount = hasSeveralPlays ? playCount : 0;
                int dotCount = board.Object.FindNamed("Marks")!.Children.Count(static dot => dot.Active);
                bool hasArrows = board.Object.FindNamed("ArrowL")!.Active;
                Assert.Equal((act, troupe, expectedDotCount, hasSeveralPlays), (act, troupe, dotCount, hasArrows));
            }
    }

    /// <summary>What casting promises is what the server counts, in a show and in a duel.</summary>
    [Theory]
    [InlineData(1), InlineData(EventIds.IceCream), InlineData(EventIds.Duels)]
    public void A_cast_is_worth_what_the_server_says(int program)
    {
        using var game = TestGame.SignIn("stage");
        game.Server.ChangePlayer(static visit =>
        {
            // Each cast gets a name with its own number, such as "Gulls 2", so that the end of the
            // test can tell which one is shown.
            foreach (var cast in visit.User.u_deck_performance!) cast.deck_name = $"Gulls {cast.deck_no}";
        });
        game.ReloadPlayerData();
        game.OpenCasting(program);
        ShowTests.WaitForGuests(game);
        game.Tap(Targets.FirstGuest);
        game.Until(() => game.Sees("Boost"));
        var sceneData = AppSceneDigest.Instance!.data;
        long expectedPoints = 0;
        // Nothing is changed here. ChangePlayer is used to reach the server's own calculation, and
        // the result leaves the lambda through expectedPoints. Attribute, team, deck and guest are
        // taken from the open scene, so that server and client reckon with the same choice.
        game.Server.ChangePlayer(visit =>
        {
            var showContext = visit.GetShowContext(
                program, (int)sceneData.BasicInfo.attrType, sceneData.Digest.teamType);
            var unit = visit.GetShowUnit(sceneData.PlayInfo.SelectedDeckNo)!;
            int guestCard = AppSceneDigest.Instance.Guests.CurrentGuestInfo!.cardId;
            var guest = visit.FindGuest(sceneData.PlayInfo.GuestPlayerId, guestCard, showContext)!;
            var estimate = visit.Estimate(showContext, unit, guest, isGuestFromCamp: false, out _);
            expectedPoints = program == EventIds.Duels ? estimate.DuelPoints.Points : estimate.ShowPoints;
        });
        // With 0 points every boost would also give 0, and the comparison below would prove
        // nothing.
        Assert.True(expectedPoints > 0);
        // The client holds one estimate for each boost. The server's single number is multiplied
        // by each factor, and the results must agree in count, order and value.
        var expectedPointsByBoost = ShowEstimate.PointFactorsBySp.Select(factor => factor * expectedPoints);
        Assert.Equal(expectedPointsByBoost, sceneData.Deck.satisfyPoint);

        // When the player turns to the next cast, its name is shown.
        int nextDeckNo = sceneData.PlayInfo.SelectedDeckNo + 1;
        game.Tap("#ArrowR");
        game.Until(() => sceneData.PlayInfo.SelectedDeckNo == nextDeckNo && game.Sees($"Gulls {nextDeckNo}"));
    }

    [Theory, InlineData(1280, 720), InlineData(720, 1280)]
    public void The_text_after_a_casts_estimate_can_be_read_however_long_the_number(int width, int height)
    {
        using var game = TestGame.SignIn("stage");
        game.WindowSize = new(width, height);
        game.OpenCasting(EventIds.Duels);
        ShowTests.WaitForGuests(game);
        game.Tap(Targets.FirstGuest);
        game.Until(() => game.Sees("Boost"));
        long[] pointsByBoost = AppSceneDigest.Instance!.data.Deck.satisfyPoint;
        // The scene's own array is changed in place, before the boost is tapped that shows its
        // last entry. This puts a six-digit number on the page without needing a cast that strong.
        pointsByBoost[^1] = 234_567;
        game.Tap("#Boost5");
        game.Until(() => game.Sees("234,567") && game.Sees("Enough for a great win"));
        Assert.Empty(Legibility.Faults());
    }

    [Fact]
    public void Whoever_has_no_unit_yet_can_cast_one()
    {
        using var game = TestGame.SignIn("stage");
        // Here the client's copy is emptied, not the server's data, and no reload follows that
        // could bring the units back. Opening the casting page then has to create units 1 to 6.
        SysUser.User.u_deck_performance = [];
        game.OpenCasting();
        ShowTests.WaitForGuests(game);
        game.Tap(Targets.FirstGuest);
        game.Until(() => game.Sees("Boost"));
        Assert.Equal([1, 2, 3, 4, 5, 6], SysUser.User.u_deck_performance.Select(static unit => unit.deck_no));
        var shownUnit = AppSceneDigest.Instance!.data.DeckInfo[1].deckInfo;
        // Unit 1 is at index 0 of the player's list but under 1 in the scene's DeckInfo. Both must
        // be the same object and not just equal, so that a change made while casting is also in
        // the player's data.
        Assert.Same(SysUser.User.u_deck_performance[0], shownUnit);
    }

    /// <summary>A lesson or a duel may last longer than its event, whose play can't be played any more then.</summary>
    [Theory]
    [InlineData(19, "Halfway Across")]
    [InlineData(21, "Choose a play. All tickets are returns.")]
    public void Nobody_is_led_back_to_an_event_that_has_ended_meanwhile(int hour, string expectedText)
    {
        using var game = TestGame.SignIn("stage");
        var lastDay = game.Server.Clock.Now.Date.AddDays(12);
        game.Server.Clock.Now = lastDay.AddHours(12);
        // The data is loaded at noon, while the event is on, and the clock then moves on without
        // another reload. At 19 the event's play is still shown and at 21 the board's general
        // text, so the end lies between these hours.
        game.ReloadPlayerData();
        game.Server.Clock.Now = lastDay.AddHours(hour);
        // Any call tells the game what time it is.
        game.Call(SysRequestPerformance.Support);
        game.Open(ScreenType.Acting_Main, ("program_id", EventIds.Duels));
        game.Until(() => game.Sees(expectedText));
    }

    /// <summary>
    /// The player taps again and again where the next page has its start button, which costs LP or SP, or hits Enter
    /// again and again.
    /// </summary>
    /// <param name="tapInterval">The seconds from one tap or key to the next. Keys are also hit slowly, as the player
    /// doesn't have to aim.</param>
    [Theory]
    [InlineData(true, false, 0.2)]
    [InlineData(false, false, 0.2)]
    [InlineData(true, true, 0.2)]
    [InlineData(true, true, 0.7)]
    public void Whoever_taps_on_and_on_comes_to_the_next_page_and_begins_nothing_there(
        bool isLesson, bool usesKeys, double tapInterval)
    {
        using var game = TestGame.SignIn("stage");
        var screen = isLesson ? ScreenType.Acting_Lesson_Top : ScreenType.Acting_Digest_Top;
        OpenPage();
        if (!isLesson) game.Tap(Targets.FirstGuest);
        // The page is visited once beforehand to learn where its start button is. The taps later
        // begin before that page is open, when the button can't be looked up.
        Vector2? startButtonPosition = null;
        game.Until(() =>
        {
            string startButton = isLesson ? "BtnStartBesideQuickRun" : "BtnStart";
            var startButtonArea = Scene.Current.Find(startButton)?.FindFirst<TouchArea>();
            startButtonPosition = startButtonArea == null ? null : PlayingHand.FindTouchPoint(startButtonArea);
            return startButtonPosition != null;
        });
        game.Open(ScreenType.Acting_Main, ("program_id", 1));
        if (!isLesson) OpenPage();
        game.Until(() => game.Sees(isLesson ? "Knocking" : "Ask Others") && game.TakesTaps);
        int lpBefore = AppUser.Lp;
        int spBefore = AppUser.Sp;
        game.TapAt(startButtonPosition!.Value);
        double? arrivalTime = null;
        const double tapSecondsOnNextPage = 0.8;
        // The tapping goes on until 0.8 seconds after "Start" was first seen. At an interval of
        // 0.2 about four taps or keys fall on the new page, at 0.7 one or two.
        while (arrivalTime == null || game.Now < arrivalTime + tapSecondsOnNextPage)
        {
            if (usesKeys) game.PressKey(Key.Enter, waitsForInput: false);
            else game.TapAt(startButtonPosition.Value);
            // The pause is run frame by frame, so the arrival is noted at the frame where "Start"
            // appears and not only at the next tap.
            for (double tapTime = game.Now; game.Now < tapTime + tapInterval;)
            {
                game.RunFrame();
                if (game.Sees("Start")) arrivalTime ??= game.Now;
            }
        }
        // The checks wait until the game takes taps again, so they don't look at a page that is
        // still changing. A start would show as another screen or as spent LP or SP.
        game.Until(() => game.TakesTaps);
        Assert.Equal(screen, AppSceneManager.CurrentScreen);
        Assert.Equal(lpBefore, AppUser.Lp);
        Assert.Equal(spBefore, AppUser.Sp);

        void OpenPage() => game.Open(screen, ("program_id", 1), ("lesson_id", 1),
            ("performance_id", SysUser.Get_currentOpen_id(program_id: 1)));
    }

    [Fact]
    public void Crowns_are_for_missions_and_flowers_for_what_was_learnt()
    {
        using var game = TestGame.SignIn();
        game.Server.ChangePlayer(static visit =>
        {
            foreach (var lesson in visit.User.u_program_lesson!)
            {
                // All missions are undone while every lesson is fully learnt, so the two shares
                // must differ: crowns stay at 0% and flowers don't. A mix-up of the two would be
                // seen at once.
                lesson.mission1_clear_flag = lesson.mission2_clear_flag = lesson.mission3_clear_flag = 0;
                lesson.learning = 100;
            }
        });
        game.ReloadPlayerData();
        game.Open(ScreenType.Acting_Main);
        game.Tap(Targets.FirstPlay);
        game.Until(() => game.Texts("Flowers").Exists(static share => share != "0%"));
        Assert.All(game.Texts("Crowns"), static share => Assert.Equal("0%", share));
    }

    /// <summary>
    /// A player who stays in the game beyond the end of an outing event finds all spots of the map open. More SP bring
    /// nothing there.
    /// </summary>
    [Theory, InlineData(1), InlineData(4)]
    public void After_an_outing_event_every_spot_can_be_visited(int spot)
    {
        using var game = TestGame.SignIn("stage");
        var eventEnd = game.Server.Clock.Now.Date.AddDays(28).AddHours(20);
        // The data is loaded an hour before the event's end and the clock is then set to an hour
        // after it, so the client still holds the event's data but knows that it is over.
        game.Server.Clock.Now = eventEnd.AddHours(-1);
        game.ReloadPlayerData();
        game.Server.Clock.Now = eventEnd.AddHours(1);
        game.Call(SysRequestPerformance.Support);
        game.Open(ScreenType.Acting_OutingMap, ("event_id", EventIds.Outing), ("spot_id", spot));
        game.Until(() => game.Sees("Just an afternoon."));
        game.Tap("Cast Outing");
        game.WaitForScreen(ScreenType.Acting_Digest_Top);
        game.Tap(Targets.FirstGuest);
        game.Until(() => game.Sees("Boost"));
        game.Tap("#Boost5");
        game.Until(() => game.Sees("Boost ×1 would do."));
    }

    [Theory, InlineData(2, true), InlineData(3, false), InlineData(4, false)]
    public void The_outing_map_speaks_of_dark_spots_as_long_as_there_are_some(int doneSpotCount, bool hasDarkSpots)
    {
        // The spot after the last finished one is open too, up to the four there are. With 2 done,
        // spots 1 to 3 are open and spot 4 is dark. With 3 or 4 done, all four are open and the
        // hint must be gone.
        using var game = StartOutingGame(openSpotCount: Math.Min(doneSpotCount + 1, 4), doneSpotCount, waitingSpot: 1);
        game.Open(ScreenType.Acting_OutingMap, ("event_id", EventIds.Outing), ("spot_id", 1));
        Assert.Equal(hasDarkSpots, game.Sees("A dark spot opens after the one before it."));
    }

    [Fact]
    public void A_spot_from_which_nobody_leaves_names_the_one_where_the_outing_waits()
    {
        // The outing is at spot 1 but the map is opened at spot 2, so the text has to name the
        // other spot and not the one shown.
        using var game = StartOutingGame(openSpotCount: 2, doneSpotCount: 1, waitingSpot: 1);
        game.Open(ScreenType.Acting_OutingMap, ("event_id", EventIds.Outing), ("spot_id", 2));
        game.Until(() => game.Sees("The outing waits at Market Steps."));
    }

    /// <summary>The player has already got the spot's last reward, from lessons.</summary>
    [Fact]
    public void After_the_first_good_outing_far_out_the_player_hears_of_higher_levels()
    {
        using var game = StartOutingGame(openSpotCount: 3, doneSpotCount: 3, waitingSpot: 3);
        game.Open(ScreenType.Acting_Digest_Top, ("program_id", EventIds.Outing), ("spot_id", 3),
            ("outing_id", SysUser.User.u_program_outing![0].outing_id));
        game.Tap(Targets.FirstGuest);
        game.Until(() => game.Sees("Boost"));
        game.Tap("#BtnStart");
        game.Until(() => game.Sees("Start here all the same?"));
        game.Tap(Targets.StartAnywayButton);
        // Which button comes next depends on how far the show and its results have got. So at each
        // check all three are tried, until the message appears.
        game.Until(() =>
        {
            foreach (string button in (string[])["OK", "#BtnSkip", "#TouchScreen"]) game.TryTap(button);
            return game.Sees("Outings can reach higher levels now");
        });
    }

    /// <summary>Starts a game on a day of the outing event. One spot has an outing that every cast wins.</summary>
    static TestGame StartOutingGame(int openSpotCount, int doneSpotCount, int waitingSpot)
    {
        var game = TestGame.SignIn("stage");
        const int daysUntilOutings = 22;
        // The time of day is cut off first, so the game begins at 13 o'clock whatever the hour of
        // the server's clock was.
        game.Server.Clock.Now = game.Server.Clock.Now.Date.AddDays(daysUntilOutings).AddHours(13);
        game.Server.ChangePlayer(visit =>
        {
            // The list is emptied before the outing is opened, so that the new outing is at index
            // 0, where its needed points are set to 1.
            visit.User.u_program_outing = [];
            visit.OpenShow(EventIds.Outing, waitingSpot);
            const int pointsOfAnyCast = 1;
            visit.User.u_program_outing[0].need_satisfy_point = pointsOfAnyCast;
            // Spots are opened and cleared from the first one on: 3 open and 1 done give rows for
            // spots 1 to 3, of which only spot 1 is cleared. Spots beyond the open ones get no
            // row.
            visit.User.u_event_outing_spot = [.. Enumerable.Range(1, openSpotCount).Select(spot =>
                new Comm.Core.Api.GenericObjects.User.UEventOutingSpotObject
                {
                    event_id = EventIds.Outing, spot_id = spot, open_flag = 1,
                    clear_flag = spot <= doneSpotCount ? 1 : 0
                })];
        });
        game.ReloadPlayerData();
        game.Call(SysRequestInfo.Event);
        // The game is returned running, with the changes already loaded. The caller has to dispose
        // of it, as the tests do with using.
        return game;
    }

    [Theory]
    [InlineData(false, "You can open it again in a lesson.")]
    [InlineData(true, "A lesson can open the next one.")]
    public void Only_shows_that_a_lesson_has_opened_come_again_in_a_lesson(bool isExtra, string hint)
    {
        using var game = TestGame.SignIn("stage");
        int showId = 0;
        game.Server.ChangePlayer(visit =>
        {
            // Older shows are removed so that the one opened here is the player's only one. Its id
            // is known only to the server, so it is carried out of the lambda for the page's
            // arguments.
            visit.User.u_program_performance = [];
            showId = visit.OpenShow(EventIds.IceCream, isExtra: isExtra)!.Value.Id;
        });
        game.ReloadPlayerData();
        game.Open(ScreenType.Acting_Digest_Top, ("program_id", EventIds.IceCream), ("performance_id", showId));
        game.Tap(Targets.FirstGuest);
        game.Tap("Give Up");
        game.Until(() => game.Sees(hint));
    }

    /// <summary>
    /// A player who comes too late to cast a show, a duel or an outing is told which it was, and is led back.
    /// </summary>
    [Theory]
    [InlineData(0, 1, "performance_id", "The show is over", ScreenType.Acting_Main)]
    [InlineData(0, EventIds.Duels, "etude_id", "The duel is over", ScreenType.Acting_Main)]
    [InlineData(22, EventIds.Outing, "outing_id", "The outing is over", ScreenType.Acting_OutingMap)]
    public void A_player_too_late_for_a_show_reads_which_it_was(
        int days, int program, string idArgument, string title, ScreenType expectedScreen)
    {
        // No show has this id for the player, which gives the page the same situation as a show
        // that has ended.
        const int unknownShow = 99;
        using var game = TestGame.SignIn("stage");
        game.Server.Clock.Now = game.Server.Clock.Now.AddDays(days);
        game.ReloadPlayerData();
        game.Call(SysRequestInfo.Event);
        // Only the name of the id argument tells a show, a duel and an outing apart. The spot is
        // given in all cases, and the outing has to lead back to the map while the others lead to
        // the board.
        game.Open(ScreenType.Acting_Digest_Top, ("program_id", program), (idArgument, unknownShow), ("spot_id", 1));
        game.Until(() => game.Sees(title));
        game.Tap("Close");
        game.WaitForScreen(expectedScreen);
    }

    [Theory]
    [InlineData(960, 1080)]
    [InlineData(1024, 1280)]
    public void Windows_hardly_higher_than_wide_leave_the_tabs_free(int width, int height)
    {
        using var game = TestGame.SignIn();
        game.WindowSize = new(width, height);
        game.Open(ScreenType.Acting_Main);
        // The taps themselves are the check: each tab has to be within reach in these window
        // shapes, whose size is set before the board is laid out.
        game.Tap("This Week");
        game.Tap("Plays");
    }
}
