namespace Quorel.Engine.Motion;

/// <summary>One value of the live scene that clips move, and what it is without them.</summary>
sealed class ClipTarget
{
    readonly ClipTrack m_track;
    readonly string m_member;
    readonly int m_part = -1;
    object? m_owner;
    MemberAccess? m_access;
    ClipValue m_own, m_written;
    bool m_lifted;

    public ClipTarget(ClipTrack track)
    {
        (m_track, m_member) = (track, track.Member);
        int dot = m_member.LastIndexOf('.');
        if (dot < 0) return;
        m_part = m_member[dot + 1] switch { 'X' or 'R' => 0, 'Y' or 'G' => 1, 'Z' or 'B' => 2, _ => 3 };
        m_member = m_member[..dot];
    }

    /// <summary>What clips wrote last, in the terms of their keys.</summary>
    public ClipValue Last { get; private set; }

    /// <summary>Finds the object and its member, and returns whether they are there yet.</summary>
    public bool Find(SceneObject animated)
    {
        if (m_access != null) return true;
        var at = m_track.Target.Length == 0 ? animated : animated.Child(m_track.Target);
        if (at == null) return false;
        if (MemberAccess.Find(typeof(SceneObject), m_member) is { } own) (m_owner, m_access) = (at, own);
        else
            foreach (var component in at.Components)
                if (MemberAccess.Find(component.GetType(), m_member)
                    is { } found) { (m_owner, m_access) = (component, found); break; }
        if (m_access == null) return false;
        m_own = m_written = m_access.Get(m_owner!);
        Last = Own;
        return true;
    }

    /// <summary>The key's value that stands for what the thing is without clips.</summary>
    ClipValue Own => m_track.Added ? default : m_part >= 0 ? new(m_own.Numbers[m_part]) : m_own;

    /// <summary>
    /// Writes the track's value at a time. Without a track the object returns to what it is without clips.
    /// </summary>
    public void Write(SceneObject animated, ClipTrack? track, float time, in ClipValue from = default, float share = 1)
    {
        if (!Find(animated)) return;
        var now = Notice();
        var value = track?.At(time) ?? Own;
        if (share < 1) value = value with { Numbers = Vector4.Lerp(from.Numbers, value.Numbers, share) };
        Last = value;
        Set(m_part >= 0
            ? now with
            {
                Numbers = now.Numbers.WithElement(m_part, value.Numbers.X + (m_track.Added ? m_own.Numbers[m_part] : 0))
            }
            : m_track.Added ? new(m_own.Numbers + value.Numbers)
            : value);
        // The value is read back, as the object may round it.
        m_written = m_access!.Get(m_owner!);
    }

    /// <summary>
    /// Puts the value back to what it is without clips, until <see cref="Settle"/>, unless other code has changed it
    /// since.
    /// </summary>
    public void Lift()
    {
        m_lifted = m_access != null && m_access.Get(m_owner!) == m_written;
        if (m_lifted)
            Set(m_part >= 0
                ? m_written with { Numbers = m_written.Numbers.WithElement(m_part, m_own.Numbers[m_part]) }
                : m_own);
    }

    public void Settle()
    {
        if (m_lifted) Set(m_written);
    }

    void Set(in ClipValue value) => m_access!.Set(m_owner!, value);

    /// <summary>
    /// Returns the present value. If other code has changed it since a clip wrote, that is the object's new value
    /// without clips.
    /// </summary>
    ClipValue Notice()
    {
        var now = m_access!.Get(m_owner!);
        if (now == m_written) return now;
        var own = m_own.Numbers;
        for (int i = 0; i < 4; i++)
            if (now.Numbers[i] != m_written.Numbers[i])
                own[i] = m_track.Added ? own[i] + now.Numbers[i] - m_written.Numbers[i] : now.Numbers[i];
        m_own = new(own, now.Text);
        return now;
    }
}
