/*
 * Looks up an event's spots by id or open state, and picks the one the map selects at first. That
 * choice tries its rules in order and stops at the first that yields a spot. The first entry is
 * the last resort, so the list must not be empty.
 */
namespace Quorel.Features.Outing;

/// <summary>All spots of an event, from the first.</summary>
public sealed class OutingMapSpotDataCollection(OutingMapEventData outingData, List<OutingMapSpotData> spots)
{
    public int Count => spots.Count;
    public OutingMapSpotData? GetSpotDataBy(int spot_id) => spots.Find(spot => (int)spot.OutingSpot == spot_id);

    public OutingMapSpotData? GetNewestSpotData() => spots.FindLast(static spot => spot.IsOpen);

    /// <summary>The spot that the player most likely came for.</summary>
    /// <param name="preferredSpotId">The spot that another screen named, or null.</param>
    public OutingMapSpotData GetDefaultSelectSpotData(int? preferredSpotId)
    {
        if (GetSpotDataBy(preferredSpotId ?? 0) is { } preferredSpot) return preferredSpot;
        if (outingData.IsEventEnd) return spots[0];
        if (spots.Find(static spot => spot.HasOuting) is { } outingSpot) return outingSpot;
        if (spots.Find(HasUnfinishedLesson) is { } lessonSpot) return lessonSpot;
        if (GetNewestSpotData() is { IsClear: false } newestSpot) return newestSpot;
        int savedSpot = OutingMapUtil.LoadSelectedSpot();
        // The saved number holds both event and spot: 1203 splits into event 12 and spot 3. A spot
        // saved during another event is ignored, since its id could also match one here.
        bool isOfThisEvent = OutingMapUtil.GetEventIdFrom(savedSpot) == outingData.EventId;
        return (isOfThisEvent ? GetSpotDataBy(OutingMapUtil.GetSpotIdFrom(savedSpot)) : null) ?? spots[0];
    }

    static bool HasUnfinishedLesson(OutingMapSpotData spot) =>
        spot.Lesson is { } lesson
            && Departures.ActingUtil.ContinueObject == (lesson.ProgramId, lesson.LessonId);
}
