namespace Quorel.Engine.Motion;

/// <summary>One value of the live scene that clips move, and what it is without them.</summary>
sealed class ClipTarget
{
    readonly ClipTrack m_track;
    readonly string m_member;
    readonly int m_numberIndex = -1;
    object? m_memberOwner;
    MemberAccess? m_access;
    ClipValue m_valueWithoutClips, m_lastWrittenValue;
    bool m_canReapplyClip;

    public ClipTarget(ClipTrack track)
    {
        (m_track, m_member) = (track, track.Member);
        int dotBeforeAxis = m_member.LastIndexOf('.');
        bool animatesAllNumbers = dotBeforeAxis < 0;
        if (animatesAllNumbers) return;
        char axis = m_member[dotBeforeAxis + 1];
        m_numberIndex = axis switch { 'X' or 'R' => 0, 'Y' or 'G' => 1, 'Z' or 'B' => 2, _ => 3 };
        m_member = m_member[..dotBeforeAxis];
    }

    /// <summary>The value that clips wrote last, in the same form as in their keys.</summary>
    public ClipValue LastValue { get; private set; }

    /// <summary>Finds the object and its member, and returns whether they are there yet.</summary>
    public bool TryFindMember(SceneObject animated)
    {
        if (m_access != null) return true;
        var target = m_track.Target.Length == 0 ? animated : animated.FindChild(m_track.Target);
        if (target == null) return false;
        m_memberOwner = target;
        m_access = MemberAccess.Find(typeof(SceneObject), m_member);
        for (int i = 0; i < target.Components.Count && m_access == null; i++)
        {
            m_memberOwner = target.Components[i];
            m_access = MemberAccess.Find(m_memberOwner.GetType(), m_member);
        }
        if (m_access == null) return false;
        m_valueWithoutClips = m_lastWrittenValue = m_access.Get(m_memberOwner!);
        LastValue = TrackValueWithoutClips;
        return true;
    }

    /// <summary>The member's value without clips, in the form in which a clip's keys hold it.</summary>
    ClipValue TrackValueWithoutClips
    {
        get
        {
            if (m_track.IsAdditive) return default; // the keys are added to the member's value
            return m_numberIndex >= 0 ? new(m_valueWithoutClips.Numbers[m_numberIndex]) : m_valueWithoutClips;
        }
    }

    /// <summary>
    /// Writes the track's value at a time. Without a track the object returns to what it is without clips.
    /// </summary>
    public void Write(SceneObject animated, ClipTrack? track, float time,
        in ClipValue blendStart = default, float blendProgress = 1)
    {
        if (!TryFindMember(animated)) return;
        var currentValue = ReadCurrentValue();
        var value = track?.ValueAt(time) ?? TrackValueWithoutClips;
        if (blendProgress < 1)
            value = value with { Numbers = Vector4.Lerp(blendStart.Numbers, value.Numbers, blendProgress) };
        LastValue = value;
        if (m_numberIndex >= 0)
        {
            float number = value.Numbers.X + (m_track.IsAdditive ? m_valueWithoutClips.Numbers[m_numberIndex] : 0);
            Set(currentValue with { Numbers = currentValue.Numbers.WithElement(m_numberIndex, number) });
        }
        else Set(m_track.IsAdditive ? new(m_valueWithoutClips.Numbers + value.Numbers) : value);
        // The value is read back, as the object may round it.
        m_lastWrittenValue = m_access!.Get(m_memberOwner!);
    }

    /// <summary>
    /// Puts the value back to what it is without clips, until <see cref="ReapplyClip"/>, unless other code has changed
    /// it since.
    /// </summary>
    public void UndoClip()
    {
        bool isValueOfClip = m_access != null && m_access.Get(m_memberOwner!) == m_lastWrittenValue;
        m_canReapplyClip = isValueOfClip;
        if (!isValueOfClip) return;
        if (m_numberIndex < 0)
        {
            Set(m_valueWithoutClips);
            return;
        }
        var numbers = m_lastWrittenValue.Numbers.WithElement(m_numberIndex, m_valueWithoutClips.Numbers[m_numberIndex]);
        Set(m_lastWrittenValue with { Numbers = numbers });
    }

    public void ReapplyClip()
    {
        if (m_canReapplyClip) Set(m_lastWrittenValue);
    }

    void Set(in ClipValue value) => m_access!.Set(m_memberOwner!, value);

    /// <summary>
    /// Returns the present value. If other code has changed it since a clip wrote, that is the object's new value
    /// without clips.
    /// </summary>
    ClipValue ReadCurrentValue()
    {
        var currentValue = m_access!.Get(m_memberOwner!);
        if (currentValue == m_lastWrittenValue) return currentValue;
        var numbersWithoutClips = m_valueWithoutClips.Numbers;
        for (int i = 0; i < 4; i++)
        {
            float currentNumber = currentValue.Numbers[i], writtenNumber = m_lastWrittenValue.Numbers[i];
            if (currentNumber == writtenNumber) continue;
            numbersWithoutClips[i] = m_track.IsAdditive
                ? numbersWithoutClips[i] + currentNumber - writtenNumber
                : currentNumber;
        }
        m_valueWithoutClips = new(numbersWithoutClips, currentValue.Text);
        return currentValue;
    }
}
