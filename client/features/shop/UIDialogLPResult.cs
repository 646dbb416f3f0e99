namespace Quorel.Features.Shop;

/// <summary>The dialog after a refill of LP or SP: what was used, and how far the gauge has risen.</summary>
public sealed class UIDialogLPResult : UIDialog
{
    public void In(UseItemInfo item)
    {
        SetTitleText(Notice.Di_Dialog_Recov_Title03.Text(item.typeString));
        ui!.FindFirst<UIDialogResultItem>()!.Init(item);
        In();
    }
}

/// <summary>The dialog after reading: the player's experience, and what has just been added.</summary>
public sealed class UIDialogEXPResult : UIDialog
{
    public void In(UseItemInfo item)
    {
        ui!.FindFirst<UIDialogResultItem>()!.InitEXP(item);
        In();
    }
}

/// <summary>
/// The content of the dialogs after a refill and after reading: how many things the player has left, and what the gauge
/// has gained.
/// </summary>
public sealed class UIDialogResultItem : Component
{
    /// <summary>The marks in a text that give what follows a colour.</summary>
    const string SpentColour = "[1374E1FF]", GainedColour = "[FF0099FF]", PlainColour = "[323232FF]";

    [Authored]
    Label m_labelText = null!, m_labelHave = null!, m_labelHaveNum = null!, m_labelRecoverType = null!,
        m_labelRecoverNum = null!;

    public void Init(UseItemInfo usedItem)
    {
        bool usesPearls = usedItem.recoverType == Sys.RecoverType.Diamond;
        m_labelText.Text = (usesPearls ? Notice.Di_Dialog_Recov_Text05 : Notice.Di_Dialog_Recov_Text04)
            .Text(usesPearls ? usedItem.typeString : usedItem.itemName, usedItem.typeString);
        m_labelHave.Text = SysString.GetCommon(usesPearls ? Common.HaveDiamond : Common.HaveNumber) ?? "";
        m_labelHaveNum.Text = $"{usedItem.haveNum:#,0} → {SpentColour}{usedItem.haveNum - usedItem.count:#,0}";
        m_labelRecoverType.Text = usedItem.typeString;
        int currentValue = usedItem.effectType == Sys.ItemEffectType.SP ? AppUser.Sp : AppUser.Lp;
        m_labelRecoverNum.Text =
            $"{currentValue - usedItem.Gain} → {GainedColour}{currentValue}{PlainColour} (+{usedItem.Gain:#,0})";
    }

    public void InitEXP(UseItemInfo item)
    {
        m_labelText.Text = Notice.Di_Dialog_Exp_Text04.Text(item.itemName);
        m_labelHave.Text = Common.HaveNumber.Text();
        m_labelHaveNum.Text = $"{item.haveNum:#,0} → {SpentColour}{item.haveNum - item.count:#,0}";
        m_labelRecoverType.Text = Common.GetExp.Text();
        long experience = SysUser.User.u_status!.player_exp;
        m_labelRecoverNum.Text = $"{GainedColour}{experience:#,0}{PlainColour} (+{item.Gain:#,0})";
    }
}
