/*
 * Checks how the moves of a finger become flicks and long taps. The constructor builds a root, a
 * camera and a target with a large touch area. The tests attach a handler and then call
 * MoveFinger, which queues the touches and runs frames until none are left.
 */
using System.Numerics;
using Quorel.Engine.Scenes;
using Quorel.Engine.Touching;
using Quorel.Engine.Widgets;
using Quorel.Ui.Core;
using Dir = Quorel.Ui.Core.TouchManager.SwipeDir;

namespace Quorel.Tests.Ui;

[Collection("scene")]
public sealed class TouchInputTests : IDisposable
{
    readonly TestScene m_testScene = new();
    readonly SceneObject m_root, m_target;

    public TouchInputTests()
    {
        m_root = new SceneObject("UI");
        m_root.Add<UiRoot>();
        new SceneObject("Camera", m_root).Add<Camera>();
        m_target = new SceneObject("Thing", m_root);
        m_target.Add<TouchArea>().Extent = new(1136, 640, 1);
    }

    public void Dispose() => m_testScene.Dispose();

    /// <summary>Moves a finger to one of the places in each frame, and lifts it at the last one.</summary>
    void MoveFinger(params Vector2[] positions)
    {
        // Needs at least two places, one to press and one to lift; those between them become
        // moves.
        m_testScene.Touches.Press(positions[0]);
        foreach (var position in positions[1..^1]) m_testScene.Touches.Move(position);
        m_testScene.Touches.Release(positions[^1]);
        while (m_testScene.Touches.HasMovesLeft)
        {
            // A frame lasts a tenth of a second here, so the number of places sets how long the
            // finger stays down.
            m_testScene.RunFrames(count: 1, frameSeconds: 0.1);
        }
    }

    /// <summary>
    /// The last step decides alone: the 100 to the right before it don't make a flick to the right.
    /// Its length counts, not one axis: (6, -6) is about 8.5 long and enough, while (0, 7) is too
    /// short.
    /// </summary>
    [Theory]
    [InlineData(0, 8, Dir.Up)]
    [InlineData(-9, 5, Dir.Left)]
    [InlineData(6, -6, Dir.Down)]
    [InlineData(0, 7, null)]
    public void A_fast_last_step_makes_a_flick_of_its_direction(float x, float y, Dir? expected)
    {
        TouchManager.TouchData? flick = null;
        m_root.Add<TouchManager>().OnFlick = (touch, _) => flick = touch;
        Vector2 start = new(300, 300), firstStep = new(100, 0), lastStep = new(x, y);
        MoveFinger(start, start + firstStep, start + firstStep + lastStep);
        Assert.Equal(expected, flick?.swipe?.dir);
        // Unlike the direction, the vector covers the whole way from the start, (100, 8) in the
        // first case.
        if (expected != null) Assert.Equal(firstStep + lastStep, flick!.swipe!.vec2);
    }

    [Theory]
    [InlineData(8, 0, 0)]
    [InlineData(14, 0, 1)]
    [InlineData(14, 20, 0)]
    public void A_finger_that_rests_for_a_second_is_a_long_tap(int frameCount, float distance, int expected)
    {
        int longTapCount = 0;
        LongTapHelper.Get(m_target).OnLongTap = () => longTapCount++;
        // The finger jumps by the distance at once and then rests. 14 places last about 1.4
        // seconds and give one long tap, 8 are too few, and a jump of 20 prevents it however long
        // the finger rests afterwards.
        MoveFinger([new(500, 300), .. Enumerable.Repeat(new Vector2(500 + distance, 300), frameCount)]);
        Assert.Equal(expected, longTapCount);
    }
}
