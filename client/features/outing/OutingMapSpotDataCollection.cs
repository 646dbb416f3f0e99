namespace Quorel.Features.Outing;

/// <summary>All spots of an event, from the first.</summary>
public sealed class OutingMapSpotDataCollection(OutingMapEventData data, List<OutingMapSpotData> spots)
{
    public int Count => spots.Count;
    public OutingMapSpotData? GetSpotDataBy(int spot_id) => spots.Find(spot => (int)spot.OutingSpot == spot_id);

    /// <summary>The last spot that is open.</summary>
    public OutingMapSpotData? GetNewestSpotData() => spots.FindLast(static spot => spot.IsOpen);

    /// <summary>The spot that the player most likely came for.</summary>
    /// <param name="preferredSpotId">The spot that another screen named, or null.</param>
    public OutingMapSpotData GetDefaultSelectSpotData(int? preferredSpotId) =>
        GetSpotDataBy(preferredSpotId ?? 0)
            ?? (data.IsEventEnd ? spots[0] : null)
                ?? spots.Find(static spot => spot.IsAct)
                    ?? spots.Find(static spot => spot.Lesson is { } lesson
                        && Departures.ActingUtil.ContinueObject == (lesson.ProgramId, lesson.LessonId))
                        ?? (GetNewestSpotData() is { IsClear: false } newest ? newest : null)
                            ?? (OutingMapUtil.LoadSelectedSpot() is var saved
                                && OutingMapUtil.GetEventIdFrom(saved) == data.EventId
                                ? GetSpotDataBy(OutingMapUtil.GetSpotIdFrom(saved))
                                : null) ?? spots[0];
}
