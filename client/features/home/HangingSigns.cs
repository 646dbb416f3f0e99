namespace Quorel.Features.Home;

/// <summary>
/// Signs on nails. They swing when the page has come, and when the actor bumps into the glass of the screen; then their
/// badges hop.
/// </summary>
public sealed class HangingSigns : Component
{
    /// <summary>
    /// How long a push lasts and a swing takes, how much later the next sign begins, and where the nails are.
    /// </summary>
    const float Seconds = 1.1f, Round = 0.55f, Later = 0.04f, Nail = 42;

    /// <summary>When a badge hops, for how long, and by how much it grows.</summary>
    const float HopAt = 0.25f, Hop = 0.22f, Growth = 0.35f;

    [Authored] public SceneObject[] m_sign = [], m_badge = [];
    Vector3[] m_places = [];
    float m_since = float.MaxValue, m_degrees;

    protected override void Made() => m_places = [.. m_sign.Select(static sign => sign.Place)];

    /// <param name="degrees">How far the first swing goes.</param>
    public void Swing(float degrees) => (m_since, m_degrees) = (0, degrees);

    protected override void Tick(float step)
    {
        if (m_since > Seconds + m_sign.Length * Later) return;
        m_since += step;
        for (int i = 0; i < m_sign.Length; i++)
        {
            float at = Math.Clamp(m_since - i * Later, 0, Seconds), rest = 1 - at / Seconds;
            float turn = m_degrees * rest * rest * MathF.Sin(at / Round * MathF.Tau);
            var (sin, cos) = MathF.SinCos(turn * MathF.PI / 180);
            (m_sign[i].TurnDegrees, m_sign[i].Place) = (new(0, 0, turn),
                m_places[i] + new Vector3(sin, 1 - cos, 0) * Nail);
            float hop = Math.Clamp((at - HopAt) / Hop, 0, 1), size = 1 + Growth * MathF.Sin(hop * MathF.PI);
            m_badge[i].Scale = new(size, size, 1);
        }
    }
}
