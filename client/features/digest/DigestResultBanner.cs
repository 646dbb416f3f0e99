namespace Quorel.Features.Digest;

/// <summary>
/// The banner that comes down onto the stage with a show's result. The cast reacts to it, and the lead speaks.
/// </summary>
public abstract class DigestResultBanner : Component
{
    /// <summary>The seconds until the banner has come down.</summary>
    const float FallDuration = 0.25f;

    [Authored, Plays("Off", "In")] protected Animator m_banner = null!;

    protected abstract (string Sound, string Move, string Face, string Voice) Reaction { get; }

    /// <summary>Hides the banner, to make room for the paper with the results.</summary>
    public void Hide() => m_banner.Restart("Off");

    /// <summary>Animates the cast's reaction, which begins when the banner is down.</summary>
    protected virtual IEnumerator PlayCastReaction(DigestMain view) =>
        view.PlayCompanyMove(Reaction.Move, Reaction.Face);

    /// <param name="leadCharacter">The character number of the lead, who speaks.</param>
    public IEnumerator In(DigestMain view, int leadCharacter)
    {
        m_banner.Restart("In");
        yield return Wait.Seconds(FallDuration);
        AppSceneDigestMain.PlaySound(SysSound.GetDigestSe(), Reaction.Sound);
        Run(PlayCastReaction(view));
        yield return Wait.Seconds(m_banner.Length - FallDuration);
        AppCueSheetManager.Instance?.getCueSheet(SysSound.GetInGameVoice(leadCharacter).cueSheetName)
            ?.playVoice(Reaction.Voice);
    }
}
