/*
 * Turns a ScoutSe cue into its name and plays it from that sheet.
 */
namespace Quorel.Platform.Sound;

public sealed class AppAnimationSoundHelperScoutSe : AppAnimationSoundHelper
{
    public void PlaySeScoutSe(AppSound.ScoutSeCue cue) => Play(AppSound.ScoutSeCueSheetName, AppSound.ScoutSeCueSheetPath, AppSound.GetCueNameScoutSe(cue));
}
