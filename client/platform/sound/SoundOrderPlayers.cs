namespace Quorel.Platform.Sound;

/// <summary>Plays cues that are named together with their loaded sheet: "012_008_001@se_card03".</summary>
public abstract class SoundOrderPlayer : Component
{
    public static void setCue(string cueSheetCode, Action<AppCueSheet, string> del)
    {
        if (cueSheetCode.Split('@') is not [var sheetName, var cueName])
        {
            App.Assert("cueSheetCode error:" + cueSheetCode);
            return;
        }
        if (AppCueSheetManager.Instance?.getCueSheet("Sound" + sheetName) is { } sheet) del(sheet, cueName);
    }

    public void play(string cueSheetCode) => setCue(cueSheetCode, play);
    public void stop(string cueSheetCode) => setCue(cueSheetCode, static (sheet, cue) => sheet.stop(cue));
    protected abstract void play(AppCueSheet cueSheet, string cueName);
}

public sealed class SoundOrderPlayerSe : SoundOrderPlayer
{
    public void PlayOrderSe(string cueSheetCode) => play(cueSheetCode);
    public void StopOrderSe(string cueSheetCode) => stop(cueSheetCode);
    protected override void play(AppCueSheet cueSheet, string cueName) => cueSheet.playSe(cueName);
}

public sealed class SoundOrderPlayerVoice : SoundOrderPlayer
{
    public void PlayOrderVoice(string cueSheetCode) => play(cueSheetCode);
    public void StopOrderVoice(string cueSheetCode) => stop(cueSheetCode);
    protected override void play(AppCueSheet cueSheet, string cueName) => cueSheet.playVoice(cueName);
}
