/*
 * Runs the ranking page: the player's own standing, the list and the buttons for paging and
 * rewards. Init creates the objects that ask for pages, hold them and feed the rows, then searches
 * for the top page. Every search takes the same path through rankSearch: m_manager asks the
 * server, m_data keeps the answer once its pictures are loaded, and then the list, the own
 * standing and the buttons are redrawn from those two.
 */
using Quorel.Features.Event.Top;
using Quorel.Features.Menu;
using Answer = Comm.Core.Api.Mypage.Eventranking.Response.Main;

namespace Quorel.Features.Event.Ranking;

/// <summary>The page of a ranking: the player's own place at the left, a part of the list at the right.</summary>
public sealed class EventRankingMain : ScreenPage
{
    public enum SearchType { Top, Mine, Prev, Next }

    /// <summary>The size of the dash in place of a missing number.</summary>
    const float DashScale = 0.4f;

    [Authored]
    Label m_rankTitle = null!, m_rank = null!, m_point = null!, m_away = null!, m_counted = null!, m_name = null!;
    [Authored] SceneObject m_linkIcon = null!;
    [Authored] CommonCamScrollView m_list = null!;
    [Authored] SceneObject m_blankText = null!;
    [Authored] CommonButton m_btnMine = null!, m_btnPrev = null!, m_btnNext = null!;
    [Authored] EventRankingCommonButton m_btnRank = null!, m_btnPoint = null!;

    /// <summary>
    /// Null when the master data has no such event. The page then counts the event as ended, leaves
    /// the distance text empty and opens no reward dialog.
    /// </summary>
    MEventObject? m_event;
    EventString m_eventTexts = null!;
    EventRankingManager m_manager = null!;
    EventRankingDataManager m_data = null!;
    EventRankingItemManager m_itemManager = null!;
    /// <summary>
    /// Created when a reward button is first pressed, then used again for both kinds of rewards.
    /// </summary>
    UIDialogRewardList? m_dialogRewardList;

    /// <summary>The card that leads the player's line-up; null when the line-up is empty.</summary>
    public static int? OwnCard =>
        MenuProfileMain.LineUp is [{ } leader, ..] ? SysUser.GetCardObject(leader)?.card_id : null;

    bool IsEventEnd => m_event is null || SysMaster.HasEnded(m_event);

    /// <param name="onReady">Called when the first part of the list and its pictures are loaded.</param>
    public void Init(int event_id, Action onReady)
    {
        m_event = SysMaster.GetEventObjectPassEventId(event_id);
        m_manager = new(event_id);
        m_data = new(event_id);
        m_eventTexts = new(m_event);
        m_itemManager = Object.Add<EventRankingItemManager>();
        // The rows read their data through this manager, so it must be set before a search fills
        // the list.
        m_itemManager.Set(m_list, m_data, m_eventTexts);
        StaticMenu.Instance?.SetTitleBarText(Ev_Title02.Text(), m_eventTexts.GetFlowText01(),
            m_eventTexts.GetFlowText02(), m_eventTexts.GetFlowText03());
        m_name.Text = Label.EscapeColourCodes(SysUser.Instance.player_name ?? "");
        if (OwnCard is { } card)
            AppUIManager.CreateInstance<UICardIcon>(SysPath.Card.Prefab.Icon, m_linkIcon,
                AppSceneEventRanking.TagName).Show(card, AppSceneEventRanking.TagName);
        m_btnMine.SetDelegate(_ => rankSearch(SearchType.Mine));
        m_btnPrev.SetDelegate(_ => rankSearch(SearchType.Prev));
        m_btnNext.SetDelegate(_ => rankSearch(SearchType.Next));
        m_btnRank.SetDelegate(_ => DialogRewardRankingIn());
        m_btnPoint.SetDelegate(_ => DialogRewardPointIn());
        m_btnPoint.SetLabel(m_eventTexts.GetUnitTitle());
        foreach (var button in (EventRankingCommonButton[])[m_btnPoint, m_btnRank])
            button.SetLabel2(Ev_Reward.Text());
        rankSearch(SearchType.Top, onReady);
    }

    /// <summary>
    /// Asks for a page and redraws everything when it is ready. If a later search has been answered
    /// meanwhile, m_data drops this page, and neither the redraw nor onShown runs.
    /// </summary>
    void rankSearch(SearchType searchType, Action? onShown = null)
    {
        Action<Action<Answer>> search = searchType switch
        {
            SearchType.Mine => m_manager.ConnectRankingMine,
            SearchType.Prev => m_manager.ConnectRankingPrev,
            SearchType.Next => m_manager.ConnectRankingNext,
            _ => m_manager.ConnectRankingTop,
        };
        search(answer => m_data.ResponseInfoSearch(this, answer, () =>
        {
            // Puts the player's row at the top after a search for it. GetMyRankIdx gives -1 when
            // the player isn't on the page, which Math.Max turns into the first row.
            m_itemManager.CreateItemList(searchType == SearchType.Mine ? Math.Max(0, m_data.GetMyRankIdx()) : 0);
            m_blankText.Active = m_itemManager.GetListCount() == 0;
            setMyRank();
            setSearchBtn();
            onShown?.Invoke();
        }));
    }

    void setMyRank()
    {
        var (ownPlace, points) = m_data.MyRank;
        m_rankTitle.Text = (IsEventEnd ? Ev_FinalRanking : Ev_CurrentRanking).Text();
        m_rank.Text = SysString.CreateSeparatedStringOrhyphen(Math.Min(ownPlace, AppSceneEventRanking.MaxRanking));
        // Place 0 means that the player has none. The dash is then drawn at 0.4 of the size of a
        // number.
        bool isShownAsDash = ownPlace == 0;
        m_rank.Object.Scale = new(isShownAsDash ? DashScale : 1);
        m_point.Text = points == 0
            ? "-"
            : $"{SysString.CreateSeparatedString(points)} {m_eventTexts.GetUnitName(points)}";
        // A running event shows its unit and, below it, the time at which the page was taken over;
        // an ended one shows neither.
        m_counted.Text = IsEventEnd ? ""
            : $"{Ev_InfoSet05.Text(m_eventTexts.GetUnitName())}\n{Ev_InfoSet03.Text(m_data.UpdateTime)}";
        m_away.Text = GetDistanceText(ownPlace, points);
    }

    /// <summary>Tells how many points are missing to a better reward, or after the event when it ended.</summary>
    string GetDistanceText(uint ownPlace, long points)
    {
        // Also covers an event without an end date, for which no text is shown even while it runs.
        if (m_event is not { event_ed_date: { } endDate }) return "";
        return IsEventEnd
            ? Ev_Ended.Text(SysRequest.StringToDate(endDate))
            : EventTopCtrlRankingLabel.GetMissingPointsText(m_event, ownPlace, points, m_data.RankingBorders);
    }

    void setSearchBtn()
    {
        // Without a place there is no own page to go to. The other two buttons follow the page
        // number and row count that m_manager took from the last answer.
        if (m_data.MyRank.ranking == 0) m_btnMine.Disable();
        else m_btnMine.Enable();
        if (m_manager.IsFirst) m_btnPrev.Disable();
        else m_btnPrev.Enable();
        if (m_manager.IsLast) m_btnNext.Disable();
        else m_btnNext.Enable();
    }

    void DialogRewardRankingIn() => dialogRewardIn(RewardTab.Ranking, RewardTab.RankingOutingTop);
    void DialogRewardPointIn() => dialogRewardIn(RewardTab.Point, RewardTab.PointOutingTop);

    void dialogRewardIn(RewardTab tab, RewardTab outingTab)
    {
        if (m_event == null) return;
        m_dialogRewardList ??= UIDialogManagerEvent.CreateGetEventRewardList(m_event.event_id,
            outFinishDel: null, App.UI.Front, AppSceneEventRanking.TagName);
        // Outing events have reward tabs of their own. The borders come from the page shown last
        // and are an empty array until one has arrived.
        m_dialogRewardList.In(m_event.event_type == (int)Sys.EventType.Outing ? outingTab : tab, m_data.RankingBorders);
    }
}
