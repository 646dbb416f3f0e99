/*
 * Plays cues for components in two ways. The SoundPlayer classes keep one sheet and take cue
 * names, with the subclass choosing effect or voice playback. SoundPlayerEffectSe instead takes an
 * index as text and finds both sheet and cue in its list, which has to be set before a call has
 * any effect.
 */
namespace Quorel.Platform.Sound;

/// <summary>Plays cues of one loaded sheet, for animations.</summary>
public abstract class SoundPlayer : Component
{
    /// <summary>The sheet's name without "Sound" in front.</summary>
    [Authored] public string m_cueSheetName = "";
    AppCueSheet? m_cueSheet;

    public string CueSheetName
    {
        // Takes the name with or without the prefix: "Sound012_008_001" is stored as
        // "012_008_001", since the lookup adds "Sound" itself. Clearing the cached sheet makes the
        // next call look up the new name.
        set => (m_cueSheetName, m_cueSheet) = (value.Replace("Sound", ""), null);
    }

    /// <summary>
    /// Looks the sheet up early; a failure here is harmless, because play and stop check again.
    /// </summary>
    protected override void Begin() => checkCueSheet();

    /// <summary>
    /// Keeps a live sheet and otherwise asks the manager anew, so a sheet that is loaded later is
    /// still found.
    /// </summary>
    public bool checkCueSheet() =>
        m_cueSheet.IsLive()
            || (m_cueSheet = AppCueSheetManager.Instance?.getCueSheet("Sound" + m_cueSheetName)) != null;

    public void play(string cueName)
    {
        if (checkCueSheet()) play(m_cueSheet!, cueName);
    }

    public void stop(string cueName)
    {
        if (checkCueSheet()) m_cueSheet!.stop(cueName);
    }

    protected abstract void play(AppCueSheet cueSheet, string cueName);
}

/// <summary>Plays effects by their index in a list that is set from outside.</summary>
public sealed class SoundPlayerEffectSe : Component
{
    [Authored]
    public sealed class CueSheetSet
    {
        public string cueSheetName = "", cueName = "";
    }

    [Authored] public CueSheetSet[]? m_cueSheetSet;

    public void SetcueSheet(CueSheetSet[] cueSheetSet) => m_cueSheetSet = cueSheetSet;
    [ForPatches] public void play(string index_str) => ApplyToCue(index_str, static (sheet, cue) => sheet.playSe(cue));
    [ForPatches] public void stop(string index_str) => ApplyToCue(index_str, static (sheet, cue) => sheet.stop(cue));

    /// <summary>
    /// Checks the index and both names before the lookup, so a bad index, a blank entry or a
    /// missing sheet leads to silence, not an exception.
    /// </summary>
    void ApplyToCue(string indexText, Action<AppCueSheet, string> action)
    {
        if (!int.TryParse(indexText, CultureInfo.InvariantCulture, out int index) || index < 0
            || index >= (m_cueSheetSet?.Length ?? 0))
            return;
        var cue = m_cueSheetSet![index];
        if (string.IsNullOrWhiteSpace(cue.cueName) || string.IsNullOrWhiteSpace(cue.cueSheetName)) return;
        // Passes the sheet name on without adding "Sound", unlike SoundPlayer.
        if (AppCueSheetManager.Instance?.getCueSheet(cue.cueSheetName) is { } sheet) action(sheet, cue.cueName);
    }
}

public sealed class SoundPlayerSe : SoundPlayer
{
    public void PlaySe(string cueName) => play(cueName);
    [ForPatches] public void StopSe(string cueName) => stop(cueName);
    protected override void play(AppCueSheet cueSheet, string cueName) => cueSheet.playSe(cueName);
}

[ForPatches]
public sealed class SoundPlayerVoice : SoundPlayer
{
    public void PlayVoice(string cueName) => play(cueName);
    public void StopVoice(string cueName) => stop(cueName);
    protected override void play(AppCueSheet cueSheet, string cueName) => cueSheet.playVoice(cueName);
}
