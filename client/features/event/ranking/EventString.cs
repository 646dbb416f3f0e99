using Quorel.Features.Event.Top;

namespace Quorel.Features.Event.Ranking;

/// <summary>What a ranking says about its event.</summary>
/// <param name="eventRow">Null for an event that has left the calendar.</param>
public sealed class EventString(MEventObject? eventRow)
{
    bool IsOuting => eventRow?.event_type == (int)Sys.EventType.Outing;

    /// <summary>The name of the event's points, such as "scoops".</summary>
    public string GetUnitName(long count = 0) =>
        eventRow == null ? "" : EventTopCtrlNextReward.NameOfPoints(eventRow, count);

    /// <summary>The name of the event's points as the title of a column, such as "Scoops".</summary>
    public string GetUnitTitle() => SysString.GetEventPointTitle(eventRow?.event_point_name_id);

    // The three texts that run through the title bar, one after another.
    public string GetFlowText01() =>
        IsOuting ? Ev_Title02_FlowText02.Text() : Ev_Title02_FlowText01.Text(ProgramName);
    public string GetFlowText02() =>
        IsOuting ? Ev_Title01_FlowText08.Text(GetUnitTitle()) : Ev_Title05_FlowText02.Text(GetUnitName());
    public string GetFlowText03() => (Sys.EventType?)eventRow?.event_type switch
    {
        _ when eventRow != null && SysMaster.HasEnded(eventRow) => Ev_Title03_FlowText03.Text(),
        Sys.EventType.Outing => Ev_Title01_FlowText09.Text(),
        Sys.EventType.Season or Sys.EventType.Camp or Sys.EventType.Vote => Ev_Title05_FlowText03.Text(GetUnitName()),
        _ => Ev_Title02_FlowText03.Text(),
    };

    string ProgramName =>
        SysMaster.GetProgramObject(eventRow?.program_id ?? 0) is { } play
            ? SysString.GetD_Program(play.program_name_id) ?? ""
            : "";
}
