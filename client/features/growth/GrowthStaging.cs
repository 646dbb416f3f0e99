namespace Quorel.Features.Growth;

/// <summary>
/// An animation of a card that has grown. A tap skips to its last picture, and the next tap leads on.
/// </summary>
public abstract class GrowthStaging : TappedShow
{
    /// <summary>The sounds of cards that grow.</summary>
    internal const string SlideCue = "se_card01", StepsCue = "se_card02", PageCue = "se_card03",
        CountEndCue = "se_card04", TurnCue = "se_card06", BloomCue = "se_card07", PopCue = "se_card14",
        LevelUpCue = "se_card15", SealClapsCue = "se_card16", ApplauseCue = "se_card17", BreathCue = "se_card18",
        SighCue = "se_card19", SqueakCue = "se_card20", CrateCue = "se_card21", WhistleCue = "se_card22",
        SplashCue = "se_card23";

    /// <summary>What the card's actor says after a success, a great success, and a training or bloom.</summary>
    protected const string SuccessVoice = "2", GreatSuccessVoice = "3", ExclamationVoice = "4";

    protected static AppSceneMemberStaging Screen => AppSceneMemberStaging.Instance!;

    /// <param name="onFinish">Called when the player has tapped on the last picture.</param>
    public void OnStart(Action onFinish)
    {
        Screen.MemberStagingTapArea.Tapped = Tap;
        Run(PlayUntilTapped(onFinish));
    }

    /// <summary>Plays the animation from the first picture to the last.</summary>
    protected abstract IEnumerator PlayStaging();

    IEnumerator PlayUntilTapped(Action onFinish)
    {
        yield return PlayStaging();
        Screen.MemberStagingTapArea.Object.Active = false;
        yield return UIDialogManager.WaitForTap(App.UI.Front, AppSceneMemberStaging.TagName);
        onFinish();
    }

    /// <summary>Plays a state of the animator to its end.</summary>
    protected static IEnumerator Play(Animator animator, string state)
    {
        animator.Restart(state);
        while (animator.State == state && animator.Progress < 1) yield return null;
    }

    protected static void PlaySound(string cue, float volume = 1) =>
        AppCueSheetManager.Instance?.getCueSheet(SysSound.GetCardSe().cueSheetName)
            ?.playSeOption(cue, volume * SysOption.GetOptionVolumeSe());

    /// <summary>Plays a line of the card's actor. Not every actor has a line for each cue.</summary>
    protected static void PlayVoice(string cue)
    {
        if (AppCueSheetManager.Instance?.getCueSheet(SysSound.GetCardVoice(Screen.MCard.chara_id).cueSheetName)
            is { } voice && voice.IsCueName(cue))
            voice.playVoice(cue);
    }
}
