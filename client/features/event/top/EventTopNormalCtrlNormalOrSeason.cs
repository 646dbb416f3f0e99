/*
 * Sets the title and shows one of two displays for the player's points: the one with a picture if
 * the row has an icon id, otherwise the plain one.
 */
using Comm.Core.Api.GenericObjects.Master;

namespace Quorel.Features.Event.Top;

/// <summary>Some events only have points, others count things that have a picture.</summary>
public sealed class EventTopNormalCtrlNormalOrSeason : AutoHierarchy
{
    [Authored] EventTopNormalLabelEvPointTitle m_labelTitle = null!;
    [Authored] EventTopCtrlEvPoint m_ctrlEventPoint = null!;
    [Authored] EventTopSeasonCtrlEvPoint m_ctrlEventItem = null!;

    public void Init(MEventObject row)
    {
        m_labelTitle.Init((Sys.EventType)row.event_type);
        // Both displays are switched on every call, so a row of the other sort never leaves the
        // two visible together. Only the visible one is filled.
        m_ctrlEventPoint.SetActive(row.item_icon_id == null);
        m_ctrlEventItem.SetActive(row.item_icon_id != null);
        if (row.item_icon_id is { } icon) m_ctrlEventItem.Init(row.event_id, row.unit_name_id, icon);
        else m_ctrlEventPoint.Init(row.event_id);
    }
}
