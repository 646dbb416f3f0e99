using Quorel.Features.Cutscene.Clips;
using Quorel.Features.Cutscene.Events;
using Quorel.Features.Cutscene.Tables;

namespace Quorel.Features.Cutscene.Services;

/// <summary>
/// Plays the cues of a feature's tables by their numbers, and loads and unloads the sheets that they lie on.
/// </summary>
public abstract partial class ReelCueBaseManager : Component
{
    ReelCueSoundBase? m_data;

    /// <summary>The sheets that weren't loaded before, and that this manager unloads again.</summary>
    readonly List<string> m_removeTargetCueSheet = [];

    /// <param name="charaIds">For voices: the characters in the order of their slots.</param>
    public void AddFromAsset(ICutsceneRows<ReelSoundScriptableData>? rows,
        ReelCueSoundBase table, int[]? charaIds = null)
    {
        if (rows == null) return;
        m_data = table;
        foreach (var row in rows.FilledRows) addCue(row, charaIds);
    }

    public void AddFromPath<T>(string path, ReelCueSoundBase table, Tag tagName, int[]? charaIds = null)
        where T : class, ICutsceneRows<ReelSoundScriptableData> =>
        AddFromAsset(AppResourceManager.Load<T>(path, tagName), table, charaIds);

    /// <summary>Adds the rows over several frames.</summary>
    /// <param name="rowsPerFrame">The number of rows to add in one frame.</param>
    public IEnumerator AddFromPath<T>(string path, ReelCueSoundBase table, int rowsPerFrame, Tag tagName,
        int[]? charaIds = null) where T : class, ICutsceneRows<ReelSoundScriptableData>
    {
        if (AppResourceManager.Load<T>(path, tagName) is not { } rows) yield break;
        m_data = table;
        int i = 0;
        foreach (var row in rows.FilledRows)
        {
            addCue(row, charaIds);
            if (i++ % Math.Max(1, rowsPerFrame) == 0) yield return null;
        }
        yield return null;
    }

    /// <summary>Creates what plays the cue of an event or a clip.</summary>
    internal ReelSoundData GetData(FCueSoundData cueData)
    {
        var soundData = new ReelSoundData(getPlayData(cueData.m_seId), cueData.m_fadeIn ? cueData.m_fadeInTime : 0);
        soundData.SetVolume(cueData.m_volume);
        soundData.SetSeek(cueData.m_startTime);
        if (cueData.m_fadeOut) soundData.SetFadeOut(cueData.m_fadeOutTime);
        return soundData;
    }

    protected ReelPlayData? getPlayData(int seId) => m_data?.GetPlayData(seId);

    public void Dispose()
    {
        m_data = null;
        foreach (string sheetName in m_removeTargetCueSheet) AppCueSheetManager.Instance?.removeCueSheet(sheetName);
        m_removeTargetCueSheet.Clear();
    }

    void addCue(ReelSoundScriptableData row, int[]? charaIds)
    {
        string path = row.cueSheet;
        if (row is IVoiceRow { Slot: var slot })
        {
            if (slot < 1 || slot > (charaIds?.Length ?? 0))
            {
                App.LogError($"charaNumber {slot} not found please check voice data");
                return;
            }
            path = string.Format(System.Globalization.CultureInfo.InvariantCulture, path, charaIds![slot - 1]);
        }
        string sheetName = Path.GetFileNameWithoutExtension(path);
        m_data!.AddCueData(new() { id = row.id, playType = row.playType, cueSheet = sheetName, cueName = row.cueName });
        if (AppCueSheetManager.Instance is not { } sheets
            || sheets.getCueSheet(sheetName) is { IsNoLongerNeeded: false })
            return;
        if (sheets.addCueSheetList(
            sheetName, androidUseLowLatencyVoicePool: false, path) != null) m_removeTargetCueSheet.Add(sheetName);
    }
}

public sealed class ReelCueSoundManager : ReelCueBaseManager;
public sealed class ReelCueVoiceManager : ReelCueBaseManager;

/// <summary>Plays the cues of a feature's tables for timelines.</summary>
public abstract class TimelineCueBaseManager : ReelCueBaseManager
{
    /// <summary>Plays the cue of one clip, which sets anew before each playback how the cue fades in.</summary>
    internal sealed class TimelineSoundData(ReelPlayData? data) : ReelSoundData(data, fadeIn: 0)
    {
        public void SetFadeIn(float seconds) => m_fadeIn = seconds;
    }

    internal TimelineSoundData GetData(CustomCueBehaviour.Data clipData)
    {
        var soundData = new TimelineSoundData(getPlayData(clipData.seId));
        soundData.SetVolume(clipData.volume);
        return soundData;
    }
}

public sealed class TimelineCueSoundManager : TimelineCueBaseManager;
public sealed class TimelineCueVoiceManager : TimelineCueBaseManager;
