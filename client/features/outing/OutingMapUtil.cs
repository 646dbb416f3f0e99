namespace Quorel.Features.Outing;

/// <summary>Remembers where on the map of an outing the player was last.</summary>
public static class OutingMapUtil
{
    const string Key = "OutingMap_SelectedOutingSpot";
    const int SpotsOfEvent = 100;

    public static void SaveSelectedSpot(int event_id, int spot_id)
    {
        AppSaveDataManager.SetInt(Key, event_id * SpotsOfEvent + spot_id);
        AppSaveDataManager.Save();
    }
}
