using System.Globalization;
using Comm.Core.Api.GenericObjects.Master;
using Quorel.Features.Event.Top;
using Quorel.Features.Menu;
using Quorel.Features.Mission;
using Quorel.Ui.List;
using RewardTab = Quorel.Features.Mission.UIDialogRewardListScrollMain.RewardTab;
using Words = Quorel.Text.FixedStringAppStringEvent.ID;

namespace Quorel.Features.Event.Ranking;

/// <summary>The player's standing at the left, and a page of everybody at the right.</summary>
public sealed class EventRankingMain : ScreenPage
{
    [Authored] Label m_rankTitle = null!, m_rank = null!, m_point = null!, m_away = null!, m_counted = null!, m_name = null!;
    [Authored] SceneObject m_linkIcon = null!;
    [Authored] CommonCamScrollView m_list = null!;
    [Authored] SceneObject m_blankText = null!;
    [Authored] CommonButton m_btnMine = null!, m_btnPrev = null!, m_btnNext = null!, m_btnRank = null!;

    MEventObject? m_event;
    EventRankingManager m_manager = null!;
    UIDialogRewardList? m_dialogRewardList;
    List<EventRankingData> m_rows = [];
    int m_search;

    public static EventRankingMain Instance { get; private set; } = null!;

    /// <summary>The one who leads the player's line-up.</summary>
    public static int? OwnCard => MenuProfileMain.LineUp is [{ } leader, ..] ? SysUser.GetCardObject(leader)?.card_id : null;

    public string PointName { get; private set; } = "";
    public EventRankingData At(int index) => m_rows[index];

    /// <param name="ready">When the first page is there, with its pictures.</param>
    public void Init(int event_id, Action ready)
    {
        (Instance, m_event, m_manager) = (this, SysMaster.GetEventObjectPassEventId(event_id), new(event_id));
        PointName = m_event == null ? "" : EventTopCtrlNextReward.NameOfPoints(m_event);
        string program = SysMaster.GetProgramObject(m_event?.program_id ?? 0) is { } play ? SysString.GetD_Program(play.program_name_id) ?? "" : "";
        StaticMenu.Instance?.SetTitleBarText(Text(Words.Ev_Title02), m_event?.event_type == (int)Sys.EventType.Outing ? Text(Words.Ev_Title02_FlowText02) : Text(Words.Ev_Title02_FlowText01, program),
            Text(Words.Ev_Title05_FlowText02, PointName), Text(Words.Ev_Title02_FlowText03));
        m_name.Text = Label.AsWritten(SysUser.Instance.player_name ?? "");
        if (OwnCard is { } card) AppUIManager.CreateInstance(SysPath.Card.Prefab.Icon, m_linkIcon, AppSceneEventRanking.TagName).Get<UICardIcon>()!.Show(card, AppSceneEventRanking.TagName);
        m_btnMine.SetDelegate(_ => rankSearch(m_manager.ConnectRankingMine));
        m_btnPrev.SetDelegate(_ => rankSearch(m_manager.ConnectRankingPrev));
        m_btnNext.SetDelegate(_ => rankSearch(m_manager.ConnectRankingNext));
        m_btnRank.SetDelegate(_ => ShowRewards());
        rankSearch(m_manager.ConnectRankingTop, ready);
    }

    /// <summary>The old page stays until the new one has its pictures. Of two searches the later one counts.</summary>
    void rankSearch(Action<Action> search, Action? finish = null) => search(() =>
    {
        int number = ++m_search;
        var rows = m_manager.Searchs;
        SysDownload.Then(this, AppSceneEventRanking.TagName, rows.SelectMany(static row => row.Pictures).Distinct(), Ready, Ready);

        void Ready()
        {
            if (number != m_search) return;
            m_rows = rows;
            m_list.OnSetPos(search == m_manager.ConnectRankingMine ? Math.Max(0, m_manager.GetMyRankIdx()) : 0);
            m_list.OnStart(AppSceneEventRanking.RankingItemPath, [.. Enumerable.Range(0, rows.Count)], AppSceneEventRanking.TagName);
            m_blankText.Active = rows.Count == 0;
            ShowOwn();
            finish?.Invoke();
        }
    });

    void ShowOwn()
    {
        bool over = m_event is not { event_ed_flag: 0 } || Sys.IsOverDate(m_event.event_ed_date);
        uint own = m_manager.OwnRanking;
        long points = SysUser.GetEventPoint(m_event?.event_id ?? 0);
        m_rankTitle.Text = Text(over ? Words.Ev_FinalRanking : Words.Ev_CurrentRanking);
        m_rank.Text = SysString.CreateSeparatedStringOrhyphen(Math.Min(own, AppSceneEventRanking.MaxRanking));
        m_point.Text = $"{SysString.CreateSeparatedStringOrhyphen(points)} {PointName}";
        m_counted.Text = over ? "" : Text(Words.Ev_InfoSet03, m_manager.UpdateTime.ToString("d MMMM", CultureInfo.InvariantCulture), m_manager.UpdateTime.ToString("HH:mm", CultureInfo.InvariantCulture));
        m_away.Text = over ? "" : Away(own, points);
        if (own == 0) m_btnMine.Disable();
        else m_btnMine.Enable();
        if (m_manager.IsFirst) m_btnPrev.Disable();
        else m_btnPrev.Enable();
    }

    /// <summary>How far the next place is that brings more.</summary>
    string Away(uint own, long points)
    {
        var better = (SysMaster.GetEventRankingRewardObjectList(m_event!.event_id) ?? []).FindLast(row => own == 0 || row.max_event_ranking < own);
        if (better == null) return Text(Words.Ev_First);
        long border = m_manager.Borders.FirstOrDefault(one => one.event_ranking_reward_id == better.event_ranking_reward_id)?.event_point ?? 0;
        return Text(Words.Ev_PlaceAway, better.max_event_ranking, $"{Math.Max(1, border + 1 - points):#,0} {PointName}");
    }

    void ShowRewards()
    {
        if (m_event == null) return;
        m_dialogRewardList ??= UIDialogManagerEvent.CreateGetEventRewardList(m_event.event_id, null, App.UI.Front, AppSceneEventRanking.TagName);
        m_dialogRewardList.In(m_event.event_type == (int)Sys.EventType.Outing ? RewardTab.RankingOutingTop : RewardTab.Ranking, m_manager.Borders);
    }

    static string Text(Words text, params object?[] args) => string.Format(SysString.GetEvent(text) ?? "", args);
}
