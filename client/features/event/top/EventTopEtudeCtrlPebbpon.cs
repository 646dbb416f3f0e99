/*
 * Hands one event_id to the points label, the capsule information and the button, so that all
 * three refer to the same event.
 */
namespace Quorel.Features.Event.Top;

/// <summary>The way to the Pebble Machine.</summary>
public sealed class EventTopEtudeCtrlPebbpon : AutoHierarchy
{
    [Authored] EventTopLabelRemainingEvPoint m_labelPoint = null!;
    [Authored] EventTopEtudeLabelPebbponInfo m_labelInfo = null!;
    [Authored] EventTopEtudeButtonPebbpon m_btn = null!;

    public void Init(int event_id)
    {
        m_labelPoint.Init(event_id);
        m_labelInfo.Init(event_id);
        m_btn.Init(event_id);
    }
}
