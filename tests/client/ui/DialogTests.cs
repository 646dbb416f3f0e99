/*
 * Opens the game's dialogs over the title screen and answers them by tap, key or typed text. Each
 * test starts its own game with StartAtTitle, makes a dialog through UIDialogManager or brings one
 * up by an error, and waits until it takes input before it goes on. Answers arrive through
 * callbacks, which the tests count or log to see that they come once, in order, or not at all.
 * Tests of lost connections swap the server addresses with CutConnection and put them back with
 * UseServers before they let the game try again.
 */
using System.Numerics;
using Comm.Api;
using Quorel.Assets;
using Quorel.Core;
using Quorel.Engine.Devices;
using Quorel.Engine.Pages;
using Quorel.Engine.Scenes;
using Quorel.Engine.Touching;
using Quorel.Features.Cards;
using Quorel.Net;
using Quorel.Net.Requests;
using Quorel.Platform;
using Quorel.Text;
using Quorel.Ui.Core;
using Quorel.Ui.Dialog;
using Act = Quorel.Core.Sys.Filter.Act;
using Class = Quorel.Core.Sys.Filter.Class;
using ObtainState = Quorel.Core.Sys.Filter.ObtainState;
using Item = Quorel.Ui.Dialog.UIDialogFilterScroll.State.Item;
using Sort = Quorel.Features.Cards.SortFilterCommon.SortType;
using Filter = Quorel.Features.Cards.SortFilterCommon.FilterType;

namespace Quorel.Tests.Ui;

/// <summary>
/// The collection has the same name as that of ChromeTests, so xUnit doesn't run the two at the
/// same time. Both work on the static Scene.Current and AppSceneManager.
/// </summary>
[Collection("scene")]
public sealed class DialogTests
{
    /// <summary>
    /// A dialog that a key has brought can be tapped at once, and one that a tap has brought takes keys at once.
    /// </summary>
    [Fact]
    public void Dialogs_answered_by_mouse_and_by_Enter_in_turn_need_no_waiting()
    {
        using var game = StartAtTitle();
        int answerCount = 0;
        // Each "Yes" asks the same question again from within its own callback, so the next dialog
        // begins while the last one is still being answered.
        Ask();
        game.Tap("Yes");
        var tapPosition = TouchSystem.Instance.CurrentFinger.Position;
        // After the first tap, odd turns use Enter and even ones a tap, so the means changes every
        // time. Waiting for answerCount to equal the turn also shows that no input has been
        // counted twice.
        for (int turn = 1; turn < 6; turn++)
        {
            game.Until(() => answerCount == turn && game.Sees("Go on?") && game.TakesTaps);
            if (turn % 2 == 1) game.PressKey(Key.Enter);
            else game.TapAt(tapPosition);
        }

        void Ask() => UIDialogManager.Ask(UIDialog.Icon.Caution, "A question", "Go on?", new("No"), new("Yes", () =>
        {
            answerCount++;
            Ask();
        }), AppTag.Dynamic);
    }

    [Fact]
    public void The_back_key_closes_dialogs_in_the_opposite_order()
    {
        using var game = StartAtTitle();
        // The dialog that is made first is opened last, and lies in front.
        var lateNotice = CreateNotice("late");
        var earlyNotice = CreateNotice("early");
        earlyNotice.In();
        game.Until(() => !earlyNotice.IsCollider);
        lateNotice.In();
        game.Until(() => !lateNotice.IsCollider);
        // The late notice was made first but opened last, so this step tells the order of opening
        // from the order of making. The early one must stay open until the next step.
        game.Back();
        game.Until(() => !lateNotice.IsActive);
        Assert.True(earlyNotice.IsActive);
        game.Back();
        game.Until(() => !earlyNotice.IsActive);
        Assert.False(AppUICollider.IsOn);
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(0.05f, true)]
    [InlineData(0.3f, false)]
    public void A_dialog_that_follows_soon_begins_with_the_size_of_the_last_one(float delay, bool beginsWithOldSize)
    {
        using var game = StartAtTitle();
        var firstDialog = CreateNotice("first");
        var nextDialog = UIDialogManager.CreateSimple(UIDialog.Window.Large, UIDialog.Icon.Caution,
            "A question", "next", UIDialog.Button.S_Mi, btnLeftStr: null, pressLeftDelegete: null, "Close",
            static _ => { }, btnRightStr: null, pressRightDelegete: null, App.UI.Front, AppTag.Dynamic);
        // Both sizes are read before either dialog opens, because the second one may take on the
        // size of the first when it comes in.
        var (smallPaper, largePaper) = (firstDialog.window.DialogFit.PaperSize, nextDialog.window.DialogFit.PaperSize);
        firstDialog.In();
        game.Until(() => !firstDialog.IsCollider);
        // Stands for "not closed yet": the condition below can't hold until the callback of Out
        // has put the real time here, and the delay counts from then.
        double firstDialogClosedTime = double.MaxValue;
        firstDialog.Out(_ => firstDialogClosedTime = Time.Now);
        game.Until(() => Time.Now >= firstDialogClosedTime + delay);
        nextDialog.In();
        // Read straight after In, before another frame runs, so this is the size with which the
        // dialog begins. After a delay of 0 or 0.05 s it is the old one, after 0.3 s its own.
        Assert.Equal(beginsWithOldSize ? smallPaper : largePaper, nextDialog.window.DialogFit.PaperSize);
        Assert.Equal("A question", nextDialog.title!.Text);
        // The dialog has stopped moving when it no longer keeps touches away.
        game.Until(() => !nextDialog.IsCollider);
        Assert.Equal(largePaper, nextDialog.window.DialogFit.PaperSize);
        Assert.Equal("A question", nextDialog.title.label!.Text);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_taps_or_hits_Enter_on_and_on_answers_one_question(bool usesKeys)
    {
        using var game = StartAtTitle();
        int answerCount = 0;
        // Brings a second question whose answer leads no further. With the first one asking again
        // by this method, answerCount can reach 2 but not run on.
        void AskAgain() => Ask(onYes: static () => { });
        Ask(AskAgain);
        if (usesKeys) game.PressKey(Key.Enter);
        else game.Tap("Yes");
        var tapPosition = TouchSystem.Instance.CurrentFinger.Position;
        var startTime = game.Now;
        while (game.Now < startTime + 0.9) PressAgain();
        // The first answer has opened the second question, and the presses of 0.9 s on the same
        // spot or key must not have answered it. After a pause, one press more does.
        Assert.Equal(1, answerCount);
        game.Until(() => game.Now > startTime + 1.5);
        PressAgain();
        game.Until(() => answerCount == 2);

        void PressAgain()
        {
            // Sends the key without waiting until the game takes input. Waiting would hold back
            // just those hasty presses that the test is about.
            if (usesKeys) game.PressKey(Key.Enter, waitsForInput: false);
            else game.TapAt(tapPosition);
        }

        void Ask(Action onYes) => UIDialogManager.Ask(UIDialog.Icon.Caution, "A question", "Go on?", new("No"),
            new("Yes", () =>
            {
                answerCount++;
                onYes();
            }), AppTag.Dynamic);
    }

    [Fact]
    public void A_quick_tap_on_another_button_counts_at_once()
    {
        using var game = StartAtTitle();
        bool isAnswered = false;
        var question = UIDialogManager.Ask(UIDialog.Icon.Caution, "A question", "Go on?",
            new("No", () => isAnswered = true), new("Yes"), AppTag.Dynamic);
        var placeBesideQuestion = new Vector2(5, 5);
        while (question.IsCollider) game.TapAt(placeBesideQuestion);
        // Taps beside the question came right up to this moment. Since they fell on another place,
        // they must not delay this one, which has a single frame to be counted.
        game.Tap("No");
        game.RunFrame();
        Assert.True(isAnswered);
    }

    [Fact]
    public void A_long_text_takes_smaller_letters_until_it_fits()
    {
        using var game = StartAtTitle();
        // Nine times 35 characters, 315 in all, go into each of the three windows.
        string text = string.Concat(Enumerable.Repeat("The harbour is very busy just now. ", 9));
        foreach (var size in (UIDialog.Window[])[UIDialog.Window.Small, UIDialog.Window.Error, UIDialog.Window.Middle])
        {
            var dialog = UIDialogManager.CreateSimple(size, UIDialog.Icon.Caution, "Busy", "Short",
                UIDialog.Button.S_Mi, btnLeftStr: null, pressLeftDelegete: null, "Close", static _ => { },
                btnRightStr: null, pressRightDelegete: null, App.UI.Front, AppTag.Dynamic);
            float usualFontSize = dialog.Body.FontSize;
            dialog.Text = text;
            Assert.True(dialog.Body.TextHeight <= dialog.Body.Height + 0.5f,
                $"{size}: {dialog.Body.TextHeight} in {dialog.Body.Height}");
            // A short text must bring back the font size measured at the start. This fails if the
            // smaller size found for the long text is kept as the new starting point.
            dialog.Text = "Short again";
            Assert.Equal(usualFontSize, dialog.Body.FontSize);
        }
    }

    [Fact]
    public void A_choice_of_filters_comes_back_row_by_row()
    {
        using var game = StartAtTitle();
        List<Enum>? chosenFilters = null;
        var dialog = UIDialogManager.CreateFilterScroll(UIDialog.Window.Large, "Filter",
            new(new Item("Act", GetRowLength: 1, IsMultiPress: true, IsDoublePress: true, new(Act.Act1, "First act"),
                new(Act.Act2, "Second act"), null, new(Act.All, "All acts", IsAll: true)),
                new Item("Troupe", GetRowLength: 2, IsMultiPress: true, IsDoublePress: true,
                    new(Class.Spring, "Spring"), new(Class.Summer, "Summer"), new(Class.Autumn, "Autumn"),
                    new(Class.Winter, "Winter"),
                    new(Class.Mix, "Mixed"), null, null, new(Class.All, "All troupes", IsAll: true)),
                new Item("Got", GetRowLength: 1, IsMultiPress: false, IsDoublePress: true,
                    new(ObtainState.Yet, "Not yet"), new(ObtainState.All, "All things", IsAll: true))),
            list => chosenFilters = list, App.UI.Front, AppTag.Dynamic);
        dialog.SetEnumList([Act.All, Class.All, ObtainState.All]);
        dialog.In();
        game.Until(() => !dialog.IsCollider);
        // In each row the first tap replaces the "all" that SetEnumList has chosen. Spring and
        // Winter then stand together, as the troupes' row allows several choices.
        foreach (string choice in (string[])["First act", "Spring", "Winter", "Not yet"]) game.Tap(choice);
        game.Tap("OK");
        game.Until(() => chosenFilters != null);
        Assert.Equal([Act.Act1, Class.Spring, Class.Winter, ObtainState.Yet], chosenFilters);

        // A tap adds a choice to its row or takes it away. A row with every choice, or without any, counts as "all".
        chosenFilters = null;
        // The dialog still holds the choices of the first round. "Second act" completes the first
        // row, the taps on Spring and Winter empty the second, and "Not yet" empties the third, so
        // all three return "all".
        dialog.In();
        game.Until(() => !dialog.IsCollider);
        foreach (string choice in (string[])["Second act", "Spring", "Winter", "Not yet"]) game.Tap(choice);
        game.Tap("OK");
        game.Until(() => chosenFilters != null);
        Assert.Equal([Act.All, Class.All, ObtainState.All], chosenFilters);
    }

    [Fact]
    public void Sorting_and_filtering_are_told_after_ok_only()
    {
        using var game = StartAtTitle();
        var log = new List<object>();
        var dialog = UIDialogManager.CreateSort(() => log.Add("closed"), (sort, filter) => log.Add((sort, filter)),
            App.UI.Front, AppTag.Dynamic);
        dialog.In(Sort.CardLevel, Filter.None);
        game.Until(() => !dialog.IsCollider);
        // This choice ends with Cancel, so it must not be reported. It must not linger either: the
        // next In passes Comedy, and the result has Comedy with the new sorting.
        game.Tap(SysString.ClassSummer!);
        game.Tap("Cancel");
        game.Until(() => !dialog.IsActive);
        dialog.In(Sort.CardLevel, Filter.Comedy);
        game.Until(() => !dialog.IsCollider);
        game.Tap("Rarity");
        game.Tap("OK");
        game.Until(() => !dialog.IsActive);
        // Both callbacks write to one list, which also fixes their order: after OK the choice is
        // told before the closing.
        Assert.Equal(["closed", (Sort.Rarity, Filter.Comedy), "closed"], log);
    }

    [Fact]
    public void What_is_typed_comes_back_cleaned_and_the_back_key_keeps_it_quiet()
    {
        using var game = StartAtTitle();
        var enteredNames = new List<string>();
        var inputDialog = UIDialogManager.CreateInput_10words_Anything(enteredNames.Add, App.UI.Front, AppTag.Dynamic);
        inputDialog.In("Nell");
        game.Until(() => inputDialog.FrontCollider.Enabled);
        const string forbiddenSigns = "\\😀"; // three chars
        // The backslash and the emoji, which takes two chars, become three squares, one for each
        // char. The blank at the end is cut off, so "Nell" turns into "Nell■■■y".
        game.Type(forbiddenSigns + "y ");
        game.Tap("#Ok");
        game.Until(() => !inputDialog.Object.Active);
        Assert.Equal(["Nell■■■y"], enteredNames);

        inputDialog.In();
        game.Until(() => inputDialog.FrontCollider.Enabled);
        game.Back();
        game.Until(() => !inputDialog.Object.Active);
        // Closing with the back key must not hand over a name, so the list still holds the one
        // from the first round.
        Assert.Single(enteredNames);
    }

    [Fact]
    public void Whoever_leaves_the_game_is_asked_first()
    {
        using var game = StartAtTitle();
        // "Cancel" has to come first, since "OK" ends the game. The check at the start of the
        // second round then shows that "Cancel" didn't.
        foreach (string answer in new[] { "Cancel", "OK" })
        {
            Assert.False(game.HasQuit);
            AppAndroidBackManager.InAppKillDialog();
            game.Until(() => game.Sees("Leave the game?"));
            Assert.False(AppAndroidBackManager.CanOpenDialog()); // no second question
            game.Tap(answer);
            // One of the two holds after either answer: the game has quit, or another question may
            // be asked.
            game.Until(() => game.HasQuit || AppAndroidBackManager.CanOpenDialog());
        }
        Assert.True(game.HasQuit);
    }

    [Fact]
    public void A_page_leaves_with_its_dialog()
    {
        using var game = StartAtTitle();
        game.LoadTexts(FixedStringAppCategory.ID.Mypage);
        var dialog = UIDialogManager.CreateWebView(animeFinishDel: null,
            AppWebViewManager.webViewType.NewsAll, AppTag.Dynamic);
        dialog.In();
        game.Until(() => game.Sees("Today, on the board"));
        // Discards the object without closing the dialog by Out, so the page's text must go with
        // the object and not with an animation's end.
        dialog.Object.Discard();
        game.Until(() => !game.Sees("Today, on the board"));
    }

    [Fact]
    public void A_page_keeps_its_links_whatever_was_opened_meanwhile()
    {
        using var game = StartAtTitle();
        game.LoadTexts(FixedStringAppCategory.ID.Mypage, FixedStringAppCategory.ID.Handover,
            FixedStringAppCategory.ID.Support, FixedStringAppCategory.ID.Menu, FixedStringAppCategory.ID.Acting,
            FixedStringAppCategory.ID.Event, FixedStringAppCategory.ID.Member);
        ulong? pressedScreen = null;
        var news = UIDialogManager.CreateWebView(animeFinishDel: null,
            AppWebViewManager.webViewType.NewsAll, AppTag.Dynamic);
        news.LinkPressed = (screen, _, _) => pressedScreen = screen;
        foreach (var pageKind in Enum.GetValues<AppWebViewManager.webViewType>())
        {
            var page = UIDialogManager.CreateWebView(animeFinishDel: null, pageKind, AppTag.Dynamic);
            // A dialog opened with InOnce is gone from the scene after closing, hence the wait on
            // IsLive. The news is opened with In and used again in each round, so there the wait
            // is on IsActive.
            page.InOnce();
            game.Until(() => !page.IsCollider);
            game.Tap("Close");
            game.Until(() => !page.Object.IsLive());
            pressedScreen = null;
            news.In();
            game.Tap("Nine Small Things to Do Next");
            game.Until(() => pressedScreen != null, $"The news' links lead on after {pageKind}");
            game.Tap("Close");
            game.Until(() => !news.IsActive);
        }
        // This page gets no handler of its own. A tap on its link must not reach the one that
        // still belongs to the closed news, so pressedScreen has to stay null.
        pressedScreen = null;
        var pageWithoutLinks =
            UIDialogManager.CreateWebView(animeFinishDel: null, AppWebViewManager.webViewType.NewsAll, AppTag.Dynamic);
        pageWithoutLinks.InOnce();
        game.Tap("Nine Small Things to Do Next");
        game.Tap("Close");
        game.Until(() => !pageWithoutLinks.Object.IsLive());
        Assert.Null(pressedScreen);
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(60, false)]
    public void A_page_runs_on_after_a_flick_and_stays_where_a_resting_finger_leaves_it(
        int restFrames, bool keepsRunning)
    {
        using var game = StartAtTitle();
        game.LoadTexts(FixedStringAppCategory.ID.Mypage);
        UIDialogManager.CreateWebView(animeFinishDel: null,
            AppWebViewManager.webViewType.NewsAll, AppTag.Dynamic).InOnce();
        game.Until(() => game.Sees("Nine Small Things to Do Next") && game.TakesTaps);
        var fingers = (ManualTouches)Scene.Current.Touches;
        var page = Scene.Current.Root.FindFirst<PageView>()!;
        var centre = Scene.Current.Painter.Size / 2;
        fingers.Press(centre);
        // Drags 100 pixels from the centre in steps of 10; the last step is the release. The moves
        // are lined up here and played by the frames below. With 60 rest frames the finger stays
        // at the end point before it lets go.
        for (int distance = 0; distance < 100; distance += 10) fingers.Move(centre + new Vector2(0, distance));
        var restPosition = centre + new Vector2(0, 100);
        for (int frame = 0; frame < restFrames; frame++) fingers.Move(restPosition);
        fingers.Release(restPosition);
        while (fingers.HasMovesLeft) game.RunFrame();
        // Read after the last move has been played, so the distance of the drag itself isn't taken
        // for running on.
        float scrolledBefore = page.Scrolled;
        game.RunFrames(60);
        Assert.Equal(keepsRunning, page.Scrolled > scrolledBefore + 5);
    }

    [Fact]
    public void A_picture_book_stops_at_both_ends()
    {
        using var game = StartAtTitle();
        // The prefab has to be there before CreateInstance asks for it. The download names the
        // file with its ending, CreateInstance without.
        var download = AppResourceManager.Download("Prefab/UI/Dialog/Tutorial.prefab", AppTag.Dynamic);
        game.Until(() => download is { IsDone: true });
        var book = AppUIManager.CreateInstance("Prefab/UI/Dialog/Tutorial", App.UI.Front, AppTag.Dynamic)
            .Get<UIDialogTutorial>()!;
        book.Init([null, null], ["This is the harbour.", "This is the seal."], AppTag.Dynamic);
        bool isClosed = false;
        book.In(() => isClosed = true);
        game.Until(() => game.TakesTaps);
        // Go by the effect and not by the names: m_colNext leads towards the first page and
        // m_colBack towards the last. On page 1 the first has nowhere to go, and the second tap on
        // m_colBack must stay on 2/2.
        game.Tap("#m_colNext");
        Assert.True(game.Sees("1/2") && game.Sees("harbour"));
        game.Tap("#m_colBack");
        game.Tap("#m_colBack");
        Assert.True(game.Sees("2/2") && game.Sees("seal"));
        game.Tap("#m_colClose");
        game.Until(() => isClosed && game.TakesTaps);
    }

    [Fact]
    public void A_download_that_failed_on_all_servers_is_tried_again_by_hand()
    {
        using var game = StartAtTitle();
        // The loop below counts failures until the total is above the limit, the state in which
        // the game has run out of automatic attempts.
        var servers = SysRequestNetWorkConfig.Resource;
        while (servers.TotalRetryCount <= servers.MaxTotalRetry) servers.AddCurrentRetryCount();
        AppResource.OpenErrorDialog(AppResource.ErrorType.Hash, "a.png");
        game.Until(() => game.Sees("Top") && game.Sees("Retry") && game.TakesTaps);
        Assert.True(AppResource.IsErrorShown);
        game.Tap("Retry");
        game.Until(() => !AppResource.IsErrorShown);
        // A retry by hand must bring the count back within the limit, the reverse of the loop's
        // condition above.
        Assert.True(servers.TotalRetryCount <= servers.MaxTotalRetry);
    }

    [Fact]
    public void A_registration_that_no_server_answered_is_sent_again_by_hand()
    {
        using var game = StartAtTitle();
        var usualServers = CutConnection();
        enStatusCode? status = null;
        SysRequestPlayer.Register("Robin", "Nell", code => status = code);
        game.Until(() => game.Sees("Retry") && game.TakesTaps);
        // A registration offers just "Retry", while the call to Config further down offers just
        // "Top".
        Assert.False(game.Sees("Top"));
        // The addresses have to be back before the tap, or the repeated call would meet the same
        // dead server.
        UseServers(usualServers);
        game.Tap("Retry");
        game.Until(() => status != null);
        Assert.False(DialogNetworkError.IsActive);
        Assert.NotEqual(enStatusCode.CanNotConnectNetwork, status);
    }

    [Theory]
    [InlineData("Up we go!", 1, 2.5f)]
    [InlineData("Your pockets are full. The rest is waiting in Presents.", 3, 4.5f)]
    public void A_strip_stays_until_its_line_is_read_or_tapped(string text, float minSeconds, float maxSeconds)
    {
        using var game = StartAtTitle();
        var belt = UIDialogManager.CreateBelt(App.UI.Front, AppTag.Dynamic);
        Assert.InRange(MeasureStay(whileShown: static () => { }), minSeconds, maxSeconds);
        // The same strip is used again, now with a tap, which must end it within a second however
        // long its text is.
        Assert.InRange(MeasureStay(() => game.Tap(text)), 0, 1);

        float MeasureStay(Action whileShown)
        {
            double startTime = Time.RealNow;
            int closedCount = 0;
            belt.In(text, _ => closedCount++);
            whileShown();
            game.Until(() => closedCount > 0);
            double stayDuration = Time.RealNow - startTime;
            // Goes on for 300 frames after the closing, so a timer that still ran after a tap
            // would show up as a second callback. The stay was measured before, so these frames
            // don't count in it.
            game.RunFrames(300);
            Assert.Equal(1, closedCount);
            return (float)stayDuration;
        }
    }

    [Fact]
    public void Five_taps_at_a_closed_server_copy_what_support_asks_for()
    {
        using var game = StartAtTitle();
        UIServerUnavailableEx.SetActive(true);
        DialogNetworkError.OpenTop(enStatusCode.ServiceUnavailable);
        // The server has sent no text, so the game shows its own.
        game.Until(() => game.Sees("Top") && game.Sees("very busy") && game.TakesTaps);
        // The object must still be active before each of the five taps and gone after the last, so
        // fewer taps aren't enough.
        for (int i = 0; i < 5; i++)
        {
            Assert.True(UIServerUnavailableEx.Instance!.Object.Active);
            game.Tap("#ServerUnavailable/Tap");
        }
        Assert.False(UIServerUnavailableEx.Instance!.Object.Active);
        Assert.EndsWith(";" + Scene.Current.Device.Id, Scene.Current.Device.Clipboard);
    }

    [Fact]
    public void A_call_that_nobody_answers_leads_back_to_the_start()
    {
        using var game = StartAtTitle();
        var usualServers = CutConnection();
        bool isAnswered = false;
        SysRequestInfo.Config(_ => isAnswered = true);
        game.Until(() => game.Sees("Top") && game.TakesTaps);
        Assert.False(game.Sees("Retry"));
        UseServers(usualServers);
        // The back key presses the only button.
        game.Back();
        game.Until(() => AppSceneManager.CurrentScreen == AppScreen.ScreenType.DownloadShort_Top);
        // Going back to the start drops the call: its callback must not have run, and no error
        // dialog may be left.
        Assert.False(isAnswered || DialogNetworkError.IsActive);
    }

    /// <summary>
    /// Sends all calls to an address where no server listens, and returns the addresses that were in use.
    /// </summary>
    static LocalizedString.ServerURL CutConnection()
    {
        // Has to be read before UseServers replaces it, since the caller needs this list to mend
        // the connection.
        var servers = ApiType.ServerAddresses;
        UseServers(new(["http://127.0.0.1:1/"]));
        return servers;
    }

    static void UseServers(LocalizedString.ServerURL servers)
    {
        ApiType.ServerAddresses = servers;
        // The list and the address in use are kept in two places and must change together. A list
        // that already has a current server goes on with it; one with a negative Idx has none yet,
        // so Next chooses it. This needs ApiCommManager's instance, so a game must be running.
        ApiCommManager.Instance!.ServerUrl = servers.Idx >= 0 ? servers.Current() : servers.Next();
    }

    static UIDialog CreateNotice(string text)
    {
        // Declared on its own because the callback refers to the dialog that is still being made.
        // It reads the variable when the notice is closed, and by then the assignment below has
        // happened.
        UIDialog dialog = null!;
        return dialog = UIDialogManager.CreateSimple_Close(UIDialog.Icon.Info, "A notice", text, _ => dialog.Out(),
            App.UI.Front, AppTag.Dynamic);
    }

    /// <summary>Starts a game and waits until the title screen stands.</summary>
    static TestGame StartAtTitle()
    {
        // The screen's name alone isn't enough: the change must be over and the screen's collider
        // off, or first taps could be lost. The caller owns the game and has to dispose it.
        var game = TestGame.Start();
        game.Until(() => AppSceneManager.CurrentScreen == AppScreen.ScreenType.Title_Top && AppSceneManager.IsIdle
            && !AppScreenCollider.IsOn);
        return game;
    }
}
