/*
 * Drives the theater pages of a simulated game through taps, frames and server changes, and checks
 * what the player sees and what the server has stored. Apart from the developers' play, the tests
 * begin in OpenCasting, which prepares the player on the server, loads that state into the client
 * and opens the casting page. A tap takes effect only as frames run, so the tests wait with Until
 * or WaitForScreen before they go on. Client state is read through statics such as SysUser and
 * PerformanceReelManager.Instance, which belong to the game now running.
 */
using Quorel.Outside;
using Quorel.Core;
using Quorel.Data;
using Quorel.Engine.Scenes;
using Quorel.Engine.Widgets;
using Quorel.Features.Cutscene.Services;
using Quorel.Features.Theater.Casting;
using Quorel.Features.Theater.Show;
using Quorel.Net.Requests;
using Quorel.Platform.Sound;
using Quorel.Server.Visits;
using Quorel.Ui.Cards;
using Quorel.Ui.Core;
using ScreenType = Quorel.Core.AppScreen.ScreenType;

namespace Quorel.Tests.Features;

/// <summary>
/// The game is reached through static instances, so two of these tests must not run at once. xUnit
/// runs the tests of one collection one after another.
/// </summary>
[Collection("scene")]
public sealed class TheaterTests
{
    /// <summary>
    /// The leading # addresses an object by its name or path, where other taps go by the words on
    /// the button.
    /// </summary>
    const string YesButton = "#Right";

    /// <summary>The place of the Van among the six roles of <see cref="TheaterId"/>.</summary>
    const int RoleOfTheVan = 0;
    /// <summary>
    /// ProgramId serves both as the program that the page opens and as the event whose points and
    /// favoured cards are looked up.
    /// </summary>
    const int ProgramId = EventIds.IceCream, TheaterId = 6, TicketId = (int)Sys.ItemID.TicketSummerID;

    /// <summary>Opens the casting page of a play, with all six roles cast.</summary>
    static TestGame OpenCasting(int ticketCount, int program = ProgramId, int play = TheaterId, int ticket = TicketId)
    {
        var game = TestGame.SignIn();
        game.Server.ChangePlayer(visit =>
        {
            // Any row the player has for this ticket is replaced, so the count is exactly
            // ticketCount and not a sum. With 0 the row is still there, with num 0.
            visit.User.u_item = [.. (visit.User.u_item ?? []).Where(item => item.item_id != ticket),
                new() { item_id = ticket, num = ticketCount }];
            GiveRoles(visit);
        });
        // Until here only the server knows the tickets and the cast. The client has to fetch them
        // before the page opens, or the page would show the old state.
        game.Call(SysRequestMypage.Mypage);
        game.ReloadPlayerData();
        game.Open(ScreenType.Acting_Performance_Top, ("program_id", program), ("theater_id", play));
        return game;
    }

    /// <summary>Casts six of the player's cards for the next play.</summary>
    internal static void GiveRoles(Visit visit)
    {
        // The player must own at least six cards of type OwnCard. With fewer, the reads of
        // cards[0] to cards[5] below fail with an index error.
        int[] cards = [.. visit.User.u_card_album!
            .Where(static card => card.get_type == (int)Sys.AlbumType.OwnCard).Take(6)
            .Select(static card => card.card_id)];
        visit.User.u_deck_theater = [new()
        {
            deck_no = 1, card_id_1 = cards[0], card_id_2 = cards[1], card_id_3 = cards[2], card_id_4 = cards[3],
            card_id_5 = cards[4], card_id_6 = cards[5]
        }];
    }

    [Fact]
    public void An_event_counts_the_points_of_its_play_once()
    {
        // Two tickets, so that a second one could be taken: one play leaves 1, a play charged
        // twice would leave 0.
        using var game = OpenCasting(ticketCount: 2);
        long pointsBefore = SysUser.GetEventPoint(ProgramId);
        game.Tap("Start");
        // The answer is lost on its way; asked again, the server takes no second ticket.
        game.Server.LosesNextAnswer = true;
        game.Tap("Yes");
        game.WaitForScreen(ScreenType.Acting_Performance_Game);
        game.Until(() => game.Sees("Time left"));
        // The points are already counted while the play runs. This value is compared again after
        // the result, which must not add them a second time.
        long pointsAfter = SysUser.GetEventPoint(ProgramId);
        Assert.True(pointsAfter > pointsBefore);
        Assert.Equal(pointsAfter - pointsBefore, AppScenePerformance.Instance!.Event.GetPt);
        // A player who closes the game now finds the reward for the first play among the presents.
        game.Server.ChangePlayer(static visit => Assert.Contains(visit.User.u_box!,
            static present => present.message == "A whole evening. Nobody left."));
        // Skipping has to clear a narration that is on screen. Without this wait the label could
        // be empty from the start, and the check after the result would prove nothing.
        game.Until(static () => GetNarration() != "");
        game.Tap("Skip");
        game.Until(() => game.Sees("Skip the play?"));
        game.Tap(YesButton);
        game.Until(() => AppScenePerformance.Instance!.Result.IsEnd);
        Assert.Equal("", GetNarration());
        // The result shows a varying row of windows, so the loop answers whichever is open until
        // the casting page is back. While AppUICollider is on, nothing is tapped, but continue
        // still reaches RunFrame, so the game moves on.
        for (; AppSceneManager.CurrentScreen != ScreenType.Acting_Performance_Top; game.RunFrame())
            if (AppUICollider.IsOn) continue;
            else if (game.Sees("Reward reached")) game.Tap("OK");
            else if (game.Sees("Tap to go on")) game.Tap("#TouchScreen");
        Assert.Equal(pointsAfter, SysUser.GetEventPoint(ProgramId));
        Assert.Equal(1, SysUser.GetItemObject(TicketId)!.num);

        static string GetNarration() =>
            Scene.Current.Root.FindFirst<NarrationScript>()!.NarrationLabelFxText.Object.Get<Label>()!.Text;
    }

    [Fact]
    public void The_buttons_of_a_play_say_how_it_runs()
    {
        using var game = OpenCasting(ticketCount: 1);
        game.Tap("Start");
        game.Tap("Yes");
        // When the player leaves the window while the play is loaded, the play waits.
        Scene.Current.SetInBackground(true);
        game.Until(static () => AppSceneManager.CurrentScreen == ScreenType.Acting_Performance_Game && AppFade.IsDone);
        // Gives the loaded play time in which it could wrongly start; its clock must still stand
        // at about 0 afterwards.
        game.RunFrames(300);
        Assert.Equal(0, PerformanceReelManager.Instance!.CurrentAllTime, 0.1f);
        Scene.Current.SetInBackground(false);
        game.Until(static () => PerformanceReelManager.Instance is { IsShowPlaying: true });
        const string litFastButton = "BtnDouble_1";
        // After the second Pause, Fast is tapped twice without Go On: a change of speed must not
        // set a paused play going.
        foreach (string button in (string[])["Fast", "Pause", "Go On", "Pause", "Fast", "Fast"])
        {
            game.Tap(button);
            // Inactive sprites are left out, so the lit button counts only while it is shown.
            bool isFast = Scene.Current.Root.FindAll<Sprite>(includesInactive: false)
                .Exists(static sprite => sprite.Name == litFastButton);
            bool isPaused = game.Sees("Go On");
            int speedWithoutPause = isFast ? 3 : 1;
            // The expected speed is read from the buttons and not from the list of taps, so the
            // test compares what the player is told with what the reel does. A pause outweighs the
            // lit Fast button.
            int expectedSpeed = isPaused ? 0 : speedWithoutPause;
            var reelManager = PerformanceReelManager.Instance!;
            double startTime = game.Now;
            float positionBefore = reelManager.CurrentTime;
            game.RunFrames(30);
            // If game.Now moves by 0.5 in these frames, the reel must move by 1.5 when fast, 0.5
            // at normal speed and 0 when paused, give or take 0.1.
            Assert.Equal((game.Now - startTime) * expectedSpeed, reelManager.CurrentTime - positionBefore, 0.1);
        }
    }

    /// <summary>
    /// The casting page has played the same song from the same cue sheet, which mustn't end with that page.
    /// </summary>
    [Fact]
    public void A_play_keeps_its_music()
    {
        const string songSheet = "Sound007_001_003", songCue = "jukebox3_1";
        const int ticketOfSecondPlay = 13;
        using var game = OpenCasting(ticketCount: 1, program: 2, play: 2, ticketOfSecondPlay);
        // A cue sheet that has been removed gives null, which isn't equal to Playing, so it counts
        // as silence.
        bool IsPlaying() =>
            AppCueSheetManager.Instance!.getCueSheet(songSheet)?.getCueState(songCue) == AppCueSheet.CueState.Playing;

        // The song must be heard on the casting page first, or the test would not cover the
        // passage from that page to the play.
        game.Until(IsPlaying);
        game.Tap("Start");
        game.Tap("Yes");
        game.WaitForScreen(ScreenType.Acting_Performance_Game);
        // The check waits until the reel is past 2, so that music stopped during the change of
        // screens, or soon after it, is noticed.
        game.Until(static () => PerformanceReelManager.Instance is { CurrentTime: > 2 });
        Assert.True(IsPlaying());
    }

    [Fact]
    public void Developers_see_a_play_with_any_cast()
    {
        // Only signs in: PerformanceTestMain gets its play and its actors from the fields set
        // here, without a casting page, a ticket or a stored cast.
        using var game = TestGame.SignIn();
        int[] actors = [1, 2, 3, 5, 6, 7];
        new SceneObject("Test").Add(new PerformanceTestMain
        {
            theaterId = 2,
            m_charactors =
                [.. actors.Select(static actor => new PerformanceTestMain.Charactor { charactorId = actor })],
        });
        game.Until(() => PerformanceReelManager.Instance is { CurrentTime: > 2 });
        Assert.True(game.Sees("Time left"));
        // Slots count from 0 to 5, one for each of the six actors. A slot without a script fails
        // just like one without a texture.
        Assert.All(Enumerable.Range(0, 6),
            static slot => Assert.NotNull(Quorel.Features.Cutscene.ReelManager.Instance!.GetChrSdScript(slot)
                ?.GetTexture()));
    }

    /// <summary>
    /// The play stays open for a week after its event. It brings no event points then, and the result counts none.
    /// </summary>
    [Fact]
    public void A_play_of_an_event_that_is_over_ends_as_all_plays()
    {
        const int pointsFromEvent = 500;
        using var game = OpenCasting(ticketCount: 1);
        const int daysUntilEventIsOver = 8;
        // The clock moves on only after the casting page has opened, so the event ends while the
        // player is already there. Eight days reach past the event but stay within the week in
        // which the play is open.
        game.Server.Clock.Now += TimeSpan.FromDays(daysUntilEventIsOver);
        game.Server.ChangePlayer(static visit =>
            visit.User.u_event = [new() { event_id = ProgramId, event_point = pointsFromEvent }]);
        game.ReloadPlayerData();
        game.Tap("Start");
        game.Tap("Yes");
        game.WaitForScreen(ScreenType.Acting_Performance_Game);
        game.Until(() => game.Sees("Time left"));
        // The play has started and the total is still the 500 set above, so nothing was added.
        Assert.Equal(pointsFromEvent, AppScenePerformance.Instance!.Event.HavePt);
        game.Tap("Skip");
        game.Until(() => game.Sees("Skip the play?"));
        game.Tap(YesButton);
        game.WaitForScreen(ScreenType.Acting_Performance_Top);
    }

    /// <summary>
    /// Gus was the Van in the original cast. The player has two of his cards: the original one, and its bloom or a
    /// rarer one.
    /// </summary>
    [Fact]
    public void The_original_cast_comes_on_its_best_cards()
    {
        const int plainCard = 109;
        const int bloomedCard = 110;
        const int rareCard = 112;
        using var game = OpenCasting(ticketCount: 1);
        foreach (int card in (int[])[bloomedCard, rareCard])
        {
            // Only the client's album is replaced. The plain card comes first, so simply taking
            // the first card of Gus would fail, and the second round no longer holds the bloomed
            // card.
            SysUser.User.u_card_album = [new() { card_id = plainCard, get_type = (int)Sys.AlbumType.OwnCard },
                new() { card_id = card, get_type = (int)Sys.AlbumType.OwnCard }];
            game.Tap("Original Cast");
            game.Until(() => PerformanceUnitSelMainSelect.UserDeck.GetCardId(RoleOfTheVan) == card);
            // Both cards are Gus's, so only one of the six roles can be filled from the original
            // cast.
            game.Until(() => game.Sees("Original cast: 1 of 6"));
            game.Tap("Close");
            // Gus's plain card still counts as one of the original cast.
            Assert.True(PerformanceUnitSelManager.Instance!.IsFormal(RoleOfTheVan, plainCard));
        }
    }

    /// <summary>Gus was the Van in the original cast, but now his cards play two other roles.</summary>
    [Fact]
    public void An_actor_back_in_the_original_role_leaves_all_other_roles()
    {
        const int gusCard = 109;
        const int bloomedGusCard = 110;
        const int cardInFirstRole = 1;
        const int cardInSecondRole = 19;
        const int cardInFifthRole = 37;
        const int cardInSixthRole = 55;
        // The index is the role, counted from 0: Gus's bloomed card plays role 2 and his plain
        // card role 3, while another card is the Van.
        int[] cast = [cardInFirstRole, cardInSecondRole, bloomedGusCard, gusCard, cardInFifthRole, cardInSixthRole];
        using var game = OpenCasting(ticketCount: 1);
        // The album holds only the plain card, so Gus has to return on 109 although 110 is in the
        // cast.
        SysUser.User.u_card_album = [new() { card_id = gusCard, get_type = (int)Sys.AlbumType.OwnCard }];
        foreach (var (role, card) in cast.Index()) PerformanceUnitSelMainSelect.UserDeck.Change(role, card);
        game.Tap("Original Cast");
        game.Until(() => game.Sees("Back in their roles"));
        // Whoever was the Van takes one of Gus's two roles, and nobody plays the other.
        int[] expectedCast =
            [gusCard, cardInSecondRole, cardInFirstRole, UICardIcon.NoNumber, cardInFifthRole, cardInSixthRole];
        // Role 0 gets 109, its former card 1 moves to role 2, and role 3 is left with NoNumber.
        // Roles 1, 4 and 5 keep their cards.
        Assert.Equal(expectedCast, PerformanceUnitSelMainSelect.UserDeck.GetDeckToList());
    }

    [Fact]
    public void The_list_of_actors_for_a_role_names_the_roles_they_have()
    {
        using var game = OpenCasting(ticketCount: 1);
        // The mirrors are numbered from 1 and the roles from 0, so Mirrors1 belongs to
        // RoleOfTheVan.
        game.Tap("#Mirrors1/Mirror");
        game.Until(() => game.Sees("Who plays the Van?"));
        game.Until(() => game.Texts("Note").Contains("the Tide"));
    }

    [Fact]
    public void A_roles_mirror_shows_how_a_running_event_favours_the_actor()
    {
        using var game = OpenCasting(ticketCount: 1);
        var favouredCards = SysMaster.GetBoostCardObjectList(ProgramId);
        // Cards that the event favours most have one badge, and those that it favours a little another.
        Assert.Equal("Badge_Season", GetBadge(Sys.BoostType.BestSeason, hasEnded: false));
        Assert.Equal("Badge_Season2", GetBadge(Sys.BoostType.PutitSeason, hasEnded: false));
        Assert.Equal("", GetBadge(Sys.BoostType.BestSeason, hasEnded: true));

        // The order matters: the event's flag is set first, CreateMasterData then takes it in, and
        // only the Change after that draws the mirror from the new data. The event must favour at
        // least one card with the given boost, or Find returns null and the test fails.
        string GetBadge(Sys.BoostType boost, bool hasEnded)
        {
            SysMaster.GetEventObject(ProgramId)!.event_ed_flag = hasEnded ? 1 : 0;
            PerformanceUnitSelManager.Instance!.CreateMasterData(ProgramId, TheaterId);
            int card = favouredCards.Find(row => row.boost_type == (int)boost)!.card_id;
            Scene.Current.Root.FindFirst<PerformanceUnitSelMainSelect>()!.Change(RoleOfTheVan, card);
            var badge = Scene.Current.Root.FindByPath("Mirrors1")!.FindByPath("Badge")!;
            // A hidden badge is reported as an empty name, whatever sprite it still carries.
            return badge.Active ? badge.Get<Sprite>()!.Name! : "";
        }
    }

    [Fact]
    public void Nobody_starts_a_play_without_a_ticket()
    {
        using var game = OpenCasting(ticketCount: 0);
        game.Tap("Start");
        // Nothing is expected to appear, so there is nothing to wait for. The frames leave time
        // for a dialog or a request that should not come.
        game.RunFrames(60);
        Assert.False(game.Sees("Start the play?"));
        Assert.DoesNotContain(game.Calls, static call => call.Contains("theater/start"));
    }
}
