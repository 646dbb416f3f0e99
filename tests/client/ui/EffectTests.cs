/*
 * Checks screen effects by running frames of a shared game and reading the numbers that the
 * effects write into their materials. Each test gets a fresh board from the constructor, which is
 * discarded after it, while the game itself lives on from test to test. The circle test works out
 * the expected radius from the window and compares it halfway through and after the end. The other
 * test sets values on a mask and a tone and reads them back.
 */
using System.Numerics;
using Quorel.Outside;
using Quorel.Core;
using Quorel.Engine.Scenes;
using Quorel.Engine.Widgets;
using Quorel.Ui.Core;
using Quorel.Ui.Widgets;

namespace Quorel.Tests.Ui;

/// <summary>Tests the effects that cover, mask or tone the picture.</summary>
[Collection("scene")]
public sealed class EffectTests : IClassFixture<SharedGame>, IDisposable
{
    readonly TestGame m_game;
    readonly SceneObject m_board;

    public EffectTests(SharedGame shared)
    {
        m_game = shared.Game;
        m_board = AppUIManager.CreateInstance("Sample/Parts", App.UI.System, new("Test"));
        m_game.RunFrame();
    }

    public void Dispose() => m_board.Discard();

    [Theory]
    [InlineData(1136, 640, 0, 0)]
    [InlineData(1024, 768, 200, -100)]
    [InlineData(640, 1136, 0, 0)]
    public void A_round_hole_opens_to_the_farthest_corner_and_closes_to_nothing(int width, int height, float x, float y)
    {
        m_game.WindowSize = new(width, height);
        var centre = new SceneObject("Centre", AppUIManager.GetPanel(App.UI.Front).Object) { Position = new(x, y, 0) };
        var (enterEffect, exitEffect) = (CreateEffect<PostEffect_CircleEnter>(), CreateEffect<PostEffect_CircleExit>());
        m_game.RunFrame();
        Assert.False(enterEffect.Enabled);
        enterEffect.PlayBack();
        exitEffect.PlayBack();
        // Lengths are measured in shorter sides of the window: 1136 x 640 becomes 1.775 x 1.
        var centreOnScreen = enterEffect.TargetCamera.SceneToScreen(centre.ScenePosition) / Math.Min(width, height);
        var relativeWindowSize = new Vector2(width, height) / Math.Min(width, height);
        // On each axis the farther edge counts, so together they give the corner that the open
        // hole must reach.
        var distanceToFarthestCorner = new Vector2(
            Math.Max(centreOnScreen.X, relativeWindowSize.X - centreOnScreen.X),
            Math.Max(centreOnScreen.Y, relativeWindowSize.Y - centreOnScreen.Y));
        float squaredDistance = distanceToFarthestCorner.LengthSquared();
        float fourthPowerOfWholeRadius = squaredDistance * squaredDistance;
        // Five of ten frames is half the time. A quarter of the fourth power there means half of
        // the squared radius, so the hole's area, not its radius, is half open.
        m_game.RunFrames(5);
        Assert.Equal(fourthPowerOfWholeRadius / 4, GetFourthPowerOfRadius(enterEffect), 3);
        Assert.Equal(fourthPowerOfWholeRadius / 4, GetFourthPowerOfRadius(exitEffect), 3);
        // Thirteen frames in all exceed the length of ten, so both effects must have ended and
        // switched themselves off.
        m_game.RunFrames(8);
        Assert.Equal(fourthPowerOfWholeRadius, GetFourthPowerOfRadius(enterEffect), 3);
        Assert.Equal(0, GetFourthPowerOfRadius(exitEffect), 3);
        Assert.False(enterEffect.Enabled || exitEffect.Enabled);

        T CreateEffect<T>() where T : PostEffectCircle, new()
        {
            var effectObject = new SceneObject("Effect", AppUIManager.GetPanel(App.UI.Front).Object);
            effectObject.Add<Picture>();
            var effect = effectObject.Add<T>();
            effect.Frame = 10; // the length in frames
            effect.CircleCenter = centre;
            effect.TargetCamera = Camera.FindForLayer(centre.Layer)!;
            return effect;
        }

        static float GetFourthPowerOfRadius(PostEffectCircle effect) =>
            effect.Object.Get<Picture>()!.Material!.Get("_Radius").X;
    }

    [Fact]
    public void Masks_and_tones_follow_their_values()
    {
        var picture = new SceneObject("Picture", m_board).Add<UITextureAlphaTransition>();
        picture.Cutoff = 0.4f;
        Assert.Equal(0.4f, picture.Material!.Get("_Cutoff").X);
        var camera = Camera.FindForLayer(m_board.Layer)!;
        var tone = camera.Object.Add<ImageEffectScreenMonotoneVariable>();
        const float lessBlue = -0.1f;
        tone.Cb = lessBlue;
        // The camera's effect is read after a frame, whereas switching the tone off must clear it
        // at once.
        m_game.RunFrame();
        Assert.Equal("ScreenMonotone", camera.Effect!.Shader);
        Assert.Equal(lessBlue, camera.Effect.Get("_Cb").X);
        tone.Enabled = false;
        Assert.Null(camera.Effect);
    }
}
