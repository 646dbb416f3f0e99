namespace Quorel.Engine.Motion;

/// <summary>
/// Plays the named states of its set on its object and the tree below. A state decides over everything that any state
/// of the set moves: what its own clip leaves out returns to what it is without clips.
/// </summary>
public sealed class Animator : Component
{
    /// <summary>
    /// The least seconds by which a state moves on in a frame while a page cover hides it: nobody sees the state, so it
    /// ends soon.
    /// </summary>
    const float MinStepBehindPageCover = 0.3f;

    StateSet? m_states;
    ClipTarget[] m_targets = [];
    ClipValue[] m_blendStart = [];
    int m_stateIndex = -1, m_loopCount, m_startFrame;
    float m_time, m_blendTime, m_blendLength;
    bool m_hasJustBegun, m_hasEnded;

    /// <summary>
    /// The states that the animator can play. A new set starts with its first state; after null the pose stays.
    /// </summary>
    [Authored]
    public StateSet? States
    {
        get => m_states;
        set
        {
            if (ReferenceEquals(m_states, value)) return;
            m_states = value;
            m_stateIndex = -1;
            if (value == null) return;
            // The clips of the old set don't count any more, so all values that they moved return to what they were.
            UndoClips();
            m_targets = [];
            if (IsMade) Start();
        }
    }

    /// <summary>At 0 the animator sleeps and the pose stays; playing a state wakes it.</summary>
    public float Weight { get; set; } = 1;

    /// <summary>The clip of the present state; null when there is none.</summary>
    public MotionClip? Clip => m_stateIndex < 0 ? null : m_states!.Clips[m_stateIndex];
    public string State => Clip?.Name ?? "";

    /// <summary>
    /// How often the present state has run through: above 1 in loops, 1 at the end of other states. A state without
    /// length is at its end at once.
    /// </summary>
    public float Progress
    {
        get
        {
            if (Clip is not { } clip) return 0;
            return clip.Length <= 0 ? 1 : m_loopCount + m_time / clip.Length;
        }
    }
    public bool Loops => Clip is { Loops: true, Length: > 0 };
    public float Length => Clip?.Length ?? 0;

    public bool Has(string state) => m_states != null && m_states.IndexOf(state) >= 0;

    /// <summary>
    /// Begins a state at a share of its length. Without a start progress, a state that already plays goes on.
    /// </summary>
    /// <returns>False when there is no such state; then nothing changes.</returns>
    public bool Play(string state, float? startProgress = null)
    {
        int index = m_states?.IndexOf(state) ?? -1;
        if (index < 0) return false;
        Weight = 1;
        if (index == m_stateIndex && startProgress == null) return true;
        m_blendLength = 0;
        EnterState(index, startProgress ?? 0);
        return true;
    }

    /// <summary>Goes over into a state while a share of the present one's length passes.</summary>
    public bool Blend(string state, float blendShare, float startProgress = 0)
    {
        int stateIndex = m_states?.IndexOf(state) ?? -1;
        if (stateIndex < 0) return false;
        Weight = 1;
        m_blendLength = blendShare * Length;
        m_blendTime = 0;
        if (m_blendStart.Length != m_targets.Length) m_blendStart = new ClipValue[m_targets.Length];
        for (int i = 0; i < m_targets.Length; i++) m_blendStart[i] = m_targets[i].LastValue;
        EnterState(stateIndex, startProgress);
        return true;
    }

    protected override void Made()
    {
        if (m_stateIndex < 0) Start();
    }

    void Start()
    {
        if (m_states != null) EnterState(Math.Max(0, m_states.IndexOf(m_states.First)), startProgress: 0);
    }

    void EnterState(int state, float startProgress)
    {
        if (m_targets.Length == 0)
            m_targets = Array.ConvertAll(m_states!.AnimatedValues, static track => new ClipTarget(track));
        var clip = m_states!.Clips[m_stateIndex = state];
        // In a clip that loops, a start progress of 1.5 means the middle of the second round.
        m_loopCount = clip.Loops ? (int)startProgress : 0;
        float progressInLoop = clip.Loops ? startProgress - m_loopCount : Math.Clamp(startProgress, 0, 1);
        m_time = progressInLoop * clip.Length;
        m_startFrame = Time.Frame;
        m_hasJustBegun = true;
        m_hasEnded = false;
        PutPose();
    }

    protected override void Animate(float step)
    {
        // A state doesn't move on in the frame in which it was begun.
        bool hasBegunInThisFrame = m_startFrame == Time.Frame;
        if (m_hasEnded || m_stateIndex < 0 || Weight <= 0 || hasBegunInThisFrame) return;
        var clip = m_states!.Clips[m_stateIndex];
        bool isHiddenByPageCover = (Time.LayersHiddenByPageCover & 1u << Object.Layer) != 0;
        if (!clip.Loops && isHiddenByPageCover) step = Math.Max(step, MinStepBehindPageCover);
        // Due are the events behind the previous time. A state that has just begun also calls those at its very start,
        // so its previous time lies before the start.
        const float timeBeforeStart = -1;
        float previousTime = m_hasJustBegun && m_time == 0 ? timeBeforeStart : m_time;
        m_hasJustBegun = false;
        m_time += step;
        m_blendTime += step;
        bool hasLooped = false;
        if (clip.Loops && clip.Length > 0)
            for (; m_time >= clip.Length; m_time -= clip.Length)
            {
                m_loopCount++;
                hasLooped = true;
            }
        else if (m_time >= clip.Length)
        {
            m_time = clip.Length;
            m_hasEnded = m_blendTime >= m_blendLength;
        }
        PutPose();
        if (clip.Events != null) CallEvents(clip, previousTime, hasLooped);
    }

    void CallEvents(MotionClip clip, float previousTime, bool hasLooped)
    {
        float currentTime = m_time;
        foreach (var clipEvent in clip.Events!)
        {
            bool isAfterPreviousTime = clipEvent.Time > previousTime, isReached = clipEvent.Time <= currentTime;
            bool isEventDue = hasLooped ? isAfterPreviousTime || isReached : isAfterPreviousTime && isReached;
            if (isEventDue) Object.CallMethod(clipEvent.Method, clipEvent.Argument);
            if (Clip != clip) return; // the method has started another clip
        }
    }

    void PutPose()
    {
        var tracks = m_states!.Tracks[m_stateIndex];
        float blendProgress = m_blendTime < m_blendLength ? m_blendTime / m_blendLength : 1;
        for (int i = 0; i < m_targets.Length; i++)
            m_targets[i].Write(Object, tracks[i], m_time, blendProgress < 1 ? m_blendStart[i] : default, blendProgress);
    }

    /// <summary>Puts all that clips have moved where it is without them, until <see cref="ReapplyClips"/>.</summary>
    internal void UndoClips()
    {
        foreach (var target in m_targets) target.UndoClip();
    }

    internal void ReapplyClips()
    {
        foreach (var target in m_targets) target.ReapplyClip();
    }
}
