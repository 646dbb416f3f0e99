/*
 * Checks how the figures on the home page move, speak, answer taps and yawn, and that frames in
 * which nothing changes take no memory. Each test signs in to a game of its own and drives it
 * frame by frame. The tests of figures start with OpenHome, which hands over a figure once its
 * actor speaks, and read the face by the names of its sprites. Movement is found by gathering
 * values over many frames and comparing them afterwards.
 */
using Quorel.Data;
using Quorel.Engine.Scenes;
using Quorel.Engine.Widgets;
using Quorel.Tests.Features;
using Quorel.Ui.People;
using ScreenType = Quorel.Core.AppScreen.ScreenType;

namespace Quorel.Tests.Client.Ui;

/// <summary>
/// The tests use the static Scene.Current, so they mustn't run beside others that do; xUnit runs
/// the tests of one collection one after another.
/// </summary>
[Collection("scene")]
public sealed class LivingTests
{
    static LivingFigure OpenHome(TestGame game)
    {
        game.Open(ScreenType.Mypage_Top);
        game.Tap("Close");
        game.Until(() => HomeTests.IsActorSpeaking(game));
        return Scene.Current.Root.FindFirst<LivingFigure>()!;
    }

    static string GetSpriteName(LivingFigure figure, string part) => figure.Object.FindFirst<Sprite>(part)!.Name;

    [Fact]
    public void The_actor_at_home_moves_the_mouth_to_speak_and_then_breathes_and_blinks()
    {
        using var game = TestGame.SignIn();
        var figure = OpenHome(game);
        game.Tap(Targets.ActorAtHome);
        game.Until(() => figure.IsSpeaking);
        HashSet<string> mouths = [], eyes = [];
        // The mouth is read before the next frame runs, so the first one counts too. The set holds
        // a name once, so two entries mean that the mouth has changed.
        for (; figure.IsSpeaking; game.RunFrame()) mouths.Add(GetSpriteName(figure, "Mouth"));
        Assert.True(mouths.Count > 1, $"The mouth stays {string.Join(' ', mouths)}");

        float lowestChestY = float.MaxValue, highestChestY = float.MinValue;
        for (int i = 0; i < 20 * 60; i++, game.RunFrame())
        {
            eyes.Add(GetSpriteName(figure, "Eyes"));
            float chestY = figure.Object.FindNamed("Upper")!.Position.Y;
            (lowestChestY, highestChestY) = (Math.Min(lowestChestY, chestY), Math.Max(highestChestY, chestY));
        }
        Assert.True(highestChestY > lowestChestY);
        Assert.True(eyes.Count > 2, $"Only {string.Join(' ', eyes)} in 20 seconds");
    }

    [Fact]
    public void The_next_actor_at_home_begins_with_a_calm_face()
    {
        using var game = TestGame.SignIn();
        var figure = OpenHome(game);
        figure.Face = "worried";
        // Without this wait the brows might still be even, and the last assertion would hold even
        // if Show had reset nothing.
        game.Until(() => GetSpriteName(figure, "Brows") != "brows.even");
        figure.Show(figure.Object.FindFirst<Sprite>("Brows")!.Atlas, charaId: 2);
        game.RunFrame();
        Assert.Equal("brows.even", GetSpriteName(figure, "Brows"));
    }

    [Fact]
    public void The_actor_at_home_answers_each_tap_in_another_way_and_at_last_knocks_at_the_glass()
    {
        using var game = TestGame.SignIn();
        var figure = OpenHome(game);
        bool hasKnocked = false;
        var largestScales = new List<float>();
        const float rightSide = 1;
        for (int tap = 1; tap <= 10; tap++)
        {
            // The figure is told of the tap directly, so that the test can pass its own callback.
            // Whichever tap calls it, the flag stays set until it is read after the tenth.
            figure.AnswerTap(fingerSide: rightSide, onNoseMeetsScreen: () => hasKnocked = true);
            float maxScale = 0;
            for (int frame = 0; frame < 60; frame++, game.RunFrame())
                maxScale = Math.Max(maxScale, figure.Object.FindNamed("All")!.Scale.X);
            largestScales.Add(maxScale);
        }
        Assert.True(hasKnocked);
        // The figure steps away with each tap after the fifth, and comes very near with the last one.
        var (firstScale, sixthScale, ninthScale, lastScale) =
            (largestScales[0], largestScales[5], largestScales[8], largestScales[9]);
        Assert.True(ninthScale < sixthScale, string.Join(' ', largestScales));
        Assert.True(lastScale > firstScale, string.Join(' ', largestScales));
        // 540 frames without a tap, after the 60 that already followed the last one, must bring
        // the count back to zero.
        const int framesUntilTapsAreForgotten = 9 * 60;
        game.RunFrames(framesUntilTapsAreForgotten);
        Assert.Equal(0, figure.TapCount);
    }

    [Fact]
    public void A_choir_at_home_stands_in_the_middle_speaks_and_yawns()
    {
        const int choirId = 22;
        using var game = TestGame.SignIn();
        // Puts the player's first card of character 22 in the third place of the first favourite
        // deck. The change is made on the server, so the data must be reloaded before the home
        // page opens.
        game.Server.ChangePlayer(visit => visit.User.u_deck_favorite![0].card_no_3 = visit.User.u_card!
            .First(card => SysMaster.GetCharaObjectFromCardID(card.card_id)!.chara_id == choirId).card_no);
        game.ReloadPlayerData();
        OpenHome(game);
        foreach (var name in (string[])["Jonas", "Yawners"])
        {
            game.Tap(Targets.NextActorButton);
            game.Until(() => game.Texts("LabelName").Contains(name) && game.TakesTaps);
        }
        Assert.True(HomeTests.IsActorSpeaking(game));
        // The order matters below: the singer at index 0 stands in the middle and begins the yawn.
        var singers = Scene.Current.Root.FindAll<LivingFigure>().Where(static figure => figure.Object.ActiveInScene)
            .ToArray();
        Assert.Equal(8, singers.Length);
        Assert.Equal(0, singers[0].Object.FindNamed("All")!.Position.X);
        // Singers yawn only while nobody speaks, and then the yawn passes from one to the next.
        game.Until(() => !singers.Any(static singer => singer.IsSpeaking));
        singers[0].Play("habit-yawners");
        var yawningSingers = new List<LivingFigure>();
        // This condition also records. At each check it appends the singers whose mouth is open
        // for the first time, so the list shows in which order the yawn reached them; those found
        // in the same check follow the array's order.
        game.Until(() =>
        {
            yawningSingers.AddRange(singers.Where(singer =>
                !yawningSingers.Contains(singer) && GetSpriteName(singer, "Mouth").EndsWith("mouth.oh")));
            return yawningSingers.Count == singers.Length;
        });
        Assert.Equal(singers[0], yawningSingers[0]);
        // The last of the eight to yawn is the one at index 4, so the yawn doesn't simply run
        // through the array to index 7.
        Assert.Equal(singers[4], yawningSingers[^1]);
    }

    [Theory]
    [InlineData(ScreenType.Mypage_Top)]
    [InlineData(ScreenType.Acting_Main)]
    [InlineData(ScreenType.Acting_Lesson_Top)]
    [InlineData(ScreenType.Acting_Lesson_Game)]
    public void A_frame_in_which_nothing_changes_takes_no_memory(ScreenType screen)
    {
        using var game = TestGame.SignIn();
        if (screen == ScreenType.Acting_Lesson_Game)
        {
            // In a lesson at full steam most things move.
            game.Server.ChangePlayer(static visit =>
            {
                visit.Status.tension = 100;
                visit.Status.remaining_actorshigh = 5; // turns at full steam
            });
            game.ReloadPlayerData();
            game.Open(ScreenType.Acting_Lesson_Top, ("program_id", 1), ("lesson_id", 1));
            game.Tap("Start");
            game.Until(() => game.Sees("Tap to go on"));
        }
        else game.Open(screen, ("program_id", 1), ("lesson_id", 1));
        game.RunFrames(600);
        // A single frame may take memory when a figure blinks for the first time, or when a clock shows another minute.
        var allocations = new List<long>();
        for (int frame = 0; frame < 200; frame++)
        {
            long bytesBefore = GC.GetAllocatedBytesForCurrentThread();
            Scene.Current.RunFrame();
            // The difference is taken before Add runs, so the memory that the list needs to grow
            // isn't counted.
            allocations.Add(GC.GetAllocatedBytesForCurrentThread() - bytesBefore);
        }
        allocations.Sort();
        // Of 200 sorted values this is the one at index 100. As none is negative, zero here means
        // that at least 101 frames took no memory.
        long medianAllocation = allocations[allocations.Count / 2];
        Assert.Equal(0, medianAllocation);
    }
}
