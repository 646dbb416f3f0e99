namespace Quorel.Features.Outing;

/// <summary>A spot, and what can be done there now.</summary>
public sealed record OutingMapSpotData(Sys.OutingSpot OutingSpot, OutingMapSpotData.SpotStatus status,
    OutingMapLessonData? Lesson, OutingMapActData? Outing)
{
    /// <summary>
    /// What the player has done at a spot. New: it can be opened. Unlessoned: it is open, but its lesson hasn't been
    /// done.
    /// </summary>
    public enum SpotStatus { Clear, New, Unlessoned, Open, Close }

    public bool IsOpen => status != SpotStatus.Close;

    /// <summary>Whether the spot is open, and the player has seen how it opened.</summary>
    public bool IsUnlocked => IsOpen && !IsNew;
    public bool IsOpenWithoutNew => IsUnlocked;
    public bool IsNew => status == SpotStatus.New;
    public bool IsClear => status == SpotStatus.Clear;
    public bool IsUnlessoned => status == SpotStatus.Unlessoned;

    /// <summary>Whether an outing can leave from this spot.</summary>
    public bool HasOuting => IsUnlocked && Outing is { CanStillStart: true };
    public bool IsAct => HasOuting;

    /// <summary>
    /// Creates the four spots of an event. A spot can be opened after a cleared outing at the spot before.
    /// </summary>
    public static OutingMapSpotDataCollection CreateCollection(OutingMapEventData outingData)
    {
        var userSpots = SysUser.GetEventOutingSpotList(outingData.EventId);
        var lessons = OutingMapLessonData.CreateList(outingData.ProgramId);
        var outing = new OutingMapActData(outingData);
        var spots = new List<OutingMapSpotData>();
        foreach (var spot in Enum.GetValues<Sys.OutingSpot>())
        {
            var lesson = lessons.Find(spotLesson => spotLesson.SpotId == (int)spot);
            var status = StatusOf(userSpots.Find(row => row.spot_id == (int)spot), lesson, spot == Sys.OutingSpot.First,
                outingData.IsEventEnd, spots.LastOrDefault());
            bool canStartHere = outingData.IsEventEnd || outing.StartSpot is null || outing.StartSpot == spot;
            spots.Add(new(spot, status, lesson, canStartHere ? outing : null));
        }
        return new(outingData, spots);
    }

    static SpotStatus StatusOf(Comm.Core.Api.GenericObjects.User.UEventOutingSpotObject? userSpot,
        OutingMapLessonData? lesson, bool isFirst, bool isEventOver, OutingMapSpotData? previousSpot)
    {
        if (isEventOver) return SpotStatus.Open;
        if (userSpot is { clear_flag: 1 }) return SpotStatus.Clear;
        if (isFirst) return SpotStatus.Open;
        if (userSpot is { open_flag: 1 })
            return lesson is { ClearCount: 0 } ? SpotStatus.Unlessoned : SpotStatus.Open;
        return previousSpot is { IsClear: true } ? SpotStatus.New : SpotStatus.Close;
    }
}
