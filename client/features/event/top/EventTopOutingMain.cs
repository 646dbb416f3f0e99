/*
 * Supplies the heading texts for the page of an outing event, with one set while it is open and
 * another once it isn't.
 */
using Words = Quorel.Text.FixedStringAppStringEvent.ID;

namespace Quorel.Features.Event.Top;

/// <summary>Four spots to go to, one after the other. They stay after the end.</summary>
public sealed class EventTopOutingMain : EventTopMainBase
{
    protected override string?[] Title(bool open)
    {
        // A season_type other than 2, 3 or 4 falls to the last arm, so 1 and unknown values both
        // read as spring.
        string name = Words.Ev_Title09.Text(SysString.GetCommon(m_mEvent.season_type switch
        {
            2 => Common.Summer,
            3 => Common.Autumn,
            4 => Common.Winter,
            _ => Common.Spring,
        }));
        return open ? [name, Words.Ev_Title04_FlowText01.Text(ProgramName), Words.Ev_Title01_FlowText06.Text(), Words.Ev_Title01_FlowText07.Text()]
            : [name, Words.Ev_Title03_FlowText01.Text(ProgramName), Words.Ev_Title03_FlowText02.Text(), Words.Ev_Title03_FlowText03.Text()];
    }
}
