namespace Quorel.Features.Lesson;

/// <summary>Carries a sign from the notebook to its gauge, in a bow.</summary>
public sealed class FlyingSign : Component
{
    const float Seconds = 0.42f, Bow = 0.16f;

    [Authored] Sprite m_sign = null!;
    Vector3 m_from, m_to;
    float m_time;
    Action? m_there;

    public bool IsFree => m_there == null;

    public void Fly(string sprite, Vector3 from, Vector3 to, Action there)
    {
        m_sign.Name = sprite;
        (m_from, m_to, m_time, m_there) = (from, to, 0, there);
        Object.ScenePlace = from;
        Object.Active = true;
    }

    protected override void Tick(float step)
    {
        if (m_there == null) return;
        m_time += step / Seconds;
        float way = Math.Min(m_time, 1), eased = way * way * (3 - 2 * way);
        Object.ScenePlace = Vector3.Lerp(m_from, m_to, eased) + new Vector3(0, Bow * MathF.Sin(MathF.PI * eased), 0);
        if (way < 1) return;
        var there = m_there;
        m_there = null;
        Object.Active = false;
        there();
    }
}
