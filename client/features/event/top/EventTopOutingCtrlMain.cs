using Comm.Core.Api.GenericObjects.Master;

namespace Quorel.Features.Event.Top;

/// <summary>While somebody can go out, the column leads straight to the cast; otherwise to the map.</summary>
public sealed class EventTopOutingCtrlMain : EventTopNormalCtrlMain
{
    [Authored] EventTopOutingCtrlOutingAct m_ctrlOutingAct = null!;
    [Authored] EventTopOutingCtrlOutingMap m_ctrlOutingMap = null!;
    [Authored] EventTopOutingButtonOutingMapFree m_btnOutingMapFree = null!;

    /// <summary>The spot that comes after the last finished one; null when all four are done.</summary>
    public static int? getCurrentRewardSpot(int event_id)
    {
        int done = SysUser.GetEventOutingSpotList(event_id).Where(static spot => spot.clear_flag == 1).Select(static spot =>
            spot.spot_id).DefaultIfEmpty(0).Max();
        return done >= (int)Sys.OutingSpot.Fourth ? null : done + 1;
    }

    public override void Init(MEventObject row, EventTopSubTutorial subTutorial)
    {
        base.Init(row, subTutorial);
        m_btnOutingMapFree.Init(row.event_id);
    }

    public override void Show(bool open)
    {
        base.Show(open);
        if (!open) return;
        int program = m_mEvent.program_id ?? 0;
        m_ctrlOutingMap.Init(program, m_mEvent.event_id);
        // One that goes anywhere begins on the map, at the spot that is chosen there.
        var outing = SysUser.GetEventOutingProgramObject(program) is { spot_id: not null } bound ? bound : null;
        Switch(outing != null);
        if (outing != null) m_ctrlOutingAct.Init(program, outing, () => Switch(false));

        void Switch(bool act)
        {
            m_ctrlOutingAct.SetActive(act);
            m_ctrlOutingMap.SetActive(!act);
        }
    }
}
