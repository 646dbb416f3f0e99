/*
 * Passes the event's id on to the label for the player's points.
 */
namespace Quorel.Features.Event.Top;

/// <summary>The player's points.</summary>
public sealed class EventTopCtrlEvPoint : AutoHierarchy
{
    [Authored] EventTopLabelEvPoint m_labelNum = null!;

    public void Init(int event_id) => m_labelNum.Init(event_id);
}
