/*
 * Plays an animation's ArbeitBgm cue through the shared Play, which skips empty names.
 */
namespace Quorel.Platform.Sound;

public sealed class AppAnimationSoundHelperArbeitBgm : AppAnimationSoundHelper
{
    public void PlaySeArbeitBgm(AppSound.ArbeitBgmCue cue) =>
        Play(AppSound.ArbeitBgmCueSheetName, AppSound.ArbeitBgmCueSheetPath, AppSound.GetCueNameArbeitBgm(cue));
}
