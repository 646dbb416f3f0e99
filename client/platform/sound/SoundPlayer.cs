/*
 * Resolves one sheet by name, keeps it, and plays or stops its cues by name, leaving the kind of
 * playback to the subclass.
 */
namespace Quorel.Platform.Sound;

/// <summary>Plays cues of one loaded sheet, for animations.</summary>
public abstract class SoundPlayer : Component
{
    /// <summary>Without the word "Sound" in front.</summary>
    [Authored] public string m_cueSheetName = "";
    AppCueSheet? m_cueSheet;

    public string CueSheetName
    {
        // Drops the cached sheet with the old name, as a sheet still live would otherwise go on
        // being used.
        set => (m_cueSheetName, m_cueSheet) = (value.Replace("Sound", ""), null);
    }

    protected override void Begin() => checkCueSheet();

    /// <summary>
    /// Looks the sheet up again when the kept one is no longer live; false means that play and stop
    /// do nothing.
    /// </summary>
    public bool checkCueSheet() =>
        m_cueSheet.IsLive() || (m_cueSheet = AppCueSheetManager.Instance?.getCueSheet("Sound" + m_cueSheetName)) != null;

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
