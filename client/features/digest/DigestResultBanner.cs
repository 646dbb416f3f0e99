namespace Quorel.Features.Digest;

/// <summary>A word that comes down onto the stage, what the company makes of it, and what the lead says.</summary>
public abstract class DigestResultBanner : Component
{
    /// <summary>When it has come down, in seconds.</summary>
    const float Thud = 0.25f;

    [Authored, Plays("Off", "In")] protected Animator m_banner = null!;

    protected abstract (string Sound, string Move, string Face, string Voice) Ways { get; }

    /// <summary>Makes room.</summary>
    public void Go() => m_banner.Restart("Off");

    /// <summary>From the moment when the word is down.</summary>
    protected virtual IEnumerator React(DigestMain view) => view.Company(Ways.Move, Ways.Face);

    /// <param name="lead">Who speaks, by their character's number.</param>
    public IEnumerator In(DigestMain view, int lead)
    {
        m_banner.Restart("In");
        yield return Wait.Seconds(Thud);
        AppSceneDigestMain.Sound(SysSound.GetDigestSe(), Ways.Sound);
        Run(React(view));
        yield return Wait.Seconds(m_banner.Length - Thud);
        AppCueSheetManager.Instance?.getCueSheet(SysSound.GetInGameVoice(lead).cueSheetName)?.playVoice(Ways.Voice);
    }
}
