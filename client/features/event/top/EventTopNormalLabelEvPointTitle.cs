/*
 * Chooses the title over the points by the kind of event. A season and its revival share one text,
 * kinds without a case of their own get Ev_TotalPt, and a missing text leaves the label empty.
 */
using Words = Quorel.Text.FixedStringAppStringEvent.ID;

namespace Quorel.Features.Event.Top;

/// <summary>Each kind of event has a word for its points.</summary>
public sealed class EventTopNormalLabelEvPointTitle : CommonLabelObject
{
    public void Init(Sys.EventType kind) => SetLabel(SysString.GetEvent(kind switch
    {
        Sys.EventType.Season or Sys.EventType.RevivalSeason => Words.Ev_TotalGetNum02,
        Sys.EventType.Etude => Words.Ev_TotalGachaPt,
        Sys.EventType.Petit => Words.Ev_GetRankExp,
        Sys.EventType.Camp => Words.Ev_TotalCampPt,
        Sys.EventType.Outing => Words.Ev_TotalOutingPt,
        _ => Words.Ev_TotalPt,
    }) ?? "");
}
