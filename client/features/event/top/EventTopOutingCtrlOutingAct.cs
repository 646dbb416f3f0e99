using Comm.Core.Api.GenericObjects.User;

namespace Quorel.Features.Event.Top;

/// <summary>Somebody can go out, for as long as it says.</summary>
public sealed class EventTopOutingCtrlOutingAct : AutoHierarchy
{
    [Authored] EventTopOutingButtonOutingAct m_btnOutingAct = null!;
    [Authored] EventTopOutingLabelOutingAct m_popInfo = null!;

    /// <param name="ended">The time is up.</param>
    public void Init(int program, UProgramOutingObject outing, Action ended)
    {
        m_btnOutingAct.Init(program, outing.outing_id, outing.spot_id ?? 0);
        m_popInfo.SetActLimitTime(SysRequest.StringToDate(outing.outing_limited_date!), ended);
    }
}
