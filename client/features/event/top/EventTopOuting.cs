using Quorel.Features.Casting;
using Quorel.Features.Departures;

namespace Quorel.Features.Event.Top;

/// <summary>
/// The column of the page of an outing event. While an outing is open, it leads straight to the cast, otherwise to the
/// map.
/// </summary>
public sealed class EventTopOutingCtrlMain : EventTopNormalCtrlMain
{
    [Authored] EventTopOutingCtrlOutingAct m_ctrlOutingAct = null!;
    [Authored] EventTopOutingCtrlOutingMap m_ctrlOutingMap = null!;
    [Authored] EventTopOutingButtonOutingMapFree m_btnOutingMapFree = null!;

    /// <summary>The spot that comes after the last finished one; null when all four are done.</summary>
    public static int? getCurrentRewardSpot(int event_id)
    {
        int lastDoneSpot = SysUser.GetEventOutingSpotList(event_id).Where(static spot => spot.clear_flag == 1)
            .Select(static spot => spot.spot_id).DefaultIfEmpty(0).Max();
        return lastDoneSpot >= (int)Sys.OutingSpot.Fourth ? null : lastDoneSpot + 1;
    }

    public override void Init(MEventObject row, EventTopSubTutorial subTutorial)
    {
        base.Init(row, subTutorial);
        m_btnOutingMapFree.Init(row.event_id);
    }

    public override void Show(bool isOpen)
    {
        base.Show(isOpen);
        if (!isOpen) return;
        int program = m_mEvent.program_id ?? 0;
        m_ctrlOutingMap.Init(program, m_mEvent.event_id);
        // An outing without a spot of its own begins on the map, where the player chooses the spot.
        var outing = SysUser.GetEventOutingProgramObject(program);
        if (outing?.spot_id == null) outing = null;
        ShowOutingButton(outing != null);
        if (outing != null) m_ctrlOutingAct.Init(program, outing, () => ShowOutingButton(isOutingOpen: false));

        void ShowOutingButton(bool isOutingOpen)
        {
            m_ctrlOutingAct.SetActive(isOutingOpen);
            m_ctrlOutingMap.SetActive(!isOutingOpen);
        }
    }
}

/// <summary>The page of an outing event: four spots that open one after another and stay after the end.</summary>
public sealed class EventTopOutingMain : EventTopMainBase
{
    protected override string?[] GetTitle(bool isOpen)
    {
        string eventName = Ev_Title09.Text(SysString.GetCommon((Sys.SeasonType?)m_mEvent.season_type switch
        {
            Sys.SeasonType.Summer => Common.Summer,
            Sys.SeasonType.Autumn => Common.Autumn,
            Sys.SeasonType.Winter => Common.Winter,
            _ => Common.Spring,
        }));
        return isOpen
            ? [eventName, Ev_Title04_FlowText01.Text(ProgramName),
                Ev_Title01_FlowText06.Text(), Ev_Title01_FlowText07.Text()]
            : [eventName, Ev_Title03_FlowText01.Text(ProgramName),
                Ev_Title03_FlowText02.Text(), Ev_Title03_FlowText03.Text()];
    }
}

/// <summary>
/// The next reward of an outing event. Each spot has its own points and rewards, which the player can still earn when
/// the spot is finished.
/// </summary>
public sealed class EventTopOutingCtrlHasNextReward : EventTopCtrlNextReward
{
    [Authored] EventTopOutingImgNextRewardPointTitle m_imgTitle = null!;

    /// <summary>
    /// The spot with the next reward: the player's current one or, when that has nothing left, the one with the nearest
    /// reward. Null when the player has all rewards.
    /// </summary>
    public static int? getNextRewardSpot(int event_id)
    {
        int? currentSpot = EventTopOutingCtrlMain.getCurrentRewardSpot(event_id);
        return (SysMaster.GetEventPointRewardObjectList(event_id) ?? []).Where(static row => GetMissingPoints(row) > 0)
            .OrderBy(row => row.spot_id != currentSpot).ThenBy(GetMissingPoints).FirstOrDefault()?.spot_id;

        static long GetMissingPoints(MEventPointRewardObject row) =>
            row.min_event_point - PointsAt(row.event_id, row.spot_id);
    }

    public static long PointsAt(int event_id, int spot) =>
        SysUser.GetEventOutingSpotObject(event_id, spot)?.event_point ?? 0;

    public override void Init(MEventObject row)
    {
        var rewardRows = RewardsOf(row);
        int? nextSpot = getNextRewardSpot(row.event_id);
        m_imgTitle.SetActive(nextSpot != null);
        if (nextSpot is not { } spot)
        {
            Show(row, rewardRows, long.MaxValue, Ev_NextReward.Text());
            return;
        }
        m_imgTitle.Init(row.program_id ?? 0, spot);
        Show(row, rewardRows.FindAll(one => one.spot_id == spot), PointsAt(row.event_id, spot),
            Ev_NextReward2.Text(spot));
    }

    /// <summary>Empty, because only the rewards of the last spot repeat, as the list of rewards tells.</summary>
    protected override string GetDoneText(MEventObject row) => "";
}

/// <summary>The button for an outing that is open now, with the time that is left.</summary>
public sealed class EventTopOutingCtrlOutingAct : AutoHierarchy
{
    [Authored] EventTopOutingButtonOutingAct m_btnOutingAct = null!;
    [Authored] EventTopOutingLabelOutingAct m_popInfo = null!;

    public void Init(int program, UProgramOutingObject outing, Action onEnded)
    {
        m_btnOutingAct.Init(program, outing.outing_id, outing.spot_id ?? 0);
        m_popInfo.SetActLimitTime(SysRequest.StringToDate(outing.outing_limited_date!), onEnded);
    }
}

/// <summary>The button that leads to the map, with the number of the spot that the player has reached.</summary>
public sealed class EventTopOutingCtrlOutingMap : AutoHierarchy
{
    const int OutingMapCount = 4;

    [Authored] EventTopOutingButtonOutingMap m_btnOutingMap = null!;
    [Authored] Label m_popInfo = null!;

    public void Init(int program, int event_id)
    {
        m_btnOutingMap.Init(program, event_id);
        m_popInfo.Text = Ev_SpotsDone.Text(
            EventTopOutingCtrlMain.getCurrentRewardSpot(event_id) ?? OutingMapCount, OutingMapCount);
    }
}

/// <summary>A button about the next reward of an outing event, which belongs to one of the spots.</summary>
public sealed class EventTopOutingButtonNextReward : EventTopButtonNextReward
{
    protected override void showNextReward(MEventObject row, long points, ItemEventInfoObject item) =>
        Dialogs.InNextRewardDialogOuting(points, row.event_id,
            EventTopOutingCtrlHasNextReward.getNextRewardSpot(row.event_id) ?? 1, item);
    protected override void showAllRewardGot(MEventObject row, int pointsForLastReward, int pointsPerFurtherReward) =>
        Dialogs.InAllRewardGotDialogOuting();
}

/// <summary>A button that leads to the page on which the player casts an outing.</summary>
public sealed class EventTopOutingButtonOutingAct : CommonButton
{
    public void Init(int program, int outing_id, int spot_id) =>
        SetDelegate(_ => AppSceneEventTop.Instance!.OnEndScene(() => AppSceneDigest.Open(program, outing_id, spot_id)));
}

/// <summary>A button that leads to the outing map while the event runs.</summary>
public sealed class EventTopOutingButtonOutingMap : CommonButton
{
    public void Init(int program, int event_id) =>
        SetDelegate(_ => AppSceneEventTop.PlayIfOpen(() => ActingUtil.RequestSelectProgram(program,
            _ => AppSceneEventTop.Leave(ScreenType.Acting_OutingMap, (AppSceneEventTop.EventIdKey, event_id)))));
}

/// <summary>A button that leads to the outing map after the event's end, when the spots stay open.</summary>
public sealed class EventTopOutingButtonOutingMapFree() : EventTopButtonWay(ScreenType.Acting_OutingMap);

/// <summary>A button that opens the list of all rewards of an outing event, spot after spot.</summary>
public sealed class EventTopOutingButtonRewardList : EventTopButtonRewardList
{
    protected override void showRewardList(EventTopDialogManager dialogs, int event_id) =>
        dialogs.InRewardListDialogWithRank(event_id, RewardTab.PointOutingTop);
}

/// <summary>
/// Tells which episode opens next. The episodes are among the rewards of one spot, so only that spot's points count.
/// </summary>
public sealed class EventTopOutingLabelEvStory : EventTopLabelEvStory
{
    protected override long PointsOf(MEventObject row) =>
        EventTopOutingCtrlHasNextReward.PointsAt(row.event_id, FindStorySpot(row));

    protected override string GetMissingText(MEventObject row, string episode, string points) =>
        Ev_BadgeSpot.Text(episode, points, FindStorySpot(row));

    static int FindStorySpot(MEventObject row) =>
        SysMaster.GetEventPointRewardObjectList(row.event_id)?.Find(static rewardRow =>
            rewardRow.reward?.item_event_info is [{ type: (int)Sys.ItemType.EventStory }, ..])?.spot_id
            ?? (int)Sys.OutingSpot.First;
}

public sealed class EventTopOutingLabelOutingAct : CommonLabelObject
{
    public void SetActLimitTime(DateTime limit, Action onEnded) =>
        TimeLeft.Show(m_label!, limit,
            static timeLeft => Ev_InfoSet08.Text(EventTopLabelEvActing.FormatTimeLeft(timeLeft)), onEnded);
}

/// <summary>The sign of the troupe that waits at a spot.</summary>
public sealed class EventTopOutingImgNextRewardPointTitle : CommonSpriteObject
{
    public void Init(int program_id, int spot) =>
        SetSpriteInt(SysMaster.GetProgramLessonSpotObjectBySpotId(program_id, spot)?.tmp_team_type
            ?? (int)Sys.TeamType.Others);
}
