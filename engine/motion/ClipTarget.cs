namespace Quorel.Engine.Motion;

/// <summary>One value of the live scene that clips move, and what it is without them.</summary>
sealed class ClipTarget
{
    readonly ClipTrack m_track;
    readonly string m_member;
    readonly int m_elementIndex = -1;
    object? m_owner;
    MemberAccess? m_access;
    ClipValue m_baseValue, m_writtenValue;
    bool m_isRestored;

    public ClipTarget(ClipTrack track)
    {
        (m_track, m_member) = (track, track.Member);
        int dot = m_member.LastIndexOf('.');
        if (dot < 0) return;
        m_elementIndex = m_member[dot + 1] switch { 'X' or 'R' => 0, 'Y' or 'G' => 1, 'Z' or 'B' => 2, _ => 3 };
        m_member = m_member[..dot];
    }

    /// <summary>The value that clips wrote last, in the same form as in their keys.</summary>
    public ClipValue LastValue { get; private set; }

    /// <summary>Finds the object and its member, and returns whether they are there yet.</summary>
    public bool Find(SceneObject animated)
    {
        if (m_access != null) return true;
        var target = m_track.Target.Length == 0 ? animated : animated.FindChild(m_track.Target);
        if (target == null) return false;
        m_owner = target;
        m_access = MemberAccess.Find(typeof(SceneObject), m_member);
        for (int i = 0; i < target.Components.Count && m_access == null; i++)
        {
            m_owner = target.Components[i];
            m_access = MemberAccess.Find(m_owner.GetType(), m_member);
        }
        if (m_access == null) return false;
        m_baseValue = m_writtenValue = m_access.Get(m_owner!);
        LastValue = BaseValue;
        return true;
    }

    /// <summary>The member's value without clips, in the form in which a clip's keys hold it.</summary>
    ClipValue BaseValue
    {
        get
        {
            if (m_track.Added) return default;
            return m_elementIndex >= 0 ? new(m_baseValue.Numbers[m_elementIndex]) : m_baseValue;
        }
    }

    /// <summary>
    /// Writes the track's value at a time. Without a track the object returns to what it is without clips.
    /// </summary>
    public void Write(SceneObject animated, ClipTrack? track, float time,
        in ClipValue blendStart = default, float blendProgress = 1)
    {
        if (!Find(animated)) return;
        var currentValue = ReadChanges();
        var value = track?.ValueAt(time) ?? BaseValue;
        if (blendProgress < 1)
            value = value with { Numbers = Vector4.Lerp(blendStart.Numbers, value.Numbers, blendProgress) };
        LastValue = value;
        if (m_elementIndex >= 0)
        {
            float number = value.Numbers.X + (m_track.Added ? m_baseValue.Numbers[m_elementIndex] : 0);
            Set(currentValue with { Numbers = currentValue.Numbers.WithElement(m_elementIndex, number) });
        }
        else Set(m_track.Added ? new(m_baseValue.Numbers + value.Numbers) : value);
        // The value is read back, as the object may round it.
        m_writtenValue = m_access!.Get(m_owner!);
    }

    /// <summary>
    /// Puts the value back to what it is without clips, until <see cref="ReapplyClip"/>, unless other code has changed
    /// it since.
    /// </summary>
    public void RestoreBase()
    {
        m_isRestored = m_access != null && m_access.Get(m_owner!) == m_writtenValue;
        if (!m_isRestored) return;
        if (m_elementIndex < 0)
        {
            Set(m_baseValue);
            return;
        }
        var numbers = m_writtenValue.Numbers.WithElement(m_elementIndex, m_baseValue.Numbers[m_elementIndex]);
        Set(m_writtenValue with { Numbers = numbers });
    }

    public void ReapplyClip()
    {
        if (m_isRestored) Set(m_writtenValue);
    }

    void Set(in ClipValue value) => m_access!.Set(m_owner!, value);

    /// <summary>
    /// Returns the present value. If other code has changed it since a clip wrote, that is the object's new value
    /// without clips.
    /// </summary>
    ClipValue ReadChanges()
    {
        var currentValue = m_access!.Get(m_owner!);
        if (currentValue == m_writtenValue) return currentValue;
        var baseNumbers = m_baseValue.Numbers;
        for (int i = 0; i < 4; i++)
            if (currentValue.Numbers[i] != m_writtenValue.Numbers[i])
                baseNumbers[i] = m_track.Added
                    ? baseNumbers[i] + currentValue.Numbers[i] - m_writtenValue.Numbers[i]
                    : currentValue.Numbers[i];
        m_baseValue = new(baseNumbers, currentValue.Text);
        return currentValue;
    }
}
