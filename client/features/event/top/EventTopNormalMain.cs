using Words = Quorel.Text.FixedStringAppStringEvent.ID;

namespace Quorel.Features.Event.Top;

/// <summary>An event that counts points, or finds for those of the seasons.</summary>
public sealed class EventTopNormalMain : EventTopMainBase
{
    protected override string?[] Title(bool open)
    {
        bool season = m_mEvent.event_type == (int)Sys.EventType.Season;
        string? name = Text(season ? Words.Ev_Title03 : Words.Ev_Title01);
        if (!open) return [name, Text(Words.Ev_Title03_FlowText01, ProgramName), Text(Words.Ev_Title03_FlowText02), Text(Words.Ev_Title03_FlowText03)];
        return season ? [name, Text(Words.Ev_Title04_FlowText01, ProgramName), Text(Words.Ev_Title04_FlowText02, PointName), Text(Words.Ev_Title04_FlowText03)]
            : [name, Text(Words.Ev_Title01_FlowText01, ProgramName), Text(Words.Ev_Title01_FlowText02), Text(Words.Ev_Title01_FlowText03)];
    }
}
