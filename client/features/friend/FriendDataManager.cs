using ItemType = Quorel.Features.Friend.AppSceneFriend.ItemType;

namespace Quorel.Features.Friend;

/// <summary>
/// The four lists of the friends' screen, made anew from the server's answers. They are empty before the first answer.
/// </summary>
public sealed class FriendDataManager
{
    readonly List<FriendData>[] m_lists = [[], [], [], []];

    /// <summary>
    /// The players in a list: friends, players who were asked, players who wait for an answer, or strangers.
    /// </summary>
    public List<FriendData> this[ItemType listType] => m_lists[(int)listType];

    public void RenewAll() => Renew(Enum.GetValues<ItemType>());

    public void Renew(params ItemType[] lists)
    {
        foreach (var listType in lists)
        {
            uint[] seenPlayerIds = [.. this[listType].Where(static one => !one.isNew)
                .Select(static one => one.playerId)];
            m_lists[(int)listType] = listType switch
            {
                ItemType.Friend => FriendData.CreateFriends(),
                ItemType.Ask => FriendData.CreateAsks(),
                ItemType.Wait => FriendData.CreateWaits(),
                _ => FriendData.CreateInfoSearchs(),
            };
            // The server may have written its answer before the player looked at the list. Then it still calls people
            // new whom the player has seen.
            foreach (var friend in this[listType]) friend.isNew &= !seenPlayerIds.Contains(friend.playerId);
        }
    }

    /// <summary>
    /// Updates the lists after a friend request: the player who was asked is no stranger any more, and a friend if the
    /// two have asked each other.
    /// </summary>
    public void ResponseRequest(uint playerId)
    {
        this[ItemType.Search].RemoveAll(one => one.playerId == playerId);
        Renew(ItemType.Friend, ItemType.Ask, ItemType.Wait);
    }
}
