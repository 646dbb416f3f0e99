/*
 * Extends the normal event column with one more part, which gets the row's event_id after the base
 * has been set up.
 */
using Comm.Core.Api.GenericObjects.Master;

namespace Quorel.Features.Event.Top;

/// <summary>Also has the way to the Pebble Machine.</summary>
public sealed class EventTopEtudeCtrlMain : EventTopNormalCtrlMain
{
    [Authored] EventTopEtudeCtrlPebbpon m_btnGacha = null!;

    public override void Init(MEventObject row, EventTopSubTutorial subTutorial)
    {
        base.Init(row, subTutorial);
        m_btnGacha.Init(row.event_id);
    }
}
