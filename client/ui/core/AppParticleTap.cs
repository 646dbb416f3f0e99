namespace Quorel.Ui.Core;

/// <summary>A burst of paper where a finger lands, once for each touch.</summary>
public sealed class AppParticleTap : Component, IFingerEffect
{
    [Authored]
    Particles m_particleSakura = null!, m_particleStar = null!, m_particleTwinkle = null!,
        m_particleCircle = null!;
    bool m_isOn;

    public void On(Vector3 pos)
    {
        if (m_isOn) return;
        m_isOn = true;
        Object.ScenePosition = pos with { Z = 0 };
        Emit(m_particleSakura);
        Emit(m_particleStar);
        Emit(m_particleTwinkle);
        Emit(m_particleCircle);
    }

    /// <summary>Shows only the ring of the effect.</summary>
    public void ShowRing(Vector3 pos)
    {
        Object.ScenePosition = pos with { Z = 0 };
        Emit(m_particleCircle);
    }

    /// <summary>Makes the effect ready for the next touch. Particles that already fly play out.</summary>
    public void Off() => m_isOn = false;

    static void Emit(Particles particles) => particles.Emit(particles.MaxCount);
}
