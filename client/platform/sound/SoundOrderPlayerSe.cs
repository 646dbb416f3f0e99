/*
 * Splits "sheet@cue" codes through the inherited lookup, which hands back the loaded sheet to play
 * the cue as an effect.
 */
namespace Quorel.Platform.Sound;

public sealed class SoundOrderPlayerSe : SoundOrderPlayer
{
    public void PlayOrderSe(string cueSheetCode) => play(cueSheetCode);
    public void StopOrderSe(string cueSheetCode) => stop(cueSheetCode);
    protected override void play(AppCueSheet cueSheet, string cueName) => cueSheet.playSe(cueName);
}
