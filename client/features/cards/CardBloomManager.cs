namespace Quorel.Features.Cards;

/// <summary>The furthest bloom that the player's album has of each group of cards.</summary>
public sealed class CardBloomManager : SingletonComponent<CardBloomManager>
{
    /// <summary>Known to the album without having been the player's.</summary>
    const int OnlyKnown = 2;

    readonly Dictionary<int, int> m_bloomDict = [];

    /// <summary>The album that was looked through; answers bring a new one.</summary>
    UCardAlbumObject[]? m_album;

    /// <summary>0 while nothing of the group has bloomed.</summary>
    public int GetBloomNum(int bloom_group_id)
    {
        if (m_album != SysUser.User.u_card_album && SysMaster.Instance.m_card != null) Collect();
        return m_bloomDict.GetValueOrDefault(bloom_group_id);
    }

    void Collect()
    {
        m_bloomDict.Clear();
        m_album = SysUser.User.u_card_album;
        foreach (var row in m_album ?? [])
            if (row.get_type != OnlyKnown && SysMaster.GetCardObject(row.card_id) is { } card)
                m_bloomDict[card.bloom_group_id] = Math.Max(card.bloom,
                    m_bloomDict.GetValueOrDefault(card.bloom_group_id));
    }
}
