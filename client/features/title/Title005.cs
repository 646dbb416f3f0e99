namespace Quorel.Features.Title;

/// <summary>
/// A look of the title screen that shows the four seasons' teams in a ring. The ring turns by itself, the player can
/// push it, and the next start begins with the team that was in front.
/// </summary>
public sealed class Title005 : Title000Base
{
    const string KeyTeamType = "Key_Title000Base_TeamType";

    /// <summary>The distance between the pictures of two troupes on the ring, in units of the interface.</summary>
    const float TeamDistance = 1720;

    /// <summary>The seconds until the ring turns by itself.</summary>
    [Authored] public float m_scroll_per_seconds;
    float SecondsBetweenTurns => m_scroll_per_seconds;

    /// <summary>The area in which the player pushes the ring. It lets taps through to the game.</summary>
    [Authored] TouchArea m_btnScreen = null!;

    readonly Procedure m_proc = new();
    Title005Item[] m_items = [];
    Carousel m_carousel = null!;
    float m_second;
    float TimeSinceTurn { get => m_second; set => m_second = value; }

    public override void OnAwake()
    {
        base.OnAwake();
        m_items = [.. Object.FindAll<Title005Item>().OrderBy(static item => item.GetTeamType)];
        int savedTeam = AppSaveDataManager.GetInt(KeyTeamType, (int)Sys.TeamType.Spring);
        m_carousel = Object.GetOrAdd<Carousel>();
        m_carousel.Fill([.. m_items.Select(static item => item.Object)], TeamDistance,
            Math.Max(0, Array.FindIndex(m_items, item => (int)item.GetTeamType == savedTeam)));
        m_carousel.LetTouchesTurn(m_btnScreen);
        m_carousel.Turned += _ => TimeSinceTurn = 0;
        m_proc.Func = turnProc;
    }

    public override void OnScreen()
    {
        base.OnScreen();
        AppSaveDataManager.SetInt(KeyTeamType, (int)m_items[m_carousel.Page].GetTeamType);
        AppSaveDataManager.Save();
    }

    protected override void FixedTick(float step) => m_proc.Update();

    void turnProc()
    {
        TimeSinceTurn = m_carousel.IsHeld ? 0 : TimeSinceTurn + Time.FixedStep;
        if (TimeSinceTurn < SecondsBetweenTurns) return;
        m_carousel.Turn(pageStep: 1);
    }
}

/// <summary>One of the four teams in the title screen's ring.</summary>
public sealed class Title005Item : Component
{
    [Authored] public Sys.TeamType m_teamType;
    public Sys.TeamType GetTeamType => m_teamType;
}
