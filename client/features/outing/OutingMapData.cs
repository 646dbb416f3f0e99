using Comm.Core.Api.GenericObjects.Master;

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
    public bool IsEventEnd => row.event_ed_flag == 1 || AppUser.Date >= EventEndDate;
}

/// <summary>The outing that can be gone on now; there is one at a time.</summary>
public sealed class OutingMapActData
{
    public OutingMapActData(OutingMapEventData data)
    {
        if (SysUser.GetProgramOutingObject(data.ProgramId, data.IsEventEnd) is not { } own) return;
        (ProgramId, OutingId, OccuredSpot) = (own.program_id, own.outing_id, (Sys.OutingSpot?)own.spot_id);
        var outing = SysMaster.GetProgramOutingObject(ProgramId, OutingId);
        (OutingType, NameId) = ((Sys.OutingType)(outing?.outing_type ?? 0), outing?.outing_name_id ?? 0);
        LimitDate = data.IsEventEnd ? data.EndDate : data.EventEndDate;
        if (!data.IsEventEnd && SysRequest.StringToDate(own.outing_limited_date!) is var limit && limit < LimitDate) LimitDate = limit;
    }

    public int ProgramId { get; }
    public int OutingId { get; }
    public int NameId { get; }
    public Sys.OutingType OutingType { get; }
    public DateTime LimitDate { get; }

    /// <summary>Where it waits; null when it goes anywhere.</summary>
    public Sys.OutingSpot? OccuredSpot { get; }
    public bool IsOccured => LimitDate > AppUser.Date;
}

/// <summary>The lesson of a spot.</summary>
public sealed record OutingMapLessonData(int ProgramId, int LessonId, int SpotId, uint ClearCount)
{
    public static List<OutingMapLessonData> CreateList(int program_id) => [.. SysMaster.GetProgramLessonSpotObjectList(program_id).Select(static row =>
        new OutingMapLessonData(row.program_id, row.lesson_id, row.spot_id, (uint)(SysUser.GetProgramLessonObject(row.program_id, row.lesson_id)?.clear_count ?? 0)))];
}

/// <summary>A spot, and what can be done there now.</summary>
public sealed record OutingMapSpotData(Sys.OutingSpot OutingSpot, OutingMapSpotData.SpotStatus status, OutingMapLessonData? Lesson, OutingMapActData? Act)
{
    /// <summary>A new one waits to be opened; at an unlessoned one nobody has rehearsed yet.</summary>
    public enum SpotStatus { Clear, New, Unlessoned, Open, Close }

    public bool IsOpen => status != SpotStatus.Close;
    public bool IsOpenWithoutNew => IsOpen && !IsNew;
    public bool IsNew => status == SpotStatus.New;
    public bool IsClear => status == SpotStatus.Clear;
    public bool IsUnlessoned => status == SpotStatus.Unlessoned;

    /// <summary>An outing leaves from here.</summary>
    public bool IsAct => IsOpenWithoutNew && Act is { IsOccured: true };

    /// <summary>The four spots of an event. Each opens when there was a good outing at the one before.</summary>
    public static OutingMapSpotDataCollection CreateCollection(OutingMapEventData data)
    {
        var (own, lessons, act) = (SysUser.GetEventOutingSpotList(data.EventId), OutingMapLessonData.CreateList(data.ProgramId), new OutingMapActData(data));
        var spots = new List<OutingMapSpotData>();
        foreach (var spot in Enum.GetValues<Sys.OutingSpot>())
        {
            var lesson = lessons.Find(one => one.SpotId == (int)spot);
            var status = StatusOf(own.Find(row => row.spot_id == (int)spot), lesson, spot == Sys.OutingSpot.First, data.IsEventEnd, spots.LastOrDefault());
            spots.Add(new(spot, status, lesson, data.IsEventEnd || act.OccuredSpot is null || act.OccuredSpot == spot ? act : null));
        }
        return new(data, spots);
    }

    static SpotStatus StatusOf(Comm.Core.Api.GenericObjects.User.UEventOutingSpotObject? own, OutingMapLessonData? lesson, bool first, bool over, OutingMapSpotData? before) =>
        over ? SpotStatus.Open
        : own is { clear_flag: 1 } ? SpotStatus.Clear
        : first ? SpotStatus.Open
        : own is { open_flag: 1 } ? lesson is { ClearCount: 0 } ? SpotStatus.Unlessoned : SpotStatus.Open
        : before is { IsClear: true } ? SpotStatus.New : SpotStatus.Close;
}

public sealed class OutingMapSpotDataCollection(OutingMapEventData data, List<OutingMapSpotData> spots)
{
    public int Count => spots.Count;
    public OutingMapSpotData? GetSpotDataBy(int spot_id) => spots.Find(spot => (int)spot.OutingSpot == spot_id);

    /// <summary>The last one that is open.</summary>
    public OutingMapSpotData? GetNewestSpotData() => spots.FindLast(static spot => spot.IsOpen);

    /// <summary>What the player most likely came for.</summary>
    /// <param name="asked">The spot that another screen names.</param>
    public OutingMapSpotData GetDefaultSelectSpotData(int? asked) =>
        GetSpotDataBy(asked ?? 0)
        ?? (data.IsEventEnd ? spots[0] : null)
        ?? spots.Find(static spot => spot.IsAct)
        ?? spots.Find(static spot => spot.Lesson is { } lesson && Departures.ActingUtil.ContinueObject == (lesson.ProgramId, lesson.LessonId))
        ?? (GetNewestSpotData() is { IsClear: false } newest ? newest : null)
        ?? (OutingMapUtil.LoadSelectedSpot() is var saved && OutingMapUtil.GetEventIdFrom(saved) == data.EventId ? GetSpotDataBy(OutingMapUtil.GetSpotIdFrom(saved)) : null)
        ?? spots[0];
}
