namespace Quorel.Features.Growth;

/// <summary>
/// A short show about somebody who has become better. A tap ends what moves and shows its end; the next one leads on.
/// </summary>
public abstract class GrowthStaging : TappedShow
{
    protected static AppSceneMemberStaging Scene => AppSceneMemberStaging.Instance!;

    /// <param name="finish">The player has seen enough.</param>
    public void OnStart(Action finish)
    {
        Scene.MemberStagingTapArea.Tapped = Tap;
        Run(Show(finish));
    }

    /// <summary>From the first picture to the last.</summary>
    protected abstract IEnumerator Stage();

    IEnumerator Show(Action finish)
    {
        yield return Stage();
        Scene.MemberStagingTapArea.Object.Active = false;
        yield return UIDialogManager.UntilTap(App.UI.Front, AppSceneMemberStaging.TagName);
        finish();
    }

    /// <summary>Lets a state run to its end.</summary>
    protected static IEnumerator Play(Animator part, string state)
    {
        part.Restart(state);
        while (part.State == state && part.Progress < 1) yield return null;
    }

    protected static void Sound(string cue, float volume = 1) =>
        AppCueSheetManager.Instance?.getCueSheet(SysSound.GetCardSe().cueSheetName)
            ?.playSeOption(cue, volume * SysOption.GetOptionVolumeSe());

    /// <summary>Not everybody has something to say.</summary>
    protected static void Voice(string cue)
    {
        if (AppCueSheetManager.Instance?.getCueSheet(SysSound.GetCardVoice(Scene.MCard.chara_id).cueSheetName)
            is { } voice && voice.IsCueName(cue))
            voice.playVoice(cue);
    }
}
