namespace Quorel.Features.Cutscene.Acting;

/// <summary>
/// Two beams of light on the figures that speak. The other figures are a little darker, so that the player looks at the
/// speakers.
/// </summary>
public sealed class FollowSpots : Component
{
    /// <summary>The seconds in which the light fades in and out.</summary>
    const float FadeDuration = 0.25f;

    /// <summary>
    /// The brightness of figures outside the beams: usually, and when the figures in the beams are to stand out alone.
    /// </summary>
    const float OutsideLight = 0.78f, DimmedLight = 0.6f;

    /// <summary>The height above a figure's feet at which a beam aims.</summary>
    const float ChestHeight = 120;

    /// <summary>How far behind its figure a beam is drawn.</summary>
    const float BeamDepthOffset = 0.001f;

    /// <summary>The length of a beam, as a multiple of the way from its lamp to the figure's chest.</summary>
    const float BeamLengthFactor = 1.2f;

    [Authored] Sprite[] m_beam = [];

    readonly List<CharactorSdScript> m_litFigures = [];
    object? m_owner;
    bool m_dimsOthers;
    float m_fade, m_minDepth;

    protected override void Begin() => m_minDepth = m_beam[0].Object.Position.Z;

    /// <param name="owner">The event that uses the beams; a later event takes them over.</param>
    /// <param name="dimsOthers">Whether the other figures are darkened more than usual.</param>
    public void Follow(object owner, IEnumerable<CharactorSdScript?> figures, bool dimsOthers)
    {
        m_owner = owner;
        m_dimsOthers = dimsOthers;
        m_litFigures.Clear();
        m_litFigures.AddRange(figures.OfType<CharactorSdScript>());
    }

    public void Release(object owner)
    {
        if (m_owner == owner) m_owner = null;
    }

    protected override void AfterTick(float step)
    {
        bool isOn = m_owner != null && m_litFigures.Count > 0;
        if (!isOn && m_fade == 0) return;
        m_fade = Math.Clamp(m_fade + (isOn ? step : -step) / FadeDuration, 0, 1);
        for (int i = 0; ReelManager.Instance?.GetChrSdScript(i) is { } figure; i++)
            if (figure.Object.FindFirst<Puppet>() is { } puppet)
            {
                float targetLight = GetTargetLight(figure, isOn);
                float lightStep = step / FadeDuration * (1 - DimmedLight);
                puppet.Brightness = Math.Clamp(targetLight,
                    puppet.Brightness - lightStep, puppet.Brightness + lightStep);
            }
        for (int i = 0; i < m_beam.Length; i++) PointBeam(m_beam[i], m_litFigures[i % m_litFigures.Count]);
    }

    /// <summary>The brightness that the figure is to reach. Without beams all figures are bright.</summary>
    float GetTargetLight(CharactorSdScript figure, bool isOn)
    {
        if (!isOn || m_litFigures.Contains(figure)) return 1;
        return m_dimsOthers ? DimmedLight : OutsideLight;
    }

    /// <summary>
    /// Turns and stretches a beam from its lamp to the figure's feet. The beam stays behind the figure, off its face.
    /// </summary>
    void PointBeam(Sprite beam, CharactorSdScript figure)
    {
        beam.Tint = Colour.White.WithAlpha(m_fade);
        if (!figure.IsLive()) return;
        var lamp = beam.Object.Position;
        var feet = Object.FromScenePoint(figure.Object.ScenePosition);
        var direction = feet - lamp + new Vector3(0, ChestHeight, 0);
        beam.Object.Position = lamp with { Z = Math.Max(m_minDepth, feet.Z + BeamDepthOffset) };
        beam.Object.RotationDegrees = new(0, 0, MathF.Atan2(direction.X, -direction.Y) * 180 / MathF.PI);
        float distance = new Vector2(direction.X, direction.Y).Length();
        beam.Object.Scale = new(1, distance / beam.Height * BeamLengthFactor, 1);
    }
}
