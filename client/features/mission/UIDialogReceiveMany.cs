namespace Quorel.Features.Mission;

/// <summary>A dialog's content: everything that was received at once, each thing with its number.</summary>
public sealed class UIDialogReceiveMany : Component
{
    public const string Path = "Prefab/UI/Challenge/DialogContM_ReceiveReward";

    [Authored] Label m_label = null!, m_sums = null!;
    [Authored] Grid m_grid = null!;
    [Authored] RewardItemInfo[] m_reward = [];

    /// <param name="text">The text above the rewards, which says where they are now.</param>
    /// <param name="textForMany">The text instead of pictures, when there are more different things than
    /// places.</param>
    public void Setup(IEnumerable<ItemEventInfoObject> rewards, string text, Tag tagName, string? textForMany = null)
    {
        m_label.Text = text;
        ItemEventInfoObject[] totals = [.. rewards.GroupBy(static reward => (reward.type, reward.option_id))
            .Select(static group => new ItemEventInfoObject
            {
                type = group.Key.type, option_id = group.Key.option_id, num = group.Sum(static reward => reward.num)
            })];
        m_grid.Object.Active = totals.Length <= m_reward.Length;
        string? totalsText = textForMany ?? SysString.GetRewardMany(
            [.. totals.Select(static total => new Sys.RewardItem(total.type, total.num, total.option_id))]);
        m_sums.Text = m_grid.Object.Active ? "" : totalsText ?? "";
        for (int i = 0; i < m_reward.Length; i++)
        {
            m_reward[i].Setup(totals.ElementAtOrDefault(i), tagName);
            m_grid.Object.Children[i].Active = i < totals.Length;
        }
        m_grid.Arrange();
    }
}
