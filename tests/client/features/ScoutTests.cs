/*
 * Plays draws on the scout screens as a player would, by taps, and checks the price, the order in
 * which cards arrive, the texts on the page and the choice of cards by medal. Each test signs in a
 * game of its own and disposes of it at the end. Where a certain day matters, the server's clock
 * is moved first and the client then talks to the server before the page opens. Taps start work
 * that goes on over many frames, so the tests wait with Until for a visible sign before they
 * compare. One test builds the arrival animation by hand, without a draw.
 */
using Quorel.Outside;
using Quorel.Assets;
using Quorel.Core;
using Quorel.Data;
using Quorel.Engine.Reels;
using Quorel.Engine.Scenes;
using Quorel.Engine.Widgets;
using Quorel.Features.Scout;
using Quorel.Features.Scout.Staging;
using Quorel.Net.Requests;
using Quorel.Rules;
using Quorel.Server;
using Quorel.Text;
using Quorel.Ui.Core;
using ScreenType = Quorel.Core.AppScreen.ScreenType;

namespace Quorel.Tests.Features;

/// <summary>
/// SysUser, SysMaster and Scene.Current are shared by the whole process, so these tests must stay
/// in the collection that keeps scene tests from running side by side.
/// </summary>
[Collection("scene")]
public sealed class ScoutTests
{
    [Fact]
    public void Whoever_is_asked_reads_what_a_draw_leaves()
    {
        using var game = TestGame.SignIn("middle");
        game.Open(ScreenType.Scout_Top);
        // Kept as text in the form the dialog uses, so that it can be compared with the label
        // without parsing.
        string pearlsBefore = $"{SysUser.DiamondCount:#,0}";
        game.Tap("Draw Ten");
        // The pattern needs exactly one label with a text that isn't empty. The label may exist
        // before it is filled.
        game.Until(() => game.Texts("After") is [{ Length: > 0 }]);
        string promisedPearls = game.Texts("After")[0];
        game.Tap("OK");
        // The balance changes some time after the tap. Comparing at once would still find the old
        // number.
        game.Until(() => $"{SysUser.DiamondCount:#,0}" != pearlsBefore);
        Assert.Equal(promisedPearls, $"{SysUser.DiamondCount:#,0}");
    }

    /// <summary>
    /// The cards of a draw of ten arrive one by one, in the order of the result, and the player can draw again at once.
    /// </summary>
    [Fact]
    public void Ten_drawn_cards_arrive_one_after_another()
    {
        using var game = TestGame.SignIn("middle");
        game.Open(ScreenType.Scout_Top);
        // Read before the first tap, because the price is checked only after the whole arrival has
        // been shown.
        int pearlsBefore = SysUser.DiamondCount;
        game.Tap("Draw Ten");
        game.Tap("OK");
        game.WaitForScreen(ScreenType.Scout_Game);
        game.Until(() => game.Sees("Tap to let them in"));
        game.Tap("#TapArea");
        const string litDot = "Dot_1";
        for (int cardIndex = 0; cardIndex < 10; cardIndex++)
        {
            // The dots count from 1 and the result from 0, so the card at index 0 belongs to
            // CardDot1. Waiting for the lit dot keeps the test in step with the animation before
            // it reads a name.
            game.Until(() => Scene.Current.Find($"CardDot{cardIndex + 1}")?.Get<Sprite>()?.Name == litDot);
            var card = SysMaster.GetCardObject(AppSceneScoutMain.Instance!.ScoutResultMCardObject[cardIndex].card_id)!;
            game.Until(() => game.Texts("LabelName") is [{ Length: > 0 }]);
            Assert.Equal([SysString.GetCharaFullName(card.chara_id)], game.Texts("LabelName"));
            // The first tap opens the door, the second one sends the actor on.
            game.Tap("#TapArea");
            // Frames must pass between the taps so that the first one has taken effect when the
            // second one comes.
            game.RunFrames(5);
            game.Tap("#TapArea");
        }
        game.Until(() => game.Sees("Just arrived"));
        const int priceOfTen = 50;
        Assert.Equal(pearlsBefore - priceOfTen, SysUser.DiamondCount);

        // The next draws are shown on the same screen.
        foreach (var (ticket, cardCount) in new[] { ("Draw Ten", 10), ("Draw One", 1) })
        {
            game.Tap(ticket);
            game.Tap("OK");
            game.Until(() => game.Sees("Tap to let them in"));
            game.Tap("#TapArea");
            game.Tap("#BtnSkip");
            game.Until(() => game.Sees("Just arrived"));
            // A new draw replaces the result of the last one: after ten cards and then one, the
            // count is 1 and not 11.
            Assert.Equal(cardCount, AppSceneScoutMain.Instance!.ScoutResultMCardObject.Count);
        }
        // A skipped animation doesn't go on when the player comes back to the window.
        Scene.Current.SetInBackground(true);
        Scene.Current.SetInBackground(false);
        // Going to the background and back is what could start a skipped sequence again, so the
        // check comes right after it.
        Assert.DoesNotContain(Scene.Current.Root.FindAll<ReelSequence>(), static sequence => sequence.IsPlaying);
        game.Tap("OK");
        game.WaitForScreen(ScreenType.Scout_Premium);
    }

    /// <summary>The cards are the player's from the moment they were paid, whatever happens to their arrival.</summary>
    [Fact]
    public void Drawn_cards_are_the_players_before_their_arrival_is_shown()
    {
        using var game = TestGame.SignIn("middle");
        game.Open(ScreenType.Scout_Top);
        int cardCountBefore = SysUser.CardCount;
        game.Tap("Draw Ten");
        game.Tap("OK");
        game.WaitForScreen(ScreenType.Scout_Game);
        int ownedCount = 0;
        // Counts the cards in the server's own data while the arrival screen has just opened.
        // ChangePlayer has to run the function before it returns, or ownedCount would still be 0
        // below.
        game.Server.ChangePlayer(visit => ownedCount = visit.User.u_card!.Length);
        Assert.Equal(cardCountBefore + 10, ownedCount);
    }

    /// <summary>A player who taps everything several times pays only once.</summary>
    [Theory]
    [InlineData("Draw Ten", "Draw One", 50)]
    [InlineData("Draw One", "Draw Ten", 5)]
    public void Repeated_taps_pay_for_one_draw_only(string firstTicket, string otherTicket, int price)
    {
        using var game = TestGame.SignIn("middle");
        game.Open(ScreenType.Scout_Top);
        int pearlsBefore = SysUser.DiamondCount;
        game.Tap(firstTicket);
        // The single | matters: it evaluates all three parts, so both tickets are tapped in the
        // same poll. With || a successful first tap would keep the second ticket from being
        // tapped.
        game.Until(() => game.TryTap(firstTicket) | game.TryTap(otherTicket) | game.Sees("Draw now?"));
        // Taps OK in every frame until the arrival screen is there and the scene manager is idle.
        // TryTap is used because in many of these frames there is no button to tap.
        while (!AppSceneManager.IsIdle || AppSceneManager.CurrentScreen != ScreenType.Scout_Game)
        {
            game.TryTap("OK");
            game.RunFrame();
        }
        game.Until(() => game.Sees("Tap to let them in"));
        // The price is that of the ticket tapped first: 50 for ten cards or 5 for one, though the
        // other ticket was tapped as well.
        Assert.Equal(pearlsBefore - price, SysUser.DiamondCount);
    }

    /// <summary>The page shows a new free draw at once, so that the player doesn't pay for it.</summary>
    [Fact]
    public void Midnight_brings_the_next_free_draw()
    {
        const int boatWithFreeDraws = 5;
        using var game = TestGame.SignIn("middle");
        // Today's date plus one day less 20 seconds is 23:59:40, so midnight comes shortly after
        // the page has opened.
        game.Server.Clock.Now = game.Server.Clock.Now.Date.AddDays(1).AddSeconds(-20);
        // A request has to follow the change of the server's clock before AppUser.Date is read for
        // the date of the draw.
        game.Call(SysRequestScout.History);
        string drawDate = $"{AppUser.Date:yyyy-MM-dd HH:mm:ss}";
        // Marks the free draw of this day as used. The entry is written to the client's data after
        // the request and before the page opens.
        SysUser.User.u_scout_limited =
            [new()
            {
                scout_id = boatWithFreeDraws,
                limited_period_type = (int)ScoutRules.UsedUp.FreeDay,
                scout_date = drawDate
            }];
        AppSceneScout.Open(boatWithFreeDraws);
        game.WaitForScreen(ScreenType.Scout_Premium);
        Assert.False(game.Sees("Free Today"));
        // Nothing is tapped or reloaded in between: the open page itself has to notice the new
        // day.
        game.Until(() => game.Sees("Free Today"));
    }

    /// <summary>The page of a draw tells until when the next ticket or free draw can be used there.</summary>
    [Theory]
    [InlineData(1, "8 Dec, 20:00")]
    [InlineData(8, "15 Dec, 20:00")]
    [InlineData(15, "22 Dec, 20:00", "22 Dec, 23:59")]
    [InlineData(36, "12 Jan, 20:00")]
    public void The_page_of_a_draw_says_until_when_it_is_open(int day, params string[] endDates)
    {
        using var game = TestGame.SignIn();
        // The days count from the first noon of the test server. Day 15 is the case in which two
        // different ends are shown on one page.
        game.Server.Clock.Now = GameServerOptions.FirstNoon.AddDays(day);
        game.ReloadPlayerData();
        game.Open(ScreenType.Scout_Top);
        // Keeps the part of each text from "Here until" on, whatever stands before it, so that
        // labels with different beginnings can be compared.
        var shownEnds = Scene.Current.Root.FindAll<Label>().Select(static label => label.Text)
            .Where(static text => text.Contains("Here until", StringComparison.Ordinal))
            .Select(static text => text[text.IndexOf("Here until", StringComparison.Ordinal)..]);
        // Several labels may show the same end, so repeats are dropped. The rest is sorted by
        // character codes, and the dates of a test case must be listed in that order: "22 Dec,
        // 20:00" comes before "22 Dec, 23:59".
        Assert.Equal(endDates.Select(static date => $"Here until {date}."),
            shownEnds.Distinct().Order(StringComparer.Ordinal));
    }

    [Fact]
    public void When_all_promised_cards_have_come_the_page_says_so()
    {
        const int boatWithPromisedCards = 14;
        const int daysUntilBoat = 8;
        using var game = TestGame.SignIn();
        game.Server.Clock.Now = game.Server.Clock.Now.AddDays(daysUntilBoat);
        // Sets the player's count to the highest number in the master data, so that no promised
        // card is left ahead. The function takes its data from visit alone and so can be static.
        game.Server.ChangePlayer(static visit => visit.User.u_scout_decision = [new()
        {
            scout_id = boatWithPromisedCards,
            // The number of the last draw that has a promised card.
            decision_count = visit.World.Master.m_scout_decision!.Max(static row => row.decision_count)
        }]);
        game.ReloadPlayerData();
        game.Open(ScreenType.Scout_Premium, ("scout_id", boatWithPromisedCards));
        game.Until(() => game.Sees("All promised cards have come."));
    }

    [Fact]
    public void The_words_of_every_ticket_stay_on_it()
    {
        using var game = TestGame.SignIn("middle");
        int[] daysWithOtherDraws = [8, 15, 22];
        foreach (int day in daysWithOtherDraws)
        {
            game.Server.Clock.Now = GameServerOptions.FirstNoon.AddDays(day);
            game.ReloadPlayerData();
            game.Open(ScreenType.Scout_Top);
            foreach (var ticket in Scene.Current.Root.FindAll<ScoutItemButton>(includesInactive: false))
            {
                // Measures the row in the ticket's own coordinates, so the ticket's place on the
                // page doesn't matter. The lower limit of 1 rejects an empty row, and the extra 1
                // at the top allows for rounding.
                var wordBounds = WidgetBounds.Around(ticket.Object.FindByPath("Row")!, ticket.Object)!.Value;
                Assert.InRange(wordBounds.Width, 1, ticket.AvailableWidth + 1);
            }
            // Leaves the page so that the next turn enters it anew with the draws of its day.
            game.Open(ScreenType.Mypage_Top);
        }
    }

    [Fact]
    public void Whatever_Hester_says_during_a_draw_fits_into_her_speech_balloon()
    {
        using var game = TestGame.SignIn("middle");
        game.Open(ScreenType.Scout_Top);
        game.Tap("Draw Ten");
        game.Tap("OK");
        game.WaitForScreen(ScreenType.Scout_Game);
        // The balloon and its label are looked up once. ChooseSentence changes the text of this
        // same label, so LineCount below belongs to the sentence just chosen.
        var hester = Scene.Current.Root.FindFirst<GuideBalloon>()!;
        var sentence = hester.Object.FindByPath("Text")!.Get<Label>()!;
        (bool IsFriendDraw, bool IsSingle)[] draws =
        [
            (IsFriendDraw: false, IsSingle: false),
            (IsFriendDraw: false, IsSingle: true),
            (IsFriendDraw: true, IsSingle: true),
        ];
        // Must be at least the number of sentences of the longest list. A larger number does no
        // harm, since FixedChoice repeats the last sentence, but a smaller one would leave
        // sentences untested.
        const int mostSentencesOfDraw = 12;
        foreach (var (isFriendDraw, isSingle) in draws)
            for (int sentenceIndex = 0; sentenceIndex < mostSentencesOfDraw; sentenceIndex++)
            {
                hester.ChooseSentence(isFriendDraw, isSingle, new FixedChoice(sentenceIndex));
                // The sentence is passed as the message, so a failure tells which text is too
                // long.
                Assert.True(sentence.LineCount <= 2, sentence.Text);
            }
    }

    /// <summary>A random source that always chooses the sentence with this number, or the last one.</summary>
    sealed class FixedChoice(int number) : Random
    {
        /// <summary>
        /// The end is exclusive, as in Random. With from 0 and end 4, number 2 gives 2 and number 9
        /// gives 3. The other overloads aren't overridden, so a caller that used them would get
        /// random sentences again.
        /// </summary>
        public override int Next(int from, int end) => Math.Min(from + number, end - 1);
    }

    /// <summary>A player who is on the page of a draw when the draw ends sees the first draw's page instead.</summary>
    [Fact]
    public void The_page_of_a_draw_goes_when_the_draw_has_ended()
    {
        const int summerBoat = 5;
        using var game = TestGame.SignIn("middle");
        AppSceneScout.Open(summerBoat);
        game.WaitForScreen(ScreenType.Scout_Premium);
        game.Until(() => game.Sees("The Summer Boat"));
        // Changes the client's copy of the master data while the page is open. The page isn't
        // expected to notice until OpenOrRefresh is called.
        SysMaster.GetScoutObject(summerBoat)!.ed_date = "2000-01-01 20:00:00";
        AppSceneScout.OpenOrRefresh(summerBoat);
        // Both conditions are needed: the old page has to go, and the first draw's page has to
        // take its place rather than an empty one.
        game.Until(() => !game.Sees("The Summer Boat") && game.Sees("The Evening Ferry"));
    }

    /// <summary>All cards on the page with the details can be chosen, common ones too.</summary>
    [Fact]
    public void All_cards_that_a_medal_offers_can_be_chosen()
    {
        const int boatForNellsButton = 17;
        const int nellsButtonItemId = (int)Sys.ItemID.ChoiceMedal_Nell;
        using var game = TestGame.SignIn("middle");
        const int daysUntilBoat = 22;
        game.Server.Clock.Now = game.Server.Clock.Now.AddDays(daysUntilBoat);
        // The medal is given on the server, so the reload below must come before the page that
        // offers the choice.
        game.Server.ChangePlayer(visit => visit.TryReceive((int)Sys.ItemType.OthersItem, count: 1, nellsButtonItemId));
        game.ReloadPlayerData();
        game.Open(ScreenType.Scout_Premium, ("scout_id", boatForNellsButton));
        game.Tap("Choose (Nell's Button)");
        const int rareCard = 4;
        const int commonCard = 1;
        game.Until(() => game.Sees(SysString.GetCardNameFull_oneLine(rareCard)));
        // The common card is looked for after switching to this tab, whereas the rare one is found
        // in the view that opens first.
        game.Tap("R and Below");
        game.Until(() => game.Sees(SysString.GetCardNameFull_oneLine(commonCard)));
    }

    /// <summary>The list is filled while its dialog still opens, and the scroll bar must work all the same.</summary>
    [Fact]
    public void The_bar_beside_the_choice_turns_its_list()
    {
        const int boatForFoulWeatherButton = 16;
        const int daysUntilBoat = 18;
        const int foulWeatherButtonItemId = (int)Sys.ItemID.ChiceMedal_Au_Wi; // for actors from Autumn and Winter
        using var game = TestGame.SignIn("middle");
        game.Server.Clock.Now = game.Server.Clock.Now.AddDays(daysUntilBoat);
        game.Server.ChangePlayer(visit =>
            visit.TryReceive((int)Sys.ItemType.OthersItem, count: 1, foulWeatherButtonItemId));
        game.ReloadPlayerData();
        game.Open(ScreenType.Scout_Premium, ("scout_id", boatForFoulWeatherButton));
        game.Tap("Choose (Foul-Weather Button)");
        // The first button can be seen while the dialog is still opening. Dragging before the game
        // takes taps would have no effect.
        game.Until(() => game.Sees(Targets.ChooseButtonAt(0)) && game.TakesTaps);
        game.Drag("#Track/Thumb", 0, -120);
        // Buttons count from 0, so this is the fourth one, which the drag has to bring into view.
        Assert.True(game.Sees(Targets.ChooseButtonAt(3)));
    }

    [Fact]
    public void Developers_can_watch_the_arrival_of_any_card()
    {
        using var game = TestGame.SignIn("middle");
        var tag = AppSceneScoutMain.TagName;
        // Called with an empty list because no draw chooses the cards here. The sequences are
        // loaded from what this downloads, so the wait must end before the first LoadSequence.
        ScoutMainManager.Download([]);
        game.Until(() => !AppResourceManager.IsDownload);
        var stage = AppUIManager.CreateInstance(ScoutStage.Path, App.UI.Main, tag);
        // Creates each sequence as a child of the stage and under the screen's tag, with the name
        // added to the common path.
        ReelSequence LoadSequence(string name) =>
            AppUIManager.CreateInstance(ScoutMainManager.SequencePath + name, stage, tag).Get<ReelSequence>()!;
        // Part 1 loads Stage_050_1, CutIn_051_01 and SdChr_051_01. The stage's name has no 0
        // before the part, the other two have one.
        ScoutMainReelManager.SeqCutInInfoClass CreateDoorScene(int part) =>
            new(stageSequence: LoadSequence($"Stage_050_{part}"),
                cutInSequence: LoadSequence($"CutIn_051_0{part}"), sdChrSequence: LoadSequence($"SdChr_051_0{part}"));
        var placesOnGangway = stage.Get<ScoutStage>()!.m_link;
        var walkingActor = new ScoutMainReelManager.SeqChrInfo(plaseNo: 3, LoadSequence("SdChr_020"));
        var doorScenes = new ScoutMainReelManager.SeqCutInClass(flag: true, inSequence: CreateDoorScene(part: 1),
            onSequence: CreateDoorScene(part: 2), outSequence: CreateDoorScene(part: 3));
        ReelSequence walkOnGangway = LoadSequence("Stage_020"), endOfArrival = LoadSequence("Stage_060");
        const int arrivingActor = 9;
        // getChar holds positions in setChar, not character ids: the 1 means the second entry,
        // which is actor 9. The first class has its playFlag off, so the walk of the second one
        // must be the first sequence to play.
        var player = new ScoutMainReelManager
        {
            setChar = [new(charId: 1), new(arrivingActor)],
            getChar = [1], // index of the one character of setChar who comes
            m_linkSd = placesOnGangway,
            scoutClass =
            [
                new("left out", playFlag: false),
                new("one", playFlag: true,
                    stage2: new(walkOnGangway, walkingActor),
                    stage5: new(doorScenes),
                    stage6: new(endOfArrival)),
            ],
        };
        // The player is filled completely before it joins the scene, because it begins to play
        // from there without another call.
        new SceneObject("Player").Add(player);
        game.Until(() => player.PlayingSequence == walkOnGangway);
        // Of the two characters in setChar, one figure stands on the stage.
        Assert.Single(stage.FindAll<CharactorSdScript>());
        game.Until(() => game.Sees(SysString.GetCharaFullName(arrivingActor)));
        game.Until(() => player.PlayingSequence == endOfArrival);
        // The name seen during the door scenes must be gone by the time the last sequence plays.
        Assert.Empty(game.Texts("LabelName"));
    }
}
