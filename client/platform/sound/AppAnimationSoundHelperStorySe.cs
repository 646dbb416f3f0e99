/*
 * Plays an animation's StorySe cue by name, or nothing for an empty name.
 */
namespace Quorel.Platform.Sound;

public sealed class AppAnimationSoundHelperStorySe : AppAnimationSoundHelper
{
    public void PlaySeStorySe(AppSound.StorySeCue cue) => Play(AppSound.StorySeCueSheetName, AppSound.StorySeCueSheetPath, AppSound.GetCueNameStorySe(cue));
}
