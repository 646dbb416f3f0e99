namespace Quorel.Features.Work;

/// <summary>The effect of a hit: a ring, the number that was won, and coins that fly to the counter.</summary>
public sealed class ArbeitHit : Component
{
    const float Way = 0.45f;

    [Authored, Plays("Burst")] Animator m_anime = null!;
    [Authored] Label m_num = null!;
    [Authored] SceneObject[] m_fly = [];
    [Authored] Particles m_paper = null!;

    readonly Vector3[] m_from = new Vector3[4];
    Vector3 m_to;
    float m_time;
    Action? m_arrived;

    /// <param name="to">The place of the counter.</param>
    /// <param name="run">The number of hits in quick succession. The ring grows with this number, and from the fourth
    /// hit on paper falls.</param>
    public void Burst(Vector3 to, int worth, int run, Action arrived)
    {
        var at = Object.Place;
        (m_to, m_time, m_arrived) = (to - at, 0, arrived);
        m_anime.Object.Scale = new Vector3(run switch { <= 1 => 1, 2 => 1.15f, 3 => 1.3f, _ => 1.5f }) with { Z = 1 };
        m_anime.Play("Burst", 0);
        m_num.Text = $"+{worth}";
        for (int i = 0; i < m_fly.Length; i++)
            m_from[i] = new(MathF.Cos(i * 1.9f + at.X) * 54, MathF.Sin(i * 1.9f + at.X) * 54, 0);
        if (run >= 4) m_paper.Emit(8);
    }

    protected override void Tick(float step)
    {
        m_time += step;
        float way = Math.Clamp(m_time / Way, 0, 1);
        for (int i = 0; i < m_fly.Length; i++)
        {
            m_fly[i].Active = way < 1;
            m_fly[i].Place = Vector3.Lerp(m_from[i] * Math.Min(1, way * 4), m_to, way * way);
        }
        if (way < 1) return;
        m_arrived?.Invoke();
        m_arrived = null;
    }
}
