/*
 * Plays lessons in a TestGame and checks their turns, windows, stories and results, and those of
 * quick runs. OpenLesson reloads the player's data, which brings changes made on the server to the
 * client, and opens the casting page. StartLesson leads from there to the first turn. PlayUntil
 * then taps on until a condition is true, with FindNextTap choosing each tap, and RecordWindows
 * uses it to note the order of the windows. Tests that need only the lesson's screen go round the
 * casting page with StartWithoutCasting.
 */
using Comm.Core.Api;
using Comm.Core.Api.GenericObjects.Others;
using Quorel.Assets;
using Quorel.Core;
using Quorel.Data;
using Quorel.Engine.Devices;
using Quorel.Engine.Motion;
using Quorel.Engine.Playing;
using Quorel.Engine.Scenes;
using Quorel.Engine.Touching;
using Quorel.Engine.Widgets;
using Quorel.Features.Event;
using Quorel.Features.Lesson;
using Quorel.Features.Shop;
using Quorel.Features.Story;
using Quorel.Net;
using Quorel.Net.Requests;
using Quorel.Rules;
using Quorel.Tests.Server;
using Quorel.Text;
using Quorel.Ui.Core;
using Quorel.Ui.Dialog;
using Answer = Comm.Core.Api.Lesson.Step.Response.Main;
using Kind = Quorel.Features.Lesson.LessonLog.PerformanceType;
using ScreenType = Quorel.Core.AppScreen.ScreenType;

namespace Quorel.Tests.Features;

[Collection("scene")]
public sealed class LessonTests
{
    /// <summary>The labels that show how close the actors were before a lesson, and how close they are now.</summary>
    const string ClosenessBefore = "CloseBefore", ClosenessAfter = "CloseAfter";

    /// <summary>The closeness to a card whose first news backstage opens in the next lesson, at 100.</summary>
    const int ClosenessBeforeNews = 98;

    /// <summary>The days after which the event "Small Talk" runs, from the start of a test game.</summary>
    const int DaysUntilSmallTalk = 6;

    /// <summary>
    /// The number of cards in a lesson's unit. The result page has a belt for each of them, so it
    /// is complete only when five are found.
    /// </summary>
    const int CastSize = 5;

    /// <summary>Returns the line that tells how many of a lesson's ten turns are still to come.</summary>
    static string TurnsLeft(int count) => $"{count} left";

    /// <summary>
    /// Returns the cards of the first lesson deck by place, with the lead at index 0 and null for
    /// an empty place. It is a copy, so a value kept from before a change can be compared with a
    /// new one.
    /// </summary>
    static long?[] GetUnitCards()
    {
        var unit = SysUser.Instance.u_deck_lesson![0];
        return [unit.card_no_1, unit.card_no_2, unit.card_no_3, unit.card_no_4, unit.card_no_5];
    }

    /// <summary>
    /// Needs a full cast, since an empty place would throw. The numbers have the order of the deck,
    /// so two results can be compared place by place.
    /// </summary>
    static int[] GetCloseness() => [.. GetUnitCards().Select(static card => SysUser.GetIntimacy(card!.Value))];

    /// <summary>
    /// The reload comes first, so that the casting page is built from what ChangePlayer has just
    /// set on the server.
    /// </summary>
    static void OpenLesson(TestGame game, int program = 1, int lesson = 1)
    {
        game.ReloadPlayerData();
        game.Open(ScreenType.Acting_Lesson_Top, ("program_id", program), ("lesson_id", lesson));
    }

    /// <summary>
    /// The casting page must be open. The screen alone isn't enough to wait for: the first turn
    /// takes a tap only when its hint is there.
    /// </summary>
    static void StartLesson(TestGame game)
    {
        game.Tap("Start");
        game.Until(() => AppSceneManager.CurrentScreen == ScreenType.Acting_Lesson_Game && game.Sees("Tap to go on"));
    }

    /// <summary>Plays the lesson until the condition is true, and closes every window on the way.</summary>
    static void PlayUntil(TestGame game, Func<bool> condition)
    {
        // A condition that is true already ends the method without a tap.
        while (!condition())
        {
            // The condition is part of the wait, because the lesson can reach it by itself while
            // there is nothing to tap.
            game.Until(() => condition() || FindNextTap(game) != null);
            // Asks anew what to tap, and leaves the decision to the loop when the condition has
            // come true or there is nothing to tap any more.
            if (condition() || FindNextTap(game) is not { } tapTarget) continue;
            // A story is read to its end in one go, and the condition isn't looked at meanwhile. A
            // condition about a story must therefore be true as soon as the story begins.
            if (tapTarget == ReadOn)
            {
                StoryTests.ReadUntil(game, static () => !IsReading);
                continue;
            }
            // In auto mode the lesson may go on by itself before the tap.
            game.Until(() => FindNextTap(game) != tapTarget || game.TryTap(tapTarget));
            // A closed window can still be seen while it leaves.
            game.RunFrames(30);
        }
    }

    /// <summary>
    /// Plays on and returns what was shown meanwhile: windows by their titles, and pages by their names.
    /// </summary>
    static List<string> RecordWindows(TestGame game, Func<bool> condition)
    {
        List<string> seenWindows = [];
        (string Title, string Text) lastTexts = default;
        // The recording sits inside the condition, because PlayUntil evaluates that again and
        // again. It can run several times for one window, so it must not note the same one twice.
        PlayUntil(game, () =>
        {
            // These pages are noted the first time they are seen, and never a second time.
            foreach (var (page, isShown) in s_resultPages)
                if (!seenWindows.Contains(page) && isShown(game)) seenWindows.Add(page);
            var openDialogs = Scene.Current.Root.FindAll<UIDialog>().Where(static dialog => dialog.IsActive).ToList();
            // No two windows may be open at once, so a window that doesn't wait for the one before
            // it fails here.
            Assert.InRange(openDialogs.Count, 0, 1);
            foreach (var dialog in openDialogs)
            {
                (string Title, string Text) texts = (dialog.title!.Text, dialog.ui!.FindFirst<Label>()!.Text);
                // A window is new when its title or its text differs from the last one. So two
                // rewards under the same title are noted twice, and one window seen in many polls
                // only once.
                if (texts != lastTexts) seenWindows.Add(texts.Title);
                lastTexts = texts;
            }
            return condition();
        });
        return seenWindows;
    }

    /// <summary>
    /// Pages that are not noted through a UIDialog's title. Each is recognised by something that
    /// stands on it, and the names are only the tests' own.
    /// </summary>
    static readonly (string Page, Func<TestGame, bool> IsShown)[] s_resultPages =
    [
        ("Small Talk", ShowsSmallTalkPoints), ("the cast", ShowsCastsExperience), ("the notebook", ShowsCloseness),
    ];

    static bool ShowsSmallTalkPoints(TestGame game) => game.Sees("#UIDialogResult_Petit");

    static bool ShowsCastsExperience(TestGame game) => game.Sees("#CtrlCheBelt3");

    /// <summary>
    /// The label must have a text, so a page that has yet to be filled doesn't count.
    /// </summary>
    static bool ShowsCloseness(TestGame game) => game.Texts(ClosenessAfter) is [{ Length: > 0 }];

    /// <summary>
    /// A marker and not a text on the screen: PlayUntil compares with it and then reads the story
    /// instead of tapping.
    /// </summary>
    const string ReadOn = "story";
    /// <summary>
    /// Also false while there is no story engine or no player in it, so it can be asked at any
    /// time.
    /// </summary>
    static bool IsReading => StoryEngine.Instance is { scenarioPlayer.isPlayingScenario: true };

    /// <summary>Returns what a player would tap now to go on, or null.</summary>
    static string? FindNextTap(TestGame game)
    {
        // The order matters. A story comes first, then windows with their OK or Close, and the
        // hint to go on comes last, so that it isn't chosen while a window waits for its button.
        if (IsReading) return ReadOn;
        if (game.Sees("OK")) return "OK";
        if (game.Texts("Center").Contains("Close")) return "#Center";
        if (!game.Sees("Tap to go on")) return null;
        // With a new rank on the screen the tap must hit the rank window's own area, not the hint.
        return game.Sees("Up a rank!") ? "#UIDialogRankUp/Col" : "Tap to go on";
    }

    /// <summary>Turns auto mode on for the next lesson.</summary>
    static void SwitchAutoOn()
    {
        // Kept in the global values, so it has to be set before the lesson opens.
        const int autoModeOn = 2;
        AppGlobalManager.SetInt("LessonMain_AutoScrollState", autoModeOn);
    }

    /// <summary>Begins a lesson on the server, without its page of preparations.</summary>
    static void StartWithoutCasting(TestGame game) =>
        game.Call(static done => SysRequestLesson.Start(programId: 1, lessonId: 1, useDeckNo: 1, done));

    /// <summary>
    /// Call it only while a story is open or has just been opened: it reads the ids from the
    /// story's scene, which is null before that.
    /// </summary>
    static void AssertCurrentStory(int program, int lesson, int episode)
    {
        var story = AppSceneStoryMain.Instance!;
        Assert.Equal(program, story.storyProgramId);
        Assert.Equal(lesson, story.storyId);
        Assert.Equal(episode, story.storyEpisodeId);
    }

    [Fact]
    public void Actors_swap_places_and_return_when_the_lesson_isnt_started()
    {
        using var game = TestGame.SignIn();
        // Opened first, so that going back from the casting page leads to this screen at the end.
        game.Open(ScreenType.Acting_Main, ("program_id", 1));
        OpenLesson(game);
        var cardsBefore = GetUnitCards();
        var page = AppSceneLessonUnitSel.Instance!.lessonUnitSel!;

        // The lead stands in the middle, the fourth at the left.
        var (leadCard, fourthCard) = (cardsBefore[0], cardsBefore[3]);
        const string placeAtTheLeft = "#Chr1/CardIcon";
        // The tap chooses the place that the next chosen card is to fill.
        game.Tap(placeAtTheLeft);
        // Choosing the lead for the fourth one's place swaps the two.
        page.userUnitLessonDataUpdate(leadCard!.Value);
        // Only the places 0 and 3 have changed: from A, B, C, D, E the unit becomes D, B, C, A, E.
        // Without the swap the lead would stand in two places.
        Assert.Equal([fourthCard, cardsBefore[1], cardsBefore[2], leadCard, cardsBefore[4]], GetUnitCards());

        game.Tap("Close");
        game.Back();
        game.WaitForScreen(ScreenType.Acting_Main);
        // The lesson was never started, so leaving the page must bring the old unit back.
        Assert.Equal(cardsBefore, GetUnitCards());
    }

    [Fact]
    public void A_lesson_that_was_left_goes_on_where_it_was()
    {
        const string interruptedLesson = "Knocking";
        const string otherLesson = "Being a House";
        using var game = TestGame.SignIn("fresh");
        game.Open(ScreenType.Acting_Main, ("program_id", 1));
        game.Tap(interruptedLesson);
        StartLesson(game);
        game.Tap("Menu");
        game.Tap("Lesson log");
        // No turn has been played yet, so the log has nothing to show.
        game.Until(() => game.Sees("Nothing here yet."));
        game.Tap("Close");
        game.Tap("Go On");
        game.Tap("#TapArea");
        // One tap plays one of the ten turns, which leaves nine. The hint shows that the turn is
        // over and the menu can be opened.
        game.Until(() => game.Sees(TurnsLeft(9)) && game.Sees("Tap to go on"));
        // Kept for the comparison after the break. Together with the nine turns left it shows that
        // the lesson goes on in the same turn.
        string notebookPicture = GetNotebookPicture();
        game.Tap("Menu");
        game.Tap("Pause");
        game.Tap("Yes");
        game.WaitForScreen(ScreenType.Mypage_Top);

        // Another lesson asks before it takes the place of the one that was left.
        game.Open(ScreenType.Acting_Main, ("program_id", 1));
        game.Tap(otherLesson);
        // Cancel must leave the interrupted lesson as it was. Otherwise the next tap couldn't take
        // it up again.
        game.Tap("Cancel");
        game.Tap(interruptedLesson);
        // Catches the moment when the lesson is the current screen and the fade still runs. The
        // lesson must have entered by then, and not only after the fade.
        game.Until(static () => AppSceneManager.CurrentScreen == ScreenType.Acting_Lesson_Game && !AppFade.IsDone);
        Assert.True(AppSceneLesson.Instance!.lessonMain.HasEntered);
        game.Until(() => game.Sees(TurnsLeft(9)));
        Assert.Equal(notebookPicture, GetNotebookPicture());
        game.Tap("Menu");
        game.Tap("Lesson log");
        game.Until(() => game.Sees("After a break the log begins anew."));

        // The small film in the corner of the notebook shows its next picture in each turn.
        static string GetNotebookPicture() => Scene.Current.Root.FindNamed("Film")!.Get<Sprite>()!.Name;
    }

    /// <summary>A turn that was just about to begin by itself waits for the tap, too.</summary>
    [Fact]
    public void A_lesson_waits_for_a_tap_when_auto_mode_ends()
    {
        using var game = TestGame.SignIn();
        SwitchAutoOn();
        OpenLesson(game);
        game.Tap("Start");
        // StartLesson would wait for the hint to tap. Here auto mode must be switched off as soon
        // as the lesson has entered, before the first turn begins by itself.
        game.Until(static () => AppSceneLesson.Instance is { lessonMain.HasEntered: true });
        game.Tap("Auto");
        game.Until(() => game.Sees("Tap to go on"));
        // Still ten turns left: the first one hasn't begun, though it was about to.
        Assert.True(game.Sees(TurnsLeft(10)));
    }

    /// <summary>
    /// Follows the wall through three states: swaying above the floor with some steam, out of sight
    /// while the sea is shown, and back on the floor afterwards.
    /// </summary>
    [Fact]
    public void The_lesson_rooms_wall_rises_with_steam_and_comes_down_again()
    {
        using var game = TestGame.SignIn();
        // Closeness to the lesson's partner opens a story, for which the player would leave the room. So there is none.
        game.Server.ChangePlayer(static visit =>
        {
            const int steamForFourLamps = 80;
            visit.Status.tension = steamForFourLamps;
            visit.User.u_program_lesson!.First(static row => row is { program_id: 1, lesson_id: 1 }).learning = 0;
        });
        OpenLesson(game);
        StartLesson(game);
        var room = AppSceneLesson.Instance!.RehearsalRoom!;
        var wall = room.Object.FindByPath("Picture2")!.Get<Picture>()!;
        // The wall's position is taken as its middle, so half the height is subtracted to get the
        // lower edge. It is turned into the room's coordinates first, as floorY is given in those.
        float GetLowerEdgeOfWall() => room.Object.FromScenePoint(wall.Object.ScenePosition).Y - wall.Height / 2;
        // Positions count from the middle of the stage.
        const float floorY = -130;
        // With four lamps the edge moves between -130 + 20 = -110 and -130 + 35 = -95. Any height
        // between these will do, because the wall never rests.
        const float lowestSwayWithFourLamps = floorY + 20;
        const float highestSwayWithFourLamps = floorY + 35;
        game.Until(() => GetLowerEdgeOfWall() is > lowestSwayWithFourLamps and < highestSwayWithFourLamps);
        // Turns add steam until the sea appears. The number of turns isn't fixed, so the test
        // plays on until it happens.
        PlayUntil(game, () => room.IsSeaShown);
        const float aboveWindow = 500;
        game.Until(() => GetLowerEdgeOfWall() > aboveWindow);
        float GetBootX() => room.Object.FindByPath("Boot")!.Position.X;
        float bootXWhileSeaIsShown = GetBootX();
        PlayUntil(game, () => !room.IsSeaShown);
        // The wall needs some frames to come down. After that its edge may be off the floor by 1
        // at most.
        game.RunFrames(30);
        Assert.InRange(GetLowerEdgeOfWall(), floorY - 1, floorY + 1);
        // The boot must not stay where it stood while the sea was shown.
        Assert.NotEqual(bootXWhileSeaIsShown, GetBootX());
    }

    /// <summary>
    /// The flags are taken down as the turns run out: five turns left show ten signs, three show
    /// eight and one shows three.
    /// </summary>
    [Theory]
    [InlineData(5, "FULLSTEAM!")]
    [InlineData(3, "FULLTEAM")]
    [InlineData(1, "TEA")]
    public void A_lesson_begins_at_full_steam_when_the_last_one_ended_so(int turnsLeft, string lettersOnSignalFlags)
    {
        using var game = TestGame.SignIn();
        game.Server.ChangePlayer(visit =>
        {
            // Both values are needed: the full steam itself, and the number of turns for which it
            // still lasts.
            visit.Status.tension = LessonRules.FullSteam;
            visit.Status.remaining_actorshigh = turnsLeft;
        });
        OpenLesson(game);
        StartLesson(game);
        Assert.True(AppSceneLesson.Instance!.RehearsalRoom!.IsSeaShown);
        // Reads Letter1 to Letter10 in this order. A flag without a letter adds nothing, so the
        // rest moves together: without S and the exclamation mark, "FULLSTEAM!" reads "FULLTEAM".
        var shownLetters = Enumerable.Range(1, 10).SelectMany(signalFlag => game.Texts($"Letter{signalFlag}"));
        Assert.Equal(lettersOnSignalFlags, string.Concat(shownLetters));
    }

    [Fact]
    public void The_first_lesson_leads_new_players_on()
    {
        using var game = TestGame.SignIn("fresh");
        game.Server.ChangePlayer(static visit =>
        {
            // Puts the tutorial at the lesson's step and marks it as unfinished, so that the guide
            // appears.
            visit.User.main_tutorial_id = TutorialStep.Lesson;
            visit.User.main_tutorial_clear_flag = 0;
        });
        const int tutorialLesson = 100;
        OpenLesson(game, lesson: tutorialLesson);
        // The guide speaks on the casting page and again in the lesson. Each time the player has
        // to tap the guide before going on.
        game.Tap(Targets.Guide);
        game.Tap("#BtnStart");
        game.Until(() => game.Sees("Somebody will do something."));
        game.Tap(Targets.Guide);
        PlayUntil(game, static () => AppSceneManager.CurrentScreen == ScreenType.Acting_Main);
        // The lesson itself must have moved the tutorial on by the time the player is back at the
        // board.
        Assert.Equal(TutorialStep.AfterLesson, SysUser.User.main_tutorial_id);
    }

    [Fact]
    public void A_turn_whose_answer_is_lost_counts_once()
    {
        using var game = TestGame.SignIn("fresh");
        OpenLesson(game);
        StartLesson(game);
        // Counts only the calls of a lesson's turn, as other calls may come in between.
        int callCount = 0;
        game.Server.OnCallAnswered = (path, _) => callCount += path.EndsWith("lesson/step") ? 1 : 0;
        // Set right before the tap, so that the answer that is lost belongs to the turn and not to
        // the opening of the lesson.
        game.Server.LosesNextAnswer = true;
        game.Tap("#TapArea");
        game.Until(() => game.Sees(TurnsLeft(9)) && game.Sees("Tap to go on"));
        // The client has to ask twice, once for the lost answer and once again.
        Assert.Equal(2, callCount);
        // Looks into the server's own notes on the lesson. The repeated call must have been
        // recognised, or two turns would be counted.
        game.Server.ChangePlayer(static visit => Assert.Equal(1, visit.Player.Notes.lesson!.turns));
    }

    [Fact]
    public void Closeness_to_the_partner_brings_a_story_and_pearls()
    {
        using var game = TestGame.SignIn();
        // Below the 30 that the window names, so the turns of this lesson have to carry the
        // closeness past it.
        const int closenessBeforeStory = 24;
        game.Server.ChangePlayer(static visit => visit.User.u_program_lesson!
            .First(static row => row is { program_id: 1, lesson_id: 1 }).learning = closenessBeforeStory);
        OpenLesson(game);
        StartLesson(game);
        int pearlsBefore = SysUser.DiamondCount;
        // Taken before the first turn, so the gains at the end can be checked over the whole
        // lesson, on both sides of the story.
        int[] closenessBefore = GetCloseness();
        // The notebook with the results waits until the window is closed.
        PlayUntil(game, () => game.Sees("Reward for closeness") && game.Sees("Pearls ×1"));
        // Gives the notebook time to appear too early. Without these frames the check that it is
        // still missing would prove little.
        game.RunFrames(60);
        Assert.True(game.Sees("Closeness 30: a story for you."));
        Assert.False(game.Sees("Your experience"));
        game.Tap("OK");
        game.Until(() => game.Sees("Your experience"));
        Assert.True(SysUser.DiamondCount > pearlsBefore);

        // The player leaves the lesson for the story, and comes back to it afterwards.
        PlayUntil(game, static () => IsReading);
        // Something was gained before the story already. That makes the sum at the end a real
        // test, since a result that began to count after the story would be too small.
        Assert.NotEqual(closenessBefore, GetCloseness());
        AssertCurrentStory(program: 1, lesson: 1, episode: 1);
        // Reads the story to its end and waits until the lesson takes taps again.
        PlayUntil(game, () => AppSceneManager.CurrentScreen == ScreenType.Acting_Lesson_Game
            && game.Sees("Tap to go on"));
        Assert.Contains(SysUser.User.u_story_program_lesson_episode!,
            static row => row is { program_id: 1, lesson_id: 1, lesson_episode_id: 1 });

        // The story interrupted the lesson. The result counts what was gained before it and after it.
        PlayUntil(game, () => Scene.Current.Root.FindAll<LessonBelt>().Count == CastSize && game.Sees("Tap to go on"));
        var gainTexts = Scene.Current.Root.FindAll<LessonBelt>()
            .Select(static belt => belt.Object.FindByPath("Gain")!.Get<Label>()!.Text);
        var expectedGains = GetCloseness().Zip(closenessBefore, static (now, before) => $"+{now - before}");
        // The belts needn't stand in the order of the deck, because the lead is in the middle. So
        // both lists are sorted as texts before they are compared.
        Assert.Equal(expectedGains.Order(), gainTexts.Order());
    }

    [Fact]
    public void A_player_without_LP_can_eat_and_then_start_the_lesson()
    {
        using var game = TestGame.SignIn();
        game.Server.ChangePlayer(static visit => visit.Status.lp = 0);
        OpenLesson(game);
        // Adds up the numbers of all kinds of food, so it doesn't matter which kind is eaten.
        static long CountFood() => SysUser.GetLpItemList()!.Sum(static item => item.num);
        long foodBefore = CountFood();
        game.Tap("Start");
        game.Until(() => game.Sees("This lesson takes 6."));
        game.Tap("Use");
        game.Tap("Yes");
        // Start isn't tapped again: once the player has eaten, the lesson begins by itself.
        game.Until(() => AppSceneManager.CurrentScreen == ScreenType.Acting_Lesson_Game);
        Assert.Equal(foodBefore - 1, CountFood());
    }

    [Fact]
    public void Five_pearls_restore_all_LP_once()
    {
        const int price = 5;
        using var game = TestGame.SignIn();
        game.Server.ChangePlayer(static visit => visit.Status.lp = 0);
        OpenLesson(game);
        // A window is opened and closed before the one that counts. It must leave nothing behind
        // that would take the pearls a second time.
        game.Tap("Quick Run");
        game.Tap("Close");
        game.Tap("Start");
        int pearlsBefore = SysUser.DiamondCount;
        game.Until(() => game.Sees("More LP"));
        // Presses the pearls' button through the manager. The price is still to be confirmed with
        // Yes.
        UIDialogRecoverManager.Instance!.PressUseJewel(price, Sys.ItemEffectType.LP);
        game.Tap("Yes");
        game.Until(() => AppUser.Lp > 0);
        // LP must be filled up to the player's maximum, and the price taken exactly once.
        Assert.Equal(AppUser.LpMax, AppUser.Lp);
        Assert.Equal(pearlsBefore - price, SysUser.DiamondCount);
    }

    [Fact]
    public void A_quick_run_needs_a_finished_lesson()
    {
        // This player hasn't finished the lesson, so a notice takes the place of a run.
        using var game = TestGame.SignIn();
        OpenLesson(game);
        game.Tap("Quick Run");
        game.Until(() => game.Sees("No quick run yet"));
    }

    [Fact]
    public void Beside_the_result_of_a_quick_run_nothing_can_be_touched()
    {
        using var game = TestGame.SignIn();
        game.Server.ChangePlayer(static visit =>
        {
            // A finished lesson is what makes a quick run possible.
            visit.User.u_program_lesson!
                .First(static row => row is { program_id: 1, lesson_id: 1 }).lesson_clear_flag = 1;
            const int nellsBloomGroup = 1;
            // At 98 the closeness is just short of the 100 that opens the first news, so one run
            // is enough to reach it.
            visit.User.u_card_intimacy!.First(static row => row.bloom_group_id == nellsBloomGroup).intimacy =
                ClosenessBeforeNews;
        });
        OpenLesson(game);
        Assert.True(game.Sees("Only Start fills Nell Abara's hearts."));
        // A mission that the cast will meet is green: the cast is from Spring, and Jonas is in it.
        const string greenTextCode = "[1D7353]";
        Assert.StartsWith(greenTextCode, Scene.Current.Find("MissionText2")!.Get<Label>()!.Text);
        var quickRunButton = Scene.Current.Find("BtnSweep")!;
        // The place is worked out while the button is there. The result hides the button, and the
        // taps below aim at the spot where it stood.
        var buttonPosition = PlayingHand.FindTouchPoint(quickRunButton.FindFirst<TouchArea>()!)!.Value;
        game.Tap("Quick Run");
        PlayUntil(game, () =>
        {
            // The texts are joined, so the name and the experience may stand in one label or in
            // several.
            string nellsGain = string.Concat(game.Texts("Gain3"));
            return nellsGain.Contains("Nell") && nellsGain.Contains("experience +6");
        });
        PlayUntil(game, () => !quickRunButton.ActiveInScene);
        PlayUntil(game, () => game.Sees("News Backstage"));
        game.Until(() => game.Sees("From Nell, and only for you."));
        PlayUntil(game, () => game.Sees("Tap to go on"));
        // A player who taps on and on begins no second run.
        int lpBefore = AppUser.Lp;
        // Taps without a pause for a short span of the game's clock. The loop ends only because
        // TapAt lets that clock run on.
        for (double startTime = game.Now; game.Now < startTime + 0.9;) game.TapAt(buttonPosition);
        game.Until(() => game.Sees("Quick Run") && game.TakesTaps);
        // A second run would have cost LP, so an unchanged number shows that none began.
        Assert.Equal(lpBefore, AppUser.Lp);
    }

    [Theory]
    [InlineData(499, "For 500 biscuits, in Presents: ")]
    [InlineData(99, "Event Story")]
    public void A_quick_run_tells_of_a_small_events_points_and_what_they_reach(int points, string expectedText)
    {
        using var game = TestGame.SignIn("stage");
        // The event runs only on later days. The clock is moved before the new sign-in below, with
        // which the client comes to that day.
        game.Server.Clock.Now = game.Server.Clock.Now.AddDays(DaysUntilSmallTalk);
        game.Server.ChangePlayer(visit =>
        {
            visit.GetOrAddLessonRow(program: 1, lesson: 1).lesson_clear_flag = 1;
            // The points begin just short of a reward, and the run must carry them past it: 499
            // has to reach the 500 for biscuits, and 99 the event's story.
            visit.GainEventPoints(EventIds.SmallTalk, points);
            visit.Status.player_exp = visit.World.Rank(visit.Status.player_rank).exp; // far below the next rank
        });
        game.SignInAgain();
        OpenLesson(game);
        game.Tap("Quick Run");
        game.Until(() => game.Sees(expectedText));
        // The cards that the event favours find more biscuits: two of this cast's five.
        Assert.Contains("+40 biscuits", game.Texts("Text"));
    }

    [Fact]
    public void A_quick_run_says_that_what_it_found_has_no_room()
    {
        using var game = TestGame.SignIn();
        game.Server.IsLucky = true; // something is found in each turn
        game.Server.ChangePlayer(static visit =>
        {
            visit.GetOrAddLessonRow(program: 1, lesson: 1).lesson_clear_flag = 1;
            foreach (var item in visit.World.Master.m_item!)
            {
                // Fills each kind of item up to its limit. With a limit of 99 and 20 in the
                // pocket, for example, 79 are added.
                int missingCount = item.num_max_limit - visit.ItemCount(item.item_id);
                visit.TryReceive((int)Sys.ItemType.TrainingItem, missingCount, item.item_id);
            }
            const int coach = 411;
            const int starCoach = 421;
            const int maxCoachCount = 999;
            // The coaches are kept as a number for each kind and not as single cards, so they are
            // filled to their own limit of 999.
            visit.User.u_card_material = [new() { card_id = coach, num = maxCoachCount },
                new() { card_id = starCoach, num = maxCoachCount }];
            // The limit is set to the number of cards that the player has, so there is no room for
            // another one either.
            visit.Status.card_max = visit.User.u_card!.Length;
        });
        OpenLesson(game);
        game.Tap("Quick Run");
        PlayUntil(game, () => game.Sees("Your pockets are full"));
    }

    /// <summary>
    /// A wide and a narrow window are tried, since the list's width and the place of its contents
    /// depend on the window's shape.
    /// </summary>
    [Theory]
    [InlineData(1280, 720)]
    [InlineData(600, 1000)]
    public void What_a_quick_run_has_brought_lies_between_the_edges_of_its_list(int width, int height)
    {
        using var game = TestGame.SignIn();
        // Set before the page opens, so that the page is laid out for this size from the start.
        game.WindowSize = new(width, height);
        game.Server.ChangePlayer(static visit => visit.User.u_program_lesson!
            .First(static row => row is { program_id: 1, lesson_id: 1 }).lesson_clear_flag = 1);
        OpenLesson(game);
        game.Tap("Quick Run");
        PlayUntil(game, () => game.Sees("Found on the way:"));
        // Single throws unless there is exactly one such list, so a second one left over would be
        // noticed.
        var reward = Scene.Current.Root.FindAll<LessonSweepReward>().Single().Object;
        var listCamera = Camera.FindForLayer(reward.Layer)!;
        // The list is everything that its camera sees, from 0 at the left to 1 at the right.
        float ToViewportX(Widget widget, float x) =>
            listCamera.SceneToViewport(widget.Object.ToScenePoint(new(x, 0, 0))).X;
        const float roundingError = 0.001f;
        // Only sprites and pictures are checked, and labels are left out. Each one's left and
        // right edge must lie within the view, and the small tolerance applies only to the outer
        // side.
        Assert.All(reward.FindAll<Widget>().Where(static widget => widget is Sprite or Picture), widget =>
        {
            Assert.InRange(ToViewportX(widget, widget.Area.X), -roundingError, 1);
            Assert.InRange(ToViewportX(widget, widget.Area.Right), 0, 1 + roundingError);
        });
    }

    /// <summary>Most lessons find two or three things, whose names need two lines. This one finds seven.</summary>
    [Fact]
    public void All_names_of_what_a_lesson_or_a_quick_run_has_found_stand_above_the_chests()
    {
        // Seven cards, given to the quick run's list first and to the lesson's own result
        // afterwards. Both must make room for the long text.
        int[] foundCards = [411, 412, 413, 421, 422, 423, 431];
        ItemEventInfoObject[] foundItems = [.. foundCards.Select(static card =>
            new ItemEventInfoObject { type = (int)Sys.ItemType.Card, option_id = card, num = 1 })];
        using var game = TestGame.SignIn();
        OpenLesson(game);
        var reward = AppUIManager.CreateInstance<LessonSweepReward>(AppSceneLessonUnitSel.RewardPath,
            App.UI.Front, AppSceneLessonUnitSel.TagName);
        // What was found has to be downloaded before Init builds the list, so the test waits until
        // the download is no longer pending.
        var download = reward.Run(SysDownload.DownloadGained(foundItems, AppSceneLessonUnitSel.TagName));
        game.Until(() => !download.IsPending);
        reward.Init([], playerExp: 0, new(), foundItems, AppSceneLessonUnitSel.TagName);
        reward.OpenChests();
        AssertNamesAboveChests(reward.Object);

        SwitchAutoOn();
        StartWithoutCasting(game);
        // The finds are written into the server's notes on the lesson. Those exist only after the
        // lesson has started, so this can't come earlier.
        game.Server.ChangePlayer(visit => visit.Player.Notes.lesson!.finds = foundItems);
        game.Open(ScreenType.Acting_Lesson_Game, ("program_id", 1), ("lesson_id", 1));
        PlayUntil(game, static () => FindNamesLabel(Scene.Current.Root) is { Text: not "" });
        AssertNamesAboveChests(Scene.Current.Root);

        // Null while the page or its label doesn't exist yet, so it can be polled.
        static Label? FindNamesLabel(SceneObject page) => page.FindNamed("FoundNames")?.Get<Label>();

        void AssertNamesAboveChests(SceneObject page)
        {
            game.Until(() => FindNamesLabel(page) is { Text: not "" });
            var names = FindNamesLabel(page)!;
            var firstChest = names.Object.Parent!.FindNamed("Drop1")!;
            const int usualLineCount = 2, maxLineCount = 9;
            // Three lines at least show that the text has really outgrown its usual two. Otherwise
            // the check of the distance below would be too easy to pass.
            Assert.InRange(names.LineCount, usualLineCount + 1, maxLineCount);
            // Positions are taken as the middle of a widget and y grows upwards, so half the
            // height is subtracted for the lower edge and added for the upper one.
            float lowerEdgeOfNames = names.Object.Position.Y - names.TextHeight / 2;
            float upperEdgeOfChest = firstChest.Position.Y + firstChest.Get<Widget>()!.Height / 2;
            const float allowedOverlap = 3;
            // The names may reach into the chest by 3 at most.
            Assert.True(lowerEdgeOfNames >= upperEdgeOfChest - allowedOverlap, $"{lowerEdgeOfNames}");
        }
    }

    /// <summary>
    /// The levels are tried both ways round. A result that picked the copy by its level, the higher
    /// or the lower, would fail in one of the two cases.
    /// </summary>
    [Theory]
    [InlineData(1, 20)]
    [InlineData(20, 1)]
    public void Of_two_copies_of_a_card_the_result_shows_the_one_that_played(int idleLevel, int playingLevel)
    {
        using var game = TestGame.SignIn();
        game.Server.ChangePlayer(visit =>
        {
            var unit = visit.User.u_deck_lesson![0];
            var firstCopy = visit.User.u_card!.First(card => card.card_no == unit.card_no_1);
            var cardKind = visit.World.Card(firstCopy.card_id)!;
            var secondCopy = visit.AddCard(cardKind);
            // The new copy takes the lead's place in the deck, and the old one stays in the
            // player's list without playing.
            unit.card_no_1 = secondCopy.card_no;
            foreach (var (card, level) in new[] { (firstCopy, idleLevel), (secondCopy, playingLevel) })
            {
                card.card_level = level;
                // The experience is set to what the level needs in total, so that the two agree
                // when the lesson adds more.
                card.card_exp = (uint)CardGrowth.TotalExp(visit.World.GameRules.card!, cardKind, level);
            }
        });
        // StartWithoutCasting doesn't reload, unlike OpenLesson, so the client has to get the new
        // copy and the deck here.
        game.ReloadPlayerData();
        SwitchAutoOn();
        StartWithoutCasting(game);
        game.Open(ScreenType.Acting_Lesson_Game, ("program_id", 1), ("lesson_id", 1));
        PlayUntil(game, () => Scene.Current.Root.FindAll<LessonBelt>().Count == CastSize && game.Sees("Tap to go on"));

        const int middle = 2; // where the lead stands
        var leadBelt = Scene.Current.Root.FindAll<LessonBelt>()[middle].Object;
        var texts = leadBelt.FindAll<Label>().Select(static label => label.Text).ToList();
        Assert.Contains($"Lv {playingLevel}", texts);
        // The lead's gain is as high as the LP that the lesson takes.
        Assert.Contains($"+{SysMaster.GetProgramLessonObject(program_id: 1, lesson_id: 1)!.need_lp}", texts);
    }

    [Theory]
    [InlineData(0, 1, "1/3")]
    [InlineData(2, 3, "3/3")]
    [InlineData(3, 3, "3/3")]
    public void A_camps_card_counts_up_to_its_stage(int stageBefore, int stageNow, string expectedText)
    {
        using var game = TestGame.SignIn();
        // The lesson is begun only to have its screen, on which the camp's card is then laid by
        // hand.
        StartWithoutCasting(game);
        game.Open(ScreenType.Acting_Lesson_Game, ("program_id", 1), ("lesson_id", 1));
        var campResult = AppUIManager.CreateInstance<LessonCampResult>(LessonCampResult.Path,
            App.UI.Front, AppSceneLesson.TagName);
        const int turnsTogether = 2;
        // Show gets the state before and after, of which only the stage and the number of turns
        // matter here. From stage 2 to 3 the card ends at "3/3", and it stays there when the stage
        // was 3 before.
        campResult.Run(campResult.Show(new() { specialtraining = stageBefore },
            new() { specialtraining = stageNow, cutin_count = turnsTogether }, AppSceneLesson.TagName));
        // Waits for +0, +1 and +2 in turn, so a card that jumped straight to its last number would
        // fail.
        for (int turns = 0; turns <= turnsTogether; turns++) game.Until(() => game.Sees($"Turns together: +{turns}"));
        game.Until(() => game.Sees("#TapHint"));
        Assert.Equal([expectedText], game.Texts("TrainingNum"));
    }

    [Theory]
    [InlineData(EventIds.Vote, 8, "Barnaby Underhill")]
    [InlineData(EventIds.Camp, 15, "Milo Haddad")]
    [InlineData(EventIds.Outing, 22, "The Long Way Round")]
    public void Lessons_of_events_have_more_partners(int program, int days, string partner)
    {
        using var game = TestGame.SignIn();
        game.Server.Clock.Now = game.Server.Clock.Now.AddDays(days);
        // Asks for the events again after the clock was moved, as the client hasn't signed in
        // anew.
        game.Call(SysRequestInfo.Event);
        OpenLesson(game, program);
        game.Until(() => game.Sees(partner));
        StartLesson(game);
        // One turn is played with the partner, which leaves nine of ten. So the lesson can be
        // played and not only opened.
        PlayUntil(game, () => game.Sees(TurnsLeft(9)));
    }

    /// <summary>
    /// Two endings are tried. Lesson 1 ends together with the event, while lesson 11 has an earlier
    /// end of its own, and the reason shown must tell which it was.
    /// </summary>
    [Theory]
    [InlineData(1, 8, 20, "The event is over. The chairs are still warm.")]
    [InlineData(11, 4, 12, "This lesson's time is up.")]
    public void A_player_too_late_to_start_a_lesson_comes_back_to_the_board(
        int lesson, int day, int hour, string reason)
    {
        using var game = TestGame.SignIn("stage");
        var endTime = new DateTime(2019, 12, day, hour, 0, 0);
        // One minute before the end the casting page still opens. The clock passes the end while
        // the player stands on that page.
        game.Server.Clock.Now = endTime.AddMinutes(-1);
        game.SignInAgain();
        game.Open(ScreenType.Acting_Lesson_Top, ("program_id", EventIds.IceCream), ("lesson_id", lesson));
        game.Server.Clock.Now = endTime.AddMinutes(1);
        game.Tap("Start");
        game.Until(() => game.Sees(reason));
        game.Tap("Close");
        game.WaitForScreen(ScreenType.Acting_Main);
    }

    /// <summary>News and shows lead away from the lesson, and back into it.</summary>
    [Fact]
    public void News_and_shows_of_an_event_come_up_in_its_lesson()
    {
        using var game = TestGame.SignIn();
        OpenLesson(game, EventIds.Duels);
        StartLesson(game);
        const int turnThatOpensDuel = 4;
        game.Server.ChangePlayer(static visit =>
        {
            // Fixes the turn in which the duel comes. This must be done after the start, because
            // the server has no notes on the lesson before it.
            visit.Player.Notes.lesson!.show_turn = turnThatOpensDuel;
            // A duel that is open already would keep the lesson from opening one.
            foreach (var duel in visit.User.u_program_etude ?? []) duel.showing_flag = 0;
        });
        // The news comes up first and is checked while its story is open. The lesson must return
        // before the duel can lead away from it again.
        PlayUntil(game, static () => AppSceneManager.CurrentScreen == ScreenType.Story_Game);
        AssertCurrentStory(EventIds.Duels, lesson: 1, episode: 20);
        PlayUntil(game, static () => AppSceneManager.CurrentScreen == ScreenType.Acting_Lesson_Game);
        PlayUntil(game, static () => AppSceneManager.CurrentScreen == ScreenType.Acting_Digest_Top);
        ShowTests.WaitForGuests(game);
        // One guest is let in, and then the player gives up, which is the shortest way out of the
        // duel.
        game.Tap(Targets.FirstGuest);
        game.Tap("Give Up");
        game.Tap("Yes");
        game.WaitForScreen(ScreenType.Acting_Lesson_Game);
        // The duel came in the fourth turn, so 10 - 4 = 6 turns are left. The way out and back
        // must not use up another one.
        game.Until(() => game.Sees(TurnsLeft(10 - turnThatOpensDuel)));
    }

    /// <summary>
    /// What turns can bring, whether the actor is the lesson's partner, the closeness to the partner before the turn,
    /// and the lines that the notebook shows.
    /// </summary>
    static readonly (Answer Turn, bool IsPartner, int Closeness, Kind[] ExpectedKinds)[] s_turns =
    [
        (new(), IsPartner: true, Closeness: 0, []),
        (new() { add_point = 5, add_point_actorshigh = 3 }, IsPartner: false, Closeness: 28,
            [Kind.kUnitFriendship, Kind.kActorsHighUnitFriendship]),
        (new() { add_point = 3, add_point_actorshigh = 4, lesson_adv_flag = 1 }, IsPartner: true, Closeness: 25,
            [Kind.kFriendship, Kind.kActorsHighFriendship, Kind.kFriendshipComplete]),
        (new() { add_point = 3, add_point_actorshigh = 4, lesson_adv_flag = 1 }, IsPartner: true, Closeness: 30,
            [Kind.kFriendship, Kind.kActorsHighFriendship]),
        (new() { rank_up_flag = 1 }, IsPartner: true, Closeness: 0, []),
        (new() { add_player_exp = 3, add_player_exp_boost_card = 15, rank_up_flag = 1, loop_rank_up_flag = 1 },
            IsPartner: true, Closeness: 0, [Kind.kExp, Kind.kPlayerExpBoost, Kind.kRankUp]),
        (new()
        {
            drop_card_flag = 1, drop_item_flag = 1, add_tension = 10, actorshigh_flag = 1, remaining_actorshigh = 5
        }, IsPartner: true, Closeness: 0, [Kind.kItemDrop, Kind.kNewMember, Kind.kTension, Kind.kFeverStart]),
        (new() { remaining_actorshigh = 2 }, IsPartner: true, Closeness: 0, [Kind.kFeverCount]),
        (new() { add_player_exp_actorshigh = 7 }, IsPartner: true, Closeness: 0, [Kind.kFeverEnd]),
        (new() { etude_flag = 1 }, IsPartner: true, Closeness: 0, [Kind.kEventEtude]),
    ];

    [Fact]
    public void The_notebook_tells_what_a_turn_brought()
    {
        using var game = TestGame.SignIn();
        // No lesson is open here, so the texts that its notebook uses are loaded by hand before
        // lines are made from them.
        TesselLib.FixedStringManager.Instance!.LoadCategoryAsync(FixedStringAppCategory.ID.LessonMain);
        game.Until(static () => TesselLib.FixedStringManager.Instance!.IsLoaded(FixedStringAppCategory.ID.LessonMain));
        foreach (var (answer, isPartner, closeness, expectedKinds) in s_turns)
        {
            // A story is announced only when the turn itself reaches it: 25 + 3 + 4 = 32 passes 30
            // and adds kFriendshipComplete. From 30 on the same gain adds no such line, though
            // lesson_adv_flag is set in both cases.
            var lines = LessonLog.CreateLines(
                answer, turn: 10, isLast: true, "Nell", isPartner, isFromCamp: false, closeness);
            // The first two and the last two of these lines stand in the notebook after every lesson's last turn.
            Kind[] allKinds =
                [Kind.kLessonCount, Kind.kChrLesson, .. expectedKinds, Kind.kLessonCount, Kind.kLessonEnd];
            // The order counts as well, since the notebook shows the lines one below the other.
            Assert.Equal(allKinds, lines.Select(static line => line.Kind));
        }
        var turnLines = LessonLog.CreateLines(new() { add_player_exp = 3 }, turn: 1, isLast: false, actorName: "",
            isPartner: true, isFromCamp: false, closeness: 0);
        var expLine = turnLines.Single(static line => line.Kind == Kind.kExp);
        Assert.Equal("Your experience", expLine.Message);
        Assert.Equal("+3", expLine.Gain);
    }

    /// <summary>The page shows how much was learnt, and a lamp for each story that opens on the way.</summary>
    [Fact]
    public void A_lessons_result_shows_how_much_was_learnt()
    {
        using var game = TestGame.SignIn("full");
        // One step short of the end, so that this lesson completes it and the page has a change to
        // show, from 99% to 100%.
        game.Server.ChangePlayer(static visit => visit.GetOrAddLessonRow(program: 1, lesson: 1).learning = 99);
        OpenLesson(game);
        StartLesson(game);
        PlayUntil(game, () => ShowsCloseness(game));
        Assert.Equal("99%", game.Texts(ClosenessBefore)[0]);
        Assert.Equal("100%", game.Texts(ClosenessAfter)[0]);
        const string litLamp = "Lamp_Master_1";
        // At 100% the learning has passed all three stories, so no lamp may be left dark.
        foreach (string lamp in (string[])["Lamp1", "Lamp2", "Lamp3"])
            Assert.Equal(litLamp, ScreenFinder.FindByPath(lamp)[0].Get<Sprite>()!.Name);
    }

    [Fact]
    public void A_new_rank_has_a_window_for_each_thing_and_ends_with_a_tap()
    {
        using var game = TestGame.SignIn();
        // The rank's window is made by hand further down, so a screen without a lesson is enough
        // to show it on.
        game.Open(ScreenType.Menu_Item_Consume);
        // Set by the function given to In. It tells the test that the rank's window is done, which
        // can't be seen from the texts alone.
        bool hasLeft = false;
        UIDialogManager.CreateRankUp(AppTag.Dynamic).In(() => hasLeft = true, beforeRank: 9, afterRank: 10,
            opensStory: true, opensProgram: true, opensSpot: true, opensFriend: true,
            [new() { type = (int)Sys.ItemType.FreeDiamond, num = 5 },
                new() { type = (int)Sys.ItemType.ConsumeItem, num = 1, option_id = (int)Sys.ItemID.PremiumMedal }]);
        // Each thing that opens has a window, and so has each reward. The two rewards share a
        // title and are told apart by their texts.
        Assert.Equal(
        [
            "A new episode is open", "New on the board", "New at Shifts", "Room for more friends",
            "Reward for your rank", "Reward for your rank",
        ], RecordWindows(game, () => game.Sees("Tap to go on")));
        // The window must wait for the tap, so it is given time in which it could wrongly leave by
        // itself.
        game.RunFrames(120);
        Assert.False(hasLeft);
        game.Tap("Tap to go on");
        game.Until(() => hasLeft);
    }

    [Fact]
    public void Keys_close_a_new_ranks_windows_one_by_one_and_then_itself()
    {
        using var game = TestGame.SignIn();
        game.Open(ScreenType.Menu_Item_Consume);
        bool hasLeft = false;
        // From 9 to 12 makes the three ranks in the title. With two things switched off and no
        // rewards, just two windows come before the end.
        UIDialogManager.CreateRankUp(AppTag.Dynamic).In(() => hasLeft = true, beforeRank: 9, afterRank: 12,
            opensStory: true, opensProgram: true, opensSpot: false, opensFriend: false, rewards: null);
        game.Until(() => game.Sees("A new episode is open"));
        Assert.True(game.Sees("Up 3 ranks!"));
        // Back closes the first window and Enter the second. Each press must close one window
        // only, so the next window is waited for in between.
        game.Back();
        game.Until(() => game.Sees("New on the board"));
        game.PressKey(Key.Enter);
        game.Until(() => game.Sees("Tap to go on"));
        // The last window is closed, but the rank itself still stands and needs one more key.
        Assert.False(hasLeft);
        game.PressKey(Key.Enter);
        game.Until(() => hasLeft);
    }

    /// <summary>
    /// A lesson ends with the story, then Small Talk, what the cast has gained, news backstage, the notebook and the
    /// missions. Each window waits until the one before has left.
    /// </summary>
    [Fact]
    public void A_lesson_tells_all_that_it_has_brought_in_its_order()
    {
        using var game = TestGame.SignIn("full");
        game.Server.Clock.Now = game.Server.Clock.Now.AddDays(DaysUntilSmallTalk);
        // Like the other changes on the server, this must come before the new sign-in, from which
        // the client gets them.
        LetStoryGoOn(game);
        game.Server.ChangePlayer(static visit =>
        {
            // The first mission wants Full Steam, which is on already.
            visit.Status.tension = LessonRules.FullSteam;
            visit.Status.remaining_actorshigh = 5;
            var ownLesson = visit.GetOrAddLessonRow(program: 1, lesson: 1);
            // Only the first mission is left open. So the lesson brings that mission's reward and,
            // with the other two done already, the window for all three.
            ownLesson.mission1_clear_flag = 0;
            ownLesson.mission2_clear_flag = ownLesson.mission3_clear_flag = 1;
            var leadCard = visit.User.u_card!.First(card => card.card_no == visit.User.u_deck_lesson![0].card_no_1);
            // Closeness is kept for a group of cards and not for a single copy, so the lead's card
            // has to be traced to its group first.
            int leadGroup = visit.World.Card(leadCard.card_id)!.bloom_group_id;
            visit.User.u_card_intimacy!.First(row => row.bloom_group_id == leadGroup).intimacy = ClosenessBeforeNews;
            // With no news read yet, the closeness of 98 can open the first news in this lesson.
            visit.User.u_story_backstage_episode = [];
        });
        game.SignInAgain();
        OpenLesson(game);
        StartLesson(game);
        // The lesson is played inside the call of RecordWindows, up to the return to the board.
        // The list must match in full, so an extra window fails as well as a missing one.
        Assert.Equal(
        [
            "A new episode is open", "Small Talk", "the cast", "News Backstage", "the notebook", "Mission reward",
            "All three missions done",
        ], RecordWindows(game, static () => AppSceneManager.CurrentScreen == ScreenType.Acting_Main));
    }

    /// <summary>A device knows how close the player was before a lesson only when the lesson began there.</summary>
    [Fact]
    public async Task A_lesson_that_another_device_has_begun_tells_only_what_it_brought_here()
    {
        using var game = TestGame.SignIn("full");
        game.Server.ChangePlayer(static visit => visit.GetOrAddLessonRow(program: 1, lesson: 1).learning = 5);
        OpenLesson(game);
        StartLesson(game);
        // Uses the same id as the game's client, so the server takes both for the same player.
        using var otherDevice = new TestClient(game.Server.Address, ApiCommManager.Instance!.Uuid);
        // Ends the lesson that was begun here, so that the other device can begin its own.
        await otherDevice.Get(Calls.LessonDestruction);
        game.Server.ChangePlayer(static visit =>
        {
            var ownLesson = visit.GetOrAddLessonRow(program: 1, lesson: 1);
            // The learning goes on without this device. What it may have kept from its own start,
            // a learning of 5, no longer fits the lesson that it takes up below.
            ownLesson.learning = 100;
            const int lessonsOnOtherDevice = 20;
            ownLesson.clear_count += lessonsOnOtherDevice;
        });
        await otherDevice.Get(Calls.LessonStart, new() { program_id = 1, lesson_id = 1, use_deck_no = 1 });
        // The client is started anew and then resumes the lesson by its ids, so it has to rely on
        // the server and on what was saved.
        game.Restart();
        game.SignInAgain();
        game.Call(static done => SysRequestLesson.Resume(programId: 1, lessonId: 1, done));
        AppSceneLesson.Open(program: 1, lesson: 1, isResumed: true);
        game.Until(() => AppSceneManager.CurrentScreen == ScreenType.Acting_Lesson_Game && game.Sees("Tap to go on"));
        PlayUntil(game, () => game.Sees("All Ashore") && game.Sees("Tap to go on"));
        game.Tap("Tap to go on");
        game.Until(() => game.Sees($"#{ClosenessAfter}") && game.Sees("Tap to go on"));
        // The closeness now is shown, but the one before is left out. An old number from this
        // device would claim a gain that the lesson never brought.
        Assert.False(game.Sees($"#{ClosenessBefore}"));
    }

    [Fact]
    public void A_quick_run_tells_that_the_story_goes_on()
    {
        using var game = TestGame.SignIn("full");
        // Comes before OpenLesson, whose reload takes the change to the client.
        LetStoryGoOn(game);
        OpenLesson(game);
        game.Tap("Quick Run");
        PlayUntil(game, () => game.Sees("A new episode is open"));
    }

    /// <summary>
    /// Makes the next episode due. The episodes so far are marked as read and the story's
    /// experience is set very high, so neither of them holds the story back.
    /// </summary>
    static void LetStoryGoOn(TestGame game) => game.Server.ChangePlayer(static visit =>
    {
        foreach (var row in visit.User.u_story_episode!) row.read_flag = 1;
        visit.Status.story_exp = 1_000_000;
    });
}
