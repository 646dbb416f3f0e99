/*
 * Plays duels in a test game, from the casting page through the result and the audience's hat to
 * the screen that follows, and checks a few calculations without a game. StartGameInDuel signs in
 * and calls StartDuel, which sets the points for a victory on the server, reloads the player and
 * passes the casting page. Tests then skip or watch the duel, and ReadUntil presses the buttons
 * that lead on to a named object. What happened is read from static state such as
 * AppSceneEtudeMain, SysUser and Scene.Current, so the moment of reading matters: points read
 * before the hat differ from those read after it.
 */
using System.Numerics;
using Quorel.Outside;
using Quorel.Assets;
using Quorel.Core;
using Quorel.Data;
using Quorel.Engine.Reels;
using Quorel.Engine.Scenes;
using Quorel.Engine.Widgets;
using Quorel.Features.Cutscene.Acting;
using Quorel.Features.Cutscene.Tables;
using Quorel.Features.Duel.Chance;
using Quorel.Features.Duel;
using Quorel.Net;
using Quorel.Platform.Sound;
using Quorel.Server.Visits;
using Quorel.Ui.Core;
using static Quorel.Features.Duel.EtudeMainReel;
using ScreenType = Quorel.Core.AppScreen.ScreenType;

namespace Quorel.Tests.Features;

/// <summary>
/// xUnit doesn't run tests of one collection in parallel. These tests need that, as they read and
/// change static state such as the current scene and the signed-in user, and EventPageTests carries
/// the same collection name for it.
/// </summary>
[Collection("scene")]
public sealed class DuelTests
{
    /// <summary>
    /// The cases lie on both sides of each limit. The bonus is the way from a win to a great win:
    /// 1500 points are 600 of the 1800 between 900 and 2700, so 1/3, and 2699 points are 1799 of
    /// them. It stays at 1 beyond that, as 90,000 points show. A star is lit for each limit
    /// reached: 1500 passes 1080 and 1440, but not 1980.
    /// </summary>
    [Theory]
    [InlineData(899, ResultType.Lose, 0, 0)]
    [InlineData(900, ResultType.Win, 0, 0)]
    [InlineData(1500, ResultType.Win, 2, 1 / 3f)]
    [InlineData(2699, ResultType.Win, 3, 1799 / 1800f)]
    [InlineData(2700, ResultType.GreatWin, 3, 1)]
    [InlineData(90_000, ResultType.GreatWin, 3, 1)]
    public void Points_decide_who_wins_a_duel(long points, ResultType expectedResult, int stars, float bonusProgress)
    {
        const int pointsToWin = 900;
        const int pointsForGreatWin = 2700;
        int[] pointsForStars = [1080, 1440, 1980];
        var score = new DuelScore(points, pointsToWin, pointsForGreatWin, pointsForStars);
        Assert.Equal(expectedResult, score.Result);
        Assert.Equal(stars, score.LitStarCount);
        Assert.Equal(bonusProgress, score.BonusProgress, 0.0001f);
        // The rival gets a plain win when the player loses, and a plain defeat against a win as
        // well as a great win.
        Assert.Equal(expectedResult == ResultType.Lose ? ResultType.Win : ResultType.Lose, score.RivalResult);
    }

    /// <summary>
    /// A duel brings its points once, whether it is watched or skipped. Only a victory also brings points from the
    /// audience's hat.
    /// </summary>
    [Theory]
    [InlineData(900u, "Won", false)]
    [InlineData(900u, "Won", true)]
    [InlineData(900_000u, "Lost", true)]
    public void A_duel_brings_its_points_once(uint pointsToWin, string ending, bool isSkipped)
    {
        // With 900,000 points needed the duel is lost, with 900 it is won, whoever the first guest
        // is.
        using var game = StartGameInDuel(pointsToWin);
        long pointsBefore = AppSceneEtudeMain.Instance!.Info.EventInfo.eventPointBefore;
        if (isSkipped) game.Tap("#Skip");
        game.Until(() => game.Sees("Claps to spend"));
        Assert.Equal(ending == "Won", AppSceneEtudeMain.Instance.Score.Result != ResultType.Lose);
        // Read while the sheet with the points is open and before the hat goes round. The check
        // below therefore sees the duel's own points, and the difference taken after ReadUntil
        // sees only what came later.
        long pointsAfter = SysUser.GetEventPoint(EventIds.Duels);
        Assert.True(pointsAfter > pointsBefore);
        ReadUntil(game, "TouchScreen");
        // After a defeat PointsFromHat isn't evaluated, so no answer with cards has to exist. The
        // exact difference also shows that the duel's points weren't added a second time.
        Assert.Equal(ending == "Won" ? PointsFromHat : 0, SysUser.GetEventPoint(EventIds.Duels) - pointsAfter);
        game.Tap("#TouchScreen");
        game.WaitForScreen(ScreenType.Acting_Main);
    }

    /// <summary>
    /// In an upright window the stage is larger, and all actors are still inside the window. The stage has its usual
    /// size again in a wide window, and when the duel is over.
    /// </summary>
    [Fact]
    public void Upright_windows_show_a_larger_stage_in_duels()
    {
        const float wideScale = 1, minUprightScale = 1.3f;
        using var game = StartGameInDuel(pointsToWin: 900);
        var stage = AppUIManager.GetPanel(App.UI.D3D).Object;
        game.Until(() => game.Sees("First up"));
        // The scale is compared exactly, because 1 is the untouched size and not the result of a
        // calculation that could be a little off.
        Assert.Equal(wideScale, stage.Scale.X);
        game.WindowSize = new(720, 1280);
        game.Until(() => stage.Scale.X > minUprightScale);
        // The cast gives the collection expression a type, which it needs before foreach can go
        // through the places of both sides.
        foreach (int place in (int[])[.. EtudeMainReel.OwnPlaces, .. EtudeMainReel.RivalPlaces])
        {
            var figure = Scene.Current.Root.FindByPath(EtudeMainAll.FigureOf(place))!;
            // In the viewport X runs from 0 at the left edge to 1 at the right, so each figure
            // keeps 5% of the width as a margin, which is 36 pixels of 720.
            Assert.InRange(Camera.FindForLayer(figure.Layer)!.SceneToViewport(figure.ScenePosition).X, 0.05f, 0.95f);
        }
        game.WindowSize = new(1280, 720);
        game.Until(() => stage.Scale.X == wideScale);
        // The window is turned upright once more, so that the duel ends with the larger stage.
        // Otherwise the last check would pass even if nothing gave the stage its usual size back.
        game.WindowSize = new(720, 1280);
        game.Until(() => stage.Scale.X > minUprightScale);
        game.Tap("#Skip");
        ReadUntil(game, "TouchScreen");
        game.Tap("#TouchScreen");
        game.WaitForScreen(ScreenType.Acting_Main);
        Assert.Equal(wideScale, stage.Scale.X);
    }

    /// <summary>
    /// A head counts as moving when it has had at least ten different rotations within 150 frames.
    /// A still head would have one.
    /// </summary>
    [Fact]
    public void All_actors_move_their_heads_while_the_lead_plays()
    {
        using var game = StartGameInDuel(pointsToWin: 900);
        // Both waits are needed: the second alone would be fulfilled at once, before the words
        // have appeared at all.
        game.Until(() => game.Sees("And now"));
        game.Until(() => !game.Sees("And now"));
        // The heads are looked up once, as ToDictionary runs the query immediately. Each has its
        // own set, in which a rotation that comes again counts once.
        var heads = ((int[])[.. EtudeMainReel.OwnPlaces, .. EtudeMainReel.RivalPlaces])
            .Select(static place =>
                Scene.Current.Root.FindByPath(EtudeMainAll.FigureOf(place))!.FindFirst<Puppet>()!.Head)
            .ToDictionary(static head => head, static _ => new HashSet<Quaternion>());
        for (int frame = 0; frame < 150; frame++)
        {
            game.RunFrame();
            foreach (var (head, rotations) in heads) rotations.Add(head.Rotation);
        }
        Assert.All(heads.Values, static rotations => Assert.True(rotations.Count >= 10));
    }

    [Theory]
    [InlineData(1280, 720)]
    [InlineData(720, 1280)]
    public void The_sheet_with_the_points_hides_nobodys_face(int width, int height)
    {
        // 900,000 points are out of reach, so the sheet is checked as it looks after a defeat.
        using var game = StartGameInDuel(pointsToWin: 900_000);
        game.WindowSize = new(width, height);
        game.Tap("#Skip");
        game.Until(() => game.Sees("Claps to spend"));
        // The sheet's corners and the heads are measured some frames after the words have
        // appeared, and not in the very frame in which they are first found.
        game.RunFrames(60);
        var resultSheet = Scene.Current.Root.FindByPath("CtrlResult/Sheet")!.Get<Widget>()!;
        var lowerLeft = ToViewport(resultSheet.Object, resultSheet.Corners.LowerLeft);
        var upperRight = ToViewport(resultSheet.Object, resultSheet.Corners.UpperRight);
        Assert.True(lowerLeft.X > 0 && lowerLeft.Y > 0 && upperRight.X < 1);
        foreach (int place in (int[])[.. EtudeMainReel.OwnPlaces, .. EtudeMainReel.RivalPlaces])
        {
            var head = Scene.Current.Root.FindByPath(EtudeMainAll.FigureOf(place))!.FindFirst<Puppet>()!.Head;
            // Measured upwards from the head's origin in the head's own space, so the point
            // follows when the head is turned or the figure is scaled.
            const float faceHeight = 80;
            // Sheet and head can lie on layers with different cameras. Only their places in the
            // viewport can be compared, and depth plays no part in it.
            var face = ToViewport(head, head.ToScenePoint(new(0, faceHeight, 0)));
            bool isHidden = face.X > lowerLeft.X && face.X < upperRight.X
                && face.Y > lowerLeft.Y && face.Y < upperRight.Y;
            Assert.False(isHidden, $"The face at place {place} is hidden");
        }

        static Vector3 ToViewport(SceneObject owner, Vector3 point) =>
            Camera.FindForLayer(owner.Layer)!.SceneToViewport(point);
    }

    /// <summary>A lesson that has led to a duel waits until the duel is over.</summary>
    [Fact]
    public void The_lesson_goes_on_after_the_duel()
    {
        // StartDuel leaves the lesson in the middle. The test ends on the lesson's screen, while a
        // duel started from elsewhere leads to Acting_Main.
        using var game = TestGame.SignIn("stage");
        game.Open(ScreenType.Acting_Lesson_Top, ("program_id", EventIds.Duels), ("lesson_id", 1));
        game.Tap("Start");
        game.Until(() => AppSceneManager.CurrentScreen == ScreenType.Acting_Lesson_Game && game.Sees("Tap to go on"));
        StartDuel(game, pointsToWin: 900);
        game.Tap("#Skip");
        ReadUntil(game, "TouchScreen");
        game.Tap("#TouchScreen");
        game.WaitForScreen(ScreenType.Acting_Lesson_Game);
    }

    /// <summary>
    /// Only marked cards are swapped. When the answer is lost, the repeated call brings the same cards and isn't paid
    /// again. A player without room is told that the rest waits in Presents.
    /// </summary>
    [Fact]
    public void Marked_cards_are_swapped()
    {
        using var game = StartGameInDuel(pointsToWin: 900);
        game.Tap("#Skip");
        ReadUntil(game, "EtudeMain_ChanceCutin");
        Assert.False(game.Sees("Claps to spend"));
        ReadUntil(game, "Hint");
        game.WindowSize = new(500, 900);
        // The first and the fourth card are marked, as a second tap takes the third one's mark away.
        foreach (int card in new[] { 1, 3, 3, 4 }) game.Tap($"#Card{card}/Touch");
        Assert.Equal([true, false, false, true],
            Scene.Current.Root.FindAll<EtudeChanceCardIcon>().Select(static card => card.IsMarked));
        long pointsBefore = SysUser.GetEventPoint(EventIds.Duels);
        // Medals, coins and pearls are filled up to their limits, so that nothing more of them
        // fits and the message about Presents has to come. The medals are given as the difference
        // between the limit and what the player has.
        game.Server.ChangePlayer(static visit =>
        {
            const int medal = (int)Sys.ItemID.PremiumMedal;
            int missingMedals = visit.World.Item(medal)!.num_max_limit - visit.ItemCount(medal);
            visit.TryReceive((int)Sys.ItemType.OthersItem, missingMedals, medal);
            visit.Status.coin = visit.World.Item((int)Sys.ItemID.Coin)!.num_max_limit;
            visit.Status.diamond_free = Visit.MaxPearls;
        });
        // Set directly before the tap, as it is used up by the next answer, whichever call that
        // belongs to. Here it has to be the answer to the swap.
        game.Server.LosesNextAnswer = true;
        game.Tap("#BtnChange");
        game.Until(() => game.Sees("From the stalls"));
        // Exactly one hat's worth of points, although the swap was called twice.
        Assert.Equal(PointsFromHat, SysUser.GetEventPoint(EventIds.Duels) - pointsBefore);
        int[] firstHand = AppSceneEtudeMain.StartAnswer!.tipping_chara_icon_list!;
        // The range leaves out its end, so it covers the indexes 1 and 2, the second and the third
        // card. The swapped cards aren't compared.
        var unmarkedIndexes = 1..3;
        Assert.Equal(firstHand[unmarkedIndexes], CardsInHat[unmarkedIndexes]);
        game.Until(() => game.Sees("Your pockets are full. The rest is waiting in Presents."));
        ReadUntil(game, "TouchScreen");
    }

    /// <summary>
    /// A player who closes the game before the audience's hat goes round finds what was in the hat among the presents,
    /// once.
    /// </summary>
    [Fact]
    public void The_audiences_hat_is_paid_once_after_the_game_was_closed()
    {
        using var game = StartGameInDuel(pointsToWin: 900);
        game.Tap("#Skip");
        game.Until(() => game.Sees("Claps to spend"));
        // Has to be worked out before the restart. No card has been swapped at this point, so the
        // first hand decides what the hat is worth.
        long expectedPoints = SysUser.GetEventPoint(EventIds.Duels)
            + GetHatPoints(AppSceneEtudeMain.StartAnswer!.tipping_chara_icon_list!);
        game.Restart();
        game.WaitForScreen(ScreenType.Title_Top);
        int presentCount = CountPresents();
        Assert.True(presentCount > 0);
        // Loading the data a second time must neither add presents nor pay the points again.
        game.ReloadPlayerData();
        Assert.Equal(presentCount, CountPresents());
        Assert.Equal(expectedPoints, SysUser.GetEventPoint(EventIds.Duels));

        static int CountPresents() =>
            SysUser.User.u_box!.Count(static present => present.message!.StartsWith("From the hat"));
    }

    [Fact]
    public void A_guest_who_helped_in_a_duel_can_become_a_friend()
    {
        // The guest has to be no friend yet, as StartGameInDuel otherwise sets a friend, for whom
        // there is nothing to ask.
        using var game = StartGameInDuel(pointsToWin: 900, Sys.DigestGuestType.Guest);
        game.Tap("#Skip");
        ReadUntil(game, "DialogContM_ConfirmFriend");
        game.Tap("Yes");
        game.Until(() => game.Calls.Any(static call => call.Contains("friend/request")));
        // A guest who is a friend already stays one, and the page can be left.
        ReadUntil(game, "TouchScreen");
        game.Tap("#TouchScreen");
        game.WaitForScreen(ScreenType.Acting_Main);
    }

    /// <summary>
    /// The first card is the highest of the four bits, so marks on the first and third card give
    /// 1010. A card has a twin when its number occurs again in the hand: in 1, 2, 1, 3 these are
    /// the first and the third.
    /// </summary>
    [Fact]
    public void Marked_cards_are_told_as_bits_from_the_left()
    {
        Assert.Equal(0b1010, EtudeChanceCardIconGroup.BitsOf([true, false, true, false]));
        Assert.Equal(0b0000, EtudeChanceCardIconGroup.BitsOf([false, false, false, false]));
        Assert.Equal(0b1111, EtudeChanceCardIconGroup.BitsOf([true, true, true, true]));
        int[] cardsFromHat = [1, 2, 1, 3];
        bool[] hasTwin = EtudeChanceCardIconGroup.hitCharaIds(cardsFromHat);
        Assert.Equal([true, false, true, false], hasTwin);
    }

    /// <summary>
    /// The counts are compared exactly, so PickFallingPicture has to return the same for the same
    /// number each time. Sorted by size they are 1 + 9 + 10 + 80 = 100.
    /// </summary>
    [Fact]
    public void Some_duels_have_a_small_surprise_on_stage()
    {
        // Of a hundred duels most have no surprise, and each of the three surprises comes in some.
        var duelCountsBySurprise = Enumerable.Range(0, 100).GroupBy(EtudeMainAll.PickFallingPicture)
            .Select(static duels => duels.Count()).Order();
        const int duelsWithoutSurprise = 80;
        Assert.Equal([1, 9, 10, duelsWithoutSurprise], duelCountsBySurprise);
    }

    [Fact]
    public void A_developers_list_plays_one_step_after_another()
    {
        const string StepPrefix = "Prefab/3D/EtudeMain/Sequence/Common/Battle_";
        const string SoundsPath = "DataAsset/EtudeBattle/Se.asset";
        const string VoicesPath = "DataAsset/Performance/ReelFiles/CRI/Voice/Voice_001.asset";
        using var game = TestGame.SignIn();
        const string rivalsCome = StepPrefix + "Cam_020_EnmIn";
        const string secondRivalComes = StepPrefix + "EnmChr02_020_EnmIn";
        const string ownActorsCome = StepPrefix + "Cam_030_MyIn";
        const string duelIsWon = StepPrefix + "Cam_050_Win01";
        string[] stepPaths = [rivalsCome, secondRivalComes, ownActorsCome, duelIsWon];
        SysDownload.Download([EtudeMainAll.Path, SoundsPath, VoicesPath, .. stepPaths], AppSceneEtudeMain.TagName);
        // The stage, the sounds and the steps are loaded from what has been downloaded, so none of
        // them may be created earlier.
        game.Until(() => !AppResourceManager.IsDownload);
        AppUIManager.CreateInstance(EtudeMainAll.Path, App.UI.D3D, AppSceneEtudeMain.TagName);
        var stage = new SceneObject("Steps");
        // The four entries are the cases that the player has to tell apart: two sequences that
        // belong to one step, a step that is switched off, one without a main sequence, and a
        // plain one at the end, which shows that the list goes on after the gaps.
        var player = new EtudeReelManager
        {
            m_soundFile = AppResourceManager.Load<ReelSoundAsset>(SoundsPath, AppSceneEtudeMain.TagName),
            m_voiceFile = AppResourceManager.Load<ReelVoiceAsset>(VoicesPath, AppSceneEtudeMain.TagName),
            m_sequenceList =
            [
                new("they come", m_play: true, CreateStep(rivalsCome), CreateStep(secondRivalComes)),
                new("left out", m_play: false, CreateStep(ownActorsCome)),
                new("empty", m_play: true, m_mainSequence: null),
                new("won", m_play: true, CreateStep(duelIsWon)),
            ],
        };
        stage.Add(player);
        string playedSteps = "";
        // A step is current for many frames, so its name is added only the first time. CurrentStep
        // is also null before the first step begins. Only together with a name already noted does
        // null mean that the list has ended.
        game.Until(() =>
        {
            if (player.CurrentStep?.m_comment is { } name && !playedSteps.Contains(name)) playedSteps += $"{name}, ";
            return playedSteps != "" && player.CurrentStep == null;
        });
        Assert.Equal("they come, won, ", playedSteps);

        ReelSequence CreateStep(string path) =>
            AppUIManager.CreateInstance(path, stage, AppSceneEtudeMain.TagName).Get<ReelSequence>()!;
    }

    /// <summary>
    /// The cards of the latest answer to the swap. Before such an answer has arrived there is
    /// nothing to read, and the access throws.
    /// </summary>
    static int[] CardsInHat => ApiCommManager.Instance!.DataStoreReader.TippingChange!.body!.tipping_chara_icon_list!;
    static long PointsFromHat => GetHatPoints(CardsInHat);

    /// <summary>Returns the event's points for a hand of cards: the more equal cards, the more points.</summary>
    static long GetHatPoints(int[] hand)
    {
        // The first card of a kind brings nothing: 1, 2, 1, 3 has two equal cards and brings 250,
        // four equal ones bring 750, and four different ones 0. An empty hand throws, as Max finds
        // no group.
        const int pointsPerFurtherCard = 250;
        int mostEqualCards = hand.GroupBy(static card => card).Max(static copies => copies.Count());
        return pointsPerFurtherCard * (mostEqualCards - 1);
    }

    /// <summary>
    /// The guest's type is changed after the duel has begun, since only then is there an instance
    /// to change. The caller disposes of the game.
    /// </summary>
    static TestGame StartGameInDuel(uint pointsToWin, Sys.DigestGuestType guestType = Sys.DigestGuestType.Friend)
    {
        var game = TestGame.SignIn("stage");
        StartDuel(game, pointsToWin);
        AppSceneEtudeMain.Instance!.Guest.guestType = guestType;
        return game;
    }

    /// <summary>
    /// The player needs at least one duel in the list, as the first one is changed and opened. The
    /// change is made on the server, so the client has to reload before it opens the page.
    /// </summary>
    static void StartDuel(TestGame game, uint pointsToWin)
    {
        game.Server.ChangePlayer(visit => visit.User.u_program_etude![0].need_clear_point = pointsToWin);
        game.ReloadPlayerData();
        game.Open(ScreenType.Acting_Digest_Top, ("program_id", EventIds.Duels),
            ("etude_id", SysUser.Instance.u_program_etude![0].etude_id));
        // The casting page of a duel plays the duel's own song.
        const string duelSongSheet = "Sound007_001_908";
        const string duelSong = "jukebox908_1";
        // While the sheet isn't loaded yet, the state is null and so not Playing, and the wait
        // goes on.
        game.Until(() => AppCueSheetManager.Instance!.getCueSheet(duelSongSheet)?.getCueState(duelSong)
            == AppCueSheet.CueState.Playing);
        game.Tap(Targets.FirstGuest);
        game.Tap("#BtnStart");
        // The song plays until the curtain opens.
        game.Until(static () => AppSceneManager.CurrentScreen == ScreenType.Acting_Etude_Game);
        // CurrentScreen names the duel before the change of screens is finished, and WaitForScreen
        // returns only later. The song has to be heard at the first moment and be silent at the
        // second.
        Assert.Equal(AppBgmManager.BgmPlayStatus.OnePiece, AppBgmManager.Instance!.bgmPlayStatus);
        game.WaitForScreen(ScreenType.Acting_Etude_Game);
        Assert.Equal(AppBgmManager.BgmPlayStatus.None, AppBgmManager.Instance.bgmPlayStatus);
    }

    /// <summary>Taps whatever button leads on, until an object with the name is visible.</summary>
    static void ReadUntil(TestGame game, string name)
    {
        // When several buttons are visible, the first in this order is tapped. "Keep all" passes
        // the hat without a swap.
        string[] buttons = ["OK", "Next", "Close", "Keep all"];
        while (true)
        {
            game.Until(() => IsVisible() || buttons.Any(game.Sees));
            if (IsVisible()) return;
            string button = buttons.First(game.Sees);
            game.Tap(button);
            // Waits for the tap to take effect, as the same button could otherwise be tapped
            // twice. "Next" is excepted, because it may stay for the following page and the wait
            // would never end.
            game.Until(() => !game.Sees(button) || IsVisible() || button == "Next");
        }

        // An object that is missing and one that is switched off both count as not visible.
        bool IsVisible() => Scene.Current.Root.FindNamed(name) is { ActiveInScene: true };
    }
}
