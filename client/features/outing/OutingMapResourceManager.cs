/*
 * Names the assets of the outing map and queues what its screen needs for download. The path
 * members are shared by the code that instantiates the prefabs and by GetAllPaths, so both use the
 * same strings. DownloadResource adds the music, dialogs, lesson pictures and sounds.
 */
using Quorel.Features.Departures;

namespace Quorel.Features.Outing;

/// <summary>The paths of an outing map's files, and their download.</summary>
public static class OutingMapResourceManager
{
    const string UiFolder = "Prefab/UI/OutingSpotSel/", StageFolder = "Prefab/3D/OutingSpotSel/";

    public const string Path_OutingSpotSel = UiFolder + "OutingSpotSel",
        Path_OutingSpotSel_ReleaseCutin = UiFolder + "OutingSpotSel_ReleaseCutin",
        Path_OutingSpotSel_Spot = StageFolder + "OutingSpotSel_Spot";

    /// <summary>
    /// The number is padded to three digits, so map 7 gives OutingSpotSel_Map007.
    /// </summary>
    public static string Path_OutingSpotSel_Map(int map_id) => $"{StageFolder}OutingSpotSel_Map{map_id:000}";

    /// <summary>The path of a spot's picture, which ends with A to D.</summary>
    public static string Path_OutingSpot_OutingSpot(int map_id, Sys.OutingSpot spot) =>
        $"Img/OutingSpot/OutingSpot_{map_id:000}{(char)('A' + (int)spot - 1)}.png";

    /// <summary>
    /// A new file of the map must be listed here to be downloaded with the rest. For map 7, spot 2
    /// adds OutingSpot_007B.png, as 'A' + 2 - 1 is 'B'.
    /// </summary>
    public static IEnumerable<string> GetAllPaths(int map_id) =>
    [
        Path_OutingSpotSel, Path_OutingSpotSel_Map(map_id), Path_OutingSpotSel_Spot, Path_OutingSpotSel_ReleaseCutin,
        .. Enum.GetValues<Sys.OutingSpot>().Select(spot => Path_OutingSpot_OutingSpot(map_id, spot)),
    ];

    public static void DownloadResource(OutingMapEventData outingData, Tag tagName)
    {
        AppBgmManager.Instance?.MusicDownload();
        SysDownload.CreateGetEventRewardList(outingData.EventId, tagName);
        SysDownload.CreateDialogStopLesson(tagName);
        SysDownload.CreateDialogLessonPartnerAll(outingData.ProgramId, tagName);
        SysDownload.Download(GetAllPaths(outingData.OutingMapId), tagName);
        // Lessons without a master row come back as null and are dropped by OfType, so PictureOf
        // gets only existing rows.
        SysDownload.Download(OutingMapLessonData.CreateList(outingData.ProgramId)
            .Select(static lesson => SysMaster.GetProgramLessonObject(lesson.ProgramId, lesson.LessonId))
            .OfType<MProgramLessonObject>().Select(ActingModeSelectItem.PictureOf), tagName);
        SysDownload.Download(SysSound.GetOutingSe(), tagName);
    }
}
