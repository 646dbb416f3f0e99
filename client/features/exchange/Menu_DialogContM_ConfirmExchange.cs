/*
 * Fills the dialog from an offer and a count: the same routine draws each cost slot and the reward
 * slot, with amounts multiplied by the count.
 */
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

        /// <summary>
        /// Takes a cost as well as a reward, despite the parameter's name; null hides the slot.
        /// </summary>
        public void Setup(int exchangeCount, ItemEventInfoObject? reward)
        {
            m_place.Active = reward != null;
            if (reward == null) return;
            m_texture.Texture = AppResourceManager.Load<Texture>(
                SysPath.GetIcon(reward.type, reward.option_id), AppSceneExchange.TagName);
            TouchEvents.Of(m_texture).Click = _ => ExchangeDialogManager.InItemInfo(reward);
            m_labelName.Text = SysString.GetRewardItem(reward.type, reward.option_id,
                SysString.CardNameType.CardName_CharaName_twoLine, SysString.TitleNameType.TwoLine);
            // The total for all exchanges: 20 apiece, taken 3 times, gives 60.
            m_labelNum.Text = SysString.GetRewardCount(reward.type, reward.num * exchangeCount, reward.option_id);
        }
    }

    [Authored] NameAria[] m_before = [];
    [Authored] NameAria m_after = null!;

    public void Setup(int count, Offer offer)
    {
        // Loops over the slots, not the costs, so that a slot without a cost receives null and
        // hides.
        for (int i = 0; i < m_before.Length; i++) m_before[i].Setup(count, offer.Costs.ElementAtOrDefault(i));
        m_after.Setup(count, offer.Reward);
    }
}
