/*
 * Plays or stops cues from a single string that carries both the sheet and the cue. The base class
 * splits the string and looks the sheet up on each call, so it holds no state, and the subclasses
 * choose whether the cue sounds as an effect or as a voice.
 */
namespace Quorel.Platform.Sound;

/// <summary>Plays cues that are named together with their loaded sheet: "012_008_001@se_card03".</summary>
public abstract class SoundOrderPlayer : Component
{
    public static void setCue(string sheetAndCue, Action<AppCueSheet, string> del)
    {
        // Exactly two parts are needed: "012_008_001@se_card03" gives the sheet "Sound012_008_001"
        // and the cue "se_card03", while a code with no "@" or with two is reported and dropped.
        if (sheetAndCue.Split('@') is not [var sheetName, var cueName])
        {
            App.Assert("cueSheetCode error:" + sheetAndCue);
            return;
        }
        // Without a manager or a sheet of that name the call does nothing and reports nothing.
        if (AppCueSheetManager.Instance?.getCueSheet("Sound" + sheetName) is { } sheet) del(sheet, cueName);
    }

    /// <summary>
    /// Passes the abstract two-argument overload as the delegate, so the subclass decides how the
    /// cue sounds.
    /// </summary>
    public void play(string sheetAndCue) => setCue(sheetAndCue, play);
    public void stop(string sheetAndCue) => setCue(sheetAndCue, static (sheet, cue) => sheet.stop(cue));
    protected abstract void play(AppCueSheet cueSheet, string cueName);
}

[ForPatches]
public sealed class SoundOrderPlayerSe : SoundOrderPlayer
{
    public void PlayOrderSe(string sheetAndCue) => play(sheetAndCue);
    public void StopOrderSe(string sheetAndCue) => stop(sheetAndCue);
    protected override void play(AppCueSheet cueSheet, string cueName) => cueSheet.playSe(cueName);
}

[ForPatches]
public sealed class SoundOrderPlayerVoice : SoundOrderPlayer
{
    public void PlayOrderVoice(string sheetAndCue) => play(sheetAndCue);
    public void StopOrderVoice(string sheetAndCue) => stop(sheetAndCue);
    protected override void play(AppCueSheet cueSheet, string cueName) => cueSheet.playVoice(cueName);
}
