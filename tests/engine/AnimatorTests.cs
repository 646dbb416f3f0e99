/*
 * Plays the states of a small door through an Animator and checks the position, tint, name and
 * active flag they drive. The constructor builds a door with a lamp as its child and a listener on
 * the door itself, then wakes it, so that each test begins in the state "Off". Tests call Play or
 * Blend and let frames pass, 0.05 seconds each unless told otherwise. Values are read from the
 * objects, and the events of the states from the listener's list.
 */
using System.Numerics;
using System.Text.Json;
using Quorel.Engine.Assets;
using Quorel.Engine.Drawing;
using Quorel.Engine.Motion;
using Quorel.Engine.Scenes;
using Quorel.Engine.Templates;

namespace Quorel.Tests.Engine;

[Collection("scene")]
public sealed class AnimatorTests : IDisposable
{
    sealed class Lamp : Component
    {
        [Authored] public Colour Tint { get; set; } = Colour.White;
        [Authored] public string Name = "Lamp_0";
        public readonly List<object> ReceivedValues = [];
        /// <summary>
        /// Click and Say have no caller in C#: the events of the states name them as strings, so
        /// renaming one means changing s_states too.
        /// </summary>
        void Click(int which) => ReceivedValues.Add(which);
        void Say(string what) => ReceivedValues.Add(what);
    }

    /// <summary>Where the door is while no state moves it.</summary>
    const float RestingY = 20.7f;

    /// <summary>How far the state "In" moves the door at its beginning.</summary>
    const float StartOffset = -80;

    /// <summary>What the state "Loop" tells the listener near the end of each round.</summary>
    const int LoopValue = 9;

    /// <summary>
    /// An empty target is the door itself, "Lamp" its child. "In" adds its offset to the door's
    /// resting place, while the other tracks replace the value. "Off" alone switches the lamp off,
    /// and "In" does not mention Active, so playing "In" must give back the authored value.
    /// </summary>
    static readonly StateSet s_states = new("Door", "Off",
    [
        new("In", Length: 0.2f, Loops: false,
        [
            new(Target: "", "Position.Y", IsAdditive: true,
                [new(Time: 0, StartOffset), new(Time: 0.2f, Value: 0, Ease.Swing)]),
            new(Target: "Lamp", "Tint.A", IsAdditive: false, [new(Time: 0, Value: 0), new(Time: 0.2f, Value: 1)]),
        ], [new(0, "Say", Text: "begin"), new(0.15f, "Click", 3)]),
        new("Off", Length: 0, Loops: false,
            [new(Target: "Lamp", "Tint.A", IsAdditive: false, [new(Time: 0, Value: 0)]),
                new(Target: "Lamp", "Active", IsAdditive: false, [new(Time: 0, Value: false)])]),
        new("Loop", Length: 1, Loops: true,
            [new("Lamp", "Name", IsAdditive: false, [new(0, "Lamp_1"), new(0.5f, "Lamp_2")])],
            [new(0.9f, "Click", LoopValue)]),
    ]);

    readonly TestScene m_testScene = new();
    readonly SceneObject m_door;
    readonly Animator m_animator;
    readonly Lamp m_lamp, m_listener;

    public AnimatorTests()
    {
        m_door = new SceneObject("Door") { Position = new(10.3f, RestingY, 0), Active = false };
        m_lamp = new SceneObject("Lamp", m_door).Add<Lamp>();
        m_listener = m_door.Add<Lamp>();
        m_animator = m_door.Add<Animator>();
        // The states go through JSON and back, so the tests also show that keys holding numbers,
        // truth values and strings survive it.
        m_animator.States = JsonSerializer.Deserialize<StateSet>(
            JsonSerializer.Serialize(s_states, AssetLibrary.Json), AssetLibrary.Json);
        // The door wakes only now, when the lamp, the listener and the states are all in place.
        m_door.Active = true;
    }

    public void Dispose() => m_testScene.Dispose();

    void RunFrames(int count, float frameSeconds = 0.05f) => m_testScene.RunFrames(count, frameSeconds);

    [Fact]
    public void A_state_plays_to_its_end_and_leaves_everything_in_place()
    {
        Assert.Equal("Off", m_animator.State);
        Assert.Equal(1f, m_animator.Progress);
        Assert.False(m_lamp.Object.Active);
        Assert.True(m_animator.Play("In", startProgress: 0));
        // Play sets the pose at once, before any frame runs: 20.7 - 80 = -59.3.
        Assert.Equal(RestingY + StartOffset, m_door.Position.Y);
        Assert.Equal(0, m_lamp.Tint.A);
        Assert.True(m_lamp.Object.Active);
        // Two frames are 0.1 of the state's 0.2 seconds: progress 0.5 and an alpha of about 127.
        RunFrames(2);
        Assert.InRange(m_animator.Progress, 0.49f, 0.51f);
        Assert.InRange(m_lamp.Tint.A, 126, 129);
        // The state drives only Y, so a shift along X made while it plays must last: 10.3 + 5 =
        // 15.3.
        m_door.Position += new Vector3(5, 0, 0);
        RunFrames(4);
        Assert.Equal(1f, m_animator.Progress);
        Assert.Equal(new Vector3(15.3f, RestingY, 0), m_door.Position);
        Assert.Equal(255, m_lamp.Tint.A);
        Assert.Equal(["begin", 3], m_listener.ReceivedValues);
        // There is no state "Out": Play answers false and the current state stays.
        Assert.False(m_animator.Play("Out"));
        Assert.Equal("In", m_animator.State);
    }

    [Fact]
    public void A_loop_goes_on_unless_it_is_placed_anew()
    {
        m_animator.Play("Loop");
        RunFrames(count: 1, frameSeconds: 0);
        // Playing the loop again without a start progress must not restart it. Thirty frames make
        // 1.5 seconds, and progress counts on past 1 to about 1.5. The event at 0.9 is passed
        // once; its next turn would come at 1.9.
        for (int frame = 0; frame < 30; frame++)
        {
            m_animator.Play("Loop");
            RunFrames(1);
        }
        Assert.InRange(m_animator.Progress, 1.45f, 1.55f);
        Assert.True(m_animator.Loops);
        Assert.Equal([LoopValue], m_listener.ReceivedValues);
        for (int frame = 0; frame < 30; frame++)
        {
            // This places the loop right on its event's time, thirty times over, yet the listener
            // must hear nothing more.
            m_animator.Play("Loop", startProgress: 0.9f);
            m_testScene.RunFrames(count: 1, frameSeconds: 0.001);
        }
        Assert.Equal([LoopValue], m_listener.ReceivedValues);
        Assert.Equal("Lamp_2", m_lamp.Name);
        m_animator.Weight = 0; // it sleeps until a state is played
        RunFrames(10);
        Assert.Equal("Lamp_2", m_lamp.Name);
        m_animator.Play("Off");
        // "Off" does not drive the name, so it returns to the authored "Lamp_0" instead of keeping
        // what the loop set last.
        Assert.Equal("Lamp_0", m_lamp.Name);
    }

    [Fact]
    public void A_blend_starts_from_the_pose_it_finds()
    {
        m_animator.Play("In", startProgress: 1);
        RunFrames(2);
        // "In" itself would begin 80 below the resting place. The blend must instead show the
        // found pose in a frame of no length, dip partly after 0.05 seconds and be back at rest at
        // the end.
        m_animator.Blend("In", blendShare: 0.5f);
        RunFrames(count: 1, frameSeconds: 0);
        Assert.Equal(RestingY, m_door.Position.Y, 3);
        RunFrames(1);
        Assert.InRange(m_door.Position.Y, RestingY - 60, RestingY - 1);
        RunFrames(5);
        Assert.Equal(RestingY, m_door.Position.Y);
    }

    [Fact]
    public void A_copy_made_while_it_plays_starts_from_where_things_belong()
    {
        m_animator.Play("In", startProgress: 0.25f);
        var positionBefore = m_door.Position;
        // The door stands displaced by the state at this moment. Making the template must not move
        // it, and the copy must know the true resting place: at progress 1 the offset is 0, so a
        // wrongly copied pose would show.
        var copy = Template.Of(m_door).Copy();
        Assert.Equal(positionBefore, m_door.Position);
        copy.Get<Animator>()!.Play("In", startProgress: 1);
        Assert.Equal(new Vector3(10.3f, RestingY, 0), copy.Position);
    }

    [Fact]
    public void Another_set_begins_where_things_belong()
    {
        m_animator.Play("In", startProgress: 0.25f);
        var pose = m_door.Position;
        // Without states the door keeps its displaced pose and the state's name is empty. The next
        // set starts its first state by itself and must add its offsets to the old resting place,
        // not to this pose.
        m_animator.States = null;
        RunFrames(3);
        Assert.Equal((pose, ""), (m_door.Position, m_animator.State));
        m_animator.States = s_states with { First = "In" };
        RunFrames(6);
        Assert.Equal(("In", new Vector3(10.3f, RestingY, 0)), (m_animator.State, m_door.Position));
    }

    [Fact]
    public void Nothing_is_allocated_while_it_plays()
    {
        m_animator.Play("Loop");
        // The first frames take care of what is allocated only once. The seven measured ones reach
        // 1.85 seconds at most, short of the event at 1.9, whose number would be boxed for the
        // listener's list.
        RunFrames(30);
        long bytesBefore = GC.GetAllocatedBytesForCurrentThread();
        RunFrames(7);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - bytesBefore);
    }
}
