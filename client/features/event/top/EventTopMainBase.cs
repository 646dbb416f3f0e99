using Comm.Core.Api.GenericObjects.Master;

namespace Quorel.Features.Event.Top;

/// <summary>What the pages of all events have: points, the next reward, a place, and the ways to the story and on stage.</summary>
public abstract class EventTopMainBase : ScreenPage
{
    [Authored] EventTopCtrlOpenOrClose m_ctrlOpenOrClose = null!;
    [Authored] EventTopCtrlEvPoint m_ctrlEventPoint = null!;
    [Authored] EventTopCtrlNextReward m_ctrlNextReward = null!;
    [Authored] EventTopCtrlRankingLabel? m_ctrlRanking;
    [Authored] EventTopButtonRewardList m_btnRewardList = null!;
    [Authored] EventTopButtonHowTo m_btnHowTo = null!;
    [Authored] EventTopButtonRanking? m_btnRanking;
    [Authored] CommonButton m_btnPresent = null!;
    [Authored] EventTopCtrlEvStory? m_ctrlEvStory;
    [Authored] EventTopCtrlEvActing? m_ctrlEvActing;
    [Authored] EventTopImgMainVisual? m_imgMainVisual;
    [Authored] EventTopLabelEvLimitDate? m_labelLimitDate;

    EventTopSubTutorial m_subTutorial = null!;

    protected MEventObject m_mEvent { get; private set; } = null!;

    /// <summary>The event runs. The clock counts, too: its end may have come since the player came in.</summary>
    protected static bool IsOpen(MEventObject row) => row.event_ed_flag != 1 && !Sys.IsOverDate(row.event_ed_date);

    /// <summary>An encore that has been played to its end.</summary>
    protected virtual bool IsCleared => false;

    /// <summary>The event's name for what it counts.</summary>
    protected string PointName => SysString.GetEventPointName(m_mEvent.event_point_name_id);

    public void Init(MEventObject row, EventTopSubTutorial subTutorial)
    {
        (m_mEvent, m_subTutorial) = (row, subTutorial);
        m_btnRewardList.Init(row);
        m_btnHowTo.Init(subTutorial);
        m_btnRanking?.Init(row.event_id);
        m_btnPresent.SetDelegate(static _ => AppSceneEventTop.Leave(ScreenType.Mypage_Pressent_List));
        m_imgMainVisual?.Init(row);
        m_labelLimitDate?.Init(row.event_ed_date!);
        Show();
        Init(IsOpen(row));
    }

    /// <summary>All that changes while the page stands.</summary>
    public void Show()
    {
        bool open = IsOpen(m_mEvent);
        var title = Title(open);
        StaticMenu.Instance?.SetTitleBarText(title[0] ?? "", title.ElementAtOrDefault(1), title.ElementAtOrDefault(2), title.ElementAtOrDefault(3));
        m_ctrlOpenOrClose.Init(open, IsCleared);
        m_ctrlEventPoint.Init(m_mEvent);
        m_ctrlRanking?.Init(open);
        if (!open) return;
        m_ctrlNextReward.Init(m_mEvent);
        m_ctrlEvStory?.Init(m_mEvent);
        m_ctrlEvActing?.Init(m_mEvent);
    }

    /// <summary>What only this kind has.</summary>
    protected virtual void Init(bool open) { }

    /// <summary>The words of the title bar: a name, and up to three lines that take turns.</summary>
    protected abstract string?[] Title(bool open);

    public void UpdateStart() => In(Entered);

    /// <summary>Everything stands.</summary>
    protected virtual void Entered() => m_subTutorial.FirstTimeIn();

    protected static string Text(FixedStringAppStringEvent.ID text, params object?[] args) => string.Format(SysString.GetEvent(text) ?? "", args);
    protected string ProgramName => SysMaster.GetProgramObject(m_mEvent.program_id ?? 0) is { } play ? SysString.GetD_Program(play.program_name_id) ?? "" : "";
}
