using ItemType = Quorel.Features.Friend.AppSceneFriend.ItemType;

namespace Quorel.Features.Friend;

/// <summary>
/// The four lists of the friends' screen, made anew from the server's answers. Before the first one they are empty.
/// </summary>
public sealed class FriendDataManager
{
    readonly List<FriendData>[] m_lists = [[], [], [], []];

    /// <summary>Friends, those whom the player has asked, those who wait for an answer, and strangers.</summary>
    public List<FriendData> this[ItemType list] => m_lists[(int)list];

    public void RenewAll() => Renew(Enum.GetValues<ItemType>());

    public void Renew(params ItemType[] lists)
    {
        foreach (var list in lists)
        {
            uint[] seen = [.. this[list].Where(static one => !one.isNew).Select(static one => one.playerId)];
            m_lists[(int)list] = list switch
            {
                ItemType.Friend => FriendData.CreateFriends(),
                ItemType.Ask => FriendData.CreateAsks(),
                ItemType.Wait => FriendData.CreateWaits(),
                _ => FriendData.CreateInfoSearchs(),
            };
            // The answer may be older than the player's look at the list.
            foreach (var one in this[list]) one.isNew &= !seen.Contains(one.playerId);
        }
    }

    /// <summary>Somebody has been asked: they are no stranger any more, and a friend if they had asked, too.</summary>
    public void ResponseRequest(uint playerId)
    {
        this[ItemType.Search].RemoveAll(one => one.playerId == playerId);
        Renew(ItemType.Friend, ItemType.Ask, ItemType.Wait);
    }
}
