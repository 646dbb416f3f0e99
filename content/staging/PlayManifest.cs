/*
 * Builds the download list of one play, as groups of resource paths by type, together with its
 * music. Of finds the song from the play's headings and derives the paths from the play's name,
 * its parts and the shared folders. Narration and song words get groups only if the play has any.
 * CreateFileList makes the plain groups, whose entries need nothing but a path.
 */
using Quorel.Features.Cutscene.Services;
using Quorel.Features.Theater.Show;
using Quorel.Platform.Sound;
using Type = Quorel.Features.Theater.Show.PerformanceDownloadType;

namespace Quorel.Content.Staging;

/// <summary>Lists all files that a play is put together from, for the game to download.</summary>
static class PlayManifest
{
    /// <summary>The template of the curtain, the lights and row A, which all plays share.</summary>
    public const string MachineryTemplate = "Prefab/3D/ShowMain/House";

    /// <summary>
    /// The play needs a "music" heading whose value is a key of JukeboxNumbers; there is no
    /// fallback. Parts are numbered from 1, so a play with three parts lists 1.prefab, 2.prefab and
    /// 3.prefab after its play path.
    /// </summary>
    public static PerformanceDownloadAsset Of(SceneVocabulary vocabulary, StagedScene play, SceneTexts texts)
    {
        // This name is used in the paths of the sound, message, narration, song words and label
        // assets, so a change here moves all five. The prefabs of the sequences take their path
        // from SequenceList instead.
        string name = $"plays_{play.Name}";
        // The number serves twice: it finds the cue sheet, and it decides about streaming below,
        // where LastSongWithOwnSheet itself still counts as streamed and the number after it
        // doesn't.
        int song = vocabulary.JukeboxNumbers[play.Headings["music"]];
        var sheet = SysSound.GetMusic(song);
        // The typed empty arrays in the two conditional groups are needed: a spread conditional
        // made of bare collection expressions has no type and wouldn't compile. When there is
        // nothing to load, the whole group is left out rather than added empty.
        return new()
        {
            placeList =
            [
                CreateFileList(Type.UIPanel_Main_Narration, "Prefab/UI/ShowMain/ShowMain_Narration.prefab"),
                new()
                {
                    type = Type.UIPanel_3D,
                    dataList = [new() { parentPath = "3D/All", resourcePath = MachineryTemplate + ".prefab" }],
                },
                // "All_CtrlScale" is the object of the stage that stands above its set.
                CreateFileList(Type.All_CtrlScale, StageTemplates.StageSetPathOf(play) + ".prefab"),
                CreateFileList(Type.ReelSeqAll, $"{SequenceList.PlayPath(play)}All.prefab"),
                CreateFileList(Type.ReelSeqList,
                    [.. play.Parts.Select((_, i) => $"{SequenceList.PlayPath(play)}{i + 1}.prefab")]),
                CreateFileList(Type.ReelSoundFile, $"{StagingJobs.ReelFilesFolder}CRI/Sound/{name}.asset"),
                CreateFileList(Type.ReelVoiceFile, StagingJobs.StageVoicesPath),
                CreateFileList(Type.ReelMessageInfoFile,
                    StagingJobs.ReelFilesFolder + "MessageInfo/MessageInfo_001.asset"),
                CreateFileList(Type.ReelMessageDataFile, $"{StagingJobs.ReelFilesFolder}MessageData/{name}.asset"),
                CreateFileList(Type.ReelEmoIconFile, StagingJobs.ReelFilesFolder + "EmoIcon/EmoIcon_001.asset"),
                .. texts.Narrations.Count > 0
                    ? [CreateFileList(Type.ReelNarrationFile, $"{StagingJobs.ReelFilesFolder}Narration/{name}.asset")]
                    : Array.Empty<PerformanceDownloadTypeListScriptableData>(),
                .. new SceneSongs(vocabulary, play).Words.Count > 0
                    ? [CreateFileList(Type.LoadOnly, SongWordsService.TemplatePath + ".prefab"),
                        CreateFileList(Type.ReelSongWordsFile, $"{StagingJobs.ReelFilesFolder}SongWords/{name}.asset")]
                    : Array.Empty<PerformanceDownloadTypeListScriptableData>(),
                CreateFileList(Type.ReelShowLabelInfoFile,
                    StagingJobs.ReelFilesFolder + "ShowLabelInfo/ShowLabelInfo_001.asset"),
                CreateFileList(Type.ReelShowLabelDataFile, $"{StagingJobs.ReelFilesFolder}ShowLabelData/{name}.asset"),
            ],
            // Songs without a file of their own are in the stream of the background music.
            bgmList = [new() { cueSheetName = sheet.cueSheetName, downloadPath = "Sound/" + sheet.cueSheetPath,
                streaming = song <= AppBgmManager.LastSongWithOwnSheet }],
        };
    }

    /// <summary>
    /// Leaves parentPath unset, which is why the group for the 3D panel, which needs a parent, is
    /// written out in full above. Without paths, as for a play with no parts, the group stays but
    /// its dataList is empty.
    /// </summary>
    static PerformanceDownloadTypeListScriptableData CreateFileList(Type type, params string[] paths) =>
        new()
        {
            type = type,
            dataList = [.. paths.Select(static path => new PerformanceDownloadScriptableData { resourcePath = path })]
        };
}
