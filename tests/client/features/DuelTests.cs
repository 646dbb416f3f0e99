using System.Numerics;
using Quorel.Outside;
using Quorel.Assets;
using Quorel.Core;
using Quorel.Data;
using Quorel.Engine.Devices;
using Quorel.Engine.Reels;
using Quorel.Engine.Scenes;
using Quorel.Engine.Widgets;
using Quorel.Features.Cutscene.Acting;
using Quorel.Features.Cutscene.Tables;
using Quorel.Features.Duel.Chance;
using Quorel.Features.Duel;
using Quorel.Net;
using Quorel.Net.Requests;
using Quorel.Platform.Sound;
using Quorel.Server.Visits;
using Quorel.Ui.Core;
using static Quorel.Features.Duel.EtudeMainReel;
using ScreenType = Quorel.Core.AppScreen.ScreenType;

namespace Quorel.Tests.Features;

[Collection("scene")]
public sealed class DuelTests
{
    [Theory]
    [InlineData(899, ResultType.Lose, 0, 0)]
    [InlineData(900, ResultType.Win, 0, 0)]
    [InlineData(1500, ResultType.Win, 2, 1 / 3f)]
    [InlineData(2699, ResultType.Win, 3, 1799 / 1800f)]
    [InlineData(2700, ResultType.GreatWin, 3, 1)]
    [InlineData(90_000, ResultType.GreatWin, 3, 1)]
    public void Points_decide(long points, ResultType result, int stars, float bonusProgress)
    {
        var score = new DuelScore(points, 900, 2700, [1080, 1440, 1980]);
        Assert.Equal((result, stars), (score.Result, score.LitStarCount));
        Assert.Equal(bonusProgress, score.BonusProgress, 0.0001f);
        Assert.Equal(result == ResultType.Lose ? ResultType.Win : ResultType.Lose, score.RivalResult);
    }

    /// <summary>
    /// Whether the duel is watched or skipped, its points come once. Only after a victory does the hat bring more.
    /// </summary>
    [Theory]
    [InlineData(900u, "Won", false)]
    [InlineData(900u, "Won", true)]
    [InlineData(900_000u, "Lost", true)]
    public void A_duel_is_paid_once(uint neededPoints, string ending, bool isSkipped)
    {
        using var game = Start(neededPoints);
        long before = AppSceneEtudeMain.Instance!.Info.EventInfo.eventPointBefore;
        if (isSkipped) game.Tap("#Skip");
        game.Until(() => game.Sees("Claps to spend"));
        Assert.Equal(ending == "Won", AppSceneEtudeMain.Instance.Score.Result != ResultType.Lose);
        long after = SysUser.GetEventPoint(EventIds.Duels);
        Assert.True(after > before);
        ReadUntil(game, "TouchScreen");
        Assert.Equal(ending == "Won" ? PaidByHat : 0, SysUser.GetEventPoint(EventIds.Duels) - after);
        game.Tap("#TouchScreen");
        game.WaitForScreen(ScreenType.Acting_Main);
    }

    /// <summary>
    /// In an upright window the stage is larger, and all actors are still inside the window. The stage has its usual
    /// size again in a wide window, and when the duel is over.
    /// </summary>
    [Fact]
    public void Upright_windows_look_at_the_leaders_from_nearer_on()
    {
        using var game = Start(900);
        var stage = AppUIManager.GetPanel(App.UI.D3D).Object;
        game.Until(() => game.Sees("First up"));
        Assert.Equal(1, stage.Scale.X);
        game.WindowSize = new(720, 1280);
        game.Until(() => stage.Scale.X > 1.3f);
        foreach (int place in (int[])[.. EtudeMainReel.OwnPlaces, .. EtudeMainReel.RivalPlaces])
        {
            var one = Scene.Current.Root.FindByPath(EtudeMainAll.FigureOf(place))!;
            Assert.InRange(Camera.FindForLayer(one.Layer)!.SceneToViewport(one.ScenePosition).X, 0.05f, 0.95f);
        }
        game.WindowSize = new(1280, 720);
        game.Until(() => stage.Scale.X == 1);
        game.WindowSize = new(720, 1280);
        game.Until(() => stage.Scale.X > 1.3f);
        game.Tap("#Skip");
        ReadUntil(game, "TouchScreen");
        game.Tap("#TouchScreen");
        game.WaitForScreen(ScreenType.Acting_Main);
        Assert.Equal(1, stage.Scale.X);
    }

    [Fact]
    public void Everybody_lives_while_our_lead_plays()
    {
        using var game = Start(900);
        game.Until(() => game.Sees("And now"));
        game.Until(() => !game.Sees("And now"));
        var heads = ((int[])[.. EtudeMainReel.OwnPlaces, .. EtudeMainReel.RivalPlaces])
            .Select(static place =>
                Scene.Current.Root.FindByPath(EtudeMainAll.FigureOf(place))!.FindFirst<Puppet>()!.Head)
            .ToDictionary(static head => head, static _ => new HashSet<Quaternion>());
        for (int i = 0; i < 150; i++)
        {
            game.Frame();
            foreach (var (head, turns) in heads) turns.Add(head.Rotation);
        }
        Assert.All(heads.Values, static turns => Assert.True(turns.Count > 9));
    }

    [Theory]
    [InlineData(1280, 720)]
    [InlineData(720, 1280)]
    public void The_points_hide_nobodys_face(int width, int height)
    {
        using var game = Start(900_000);
        game.WindowSize = new(width, height);
        game.Tap("#Skip");
        game.Until(() => game.Sees("Claps to spend"));
        game.RunFrames(60);
        var paper = Scene.Current.Root.FindByPath("CtrlResult/Sheet")!.Get<Widget>()!;
        var low = ToViewport(paper.Object, paper.Corners.LowerLeft);
        var high = ToViewport(paper.Object, paper.Corners.UpperRight);
        Assert.True(low.X > 0 && low.Y > 0 && high.X < 1);
        foreach (int place in (int[])[.. EtudeMainReel.OwnPlaces, .. EtudeMainReel.RivalPlaces])
        {
            var head = Scene.Current.Root.FindByPath(EtudeMainAll.FigureOf(place))!.FindFirst<Puppet>()!.Head;
            var face = ToViewport(head, head.ToScenePoint(new(0, 80, 0)));
            Assert.False(face.X > low.X && face.X < high.X && face.Y > low.Y && face.Y < high.Y, $"{place} is hidden");
        }

        static Vector3 ToViewport(SceneObject one, Vector3 point) =>
            Camera.FindForLayer(one.Layer)!.SceneToViewport(point);
    }

    /// <summary>A lesson that has led to a duel waits until the duel is over.</summary>
    [Fact]
    public void The_lesson_goes_on_after_the_duel()
    {
        using var game = TestGame.SignIn("stage");
        game.Open(ScreenType.Acting_Lesson_Top, ("program_id", EventIds.Duels), ("lesson_id", 1));
        game.Tap("Start");
        game.Until(() => AppSceneManager.CurrentScreen == ScreenType.Acting_Lesson_Game && game.Sees("Tap to go on"));
        StartDuel(game, 900);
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
        using var game = Start(900);
        game.Tap("#Skip");
        ReadUntil(game, "EtudeMain_ChanceCutin");
        Assert.False(game.Sees("Claps to spend"));
        ReadUntil(game, "Hint");
        foreach (int card in new[] { 1, 3, 3, 4 }) game.Tap($"#Card{card}/Touch");
        long before = SysUser.GetEventPoint(EventIds.Duels);
        game.Server.ChangePlayer(static visit =>
        {
            const int thing = 11;
            (visit.Status.coin, visit.Status.diamond_free) = (visit.World.Item(2)!.num_max_limit, Visit.MaxDiamonds);
            visit.Receive((int)Sys.ItemType.OthersItem,
                visit.World.Item(thing)!.num_max_limit - visit.ItemCount(thing), thing);
        });
        game.Server.LosesNextAnswer = true;
        game.Tap("#BtnChange");
        game.Until(() => game.Sees("From the stalls"));
        Assert.Equal(PaidByHat, SysUser.GetEventPoint(EventIds.Duels) - before);
        Assert.Equal(AppSceneEtudeMain.StartAnswer!.tipping_chara_icon_list![1..3], Hand[1..3]);
        game.Until(() => game.Sees("Your pockets are full. The rest is waiting in Presents."));
        ReadUntil(game, "TouchScreen");
    }

    /// <summary>
    /// When the player closes the game before the hat goes round, its contents wait among the presents, once.
    /// </summary>
    [Fact]
    public void A_hat_that_nobody_waited_for_is_paid_once()
    {
        using var game = Start(900);
        game.Tap("#Skip");
        game.Until(() => game.Sees("Claps to spend"));
        long expectedPoints = SysUser.GetEventPoint(EventIds.Duels)
            + PaidFor(AppSceneEtudeMain.StartAnswer!.tipping_chara_icon_list!);
        game.Restart();
        game.WaitForScreen(ScreenType.Title_Top);
        int presentCount = CountPresents();
        Assert.True(presentCount > 0);
        game.Call(SysRequestInfo.Basic);
        Assert.Equal((presentCount, expectedPoints), (CountPresents(), SysUser.GetEventPoint(EventIds.Duels)));

        static int CountPresents() =>
            SysUser.User.u_box!.Count(static present => present.message!.StartsWith("From the hat"));
    }

    [Fact]
    public void A_stranger_who_helped_can_become_a_friend()
    {
        using var game = Start(900, Sys.DigestGuestType.Guest);
        game.Tap("#Skip");
        ReadUntil(game, "DialogContM_ConfirmFriend");
        game.Tap("Yes");
        game.Until(() => game.Calls.Any(static call => call.Contains("friend/request")));
        // A guest who is a friend already stays one, and the page can be left.
        ReadUntil(game, "TouchScreen");
        game.Tap("#TouchScreen");
        game.WaitForScreen(ScreenType.Acting_Main);
    }

    [Fact]
    public void Cards_are_counted_from_the_left()
    {
        Assert.Equal((10, 0, 15),
            (EtudeChanceCardIconGroup.BitsOf([true, false, true, false]), EtudeChanceCardIconGroup.BitsOf(new bool[4]),
                EtudeChanceCardIconGroup.BitsOf([true, true, true, true])));
        Assert.Equal([true, false, true, false], EtudeChanceCardIconGroup.hitCharaIds([1, 2, 1, 3]));
    }

    [Fact]
    public void Little_things_happen_now_and_then()
    {
        var counts = Enumerable.Range(0, 100).GroupBy(EtudeMainAll.PickSurprise)
            .Select(static all => all.Count()).Order();
        Assert.Equal([1, 9, 10, 80], counts);
    }

    [Fact]
    public void A_developers_list_plays_one_step_after_another()
    {
        const string Steps = "Prefab/3D/EtudeMain/Sequence/Common/Battle_", Sounds = "DataAsset/EtudeBattle/Se.asset",
            Voices = "DataAsset/Performance/ReelFiles/CRI/Voice/Voice_001.asset";
        using var game = TestGame.SignIn();
        string[] steps = [.. new[] { "Cam_020_EnmIn", "EnmChr02_020_EnmIn", "Cam_030_MyIn", "Cam_050_Win01" }.Select(
            static name => Steps + name)];
        SysDownload.Download([EtudeMainAll.Path, Sounds, Voices, .. steps], AppSceneEtudeMain.TagName);
        game.Until(() => !AppResourceManager.IsDownload);
        AppUIManager.CreateInstance(EtudeMainAll.Path, App.UI.D3D, AppSceneEtudeMain.TagName);
        var place = new SceneObject("Steps");
        var player = new EtudeReelManager
        {
            m_soundFile = AppResourceManager.Load<ReelSoundAsset>(Sounds, AppSceneEtudeMain.TagName),
            m_voiceFile = AppResourceManager.Load<ReelVoiceAsset>(Voices, AppSceneEtudeMain.TagName),
            m_sequenceList = [new("they come", true, Step(0), Step(1)), new("left out", false, Step(2)),
                new("none", true, null), new("won", true, Step(3))],
        };
        place.Add(player);
        string played = "";
        game.Until(() =>
        {
            if (player.CurrentStep?.m_comment is { } name && !played.Contains(name)) played += $"{name}, ";
            return played != "" && player.CurrentStep == null;
        });
        Assert.Equal("they come, won, ", played);

        ReelSequence Step(int number) =>
            AppUIManager.CreateInstance(steps[number], place, AppSceneEtudeMain.TagName).Get<ReelSequence>()!;
    }

    static int[] Hand => ApiCommManager.Instance!.DataStoreReader.TippingChange!.body!.tipping_chara_icon_list!;
    static long PaidByHat => PaidFor(Hand);
    static long PaidFor(int[] hand) => 250 * (hand.GroupBy(static one => one).Max(static all => all.Count()) - 1);

    static TestGame Start(uint neededPoints, Sys.DigestGuestType guest = Sys.DigestGuestType.Friend)
    {
        var game = TestGame.SignIn("stage");
        StartDuel(game, neededPoints);
        AppSceneEtudeMain.Instance!.Guest.guestType = guest;
        return game;
    }

    static void StartDuel(TestGame game, uint neededPoints)
    {
        game.Server.ChangePlayer(visit => visit.User.u_program_etude![0].need_clear_point = neededPoints);
        game.Call(SysRequestInfo.Basic);
        game.Open(ScreenType.Acting_Digest_Top, ("program_id", EventIds.Duels),
            ("etude_id", SysUser.Instance.u_program_etude![0].etude_id));
        // The casting page of a duel plays the duel's own song.
        game.Until(() => AppCueSheetManager.Instance!.getCueSheet("Sound007_001_908")
            ?.getCueState("jukebox908_1") == AppCueSheet.CueState.Playing);
        game.Tap("#Items/0");
        game.Tap("#BtnStart");
        // The song plays until the curtain opens.
        game.Until(static () => AppSceneManager.CurrentScreen == ScreenType.Acting_Etude_Game);
        Assert.Equal(AppBgmManager.BgmPlayStatus.Personal, AppBgmManager.Instance!.bgmPlayStatus);
        game.WaitForScreen(ScreenType.Acting_Etude_Game);
        Assert.Equal(AppBgmManager.BgmPlayStatus.None, AppBgmManager.Instance.bgmPlayStatus);
    }

    /// <summary>Taps whatever button leads on, until an object with the name is visible.</summary>
    static void ReadUntil(TestGame game, string name)
    {
        string[] buttons = ["OK", "Next", "Close", "Keep all"];
        while (true)
        {
            game.Until(() => IsVisible() || buttons.Any(game.Sees));
            if (IsVisible()) return;
            string button = buttons.First(game.Sees);
            game.Tap(button);
            game.Until(() => !game.Sees(button) || IsVisible() || button == "Next");
        }

        bool IsVisible() => Scene.Current.Root.FindNamed(name) is { ActiveInScene: true };
    }
}
