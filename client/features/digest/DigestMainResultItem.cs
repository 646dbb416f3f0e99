namespace Quorel.Features.Digest;

/// <summary>The chests on the paper with a show's results. They open one after another.</summary>
public sealed class DigestMainResultItem : Component
{
    /// <summary>A chest with a reward.</summary>
    public sealed class DropItem : Component
    {
        [Authored, Plays("Closed", "Change", "After")] Animator m_drop = null!;
        [Authored] Picture m_icon = null!;
        [Authored] Label m_num = null!;

        public void Init(ItemEventInfoObject? reward, Tag tagName)
        {
            Object.Active = reward != null;
            if (reward == null) return;
            m_icon.Texture = AppResourceManager.Load<Texture>(SysPath.GetIcon(reward.type, reward.option_id), tagName);
            m_num.Text = SysString.GetRewardCount(reward.type, reward.num, reward.option_id);
        }

        public IEnumerator Change()
        {
            m_drop.Restart("Change");
            yield return Wait.Seconds(m_drop.Length);
        }

        public void ShowAsOpen() => m_drop.Restart("After");
    }

    [Authored] DropItem[] m_dropItem = [];

    /// <summary>The number of chests that this show has.</summary>
    public int Count { get; private set; }

    public void Init(IReadOnlyList<ItemEventInfoObject> rewards, Tag tagName)
    {
        Count = Math.Min(rewards.Count, m_dropItem.Length);
        for (int i = 0; i < m_dropItem.Length; i++) m_dropItem[i].Init(rewards.ElementAtOrDefault(i), tagName);
        // The chests are centred, however few there are.
        if (Count > 0)
        {
            float lastUsedX = m_dropItem[Count - 1].Object.Position.X;
            float widthOfUnusedPlaces = m_dropItem[^1].Object.Position.X - lastUsedX;
            Object.Position += new Vector3(widthOfUnusedPlaces / 2, 0, 0);
        }
    }

    public IEnumerator OnStart()
    {
        for (int i = 0; i < Count; i++) yield return m_dropItem[i].Change();
    }

    /// <summary>Opens all chests at once, for a player who taps.</summary>
    public void OnSkip()
    {
        for (int i = 0; i < Count; i++) m_dropItem[i].ShowAsOpen();
    }
}
