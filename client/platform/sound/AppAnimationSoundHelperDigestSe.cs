/*
 * Plays an animation's DigestSe cue through the shared Play, which skips empty names.
 */
namespace Quorel.Platform.Sound;

public sealed class AppAnimationSoundHelperDigestSe : AppAnimationSoundHelper
{
    public void PlaySeDigestSe(AppSound.DigestSeCue cue) =>
        Play(AppSound.DigestSeCueSheetName, AppSound.DigestSeCueSheetPath, AppSound.GetCueNameDigestSe(cue));
}
