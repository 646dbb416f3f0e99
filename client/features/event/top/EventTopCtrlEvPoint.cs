using Comm.Core.Api.GenericObjects.Master;

namespace Quorel.Features.Event.Top;

/// <summary>The player's points. Many events count things, with a picture.</summary>
public sealed class EventTopCtrlEvPoint : AutoHierarchy
{
    const float Gap = 46;

    [Authored] EventTopNormalLabelEvPointTitle m_labelTitle = null!;
    [Authored] EventTopLabelEvPoint m_labelNum = null!;
    [Authored] EventTopSeasonImgEvItem m_imgEvItem = null!;

    public void Init(MEventObject row)
    {
        m_labelTitle.Init((Sys.EventType)row.event_type);
        m_labelNum.Init(row.event_id);
        m_imgEvItem.Init(row.item_icon_id);
        float left = m_labelTitle.Object.Place.X;
        m_labelNum.Object.Place = m_labelNum.Object.Place with { X = row.item_icon_id == null ? left : left + Gap };
    }
}
