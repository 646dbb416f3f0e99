/*
 * Resolves "sheet@cue" codes through the inherited lookup, then plays the cue on the sheet found
 * by way of its voice call.
 */
namespace Quorel.Platform.Sound;

public sealed class SoundOrderPlayerVoice : SoundOrderPlayer
{
    public void PlayOrderVoice(string cueSheetCode) => play(cueSheetCode);
    public void StopOrderVoice(string cueSheetCode) => stop(cueSheetCode);
    protected override void play(AppCueSheet cueSheet, string cueName) => cueSheet.playVoice(cueName);
}
