/*
 * Plays an animation's RankUpSe cue through the shared Play, which skips empty names.
 */
namespace Quorel.Platform.Sound;

public sealed class AppAnimationSoundHelperRankUpSe : AppAnimationSoundHelper
{
    public void PlaySeRankUpSe(AppSound.RankUpSeCue cue) =>
        Play(AppSound.RankUpSeCueSheetName, AppSound.RankUpSeCueSheetPath, AppSound.GetCueNameRankUpSe(cue));
}
