/*
 * Plays an animation's BasicBgm cue through the shared Play, which skips empty names.
 */
namespace Quorel.Platform.Sound;

public sealed class AppAnimationSoundHelperBasicBgm : AppAnimationSoundHelper
{
    public void PlaySeBasicBgm(AppSound.BasicBgmCue cue) =>
        Play(AppSound.BasicBgmCueSheetName, AppSound.BasicBgmCueSheetPath, AppSound.GetCueNameBasicBgm(cue));
}
