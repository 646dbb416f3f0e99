namespace Quorel.Features.Shop;

/// <summary>Things to read that bring experience. They help at every rank.</summary>
public sealed class UIDialogGetEXP : UIDialogRecoverBase
{
    protected override Sys.ItemEffectType m_type => Sys.ItemEffectType.EXP;
    protected override List<Way> Ways => [.. Things(SysUser.GetEXPItemList())];

    public override void Additional(Action? finishDel, Tag tagName)
    {
        base.Additional(finishDel, tagName);
        ShowAbove(PathRank, tagName);
    }
}
