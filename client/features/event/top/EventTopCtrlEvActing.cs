using Comm.Core.Api.GenericObjects.Master;

namespace Quorel.Features.Event.Top;

/// <summary>While an extra show is open, the page leads straight there and counts the time that is left.</summary>
public class EventTopCtrlEvActing : AutoHierarchy
{
    [Authored] EventTopButtonEvActing m_btnEvActing = null!;
    [Authored] EventTopLabelEvActing m_popInfo = null!;

    public void Init(MEventObject row)
    {
        int program = row.program_id ?? 0;
        m_btnEvActing.Init(program);
        if (Open(program) is not var (id, limit))
        {
            Acting();
            return;
        }
        DateTime left = SysRequest.StringToDate(limit), end = SysRequest.StringToDate(row.event_ed_date!);
        m_btnEvActing.SetMoveToDigest(id);
        m_popInfo.SetLabelDigest(end < left ? end : left, Acting);
    }

    /// <summary>What waits on stage, and until when.</summary>
    protected virtual (int Id, string Limit)? Open(int program) =>
        SysUser.GetEventProgramObject(program) is { performance_limited_date: { } limit } show ? (show.performance_id, limit) : null;

    void Acting()
    {
        m_popInfo.SetLabelActing();
        m_btnEvActing.SetMoveToActing();
    }
}
