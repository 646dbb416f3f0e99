using Comm.Core.Api.GenericObjects.Others;

namespace Quorel.Features.Friend;

/// <summary>The four lists of the friends' screen, made anew from the server's answers. Before the first one they are empty.</summary>
public sealed class FriendDataManager
{
    public enum ItemType { Friend, Ask, Wait, Search }

    static Net.DataStore.FriendBundleData Lists => SysRequest.Store.friendBundleData;

    readonly List<FriendData>[] m_lists = [[], [], [], []];

    /// <summary>Hears that a list has changed.</summary>
    public Action<ItemType>? Renewed { get; set; }

    /// <summary>Friends, those whom the player has asked, those who wait for an answer, and strangers.</summary>
    public List<FriendData> this[ItemType list] => m_lists[(int)list];

    public void Renew(params ItemType[] lists)
    {
        foreach (var list in lists.Length == 0 ? Enum.GetValues<ItemType>() : lists)
        {
            m_lists[(int)list] = FriendData.Create(EntriesOf(list));
            Renewed?.Invoke(list);
        }
    }

    static FriendListObject[]? EntriesOf(ItemType list) => list switch
    {
        ItemType.Friend => Lists.friendList,
        ItemType.Ask => Lists.friendRequestList,
        ItemType.Wait => Lists.friendAcceptList,
        _ => Lists.guestList,
    };

    /// <summary>Somebody has been asked: they are no stranger any more.</summary>
    public void ResponseRequest(uint playerId)
    {
        this[ItemType.Search].RemoveAll(one => one.playerId == playerId);
        Renewed?.Invoke(ItemType.Search);
        Renew(ItemType.Friend, ItemType.Ask);
    }
}
