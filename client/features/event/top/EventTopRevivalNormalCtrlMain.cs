/*
 * Adds to the base column a button for choosing another encore, and a cleared state beside open
 * and closed.
 */
using Comm.Core.Api.GenericObjects.Master;

namespace Quorel.Features.Event.Top;

/// <summary>An encore that has been played to its end makes room for the next.</summary>
public sealed class EventTopRevivalNormalCtrlMain : EventTopNormalCtrlMain
{
    [Authored] EventTopRevivalButtonEvSelect m_btnEvSelect = null!;

    /// <summary>
    /// The clear flag belongs to the one selected encore, so no selection, or another event's id,
    /// gives false.
    /// </summary>
    public static bool IsCleared(int event_id) => SysUser.Instance.u_event_revival_select is { clear_flag: 1 } chosen && chosen.event_id == event_id;

    public override void Init(MEventObject row, EventTopSubTutorial subTutorial)
    {
        base.Init(row, subTutorial);
        m_btnEvSelect.Init(row.event_id);
    }

    /// <summary>
    /// The parts must be an EventTopCtrlOpenOrCloseOrClear, or this cast throws.
    /// </summary>
    protected override void ShowParts(EventTopCtrlOpenOrClose parts, bool open) =>
        ((EventTopCtrlOpenOrCloseOrClear)parts).Init(open, IsCleared(m_mEvent.event_id));
}
