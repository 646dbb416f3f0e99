using PointRow = Quorel.Data.MEventPointRewardObjectExtension;
using Words = Quorel.Text.FixedStringAppStringEvent.ID;

namespace Quorel.Features.Mission;

/// <summary>The two lists of an event's rewards. What the player hasn't reached yet stands first.</summary>
public sealed class UIDialogRewardListScrollMain : Component
{
    /// <summary>What the dialog opens with; some events have no ranking, and an outing counts by its spots.</summary>
    public enum RewardTab
    {
        None = -1, Point, Ranking, PointEtude, PointPetit, PointOutingMap, PointOutingTop, RankingOutingTop, Revival
    }

    const string ItemPathStart = "Prefab/UI/Event/DialogContL_Reward_Item0";

    [Authored] CommonDialogTabButton m_pointTab = null!, m_rankingTab = null!;
    [Authored] SceneObject m_pointReward = null!, m_rankingReward = null!;
    [Authored] TurningMessage m_message = null!;
    [Authored] Label m_points = null!;

    int m_eventID;
    Tag m_tagName;
    MEventObject? m_event;
    int? m_spot;
    bool m_started, m_isOuting;
    List<PointRow> m_pointRows = [];
    List<MEventRankingRewardObject> m_rankingRows = [];

    /// <summary>The points that each place asks for now.</summary>
    public RankingBorderInfoObject[] Body { get; set; } = [];

    public void Init(int eventID, Tag tagName)
    {
        (m_eventID, m_tagName, m_event) = (eventID, tagName, SysMaster.GetEventObjectPassEventId(eventID));
        m_rankingRows = SysMaster.GetEventRankingRewardObjectList(eventID) ?? [];
        if (m_started) return;
        m_started = true;
        ScrollViewOf(m_pointReward)
            .OnStart(ItemPathStart + "1", 0, tagName,
                (index, row) => row.Get<UIDialogRewardListItem01>()!
                    .Init(m_eventID, m_pointRows[index], PointsFor(m_pointRows[index]), m_tagName), null);
        ScrollViewOf(m_rankingReward)
            .OnStart(ItemPathStart + "2", 0, tagName,
                (index, row) => row.Get<UIDialogRewardListItem02>()!
                    .Init(m_rankingRows[index], index == 0 ? 1 : m_rankingRows[index - 1].max_event_ranking + 1, Body,
                        m_tagName), null);
        m_pointTab.SetDelegate(_ => Select(ranking: false));
        m_rankingTab.SetDelegate(_ => Select(ranking: true));
    }

    /// <param name="spot">Shows only the rewards of this spot of an outing.</param>
    public void Show(RewardTab tab, int? spot)
    {
        (m_isOuting, m_spot) = (IsEventType(Sys.EventType.Outing), spot);
        bool hasRanking = tab
            is RewardTab.Point or RewardTab.Ranking or RewardTab.PointOutingTop or RewardTab.RankingOutingTop;
        m_pointTab.SetActive(hasRanking);
        m_rankingTab.SetActive(hasRanking);
        m_pointRows = FindPointRows(spot);
        long owned = spot is { } one ? SpotPoints(one) : SysUser.GetEventPoint(m_eventID);
        m_points.Text = $"{Ev_TotalPt.Text(PointsName)}: {SysString.CreateSeparatedString(owned)}";
        m_pointTab.SetTabLabel(PointsTitle);
        ScrollViewOf(m_pointReward).OnFilter(m_pointRows.Count, true);
        ScrollViewOf(m_rankingReward).OnFilter(m_rankingRows.Count, true);
        Select(tab is RewardTab.Ranking or RewardTab.RankingOutingTop);
    }

    void Select(bool ranking)
    {
        m_pointTab.EnableTabColor(!ranking);
        m_rankingTab.EnableTabColor(ranking);
        m_pointReward.Active = !ranking;
        m_rankingReward.Active = ranking;
        ShowMessage((ranking, m_isOuting) switch
        {
            _ when m_event is { } one && SysMaster.HasEnded(one) =>
                ranking ? Ev_Title03_FlowText03 : Ev_Title03_FlowText02,
            (true, true) => Ev_Text11,
            (true, false) => Ev_Title02_FlowText03,
            (false, true) when m_spot != null => Ev_Text03,
            (false, true) => SysUser.GetEventOutingSpotObject(m_eventID, (int)Sys.OutingSpot.Fourth)?.clear_flag == 1
                ? Ev_Text12
                : Ev_Text10,
            _ => IsEventType(Sys.EventType.Petit) ? Ev_Title07_FlowText02
                : IsEventType(Sys.EventType.Etude) ? Ev_Title06_FlowText01
                : Ev_Title01_FlowText02,
        });
    }

    /// <summary>
    /// Returns the rewards with points of their own, and after them all further rounds that the player has begun.
    /// </summary>
    List<PointRow> FindPointRows(int? spot)
    {
        var rows = SysMaster.GetOutingEventPointRewardObjectList(m_eventID) ?? [];
        if (m_event is { } running && Sys.IsRevivalEvent(running.event_type)
            && SysMaster.GetEventRevivalObject(m_eventID) is { } encore)
            foreach (var had in SysUser.GetOriginalEventRewardList(encore.original_event_id))
                foreach (var row in rows)
                    if (row.event_point_reward_id == had.event_point_reward_id)
                        row.SetRevivalStringType(had.string_show_type);
        if (spot is { } only) rows.RemoveAll(row => row.spot_id != only);
        // On an outing a spot has further rounds once it is cleared, and they only show in the list of that spot.
        bool isCleared = spot is { } at && SysUser.GetEventOutingSpotObject(m_eventID, at)?.clear_flag == 1;
        if (!m_isOuting || isCleared) AddRounds(rows, spot ?? 0);
        foreach (var row in rows) row.SetSpotEnable(spot != null);
        rows = [.. rows.Where(row => !IsReached(row)),
            .. rows.Where(IsReached).OrderByDescending(static row => row.spot_id)
                .ThenByDescending(static row => row.min_event_point)];
        if (isCleared && rows.Count > 0 && !IsReached(rows[0])) rows[0].SetLoopRewardPtFrag(true);
        return rows;
    }

    void AddRounds(List<PointRow> rows, int spot)
    {
        if (rows.MaxBy(static row => row.min_event_point) is not { } last) return;
        var loopRewards = (SysMaster.GetEventPointLoopRewardObjectList(m_eventID) ?? [])
            .FindAll(row => row.spot_id == spot);
        int number = last.event_point_reward_id;
        foreach (var (points, index) in LoopRewards.Rounds(PointsFor(last), last.min_event_point,
            m_event?.loop_interval_point ?? 0, loopRewards.Count))
            rows.Add(new()
            {
                event_id = m_eventID, spot_id = spot, event_point_reward_id = ++number, min_event_point = points,
                reward = loopRewards[index].reward
            });
    }

    bool IsReached(PointRow row) => PointsFor(row) >= row.min_event_point;

    /// <summary>Returns the points that count for a row: on an outing those of the row's spot.</summary>
    long PointsFor(PointRow row) => m_isOuting ? SpotPoints(row.spot_id) : SysUser.GetEventPoint(m_eventID);

    long SpotPoints(int spot) => SysUser.GetEventOutingSpotObject(m_eventID, spot)?.event_point ?? 0;

    /// <summary>The name of the event's points.</summary>
    string PointsName => SysString.GetEventPointName(m_event?.event_point_name_id);
    string PointsTitle => SysString.GetEventPointTitle(m_event?.event_point_name_id);

    bool IsEventType(Sys.EventType type) => m_event?.event_type == (int)type;
    void ShowMessage(Words text) => m_message.SetAnimMassege(text.Text(PointsTitle, PointsName));
    static UIScrollViewCamera ScrollViewOf(SceneObject holder) => holder.FindFirst<UIScrollViewCamera>()!;
}
