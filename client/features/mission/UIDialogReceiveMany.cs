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
        ItemEventInfoObject[] sums = [.. rewards.GroupBy(static one => (one.type, one.option_id))
            .Select(static same => new ItemEventInfoObject
            {
                type = same.Key.type, option_id = same.Key.option_id, num = same.Sum(static one => one.num)
            })];
        m_grid.Object.Active = sums.Length <= m_reward.Length;
        m_sums.Text = m_grid.Object.Active
            ? ""
            : textForMany
                ?? SysString.GetRewardMany([.. sums.Select(static one => new Sys.RewardItem(one.type, one.num,
                    one.option_id))]) ?? "";
        for (int i = 0; i < m_reward.Length; i++)
        {
            m_reward[i].Setup(sums.ElementAtOrDefault(i), tagName);
            m_grid.Object.Children[i].Active = i < sums.Length;
        }
        m_grid.Arrange();
    }
}
