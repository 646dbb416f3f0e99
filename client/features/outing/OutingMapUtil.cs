namespace Quorel.Features.Outing;

/// <summary>Remembers the player's place on the outing map, and names its spots and outings.</summary>
public static class OutingMapUtil
{
    const string KeySelctedOutingSpot = "OutingMap_SelectedOutingSpot",
        KeyAccessedOutingEvent = "OutingMap_AccessedOutingEvent";

    /// <summary>The factor of the event's id in a number that holds both an event and a spot.</summary>
    const int EventIdShift = 100;
    const int DefaultEventSpotID = 0, DefaultEventID = 0;

    /// <summary>Combines an event and its spot into one number, as the list behind the back button needs it.</summary>
    public static int GetEventSpotID(int event_id, int spot_id) => event_id * EventIdShift + spot_id;
    public static int GetEventIdFrom(int eventSpotId) => eventSpotId / EventIdShift; // a factor
    public static int GetSpotIdFrom(int eventSpotId) => eventSpotId % EventIdShift;

    /// <summary>Saves the spot of the lesson that was begun last.</summary>
    public static void SaveSelectedSpot(int event_id, int spot_id) =>
        Save(KeySelctedOutingSpot, GetEventSpotID(event_id, spot_id));
    public static int LoadSelectedSpot() => AppSaveDataManager.GetInt(KeySelctedOutingSpot, DefaultEventSpotID);

    /// <summary>Saves the last event whose map was explained to the player.</summary>
    public static void SaveAccessedEvent(int event_id) => Save(KeyAccessedOutingEvent, event_id);
    public static int LoadAccessedEvent() => AppSaveDataManager.GetInt(KeyAccessedOutingEvent, DefaultEventID);

    /// <summary>The name of a spot, such as "Kite Hill". The texts of events must be loaded.</summary>
    public static string NameOf(int map_id, int spot_id) => TextOf(Ev_SpotName011, map_id, spot_id);

    /// <summary>What the actors do at a spot. The texts of events must be loaded.</summary>
    public static string ActivityOf(int map_id, int spot_id) => TextOf(Ev_SpotWay011, map_id, spot_id);

    /// <param name="firstText">The text for the first map's first spot.</param>
    static string TextOf(FixedStringAppStringEvent.ID firstText, int map_id, int spot_id)
    {
        const int textsPerMap = 10;
        return (firstText + (map_id - 1) * textsPerMap + spot_id - 1).Text();
    }

    /// <summary>The name of a spot, for callers that know only the event's program.</summary>
    public static string NameInProgram(int program_id, int spot_id) =>
        NameOf(SysMaster.GetEventObject(program_id)?.outing_map_id ?? 0, spot_id);

    /// <summary>The difficulty of an outing, such as "Normal"; empty for an outing that is always open.</summary>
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
