/*
 * Turns a LoginSe cue into its name and plays it from that sheet.
 */
namespace Quorel.Platform.Sound;

public sealed class AppAnimationSoundHelperLoginSe : AppAnimationSoundHelper
{
    public void PlaySeLoginSe(AppSound.LoginSeCue cue) => Play(AppSound.LoginSeCueSheetName, AppSound.LoginSeCueSheetPath, AppSound.GetCueNameLoginSe(cue));
}
