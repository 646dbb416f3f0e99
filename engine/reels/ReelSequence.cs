namespace Quorel.Engine.Reels;

/// <summary>
/// Timed events on timelines, each of which drives one object. Below the sequence stand its containers, in them their
/// timelines, and on those the events. At the last frame the sequence calls <see cref="Finished"/> and rests there,
/// paused.
/// </summary>
public sealed class ReelSequence : Component
{
    /// <summary>The <see cref="Speed"/> at which the sequence jumps to its last frame.</summary>
    public const float SkipSpeed = 999;

    enum State { Idle, Playing, Paused, Ended }

    ReelContainer[]? m_containers;
    ReelEvent[] m_events = [];
    State m_state;
    double m_time;
    bool m_isPrepared;

    /// <summary>The length in frames.</summary>
    [Authored]
    public int Length { get; set; }

    /// <summary>Frames a second.</summary>
    [Authored]
    public int Rate { get; set; } = 30;

    /// <summary>Whether the sequence plays by itself when its object is first shown.</summary>
    [Authored]
    public bool PlaysOnStart { get; set; }

    /// <summary>How fast the sequence plays: 1 is the usual speed, <see cref="SkipSpeed"/> jumps to the end.</summary>
    public float Speed { get; set; } = DefaultSpeed;
    public const float DefaultSpeed = 1;

    /// <summary>
    /// Called when the last frame has been reached. Assign null to take all listeners off; invoke it to end a wait by
    /// hand.
    /// </summary>
    public Action? Finished { get; set; }

    public IReadOnlyList<ReelContainer> Containers => m_containers ??= [.. Object.FindAll<ReelContainer>()];
    public bool IsPlaying => m_state == State.Playing;

    /// <summary>Whether the sequence is paused or has ended.</summary>
    public bool IsPaused => m_state is State.Paused or State.Ended;
    public bool IsFinished => m_state == State.Ended;
    public int Frame => (int)(m_time * Rate + 0.001);

    /// <summary>The place in the sequence, in seconds.</summary>
    public float Time => (float)m_time;

    /// <summary>The length in seconds.</summary>
    public float Duration => (float)Length / Rate;

    /// <summary>Plays from the given frame. Does nothing while the sequence is playing.</summary>
    public void Play(int frame = 0)
    {
        if (m_state == State.Playing) return;
        Rewind();
        m_state = State.Playing;
        m_time = Math.Clamp(frame, 0, Length) / (double)Rate;
        UpdateEvents(hasJumped: true);
    }

    public void Pause()
    {
        if (m_state != State.Playing) return;
        m_state = State.Paused;
        foreach (var reelEvent in m_events) if (reelEvent.IsRunning) reelEvent.CallPause();
    }

    public void Resume()
    {
        if (m_state != State.Paused) return;
        m_state = State.Playing;
        foreach (var reelEvent in m_events) if (reelEvent.IsRunning) reelEvent.CallResume();
    }

    /// <summary>Stops the sequence and its running events; <see cref="Time"/> stays.</summary>
    public void Stop()
    {
        if (m_state is State.Idle or State.Ended) return;
        m_state = State.Idle;
        foreach (var reelEvent in m_events) reelEvent.StopIfRunning();
    }

    /// <summary>Stops the sequence and puts it back at its beginning.</summary>
    public void Rewind()
    {
        Stop();
        m_state = State.Idle;
        m_time = 0;
        Prepare();
        foreach (var reelEvent in m_events) reelEvent.Rewind();
    }

    /// <summary>Makes all timelines that drive the object of this path drive another object.</summary>
    public void ReplaceObject(string path, SceneObject owner)
    {
        foreach (var container in Containers)
            foreach (var timeline in container.Timelines)
                if (timeline.OwnerPath == path) timeline.Owner = owner;
    }

    /// <summary>
    /// Replaces a part of the path in all timelines, which then drive the objects at their new paths. A timeline for
    /// whose new path there is no object keeps its old one.
    /// </summary>
    public void RedirectOwners(string oldPathPart, string newPathPart)
    {
        foreach (var container in Containers)
            foreach (var timeline in container.Timelines)
                if (timeline.OwnerPath.Contains(oldPathPart, StringComparison.Ordinal))
                    timeline.TrySetOwnerPath(
                        timeline.OwnerPath.Replace(oldPathPart, newPathPart, StringComparison.Ordinal));
    }

    protected override void Begin()
    {
        if (PlaysOnStart) Play();
    }

    protected override void Tick(float step)
    {
        if (m_state != State.Playing) return;
        bool skipsToEnd = Speed == SkipSpeed;
        m_time = skipsToEnd ? Duration : Math.Min(m_time + step * Speed, Duration);
        UpdateEvents(skipsToEnd);
        if (m_state != State.Playing || m_time < Duration) return;
        m_state = State.Ended;
        Finished?.Invoke();
    }

    protected override void Hidden() => Stop();

    void Prepare()
    {
        if (m_isPrepared) return;
        m_isPrepared = true;
        // Earlier events come first, so that a jump leaves everything in the same state as watching does.
        m_events = [.. Containers.SelectMany(static container => container.Timelines)
            .SelectMany(static timeline => timeline.Events).OrderBy(static reelEvent => reelEvent.FirstFrame)];
        foreach (var reelEvent in m_events) reelEvent.CallInit(this);
    }

    void UpdateEvents(bool hasJumped)
    {
        for (int i = 0; i < m_events.Length; i++) m_events[i].AdvanceTo(m_time, hasJumped);
    }
}
