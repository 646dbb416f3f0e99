using Quorel.Engine.Widgets;

namespace Quorel.Engine.Touching;

/// <summary>
/// Moves a button's face: it sinks while a finger presses the button and then springs back, and rises a little under
/// the mouse. A disabled button can't be pressed: its face stays down, and shakes at every try.
/// </summary>
public sealed class PressMotion : Component, ITouchReceiver
{
    const float SinkDuration = 0.06f, ReturnDuration = 0.12f, RiseDuration = 0.08f, ShakeDuration = 0.2f;

    /// <summary>How high the face springs when it returns, and rises under the mouse.</summary>
    const float SpringHeight = 1, HoverHeight = 2;

    const float ShakeDistance = 3;
    const int ShakeCount = 2;

    /// <summary>The length of the shadow for each unit by which the face rises.</summary>
    const float ShadowPerRise = 2.5f;

    /// <summary>The part of the button that moves.</summary>
    [Authored]
    public SceneObject Face { get; set; } = null!;

    /// <summary>How far the face sinks when it is pressed.</summary>
    [Authored]
    public float Way { get; set; } = 4;
    float PressedHeight => -Way;

    float m_restY, m_startHeight, m_targetHeight, m_height, m_time = ReturnDuration, m_shakeTime = ShakeDuration,
        m_shakeOffset;
    bool m_isPressed, m_isHovered, m_isDisabled;
    Sprite? m_sprite;

    public bool IsDisabled
    {
        get => m_isDisabled;
        set
        {
            if (m_isDisabled == value) return;
            m_isDisabled = value;
            if (IsActive) ReportDisabled(value);
            StartMotion();
        }
    }

    public void OnPress(bool isDown)
    {
        m_isPressed = isDown;
        if (m_isDisabled && isDown) Refuse();
        StartMotion();
    }

    /// <summary>Shakes the face, to show that the button can't be pressed.</summary>
    internal void Refuse() => m_shakeTime = 0;

    /// <summary>Reports a disabled button's area, so that it shakes even when the area is switched off.</summary>
    void ReportDisabled(bool isDisabled)
    {
        if (Object.Get<TouchArea>() is { } area) TouchSystem.Instance.SetDisabled(area, isDisabled);
    }

    protected override void Shown()
    {
        if (m_isDisabled) ReportDisabled(true);
    }

    public void OnHover(bool isOver)
    {
        m_isHovered = isOver;
        if (!m_isPressed) StartMotion();
    }

    void StartMotion()
    {
        m_startHeight = m_height;
        m_targetHeight = FindRestHeight();
        m_time = 0;
    }

    /// <summary>Returns the height at which the face rests while nothing changes.</summary>
    float FindRestHeight()
    {
        if (m_isDisabled) return 0;
        if (m_isPressed) return PressedHeight;
        return m_isHovered ? HoverHeight : 0;
    }

    protected override void Animate(float step)
    {
        if (m_shakeTime < ShakeDuration)
        {
            m_shakeTime = Math.Min(m_shakeTime + step, ShakeDuration);
            MoveSideways(m_shakeTime < ShakeDuration
                ? ShakeDistance * MathF.Sin(m_shakeTime / ShakeDuration * ShakeCount * MathF.Tau) : 0);
        }
        bool isSpringing = m_targetHeight >= 0 && m_startHeight < 0;
        float duration = isSpringing ? ReturnDuration : RiseDuration;
        if (m_targetHeight < 0) duration = SinkDuration;
        if (m_time >= duration) return;
        m_time = Math.Min(m_time + step, duration);
        float progress = m_time / duration;
        float spring = isSpringing ? SpringHeight * MathF.Sin(progress * MathF.PI) * progress : 0;
        SetHeight(m_time >= duration
            ? m_targetHeight
            : m_startHeight + (m_targetHeight - m_startHeight) * progress + spring);
    }

    protected override void Hidden()
    {
        if (m_isDisabled) ReportDisabled(false);
        m_time = ReturnDuration;
        m_shakeTime = ShakeDuration;
        m_isPressed = false;
        m_isHovered = false;
        MoveSideways(0);
        SetHeight(0);
    }

    void MoveSideways(float offset)
    {
        if (offset == m_shakeOffset) return;
        Face.Position += new Vector3(offset - m_shakeOffset, 0, 0);
        m_shakeOffset = offset;
    }

    /// <summary>
    /// Finds where the face rests. A window that gets another shape also moves a face that is raised or pressed just
    /// then.
    /// </summary>
    void FindRestPlace()
    {
        float y = Face.Position.Y;
        if (m_height == 0) m_restY = y;
        else if (y != m_restY + m_height && y != m_restY) m_restY = y - m_height;
    }

    void SetHeight(float height)
    {
        if (height == m_height) return;
        FindRestPlace();
        Face.Position = Face.Position with { Y = m_restY + height };
        m_height = height;
        if (height <= 0 && m_sprite is not { ShadowDistance: > 0 }) return;
        m_sprite ??= Face.FindFirst<Sprite>();
        if (m_sprite != null) m_sprite.ShadowDistance = Math.Max(0, height) * ShadowPerRise;
    }
}
