using Quorel.Engine.Widgets;

namespace Quorel.Engine.Touching;

/// <summary>
/// Moves a button's face: it sinks while a finger presses the button and then springs back, and rises a little under
/// the mouse. A disabled button can't be pressed: its face stays down, and shakes at every try.
/// </summary>
public sealed class PressMotion : Component, ITouchReceiver
{
    const float SinkDuration = 0.06f, ReturnDuration = 0.12f, RiseDuration = 0.08f, ShakeDuration = 0.2f;

    /// <summary>How high a button's face springs when it returns, and rises under the mouse.</summary>
    const float SpringLift = 1, HoverLift = 2;

    const float ShakeDistance = 3;
    const int ShakeCount = 2;

    /// <summary>The length of the shadow for each unit by which the face rises.</summary>
    const float ShadowPerLift = 2.5f;

    /// <summary>The part of the button that moves.</summary>
    [Authored]
    public SceneObject Face { get; set; } = null!;

    /// <summary>How far the face sinks when it is pressed.</summary>
    [Authored]
    public float Way { get; set; } = 4;
    float PressedLift => -Way; // the pressed face lies below its usual height

    float m_faceRestY, m_startLift, m_targetLift, m_faceLift, m_shakeOffset;
    float m_motionTime = ReturnDuration, m_shakeTime = ShakeDuration;
    bool m_isPressed, m_isUnderMouse, m_isDisabled;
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
        if (m_isDisabled && isDown) ShakeFace();
        StartMotion();
    }

    /// <summary>Shakes the face, to show that the button can't be pressed.</summary>
    internal void ShakeFace() => m_shakeTime = 0;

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
        m_isUnderMouse = isOver;
        if (!m_isPressed) StartMotion();
    }

    void StartMotion()
    {
        m_startLift = m_faceLift;
        m_targetLift = ChooseTargetLift();
        m_motionTime = 0;
    }

    /// <summary>Returns the height at which the face rests while nothing changes.</summary>
    float ChooseTargetLift()
    {
        if (m_isDisabled) return 0;
        if (m_isPressed) return PressedLift;
        return m_isUnderMouse ? HoverLift : 0;
    }

    protected override void Animate(float step)
    {
        if (m_shakeTime < ShakeDuration)
        {
            m_shakeTime = Math.Min(m_shakeTime + step, ShakeDuration);
            MoveFaceSideways(m_shakeTime < ShakeDuration
                ? ShakeDistance * MathF.Sin(m_shakeTime / ShakeDuration * ShakeCount * MathF.Tau) : 0);
        }
        bool isSpringingBack = m_targetLift >= 0 && m_startLift < 0;
        float duration = isSpringingBack ? ReturnDuration : RiseDuration;
        if (m_targetLift < 0) duration = SinkDuration;
        if (m_motionTime >= duration) return;
        m_motionTime = Math.Min(m_motionTime + step, duration);
        float progress = m_motionTime / duration;
        float springLift = isSpringingBack ? SpringLift * MathF.Sin(progress * MathF.PI) * progress : 0;
        bool hasArrived = m_motionTime >= duration;
        float movingLift = m_startLift + (m_targetLift - m_startLift) * progress + springLift;
        SetFaceLift(hasArrived ? m_targetLift : movingLift);
    }

    protected override void Hidden()
    {
        if (m_isDisabled) ReportDisabled(false);
        m_motionTime = ReturnDuration; // the motion is over
        m_shakeTime = ShakeDuration; // the shaking is over
        m_isPressed = false;
        m_isUnderMouse = false;
        MoveFaceSideways(0);
        SetFaceLift(0);
    }

    void MoveFaceSideways(float offset)
    {
        if (offset == m_shakeOffset) return;
        Face.Position += new Vector3(offset - m_shakeOffset, 0, 0);
        m_shakeOffset = offset;
    }

    /// <summary>
    /// Finds where the face rests. A window that gets another shape also moves a face that is raised or pressed just
    /// then.
    /// </summary>
    void UpdateFaceRestY()
    {
        float y = Face.Position.Y;
        if (m_faceLift == 0) m_faceRestY = y;
        else
        {
            bool wasMovedByOthers = y != m_faceRestY + m_faceLift && y != m_faceRestY;
            if (wasMovedByOthers) m_faceRestY = y - m_faceLift;
        }
    }

    void SetFaceLift(float lift)
    {
        if (lift == m_faceLift) return;
        UpdateFaceRestY();
        Face.Position = Face.Position with { Y = m_faceRestY + lift };
        m_faceLift = lift;
        if (lift <= 0 && m_sprite is not { ShadowDistance: > 0 }) return;
        m_sprite ??= Face.FindFirst<Sprite>();
        if (m_sprite != null) m_sprite.ShadowDistance = Math.Max(0, lift) * ShadowPerLift;
    }
}
