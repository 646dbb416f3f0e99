/*
 * Turns a VoiceVolume cue into its name and plays it from the sheet of that kind.
 */
namespace Quorel.Platform.Sound;

public sealed class AppAnimationSoundHelperVoiceVolume : AppAnimationSoundHelper
{
    public void PlaySeVoiceVolume(AppSound.VoiceVolumeCue cue) =>
        Play(AppSound.VoiceVolumeCueSheetName, AppSound.VoiceVolumeCueSheetPath, AppSound.GetCueNameVoiceVolume(cue));
}
