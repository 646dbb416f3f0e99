namespace Quorel.Features.Lesson;

/// <summary>Carries a sign from the notebook to its gauge, in a bow.</summary>
public sealed class FlyingSign : Component
{
    const float FlightDuration = 0.42f;

    /// <summary>How far the top of the bow is above the straight way, in units of the scene.</summary>
    const float BowHeight = 0.16f;

    [Authored] Sprite m_sign = null!;
    Vector3 m_from, m_to;
    float m_progress;
    Action? m_onArrival;

    public bool IsFree => m_onArrival == null;

    public void Fly(string sprite, Vector3 from, Vector3 to, Action onArrival)
    {
        m_sign.Name = sprite;
        m_from = from;
        m_to = to;
        m_progress = 0;
        m_onArrival = onArrival;
        Object.ScenePosition = from;
        Object.Active = true;
    }

    protected override void Tick(float step)
    {
        if (m_onArrival == null) return;
        m_progress += step / FlightDuration;
        float progress = Math.Min(m_progress, 1), eased = progress * progress * (3 - 2 * progress);
        Object.ScenePosition = Vector3.Lerp(m_from, m_to, eased)
            + new Vector3(0, BowHeight * MathF.Sin(MathF.PI * eased), 0);
        if (progress < 1) return;
        var onArrival = m_onArrival;
        m_onArrival = null;
        Object.Active = false;
        onArrival();
    }
}
