namespace Quorel.Features.Digest;

/// <summary>The banner for a cleared show. It falls onto the stage and throws the whole cast into the air.</summary>
public sealed class DigestResultClearMain : DigestResultBanner
{
    /// <summary>What the lead says after a cleared show.</summary>
    const string WonVoice = "digest04";

    protected override (string Sound, string Move, string Face, string Voice) Reaction =>
        (AppSceneDigestMain.WinCue, "cheer", "Laugh", WonVoice);

    public const string Settled = "Settled", SettledHigh = "SettledHigh";

    bool m_hasMovedAside, m_wasWindowUpright;

    /// <summary>Moves the banner out of the way of the cast, which now stands on the paper with the results.</summary>
    public void MoveAside()
    {
        m_hasMovedAside = true;
        m_wasWindowUpright = WindowFit.IsUpright;
        m_banner.Restart(m_wasWindowUpright ? SettledHigh : Settled);
    }

    /// <summary>
    /// Moves the banner again when the window becomes upright or wide, because the cast stands elsewhere then.
    /// </summary>
    protected override void Tick(float step)
    {
        if (m_hasMovedAside && m_wasWindowUpright != WindowFit.IsUpright) MoveAside();
    }
}
