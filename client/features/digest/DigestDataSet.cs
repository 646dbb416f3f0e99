namespace Quorel.Features.Digest;

/// <summary>What makes one show different from all others: its words, pictures and song; a data asset.</summary>
public sealed class DigestDataSet
{
    /// <param name="mArg1">A text, or the number of a text.</param>
    /// <param name="mArg2">For roles, the number of their line.</param>
    public sealed record DigestBasicData(string mColumn, string mArg1, string? mArg2 = null);
    public sealed record DigestMaterialData(string mColumn, string mType, string mPath);

    /// <summary>A cue of the show. Times are seconds after the stage lights went on.</summary>
    public sealed record DigestSoundData(string mSeq, string mType, string mCueSheet,
        string mCueName, float mSeekSecond, float mStartSecond, float mEndSecond,
        float mVolume, float mFadeInTime, float mFadeOutTime, bool mStreaming)
    {
        const string SongFolder = "Sound007";

        /// <summary>Whether the cue is music; all others are sound effects.</summary>
        public bool IsMusic => mType == SongFolder;
        public string Path => $"{mType}/{mCueSheet}";
        public IEnumerable<string> Files =>
            mStreaming ? [$"Sound/{Path}.bank", $"Sound/{Path}.stream"] : [$"Sound/{Path}.bank"];
    }

    /// <summary>The music of the casting screen.</summary>
    public sealed record DigestUnitBgmData(string mType, string mCueSheet, bool mStreaming);

    public List<DigestBasicData> digestBasicDataList = [];
    public List<DigestMaterialData> digestMaterialDataList = [];
    public List<DigestSoundData> digestSoundDataList = [];
    public DigestUnitBgmData? digestUnitBgmData;

    /// <summary>The id of an encore's show is the event's id times this, plus the number of the show.</summary>
    public const int ShowIdsPerEncore = 10;

    /// <summary>
    /// The path of a show's asset. The shows of an encore use the assets of the original event; the last digit of an
    /// encore show's number is the number of the original show.
    /// </summary>
    public static string PathOf(int program_id, int id)
    {
        if (SysMaster.GetProgramObject(program_id)?.program_type == (int)Sys.ProgramType.EventRevival)
        {
            int chosenEventId = SysUser.Instance.u_event_revival_select?.event_id ?? 0;
            program_id = SysMaster.GetEventRevivalObject(chosenEventId)?.original_program_id ?? program_id;
            id %= ShowIdsPerEncore;
        }
        return $"DataAsset/Digest/{program_id:000}_{id:000}.asset";
    }

    /// <summary>Loads the sheets of all cues. Runs before the first cue plays.</summary>
    public void LoadSoundSheets()
    {
        foreach (var row in digestSoundDataList)
        {
            if (AppCueSheetManager.Instance?.addCueSheetList(row.mCueSheet,
                androidUseLowLatencyVoicePool: false, row.Path) is not { } cueSheet) continue;
            cueSheet.SetStatus(row.mVolume, isLoop: false, row.mFadeInTime, row.mFadeOutTime);
            cueSheet.setSeek(row.mSeekSecond);
        }
    }

    /// <summary>Plays all cues at their times. Starts when the stage lights go on.</summary>
    /// <param name="isPaused">Whether the show is paused; the time of the cues stands still meanwhile.</param>
    public IEnumerator PlaySounds(Func<bool> isPaused)
    {
        var startsAndEnds = digestSoundDataList.SelectMany(static row => new[]
        {
            (Time: row.mStartSecond, IsStart: true, Cue: row),
            (Time: row.mEndSecond, IsStart: false, Cue: row),
        }).OrderBy(static entry => entry.Time);
        float time = 0;
        foreach (var (nextTime, isStart, cue) in startsAndEnds)
        {
            for (; time < nextTime; time += isPaused() ? 0 : AppTime.deltaTime) yield return null;
            if (AppCueSheetManager.Instance?.getCueSheet(cue.mCueSheet) is not { } cueSheet) continue;
            if (!isStart) cueSheet.stop(cue.mCueName);
            else if (cue.IsMusic) cueSheet.playBgm(cue.mCueName);
            else cueSheet.playSe(cue.mCueName);
        }
    }

    public void SetSoundsPaused(bool isPaused)
    {
        foreach (var cueSheet in digestSoundDataList.Select(static row =>
            AppCueSheetManager.Instance?.getCueSheet(row.mCueSheet)))
            if (isPaused) cueSheet?.pause(); else cueSheet?.resume();
    }

    public void StopSounds()
    {
        foreach (var row in digestSoundDataList) AppCueSheetManager.Instance?.getCueSheet(row.mCueSheet)?.stop();
    }

    public DigestBasicData? FindBasicData(string column) => digestBasicDataList.Find(row => row.mColumn == column);

    /// <summary>The name of the scenery on stage, which the path of its flat picture contains.</summary>
    public string Scene
    {
        get
        {
            const string picturePrefix = "StoryBg01_";
            return PictureOf("bg") is { } path
                ? Path.GetFileNameWithoutExtension(path)[picturePrefix.Length..]
                : "stage-night";
        }
    }

    public string? PictureOf(string column) => digestMaterialDataList.Find(row => row.mColumn == column)?.mPath;
}
