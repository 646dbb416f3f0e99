namespace Quorel.Features.Shop;

/// <summary>The dialog in which the player uses up things to read, which bring experience.</summary>
public sealed class UIDialogGetEXP : UIDialogRecoverBase
{
    protected override Sys.ItemEffectType m_type => Sys.ItemEffectType.EXP;
    protected override List<RefillOption> Options => [.. ItemOptions(SysUser.GetEXPItemList())];

    public override void Additional(Action? finishDel, Tag tagName)
    {
        base.Additional(finishDel, tagName);
        ShowGauge(PathRank, tagName);
    }
}
