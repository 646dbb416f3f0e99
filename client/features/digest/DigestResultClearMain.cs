namespace Quorel.Features.Digest;

/// <summary>"Cleared" falls onto the boards, and the thud throws everybody into the air.</summary>
public sealed class DigestResultClearMain : DigestResultBanner
{
    protected override (string Sound, string Move, string Face, string Voice) Ways =>
        ("se_Digest01", "cheer", "Laugh", "digest04");

    public const string Settled = "Settled", SettledHigh = "SettledHigh";

    bool m_settled, m_high;

    /// <summary>Makes room for those who now stand on the paper.</summary>
    public void Settle()
    {
        (m_settled, m_high) = (true, WindowFit.IsUpright);
        m_banner.Restart(m_high ? SettledHigh : Settled);
    }

    /// <summary>When the window is turned, the paper's edge is elsewhere.</summary>
    protected override void Tick(float step)
    {
        if (m_settled && m_high != WindowFit.IsUpright) Settle();
    }
}
