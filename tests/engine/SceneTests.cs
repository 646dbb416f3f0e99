/*
 * Checks what components can rely on in a scene: the length of a step, the order of their
 * callbacks, routines that wait, and positions that survive a change of parent. The tests build
 * small object trees, run frames of a chosen length through the test scene, and then look at the
 * objects or at a log that the Recorder component fills from its callbacks. That log is static, so
 * the constructor empties it before each test.
 */
using System.Collections;
using Quorel.Engine.Scenes;

namespace Quorel.Tests.Engine;

[Collection("scene")]
public sealed class SceneTests : IDisposable
{
    /// <summary>
    /// Static because Add&lt;Recorder&gt;() creates the component itself and leaves no place to
    /// hand it a list.
    /// </summary>
    static readonly List<string> s_log = [];
    readonly TestScene m_testScene = new();

    public SceneTests()
    {
        s_log.Clear();
    }

    public void Dispose() => m_testScene.Dispose();

    sealed class Recorder : Component
    {
        void Say(string what) => s_log.Add($"{Object.Name} {what}");
        protected override void Made() => Say("made");
        protected override void Shown() => Say("shown");
        protected override void Begin() => Say("begin");
        protected override void Tick(float step) => Say("tick");
        protected override void Animate(float step) => Say("animate");
        protected override void AfterTick(float step) => Say("after");
        protected override void Hidden() => Say("hidden");
        protected override void Gone() => Say("gone");
    }

    void RunFrame(double seconds = 0.016) => m_testScene.RunFrames(count: 1, seconds);

    [Theory]
    [InlineData(0.016, 1, 0.04)]
    [InlineData(0.2, 20, 0.2)]
    public void Movements_skip_a_single_long_frame_and_no_slow_ones(
        double frameSeconds, int longFrames, float expectedStep)
    {
        // Ten usual frames come first, so that the long ones stand out against a steady past.
        for (int i = 0; i < 10; i++) RunFrame();
        const double usualFrame = 0.016, singleLongFrame = 0.3;
        // The usual frame time in a row stands for one hitch of 0.3 seconds, which must shrink to
        // a step of 0.04. The other row runs 20 frames of 0.2 seconds; as slowness that lasts,
        // they must keep their full step. The comparison is exact because both sides come from the
        // same literal.
        double longFrame = frameSeconds == usualFrame ? singleLongFrame : frameSeconds;
        for (int i = 0; i < longFrames; i++) RunFrame(longFrame);
        Assert.Equal(expectedStep, Time.StepWithoutHitches, 3);
    }

    [Fact]
    public void A_tree_hears_of_its_life_in_order()
    {
        // While the parent is inactive, neither component hears anything, not even "made".
        var parent = new SceneObject("parent") { Active = false };
        parent.Add<Recorder>();
        new SceneObject("child", parent).Add<Recorder>();
        Assert.Empty(s_log);

        parent.Active = true;
        RunFrame();
        parent.Discard();
        // A discarded object counts as gone at once, before the next frame runs.
        Assert.Null(parent.LiveOrNull());
        RunFrame();

        // The whole tree finishes one stage before the next begins, parent before child. The frame
        // after Discard adds no second tick.
        Assert.Equal([
            "parent made", "child made", "parent shown", "child shown", "parent begin", "child begin",
            "parent tick", "child tick", "parent animate", "child animate", "parent after", "child after",
            "parent hidden", "child hidden", "parent gone", "child gone"], s_log);
    }

    [Fact]
    public void A_routine_waits_as_long_as_it_says()
    {
        IEnumerator Steps()
        {
            s_log.Add("one");
            yield return Wait.Seconds(1);
            s_log.Add("two");
        }
        var routine = new SceneObject("owner").Add<Recorder>().Run(Steps());
        s_log.Clear();
        RunFrame(0.3);
        Assert.DoesNotContain("two", s_log);
        // One frame of 0.3 seconds is too short for the wait; four make 1.2 seconds and pass it.
        for (int i = 0; i < 3; i++) RunFrame(0.3);
        Assert.Contains("two", s_log);
        Assert.False(routine.IsPending);
    }

    [Fact]
    public void A_routine_waits_for_a_callback_and_no_frame_longer()
    {
        Action? callback = null;
        IEnumerator Steps()
        {
            // This wait is over before it begins, so the routine must go straight on to the next
            // one.
            yield return Wait.For(static done => done());
            yield return Wait.For(done => callback = done);
        }
        var routine = new SceneObject("owner").Add<Recorder>().Run(Steps());
        // No frame has run yet, so Run itself must have carried the routine up to its second wait.
        Assert.NotNull(callback);
        RunFrame();
        Assert.True(routine.IsPending);
        callback();
        RunFrame();
        Assert.False(routine.IsPending);
    }

    [Fact]
    public void An_object_keeps_its_place_in_the_scene_under_another_parent()
    {
        var firstParent = new SceneObject("first")
        {
            Position = new(3, 4, 0), Scale = new(2, 2, 2), RotationDegrees = new(0, 0, 90)
        };
        var secondParent = new SceneObject("second") { Position = new(-1, 0, 5), Scale = new(4, 4, 4) };
        var child = new SceneObject("child", firstParent) { Position = new(1, 0, 0) };
        var positionBefore = child.ScenePosition;
        // The child's offset (1, 0, 0) is doubled to (2, 0, 0), turned by 90 degrees to (0, 2, 0)
        // and added to (3, 4, 0), which gives (3, 6, 0).
        Assert.Equal(3, positionBefore.X, 4);
        Assert.Equal(6, positionBefore.Y, 4);
        child.PutUnder(secondParent);
        Assert.True(AreClose(positionBefore, child.ScenePosition));
        Assert.Equal(90, child.RotationDegrees.Z, 3);
        // To look the same size under a parent of scale 4, the scale of 2 becomes 2 / 4 = 0.5.
        Assert.Equal(0.5f, child.Scale.X, 4);
        // With OfParent the child gives up its old place and lands on the parent's own position.
        child.PutUnder(firstParent, NewPlace.OfParent);
        Assert.True(AreClose(firstParent.ScenePosition, child.ScenePosition));

        static bool AreClose(System.Numerics.Vector3 a, System.Numerics.Vector3 b) => (a - b).Length() < 0.0001f;
    }
}
