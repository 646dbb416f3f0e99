/*
 * Merges each row of an episode's tables with the shared rows of the same label, and collects the
 * paths of the files that the merged rows name. The screen calls Init once the three table files
 * are there, then Download to request the collected files; the merged tables and the script are
 * then read through the properties. HasVoices must be settled before Init, because the sound rows
 * check it while the download list is built. MissingVoices runs the same merge for sounds but
 * leaves the loader's own tables and list alone, so it can be asked before Init.
 */
using Quorel.Features.Story.Data;

namespace Quorel.Features.Story;

/// <summary>The tables and the script of the open episode, and the download of the files that they name.</summary>
public sealed class StoryDataLoader : SingletonComponent<StoryDataLoader>
{
    const string KEY_Scenario = "Scenario", VoiceType = "Sound004";

    readonly Dictionary<string, StoryLayerData> m_layerDatas = [];
    readonly Dictionary<string, StoryCharaData> m_charaDatas = [];
    readonly Dictionary<string, StoryTextureData> m_textureDatas = [];
    readonly Dictionary<string, StorySoundData> m_soundDatas = [];
    /// <summary>
    /// Filled row by row during Init, so a path occurs twice when two rows name the same file.
    /// </summary>
    readonly List<string> m_downloadList = [];

    public IReadOnlyDictionary<string, StoryLayerData> layerDatas => m_layerDatas;
    public IReadOnlyDictionary<string, StoryCharaData> charaDatas => m_charaDatas;
    public IReadOnlyDictionary<string, StoryTextureData> textureDatas => m_textureDatas;
    public IReadOnlyDictionary<string, StorySoundData> soundDatas => m_soundDatas;
    /// <summary>
    /// Null until Init has run, and also when the script has no sheet named by KEY_Scenario; Init
    /// returns true even then.
    /// </summary>
    public StoryScenarioDataList? scenarioDatas { get; private set; }

    static Tag Tag => AppSceneStoryMain.TagName;

    /// <summary>Reads the three files, which must have been downloaded.</summary>
    /// <returns>False when one of the files is missing.</returns>
    public bool Init(string sharedPath, string episodePath, string scenarioPath)
    {
        // All three files are loaded before anything is changed, so a missing one leaves the
        // tables and the download list of the previous Init as they were.
        if (AppResourceManager.Load<StoryBasicDataSet>(sharedPath, Tag) is not { } sharedTables
            || AppResourceManager.Load<StoryBasicDataSet>(episodePath, Tag) is not { } episodeTables
            || AppResourceManager.Load<StoryScenarioDataSet>(scenarioPath, Tag) is not { } scenario) return false;
        Init(sharedTables, episodeTables, scenario);
        return true;
    }

    public void Init(StoryBasicDataSet sharedTables, StoryBasicDataSet episodeTables, StoryScenarioDataSet scenario)
    {
        // The setters below only append to the list, so without this the files of an earlier
        // episode would be requested again.
        m_downloadList.Clear();
        setLayerData(sharedTables, episodeTables);
        setCharData(sharedTables, episodeTables);
        setTextureData(sharedTables, episodeTables);
        setSoundData(sharedTables, episodeTables);
        setScenarioDataList(scenario);
    }

    public void Download() => SysDownload.Download(m_downloadList, Tag);
    public bool HasChara(string label) => m_charaDatas.ContainsKey(label);

    void setLayerData(StoryBasicDataSet sharedTables, StoryBasicDataSet episodeTables) =>
        Merge(m_layerDatas, sharedTables.storyLayerDataList, episodeTables.storyLayerDataList, static row => row.mLabel,
            copyRow: static row => new(row), fillEmptyCells: static (row, sharedRow) =>
            {
                // Coordinates are still text here, which keeps a blank cell apart from a zero: ""
                // takes the shared value, "0" stays.
                FillIfEmpty(ref row.mX, sharedRow.mX);
                FillIfEmpty(ref row.mY, sharedRow.mY);
                FillIfEmpty(ref row.mZ, sharedRow.mZ);
            }, onMerged: static _ => { });

    void setCharData(StoryBasicDataSet sharedTables, StoryBasicDataSet episodeTables) =>
        Merge(m_charaDatas, sharedTables.storyCharaDataList, episodeTables.storyCharaDataList, static row => row.mLabel,
            copyRow: static row => new(row), fillEmptyCells: static (row, sharedRow) =>
            {
                FillIfEmpty(ref row.mNameText, sharedRow.mNameText);
                FillIfEmpty(ref row.mNameBoxColor, sharedRow.mNameBoxColor);
                FillIfEmpty(ref row.mFileName, sharedRow.mFileName);
                FillIfEmpty(ref row.mFaceFileName, sharedRow.mFaceFileName);
            }, row => m_downloadList.AddRange([row.mFileName, row.mFaceFileName]));

    void setTextureData(StoryBasicDataSet sharedTables, StoryBasicDataSet episodeTables) =>
        Merge(m_textureDatas, sharedTables.storyTextureDataList, episodeTables.storyTextureDataList,
            static row => row.mLabel, copyRow: static row => new(row), fillEmptyCells: static (row, sharedRow) =>
            {
                FillIfEmpty(ref row.mType, sharedRow.mType);
                FillIfEmpty(ref row.mFileName, sharedRow.mFileName);
            }, row => m_downloadList.Add(row.mFileName));

    /// <summary>The files with an episode's voices that aren't on the device yet.</summary>
    public static HashSet<string> MissingVoices(string episodePath, Tag tag)
    {
        // A set, since many voice rows can share one cue sheet and its files should count once.
        var files = new HashSet<string>();
        if (AppResourceManager.Load<StoryBasicDataSet>(AppSceneStoryMain.Path_MasterAsser, tag) is { } sharedTables
            && AppResourceManager.Load<StoryBasicDataSet>(episodePath, tag) is { } episodeTables)
            MergeSounds([], sharedTables, episodeTables, row =>
            {
                if (row.mType == VoiceType && !row.mCueSheet.IsNullOrWhiteSpace())
                    files.UnionWith(FilesOf(VoicePath(row.mCueSheet), row.mStreaming));
            });
        files.RemoveWhere(AppResourceManager.IsDownloaded);
        return files;
    }

    void setSoundData(StoryBasicDataSet sharedTables, StoryBasicDataSet episodeTables) =>
        MergeSounds(m_soundDatas, sharedTables, episodeTables, row =>
        {
            // The type is checked after the merge, because an episode's row may leave it blank and
            // get it from the shared row.
            if (row.mType == VoiceType) download_voice(row);
            else download_bgm(row);
        });

    static void MergeSounds(Dictionary<string, StorySoundData> table,
        StoryBasicDataSet sharedTables, StoryBasicDataSet episodeTables, Action<StorySoundData> onMerged) =>
            Merge(table, sharedTables.storySoundDataList, episodeTables.storySoundDataList, static row => row.mLabel,
                copyRow: static row => new(row), fillEmptyCells: static (row, sharedRow) =>
                {
                    // The streaming flag isn't filled in, so it comes from the episode's row even
                    // when the sheet's name is a shared one.
                    FillIfEmpty(ref row.mType, sharedRow.mType);
                    FillIfEmpty(ref row.mCueSheet, sharedRow.mCueSheet);
                    FillIfEmpty(ref row.mCueName, sharedRow.mCueName);
                }, onMerged);

    void setScenarioDataList(StoryScenarioDataSet scenario) =>
        scenarioDatas = scenario.storyScenarioDataList?.Find(static sheet => sheet.mSheetName == KEY_Scenario);

    void download_voice(StorySoundData row)
    {
        if (AppSceneStoryMain.Instance is { HasVoices: true } && !row.mCueSheet.IsNullOrWhiteSpace())
            AddSheet(VoicePath(row.mCueSheet), row.mStreaming);
    }

    void download_bgm(StorySoundData row)
    {
        // The type doubles as the folder: type "Sound010" with sheet "Sound010_001_001" gives
        // "Sound/Sound010/Sound010_001_001.bank".
        string folder = row.mType;
        if (!row.mCueSheet.IsNullOrWhiteSpace() && !folder.IsNullOrWhiteSpace())
            AddSheet($"Sound/{folder}/{row.mCueSheet}", row.mStreaming);
    }

    /// <summary>
    /// The path of a file with voices, without its ending. The folder is the second part of the sheet's name.
    /// </summary>
    public static string VoicePath(string cueSheet) =>
        cueSheet.Split('_') is [var type, var folder, ..] ? $"Sound/{type}/{folder}/{cueSheet}" : "";

    void AddSheet(string path, bool isStreamed) => m_downloadList.AddRange(FilesOf(path, isStreamed));
    /// <summary>
    /// A streamed sheet consists of two files, and both have to be fetched.
    /// </summary>
    static string[] FilesOf(string path, bool isStreamed) =>
        isStreamed ? [path + ".bank", path + ".stream"] : [path + ".bank"];

    /// <summary>
    /// The episode's rows decide what the table holds: a shared row whose label the episode doesn't
    /// use is neither added nor downloaded. If the episode repeats a label, the last row stays in
    /// the table, but onMerged runs for each of them.
    /// </summary>
    static void Merge<T>(Dictionary<string, T> table, List<T>? sharedRows, List<T>? episodeRows,
        Func<T, string> getLabel, Func<T, T> copyRow, Action<T, T> fillEmptyCells, Action<T> onMerged)
    {
        table.Clear();
        var sharedRowsByLabel = (sharedRows ?? []).ToLookup(getLabel);
        foreach (var episodeRow in episodeRows ?? [])
        {
            // The blanks are filled in a new row, not in the one that belongs to the loaded asset.
            var mergedRow = copyRow(episodeRow);
            // If several shared rows have this label, the first one with a value for a cell wins,
            // since the cell is no longer blank for the next.
            foreach (var sharedRow in sharedRowsByLabel[getLabel(episodeRow)]) fillEmptyCells(mergedRow, sharedRow);
            table[getLabel(mergedRow)] = mergedRow;
            onMerged(mergedRow);
        }
    }

    static void FillIfEmpty(ref string cell, string defaultValue)
    {
        if (cell.IsNullOrWhiteSpace()) cell = defaultValue;
    }
}
