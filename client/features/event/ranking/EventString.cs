using Quorel.Features.Event.Top;

namespace Quorel.Features.Event.Ranking;

/// <summary>What a ranking says about its event.</summary>
/// <param name="data">Null for an event that has left the calendar.</param>
public sealed class EventString(MEventObject? data)
{
    bool IsOuting => data?.event_type == (int)Sys.EventType.Outing;

    /// <summary>The name of the event's points, such as "scoops".</summary>
    public string GetUnitName(long count = 0) => data == null ? "" : EventTopCtrlNextReward.NameOfPoints(data, count);

    /// <summary>The name of the event's points as the title of a column, such as "Scoops".</summary>
    public string GetUnitTitle() => SysString.GetEventPointTitle(data?.event_point_name_id);

    // The texts that pass by in the title bar.
    public string GetFlowText01() =>
        IsOuting ? Ev_Title02_FlowText02.Text() : Ev_Title02_FlowText01.Text(ProgramName);
    public string GetFlowText02() =>
        IsOuting ? Ev_Title01_FlowText08.Text(GetUnitTitle()) : Ev_Title05_FlowText02.Text(GetUnitName());
    public string GetFlowText03() => (Sys.EventType?)data?.event_type switch
    {
        _ when data != null && SysMaster.HasEnded(data) => Ev_Title03_FlowText03.Text(),
        Sys.EventType.Outing => Ev_Title01_FlowText09.Text(),
        Sys.EventType.Season or Sys.EventType.Camp or Sys.EventType.Vote => Ev_Title05_FlowText03.Text(GetUnitName()),
        _ => Ev_Title02_FlowText03.Text(),
    };

    string ProgramName =>
        SysMaster.GetProgramObject(data?.program_id ?? 0) is { } play
            ? SysString.GetD_Program(play.program_name_id) ?? ""
            : "";
}
