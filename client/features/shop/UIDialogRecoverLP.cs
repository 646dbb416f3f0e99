namespace Quorel.Features.Shop;

/// <summary>The dialog with food and pearls that refill LP, the stamina for lessons.</summary>
public sealed class UIDialogRecoverLP : UIDialogRecoverBase
{
    const int DefaultDiamondUsage = 5;

    RecoverGauge m_gauge = null!;

    protected override Sys.ItemEffectType m_type => Sys.ItemEffectType.LP;
    protected override List<RefillOption> Options =>
        [.. ItemOptions(SysUser.GetLpItemList()), new(Item: null, DefaultDiamondUsage)];

    /// <summary>The LP that the player wants to spend; 0 when nothing is planned.</summary>
    public int NeededLp { get; set; }

    public override void Additional(Action? finishDel, Tag tagName)
    {
        base.Additional(finishDel, tagName);
        m_gauge = ShowGauge(PathGauge, tagName);
    }

    public override void In(ObjectDelegate? finishDel = null, ObjectDelegate? updateDel = null)
    {
        m_gauge.NeededAmount = NeededLp;
        base.In(finishDel, updateDel);
    }
}
