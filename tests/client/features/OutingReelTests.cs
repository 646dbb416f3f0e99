/*
 * Tests outings at two levels: the path and timing of an outing's sequences on a bare scene with a
 * hand-driven clock, and the whole game from the casting page on. The tests of the whole game
 * share StartAtCasting, which returns a signed-in game with a first guest already tapped, so that
 * they can go straight to the start button or first change the player's data.
 */
using Quorel.Outside;
using Quorel.Core;
using Quorel.Engine.Devices;
using Quorel.Engine.Reels;
using Quorel.Engine.Scenes;
using Quorel.Platform.Sound;

namespace Quorel.Tests.Features;

[Collection("scene")]
public sealed class OutingReelTests
{
    const Sys.OutingSpot NoSpot = 0;

    /// <summary>
    /// The map number is padded to three digits, so map 12 gives 012; the second spot adds a B, and
    /// spot zero adds nothing.
    /// </summary>
    [Theory]
    [InlineData(12, Sys.OutingSpot.Second, "012/Outing_012B")]
    [InlineData(12, NoSpot, "012/Outing_012")]
    public void A_spot_has_its_letter(int map, Sys.OutingSpot spot, string path) =>
        Assert.Equal("Prefab/3D/OutingMain/Sequence/" + path, OutingMainReel.GetSpotPath(map, spot));

    [Fact]
    public void A_scene_lasts_as_long_as_its_first_sequence_and_can_be_cut_short()
    {
        var clock = new ManualClock();
        using var scene = new Scene(clock, new SilentPainter(), new ManualTouches());
        const int framesPerSecond = 30;
        var mainSequence = new ReelSequence { Length = framesPerSecond };
        var longerSequence = new ReelSequence { Length = 3 * framesPerSecond };
        new SceneObject("Main").Add(mainSequence);
        new SceneObject("Longer").Add(longerSequence);
        var sceneControl = new OutingMainReel.SequenceControl(mainSequence, longerSequence);
        sceneControl.Play();
        // After 0.9 seconds the one-second sequence still runs. After 1.1 it is over, and so is
        // the control, although the three-second sequence plays on.
        RunTenthSeconds(9);
        Assert.True(sceneControl.IsPlaying);
        RunTenthSeconds(2);
        Assert.False(sceneControl.IsPlaying);
        Assert.True(longerSequence.IsPlaying);

        sceneControl.Play();
        sceneControl.Pause();
        // Two seconds are twice the main sequence's length, so without the pause it would have
        // ended. Frame 0 shows that Play also went back to the start.
        RunTenthSeconds(20);
        Assert.True(sceneControl.IsPlaying);
        Assert.Equal(0, mainSequence.Frame);
        sceneControl.Skip();
        RunTenthSeconds(1);
        Assert.False(sceneControl.IsPlaying);
        Assert.True(mainSequence.IsFinished);
        Assert.True(longerSequence.IsFinished);

        void RunTenthSeconds(int count)
        {
            for (int i = 0; i < count; i++)
            {
                // The clock moves before the frame runs, so that the frame finds a tenth of a
                // second gone.
                clock.Step(0.1);
                scene.RunFrame();
            }
        }
    }

    /// <summary>Actors have their voices on an outing, too, as in a play.</summary>
    [Fact]
    public void Actors_are_heard_on_an_outing()
    {
        using var game = StartAtCasting();
        game.Tap("#BtnStart");
        // A sheet that isn't there yet counts as silent, so the wait goes on until one of actors 1
        // to 20 has a cue playing.
        game.Until(static () => Enumerable.Range(1, 20).Any(static actor =>
            AppCueSheetManager.Instance?.getCueSheet($"Sound008_011_{actor:000}") is { } voices
                && voices.GetCueNameList()!.Exists(cue => voices.getCueState(cue) == AppCueSheet.CueState.Playing)));
    }

    [Fact]
    public void Who_goes_to_a_finished_spot_is_reminded_of_the_one_that_waits_and_can_think_again()
    {
        using var game = StartAtCasting();
        game.Server.ChangePlayer(static visit =>
            visit.User.u_event_outing_spot!.First(static spot => spot.spot_id == 1).clear_flag = 1);
        // The flag was set on the server, so the client must load it before the start button is
        // tapped.
        game.ReloadPlayerData();
        game.Tap("#BtnStart");
        game.Until(() => game.Sees("Another spot is waiting"));
        // The first Back leads from the reminder to the question about giving up; the second
        // withdraws that question and leaves the player at the casting.
        game.Back();
        game.Until(() => game.Sees("Give up this outing?"));
        game.Back();
        game.Until(() => !game.Sees("Give up this outing?"));
        Assert.Equal(AppScreen.ScreenType.Acting_Digest_Top, AppSceneManager.CurrentScreen);
    }

    /// <summary>Starts a game in which an outing to the first spot is ready to begin.</summary>
    static TestGame StartAtCasting()
    {
        var game = TestGame.SignIn("stage");
        const int daysUntilOutings = 22;
        game.Server.Clock.Now = game.Server.Clock.Now.AddDays(daysUntilOutings);
        game.Restart();
        game.SignInAgain();
        game.Server.ChangePlayer(static visit =>
        {
            foreach (var program in visit.User.u_program!) visit.OpenShow(program.program_id);
        });
        game.ReloadPlayerData();
        // The first visit to the map leads the player to a lesson, so the map is opened twice.
        game.Open(AppScreen.ScreenType.Acting_OutingMap, ("event_id", EventIds.Outing), ("spot_id", 1));
        game.Open(AppScreen.ScreenType.Mypage_Top);
        game.Open(AppScreen.ScreenType.Acting_OutingMap, ("event_id", EventIds.Outing), ("spot_id", 1));
        game.Tap("Cast Outing");
        game.WaitForScreen(AppScreen.ScreenType.Acting_Digest_Top);
        game.Tap(Targets.FirstGuest);
        game.Until(() => game.Sees("Boost"));
        return game;
    }
}
