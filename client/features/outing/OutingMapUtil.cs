namespace Quorel.Features.Outing;

/// <summary>What the map of outings remembers, and how it speaks of spots.</summary>
public static class OutingMapUtil
{
    const string KeySelctedOutingSpot = "OutingMap_SelectedOutingSpot",
        KeyAccessedOutingEvent = "OutingMap_AccessedOutingEvent";
    const int EventIdShift = 100, DefaultEventSpotID = 0, DefaultEventID = 0;

    /// <summary>An event and its spot as one number, for the way back.</summary>
    public static int GetEventSpotID(int event_id, int spot_id) => event_id * EventIdShift + spot_id;
    public static int GetEventIdFrom(int eventSpotId) => eventSpotId / EventIdShift;
    public static int GetSpotIdFrom(int eventSpotId) => eventSpotId % EventIdShift;

    /// <summary>The spot of the lesson that was begun last.</summary>
    public static void SaveSelectedSpot(int event_id, int spot_id) =>
        Save(KeySelctedOutingSpot, GetEventSpotID(event_id, spot_id));
    public static int LoadSelectedSpot() => AppSaveDataManager.GetInt(KeySelctedOutingSpot, DefaultEventSpotID);

    /// <summary>The last event whose map was explained.</summary>
    public static void SaveAccessedEvent(int event_id) => Save(KeyAccessedOutingEvent, event_id);
    public static int LoadAccessedEvent() => AppSaveDataManager.GetInt(KeyAccessedOutingEvent, DefaultEventID);

    /// <summary>"Kite Hill", and what everybody does there. The texts of events must be there.</summary>
    public static string NameOf(int map_id, int spot_id) => TextOf(Ev_SpotName011, map_id, spot_id);
    public static string WayOf(int map_id, int spot_id) => TextOf(Ev_SpotWay011, map_id, spot_id);

    /// <param name="first">That of the first map's first spot; each map has ten.</param>
    static string TextOf(FixedStringAppStringEvent.ID first, int map_id, int spot_id) =>
        (first + (map_id - 1) * 10 + spot_id - 1).Text();

    /// <summary>The same for whoever knows only the event's board.</summary>
    public static string NameIn(int program_id, int spot_id) =>
        NameOf(SysMaster.GetEventObject(program_id)?.outing_map_id ?? 0, spot_id);

    /// <summary>"Normal"; nothing for an outing that is always open.</summary>
    public static string LevelOf(Sys.OutingType type) => type switch
    {
        Sys.OutingType.Easy => Common.Easy.Text(),
        Sys.OutingType.Normal => Common.Normal.Text(),
        Sys.OutingType.Hard => Common.Hard.Text(),
        Sys.OutingType.VeryHard => Common.VeryHard.Text(),
        _ => null,
    } ?? "";

    static void Save(string key, int value)
    {
        AppSaveDataManager.SetInt(key, value);
        AppSaveDataManager.Save();
    }
}
