/*
 * Supplies four title lines whether the event is open or closed; both begin with Ev_Title03 and
 * name the program, but only the open title also names the points.
 */
using Words = Quorel.Text.FixedStringAppStringEvent.ID;

namespace Quorel.Features.Event.Top;

/// <summary>An event of a season, in which something is found.</summary>
public sealed class EventTopSeasonMain : EventTopMainBase
{
    protected override string?[] Title(bool open) => open
        ? [Words.Ev_Title03.Text(), Words.Ev_Title04_FlowText01.Text(ProgramName), Words.Ev_Title04_FlowText02.Text(PointName),
            Words.Ev_Title04_FlowText03.Text()]
        : [Words.Ev_Title03.Text(), Words.Ev_Title03_FlowText01.Text(ProgramName), Words.Ev_Title03_FlowText02.Text(), Words.Ev_Title03_FlowText03.Text()];
}
