namespace Quorel.Features.Digest;

/// <summary>"Cleared" falls onto the boards, and the thud throws everybody into the air.</summary>
public sealed class DigestResultClearMain : DigestResultBanner
{
    protected override (string Sound, string Move, string Face, string Voice) Ways =>
        ("se_Digest01", "cheer", "Laugh", "digest04");

    public const string Settled = "Settled", SettledHigh = "SettledHigh";

    /// <summary>Makes room for those who now stand on the paper.</summary>
    public void Settle() => m_banner.Restart(WindowFit.IsUpright ? SettledHigh : Settled);
}
