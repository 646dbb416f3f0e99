/*
 * Forwards cue names to the inherited play and stop, and plays them as effects on the inherited
 * sheet.
 */
namespace Quorel.Platform.Sound;

public sealed class SoundPlayerSe : SoundPlayer
{
    public void PlaySe(string cueSheetCode) => play(cueSheetCode);
    public void StopSe(string cueSheetCode) => stop(cueSheetCode);
    protected override void play(AppCueSheet cueSheet, string cueName) => cueSheet.playSe(cueName);
}
