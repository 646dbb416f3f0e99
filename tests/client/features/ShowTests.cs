/*
 * Checks how a show's result is worked out and ordered, and how the show itself starts, plays,
 * waits and is skipped. The tests of the result take made-up numbers from CreateResult and need no
 * running game. For a running show, OpenCasting signs in and picks a guest, and StartShow goes on
 * from there until the show can be skipped. The tests then read objects, positions and animator
 * states from Scene.Current while Until and RunSeconds let frames pass. Server.ChangePlayer serves
 * both to prepare the server's player and to look at it.
 */
using Comm.Core.Api.GenericObjects.Others;
using Quorel.Assets;
using Quorel.Core;
using Quorel.Data;
using Quorel.Engine.Devices;
using Quorel.Engine.Motion;
using Quorel.Engine.Reels;
using Quorel.Engine.Scenes;
using Quorel.Engine.Widgets;
using Quorel.Features.Casting;
using Quorel.Features.Digest;
using Quorel.Net.Requests;
using Quorel.Platform.Sound;
using Quorel.Server;
using Quorel.Server.Visits;
using Quorel.Ui.Core;
using Camp = Quorel.Features.Digest.DigestMainManager.CampResultType;
using Part = Quorel.Features.Digest.DigestMainManager.Part;
using ScreenType = Quorel.Core.AppScreen.ScreenType;

namespace Quorel.Tests.Features;

/// <summary>
/// The tests share Scene.Current, SysUser and other statics, so they must not run at the same time.
/// Tests of one collection run one after another.
/// </summary>
[Collection("scene")]
public sealed class ShowTests
{
    const int CoinReward = 70;

    /// <summary>The type of a show that belongs to no event.</summary>
    const Sys.EventType NoEvent = 0;

    /// <summary>Points from earlier tries count, too. The gauge shows 100 % only when the show is cleared.</summary>
    [Theory]
    [InlineData(0, 1000, 999, false, 0, 0.995)]
    [InlineData(0, 1000, 1000, true, 0, 1)]
    [InlineData(300, 1000, 500, false, 0.3, 0.8)]
    [InlineData(4_000_000_000, 4_294_967_295, 400_000_000, true, 0.931, 1)]
    public void A_show_is_cleared_by_all_its_tries(
        uint earlierPoints, uint neededPoints, long score, bool isCleared, double gaugeFrom, double gaugeTo)
    {
        // Earlier points and score are added up: 300 + 500 of 1000 moves the gauge from 0.3 to
        // 0.8. In the last case the sum is 4,400,000,000, more than a uint holds. It would wrap
        // around to 105,032,704 and the show would not count as cleared. With 999 of 1000 the
        // gauge has to stop at 0.995, and the tolerance of 0.001 rejects the plain quotient 0.999.
        var (_, result) = CreateResult(earlierPoints, neededPoints, score);
        Assert.Equal(isCleared, result.IsCleared);
        Assert.Equal(CoinReward, result.Coins);
        // CreateResult puts one reward aside for clearing the show. It has to be missing as long
        // as points are lacking, while the coins above come either way.
        Assert.Equal(isCleared ? 1 : 0, result.ChestRewards.Count);
        Assert.Equal(gaugeFrom, result.Gauge.Before, 0.001);
        Assert.Equal(gaugeTo, result.Gauge.After, 0.001);
    }

    /// <summary>The result page of an event counts the event's points in place of coins.</summary>
    [Theory, InlineData(NoEvent, 0), InlineData(Sys.EventType.Normal, CoinReward)]
    public void Coins_of_an_events_show_lie_among_the_finds(Sys.EventType kind, int coins)
    {
        // Without an event the coins have their own place and the sum over the finds is 0. With
        // one, all 70 have to be among the finds.
        var (_, result) = CreateResult(earlierPoints: 0, 1000, 1000, kind);
        Assert.Equal(coins, result.RewardsOnPaper.Where(static reward => reward.type == (int)Sys.ItemType.Coin)
            .Sum(static reward => reward.num));
    }

    /// <summary>The parts of the result, in the order in which they follow a show.</summary>
    [Theory]
    [InlineData(NoEvent, false, "ResultGauge ResultFailure EndTouchScreen")]
    [InlineData(NoEvent, true, "ResultGauge ResultClear ResultNormal FirstClear EndTouchScreen")]
    [InlineData(Sys.EventType.Vote, true, "ResultGauge ResultClear ResultVote EventReward FirstClear EndTouchScreen")]
    [InlineData(Sys.EventType.Normal, true,
        "ResultGauge ResultClear ResultNormal EventReward FirstClear FriendDialog EventEmergencyBelt EndTouchScreen",
        Camp.None, true, Sys.DigestGuestType.Guest)]
    [InlineData(Sys.EventType.Camp, true,
        "ResultGauge ResultClear ResultCamp ResultNormal EventReward FirstClear LvUpperLimit EndTouchScreen",
        Camp.Both)]
    [InlineData(Sys.EventType.Camp, false,
        "ResultGauge ResultFailure ResultCamp EventReward LvUpperLimit EndTouchScreen", Camp.Card)]
    public void The_parts_of_a_shows_result_come_in_their_order(
        Sys.EventType eventType, bool isCleared, string expectedParts, Camp camp = Camp.None,
        bool bringsUrgentShow = false, Sys.DigestGuestType guest = Sys.DigestGuestType.Friend)
    {
        // The score either just reaches the need or misses it by a single point, so the parts are
        // checked right at the border.
        const int neededPoints = 1000;
        int score = isCleared ? neededPoints : neededPoints - 1;
        var (info, result) = CreateResult(earlierPoints: 0, neededPoints, score);
        info.BasicInfo.eventType = eventType;
        // The reward is set in all cases, also without an event, where EventReward must still be
        // missing. So the part depends on the event's type and not only on there being something
        // to give.
        info.EventInfo.eventReward = new() { item_event_info = [new()] };
        if (bringsUrgentShow) info.Digest.Emergency = (Program: 1, Id: 2, Spot: 0);
        // The order is worked out from values alone, so nothing has to be played. More levels are
        // announced just in the cases with a camp result, which is where LvUpperLimit is expected.
        var states = DigestMainManager.StatesOf(info, result, guest, camp, hasMoreLevels: camp != Camp.None);
        // Relies on the order of the enum: the parts stand before Wait02, the pauses from there
        // on. A part added behind Wait02 would be left out of this comparison.
        var partsWithoutPauses = states.Where(static state => state < DigestMainManager.State.Wait02);
        Assert.Equal(expectedParts, string.Join(' ', partsWithoutPauses));
    }

    [Fact]
    public void A_camps_card_at_its_last_level_has_a_full_gauge()
    {
        using var game = TestGame.SignIn();
        const int daysUntilCamp = 15;
        // The clock is moved before the events are asked for, so that the answer is the one for a
        // day on which the camp runs.
        game.Server.Clock.Now += TimeSpan.FromDays(daysUntilCamp);
        game.Call(SysRequestInfo.Event);
        // What is shown below has to be loaded first, since CreateInstance takes it from the
        // downloaded assets.
        SysDownload.DownloadAll(AppSceneDigestMain.TagName, DigestMain.CampPath, SysPath.Card.Prefab.Icon);
        game.Until(() => !AppResourceManager.IsDownload);
        int maxLevel = SysMaster.GetEventCardMaxLevel(EventIds.Camp);
        var campResult = AppUIManager.CreateInstance<DigestMainCampResult>(DigestMain.CampPath,
            App.UI.Main, AppSceneDigestMain.TagName);
        // The first object is the state before the show, the second the one after it. The card
        // rises from one level below the highest to the highest.
        campResult.Init(new() { event_id = EventIds.Camp, card_level = maxLevel - 1 },
            new() { event_id = EventIds.Camp, card_level = maxLevel });
        // Goes straight to the end of the animation, so the gauge can be read without letting
        // frames pass.
        campResult.Finish();
        var level = campResult.Object.FindFirst<DigestMainCampResultCtrlModeItemLevel>()!.Object;
        // At the last level there is no next one to fill the gauge for. It has to stand at 1 and
        // not start again from empty.
        Assert.Equal(1, level.FindNamed("Gauge")!.Get<Sprite>()!.Filled);
    }

    /// <summary>Creates the result of a show that was played with the first cast and boost 1.</summary>
    static (DigestData.Info, ShowResult) CreateResult(
        uint earlierPoints, uint neededPoints, long score, Sys.EventType eventType = NoEvent)
    {
        var info = new DigestData.Info { BasicInfo = { eventType = eventType } };
        info.Digest.gave = earlierPoints; // from shows before, which help to clear this one
        info.Digest.need = neededPoints;
        // The index is the boost. Only index 1 holds the score, so a result that read another
        // boost would come out with 0 points.
        long[] scoresByBoost = [0, score, 0, 0, 0, 0];
        const int firstCast = 1;
        info.DeckInfo[firstCast] = new() { satisfyPoint = scoresByBoost };
        // Here, too, the first index is the boost: nothing for 0, and for boost 1 the points of
        // the five actors.
        double[][] actorPointsByBoost = [[], [1, 2, 3, 4, 5]];
        info.Digest.DeckPoint[firstCast] = actorPointsByBoost;
        var coins = new ItemEventInfoObject { type = (int)Sys.ItemType.Coin, num = CoinReward };
        var posies = new ItemEventInfoObject { type = (int)Sys.ItemType.FriendPoint, num = 3 };
        var pearl = new ItemEventInfoObject { type = (int)Sys.ItemType.FreeDiamond, num = 1 };
        // Coins and posies are given for any show. The pearl comes as a separate argument and is
        // the reward for clearing it.
        return (info, new(info, new() { item_event_info = [coins, posies] }, new() { item_event_info = [pearl] }));
    }

    [Fact]
    public void Developers_see_a_whole_show_with_anybody()
    {
        using var game = TestGame.SignIn();
        // The paths come in a fixed order, first the parts by their enum value up to Finale, then
        // the figures of the actors. The loaders at the end of the test count on it.
        string[] sequences = [.. DigestMainManager.GetSequencePaths([1, 2, 3, 4, 5])];
        int[] actorsWhenNobodyIsCast = [1, 2, 3, 4, 5, 11];
        var cardPictures = SysMaster.Instance.m_card!.Where(card => actorsWhenNobodyIsCast.Contains(card.chara_id))
            .Select(static card => SysPath.GetCard20(card.card_id));
        // Everything is fetched under one tag before anything is created. The same tag has to be
        // given when loading, as below.
        SysDownload.Download(
            [DigestMain.Path, DigestDataSet.PathOf(program_id: 1, id: 1), .. sequences, .. cardPictures],
            AppSceneDigestMain.TagName);
        game.Until(() => !AppResourceManager.IsDownload);
        // Has to come before the player is set up, which collects its DigestChr objects from the
        // scene.
        AppUIManager.CreateInstance(DigestMain.Path, App.UI.Main, AppSceneDigestMain.TagName);
        var stage = new SceneObject("Stage");
        var sequencePlayer = new DigestMainReelManager
        {
            m_digestChr = [.. Scene.Current.Root.FindAll<DigestChr>()],
            _testAssetFile = AppResourceManager.Load<DigestDataSet>(DigestDataSet.PathOf(program_id: 1, id: 1),
                AppSceneDigestMain.TagName),
            // The show has more sequences. Those that aren't set here don't play.
            stage00_00 = new(LoadPart(Part.Flyer)),
            stage01_01 = new(LoadPart(Part.LightsOn)),
            stage02_01 = new(LoadPart(Part.LeadTurn), LoadFigure(0)),
            stage03_01 = new(LoadPart(Part.SecondAndThirdTurn), LoadFigure(1), LoadFigure(2)),
            stage06_01 = new(LoadPart(Part.Finale)),
        };
        stage.Add(sequencePlayer);
        // The list starts with null for "nothing plays yet". Below, only changes are added, so a
        // sequence that runs for many frames appears once.
        var playedSequences = new List<DigestMainReelManager.Seq?> { null };
        game.Until(() =>
        {
            if (playedSequences[^1] != sequencePlayer.Playing) playedSequences.Add(sequencePlayer.Playing);
            // More than one entry means that something has played. Without this condition the wait
            // would end in the first frame, when nothing plays yet either. A gap between two
            // sequences would end it early and fail the comparison.
            return playedSequences.Count > 1 && sequencePlayer.Playing == null;
        });
        Assert.Equal([null, sequencePlayer.stage00_00, sequencePlayer.stage01_01, sequencePlayer.stage02_01,
            sequencePlayer.stage03_01, sequencePlayer.stage06_01, null], playedSequences);

        ReelSequence LoadPart(Part part) => LoadSequence((int)part);
        // The figures follow directly after the finale, so actor 0 is found at Finale + 1. A new
        // part behind Finale would shift them.
        ReelSequence LoadFigure(int actorIndex) => LoadSequence((int)Part.Finale + 1 + actorIndex);
        ReelSequence LoadSequence(int index) =>
            AppUIManager.CreateInstance(sequences[index], stage, AppSceneDigestMain.TagName).Get<ReelSequence>()!;
    }

    /// <summary>
    /// The show doesn't play because it is over before it could begin, or because the player leaves the window.
    /// </summary>
    [Theory]
    [InlineData(true), InlineData(false)]
    public void A_cast_that_was_changed_for_a_show_is_kept_also_when_it_never_plays(bool isTooLate)
    {
        using var game = OpenCasting();
        // The swap happens in the client's data only. The server learns of it when the game sends
        // the cast, and that is what the test checks.
        var deck = SysUser.User.u_deck_performance![0];
        (deck.card_no_1, deck.card_no_2) = (deck.card_no_2, deck.card_no_1);
        if (isTooLate)
        {
            // The show is closed on the server while the casting page still offers it, so the tap
            // on Start is turned down and the player is led back.
            game.Server.ChangePlayer(static visit =>
            {
                foreach (var show in visit.User.u_program_performance!) show.showing_flag = 0; // closed
            });
            game.Tap("Start");
            game.Tap("Close");
            game.WaitForScreen(ScreenType.Acting_Main);
        }
        else
        {
            // Going into the background has to begin the call at once. The wait below ends as soon
            // as no call is running, so a call that began later would be missed.
            Scene.Current.SetInBackground(true);
            game.Until(() => !AppConnecting.IsOn);
        }
        // The callback changes nothing and only compares. It runs on the server's player, so it
        // shows what has really arrived there.
        game.Server.ChangePlayer(visit => Assert.Equal(deck.Cards, visit.User.u_deck_performance![0].Cards));
    }

    [Fact]
    public void A_cast_that_was_changed_for_a_show_goes_along_with_its_start()
    {
        using var game = OpenCasting();
        var deck = SysUser.User.u_deck_performance![0];
        (deck.card_no_1, deck.card_no_2) = (deck.card_no_2, deck.card_no_1);
        game.Tap("Start");
        game.Until(() => game.Calls.Contains("api/performance/start 200"));
        // The start already carries the new cast. A separate call to save it would be one too
        // many.
        Assert.DoesNotContain("api/deck/performance 200", game.Calls);
        game.Server.ChangePlayer(visit => Assert.Equal(deck.Cards, visit.User.u_deck_performance![0].Cards));
    }

    /// <summary>Waits until the casting page names the guests who offer their help.</summary>
    internal static void WaitForGuests(TestGame game) => game.Until(() => game.Texts("Name").Count > 3);

    /// <summary>
    /// Applies the change before the casting page opens, and returns when a guest is chosen and
    /// Start can be tapped. The caller has to dispose of the game.
    /// </summary>
    static TestGame OpenCasting(Action<Visit>? change = null)
    {
        var game = TestGame.SignIn("stage");
        if (change != null) game.Server.ChangePlayer(change);
        game.OpenCasting();
        WaitForGuests(game);
        game.Tap(Targets.FirstGuest);
        game.Until(() => game.Sees("Boost"));
        return game;
    }

    /// <summary>
    /// Returns only when AppSceneDigestMain.Instance is set and the show can be skipped, so callers
    /// may use the instance at once.
    /// </summary>
    static TestGame StartShow(Action<Visit>? change = null)
    {
        var game = OpenCasting(change);
        game.Tap("Start");
        game.Until(() => AppSceneDigestMain.Instance != null && game.Sees("Skip"));
        return game;
    }

    /// <summary>
    /// Measures by the game's own clock, which RunFrame moves on. It runs whole frames and so may
    /// end slightly later than asked.
    /// </summary>
    static void RunSeconds(TestGame game, float seconds)
    {
        for (double startTime = game.Now; game.Now < startTime + seconds;) game.RunFrame();
    }

    /// <summary>The sounds are heard also on a device that has loaded no other sounds yet.</summary>
    [Fact]
    public void A_shows_song_and_sounds_are_heard()
    {
        using var game = StartShow();
        var song = AppSceneDigestMain.Instance!.Data.digestSoundDataList[0];
        game.Until(() => IsCuePlaying(song.mCueSheet, song.mCueName));
        const string soundsOfShow = "Sound010_001_001";
        game.Until(() => IsCuePlaying(soundsOfShow, "crate"));

        // While the manager or the sheet isn't there yet, the time is null, and null > 0 is false.
        // So Until goes on waiting instead of failing.
        static bool IsCuePlaying(string sheet, string cue) =>
            AppCueSheetManager.Instance?.getCueSheet(sheet)?.getTime(cue) > 0;
    }

    [Fact]
    public void A_show_waits_while_the_window_is_put_away()
    {
        using var game = StartShow();
        var song = AppSceneDigestMain.Instance!.Data.digestSoundDataList[0];
        game.Until(() => GetSongTime() > 3);
        Scene.Current.SetInBackground(true);
        float timeBefore = GetSongTime();
        // If the show went on in the background it would be over after this time. The song would
        // have moved on and "Skip" would be gone.
        const float longerThanShow = 40;
        RunSeconds(game, longerThanShow);
        Assert.Equal(timeBefore, GetSongTime(), 0.2f);
        Assert.True(game.Sees("Skip"));
        Scene.Current.SetInBackground(false);
        game.Until(() => GetSongTime() > timeBefore + 3);
        Assert.True(game.Sees("Skip"));

        // The cue's time is in milliseconds and is turned into seconds. A song that isn't loaded
        // yet counts as 0.
        float GetSongTime() =>
            (AppCueSheetManager.Instance?.getCueSheet(song.mCueSheet)?.getTime(song.mCueName) ?? 0) / 1000f;
    }

    /// <summary>Returns the cloth on which an actor's large picture hangs.</summary>
    static SceneObject? FindLargePicture(int actor) => Scene.Current.Find($"Actor{actor}/Cloth");

    /// <summary>Skipped at any second, a show brings the same and ends with the same picture.</summary>
    [Theory]
    [InlineData(0.5f)]
    [InlineData(4)]
    [InlineData(21)]
    public void A_skipped_show_brings_the_same_as_a_watched_one(float skipTime)
    {
        using var game = StartShow();
        RunSeconds(game, skipTime);
        game.Tap("#BtnSkip");
        game.Until(static () => Scene.Current.Find("Banners/Clear/Banner")?.Get<Animator>()?.State == "In");
        // The board has to show the full score of the result, although after half a second hardly
        // any points have been played out.
        Assert.Equal(AppSceneDigestMain.Instance!.Info.SatisfyPoint,
            Scene.Current.Find("Board/Score")!.Get<DigestGetScoreMain>()!.Score);
        // A skip can come while a large picture is hanging. None of the six may be left on the
        // stage.
        Assert.All(Enumerable.Range(1, 6),
            static actor => Assert.Equal("Off", FindLargePicture(actor)!.Get<Animator>()!.State));
        // All six actors stand in the last picture, the guest too, and nobody hides another.
        float[] figurePositions = [.. Enumerable.Range(1, 6)
            .Select(static actor => Scene.Current.Find($"SdChr{actor:00}")!.ScenePosition.X).Order()];
        const float minSpacing = 0.35f;
        // The positions are sorted, so each needs to be compared only with its neighbour. Zipping
        // six positions with the same list less its first gives the five pairs.
        Assert.All(figurePositions.Zip(figurePositions.Skip(1)),
            static adjacentPositions => Assert.True(
                adjacentPositions.Second - adjacentPositions.First > minSpacing, $"{adjacentPositions}"));
        const float stageEdge = 1.7f;
        Assert.All(figurePositions, static x => Assert.InRange(x, -stageEdge, stageEdge));
        game.Until(() => game.Sees("First-time reward"));
    }

    /// <summary>A player who taps everything several times plays one show, and pays for one.</summary>
    [Fact]
    public void Repeated_taps_start_one_show_only()
    {
        // StartShow isn't used here because it taps each button once. This test taps them again
        // and again.
        using var game = TestGame.SignIn("stage");
        game.OpenCasting();
        WaitForGuests(game);
        int spBefore = GetSp();
        TapUntil(Targets.FirstGuest, "Boost");
        TapUntil("Start", "Skip");
        Assert.Equal(1, spBefore - GetSp());

        // Taps anew at each check until the text appears, so taps also fall while the game is
        // already busy with the first one.
        void TapUntil(string target, string expectedText) => game.Until(() =>
        {
            game.TryTap(target);
            return game.Sees(expectedText);
        });

        // Asks the server and not SysUser, because what counts is what was really taken. The
        // callback carries the number out through the local variable, so it has to have run when
        // ChangePlayer returns.
        int GetSp()
        {
            int spLeft = 0;
            game.Server.ChangePlayer(visit => spLeft = visit.Status.sp);
            return spLeft;
        }
    }

    /// <summary>A guest for whom there is no room stays a guest, and the show ends as usual.</summary>
    [Fact]
    public void Full_friend_lists_send_nobody_away()
    {
        using var game = StartShow(static visit => visit.Player.Notes.friends = []);
        uint guest = AppSceneDigestMain.Instance!.Guest.playerId;
        // Fills the list to its limit while the show is running. The guest is left out, for
        // somebody who is a friend already wouldn't be asked.
        game.Server.ChangePlayer(visit =>
        {
            foreach (uint id in visit.World.Data.s_neighbour!.Select(Neighbours.IdOf).Where(id => id != guest)
                .Take(visit.MaxFriends))
                visit.AddFriendNote(id, Visit.StateFriend);
        });
        game.Tap("#BtnSkip");
        game.Until(() =>
        {
            // Several pages may come before the question, and each is passed with OK as soon as it
            // can be tapped.
            game.TryTap("OK");
            return game.Sees("Make friends?");
        });
        // Enter, with which players go on, doesn't ask the guest to become a friend.
        game.RunFrames(180);
        // The frames before and after let the dialog settle and react. If Enter had answered the
        // question, the tap on Yes below would have nothing to answer.
        game.PressKey(Key.Enter);
        game.RunFrames(60);
        game.Tap("Yes");
        game.Until(() => game.Sees("End a friendship to make room."));
        game.Tap("Close");
        game.Tap("#TouchScreen");
        game.Until(() => AppSceneManager.CurrentScreen == ScreenType.Acting_Main);
    }

    /// <summary>
    /// The actor whose large picture is on one side stands on the other as a small figure, which is seen whole and
    /// holds the thing that belongs to the actor's part.
    /// </summary>
    [Theory]
    [InlineData(1280, 720)]
    [InlineData(720, 1280)]
    public void An_actors_large_picture_and_small_figure_stand_on_opposite_sides(int width, int height)
    {
        using var game = StartShow();
        game.WindowSize = new(width, height);
        // Positions in the scene are measured in halves of the window's height, so the side edges
        // lie at plus and minus this value: about 1.78 in the wide window and 0.5625 in the tall
        // one.
        float aspect = (float)width / height;
        for (int card = 1; card <= 5; card++)
        {
            string figureName = $"SdChr{card:00}";
            const float progressWhenPictureStands = 0.45f;
            // A missing picture or animator gives null, which doesn't match the pattern, so the
            // wait goes on. The cards have their turns in ascending order, which lets one loop
            // follow the show.
            game.Until(() => FindLargePicture(card)?.Get<Animator>()
                is { State: "Turn" or "Lead", Progress: > progressWhenPictureStands });
            float figureX = Scene.Current.Find(figureName)!.ScenePosition.X;
            float pictureX = FindLargePicture(card)!.FindChild("ImgChr")!.ScenePosition.X;
            // The product is negative only if the signs differ: -0.6 and 0.5 give -0.3. A figure
            // right in the middle gives 0 and fails as well.
            Assert.True(figureX * pictureX < 0, $"{figureName} stands at {figureX}, the picture at {pictureX}");
            // How far from the window's middle a whole figure may stand at the most, where 1 is the window's edge.
            const float limitForWholeFigures = 0.88f;
            // With the aspect this allows up to about 1.56 in the wide window, but only 0.495 in
            // the tall one.
            Assert.InRange(MathF.Abs(figureX), 0, limitForWholeFigures * aspect);
            var heldThings = Enumerable.Range(1, 5).Select(static i => Scene.Current.Find($"Thing{i:00}")!)
                .Where(static heldThing => heldThing.FindChild("Pictures")!.ActiveInScene).ToList();
            // Just one of the five things may be visible, and its number has to be that of the
            // card whose turn it is.
            Assert.Equal($"Thing{card:00}", Assert.Single(heldThings).Name);
            // It isn't enough that the thing is visible. It has to hang below a figure in the
            // scene, or it wouldn't move along with it.
            Assert.NotNull(heldThings[0].FindAbove<CharactorSdScript>());
        }
        // When all six figures stand on the stage at the end, the outermost ones have room for their hair.
        const float limitForWholeHair = 0.82f;
        float farthestXWithHair = limitForWholeHair * aspect;
        // All six have to fulfil this in the same frame. A height above -1 means above the
        // window's lower edge, which leaves out figures that haven't come up yet. The limit at the
        // sides is about 1.46 in the wide window and 0.46 in the tall one.
        game.Until(() => Enumerable.Range(1, 6)
            .Select(static actor => Scene.Current.Find($"SdChr{actor:00}")!.ScenePosition)
            .All(position => position.Y > -1 && MathF.Abs(position.X) < farthestXWithHair));
    }
}
