namespace Quorel.Features.Title;

/// <summary>The four seasons in a ring. It turns by itself, the player can push it, and the team in front stands there next time too.</summary>
public sealed class Title005 : Title000Base
{
    const string KeyTeamType = "Key_Title000Base_TeamType";

    /// <summary>Between two teams, in units of the interface.</summary>
    const float Apart = 1720;

    /// <summary>What part of the way to its team the ring turns in a second, and how far a push must go for the next one.</summary>
    const float Pull = 6, Push = 0.12f;

    /// <summary>Seconds until it turns by itself.</summary>
    [Authored] public float m_scroll_per_seconds;

    /// <summary>Feels the pushes, and lets taps through to the game.</summary>
    [Authored] TouchArea m_btnScreen = null!;

    readonly Procedure m_proc = new();
    Title005Item[] m_items = [];
    Sys.TeamType m_currentTeamType = Sys.TeamType.Spring;
    float m_second, m_at;
    bool m_pressed;

    public override void OnAwake()
    {
        base.OnAwake();
        m_items = [.. Object.All<Title005Item>().OrderBy(static item => item.GetTeamType)];
        int kept = AppSaveDataManager.GetInt(KeyTeamType, (int)Sys.TeamType.Spring);
        if (m_items.Any(item => (int)item.GetTeamType == kept)) m_currentTeamType = (Sys.TeamType)kept;
        m_at = Place(m_currentTeamType);
        var touch = TouchEvents.Of(m_btnScreen);
        touch.Press += (_, down) => m_pressed = down;
        touch.Drag += (_, way) => m_at -= way.X * (Object.Above<UiRoot>()?.UnitsPerPixel ?? 1) / Apart;
        touch.DragEnd += _ => Settle();
        m_proc.Func = turnProc;
        Arrange();
    }

    public override void OnScreen()
    {
        base.OnScreen();
        AppSaveDataManager.SetInt(KeyTeamType, (int)m_currentTeamType);
        AppSaveDataManager.Save();
    }

    protected override void FixedTick(float step) => m_proc.Update();

    protected override void Tick(float step)
    {
        if (!m_pressed) m_at += Way(Place(m_currentTeamType)) * Math.Min(1, Pull * step);
        Arrange();
    }

    void turnProc()
    {
        m_second = m_pressed ? 0 : m_second + Time.FixedStep;
        if (m_second < m_scroll_per_seconds) return;
        m_second = 0;
        m_currentTeamType = m_items[(Place(m_currentTeamType) + 1) % m_items.Length].GetTeamType;
    }

    /// <summary>A push leads to the neighbour, a short one back.</summary>
    void Settle()
    {
        float moved = -Way(Place(m_currentTeamType));
        int by = MathF.Abs(moved) < Push ? 0 : MathF.Sign(moved) * (int)MathF.Max(1, MathF.Round(MathF.Abs(moved)));
        m_currentTeamType = m_items[(Place(m_currentTeamType) + by % m_items.Length + m_items.Length) % m_items.Length].GetTeamType;
    }

    int Place(Sys.TeamType team) => Array.FindIndex(m_items, item => item.GetTeamType == team);

    /// <summary>The shorter way round, in teams.</summary>
    float Way(float to)
    {
        float way = (to - m_at) % m_items.Length;
        return way > m_items.Length / 2f ? way - m_items.Length : way < -m_items.Length / 2f ? way + m_items.Length : way;
    }

    void Arrange()
    {
        for (int i = 0; i < m_items.Length; i++)
        {
            float way = Way(i);
            m_items[i].Object.Active = MathF.Abs(way) < 1;
            m_items[i].Object.Place = new(way * Apart, 0, 0);
        }
    }
}

/// <summary>A team with its season.</summary>
public sealed class Title005Item : Component
{
    [Authored] public Sys.TeamType m_teamType;
    public Sys.TeamType GetTeamType => m_teamType;
}
