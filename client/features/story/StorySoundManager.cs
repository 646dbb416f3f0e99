/*
 * Starts, stops and tracks the sounds that script rows name by label. Find turns a label into its
 * data row and its loaded cue sheet, so AddCueSheet has to load the sheets that aren't there yet
 * before their labels can sound. A started cue is listed in the engine's currentCueList under a
 * key made of sheet and cue name, and OnComplete takes it out once its player reports the end. The
 * wait queries read that same list.
 */
using Quorel.Features.Story.Data;

namespace Quorel.Features.Story;

/// <summary>Music, effects and voices of the episode, by their labels.</summary>
public sealed class StorySoundManager : Component
{
    const string VoiceSheetPrefix = "Sound004";
    /// <summary>
    /// Names of the sheets that AddCueSheet itself has loaded. Only these are unloaded by
    /// removeCueSheet.
    /// </summary>
    readonly List<string> m_cueSheets = [];

    /// <summary>Whether commands run without their sounds, as after a step back.</summary>
    public bool soundSkipFlag { get; set; }

    static Dictionary<string, StorySoundPlayer> PlayingSounds => StoryEngine.Current.currentCueList;
    static IReadOnlyDictionary<string, StorySoundData> Sounds => StoryEngine.Current.dataLoader.soundDatas;

    public void Init(StoryEngine storyEngine) { }

    public void AddCueSheet(IReadOnlyDictionary<string, StorySoundData> sounds)
    {
        foreach (var row in sounds.Values)
        {
            // A sheet that is already loaded is skipped and so not listed in m_cueSheets, which
            // keeps it loaded after the episode's sheets are removed.
            if (row.mCueSheet == "" || AppCueSheetManager.Instance is not { } sheets
                || sheets.getCueSheet(row.mCueSheet) != null)
                continue;
            // With type "voice", the sheet Sound004_12_03 gets the path voice/12/Sound004_12_03. A
            // name without that prefix lies directly in the type's folder.
            string path = row.mCueSheet.Split('_') is [VoiceSheetPrefix, var folder, ..]
                ? $"{row.mType}/{folder}/{row.mCueSheet}"
                : $"{row.mType}/{row.mCueSheet}";
            if (sheets.addCueSheetList(
                row.mCueSheet, androidUseLowLatencyVoicePool: false, path) != null) m_cueSheets.Add(row.mCueSheet);
        }
    }

    public void removeCueSheet()
    {
        // Sheets that the game itself has loaded aren't removed, so their sounds have to be stopped.
        foreach (var player in PlayingSounds.Values.ToArray()) player.soundStop();
        foreach (string name in m_cueSheets) AppCueSheetManager.Instance?.removeCueSheet(name);
        m_cueSheets.Clear();
    }

    public List<StorySoundPlayer> SoundPlay(StoryScenarioData data, string type, bool isRestored) =>
        play(data, type, startSeconds: 0, isRestored);
    public List<StorySoundPlayer> SoundSeekPlay(StoryScenarioData data, string type, float startSeconds,
        bool isRestored) => play(data, type, startSeconds, isRestored);

    List<StorySoundPlayer> play(StoryScenarioData scenarioRow, string soundType, float startSeconds, bool isRestored)
    {
        // While sounds are skipped, only restored ones start.
        if (soundSkipFlag && !isRestored) return [];
        string[] labels = (soundType == StorySetting.kSoundVoice ? scenarioRow.mVoice : scenarioRow.mArg1).Split(',');
        // The labels of such a row are alternatives, of which one is played.
        if (scenarioRow.mCommand == StorySetting.IdDuzur) labels = [CommonUtil.GetRandom(labels)];
        var players = new List<StorySoundPlayer>();
        foreach (string label in labels)
            if (PlayCue(label) is { } player) players.Add(player);
        return players;

        StorySoundPlayer? PlayCue(string label)
        {
            if (Find(label) is not var (row, sheet) || row.mCueName == "") return null;
            string key = StorySoundPlayer.KeyOf(sheet.cueSheetName, row.mCueName);
            // A cue that is still listed is started again through its existing player, which keeps
            // the volume, loop and fades of the row that created it.
            if (!PlayingSounds.TryGetValue(key, out var player))
                PlayingSounds[key] = player = new(sheet, row.mCueName, soundType, scenarioRow, OnComplete);
            player.SoundPlay(soundType, startSeconds);
            return player;
        }
    }

    public void SoundOff(StoryScenarioData data)
    {
        if (Find(data.mArg1) is not var (row, sheet)) return;
        sheet.stop(row.mCueName);
        // The player stays listed until its end is reported, so that IsWaitSoundOffCommand can
        // wait for the fade.
        PlayingSounds.GetValueOrDefault(StorySoundPlayer.KeyOf(sheet.cueSheetName, row.mCueName))?.IsFadingOut = true;
    }

    /// <summary>
    /// Stops the whole sheet that holds the label's cue. Sounds from other sheets play on.
    /// </summary>
    public void SoundAllOff(StoryScenarioData data)
    {
        if (Find(data.mArg1) is not var (_, sheet)) return;
        sheet.stop();
        foreach (var player in PlayingSounds.Values)
            if (player.cueSheetName == sheet.cueSheetName) player.IsFadingOut = true;
    }

    public void voiceOff(string label)
    {
        foreach (string voiceLabel in label.Split(','))
            if (Find(voiceLabel) is var (row, sheet)) sheet.stop(row.mCueName);
    }

    /// <summary>Stops all voices at once, without a fade.</summary>
    public void voiceAllOff()
    {
        // soundForceStop removes the player from the list through OnComplete, so the loop runs
        // over a copy.
        foreach (var player in PlayingSounds.Values.ToArray())
            if (player.soundType == StorySetting.kSoundVoice) player.soundForceStop();
    }

    /// <summary>Whether a sound still plays for which a command with this wait type waits.</summary>
    public bool IsWaitSoundCommand(string waitType)
    {
        // Both sides must ask for it: the command here, and in IsWaitedFor the player's own wait
        // type.
        if (waitType == "Wait")
            foreach (var player in PlayingSounds.Values) if (player.IsWaitedFor) return true;
        return false;
    }

    /// <summary>Whether the sound with this label is still fading out.</summary>
    public bool IsWaitSoundOffCommand(string label) =>
        Find(label) is var (row, sheet)
            && PlayingSounds.TryGetValue(StorySoundPlayer.KeyOf(sheet.cueSheetName, row.mCueName), out var player)
            && player.isPlaying;

    public bool IsWaitSoundAllOffCommand(string label)
    {
        // A label that can't be resolved holds nothing up.
        if (Find(label) is var (_, sheet))
            foreach (var player in PlayingSounds.Values)
                if (player.cueSheetName == sheet.cueSheetName && player.isPlaying) return true;
        return false;
    }

    /// <summary>
    /// An end reported when no engine exists any more is ignored.
    /// </summary>
    public void OnComplete(StorySoundPlayer soundPlayer) =>
        StoryEngine.Instance?.currentCueList.Remove(soundPlayer.GetKey());

    /// <summary>
    /// Gives null for an unknown label, a row without a sheet, or a sheet that isn't loaded.
    /// Callers then do nothing for that label.
    /// </summary>
    static (StorySoundData Row, AppCueSheet Sheet)? Find(string label) =>
        Sounds.TryGetValue(label, out var row) && row.mCueSheet != ""
            && AppCueSheetManager.Instance?.getCueSheet(row.mCueSheet) is { } sheet
            ? (row, sheet)
            : null;
}
