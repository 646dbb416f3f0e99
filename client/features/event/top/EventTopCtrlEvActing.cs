using Comm.Core.Api.GenericObjects.Master;

namespace Quorel.Features.Event.Top;

/// <summary>While an extra show or a duel is open, the page leads straight there and counts the time that is left.</summary>
public sealed class EventTopCtrlEvActing : AutoHierarchy
{
    [Authored] EventTopButtonEvActing m_btnEvActing = null!;
    [Authored] EventTopLabelEvActing m_popInfo = null!;

    public void Init(MEventObject row)
    {
        int program = row.program_id ?? 0;
        bool duel = row.event_type == (int)Sys.EventType.Etude;
        var show = duel ? null : SysUser.GetEventProgramObject(program);
        var etude = duel ? SysUser.GetEventEtudeProgramObject(program) : null;
        m_btnEvActing.Init(program);
        if ((show?.performance_limited_date ?? etude?.etude_limited_date) is not { } limit)
        {
            Acting();
            return;
        }
        DateTime left = SysRequest.StringToDate(limit), end = SysRequest.StringToDate(row.event_ed_date!);
        m_btnEvActing.SetMoveToDigest(show?.performance_id ?? etude!.etude_id, duel);
        m_popInfo.SetLabelDigest(end < left ? end : left, duel, Acting);
    }

    void Acting()
    {
        m_popInfo.SetLabelActing();
        m_btnEvActing.SetMoveToActing();
    }
}
