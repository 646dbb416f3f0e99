namespace Quorel.Features.Mission;

/// <summary>
/// The content of a dialog about an item: its picture, what the item is for, and how many the player has.
/// </summary>
public sealed class UIDialogItemInfo : Component
{
    [Authored] Picture m_texture = null!;
    [Authored] Label m_labelDetail = null!, m_labelHaveNum = null!;

    public void Set(int itemType, int? option_id, Tag tagName)
    {
        m_texture.Texture = AppResourceManager.Load<Texture>(SysPath.GetIcon(itemType, option_id), tagName);
        string ownedText = Sys.GetFixedString(m_labelHaveNum,
            SysString.CreateSeparatedString(SysUser.GetRewardItemCount(itemType, option_id))
                + SysString.GetRewardUnit(itemType, option_id)) ?? "";
        // For an item without a description, the owned number stands in the description's place.
        string? description = SysString.GetRewardDetail(itemType, option_id);
        bool hasDescription = !string.IsNullOrEmpty(description);
        m_labelDetail.Text = hasDescription ? description! : ownedText;
        m_labelHaveNum.Text = hasDescription ? ownedText : "";
    }
}
