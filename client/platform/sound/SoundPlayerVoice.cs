/*
 * Forwards cue names to the inherited play and stop, and plays them on the inherited sheet as
 * voices.
 */
namespace Quorel.Platform.Sound;

public sealed class SoundPlayerVoice : SoundPlayer
{
    public void PlayVoice(string cueSheetCode) => play(cueSheetCode);
    public void StopVoice(string cueSheetCode) => stop(cueSheetCode);
    protected override void play(AppCueSheet cueSheet, string cueName) => cueSheet.playVoice(cueName);
}
