using Quorel.Features.Digest;

namespace Quorel.Features.Outing;

/// <summary>The results after the event's end: coins are counted instead of stamps.</summary>
public sealed class OutingCtrlResult_EvEnd : OutingCtrlBase
{
    [Authored] OutingMainPoint m_ctrlCoin = null!;

    /// <param name="coinsBefore">The player's coins when the outing began.</param>
    public void Init(ShowResult result, long coinsBefore)
    {
        m_ctrlCoin.SetNumPt(result.Coins, coinsBefore, SysUser.CoinCount);
        ShowChests(result.ChestRewards);
    }

    protected override IEnumerator CountUp() => m_ctrlCoin.PointEffect(); // the number runs up
    protected override void ShowFinalNumbers() => m_ctrlCoin.SetPoint(); // the whole number at once
}
