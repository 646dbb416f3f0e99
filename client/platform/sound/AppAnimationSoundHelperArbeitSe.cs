/*
 * Turns an ArbeitSe cue into its name and plays it from that sheet.
 */
namespace Quorel.Platform.Sound;

public sealed class AppAnimationSoundHelperArbeitSe : AppAnimationSoundHelper
{
    public void PlaySeArbeitSe(AppSound.ArbeitSeCue cue) =>
        Play(AppSound.ArbeitSeCueSheetName, AppSound.ArbeitSeCueSheetPath, AppSound.GetCueNameArbeitSe(cue));
}
