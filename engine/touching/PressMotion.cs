namespace Quorel.Engine.Touching;

/// <summary>While a finger lies on the object, its face sinks onto its lower edge; then it springs back. Under the mouse it rises a little.</summary>
public sealed class PressMotion : Component, ITouchReceiver
{
    const float Down = 0.06f, Back = 0.12f, Spring = 1, Over = 2;

    /// <summary>What moves.</summary>
    [Authored] public SceneObject Face { get; set; } = null!;

    /// <summary>How far it sinks.</summary>
    [Authored] public float Way { get; set; } = 4;

    float m_rest, m_from, m_to, m_now, m_time = Back;
    bool m_down, m_over;

    public void OnPress(bool down)
    {
        m_down = down;
        Go();
    }

    public void OnHover(bool over)
    {
        m_over = over;
        if (!m_down) Go();
    }

    void Go() => (m_from, m_to, m_time) = (m_now, m_down ? -Way : m_over ? Over : 0, 0);

    protected override void Animate(float step)
    {
        float length = m_to < 0 ? Down : Back;
        if (m_time >= length) return;
        m_time = Math.Min(m_time + step, length);
        float share = m_time / length;
        Move(m_time >= length ? m_to : m_from + (m_to - m_from) * share + (m_to < 0 || m_from >= 0 ? 0 : Spring * MathF.Sin(share * MathF.PI) * share));
    }

    protected override void Hidden()
    {
        (m_time, m_down, m_over) = (Back, false, false);
        Move(0);
    }

    void Move(float to)
    {
        if (to == m_now) return;
        if (m_now == 0) m_rest = Face.Place.Y;
        Face.Place = Face.Place with { Y = m_rest + to };
        m_now = to;
    }
}
