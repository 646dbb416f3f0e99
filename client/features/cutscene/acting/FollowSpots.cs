namespace Quorel.Features.Cutscene.Acting;

/// <summary>
/// Two beams of light on the figures that speak. The other figures are a little darker, so that the player looks at the
/// speakers.
/// </summary>
public sealed class FollowSpots : Component
{
    /// <summary>The seconds in which the light fades in and out.</summary>
    const float Seconds = 0.25f;

    /// <summary>The brightness of the other figures: usually, and when the lit ones are to stand out alone.</summary>
    const float Others = 0.78f, Dim = 0.6f;

    /// <summary>The height above a figure's feet at which a beam aims.</summary>
    const float Chest = 120;

    /// <summary>How far behind its figure a beam is drawn.</summary>
    const float Behind = 0.001f;

    [Authored] Sprite[] m_beam = [];

    readonly List<CharactorSdScript> m_lit = [];
    object? m_by;
    bool m_alone;
    float m_shown, m_depth;

    protected override void Begin() => m_depth = m_beam[0].Object.Place.Z;

    /// <param name="by">The event that uses the beams; a later event takes them over.</param>
    /// <param name="alone">Whether the other figures are darkened more than usual.</param>
    public void Follow(object by, IEnumerable<CharactorSdScript?> figures, bool alone)
    {
        (m_by, m_alone) = (by, alone);
        m_lit.Clear();
        m_lit.AddRange(figures.OfType<CharactorSdScript>());
    }

    public void Leave(object by)
    {
        if (m_by == by) m_by = null;
    }

    protected override void AfterTick(float step)
    {
        bool on = m_by != null && m_lit.Count > 0;
        if (!on && m_shown == 0) return;
        m_shown = Math.Clamp(m_shown + (on ? step : -step) / Seconds, 0, 1);
        for (int i = 0; ReelManager.Instance?.GetChrSdScript(i) is { } figure; i++)
            if (figure.Object.First<Puppet>() is { } puppet)
            {
                float wanted = !on || m_lit.Contains(figure) ? 1 : m_alone ? Dim : Others,
                    way = step / Seconds * (1 - Dim);
                puppet.Light = Math.Clamp(wanted, puppet.Light - way, puppet.Light + way);
            }
        for (int i = 0; i < m_beam.Length; i++) Point(m_beam[i], m_lit[i % m_lit.Count]);
    }

    /// <summary>
    /// Turns and stretches a beam from its lamp to the figure's feet. The beam stays behind the figure, off its face.
    /// </summary>
    void Point(Sprite beam, CharactorSdScript figure)
    {
        beam.Tint = Colour.White.WithAlpha(m_shown);
        if (!figure.IsLive()) return;
        var (lamp, feet) = (beam.Object.Place, Object.FromScene(figure.Object.ScenePlace));
        var way = feet - lamp + new Vector3(0, Chest, 0);
        beam.Object.Place = lamp with { Z = Math.Max(m_depth, feet.Z + Behind) };
        beam.Object.TurnDegrees = new(0, 0, MathF.Atan2(way.X, -way.Y) * 180 / MathF.PI);
        beam.Object.Scale = new(1, new Vector2(way.X, way.Y).Length() / beam.Height * 1.2f, 1);
    }
}
