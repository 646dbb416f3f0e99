/*
 * Turns a CardSe cue into its name and plays it from that sheet.
 */
namespace Quorel.Platform.Sound;

public sealed class AppAnimationSoundHelperCardSe : AppAnimationSoundHelper
{
    public void PlaySeCardSe(AppSound.CardSeCue cue) => Play(AppSound.CardSeCueSheetName, AppSound.CardSeCueSheetPath, AppSound.GetCueNameCardSe(cue));
}
