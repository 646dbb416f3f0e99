/*
 * Moves its particles to the finger and starts them only when the position changes; FingerEffects
 * calls On while the finger is down and Off in every update without it.
 */
namespace Quorel.Ui.Core;

/// <summary>Sparks behind a finger that moves.</summary>
public sealed class AppParticleDrag : Component, IFingerEffect
{
    [Authored] Particles m_particle = null!;
    Vector3 m_pos;
    bool m_isOn;

    public void On(Vector3 pos)
    {
        if (pos.X != m_pos.X || pos.Y != m_pos.Y)
        {
            Object.ScenePosition = pos with { Z = 0 };
            if (m_particle.IsStopped)
            {
                m_isOn = true;
                m_particle.Play();
            }
        }
        m_pos = pos;
    }

    public void Off()
    {
        // Off comes repeatedly without a finger, so the flag limits Stop to once per start.
        if (!m_isOn) return;
        m_isOn = false;
        m_particle.Stop();
    }
}
