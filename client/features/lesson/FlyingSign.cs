namespace Quorel.Features.Lesson;

/// <summary>Lets a sign fly from the notebook to its gauge, in an arc.</summary>
public sealed class FlyingSign : Component
{
    const float FlightDuration = 0.42f;

    /// <summary>How far the top of the arc is above the straight way, in units of the scene.</summary>
    const float ArcHeight = 0.16f;

    [Authored] Sprite m_sign = null!;
    Vector3 m_startPosition, m_endPosition;
    float m_flightProgress;
    Action? m_onArrival;

    public bool IsFlying => m_onArrival != null;

    public void Fly(string spriteName, Vector3 startPosition, Vector3 endPosition, Action onArrival)
    {
        m_sign.Name = spriteName;
        m_startPosition = startPosition;
        m_endPosition = endPosition;
        m_flightProgress = 0;
        m_onArrival = onArrival;
        Object.ScenePosition = startPosition;
        Object.Active = true;
    }

    protected override void Tick(float step)
    {
        if (m_onArrival == null) return;
        m_flightProgress += step / FlightDuration;
        float flightProgress = Math.Min(m_flightProgress, 1);
        // The sign sets out slowly and arrives slowly.
        float shareOfWay = flightProgress * flightProgress * (3 - 2 * flightProgress);
        float heightOnArc = ArcHeight * MathF.Sin(MathF.PI * shareOfWay);
        Object.ScenePosition = Vector3.Lerp(m_startPosition, m_endPosition, shareOfWay)
            + new Vector3(0, heightOnArc, 0);
        if (flightProgress < 1) return;
        var onArrival = m_onArrival;
        m_onArrival = null;
        Object.Active = false;
        onArrival();
    }
}
