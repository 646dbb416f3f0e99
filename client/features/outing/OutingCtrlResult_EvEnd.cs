using Quorel.Features.Digest;

namespace Quorel.Features.Outing;

/// <summary>After the event nobody counts stamps any more: these are the coins.</summary>
public sealed class OutingCtrlResult_EvEnd : OutingCtrlBase
{
    [Authored] OutingMainPoint m_ctrlCoin = null!;

    /// <param name="before">What the player had when the outing began.</param>
    public void Init(ShowResult result, long before)
    {
        m_ctrlCoin.SetNumPt(result.Coins, before, SysUser.CoinCount);
        SetTresure(result.Finds);
    }

    protected override IEnumerator Count() => m_ctrlCoin.PointEffect();
    protected override void Settle() => m_ctrlCoin.SetPoint();
}
