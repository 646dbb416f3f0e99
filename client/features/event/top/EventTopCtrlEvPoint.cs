using Comm.Core.Api.GenericObjects.Master;
using Words = Quorel.Text.FixedStringAppStringEvent.ID;

namespace Quorel.Features.Event.Top;

/// <summary>The player's points. Seasons count things, with a picture.</summary>
public sealed class EventTopCtrlEvPoint : AutoHierarchy
{
    [Authored] Label m_labelTitle = null!, m_labelPoint = null!;
    [Authored] Picture m_imgEvItem = null!;

    public void Init(MEventObject row)
    {
        m_labelTitle.Text = SysString.GetEvent((Sys.EventType)row.event_type switch
        {
            Sys.EventType.Season or Sys.EventType.RevivalSeason => Words.Ev_TotalGetNum02,
            Sys.EventType.Etude => Words.Ev_TotalGachaPt,
            Sys.EventType.Petit => Words.Ev_GetRankExp,
            Sys.EventType.Camp => Words.Ev_TotalCampPt,
            Sys.EventType.Outing => Words.Ev_TotalOutingPt,
            _ => Words.Ev_TotalPt,
        }) ?? "";
        m_labelPoint.Text = SysString.CreateSeparatedStringOrhyphen(SysUser.GetEventPoint(row.event_id)) + SysString.GetEventUnitName(row.unit_name_id);
        m_imgEvItem.Object.Active = row.item_icon_id != null;
        if (row.item_icon_id is not { } icon) return;
        m_imgEvItem.Texture = AppResourceManager.Load<Texture>(SysPath.GetEventItem(icon), AppSceneEventTop.TagName);
        m_labelPoint.Object.Place = m_imgEvItem.Object.Place + new Vector3(m_imgEvItem.Width / 2 + 12, 0, 0);
    }
}
