using Comm.Core.Api.GenericObjects.Master;

namespace Quorel.Features.Event.Top;

/// <summary>The panel with an event's poster. Whatever has one has it here.</summary>
public sealed class EventTopNormalCtrlEvImg : CommonAnimatorObject
{
    [Authored] EventTopImgMainVisual m_imgMainVisual = null!;

    public void Init(MEventObject row) => m_imgMainVisual.Init(row.event_resource_no);
}
