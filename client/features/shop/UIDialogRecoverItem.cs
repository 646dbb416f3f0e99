using Comm.Core.Api.GenericObjects.User;
using Quorel.Data;
using Quorel.Text;
using Quorel.Ui.List;
using System.Globalization;
using Words = Quorel.Text.FixedStringAppStringDialog.ID;

namespace Quorel.Features.Shop;

/// <summary>One way to refill something: what it is, how many there are, and the button that uses it.</summary>
public sealed class UIDialogRecoverItem : UIScrollViewItem
{
    [Authored] Picture m_img = null!;
    [Authored] Label m_labelNum = null!, m_labelName = null!, m_labelInfo = null!, m_labelLimit = null!;
    [Authored] CommonButton m_col = null!;

    public void Init(UItemObject own, UIDialogRecoverManager manager)
    {
        var item = SysMaster.GetItemObject(own.item_id);
        Show(SysPath.GetItem(own.item_id), own.num, SysString.GetItemName(own.item_id), SysString.GetItemDetail(own.item_id), own.consume_date, manager.TagName);
        Enable((Sys.ItemEffectType)(item?.effect_type ?? 0), () => manager.PressUseItem(own.item_id, 1));
    }

    public void InitDiamond(int num, Sys.ItemEffectType effect, UIDialogRecoverManager manager)
    {
        Show(SysPath.GetItem(1), SysUser.DiamondCount, string.Format(SysString.GetDialog(Words.Diamond_Number) ?? "", num), SysString.GetDialog(Words.Diamond_Text01), null, manager.TagName);
        Enable(effect, () => manager.PressUseJewel(num, effect));
    }

    void Show(string picture, int have, string? name, string? info, string? limit, string tagName)
    {
        m_img.Texture = AppResourceManager.Load<Texture>(picture, tagName);
        (m_labelNum.Text, m_labelName.Text, m_labelInfo.Text) = ($"×{have:#,0}", name ?? "", info ?? "");
        m_labelLimit.Text = string.IsNullOrEmpty(limit) ? "" : string.Format(SysString.GetDialog(Words.Di_Recov_Until) ?? "", SysRequest.StringToDate(limit).ToString("dd/MM HH:mm", CultureInfo.InvariantCulture));
    }

    void Enable(Sys.ItemEffectType effect, Action use)
    {
        if (effect != Sys.ItemEffectType.LP || AppUser.Lp < AppUser.LpMax) m_col.Enable();
        else m_col.Disable();
        m_col.SetDelegate(_ => use());
    }
}
