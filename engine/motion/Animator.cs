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
    const float CoveredStep = 0.3f;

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
            // What the last set has moved returns to what it is without clips.
            RestoreBase();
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
    /// Begins a state at a share of its length. Without a start share, a state that already plays goes on.
    /// </summary>
    /// <returns>False when there is no such state; then nothing changes.</returns>
    public bool Play(string state, float? startShare = null)
    {
        int index = m_states?.IndexOf(state) ?? -1;
        if (index < 0) return false;
        Weight = 1;
        if (index == m_stateIndex && startShare == null) return true;
        m_blendLength = 0;
        Enter(index, startShare ?? 0);
        return true;
    }

    /// <summary>Goes over into a state while a share of the present one's length passes.</summary>
    public bool Blend(string state, float blendShare, float startShare = 0)
    {
        int stateIndex = m_states?.IndexOf(state) ?? -1;
        if (stateIndex < 0) return false;
        Weight = 1;
        m_blendLength = blendShare * Length;
        m_blendTime = 0;
        if (m_blendStart.Length != m_targets.Length) m_blendStart = new ClipValue[m_targets.Length];
        for (int i = 0; i < m_targets.Length; i++) m_blendStart[i] = m_targets[i].LastValue;
        Enter(stateIndex, startShare);
        return true;
    }

    protected override void Made()
    {
        if (m_stateIndex < 0) Start();
    }

    void Start()
    {
        if (m_states != null) Enter(Math.Max(0, m_states.IndexOf(m_states.First)), startShare: 0);
    }

    void Enter(int state, float startShare)
    {
        if (m_targets.Length == 0)
            m_targets = Array.ConvertAll(m_states!.Channels, static track => new ClipTarget(track));
        var clip = m_states!.Clips[m_stateIndex = state];
        m_loopCount = clip.Loops ? (int)startShare : 0;
        m_time = clip.Loops ? (startShare - m_loopCount) * clip.Length : Math.Clamp(startShare, 0, 1) * clip.Length;
        m_startFrame = Time.Frame;
        m_hasJustBegun = true;
        m_hasEnded = false;
        PutPose();
    }

    protected override void Animate(float step)
    {
        // A state doesn't move on in the frame in which it was begun.
        if (m_hasEnded || m_stateIndex < 0 || Weight <= 0 || m_startFrame == Time.Frame) return;
        var clip = m_states!.Clips[m_stateIndex];
        bool isCovered = (Time.CoveredLayers & 1u << Object.Layer) != 0;
        if (!clip.Loops && isCovered) step = Math.Max(step, CoveredStep);
        // A state that begins at its very start also calls the events there, so its time is counted from before them.
        float previousTime = m_hasJustBegun && m_time == 0 ? -1 : m_time;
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
        foreach (var call in clip.Events!)
        {
            bool isPassed = hasLooped
                ? call.Time > previousTime || call.Time <= currentTime
                : call.Time > previousTime && call.Time <= currentTime;
            if (isPassed) Object.CallMethod(call.Method, call.Argument);
            if (Clip != clip) return;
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
    internal void RestoreBase()
    {
        foreach (var target in m_targets) target.RestoreBase();
    }

    internal void ReapplyClips()
    {
        foreach (var target in m_targets) target.ReapplyClip();
    }
}
