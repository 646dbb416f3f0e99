/*
 * Plays through the tutorial, the help pages and the guided tour in a whole game running against a
 * test server. A test usually starts or signs in a game, changes the player on the server, lets
 * the client load that change, and then presses keys or taps until the expected words or screen
 * appear. Strings beginning with "#" name objects on the page, others are texts to be read there.
 * Waiting is done with Until, because most effects need some frames. ComeBack prepares the tour
 * for the tests of a returning player.
 */
using System.Numerics;
using Quorel.Assets;
using Quorel.Core;
using Quorel.Data;
using Quorel.Engine.Devices;
using Quorel.Engine.Playing;
using Quorel.Features.Tutorial;
using Quorel.Net.Requests;
using Quorel.Ui.Chrome;
using ScreenType = Quorel.Core.AppScreen.ScreenType;

namespace Quorel.Tests.Features;

/// <summary>
/// These tests reach the game through static instances such as TutorialMainManager.Instance and
/// SysUser.Instance. The shared collection keeps xUnit from running them beside other classes that
/// are in it.
/// </summary>
[Collection("scene")]
public sealed class TutorialTests
{
    /// <summary>The parts round the tutorial's spotlight, which keep taps from the rest of the page.</summary>
    const string TouchBlocks = "#CtrlCol";

    /// <summary>A place near the screen's corner, where no button is and no spotlight.</summary>
    static readonly Vector2 s_emptySpot = new(40, 40);

    [Fact]
    public void The_guide_says_what_comes_next_at_each_step()
    {
        using var game = TestGame.Start();
        game.WaitForScreen(ScreenType.Title_Top);
        var tutorial = TutorialMainManager.Instance!;
        int doneStepCount = 0;

        // The guide's sentences have these words where the event's own belong.
        const string endTimePlaceholder = "イベント終了時刻", pointNamePlaceholder = "イベントPt名";
        // The pairs at the end are put into the guide's sentences in place of the placeholder
        // words, which is why the texts awaited below contain "20:00" and "cherries".
        tutorial.InNavi(TutorialMainDef.ID.Event_Revival_1, () => doneStepCount++,
            (endTimePlaceholder, "20:00"), (pointNamePlaceholder, "cherries"));
        game.Until(() => game.Sees("An old page of the board is up again, until 20:00."));
        Assert.True(tutorial.IsFilter);
        // Back must not break the step off. Nothing else is pressed before the second sentence, so
        // Back leads on to it, and the callback has to wait for the last text.
        game.Back();
        Assert.Equal(0, doneStepCount);
        game.Until(() => game.Sees("What to collect: cherries."));
        game.PressKey(Key.Enter);
        game.Until(() => doneStepCount == 1);
        // The step has no more texts. Developers are told of that, and the tutorial goes on at once.
        game.AllowErrors();
        // Here the callback runs inside the call itself: the count is compared right afterwards,
        // with no frame between.
        tutorial.InNavi(TutorialMainDef.ID.Event_Revival_1, () => doneStepCount++);
        Assert.Equal(2, doneStepCount);

        // The guide should point at a button of the footer, which the title screen lacks. It goes on all the same.
        tutorial.InCursor(TutorialMainDef.CursorType.FooterActing, () => doneStepCount++);
        game.Until(() => doneStepCount == 3);
        game.Until(() => !tutorial.IsFilter);
        // The filter is checked again once taps are taken, so that one which goes and comes back
        // would be noticed.
        game.Until(() => game.TakesTaps);
        Assert.False(tutorial.IsFilter);
    }

    [Fact]
    public void Enter_alone_leads_from_the_title_screen_home()
    {
        using var game = TestGame.Start("middle");
        game.WaitForScreen(ScreenType.Title_Top);
        // Gives up after 40 presses. The loop does not fail by itself, so the wait after it
        // decides whether home was reached.
        for (int i = 0; i < 40 && AppSceneManager.CurrentScreen != ScreenType.Mypage_Top; i++)
        {
            game.PressKey(Key.Enter);
            game.RunFrames(60);
        }
        game.WaitForScreen(ScreenType.Mypage_Top);
    }

    /// <summary>Enter alone leads through the whole tutorial, from the first draw on.</summary>
    [Fact]
    public void Enter_leads_through_the_first_evening()
    {
        using var game = TestGame.SignIn("fresh");
        // Puts the player at the start of the scouting part on the server. The client has its own
        // copy of the player, so it must be restarted to begin there.
        game.Server.ChangePlayer(static visit =>
        {
            visit.User.main_tutorial_id = (int)TutorialMainDef.ID.Scout_Navi;
            visit.User.main_tutorial_clear_flag = 0;
        });
        game.Restart();
        game.Until(() =>
        {
            // Stories are skipped, as reading them would take seven minutes.
            if (!game.TryTap("#menuBtnSkip")) game.PressKey(Key.Enter);
            game.RunFrames(40);
            return game.Sees("That's all");
        });
    }

    [Fact]
    public void Enter_follows_the_tutorials_spotlight_to_the_first_show()
    {
        using var game = TestGame.SignIn("fresh");
        game.Server.ChangePlayer(static visit => visit.OpenShow(program: 1));
        game.ReloadPlayerData();
        AppSceneManager.Next(ScreenType.Mypage_Top);
        // TryTap is true when it has tapped something. The wait therefore goes on while there are
        // notices to close, and ends when none is left and the guidance has begun.
        game.Until(() => !game.TryTap("Close") && FirstShow.IsGuiding);
        game.Until(() =>
        {
            game.PressKey(Key.Enter);
            game.RunFrames(60);
            return AppSceneManager.CurrentScreen == ScreenType.Acting_Digest_Game;
        });
    }

    [Fact]
    public void Help_is_shown_once_by_itself()
    {
        using var game = TestGame.SignIn("fresh");
        bool isDone = false;
        Assert.True(SysRequestTutorial.IsHelpUnseen((int)TutorialSubDef.ScreenType.Event_Top));
        var help = new TutorialSubManager(TutorialSubDef.ScreenType.Event_Top, new("Title"));
        // The order counts: the pages must be downloaded before Init, and Init comes before In.
        help.DownloadResource();
        game.Until(() => !AppResourceManager.IsDownload);
        help.Init();
        help.In(() => isDone = true, reportsAsSeen: true);
        // The page number can be on screen before input is taken, and an Enter pressed too early
        // would be lost. Hence the wait for both.
        game.Until(() => game.Sees("1/2") && game.TakesTaps);
        game.PressKey(Key.Enter);
        game.Until(() => game.Sees("2/2"));
        game.PressKey(Key.Enter);
        game.Until(() => isDone);
        // Because of reportsAsSeen the help no longer counts as unseen, which it did at the start
        // of the test.
        Assert.False(SysRequestTutorial.IsHelpUnseen((int)TutorialSubDef.ScreenType.Event_Top));
    }

    [Fact]
    public void After_the_help_pages_a_hand_may_point_at_a_button_until_a_tap()
    {
        using var game = TestGame.SignIn("fresh");
        Tag tag = new("Title");
        AppResourceManager.Download(TutorialSubInfoAsset.AssetPath, tag);
        game.Until(() => !AppResourceManager.IsDownload);
        var guides = AppResourceManager.Load<TutorialSubInfoAsset>(TutorialSubInfoAsset.AssetPath, tag)!.guides;
        int guideIndex = guides.FindIndex(static guide => guide.id == (int)TutorialSubDef.ScreenType.Jukebox);
        // Changes the loaded list itself, so that the Jukebox help ends with a pointing hand. The
        // help below uses the same tag and must find this list, so the change comes before it is
        // made.
        guides[guideIndex] = guides[guideIndex] with { pathUI = "Tutorial_Cursor" };

        var help = new TutorialSubManager(TutorialSubDef.ScreenType.Jukebox, tag);
        help.DownloadResource();
        game.Until(() => !AppResourceManager.IsDownload);
        help.Init();
        Vector2 closePosition = default;
        // Three ways to leave the hand: Back, a tap on an empty place, and a tap where the Close
        // button was. The last action reads closePosition when it runs, so it gets the value found
        // in the same round and not the default.
        foreach (var leave in (Action[])[game.Back, () => game.TapAt(s_emptySpot), () => game.TapAt(closePosition)])
        {
            bool isDone = false;
            help.In(() => isDone = true, reportsAsSeen: false);
            game.Until(() => game.Sees("Close") && game.TakesTaps);
            // The place must be taken before the tap, as the button is gone once the hand is
            // there.
            closePosition = ScreenFinder.FindOnScreen(ScreenFinder.FindByPath("TutorialDialog/Close")[0])!.Value;
            game.Tap("Close");
            game.Until(() => game.Sees("#Hand") && game.TakesTaps);
            // Closing the pages is not the end yet. The callback waits until the hand has been
            // dismissed too.
            Assert.False(isDone);
            leave();
            game.Until(() => isDone);
        }
    }

    /// <summary>
    /// The days move the server's clock on to a time when the event is running. Pages that belong
    /// to no event have 0 for both the event and the days.
    /// </summary>
    [Theory]
    [InlineData(ScreenType.Mypage_Top, 0, 0, "News, presents, missions")]
    [InlineData(ScreenType.Acting_Main, 0, 0, "A lesson costs LP")]
    [InlineData(ScreenType.Arbeit_Top, 0, 0, "They talk before the shift")]
    [InlineData(ScreenType.Member_Top, 0, 0, "Every card needs a chair")]
    [InlineData(ScreenType.Mypage_Mission_Daily, 0, 0, "Daily missions start again")]
    [InlineData(ScreenType.Menu_Jukebox, 0, 0, "Play whatever you own")]
    [InlineData(ScreenType.Mypage_EventTop, EventIds.SmallTalk, 8, "All week, every lesson")]
    [InlineData(ScreenType.Mypage_EventTop, EventIds.Vote, 9, "One face is printed")]
    [InlineData(ScreenType.Mypage_EventVoteChrSelect, EventIds.Vote, 9, "Tap a face to meet it")]
    [InlineData(ScreenType.Mypage_EventTopCamp, EventIds.Camp, 16, "Somebody has come along")]
    [InlineData(ScreenType.Mypage_EventTop, EventIds.Outing, 23, "Four spots")]
    public void A_page_explains_itself_to_whoever_comes_for_the_first_time(
        ScreenType screen, int eventId, int days, string text)
    {
        using var game = TestGame.SignIn("stage");
        game.Server.Clock.Now = game.Server.Clock.Now.AddDays(days);
        game.Server.ChangePlayer(static visit => visit.User.scene_tutorial_id = 0);
        game.ReloadPlayerData();
        // The events are fetched after the clock has moved, since the client would otherwise go by
        // what was on at sign-in.
        game.Call(SysRequestInfo.Event);
        AppSceneManager.Next(screen, ("event_id", eventId));
        game.Until(() => game.Sees(text));
    }

    [Fact]
    public void This_week_is_explained_when_something_is_on()
    {
        using var game = TestGame.SignIn("fresh");
        game.Open(ScreenType.Acting_Main);
        game.Tap("Close");
        game.Tap("This Week");
        game.Until(() => game.Sees("ties up at rank"));
        // The first tap on This Week just names the rank it opens at. The help must not appear
        // yet, or it would be used up before it is of any use.
        Assert.False(game.Sees("#TutorialDialog"));
        const int rankOfWeeklyPlays = 5;
        // Adds the exp listed for rank 5 on the server. The client learns of the new rank through
        // the reload, and then the same button brings up the help.
        game.Server.ChangePlayer(static visit => visit.GainExp((int)visit.World.Rank(rankOfWeeklyPlays).exp));
        game.ReloadPlayerData();
        game.Open(ScreenType.Acting_Main);
        game.Tap("This Week");
        game.Until(() => game.Sees("Whoever teaches here"));
    }

    /// <summary>
    /// A player who has never seen the help of the home screen is shown that help first, and then the tour.
    /// </summary>
    [Theory]
    [InlineData("middle"), InlineData("fresh")]
    public void Whoever_comes_back_after_a_long_time_is_shown_round(string profile)
    {
        using var game = ComeBack(profile);
        game.Tap(Targets.Guide);
        game.Tap("Departures");
        game.Until(() => game.Sees("It still can't bear an empty line."));
        Assert.False(PageCover.IsOn);
        game.Tap(Targets.Guide);
        // The tutorial's spotlight must stand on the button before a tap counts.
        game.RunFrames(90);
        game.Tap(Targets.FirstPlay);
        // Each sentence must be there before the guide is tapped again, so the order of this list
        // is the order of the tour.
        foreach (string words in (string[])["A lesson costs breath", "The show costs stage power",
            "A ticket plays all of it.", "Two can always go to work."])
        {
            game.Until(() => game.Sees(words));
            game.Tap(Targets.Guide);
        }
        game.WaitForScreen(ScreenType.Mypage_Top);
        Assert.False(IsTourOn);
    }

    [Fact]
    public void A_second_player_on_a_device_is_led_to_a_first_show_too()
    {
        using var game = TestGame.SignIn("fresh");
        game.Server.ChangePlayer(static visit => visit.OpenShow(program: 1));
        game.ReloadPlayerData();
        Assert.True(FirstShow.IsGuidanceDue);
        FirstShow.Begin();
        FirstShow.Finish();
        Assert.False(FirstShow.IsGuidanceDue);
        var secondPlayer = SysUser.Instance.player_id + 1;
        // Changes the player's number in the client alone. The guidance is due again, so its
        // completion is remembered for a player and not for the device.
        SysUser.Instance.player_id = secondPlayer;
        Assert.True(FirstShow.IsGuidanceDue);
    }

    /// <summary>
    /// The offsets are counted from the middle of the lit button, one to the side and one
    /// vertically, to try the spotlight in both directions.
    /// </summary>
    [Theory]
    [InlineData(150, 0)]
    [InlineData(0, 38)]
    public void A_tap_anywhere_in_the_tutorials_spotlight_presses_the_lit_button(float offsetX, float offsetY)
    {
        using var game = TestGame.SignIn("stage");
        game.Open(ScreenType.Acting_Main, ("program_id", 1));
        const string litButton = "Under/BtnDigest";
        // The lookup further down takes the first match, which would throw on an empty list, so
        // the button must exist first.
        game.Until(() => ScreenFinder.FindByPath(litButton).Count > 0 && game.TakesTaps);
        TutorialMainManager.Instance!.InCursor(TutorialMainDef.CursorType.FirstShow);
        game.Until(() => game.Sees(TouchBlocks) && game.TakesTaps);
        var middle = ScreenFinder.FindOnScreen(ScreenFinder.FindByPath(litButton)[0])!.Value;
        game.TapAt(middle + new Vector2(offsetX, offsetY));
        game.WaitForScreen(ScreenType.Acting_Digest_Top);
    }

    [Fact]
    public void Three_taps_beside_the_tutorials_spotlight_end_the_tour()
    {
        using var game = ComeBack();
        game.Tap(Targets.Guide);
        game.Until(() => game.Sees(TouchBlocks) && game.TakesTaps);
        game.TapAt(s_emptySpot);
        game.TapAt(s_emptySpot);
        // Two taps beside the spotlight change nothing. The tour ends with the third, so a single
        // slip does not cost the player the tour.
        Assert.True(IsTourOn);
        game.TapAt(s_emptySpot);
        game.Until(() => !TutorialMainManager.Instance!.IsFilter && game.TakesTaps);
        Assert.False(IsTourOn);
    }

    static bool IsTourOn => AppUser.Instance!.IsOnGuidedTour;

    /// <summary>Starts a game whose player comes home after two months, up to the first words of the tour.</summary>
    static TestGame ComeBack(string profile = "middle")
    {
        // There is no using here because the running game is handed to the caller, who disposes of
        // it. The player first gets as far as home, so that there is an earlier visit to come back
        // from, and the clock moves before the restart.
        var game = TestGame.Start(profile);
        TapUntil("diary");
        game.Server.Clock.Now = game.Server.Clock.Now.AddDays(61);
        game.Restart();
        TapUntil("We took turns keeping your seat warm.");
        return game;

        void TapUntil(string text) => game.Until(() =>
        {
            string[] buttons = ["Agree", "#Center", "#TutorialDialog/Close", "Tap to begin", "#Collider"];
            // Any stops at the first button that can be tapped, so there is at most one tap in a
            // pass and the order of the names is their rank. Once the text is visible nothing is
            // tapped, which keeps the tour's first words on screen.
            if (game.TakesTaps && !game.Sees(text)) _ = buttons.Any(game.TryTap);
            return game.Sees(text);
        });
    }
}
