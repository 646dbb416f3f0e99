using Words = Quorel.Text.FixedStringAppStringEvent.ID;

namespace Quorel.Features.Event.Top;

/// <summary>
/// Four spots to go to, one after the other. While somebody can go out, the page leads straight to the cast; otherwise to the map, which stays after
/// the end.
/// </summary>
public sealed class EventTopOutingMain : EventTopMainBase
{
    [Authored] EventTopOutingCtrlOutingAct m_ctrlOuting = null!;
    [Authored] EventTopOutingButtonOutingMapFree m_btnOutingMapFree = null!;

    protected override string?[] Title(bool open)
    {
        string name = Text(Words.Ev_Title09, SysString.GetCommon(m_mEvent.season_type switch
        {
            2 => FixedStringAppStringCmn.ID.Summer,
            3 => FixedStringAppStringCmn.ID.Autumn,
            4 => FixedStringAppStringCmn.ID.Winter,
            _ => FixedStringAppStringCmn.ID.Spring,
        }));
        return open ? [name, Text(Words.Ev_Title04_FlowText01, ProgramName), Text(Words.Ev_Title01_FlowText06), Text(Words.Ev_Title01_FlowText07)]
            : [name, Text(Words.Ev_Title03_FlowText01, ProgramName), Text(Words.Ev_Title03_FlowText02), Text(Words.Ev_Title03_FlowText03)];
    }

    protected override void Init(bool open)
    {
        m_btnOutingMapFree.Init(m_mEvent.event_id);
        if (open) m_ctrlOuting.Init(m_mEvent);
    }
}
