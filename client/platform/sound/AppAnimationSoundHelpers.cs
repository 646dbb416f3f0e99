/*
 * Gives animations one component per cue sheet, each with a single method that takes a cue of that
 * sheet. The method looks up the cue's name and hands it with the sheet's name and path to the
 * inherited Play. From there AppAnimationSoundManager finds or loads the sheet and plays the cue.
 * The components hold no state of their own; the loaded sheets are kept by the managers.
 */
namespace Quorel.Platform.Sound;

[ForPatches]
public sealed class AppAnimationSoundHelperArbeitBgm : AppAnimationSoundHelper
{
    /// <summary>
    /// The path matters only while the sheet is not loaded; later calls find the sheet by its name.
    /// </summary>
    public void PlaySeArbeitBgm(AppSound.ArbeitBgmCue cue) =>
        Play(AppSound.ArbeitBgmCueSheetName, AppSound.ArbeitBgmCueSheetPath, AppSound.GetCueNameArbeitBgm(cue));
}

[ForPatches]
public sealed class AppAnimationSoundHelperArbeitSe : AppAnimationSoundHelper
{
    public void PlaySeArbeitSe(AppSound.ArbeitSeCue cue) =>
        Play(AppSound.ArbeitSeCueSheetName, AppSound.ArbeitSeCueSheetPath, AppSound.GetCueNameArbeitSe(cue));
}

[ForPatches]
public sealed class AppAnimationSoundHelperBasicBgm : AppAnimationSoundHelper
{
    /// <summary>
    /// Music cues take the same way as effects here, through PlaySe.
    /// </summary>
    public void PlaySeBasicBgm(AppSound.BasicBgmCue cue) =>
        Play(AppSound.BasicBgmCueSheetName, AppSound.BasicBgmCueSheetPath, AppSound.GetCueNameBasicBgm(cue));
}

[ForPatches]
public sealed class AppAnimationSoundHelperBasicResult : AppAnimationSoundHelper
{
    public void PlaySeBasicResult(AppSound.BasicResultCue cue) =>
        Play(AppSound.BasicResultCueSheetName, AppSound.BasicResultCueSheetPath, AppSound.GetCueNameBasicResult(cue));
}

[ForPatches]
public sealed class AppAnimationSoundHelperBasicSe : AppAnimationSoundHelper
{
    /// <summary>
    /// Name, path and cue must belong to the same sheet, since the cue is played from the sheet
    /// found by that name.
    /// </summary>
    public void PlaySeBasicSe(AppSound.BasicSeCue cue) =>
        Play(AppSound.BasicSeCueSheetName, AppSound.BasicSeCueSheetPath, AppSound.GetCueNameBasicSe(cue));
}

[ForPatches]
public sealed class AppAnimationSoundHelperCardSe : AppAnimationSoundHelper
{
    public void PlaySeCardSe(AppSound.CardSeCue cue) =>
        Play(AppSound.CardSeCueSheetName, AppSound.CardSeCueSheetPath, AppSound.GetCueNameCardSe(cue));
}

[ForPatches]
public sealed class AppAnimationSoundHelperDigestSe : AppAnimationSoundHelper
{
    public void PlaySeDigestSe(AppSound.DigestSeCue cue) =>
        Play(AppSound.DigestSeCueSheetName, AppSound.DigestSeCueSheetPath, AppSound.GetCueNameDigestSe(cue));
}

public sealed class AppAnimationSoundHelperLoginSe : AppAnimationSoundHelper
{
    /// <summary>
    /// While there is no AppAnimationSoundManager instance, the call does nothing.
    /// </summary>
    public void PlaySeLoginSe(AppSound.LoginSeCue cue) =>
        Play(AppSound.LoginSeCueSheetName, AppSound.LoginSeCueSheetPath, AppSound.GetCueNameLoginSe(cue));
}

public sealed class AppAnimationSoundHelperRankUpSe : AppAnimationSoundHelper
{
    public void PlaySeRankUpSe(AppSound.RankUpSeCue cue) =>
        Play(AppSound.RankUpSeCueSheetName, AppSound.RankUpSeCueSheetPath, AppSound.GetCueNameRankUpSe(cue));
}

[ForPatches]
public sealed class AppAnimationSoundHelperScoutSe : AppAnimationSoundHelper
{
    /// <summary>
    /// The type of the parameter keeps cues of other sheets out when the code is compiled.
    /// </summary>
    public void PlaySeScoutSe(AppSound.ScoutSeCue cue) =>
        Play(AppSound.ScoutSeCueSheetName, AppSound.ScoutSeCueSheetPath, AppSound.GetCueNameScoutSe(cue));
}

[ForPatches]
public sealed class AppAnimationSoundHelperStorySe : AppAnimationSoundHelper
{
    public void PlaySeStorySe(AppSound.StorySeCue cue) =>
        Play(AppSound.StorySeCueSheetName, AppSound.StorySeCueSheetPath, AppSound.GetCueNameStorySe(cue));
}

[ForPatches]
public sealed class AppAnimationSoundHelperVoiceVolume : AppAnimationSoundHelper
{
    /// <summary>
    /// A sheet first loaded by this call stays on the manager's list until RemoveCueSheet unloads
    /// it.
    /// </summary>
    public void PlaySeVoiceVolume(AppSound.VoiceVolumeCue cue) =>
        Play(AppSound.VoiceVolumeCueSheetName, AppSound.VoiceVolumeCueSheetPath, AppSound.GetCueNameVoiceVolume(cue));
}
