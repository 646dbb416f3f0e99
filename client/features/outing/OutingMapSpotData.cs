namespace Quorel.Features.Outing;

/// <summary>A spot, and what can be done there now.</summary>
public sealed record OutingMapSpotData(Sys.OutingSpot OutingSpot, OutingMapSpotData.SpotStatus status,
    OutingMapLessonData? Lesson, OutingMapActData? Act)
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
        var (own, lessons, act) = (SysUser.GetEventOutingSpotList(data.EventId),
            OutingMapLessonData.CreateList(data.ProgramId), new OutingMapActData(data));
        var spots = new List<OutingMapSpotData>();
        foreach (var spot in Enum.GetValues<Sys.OutingSpot>())
        {
            var lesson = lessons.Find(one => one.SpotId == (int)spot);
            var status = StatusOf(own.Find(row => row.spot_id == (int)spot), lesson, spot == Sys.OutingSpot.First,
                data.IsEventEnd, spots.LastOrDefault());
            spots.Add(new(spot, status, lesson,
                data.IsEventEnd || act.OccuredSpot is null || act.OccuredSpot == spot ? act : null));
        }
        return new(data, spots);
    }

    static SpotStatus StatusOf(Comm.Core.Api.GenericObjects.User.UEventOutingSpotObject? own,
        OutingMapLessonData? lesson, bool first, bool over, OutingMapSpotData? before) =>
            over
                ? SpotStatus.Open
                : own is { clear_flag: 1 } ? SpotStatus.Clear
                : first ? SpotStatus.Open
                : own is { open_flag: 1 } ? lesson is { ClearCount: 0 } ? SpotStatus.Unlessoned : SpotStatus.Open
                : before is { IsClear: true } ? SpotStatus.New
                : SpotStatus.Close;
}
