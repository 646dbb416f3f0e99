namespace Quorel.Features.Cutscene.Acting;

/// <summary>
/// Two beams on whoever speaks. The others stand a little darker, so that everybody looks the same way.
/// </summary>
public sealed class FollowSpots : Component
{
    /// <summary>Seconds for the way from one to the next.</summary>
    const float Seconds = 0.25f;

    /// <summary>How much light is left for the others, and when only one is to be seen.</summary>
    const float Others = 0.78f, Dim = 0.6f;

    /// <summary>Figures are lit from here to their feet.</summary>
    const float Chest = 120;

    /// <summary>Just behind a figure.</summary>
    const float Behind = 0.001f;

    [Authored] Sprite[] m_beam = [];

    readonly List<CharactorSdScript> m_lit = [];
    object? m_by;
    bool m_alone;
    float m_shown, m_depth;

    protected override void Begin() => m_depth = m_beam[0].Object.Place.Z;

    /// <param name="by">Whose light it is: a later one takes it away.</param>
    /// <param name="alone">The others can hardly be seen.</param>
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
    /// A beam hangs from its lamp, and reaches to the feet. It never lies over the face that it lights.
    /// </summary>
    void Point(Sprite beam, CharactorSdScript figure)
    {
        beam.Tint = Colour.White.WithAlpha(m_shown);
        if (!figure.IsLive()) return;
        var (lamp, feet) = (beam.Object.Place, Object.FromScene(figure.Object.ScenePlace));
        var way = feet - lamp + new Vector3(0, Chest, 0);
        beam.Object.Place = lamp with { Z = Math.Max(m_depth, feet.Z + Behind) };
        beam.Object.TurnDegrees = new(0, 0, MathF.Atan2(way.X, -way.Y) * 180 / MathF.PI);
        beam.Object.Size = new(1, new Vector2(way.X, way.Y).Length() / beam.Height * 1.2f, 1);
    }
}
