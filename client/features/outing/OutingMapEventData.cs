namespace Quorel.Features.Outing;

/// <summary>An outing event, as its map needs it.</summary>
public sealed class OutingMapEventData(MEventObject row)
{
    public int EventId => row.event_id;
    public int ProgramId => row.program_id ?? 0;

    /// <summary>Which map, and in which colours.</summary>
    public int OutingMapId => row.outing_map_id ?? 0;
    public int SeasonId => row.season_type ?? 0;

    /// <summary>The end of the event, and of its page: in between everybody goes out as they like.</summary>
    public DateTime EventEndDate { get; } = SysRequest.StringToDate(row.event_ed_date!);
    public DateTime EndDate { get; } = SysRequest.StringToDate(row.ed_date!);

    /// <summary>Taken once: a visit ends as it began.</summary>
    public bool IsEventEnd { get; } = SysMaster.HasEnded(row);
}
