/*
 * Fills one row of the refill list, either for an item or for pearls. The list calls Init or
 * InitDiamond for each row; both work out their texts, then pass through Show for the labels and
 * SetUpButton for the button. A press only hands the choice to the manager, which asks the player
 * and sends the request.
 */
namespace Quorel.Features.Shop;

/// <summary>One way to refill something: what it is, how many there are, and the button that uses it.</summary>
public sealed class UIDialogRecoverItem : UIScrollViewItem
{
    [Authored] Picture m_img = null!;
    [Authored] Label m_labelNum = null!, m_labelName = null!, m_labelInfo = null!, m_labelLimit = null!;
    [Authored] CommonButton m_col = null!;

    /// <param name="usedCount">How many are used at once.</param>
    public void Init(int id, int usedCount, UIDialogRecoverManager manager)
    {
        var ownItem = SysUser.GetItemObject(id);
        var effect = (Sys.ItemEffectType)(SysMaster.GetItemObject(id)?.effect_type ?? 0);
        string name = SysString.GetItemName(id) ?? "";
        // Several buns can be eaten at once, so a text of their own is followed by what all of them give together.
        string? foodText = (Sys.ItemID)id switch
        {
            Sys.ItemID.Pebbman => FixedStringAppStringD_ItemText.ID.ItemText006_01.Text(), // a bun
            Sys.ItemID.Limit_Pebbman => FixedStringAppStringD_ItemText.ID.ItemText036_01.Text(), // a bun
            _ => null,
        };
        // An item that the player doesn't own shows a count of 0 and no expiry date.
        Show(SysPath.GetItem(id), ownItem?.num ?? 0,
            effect == Sys.ItemEffectType.SP ? Notice.Di_Item_Number.Text(name, usedCount) : name,
            foodText != null ? $"{foodText} {GainText(usedCount)}" : SysString.GetItemDetail(id),
            ownItem?.consume_date, manager.TagName);
        SetUpButton(effect, () => manager.PressUseItem(id, usedCount));
    }

    public void InitDiamond(int num, Sys.ItemEffectType effect, UIDialogRecoverManager manager)
    {
        // Pearls fill the whole LP gauge whatever their number, so the LP text names no amount;
        // for SP, 3 pearls bring 3 points.
        string? description = effect == Sys.ItemEffectType.LP ? Notice.Diamond_Text01.Text() : GainText(num);
        Show(SysPath.GetItem((int)Sys.ItemID.Diamond), SysUser.DiamondCount, Notice.Diamond_Number.Text(num),
            description, limit: null, manager.TagName);
        SetUpButton(effect, () => manager.PressUseJewel(num, effect));
    }

    /// <summary>
    /// Callers pass the number of pieces as the points, so five buns read as 5 SP.
    /// </summary>
    static string GainText(int points) => Notice.Diamond_Text02.Text(SysString.Sp, points);

    void Show(string picture, int ownCount, string? name, string? info, string? limit, Tag tagName)
    {
        m_img.Texture = AppResourceManager.Load<Texture>(picture, tagName);
        m_labelNum.Text = SysString.FormatCount(ownCount);
        m_labelName.Text = name ?? "";
        m_labelInfo.Text = info ?? "";
        m_labelLimit.Text = string.IsNullOrEmpty(limit)
            ? ""
            : Notice.Di_Recov_Until.Text(SysRequest.StringToDate(limit));
    }

    void SetUpButton(Sys.ItemEffectType effect, Action onUse)
    {
        // Only a full LP or SP gauge blocks the button. Too few pearls don't, because the manager
        // then offers the shop. The gauge is read once here, so the manager checks it again before
        // use.
        bool canGrow = effect switch
        {
            Sys.ItemEffectType.LP => AppUser.Lp < AppUser.LpMax,
            Sys.ItemEffectType.SP => AppUser.Sp < AppUser.SpMax,
            _ => true,
        };
        if (canGrow) m_col.Enable();
        else m_col.Disable();
        m_col.SetDelegate(_ => onUse());
    }
}
