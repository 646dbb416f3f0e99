namespace Quorel.Engine.Reels;

/// <summary>
/// Something that happens between two frames of a sequence. It is triggered when the first is reached, then updated in
/// every frame, with the seconds since its start, and finished when the second is reached. One that is shorter than a
/// frame gets all three calls at once.
/// </summary>
public abstract class ReelEvent : Component
{
    enum State { Waits, Runs, Done }

    State m_state;

    [Authored] public int FirstFrame { get; set; }
    [Authored] public int LastFrame { get; set; }

    public ReelSequence Sequence { get; private set; } = null!;
    public ReelTimeline Timeline => field ??= Object.FindAbove<ReelTimeline>()!;

    /// <summary>The object that the event's timeline drives; null while there is no such object.</summary>
    public SceneObject? Owner => Timeline.Owner;

    /// <summary>The second of the sequence at which the event begins.</summary>
    public float StartTime => (float)FirstFrame / Sequence.Rate;

    /// <summary>The second of the sequence at which the event ends.</summary>
    public float EndTime => (float)LastFrame / Sequence.Rate;

    /// <summary>The event's length in seconds, at the usual speed of the sequence.</summary>
    public float Duration => EndTime - StartTime;

    /// <summary>The text that tools show on the event.</summary>
    public virtual string Caption => "";

    /// <summary>Whether the event's effect outlives it, and is also applied when the sequence jumps past it.</summary>
    public virtual bool HasLastingEffect => false;
    internal bool IsRunning => m_state == State.Runs;

    protected virtual void OnInit() { }
    protected virtual void OnTrigger() { }
    protected virtual void OnUpdate(float seconds) { }
    protected virtual void OnFinish() { }
    protected virtual void OnStop() { }
    protected virtual void OnPause() { }
    protected virtual void OnResume() { }

    internal void CallInit(ReelSequence sequence)
    {
        Sequence = sequence;
        OnInit();
    }

    internal void CallPause() => OnPause();
    internal void CallResume() => OnResume();
    internal void Rewind() => m_state = State.Waits;

    internal void AdvanceTo(double time, bool hasJumped)
    {
        const double roundingError = 0.001;
        double frame = time * Sequence.Rate;
        if (m_state == State.Done || frame < FirstFrame - roundingError) return;
        bool hasReachedEnd = frame >= LastFrame - roundingError;
        if (m_state == State.Waits)
        {
            bool wasJumpedOver = hasJumped && hasReachedEnd;
            if (wasJumpedOver && !HasLastingEffect)
            {
                m_state = State.Done;
                return;
            }
            m_state = State.Runs;
            OnTrigger();
        }
        float timeSinceStart = hasReachedEnd ? Duration : (float)time - StartTime;
        OnUpdate(timeSinceStart);
        if (!hasReachedEnd || m_state != State.Runs) return;
        m_state = State.Done;
        OnFinish();
    }

    internal void StopIfRunning()
    {
        if (m_state != State.Runs) return;
        m_state = State.Done;
        OnStop();
    }
}
