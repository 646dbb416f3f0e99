namespace Quorel.Features.Home;

/// <summary>
/// The buttons of the home page that hang on nails like signs. They swing when the page has come, and when the actor
/// bumps into the glass of the screen; then their badges hop.
/// </summary>
public sealed class HangingSigns : Component
{
    /// <summary>The seconds for which a sign swings after a push.</summary>
    const float SwingDuration = 1.1f;

    /// <summary>The seconds that a sign takes to swing to one side, to the other and back.</summary>
    const float SwingPeriod = 0.55f;

    /// <summary>The seconds by which each sign begins later than the one before.</summary>
    const float SignDelay = 0.04f;

    /// <summary>The distance from the middle of a sign up to its nail.</summary>
    const float NailDistance = 42;

    /// <summary>The seconds from a push against a sign until its badge hops.</summary>
    const float HopDelay = 0.25f;

    /// <summary>The seconds that the hop of a badge takes.</summary>
    const float HopDuration = 0.22f;

    /// <summary>By which share of its size a badge grows as it hops.</summary>
    const float HopGrowth = 0.35f;

    [Authored] public SceneObject[] m_sign = [], m_badge = [];
    Vector3[] m_positions = [];
    float m_swingTime = float.MaxValue, m_swingDegrees;

    protected override void Made() => m_positions = [.. m_sign.Select(static sign => sign.Position)];

    /// <param name="degrees">How far the first swing goes.</param>
    public void Swing(float degrees)
    {
        m_swingTime = 0;
        m_swingDegrees = degrees;
    }

    protected override void Tick(float step)
    {
        float delayOfLastSign = m_sign.Length * SignDelay;
        if (m_swingTime > SwingDuration + delayOfLastSign) return;
        m_swingTime += step;
        for (int i = 0; i < m_sign.Length; i++)
        {
            float swingTime = Math.Clamp(m_swingTime - i * SignDelay, 0, SwingDuration);
            float remainingShare = 1 - swingTime / SwingDuration;
            float maxDegrees = m_swingDegrees * remainingShare * remainingShare;
            float degrees = maxDegrees * MathF.Sin(swingTime / SwingPeriod * MathF.Tau);
            m_sign[i].RotationDegrees = new(0, 0, degrees);
            // The sign turns about its nail, not about its own middle.
            var (sin, cos) = MathF.SinCos(degrees * MathF.PI / 180);
            m_sign[i].Position = m_positions[i] + new Vector3(sin, 1 - cos, 0) * NailDistance;
            float hopProgress = Math.Clamp((swingTime - HopDelay) / HopDuration, 0, 1);
            float scale = 1 + HopGrowth * MathF.Sin(hopProgress * MathF.PI);
            m_badge[i].Scale = new(scale, scale, 1);
        }
    }
}
