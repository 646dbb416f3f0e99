/*
 * Polls the player's amounts on each Tick, but redraws the sprite and labels only when the polled
 * number differs from m_shownValue, the last one drawn.
 */
namespace Quorel.Features.Shop;

/// <summary>
/// A gauge for LP, for SP, or for the experience until the next rank. LP and SP grow in time, and the gauge with them.
/// </summary>
public sealed class RecoverGauge : Component
{
    static readonly Colour s_enoughColour = Colour.Parse("2D2145"), s_tooLittleColour = Colour.Parse("B52B3D");

    [Authored] public Sys.ItemEffectType m_type;
    [Authored] Sprite m_gauge = null!;
    [Authored] Label m_text = null!, m_number = null!;
    long m_shownValue = -1;

    /// <summary>
    /// Read only during a redraw, so set it before the first Tick after the gauge is shown. At 0,
    /// the label gives the plain name instead of a need.
    /// </summary>
    public int NeededAmount { get; set; }

    /// <summary>
    /// Makes the next Tick redraw even at an unchanged amount, which also picks up a new maximum or
    /// NeededAmount.
    /// </summary>
    protected override void Shown() => m_shownValue = -1;

    protected override void Tick(float step)
    {
        if (m_type == Sys.ItemEffectType.EXP) ShowRank();
        else if (m_type == Sys.ItemEffectType.SP) Show(AppUser.Sp, AppUser.SpMax, SysString.Sp, Notice.Di_Recov_NeedSp);
        else Show(AppUser.Lp, AppUser.LpMax, SysString.Lp, Notice.Di_Recov_Need);
    }

    void Show(int value, int maxValue, string? name, Notice needText)
    {
        if (m_shownValue == value) return;
        m_shownValue = value;
        // The cast avoids whole-number division: 30 of 60 fills 0.5, while 80 of 60 stops at 1.
        m_gauge.Filled = maxValue == 0 ? 0 : Math.Min(1, value / (float)maxValue);
        m_number.Text = $"{value}/{maxValue}";
        m_number.Tint = value < NeededAmount ? s_tooLittleColour : s_enoughColour;
        m_text.Text = NeededAmount > 0 ? needText.Text(NeededAmount) : name ?? "";
    }

    void ShowRank()
    {
        if (m_shownValue == SysUser.NeedEXP) return;
        m_shownValue = SysUser.NeedEXP;
        m_gauge.Filled = SysUser.ExpFillAmount;
        m_text.Text = $"{Common.Rank.Text()} {AppUser.Rank}";
        m_number.Text = (AppUser.Rank < AppUser.RankMax ? Notice.Di_Exp_Need : Notice.Di_Exp_NeedTop)
            .Text(m_shownValue);
    }
}
