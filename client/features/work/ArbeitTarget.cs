namespace Quorel.Features.Work;

/// <summary>Something that rises and wants to be tapped. After half its way it nods: that was its note.</summary>
public sealed class ArbeitTarget : Component
{
    public const string Path = "Prefab/UI/ArbeitMain/ArbeitMain_Target";
    public const float LimitHeight = UiRoot.DesignHeight / 2;

    /// <summary>Around its middle, in units: what misses the picture by a finger's breadth is a hit.</summary>
    const float Reach = 66;

    /// <summary>Hops are counted in steps of this length.</summary>
    const float Step = 1 / 60f;
    const float Nod = 0.08f, NodTime = 0.3f, Squashed = 0.8f, SquashTime = 0.05f;

    [Authored] Sprite m_picture = null!;

    ArbeitSheet.Target m_target;
    float m_time, m_hops, m_counted, m_squash;

    public ArbeitDetailData Detail => m_target.Detail;

    /// <summary>It can be hit.</summary>
    public bool IsLive { get; private set; }

    public void Set(ArbeitSheet.Target target)
    {
        (m_target, m_time, m_hops, m_counted, IsLive) = (target, 0, 0, 0, true);
        m_picture.Name = $"Target{Detail.colorId:00}";
        Object.Active = true;
        Move(0);
    }

    /// <returns>False once it has left by the upper edge.</returns>
    public bool Move(float step)
    {
        m_time += step;
        float rise = (LimitHeight - m_target.From.Y) / Detail.speed, x = 0, y = m_time * rise;
        if (Detail.patternId == ArbeitDetailData.Way.Waves) x = Detail.radius * MathF.Sin(MathF.PI * Detail.laps * m_time);
        else if (Detail.patternId == ArbeitDetailData.Way.Hops)
        {
            for (; m_counted + Step <= m_time; m_counted += Step) m_hops += MathF.Abs(Detail.radius * MathF.Cos(MathF.Tau * Detail.laps * m_counted));
            y = m_hops;
        }
        Object.Place = new(m_target.From.X + x, m_target.From.Y + y, 0);
        float since = m_time - Detail.speed / 2, size = Detail.scale * (since is > 0 and < NodTime ? 1 + Nod * MathF.Sin(since / NodTime * MathF.PI) : 1);
        Object.Size = new(size, size, 1);
        return Object.Place.Y < LimitHeight + Reach * Detail.scale;
    }

    public bool IsTouchedAt(Vector2 finger) => IsLive && Vector2.Distance(finger, new(Object.Place.X, Object.Place.Y)) <= Reach * Math.Max(1, Detail.scale);

    /// <summary>The finger is felt at once.</summary>
    public void Squash()
    {
        (IsLive, m_squash) = (false, SquashTime);
        Object.Size *= new Vector3(1 / Squashed, Squashed, 1);
    }

    public void Leave() => IsLive = Object.Active = false;

    protected override void Tick(float step)
    {
        if (!IsLive && (m_squash -= step) <= 0) Object.Active = false;
    }
}
