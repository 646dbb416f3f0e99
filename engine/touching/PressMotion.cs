using Quorel.Engine.Widgets;

namespace Quorel.Engine.Touching;

/// <summary>
/// Moves a button's face: it sinks while a finger presses the button and then springs back, and rises a little under
/// the mouse. A button that sleeps can't be pressed: its face stays down, and shakes at every try.
/// </summary>
public sealed class PressMotion : Component, ITouchReceiver
{
    const float Down = 0.06f, Back = 0.12f, Spring = 1, Rise = 0.08f, Over = 2, Shake = 0.2f, Aside = 3;
    const int Shakes = 2;

    /// <summary>The length of the shadow for each unit by which the face rises.</summary>
    const float Shadow = 2.5f;

    /// <summary>The part of the button that moves.</summary>
    [Authored] public SceneObject Face { get; set; } = null!;

    /// <summary>How far the face sinks when it is pressed.</summary>
    [Authored] public float Way { get; set; } = 4;

    float m_rest, m_from, m_to, m_now, m_time = Back, m_shaken = Shake, m_aside;
    bool m_down, m_over, m_sleeps;
    Sprite? m_sheet;

    public bool Sleeps
    {
        get => m_sleeps;
        set
        {
            if (m_sleeps == value) return;
            m_sleeps = value;
            if (IsActive) Lie(value);
            Go();
        }
    }

    public void OnPress(bool down)
    {
        m_down = down;
        if (m_sleeps && down) Refuse();
        Go();
    }

    /// <summary>Shakes the face, to show that the button can't be pressed.</summary>
    internal void Refuse() => m_shaken = 0;

    /// <summary>Reports a sleeping button's area, so that it shakes even when the area is switched off.</summary>
    void Lie(bool down)
    {
        if (Object.Get<TouchArea>() is { } area) TouchSystem.Instance.Sleep(area, down);
    }

    protected override void Shown()
    {
        if (m_sleeps) Lie(true);
    }

    public void OnHover(bool over)
    {
        m_over = over;
        if (!m_down) Go();
    }

    void Go() => (m_from, m_to, m_time) = (m_now, m_sleeps ? 0 : m_down ? -Way : m_over ? Over : 0, 0);

    protected override void Animate(float step)
    {
        if (m_shaken < Shake)
        {
            m_shaken = Math.Min(m_shaken + step, Shake);
            Turn(m_shaken < Shake ? Aside * MathF.Sin(m_shaken / Shake * Shakes * MathF.Tau) : 0);
        }
        float length = m_to < 0 ? Down : m_from < 0 ? Back : Rise;
        if (m_time >= length) return;
        m_time = Math.Min(m_time + step, length);
        float share = m_time / length;
        Move(m_time >= length
            ? m_to
            : m_from + (m_to - m_from) * share
                + (m_to < 0 || m_from >= 0 ? 0 : Spring * MathF.Sin(share * MathF.PI) * share));
    }

    protected override void Hidden()
    {
        if (m_sleeps) Lie(false);
        (m_time, m_shaken, m_down, m_over) = (Back, Shake, false, false);
        Turn(0);
        Move(0);
    }

    void Turn(float aside)
    {
        if (aside == m_aside) return;
        Face.Place += new Vector3(aside - m_aside, 0, 0);
        m_aside = aside;
    }

    void Move(float to)
    {
        if (to == m_now) return;
        if (m_now == 0) m_rest = Face.Place.Y;
        Face.Place = Face.Place with { Y = m_rest + to };
        m_now = to;
        if (to <= 0 && m_sheet is not { Lift: > 0 }) return;
        m_sheet ??= Face.First<Sprite>();
        if (m_sheet != null) m_sheet.Lift = Math.Max(0, to) * Shadow;
    }
}
