namespace Quorel.Features.Work;

/// <summary>Switches its object off again after a while.</summary>
public sealed class ArbeitLifeTimeActiveScript : Component
{
    float m_lifeTime, m_currentTime;

    public void Run(float lifeTime) => (m_lifeTime, m_currentTime) = (lifeTime, 0);

    protected override void Tick(float step)
    {
        if ((m_currentTime += step) > m_lifeTime) Object.Active = false;
    }
}
