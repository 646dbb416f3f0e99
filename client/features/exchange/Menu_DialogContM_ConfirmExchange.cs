namespace Quorel.Features.Exchange;

/// <summary>The content of a dialog that shows what an exchange costs and what it brings.</summary>
public sealed class Menu_DialogContM_ConfirmExchange : Component
{
    public const string Path = "Prefab/UI/Menu/DialogContM_ConfirmExchange";

    [Authored]
    public sealed class NameAria
    {
        public SceneObject m_place = null!;
        public Picture m_texture = null!;
        public Label m_labelName = null!, m_labelNum = null!;

        public void Setup(int count, ItemEventInfoObject? item)
        {
            m_place.Active = item != null;
            if (item == null) return;
            m_texture.Texture = AppResourceManager.Load<Texture>(
                SysPath.GetIcon(item.type, item.option_id), AppSceneExchange.TagName);
            TouchEvents.Of(m_texture).Click = _ => ExchangeDialogManager.InItemInfo(item);
            m_labelName.Text = SysString.GetRewardItem(item.type, item.option_id,
                SysString.CardNameType.CardName_CharaName_twoLine, SysString.TitleNameType.TwoLine);
            m_labelNum.Text = SysString.GetRewardCount(item.type, item.num * count, item.option_id);
        }
    }

    [Authored] NameAria[] m_before = [];
    [Authored] NameAria m_after = null!;

    public void Setup(int count, Offer offer)
    {
        for (int i = 0; i < m_before.Length; i++) m_before[i].Setup(count, offer.Costs.ElementAtOrDefault(i));
        m_after.Setup(count, offer.Reward);
    }
}
