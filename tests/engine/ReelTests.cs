/*
 * Checks how a reel sequence tells its events about time, driven by a manual clock instead of real
 * time. xUnit makes a new instance for each test, so the constructor builds a new sequence of ten
 * frames at ten per second, with two overlapping events that write their calls into one log. The
 * tests play, pause, skip or redirect that sequence, step the clock and the scene together, and
 * compare the log's exact order.
 */
using Quorel.Engine.Devices;
using Quorel.Engine.Reels;
using Quorel.Engine.Scenes;

namespace Quorel.Tests.Engine;

/// <summary>
/// xUnit doesn't run classes of one collection in parallel. That matters because scene objects are
/// created without naming their scene.
/// </summary>
[Collection("scene")]
public sealed class ReelTests : IDisposable
{
    sealed class RecordingEvent : ReelEvent
    {
        /// <summary>
        /// The set-up replaces this list with the fixture's own, so that the lines of both events
        /// interleave in the order of the calls.
        /// </summary>
        public List<string> Log = [];
        public bool IsLasting;
        public override bool HasLastingEffect => IsLasting;
        protected override void OnTrigger() => Log.Add($"{Object.Name} triggered on {Owner?.Name}");
        protected override void OnUpdate(float seconds) => Log.Add($"{Object.Name} {seconds:0.0}");
        protected override void OnFinish() => Log.Add($"{Object.Name} finished");
        protected override void OnStop() => Log.Add($"{Object.Name} stopped");
        protected override void OnPause() => Log.Add($"{Object.Name} paused");
    }

    readonly ManualClock m_clock = new();
    readonly Scene m_scene;
    readonly ReelSequence m_sequence;
    readonly List<string> m_log = [];
    int m_endCount;

    public ReelTests()
    {
        m_scene = new(m_clock, new SilentPainter(), new ManualTouches());
        // Both figures are called Nell, so an owner path needs the parent's name to tell them
        // apart.
        _ = new SceneObject("Nell", new SceneObject("Link1"));
        _ = new SceneObject("Nell", new SceneObject("Link2"));
        m_sequence = new SceneObject("Sequence").Add<ReelSequence>();
        m_sequence.Length = 10; // frames
        m_sequence.Rate = 10;
        var container = new SceneObject("Container", m_sequence.Object);
        container.Add<ReelContainer>();
        // This event is added first, yet the log expects "move" first in the frames they share:
        // the order of adding doesn't decide.
        AddEvent("say", firstFrame: 2, lastFrame: 5, isLasting: false);
        AddEvent("move", firstFrame: 0, lastFrame: 4, isLasting: true);
        m_sequence.Finished += () => m_endCount++;

        void AddEvent(string name, int firstFrame, int lastFrame, bool isLasting)
        {
            var track = new SceneObject(name, container);
            track.Add(new ReelTimeline { OwnerPath = "Link1/Nell" });
            track.Add(new RecordingEvent
            {
                FirstFrame = firstFrame, LastFrame = lastFrame, Log = m_log, IsLasting = isLasting
            });
        }
    }

    public void Dispose() => m_scene.Dispose();

    /// <summary>
    /// At a rate of 10, the default step of 0.1 seconds is one frame of the sequence.
    /// </summary>
    void RunFrames(int count, double seconds = 0.1)
    {
        for (int i = 0; i < count; i++)
        {
            m_clock.Step(seconds);
            m_scene.RunFrame();
        }
    }

    [Fact]
    public void Events_hear_of_their_time_and_the_end_is_told_once()
    {
        m_sequence.Play();
        RunFrames(3);
        m_sequence.Pause();
        RunFrames(2);
        m_sequence.Resume();
        RunFrames(12);
        // Three frames bring "move" to 0.3 and "say", which starts at frame 2, to 0.1. The two
        // frames during the pause add nothing. "say" ends at (5 - 2) / 10 = 0.3.
        Assert.Equal(["move triggered on Nell", "move 0.0", "move 0.1", "move 0.2",
            "say triggered on Nell", "say 0.0", "move 0.3", "say 0.1", "move paused", "say paused",
            "move 0.4", "move finished", "say 0.2", "say 0.3", "say finished"], m_log);
        Assert.Equal(1, m_endCount);
        Assert.True(m_sequence.IsFinished);
        Assert.True(m_sequence.IsPaused);
        Assert.False(m_sequence.IsPlaying);
        Assert.Equal(10, m_sequence.Frame);
    }

    [Fact]
    public void Whoever_skips_gets_what_lasts_and_hears_of_the_end_in_the_next_frame()
    {
        m_sequence.Speed = ReelSequence.SkipSpeed;
        m_sequence.Play(m_sequence.Length);
        // Skipping works within Play, before any scene frame. The lasting event gets a single
        // update at its end, 4 / 10 = 0.4, and "say" is left out.
        Assert.Equal(["move triggered on Nell", "move 0.4", "move finished"], m_log);
        Assert.Equal(0, m_endCount);
        RunFrames(1);
        Assert.Equal(1, m_endCount);

        m_log.Clear();
        m_sequence.Speed = ReelSequence.DefaultSpeed;
        m_sequence.Play();
        RunFrames(3);
        m_sequence.Speed = ReelSequence.SkipSpeed;
        RunFrames(1);
        Assert.Equal(2, m_endCount);
        // "say" had begun before the skip, so it is still brought to its end although its effect
        // doesn't last.
        Assert.Equal(["say 0.3", "say finished"], m_log[^2..]);
    }

    [Fact]
    public void Another_figure_takes_over_by_its_path()
    {
        m_sequence.RedirectOwners("Link1", "Link2");
        Assert.All(m_sequence.Containers[0].Timelines,
            line => Assert.Equal(("Link2/Nell", "Link2"), (line.OwnerPath, line.Owner!.Parent!.Name)));
        // Nothing matches the new path, so the timelines keep the owner they had.
        m_sequence.RedirectOwners("Link2", "Nowhere");
        Assert.All(m_sequence.Containers[0].Timelines, line => Assert.Equal("Link2", line.Owner!.Parent!.Name));
    }
}
