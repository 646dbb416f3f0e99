namespace Quorel.Features.Shop;

/// <summary>
/// A gauge for LP or SP, which also follows while they grow, or for the experience until the next rank.
/// </summary>
public sealed class RecoverGauge : Component
{
    static readonly Colour s_enough = Colour.Parse("2D2145"), s_tooLittle = Colour.Parse("B52B3D");

    [Authored] public Sys.ItemEffectType m_type;
    [Authored] Sprite m_gauge = null!;
    [Authored] Label m_text = null!, m_number = null!;
    long m_shown = -1;

    public int Need { get; set; }

    protected override void Shown() => m_shown = -1;

    protected override void Tick(float step)
    {
        if (m_type == Sys.ItemEffectType.EXP) ShowRank();
        else if (m_type == Sys.ItemEffectType.SP) Show(AppUser.Sp, AppUser.SpMax, SysString.Sp, Notice.Di_Recov_NeedSp);
        else Show(AppUser.Lp, AppUser.LpMax, SysString.Lp, Notice.Di_Recov_Need);
    }

    void Show(int have, int most, string? name, Notice need)
    {
        if (m_shown == have) return;
        m_shown = have;
        m_gauge.Filled = most == 0 ? 0 : Math.Min(1, have / (float)most);
        m_number.Text = $"{have}/{most}";
        m_number.Tint = have < Need ? s_tooLittle : s_enough;
        m_text.Text = Need > 0 ? need.Text(Need) : name ?? "";
    }

    void ShowRank()
    {
        if (m_shown == SysUser.NeedEXP) return;
        m_shown = SysUser.NeedEXP;
        m_gauge.Filled = SysUser.ExpFillAmount;
        m_text.Text = $"{Common.Rank.Text()} {AppUser.Rank}";
        m_number.Text = (AppUser.Rank < AppUser.RankMax ? Notice.Di_Exp_Need : Notice.Di_Exp_NeedTop).Text(m_shown);
    }
}
