namespace Quorel.Features.Digest;

/// <summary>The chests that row A hands back. They open one after the other.</summary>
public sealed class DigestMainResultItem : Component
{
    /// <summary>A chest, out of which something hops.</summary>
    public sealed class DropItem : Component
    {
        [Authored, Plays("Closed", "Change", "After")] Animator m_drop = null!;
        [Authored] Picture m_icon = null!;
        [Authored] Label m_num = null!;

        public void Init(ItemEventInfoObject? found, Tag tagName)
        {
            Object.Active = found != null;
            if (found == null) return;
            m_icon.Texture = AppResourceManager.Load<Texture>(SysPath.GetIcon(found.type, found.option_id), tagName);
            m_num.Text = SysString.GetRewardCount(found.type, found.num, found.option_id);
        }

        public IEnumerator Change()
        {
            m_drop.Restart("Change");
            yield return Wait.Seconds(m_drop.Length);
        }

        public void After() => m_drop.Restart("After");
    }

    [Authored] DropItem[] m_dropItem = [];

    /// <summary>Those that there are for this show.</summary>
    public int Count { get; private set; }

    public void Init(IReadOnlyList<ItemEventInfoObject> found, Tag tagName)
    {
        Count = Math.Min(found.Count, m_dropItem.Length);
        for (int i = 0; i < m_dropItem.Length; i++) m_dropItem[i].Init(found.ElementAtOrDefault(i), tagName);
        // However few there are, they stand in the middle.
        if (Count > 0)
            Object.Place += new Vector3((m_dropItem[^1].Object.Place.X - m_dropItem[Count - 1].Object.Place.X) / 2, 0,
                0);
    }

    public IEnumerator OnStart()
    {
        for (int i = 0; i < Count; i++) yield return m_dropItem[i].Change();
    }

    /// <summary>All are open, for whoever doesn't wait.</summary>
    public void OnSkip()
    {
        for (int i = 0; i < Count; i++) m_dropItem[i].After();
    }
}
