/*
 * Checks, in a signed-in game, what surrounds the screens: the way back, the footer's buttons and
 * badges, the title bar, the counters and the background. A test typically opens a screen through
 * TestGame or calls StaticMenu directly, lets frames pass until a condition holds, and then
 * compares scene objects that it looks up by name. Scene, menu, master data and player data are
 * reached through static members, so a game must be signed in before they are read. xUnit makes
 * and disposes an instance for each test case, which gives each its own sign-in.
 */
using System.Numerics;
using Comm.Api;
using Comm.Core.Api.GenericObjects.User;
using Quorel.Core;
using Quorel.Data;
using Quorel.Engine.Playing;
using Quorel.Engine.Scenes;
using Quorel.Engine.Touching;
using Quorel.Engine.Widgets;
using Quorel.Server;
using Quorel.Ui.Chrome;
using Quorel.Ui.Core;
using Quorel.Ui.Widgets;
using ScreenType = Quorel.Core.AppScreen.ScreenType;

namespace Quorel.Tests.Ui;

/// <summary>Header, footer, title bar and background, as the screens use them.</summary>
[Collection("scene")]
public sealed class ChromeTests : IDisposable
{
    readonly TestGame m_game = TestGame.SignIn();

    /// <summary>
    /// Menu and FindObject look things up at the moment of use and keep nothing, so they follow
    /// whatever is current then. The ! checks nothing at run time.
    /// </summary>
    static StaticMenu Menu => StaticMenu.Instance!;
    static SceneObject FindObject(string name) => Scene.Current.Root.FindNamed(name)!;

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void The_way_back_leads_through_a_screens_levels_then_the_screens_before_it_then_home()
    {
        var log = new List<string>();
        m_game.Open(ScreenType.Acting_Main, ("program_id", 1));
        const string firstLesson = "#Row";
        m_game.Tap(firstLesson);
        m_game.WaitForScreen(ScreenType.Acting_Lesson_Top);
        // Each delegate stands for one level within the open screen. Back takes the one that was
        // added last, so two steps back must run both, the inner one first, before a third leaves
        // the screen.
        Menu.AddDelegate(() => log.Add("outer level"));
        Menu.AddDelegate(() => log.Add("inner level"));
        m_game.Back();
        m_game.Back();
        Assert.Equal(["inner level", "outer level"], log);
        // From the play's page to the board, and from there home.
        m_game.Back();
        m_game.Until(() => AppSceneManager.CurrentScreen == ScreenType.Acting_Main && m_game.Sees("Knocking"));
        // Acting_Main itself takes two steps: from the view with "Knocking" to the one with "This
        // Week", and from there to Mypage_Top. Waiting for the text keeps the second step from
        // coming too early.
        m_game.Back();
        m_game.Until(() => m_game.Sees("This Week"));
        m_game.Back();
        m_game.WaitForScreen(ScreenType.Mypage_Top);
    }

    [Fact]
    public void Whoever_taps_his_way_through_a_scene_stays_on_the_page_behind_it()
    {
        const double reactionSeconds = 0.3;
        m_game.Open(ScreenType.Acting_Main);
        // The place is looked up while the button can be touched, and kept, because the taps below
        // go on through a change of screens and can't look for the button each time.
        Vector2? buttonPosition = null;
        m_game.Until(() =>
        {
            buttonPosition = PlayingHand.FindTouchPoint(FindObject(FooterButtons.Arrivals).FindFirst<TouchArea>()!);
            return buttonPosition != null;
        });
        m_game.Open(ScreenType.Title_Top);
        AppSceneManager.Next(ScreenType.Acting_Main);
        double? pageShownTime = null;
        // The test for null is needed: a comparison with a null time yields false, so without it
        // the loop would end before its first tap. TapAt is what moves the game's clock on here.
        while (pageShownTime == null || m_game.Now < pageShownTime + reactionSeconds)
        {
            bool isPageShown = AppSceneManager.CurrentScreen == ScreenType.Acting_Main && AppSceneManager.IsIdle;
            // Keeps the first moment at which the page stood. A page shown at 10.0 s ends the loop
            // at 10.3 s; if later rounds replaced the time, the end would move on with them.
            if (isPageShown) pageShownTime ??= m_game.Now;
            m_game.TapAt(buttonPosition!.Value, holdSeconds: 0.05);
        }
        // None of the taps so far may have opened Scout_Top. The next tap does, which shows that
        // the button works once the player has had time to react.
        m_game.WaitForScreen(ScreenType.Acting_Main);
        m_game.Tap($"#{FooterButtons.Arrivals}");
        m_game.WaitForScreen(ScreenType.Scout_Top);
    }

    [Fact]
    public void A_page_without_moving_panels_can_be_left()
    {
        m_game.Open(ScreenType.Menu_Top);
        var page = Scene.Current.Root.FindFirst<ScreenPage>()!;
        // With these objects inactive, no panel can play a leaving animation and report its end.
        // Back must reach the next screen without such a report.
        foreach (var panel in page.Object.FindAll<CommonAnimatorObject>()) panel.Object.Active = false;
        m_game.Back();
        m_game.WaitForScreen(ScreenType.Mypage_Top);
    }

    [Theory]
    [InlineData(ScreenType.Menu_Shop_Top)]
    [InlineData(ScreenType.Menu_Exchange)]
    public void The_way_back_from_a_shop_that_a_link_opened_leads_to_the_menu(ScreenType shop)
    {
        m_game.Open(ScreenType.Scout_Top);
        m_game.Open(shop);
        // The shop was opened from Scout_Top, yet the way back goes to Menu_Top: for these screens
        // the parent counts, not the screen before.
        m_game.Back();
        m_game.WaitForScreen(ScreenType.Menu_Top);
        m_game.Back();
        m_game.WaitForScreen(ScreenType.Mypage_Top);
    }

    [Fact]
    public void A_screen_that_has_to_end_something_is_left_when_it_says_so()
    {
        bool isAsked = false, isTopPressed = false;
        m_game.Open(ScreenType.Acting_Main);
        // Acting_Main is already open, so a tap on its own footer button changes no screen but
        // runs the page's top action.
        Menu.SetPageTop(() => isTopPressed = true);
        m_game.Tap($"#{FooterButtons.Departures}/Col");
        Assert.True(isTopPressed);
        // The begin delegate holds the change of screens back: the tap on Home calls it, and 30
        // frames later Acting_Main must still stand. Finish then lets the change go on to the
        // screen that was tapped.
        Menu.SetBeginDelegate(() => isAsked = true);
        m_game.Tap($"#{FooterButtons.Home}/Col");
        m_game.RunFrames(30);
        Assert.True(isAsked && AppSceneManager.IsIdle && AppSceneManager.CurrentScreen == ScreenType.Acting_Main);
        Menu.Finish();
        m_game.WaitForScreen(ScreenType.Mypage_Top);
    }

    [Fact]
    public void A_new_page_brings_its_own_title_when_it_comes_after_the_old_one()
    {
        m_game.Open(ScreenType.Acting_Main);
        var title = FindObject("CommonTitleBar");
        m_game.Tap($"#{FooterButtons.Company}/Col");
        // The tab answers at once, however long the page takes.
        const string litButton = "BtnFt03_1";
        m_game.Until(() => FindObject(FooterButtons.Company).FindFirst<Sprite>("Sprite")!.Name == litButton);
        Assert.Equal(ScreenType.Acting_Main, AppSceneManager.CurrentScreen);
        // The bar rests at Y = 0, so a greater value under the cover means that it has moved away.
        // Waiting for this phase and then for the return tells a real change from a bar that
        // stayed in place.
        m_game.Until(() => PageCover.IsOn && title.Position.Y > 0);
        m_game.WaitForScreen(ScreenType.Member_Top);
        m_game.Until(() => !PageCover.IsOn && title.Position.Y == 0);
    }

    [Fact]
    public void What_stands_beside_the_title_has_all_the_room_that_the_counters_leave()
    {
        var bar = FindObject("CommonTitleBar").Get<CommonTitleBarManager>()!;
        var textPanel = bar.Object.FindFirst<Panel>()!;
        foreach (var screen in (ScreenType[])[ScreenType.Acting_Main, ScreenType.Arbeit_Top, ScreenType.Member_Top,
            ScreenType.Scout_Top, ScreenType.Menu_Top])
        {
            m_game.Open(screen);
            var clipAreaBefore = textPanel.ClipArea;
            // Fits the text once more on a page that has come to rest. If opening the screen has
            // fitted it to the final counters, nothing changes; a different clip area means that
            // the earlier fit worked with other measures.
            bar.FitText();
            Assert.True(textPanel.ClipArea == clipAreaBefore,
                $"{screen}: {clipAreaBefore} should be {textPanel.ClipArea}");
        }
    }

    [Fact]
    public void A_page_turns_without_waiting_for_animations_behind_it()
    {
        // The page that is timed below is visited once beforehand, so the cost of a first visit
        // isn't measured.
        m_game.Open(ScreenType.Member_Top);
        m_game.Open(ScreenType.Acting_Main);
        m_game.Tap($"#{FooterButtons.Company}/Col");
        double tapTime = m_game.Now;
        m_game.WaitForScreen(ScreenType.Member_Top);
        Assert.InRange(m_game.Now - tapTime, 0, 0.2);
    }

    [Fact]
    public void The_title_finds_the_edge_of_a_window_that_changes_while_a_page_leaves()
    {
        m_game.Open(ScreenType.Acting_Main);
        var title = FindObject("CommonTitleBar");
        var anchor = title.FindAll<UIAnchor>()[0].Object;
        m_game.Tap($"#{FooterButtons.Company}/Col");
        m_game.Until(() => PageCover.IsOn && title.Position.Y > 0);
        m_game.WindowSize = new(1024, 768);
        m_game.WaitForScreen(ScreenType.Member_Top);
        m_game.Until(() => !PageCover.IsOn && title.Position.Y == 0);
        var positionAfterPageTurn = anchor.ScenePosition;
        // Changing the size away and back makes the anchor find its place anew at 1024 x 768, now
        // with the bar at rest. That place is the measure for the one it took when the window
        // changed during the page turn. Each size needs a frame to take effect.
        m_game.WindowSize = new(1280, 720);
        m_game.RunFrame();
        m_game.WindowSize = new(1024, 768);
        m_game.RunFrame();
        Assert.Equal(anchor.ScenePosition, positionAfterPageTurn);
    }

    [Fact]
    public void Within_a_screen_the_next_page_comes_in_the_same_way_and_hasty_taps_are_lost()
    {
        m_game.Open(ScreenType.Story_Main_Top);
        m_game.Tap("#Main1");
        m_game.Until(() => PageCover.IsTurning);
        var nextRowPosition = new Vector2(760, 260);
        while (PageCover.IsTurning) m_game.TapAt(nextRowPosition);
        // The taps lasted for the whole turn. If one had reached a row of the incoming page, "With
        // Voices" would be seen or a change of screens would be under way.
        Assert.True(m_game.Sees("Last Boat") && !m_game.Sees("With Voices") && AppSceneManager.IsIdle);
        m_game.Back();
        m_game.Until(() => PageCover.IsTurning);
        m_game.WindowSize = new(720, 1280);
        m_game.Until(() => !PageCover.IsTurning && m_game.Sees("Missed the Bus") && !m_game.Sees("Last Boat"));
    }

    [Fact]
    public void In_high_windows_paper_ends_below_its_last_row()
    {
        m_game.Open(ScreenType.Menu_Item_Param);
        var paper = Scene.Current.Root.FindFirst<SheetEnd>()!.Object.Get<Widget>()!;
        float usualHeight = paper.Height;
        m_game.WindowSize = new(720, 1280);
        // The first round checks the paper after the window has grown, the second after the paper
        // has been switched off and on, which must not stretch it either.
        for (int times = 0; times < 2; times++)
        {
            m_game.RunFrames(10);
            Assert.InRange(paper.Height, usualHeight, usualHeight + 100);
            paper.Object.Active = false;
            m_game.RunFrames(10);
            paper.Object.Active = true;
        }
    }

    [Theory]
    [InlineData(ScreenType.Menu_Exchange)]
    [InlineData(ScreenType.Menu_Shop_Top)]
    [InlineData(ScreenType.Menu_Item_Param)]
    [InlineData(ScreenType.Menu_Jukebox)]
    [InlineData(ScreenType.Menu_Voice_Chara)]
    [InlineData(ScreenType.Menu_Degree)]
    [InlineData(ScreenType.Mypage_Pressent_List)]
    [InlineData(ScreenType.Mypage_Mission_Daily)]
    [InlineData(ScreenType.Mypage_Mission_Rookie)]
    public void A_guided_page_fills_a_phone_held_upright_and_finds_back(ScreenType screen)
    {
        m_game.Open(screen);
        ResizeWindow(1280, 720);
        var page = Scene.Current.Root.FindFirst<GuidedColumn>()!.Object;
        // Letter sizes are compared in pixels, as font size times scene scale times canvas height:
        // 20 at a scale of 0.00125 on a height of 720 gives 18. The upright window may lose one
        // percent at most.
        var wideSizes = GetLetterSizes();
        ResizeWindow(720, 1280);
        foreach (var (letters, size) in GetLetterSizes())
            if (wideSizes.TryGetValue(letters, out float usualSize))
                Assert.True(size >= usualSize * 0.99f, $"{letters}: {usualSize} became {size}");
        foreach (var area in page.FindAll<TouchArea>(includesInactive: false))
        {
            // An area wider than 1000 units is taken to cover the screen, so its centre says
            // nothing about a button. Areas on other layers are left out because the position is
            // worked out with the camera of the page's layer.
            bool coversScreen = area.Extent.X > 1000;
            if (coversScreen || area.Object.Layer != page.Layer) continue;
            var position = Camera.FindForLayer(page.Layer)!.SceneToScreen(area.Object.ToScenePoint(area.Centre));
            Assert.True(position is { X: > 0 and < 720, Y: > 0 and < 1280 }, $"{area.Object} lies at {position}");
        }
        ResizeWindow(1280, 720);
        // Back at the first window size the letters must have exactly their old size. The
        // comparison can be exact because GetLetterSizes rounds to one decimal.
        foreach (var (letters, size) in GetLetterSizes())
            if (wideSizes.TryGetValue(letters, out float usualSize)) Assert.Equal(usualSize, size);

        void ResizeWindow(int width, int height)
        {
            m_game.WindowSize = new(width, height);
            m_game.RunFrames(60);
        }

        // The size of each label's letters in pixels. Labels that are there in only one of the windows aren't compared.
        Dictionary<SceneObject, float> GetLetterSizes() =>
            page.FindAll<Label>(includesInactive: false).Where(static label => label.Text != "")
                .ToDictionary(static label => label.Object,
                    static label => MathF.Round(label.FontSize * label.Object.SceneScale.Y * Canvas.Current.Size.Y, 1));
    }

    [Fact]
    public void Counters_stand_side_by_side_and_read_from_left_to_right()
    {
        Menu.HeaderIn(AppScreen.HeaderType.Coin, finishDel: null, updateDel: null);
        var coins = FindObject("CommonHeader").FindNamed("CoinCont")!.Get<OthersController>()!;
        // The cases lie on both sides of the first comma, 999 and 1,000, and beyond the largest
        // number that the plate shows: 1234567890 is cut to 999,999,999.
        foreach (var (coinCount, text) in new[] { (0, "0"), (7, "7"), (999, "999"), (1000, "1,000"),
            (1234567, "1,234,567"),
            (12345678, "12,345,678"), (1234567890, "999,999,999") })
        {
            coins.SetNumber(coinCount);
            m_game.RunFrame();
            Assert.Equal(text, ReadNumber(coins.Object));
        }
        foreach (var (headerType, plateNames) in new[]
        {
            (AppScreen.HeaderType.Jewel, "LpCont SpCont JewelCont"),
            (AppScreen.HeaderType.Ticket_Tension, "LpCont SpCont TicketCont TensionCont"),
            (AppScreen.HeaderType.Jewel_Tension, "LpCont SpCont JewelCont TensionCont"),
            (AppScreen.HeaderType.Coin, "LpCont SpCont CoinCont"),
        })
        {
            Menu.HeaderIn(headerType, finishDel: null, updateDel: null);
            var shownPlates = FindObject("CommonHeader").FindNamed("AnimeMain")!.Children
                .Where(static plate => plate.Active && plate.Get<Sprite>() != null)
                .OrderBy(static plate => plate.Position.X).ToList();
            Assert.Equal(plateNames, string.Join(' ', shownPlates.Select(static plate => plate.Name)));
            for (int i = 1; i < shownPlates.Count; i++)
            {
                float distance = shownPlates[i].Position.X - shownPlates[i - 1].Position.X;
                float widths = shownPlates[i].Get<Sprite>()!.Width + shownPlates[i - 1].Get<Sprite>()!.Width;
                // Takes a plate's position as its middle, so half of each width lies between two
                // neighbours. With middles 200 apart and widths of 180 and 200 the gap is 200 -
                // 190 = 10. A gap below zero would mean an overlap.
                float gap = distance - widths / 2;
                Assert.InRange(gap, 1, 20);
            }
        }
    }

    /// <summary>The header's numbers are right also when they have changed on a page that doesn't show them.</summary>
    [Fact]
    public void Counters_and_marks_tell_what_the_player_has_and_what_waits()
    {
        m_game.Server.ChangePlayer(static visit =>
        {
            visit.Status.coin = 1234;
            visit.Status.diamond_free = 56;
            visit.Status.diamond_purchase = 0;
            foreach (var shiftPlace in visit.User.u_workspot!)
            {
                shiftPlace.new_flag = 0;
                shiftPlace.limited_date = null;
            }
            // All places were cleared of flags and dates before, so this is the one with a time
            // still to run. The badge at the end must count the others: with five places it shows
            // 4.
            visit.User.u_workspot[0].limited_date = ServerDate.Text(visit.Now.AddHours(1));
        });
        m_game.ReloadPlayerData();
        foreach (var (screen, counter, expectedNumber) in ((ScreenType, string, string)[])[
            (ScreenType.Member_Top, "CoinCont", "1,234"), (ScreenType.Menu_Top, "JewelCont", "56")])
        {
            m_game.Open(screen);
            m_game.Until(() => ReadNumber(FindObject("CommonHeader").FindNamed(counter)!) == expectedNumber);
        }
        Assert.Equal([$"{SysUser.User.u_workspot!.Length - 1}"], m_game.Texts($"{FooterButtons.Shifts}/Pop"));
    }

    /// <summary>
    /// Puts a number together from its sprites, ordered by their place on the screen because the
    /// order of the objects needn't match it. The last part of a name is the sign, so Num_7 gives
    /// "7" and a name that ends in _Comma gives ",".
    /// </summary>
    static string ReadNumber(SceneObject number) =>
        string.Concat(number.FindAll<Sprite>(includesInactive: false)
            .Where(static sign => sign.Name.StartsWith("Num_", StringComparison.Ordinal))
            .OrderBy(static sign => sign.Object.ScenePosition.X)
            .Select(static sign => sign.Name.Split('_')[^1].Replace("Comma", ",")));

    [Theory]
    [InlineData(1024, 768, 12)]
    [InlineData(1560, 720, 8)]
    public void A_list_fills_its_page_also_when_the_window_changes(int width, int height, int guests)
    {
        // The show is opened in the server's data, so the client has to load the player again
        // before the page for this performance can be opened.
        m_game.Server.ChangePlayer(static visit => visit.OpenShow(program: 1));
        m_game.ReloadPlayerData();
        m_game.Open(ScreenType.Acting_Digest_Top, ("program_id", 1), ("performance_id", 1));
        var window = FindObject("CtrlGuestSelect").FindNamed("Window")!.Get<Widget>()!;
        // The player drags the window's corner, so the list doesn't come to rest between the sizes.
        foreach (var size in (Vector2[])[new(720, 1280), new(1440, 640), new(720, 1480), new(width, height)])
        {
            m_game.WindowSize = size;
            m_game.RunFrames(5);
        }
        m_game.RunFrames(60);
        const float heightBesideList = 206;
        const float interfaceWidth = 1136, minInterfaceHeight = 640;
        // The interface is 1136 units wide and at least 640 high. For 1024 x 768 that gives 1136 *
        // 768 / 1024 = 852 and a list of 852 - 206 = 646; for 1560 x 720 it gives about 524, which
        // is raised to 640, and a list of 434.
        float interfaceHeight = Math.Max(minInterfaceHeight, interfaceWidth * height / width);
        Assert.Equal(interfaceHeight - heightBesideList, window.Height, 0.5);
        var guestRows = FindObject("CtrlGuestSelect").FindNamed("Items")!.Children;
        // Children of Items with a scale of zero aren't shown, so they don't count as guests.
        Assert.Equal(guests, guestRows.Count(static row => row.Scale.X > 0));
    }

    [Fact]
    public void Texts_beside_the_title_pass_by_in_turn()
    {
        m_game.WindowSize = new(1560, 720);
        m_game.Open(ScreenType.Acting_Main);
        // The null among the info texts must be passed over, and after the last one the first
        // comes again, which is why "On time" is expected twice.
        Menu.SetTitleBarText("Departures", "On time", infoText_2: null, "Nearly");
        var info = FindObject("CommonTitleBar").FindNamed("LabelInfo")!.Get<Label>()!;
        Assert.Equal("Departures", FindObject("LabelTitle").Get<Label>()!.Text);
        foreach (string text in (string[])["On time", "Nearly", "On time"])
            m_game.Until(() => info.Text == text && m_game.Sees(text));
    }

    [Fact]
    public void Texts_beside_the_title_end_before_counters_that_come_later()
    {
        Menu.SetTitleBarText("Training", "It takes things and coins, and then some more");
        Menu.HeaderIn(AppScreen.HeaderType.Coin, finishDel: null, updateDel: null);
        var window = FindObject("CommonTitleBar").FindNamed("LabelInfo")!.FindAbove<Panel>()!;
        const float minTextWidth = 160;
        float rightEdgeOfText = window.Object.Position.X + window.ClipArea.Right;
        // The counters stand at the right, so their left edge is the whole width less the
        // header's. The lower limit of the range makes sure that the text isn't squeezed away
        // altogether.
        float leftEdgeOfCounters = FindObject("UIRoot").Get<UiRoot>()!.ActiveWidth - Menu.HeaderWidth;
        Assert.InRange(rightEdgeOfText, minTextWidth, leftEdgeOfCounters);
    }

    [Fact]
    public void Unread_stories_light_their_button_on_the_way_in()
    {
        Menu.FooterBadgeSetup(CommonFooterManager.ButtonType.Story, enable: false, badgeNum: 1);
        m_game.Open(ScreenType.Mypage_Top);
        Assert.True(FindObject(FooterButtons.Stories).FindNamed("Pop")!.Active);
    }

    /// <summary>With each round of the calendar the same draws come again, under their old numbers.</summary>
    [Fact]
    public void A_draw_that_comes_again_marks_its_button_again()
    {
        var boats = SysMaster.Instance.m_scout!;
        var footer = Scene.Current.Root.FindFirst<CommonFooterManager>()!;
        var badge = FindObject(FooterButtons.Arrivals).FindNamed("Pop")!;
        // The second round takes the first draw away, and the third brings it back after the
        // player has looked at the rest. For the badge to light, the check must forget draws that
        // are gone; a record of everything seen so far would treat this one as old.
        foreach (bool hasAllBoats in (bool[])[true, false, true])
        {
            footer.FooterBadgeScoutDone(); // the player looks at the draws
            SysMaster.Instance.m_scout = hasAllBoats ? boats : boats[1..];
            footer.BadgeCheckScout();
        }
        Assert.True(badge.Active);
        footer.FooterBadgeScoutDone();
        footer.BadgeCheckScout();
        Assert.False(badge.Active);
    }

    [Theory]
    [InlineData(enApiType.ScoutPlay, true)]
    [InlineData(enApiType.CardstorageMove, false)]
    [InlineData(enApiType.InfoBasic, false)]
    public void New_cards_light_the_companys_button(enApiType call, bool isLit)
    {
        var badge = FindObject(FooterButtons.Company).FindNamed("Pop")!;
        Menu.FooterBadgeSetup(CommonFooterManager.ButtonType.Member, enable: false, badgeNum: 1);
        // The card is added between the two calls, as the answer to a request would add it. The
        // same growth must light the button after ScoutPlay and leave it dark after the other two.
        Menu.BeforeRequest(call);
        SysUser.User.u_card = [.. SysUser.User.u_card!, new UCardObject()];
        Menu.AfterRequest(call);
        Assert.Equal(isLit, badge.Active);
    }

    [Fact]
    public void The_harbour_lies_behind_home_drapes_behind_lists_and_a_stage_behind_events()
    {
        var background = AppUIManager.GetPanel(App.UI.Back).Object.FindFirst<CommonBgManager>()!;
        m_game.Open(ScreenType.Acting_Main);
        Assert.Equal("Mypage_Drapes", GetBackgrounds());
        m_game.Open(ScreenType.Mypage_Top);
        Menu.BgChange(Sys.TeamType.SummerEnsemble, switchOn: true);
        // While the season changes, the old background and the new one are both shown.
        const string harbour = "Mypage_Bg", harbourInSummer = $"{harbour} Eff_Mypage_Bg02";
        m_game.Until(() => GetBackgrounds().StartsWith($"{harbourInSummer} {harbour}"));
        m_game.Until(() => GetBackgrounds() == harbourInSummer);
        Menu.BgHighQuality((int)CommonBgManager.BgQuality.Low);
        Assert.Equal("Mypage_Bg_Simple", GetBackgrounds());
        const int encore = 5, playOfSummerTroupe = 91;
        SysMaster.Instance.m_event =
        [
            new() { event_id = 1, event_type = (int)Sys.EventType.Normal, program_id = 101 },
            new() { event_id = 2, event_type = (int)Sys.EventType.Vote },
            new() { event_id = 3, event_type = (int)Sys.EventType.Petit },
            new() { event_id = encore, event_type = (int)Sys.EventType.RevivalNormal, program_id = 801 },
        ];
        // Joins the encore to the play it repeats. Play 91 stands in no row of m_event above, so
        // the troupe must be found from the play's number.
        SysMaster.Instance.m_event_revival = [new() { event_id = encore, original_program_id = playOfSummerTroupe }];
        foreach (var (eventId, expectedBackground) in new[]
        {
            (1, "Event_Bg"), (2, "Event_Vote_Bg"), (3, "Event_Petit_Bg"), (4, "Event_Bg"), (encore, "Event_Bg"),
        })
        {
            // The event is set first and shown by the next call. Number 4 is missing from m_event
            // and gets the same background as a normal event.
            Menu.BgSetEvent(eventId);
            background.BgOnEvent();
            Assert.Equal(expectedBackground, GetBackgrounds());
        }
        // The curtain of an encore has the colour of the troupe that once played it, although the board no longer lists
        // that old play.
        Assert.Equal((int)Sys.TeamType.Summer - 1,
            background.Object.FindFirst<TesselLib.WidgetColorContainerMaster>()!.ApplyColorIndex);
        Menu.BgOff();
        Assert.Equal("", GetBackgrounds());

        // Names the active children in their order in the scene, so the expected texts depend on
        // that order as well. With no active child the result is empty.
        string GetBackgrounds() =>
            string.Join(' ',
                background.Object.Children.Where(static child => child.Active).Select(static child => child.Name));
    }
}
