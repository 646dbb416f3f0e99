namespace Quorel.Features.Event.Top;

/// <summary>
/// What the pages of all events have: a poster or somebody who speaks, and a column that says how the player stands and
/// where it goes on.
/// </summary>
public abstract class EventTopMainBase : ScreenPage
{
    [Authored] EventTopNormalCtrlMain m_ctrlMain = null!;
    [Authored] EventTopNormalCtrlEvImg? m_ctrlEvImg;
    [Authored] EventTopNormalCtrlInfo? m_ctrlInfo;

    EventTopSubTutorial m_subTutorial = null!;
    DateTime m_end;

    protected MEventObject m_mEvent { get; private set; } = null!;

    /// <summary>The event runs. The clock counts, too: its end may have come since the player came in.</summary>
    protected bool IsOpen { get; private set; }

    /// <summary>The event's name for what it counts.</summary>
    protected string PointName => SysString.GetEventPointName(m_mEvent.event_point_name_id);
    protected string PointTitle => SysString.GetEventPointTitle(m_mEvent.event_point_name_id);

    protected string ProgramName =>
        SysMaster.GetProgramObject(m_mEvent.program_id ?? 0) is { } play
            ? SysString.GetD_Program(play.program_name_id) ?? ""
            : "";

    public virtual void Init(MEventObject row, EventTopSubTutorial subTutorial)
    {
        (m_mEvent, m_subTutorial, m_end) = (row, subTutorial, SysRequest.StringToDate(row.event_ed_date!));
        m_ctrlMain.Init(row, subTutorial);
        m_ctrlEvImg?.Init(row);
        Show();
    }

    /// <summary>All that changes while the page stands.</summary>
    public void Show()
    {
        IsOpen = !SysMaster.HasEnded(m_mEvent);
        var title = Title(IsOpen);
        StaticMenu.Instance?.SetTitleBarText(title[0] ?? "", title.ElementAtOrDefault(1), title.ElementAtOrDefault(2),
            title.ElementAtOrDefault(3));
        m_ctrlMain.Show(IsOpen);
        m_ctrlInfo?.Init(m_mEvent.event_ed_date!, IsOpen);
    }

    /// <summary>An event may end while somebody looks at its page. An open dialog is read first.</summary>
    protected override void Tick(float step)
    {
        if (!IsOpen || AppUser.Date < m_end || UIDialog.IsAnyOpen) return;
        IsOpen = false;
        // Only now the places are final, and paid.
        SysRequestEventTop.Event(m_mEvent.event_id, _ =>
        {
            if (!this.IsLive()) return;
            Show();
            m_ctrlMain.Finale();
        });
    }

    /// <summary>The words of the title bar: a name, and up to three lines that take turns.</summary>
    protected abstract string?[] Title(bool open);

    public void UpdateStart() => In(Entered);

    /// <summary>Everything stands.</summary>
    protected virtual void Entered()
    {
        // Whoever comes when it's over isn't told how to take part.
        if (IsOpen) m_subTutorial.FirstTimeIn();
        else m_ctrlMain.Finale();
    }
}
