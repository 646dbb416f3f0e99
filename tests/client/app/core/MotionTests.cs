/*
 * Checks when animation states report their end and how looping animations share a time.
 * CreateHelper makes an animated object with the states of s_states, RunFrames moves the scene on
 * by tenths of a second, and the callbacks write to m_log, whose content and order the tests
 * compare.
 */
using Quorel.Core;
using Quorel.Engine.Motion;
using Quorel.Engine.Scenes;
using Quorel.Engine.Templates;

namespace Quorel.Tests.Core;

[Collection("scene")]
public sealed class MotionTests : IDisposable
{
    static readonly StateSet s_states = new("Test", "Off",
        [new("In", Length: 0.5f, Loops: false, []), new("Loop", Length: 0.5f, Loops: true, []),
            new("On", Length: 0, Loops: false, []), new("Off", Length: 0, Loops: false, [])]);
    readonly TestScene m_testScene = new();
    readonly List<string> m_log = [];

    public void Dispose() => m_testScene.Dispose();

    AnimatorHelper CreateHelper(string name)
    {
        var animator = new SceneObject(name).Add<Animator>();
        animator.States = s_states;
        return AnimatorHelper.Get(animator);
    }

    void RunFrames(int count) => m_testScene.RunFrames(count, frameSeconds: 0.1);

    /// <summary>
    /// "In" lasts 0.5 seconds, so its end falls within 6 frames. A state of length 0 and even a
    /// missing one end within one frame, so that nobody waits forever, while a loop never reports
    /// an end.
    /// </summary>
    [Theory]
    [InlineData("In", 6, 1)]
    [InlineData("On", 1, 1)]
    [InlineData("Missing", 1, 1)]
    [InlineData("Loop", 30, 0)]
    public void The_end_of_a_state_is_heard_once(string state, int frameCount, int endCount)
    {
        CreateHelper("a").Play(state, _ => m_log.Add("end"));
        RunFrames(frameCount);
        Assert.Equal(endCount, m_log.Count);
        RunFrames(10);
        Assert.Equal(endCount, m_log.Count);
    }

    [Fact]
    public void A_state_whose_end_is_awaited_is_not_replaced_and_the_next_may_start_in_the_callback()
    {
        var helper = CreateHelper("a");
        helper.Play("In", _ =>
        {
            m_log.Add("in");
            helper.Play("On", _ => m_log.Add("on"));
        });
        // The end of "In" is still awaited, so this call is dropped together with its callback.
        helper.Play("Off", _ => m_log.Add("off"));
        RunFrames(10);
        Assert.Equal(["in", "on"], m_log);
    }

    [Fact]
    public void The_copy_of_an_animated_object_can_be_animated()
    {
        var copy = Template.Of(CreateHelper("a").Object).Copy();
        AnimatorHelper.Get(copy)!.Play("In", _ => m_log.Add("end"));
        RunFrames(10);
        Assert.Equal(["end"], m_log);
    }

    [Fact]
    public void Several_animations_end_with_one_callback()
    {
        AnimatorHelper.PlayAll("In", () => m_log.Add("end of all"),
            [CreateHelper("a"), CreateHelper("b"), CreateHelper("c")]);
        // With nothing to wait for, the callback comes at once, and so before the end of the three
        // started earlier.
        AnimatorHelper.PlayAll("In", () => m_log.Add("end of none"), []);
        RunFrames(10);
        Assert.Equal(["end of none", "end of all"], m_log);
    }

    [Fact]
    public void Loops_of_half_the_length_run_in_step()
    {
        var loopManager = new SceneObject("loops").Add<LoopAnimationManager>();
        // The first request starts the shared time that the later lengths join.
        loopManager.GetCurrentTime(length: 2);
        RunFrames(13); // 1.3 seconds
        Assert.Equal(1.3f, loopManager.GetCurrentTime(length: 4), 0.001f);
        // Length 1 has begun its second round: 1.3 - 1 = 0.3. Below, 2.005 is near enough to 2 to
        // share its time.
        Assert.Equal(0.3f, loopManager.GetCurrentTime(length: 1), 0.001f);
        Assert.Equal(1.3f, loopManager.GetCurrentTime(length: 2.005f), 0.001f);
        RunFrames(10); // another second
        Assert.Equal(2.3f, loopManager.GetCurrentTime(length: 4), 0.001f);
        // After 2.3 seconds length 2 has started again, while length 4 is still in its first
        // round.
        Assert.Equal(0.3f, loopManager.GetCurrentTime(length: 2), 0.001f);
    }
}
