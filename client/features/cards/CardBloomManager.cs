using AlbumType = Quorel.Core.Sys.AlbumType;

namespace Quorel.Features.Cards;

/// <summary>Knows how often each card of the player's album has bloomed at most.</summary>
public sealed class CardBloomManager : SingletonComponent<CardBloomManager>
{
    readonly Dictionary<int, int> m_bloomDict = [];

    /// <summary>The album from which the blooms were collected. The server's answers bring a new one.</summary>
    UCardAlbumObject[]? m_album;

    /// <summary>Returns how often the player has had a card bloom at most, from 0 to 2.</summary>
    /// <param name="bloom_group_id">The number that a card keeps when it blooms.</param>
    public int GetBloomNum(int bloom_group_id)
    {
        if (m_album != SysUser.User.u_card_album && SysMaster.Instance.m_card != null) CollectBlooms();
        return m_bloomDict.GetValueOrDefault(bloom_group_id);
    }

    void CollectBlooms()
    {
        m_bloomDict.Clear();
        m_album = SysUser.User.u_card_album;
        foreach (var albumRow in m_album ?? [])
            if (albumRow.get_type != (int)AlbumType.OthersCard && SysMaster.GetCardObject(albumRow.card_id) is { } card)
                m_bloomDict[card.bloom_group_id] = Math.Max(card.bloom,
                    m_bloomDict.GetValueOrDefault(card.bloom_group_id));
    }
}
