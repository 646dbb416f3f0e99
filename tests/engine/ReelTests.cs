using Quorel.Engine.Devices;
using Quorel.Engine.Reels;
using Quorel.Engine.Scenes;

namespace Quorel.Tests.Engine;

[Collection("scene")]
public sealed class ReelTests : IDisposable
{
    sealed class Heard : ReelEvent
    {
        public List<string> Log = [];
        public bool Outlives;
        public override bool Lasts => Outlives;
        protected override void OnTrigger() => Log.Add($"{Object.Name} triggered on {Owner?.Name}");
        protected override void OnUpdate(float seconds) => Log.Add($"{Object.Name} {seconds:0.0}");
        protected override void OnFinish() => Log.Add($"{Object.Name} finished");
        protected override void OnStop() => Log.Add($"{Object.Name} stopped");
        protected override void OnPause() => Log.Add($"{Object.Name} paused");
    }

    readonly HandClock m_clock = new();
    readonly Scene m_scene;
    readonly ReelSequence m_sequence;
    readonly List<string> m_log = [];
    int m_ends;

    public ReelTests()
    {
        m_scene = new(m_clock, new SilentPainter(), new HandTouches());
        _ = new SceneObject("Nell", new SceneObject("Link1"));
        _ = new SceneObject("Nell", new SceneObject("Link2"));
        m_sequence = new SceneObject("Sequence").Add<ReelSequence>();
        (m_sequence.Length, m_sequence.Rate) = (10, 10);
        var container = new SceneObject("Container", m_sequence.Object);
        container.Add<ReelContainer>();
        Event("say", 2, 5, false);
        Event("move", 0, 4, true);
        m_sequence.Finished += () => m_ends++;

        void Event(string name, int from, int to, bool lasts)
        {
            var line = new SceneObject(name, container);
            line.Add(new ReelTimeline { OwnerPath = "Link1/Nell" });
            line.Add(new Heard { FirstFrame = from, LastFrame = to, Log = m_log, Outlives = lasts });
        }
    }

    public void Dispose() => m_scene.Dispose();

    void Frames(int count, double seconds = 0.1)
    {
        for (int i = 0; i < count; i++)
        {
            m_clock.Step(seconds);
            m_scene.Frame();
        }
    }

    [Fact]
    public void Events_hear_of_their_time_and_the_end_is_told_once()
    {
        m_sequence.Play();
        Frames(3);
        m_sequence.Pause();
        Frames(2);
        m_sequence.Resume();
        Frames(12);
        Assert.Equal(["move triggered on Nell", "move 0.0", "move 0.1", "move 0.2", "say triggered on Nell", "say 0.0",
            "move 0.3", "say 0.1", "move paused", "say paused", "move 0.4", "move finished", "say 0.2", "say 0.3",
            "say finished"], m_log);
        Assert.Equal((1, true, true, false, 10),
            (m_ends, m_sequence.IsFinished, m_sequence.IsPaused, m_sequence.IsPlaying, m_sequence.Frame));
    }

    [Fact]
    public void Whoever_skips_gets_what_lasts_and_hears_of_the_end_in_the_next_frame()
    {
        m_sequence.Speed = ReelSequence.Skipping;
        m_sequence.Play(m_sequence.Length);
        Assert.Equal(["move triggered on Nell", "move 0.4", "move finished"], m_log);
        Assert.Equal(0, m_ends);
        Frames(1);
        Assert.Equal(1, m_ends);

        m_log.Clear();
        m_sequence.Speed = ReelSequence.DefaultSpeed;
        m_sequence.Play();
        Frames(3);
        m_sequence.Speed = ReelSequence.Skipping;
        Frames(1);
        Assert.Equal(2, m_ends);
        Assert.Equal(["say 0.3", "say finished"], m_log[^2..]);
    }

    [Fact]
    public void Another_figure_takes_over_by_its_path()
    {
        m_sequence.Recast("Link1", "Link2");
        Assert.All(m_sequence.Containers[0].Timelines,
            line => Assert.Equal(("Link2/Nell", "Link2"), (line.OwnerPath, line.Owner!.Parent!.Name)));
        m_sequence.Recast("Link2", "Nowhere");
        Assert.All(m_sequence.Containers[0].Timelines, line => Assert.Equal("Link2", line.Owner!.Parent!.Name));
    }
}
