/*
 * Tests the talks between actors on an outing: which talks a unit can have, how the talking pair
 * moves to the front, and how a face returns to normal after speaking. The first two need nothing
 * but small lists, while the last needs a signed-in game to load a figure and run its frames.
 */
using Comm.Core.Api.GenericObjects.Master;
using Quorel.Assets;
using Quorel.Core;
using Quorel.Features.Digest;
using Quorel.Features.Outing;
using Quorel.Features.Work;
using Quorel.Ui.Core;

namespace Quorel.Tests.Features;

[Collection("scene")]
public sealed class OutingTalkTests
{
    /// <summary>
    /// The order of the pair doesn't matter, and one group outside the unit, here 6, rules the talk
    /// out.
    /// </summary>
    [Theory]
    [InlineData(1, 2, true)]
    [InlineData(2, 1, true)]
    [InlineData(1, 6, false)]
    public void Two_talk_when_both_are_in_the_unit(int leftGroup, int rightGroup, bool hasTalk) =>
        Assert.Equal(hasTalk ? 1 : 0, OutingCtrlBalloon.FindTalks(
            [new MEventSdTalkObject { bloom_group_id1 = leftGroup, bloom_group_id2 = rightGroup }],
            groups: [1, 2, 3, 4, 5]).Count);

    [Fact]
    public void Those_who_talk_stand_first_and_the_others_as_they_were() =>
        Assert.Equal([4, 2, 1, 3, 5, 6],
            OutingCtrlBalloon.GetConversationCardList([1, 2, 3, 4, 5, 6], leftCard: 4, rightCard: 2));

    [Fact]
    public void An_actor_who_speaks_with_closed_eyes_opens_them_again()
    {
        using var game = TestGame.SignIn();
        string path = DigestMain.Templates.First(static template => template.Contains("SdChr"));
        SysDownload.Download([path], AppSceneOutingMain.TagName);
        // The figure is created from the downloaded template, so the download must end first.
        game.Until(() => !AppResourceManager.IsDownload);
        var figure = AppUIManager.CreateInstance(path, App.UI.Main, AppSceneOutingMain.TagName);
        var motion = figure.Add<ArbeitMapMainCharactorMotion>();
        var face = figure.Get<CharactorSdScript>()!.ctrlFaceAnimator!;
        motion.Setting(hasStepSounds: false, []);
        const string faceWhileSpeaking = "Face_Close";
        motion.Speak("Act_601_Arbeit_Speak_012", faceWhileSpeaking, onFinish: null);
        // Speak changes the face at once, before another frame runs; the way back takes frames.
        Assert.Equal(faceWhileSpeaking, face.State);
        game.Until(() => face.State == "Face_Base");
    }
}
