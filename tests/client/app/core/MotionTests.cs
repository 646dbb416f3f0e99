using Quorel.Core;
using Quorel.Engine.Devices;
using Quorel.Engine.Motion;
using Quorel.Engine.Scenes;
using Quorel.Engine.Templates;

namespace Quorel.Tests.Core;

[Collection("scene")]
public sealed class MotionTests : IDisposable
{
    static readonly StateSet s_states = new("Test", "Off",
        [new("In", 0.5f, false, []), new("Loop", 0.5f, true, []), new("On", 0, false, []), new("Off", 0, false, [])]);
    readonly TestScene m_stage = new();
    readonly List<string> m_heard = [];

    public void Dispose() => m_stage.Dispose();

    AnimatorHelper Helper(string name)
    {
        var animator = new SceneObject(name).Add<Animator>();
        animator.States = s_states;
        return AnimatorHelper.Get(animator);
    }

    void RunFrames(int count) => m_stage.RunFrames(count, 0.1);

    [Theory]
    [InlineData("In", 6, 1)]
    [InlineData("On", 1, 1)]
    [InlineData("Missing", 1, 1)]
    [InlineData("Loop", 30, 0)]
    public void The_end_of_a_state_is_heard_once(string state, int frames, int ends)
    {
        Helper("a").Play(state, _ => m_heard.Add("end"));
        RunFrames(frames);
        Assert.Equal(ends, m_heard.Count);
        RunFrames(10);
        Assert.Equal(ends, m_heard.Count);
    }

    [Fact]
    public void A_state_whose_end_is_awaited_is_not_replaced_and_the_next_may_start_in_the_callback()
    {
        var helper = Helper("a");
        helper.Play("In", _ =>
        {
            m_heard.Add("in");
            helper.Play("On", _ => m_heard.Add("on"));
        });
        helper.Play("Off", _ => m_heard.Add("off"));
        RunFrames(10);
        Assert.Equal(["in", "on"], m_heard);
    }

    [Fact]
    public void The_copy_of_something_that_moved_moves()
    {
        var copy = Template.Of(Helper("a").Object).Copy();
        AnimatorHelper.Get(copy)!.Play("In", _ => m_heard.Add("end"));
        RunFrames(10);
        Assert.Equal(["end"], m_heard);
    }

    [Fact]
    public void Several_end_as_one()
    {
        AnimatorHelper.PlayAll("In", () => m_heard.Add("all"), [Helper("a"), Helper("b"), Helper("c")]);
        AnimatorHelper.PlayAll("In", () => m_heard.Add("none"), []);
        RunFrames(10);
        Assert.Equal(["none", "all"], m_heard);
    }

    [Fact]
    public void Loops_of_half_the_length_run_in_step()
    {
        var clocks = new SceneObject("clocks").Add<LoopAnimationManager>();
        clocks.GetCurrentTime(2);
        RunFrames(13);
        Assert.Equal(1.3f, clocks.GetCurrentTime(4), 0.001f);
        Assert.Equal(0.3f, clocks.GetCurrentTime(1), 0.001f);
        Assert.Equal(1.3f, clocks.GetCurrentTime(2.005f), 0.001f);
        RunFrames(10);
        Assert.Equal(2.3f, clocks.GetCurrentTime(4), 0.001f);
        Assert.Equal(0.3f, clocks.GetCurrentTime(2), 0.001f);
    }
}
