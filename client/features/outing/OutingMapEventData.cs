namespace Quorel.Features.Outing;

/// <summary>An outing event, as its map needs it.</summary>
public sealed class OutingMapEventData(MEventObject row)
{
    public int EventId => row.event_id;
    public int ProgramId => row.program_id ?? 0;

    /// <summary>The number of the map.</summary>
    public int OutingMapId => row.outing_map_id ?? 0;

    /// <summary>The season that gives the map its colours.</summary>
    public int SeasonId => row.season_type ?? 0;

    /// <summary>
    /// The end of the event. From then until <see cref="EndDate"/> the player can start an outing from any spot.
    /// </summary>
    public DateTime EventEndDate { get; } = SysRequest.StringToDate(row.event_ed_date!);

    /// <summary>When the event's page and its map close for good.</summary>
    public DateTime EndDate { get; } = SysRequest.StringToDate(row.ed_date!);

    /// <summary>Whether the event has ended. Decided once, so that it doesn't change during a visit.</summary>
    public bool IsEventEnd { get; } = SysMaster.HasEnded(row);
}
