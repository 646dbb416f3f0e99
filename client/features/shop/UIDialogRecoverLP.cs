namespace Quorel.Features.Shop;

/// <summary>Food and pearls that refill the stamina for lessons.</summary>
public sealed class UIDialogRecoverLP : UIDialogRecoverBase
{
    const int DefaultDiamondUsage = 5;

    RecoverGauge m_gauge = null!;

    protected override Sys.ItemEffectType m_type => Sys.ItemEffectType.LP;
    protected override List<Way> Ways => [.. Things(SysUser.GetLpItemList()), new(null, DefaultDiamondUsage)];

    /// <summary>What the player wants to spend; 0 when nothing is planned.</summary>
    public int Need { get; set; }

    public override void Additional(Action? finishDel, string tagName)
    {
        base.Additional(finishDel, tagName);
        m_gauge = AppUIManager.CreateInstance(PathGauge, ui!, tagName).First<RecoverGauge>()!;
    }

    public override void In(ObjectDelegate? finishDel = null, ObjectDelegate? updateDel = null)
    {
        m_gauge.Need = Need;
        base.In(finishDel, updateDel);
    }
}

/// <summary>How much LP or SP there is, while it grows.</summary>
public sealed class RecoverGauge : Component
{
    static readonly Colour s_enough = Colour.Parse("2D2145"), s_tooLittle = Colour.Parse("B52B3D");

    [Authored] public bool m_isSp;
    [Authored] Sprite m_gauge = null!;
    [Authored] Label m_text = null!, m_number = null!;
    int m_shown = -1;

    public int Need { get; set; }

    protected override void Shown() => m_shown = -1;

    protected override void Tick(float step)
    {
        var (have, most) = m_isSp ? (AppUser.Sp, AppUser.SpMax) : (AppUser.Lp, AppUser.LpMax);
        if (m_shown == have) return;
        m_shown = have;
        m_gauge.Filled = most == 0 ? 0 : Math.Min(1, have / (float)most);
        m_number.Text = $"{have} / {most}";
        m_number.Tint = have < Need ? s_tooLittle : s_enough;
        m_text.Text = Need > 0
            ? (m_isSp ? Notice.Di_Recov_NeedSp : Notice.Di_Recov_Need).Text(Need)
            : (m_isSp ? SysString.Sp : SysString.Lp) ?? "";
    }
}
