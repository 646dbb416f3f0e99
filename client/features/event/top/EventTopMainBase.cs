namespace Quorel.Features.Event.Top;

/// <summary>
/// The base of the pages of all events: a poster or a character who speaks, and a column with the player's progress and
/// the ways to other screens.
/// </summary>
public abstract class EventTopMainBase : ScreenPage
{
    [Authored] EventTopNormalCtrlMain m_ctrlMain = null!;
    [Authored] EventTopNormalCtrlEvImg? m_ctrlEvImg;
    [Authored] EventTopNormalCtrlInfo? m_ctrlInfo;

    EventTopSubTutorial m_subTutorial = null!;
    DateTime m_endTime;

    protected MEventObject m_mEvent { get; private set; } = null!;

    /// <summary>Whether the event runs. It may have ended since the player opened the page.</summary>
    protected bool IsEventRunning { get; private set; }

    protected string PointName => SysString.GetEventPointName(m_mEvent.event_point_name_id);
    protected string PointTitle => SysString.GetEventPointTitle(m_mEvent.event_point_name_id);

    protected string ProgramName =>
        SysMaster.GetProgramObject(m_mEvent.program_id ?? 0) is { } play
            ? SysString.GetD_Program(play.program_name_id) ?? ""
            : "";

    public virtual void Init(MEventObject row, EventTopSubTutorial subTutorial)
    {
        m_mEvent = row;
        m_subTutorial = subTutorial;
        m_endTime = SysRequest.StringToDate(row.event_ed_date!);
        m_ctrlMain.Init(row, subTutorial);
        m_ctrlEvImg?.Init(row);
        Show();
    }

    /// <summary>Updates all that may change while the page is open.</summary>
    public void Show()
    {
        IsEventRunning = !SysMaster.HasEnded(m_mEvent);
        var titleTexts = GetTitle(IsEventRunning);
        StaticMenu.Instance?.SetTitleBarText(titleTexts[0] ?? "", infoText_1: titleTexts.ElementAtOrDefault(1),
            infoText_2: titleTexts.ElementAtOrDefault(2), infoText_3: titleTexts.ElementAtOrDefault(3));
        m_ctrlMain.Show(IsEventRunning);
        m_ctrlInfo?.Init(m_mEvent.event_ed_date!, IsEventRunning);
    }

    /// <summary>Shows the end of an event that ends while its page is open. Waits until no dialog is open.</summary>
    protected override void Tick(float step)
    {
        if (!IsEventRunning || AppUser.Date < m_endTime || UIDialog.IsAnyOpen) return;
        IsEventRunning = false;
        // The ranking is final only now, and the server's answer brings its rewards.
        SysRequestEventTop.Event(m_mEvent.event_id, _ =>
        {
            if (!this.IsLive()) return;
            Show();
            m_ctrlMain.ShowFinalRanking();
        });
    }

    /// <summary>The words of the title bar: a name, and up to three lines that take turns.</summary>
    protected abstract string?[] GetTitle(bool isOpen);

    public void UpdateStart() => In(OnEventPageEntered);

    /// <summary>Called when the page has come in.</summary>
    protected virtual void OnEventPageEntered()
    {
        // A player who comes after the end needs no help about taking part.
        if (IsEventRunning) m_subTutorial.FirstTimeIn();
        else m_ctrlMain.ShowFinalRanking();
    }
}
