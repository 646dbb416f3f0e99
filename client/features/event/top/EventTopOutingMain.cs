using Quorel.Features.Casting;
using Quorel.Features.Departures;
using RewardTab = Quorel.Features.Mission.UIDialogRewardListScrollMain.RewardTab;
using Words = Quorel.Text.FixedStringAppStringEvent.ID;

namespace Quorel.Features.Event.Top;

/// <summary>Four spots to go to, one after the other. While somebody can go out, the page leads straight to the cast; otherwise to the map, which stays after the end.</summary>
public sealed class EventTopOutingMain : EventTopMainBase
{
    const int OutingMapCount = 4;

    [Authored] CommonButton m_btnOuting = null!, m_btnOutingMapFree = null!;
    [Authored] Label m_labelOutingInfo = null!;

    protected override string?[] Title(bool open)
    {
        string name = Text(Words.Ev_Title09, SysString.GetCommon(m_mEvent.season_type switch
        {
            2 => FixedStringAppStringCmn.ID.Summer,
            3 => FixedStringAppStringCmn.ID.Autumn,
            4 => FixedStringAppStringCmn.ID.Winter,
            _ => FixedStringAppStringCmn.ID.Spring,
        }));
        return open ? [name, Text(Words.Ev_Title04_FlowText01, ProgramName), Text(Words.Ev_Title01_FlowText06), Text(Words.Ev_Title01_FlowText07)]
            : [name, Text(Words.Ev_Title03_FlowText01, ProgramName), Text(Words.Ev_Title03_FlowText02), Text(Words.Ev_Title03_FlowText03)];
    }

    protected override void Init(bool open)
    {
        m_btnOutingMapFree.SetDelegate(_ => OpenMap());
        if (!open) return;
        int program = m_mEvent.program_id ?? 0;
        if (SysUser.GetEventOutingProgramObject(program) is not { outing_limited_date: { } limit } outing)
        {
            ShowMap();
            return;
        }
        m_btnOuting.SetLabel(Text(Words.Ev_OutingActPrep));
        m_btnOuting.SetDelegate(_ => AppSceneEventTop.Instance!.OnEndScene(() => AppSceneDigest.Open(program, outing.outing_id, outing.spot_id ?? 0)));
        TimeLeft.Show(m_labelOutingInfo, SysRequest.StringToDate(limit), static left => Text(Words.Ev_InfoSet08, EventTopCtrlEvActing.MinutesAndSeconds(left)), ShowMap);
    }

    void ShowMap()
    {
        m_btnOuting.SetLabel(Text(Words.Ev_OutingMap));
        m_labelOutingInfo.Text = Text(Words.Ev_SpotsDone, EventTopCtrlNextReward.CurrentSpot(m_mEvent.event_id) ?? OutingMapCount, OutingMapCount);
        m_btnOuting.SetDelegate(_ => ActingUtil.RequestSelectProgram(m_mEvent.program_id ?? 0, _ => OpenMap()));
    }

    void OpenMap() => AppSceneEventTop.Leave(ScreenType.Acting_OutingMap, (AppSceneEventTop.EventIdKey, m_mEvent.event_id));

    protected override void ShowRewards() => EventTopDialogManager.Instance.InRewardListDialogWithRank(m_mEvent.event_id, RewardTab.PointOutingTop);
}
