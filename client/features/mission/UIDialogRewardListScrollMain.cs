using PointRow = Quorel.Data.MEventPointRewardObjectExtension;
using Words = Quorel.Text.FixedStringAppStringEvent.ID;

namespace Quorel.Features.Mission;

/// <summary>The two lists of an event's rewards. What the player hasn't reached yet stands first.</summary>
public sealed class UIDialogRewardListScrollMain : Component
{
    /// <summary>
    /// The list with which the dialog opens, for points or for the ranking. Some kinds of events have lists of their
    /// own.
    /// </summary>
    public enum RewardTab
    {
        None = -1, Point, Ranking, PointEtude, PointPetit, PointOutingMap, PointOutingTop, RankingOutingTop, Revival
    }

    // The texts that explain a list of rewards.
    const Words RankingIsOver = Ev_Title03_FlowText03, EventIsOver = Ev_Title03_FlowText02,
        OutingRanking = Ev_Text11, UsualRanking = Ev_Title02_FlowText03, PointsOfOneSpot = Ev_Text03,
        AllSpotsCleared = Ev_Text12, PointsOfEachSpot = Ev_Text10, PointsFromLessons = Ev_Title07_FlowText02,
        PointsFromDuels = Ev_Title06_FlowText01, PointsFromAllPlays = Ev_Title01_FlowText02;

    const string ItemPathStart = "Prefab/UI/Event/DialogContL_Reward_Item0";

    [Authored] CommonDialogTabButton m_pointTab = null!, m_rankingTab = null!;
    [Authored] SceneObject m_pointReward = null!, m_rankingReward = null!;
    [Authored] TurningMessage m_message = null!;
    [Authored] Label m_points = null!;

    int m_eventID;
    Tag m_tagName;
    MEventObject? m_event;
    int? m_spot;
    bool m_isStarted, m_isOuting;
    List<PointRow> m_pointRows = [];
    List<MEventRankingRewardObject> m_rankingRows = [];

    /// <summary>The points that each place asks for now.</summary>
    public RankingBorderInfoObject[] Body { get; set; } = [];

    public void Init(int eventID, Tag tagName)
    {
        m_eventID = eventID;
        m_tagName = tagName;
        m_event = SysMaster.GetEventObjectPassEventId(eventID);
        m_rankingRows = SysMaster.GetEventRankingRewardObjectList(eventID) ?? [];
        if (m_isStarted) return;
        m_isStarted = true;
        ScrollViewOf(m_pointReward)
            .OnStart(ItemPathStart + "1", itemNum: 0, tagName,
                (index, row) => row.Get<UIDialogRewardListItem01>()!
                    .Init(m_eventID, m_pointRows[index], PointsFor(m_pointRows[index]),
                        m_tagName), outsideCallBack: null);
        ScrollViewOf(m_rankingReward)
            .OnStart(ItemPathStart + "2", itemNum: 0, tagName,
                (index, row) => row.Get<UIDialogRewardListItem02>()!
                    .Init(m_rankingRows[index], GetBestPlace(index), Body, m_tagName), outsideCallBack: null);
        m_pointTab.SetDelegate(_ => Select(showsRanking: false));
        m_rankingTab.SetDelegate(_ => Select(showsRanking: true));
    }

    /// <summary>The best place for which a row gives rewards: the one after the last place of the row above.</summary>
    int GetBestPlace(int rowIndex) => rowIndex == 0 ? 1 : m_rankingRows[rowIndex - 1].max_event_ranking + 1;

    /// <param name="spot">Shows only the rewards of this spot of an outing.</param>
    public void Show(RewardTab tab, int? spot)
    {
        m_isOuting = IsEventType(Sys.EventType.Outing);
        m_spot = spot;
        // The last two are opened from the first page of an outing event.
        bool hasRanking = tab
            is RewardTab.Point or RewardTab.Ranking or RewardTab.PointOutingTop or RewardTab.RankingOutingTop;
        m_pointTab.SetActive(hasRanking);
        m_rankingTab.SetActive(hasRanking);
        m_pointRows = FindPointRows(spot);
        long ownPoints = spot is { } spotId ? SpotPoints(spotId) : SysUser.GetEventPoint(m_eventID);
        m_points.Text = $"{Ev_TotalPt.Text(PointsName)}: {SysString.CreateSeparatedString(ownPoints)}";
        m_pointTab.SetTabLabel(PointsTitle);
        ScrollViewOf(m_pointReward).OnFilter(m_pointRows.Count, returnsToTop: true);
        ScrollViewOf(m_rankingReward).OnFilter(m_rankingRows.Count, returnsToTop: true);
        Select(tab is RewardTab.Ranking or RewardTab.RankingOutingTop);
    }

    void Select(bool showsRanking)
    {
        m_pointTab.EnableTabColor(!showsRanking);
        m_rankingTab.EnableTabColor(showsRanking);
        m_pointReward.Active = !showsRanking;
        m_rankingReward.Active = showsRanking;
        ShowMessage(FindMessage(showsRanking));
    }

    /// <summary>Returns the text that explains the open list of rewards.</summary>
    Words FindMessage(bool showsRanking)
    {
        if (m_event is { } eventRow && SysMaster.HasEnded(eventRow))
            return showsRanking ? RankingIsOver : EventIsOver;
        if (showsRanking) return m_isOuting ? OutingRanking : UsualRanking;
        if (m_isOuting && m_spot != null) return PointsOfOneSpot;
        if (m_isOuting)
        {
            var lastSpot = SysUser.GetEventOutingSpotObject(m_eventID, (int)Sys.OutingSpot.Fourth);
            return lastSpot?.clear_flag == 1 ? AllSpotsCleared : PointsOfEachSpot;
        }
        if (IsEventType(Sys.EventType.Petit)) return PointsFromLessons;
        return IsEventType(Sys.EventType.Etude) ? PointsFromDuels : PointsFromAllPlays;
    }

    /// <summary>
    /// Returns the rewards with points of their own, and after them all further rounds that the player has begun.
    /// </summary>
    List<PointRow> FindPointRows(int? spot)
    {
        var rows = SysMaster.GetOutingEventPointRewardObjectList(m_eventID) ?? [];
        if (m_event is { } eventRow && Sys.IsRevivalEvent(eventRow.event_type)
            && SysMaster.GetEventRevivalObject(m_eventID) is { } encore)
            foreach (var oldReward in SysUser.GetOriginalEventRewardList(encore.original_event_id))
                foreach (var row in rows)
                    if (row.event_point_reward_id == oldReward.event_point_reward_id)
                        row.SetRevivalStringType(oldReward.string_show_type); // how the player came by it back then
        if (spot is { } onlySpot) rows.RemoveAll(row => row.spot_id != onlySpot);
        // A cleared spot of an outing has further rounds of rewards, which only its own list shows.
        bool isCleared = spot is { } clearedSpot
            && SysUser.GetEventOutingSpotObject(m_eventID, clearedSpot)?.clear_flag == 1;
        if (!m_isOuting || isCleared) AddRewardRounds(rows, spot ?? 0);
        foreach (var row in rows) row.SetSpotEnable(spot != null); // for a single spot, rows don't name it
        // What the player has received already comes last, the latest first.
        rows = [.. rows.Where(row => !IsReached(row)),
            .. rows.Where(IsReached).OrderByDescending(static row => row.spot_id)
                .ThenByDescending(static row => row.min_event_point)];
        // The row of the next round also says how many points are still missing.
        if (isCleared && rows.Count > 0 && !IsReached(rows[0])) rows[0].SetLoopRewardPtFrag(true);
        return rows;
    }

    void AddRewardRounds(List<PointRow> rows, int spot)
    {
        if (rows.MaxBy(static row => row.min_event_point) is not { } lastRow) return;
        var loopRewards = (SysMaster.GetEventPointLoopRewardObjectList(m_eventID) ?? [])
            .FindAll(row => row.spot_id == spot);
        int rowId = lastRow.event_point_reward_id;
        foreach (var (points, roundIndex) in LoopRewards.ListThroughCurrentRound(
            PointsFor(lastRow), lastRow.min_event_point,
            m_event?.loop_interval_point ?? 0, loopRewards.Count))
            rows.Add(new()
            {
                event_id = m_eventID, spot_id = spot, event_point_reward_id = ++rowId, min_event_point = points,
                reward = loopRewards[roundIndex].reward
            });
    }

    bool IsReached(PointRow row) => PointsFor(row) >= row.min_event_point;

    /// <summary>Returns the points that count for a row: on an outing those of the row's spot.</summary>
    long PointsFor(PointRow row) => m_isOuting ? SpotPoints(row.spot_id) : SysUser.GetEventPoint(m_eventID);

    long SpotPoints(int spot) => SysUser.GetEventOutingSpotObject(m_eventID, spot)?.event_point ?? 0;

    string PointsName => SysString.GetEventPointName(m_event?.event_point_name_id);
    string PointsTitle => SysString.GetEventPointTitle(m_event?.event_point_name_id);

    bool IsEventType(Sys.EventType type) => m_event?.event_type == (int)type;
    void ShowMessage(Words text) => m_message.SetAnimMassege(text.Text(PointsTitle, PointsName));
    static UIScrollViewCamera ScrollViewOf(SceneObject holder) => holder.FindFirst<UIScrollViewCamera>()!;
}
