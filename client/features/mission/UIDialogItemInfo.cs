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
        // Where nothing needs to be explained, the number stands in the middle.
        string? detail = SysString.GetRewardDetail(itemType, option_id);
        bool hasDetail = !string.IsNullOrEmpty(detail);
        m_labelDetail.Text = hasDetail ? detail! : ownedText;
        m_labelHaveNum.Text = hasDetail ? ownedText : "";
    }
}
