namespace Quorel.Features.Event.Top;

/// <summary>
/// The column of an event's page: the player's progress, and the ways to the event's story and play. Some kinds of
/// events have more.
/// </summary>
public class EventTopNormalCtrlMain : CommonAnimatorObject
{
    [Authored] EventTopCtrlOpenOrClose m_ctrlOpenOrClose = null!;
    [Authored] EventTopNormalCtrlNormalOrSeason m_ctrlNormalOrSeason = null!;
    [Authored] EventTopCtrlNextReward m_ctrlNextReward = null!;
    [Authored] EventTopCtrlRankingLabel? m_ctrlRanking;
    [Authored] EventTopButtonRewardList m_btnRewardList = null!;
    [Authored] EventTopButtonHowTo m_btnHowTo = null!;
    [Authored] EventTopButtonRanking? m_btnRanking;
    [Authored] CommonButton m_btnPresent = null!;
    [Authored] EventTopCtrlFinale m_finale = null!;
    [Authored] EventTopCtrlEvStory? m_ctrlEvStory;
    [Authored] EventTopCtrlEvActing? m_ctrlEvActing;

    protected MEventObject m_mEvent { get; private set; } = null!;

    public virtual void Init(MEventObject row, EventTopSubTutorial subTutorial)
    {
        m_mEvent = row;
        m_btnRewardList.Init(row.event_id);
        m_btnHowTo.Init(subTutorial);
        m_btnRanking?.Init(row.event_id);
        m_btnPresent.SetDelegate(static _ => AppSceneEventTop.Leave(ScreenType.Mypage_Pressent_List));
    }

    /// <summary>
    /// Updates the column. Also called when the event has ended, and when the player's points have grown.
    /// </summary>
    public virtual void Show(bool isOpen)
    {
        ShowParts(m_ctrlOpenOrClose, isOpen);
        m_ctrlNormalOrSeason.Init(m_mEvent);
        m_ctrlRanking?.Init(m_mEvent, isOpen);
        if (!isOpen) return;
        m_ctrlNextReward.Init(m_mEvent);
        m_ctrlEvStory?.Init(m_mEvent);
        m_ctrlEvActing?.Init(m_mEvent);
    }

    public void ShowFinalRanking()
    {
        if (m_ctrlRanking is { } rankingLabel) m_finale.Play(m_mEvent, rankingLabel.NumberObject, m_btnPresent.Object);
    }

    protected virtual void ShowParts(EventTopCtrlOpenOrClose parts, bool isOpen) => parts.Init(isOpen);
}

/// <summary>The page of an event that counts points.</summary>
public sealed class EventTopNormalMain : EventTopMainBase
{
    protected override string?[] GetTitle(bool isOpen) =>
        isOpen
            ? [Ev_Title01.Text(), Ev_Title01_FlowText01.Text(ProgramName),
                Ev_Title01_FlowText02.Text(PointTitle), Ev_Title01_FlowText03.Text()]
            : [Ev_Title01.Text(), Ev_Title03_FlowText01.Text(ProgramName),
                Ev_Title03_FlowText02.Text(), Ev_Title03_FlowText03.Text()];
}

/// <summary>The panel with an event's poster.</summary>
public sealed class EventTopNormalCtrlEvImg : CommonAnimatorObject
{
    [Authored] EventTopImgMainVisual m_imgMainVisual = null!;

    public void Init(MEventObject row) => m_imgMainVisual.Init(row.event_resource_no);
}

/// <summary>The ribbon with the last day of an event.</summary>
public sealed class EventTopNormalCtrlInfo : AutoHierarchy
{
    [Authored] EventTopLabelEvLimitDate m_labelLimitDate = null!;

    public void Init(string event_ed_date, bool isOpen) => m_labelLimitDate.Init(event_ed_date, isOpen);
}

/// <summary>Shows the player's points in an event, with a picture when the event counts things.</summary>
public sealed class EventTopNormalCtrlNormalOrSeason : AutoHierarchy
{
    [Authored] EventTopNormalLabelEvPointTitle m_labelTitle = null!;
    [Authored] EventTopCtrlEvPoint m_ctrlEventPoint = null!;
    [Authored] EventTopSeasonCtrlEvPoint m_ctrlEventItem = null!;

    public void Init(MEventObject row)
    {
        m_labelTitle.Init(row);
        m_ctrlEventPoint.SetActive(row.item_icon_id == null);
        m_ctrlEventItem.SetActive(row.item_icon_id != null);
        if (row.item_icon_id is { } iconId) m_ctrlEventItem.Init(row.event_id, row.unit_name_id, iconId);
        else m_ctrlEventPoint.Init(row.event_id);
    }
}

/// <summary>The title over the player's points, such as "Your scoops".</summary>
public sealed class EventTopNormalLabelEvPointTitle : CommonLabelObject
{
    public void Init(MEventObject row) => SetLabel(((Sys.EventType)row.event_type switch
    {
        Sys.EventType.Season or Sys.EventType.RevivalSeason => Ev_TotalGetNum02,
        Sys.EventType.Etude => Ev_TotalGachaPt,
        Sys.EventType.Petit => Ev_GetRankExp,
        Sys.EventType.Camp => Ev_TotalCampPt,
        Sys.EventType.Outing => Ev_TotalOutingPt,
        _ => Ev_TotalPt,
    }).Text(EventTopCtrlNextReward.NameOfPoints(row)));
}
