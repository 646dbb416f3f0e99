/*
 * Plays an animation's BasicSe cue by name, or nothing for an empty name.
 */
namespace Quorel.Platform.Sound;

public sealed class AppAnimationSoundHelperBasicSe : AppAnimationSoundHelper
{
    public void PlaySeBasicSe(AppSound.BasicSeCue cue) => Play(AppSound.BasicSeCueSheetName, AppSound.BasicSeCueSheetPath, AppSound.GetCueNameBasicSe(cue));
}
