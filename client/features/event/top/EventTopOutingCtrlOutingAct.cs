using Comm.Core.Api.GenericObjects.Master;
using Words = Quorel.Text.FixedStringAppStringEvent.ID;

namespace Quorel.Features.Event.Top;

/// <summary>While somebody can go out, the time that is left; otherwise how many of the places are done.</summary>
public sealed class EventTopOutingCtrlOutingAct : AutoHierarchy
{
    const int OutingMapCount = 4;

    [Authored] EventTopOutingButtonOutingAct m_btnOuting = null!;
    [Authored] Label m_labelOutingInfo = null!;

    public void Init(MEventObject row)
    {
        int program = row.program_id ?? 0;
        if (SysUser.GetEventOutingProgramObject(program) is not { outing_limited_date: { } limit } outing)
        {
            ShowMap();
            return;
        }
        m_btnOuting.SetLabel(Text(Words.Ev_OutingActPrep));
        m_btnOuting.SetMoveToOutingAct(program, outing.outing_id, outing.spot_id ?? 0);
        TimeLeft.Show(m_labelOutingInfo, SysRequest.StringToDate(limit), static left =>
            Text(Words.Ev_InfoSet08, EventTopLabelEvActing.MinutesAndSeconds(left)), ShowMap);

        void ShowMap()
        {
            m_btnOuting.SetLabel(Text(Words.Ev_OutingMap));
            m_labelOutingInfo.Text = Text(Words.Ev_SpotsDone, EventTopCtrlNextReward.CurrentSpot(row.event_id) ?? OutingMapCount, OutingMapCount);
            m_btnOuting.SetMoveToOutingMap(program, row.event_id);
        }
    }

    static string Text(Words text, params object?[] args) => string.Format(SysString.GetEvent(text) ?? "", args);
}
