/*
 * Turns a BasicResult cue into its name and plays it from the sheet of that kind.
 */
namespace Quorel.Platform.Sound;

public sealed class AppAnimationSoundHelperBasicResult : AppAnimationSoundHelper
{
    public void PlaySeBasicResult(AppSound.BasicResultCue cue) =>
        Play(AppSound.BasicResultCueSheetName, AppSound.BasicResultCueSheetPath, AppSound.GetCueNameBasicResult(cue));
}
