/*
 * Sends the calls that make, answer and end friendships, and those that give posies. The methods
 * for one player and for all players meet in private overloads that take an array of ids. The
 * methods for all players read their ids from the lists in the data store, so they cover what the
 * last stored answer held, not what the server has by now.
 */
namespace Quorel.Net.Requests;

/// <summary>
/// The calls about friends. The server dates its lists of friends: the store keeps these dates, and the calls that mark
/// a list as read send them back.
/// </summary>
public static class SysRequestFriend
{
    /// <param name="points">Friend points gained; null when nothing was gained at all.</param>
    /// <param name="hasPlayerLeft">Whether one of the players had left the list of friends.</param>
    public delegate void PointsCallback(enStatusCode status, int? points, bool hasPlayerLeft);

    /// <summary>
    /// Read afresh at each use, so that a replaced friendBundleData is noticed.
    /// </summary>
    static DataStore.FriendBundleData Lists => SysRequest.DataStore.friendBundleData;

    /// <summary>
    /// Sends back the stored date of the list of received requests, not the present time, so the
    /// server can tell which list the player saw.
    /// </summary>
    public static void Acceptlistread(Action<enStatusCode> callback) =>
        SysRequest.Request(Calls.FriendAcceptlistread, callback,
            new() { friend_accept_list_date = AppUser.DateFriendAccept });

    public static void Listread(Action<enStatusCode> callback) =>
        SysRequest.Request(Calls.FriendListread, callback, new() { friend_list_date = AppUser.DateFriendList });

    public static void Agree(uint playerId, Action<enStatusCode> callback) => Agree([playerId], callback);
    /// <summary>
    /// Accepts the requests that others have sent, which are in friendAcceptList. DenyAll works on
    /// the same list.
    /// </summary>
    public static void AgreeAll(Action<enStatusCode> callback) => Agree(Ids(Lists.friendAcceptList), callback);

    public static void Cancel(uint playerId, Action<enStatusCode> callback) => Cancel([playerId], callback);
    /// <summary>
    /// Takes back the player's own requests, which are in friendRequestList, unlike AgreeAll and
    /// DenyAll.
    /// </summary>
    public static void CancelAll(Action<enStatusCode> callback) => Cancel(Ids(Lists.friendRequestList), callback);

    public static void Delete(uint playerId, Action<enStatusCode> callback) =>
        SysRequest.Request(Calls.FriendDelete, callback, new() { target_player_id = playerId });

    public static void Deny(uint playerId, Action<enStatusCode> callback) => Deny([playerId], callback);
    public static void DenyAll(Action<enStatusCode> callback) => Deny(Ids(Lists.friendAcceptList), callback);

    /// <summary>Sends each of these friends a posy, which brings the player points.</summary>
    public static void SendPosies(IReadOnlyList<uint> playerIds, PointsCallback callback) =>
        SysRequest.Request(Calls.FriendGood, status =>
        {
            // The stored answer is read only on success, because after a failure the store could
            // still hold that of an earlier call.
            var answer = status == enStatusCode.OK ? SysRequest.DataStore.FriendGood?.body : null;
            var gainedItems = answer?.friend_flower?.item_event_info;
            // No items give null, while items without friend points give 0. Friend points of 10
            // and 5 beside an item of another type with 3 give 15.
            int? points = gainedItems is { Length: > 0 }
                ? gainedItems.Where(item => item.type == (int)Sys.ItemType.FriendPoint).Sum(item => item.num)
                : null;
            // False also when there is no answer, since the pattern doesn't match null. So after a
            // failure the callback gets null points and false.
            bool someAreNoFriends = answer is { remove_flag: not 0 };
            callback(status, points, someAreNoFriends);
        }, new() { target_player_id_list = [.. playerIds] });

    public static void SendPosy(uint playerId, PointsCallback callback) => SendPosies([playerId], callback);
    [ForPatches]
    public static void Good(IReadOnlyList<uint> playerIds, PointsCallback callback) => SendPosies(playerIds, callback);
    [ForPatches] public static void Good(uint playerId, PointsCallback callback) => SendPosy(playerId, callback);

    /// <summary>
    /// Asks one player for friendship, by player_id. Search uses the public_id instead, and the two
    /// aren't interchangeable.
    /// </summary>
    public static void Request(uint playerId, Action<enStatusCode> callback) =>
        SysRequest.Request(Calls.FriendRequest, callback, new() { target_player_id = playerId });

    public static void Search(uint publicId, Action<enStatusCode> callback) =>
        SysRequest.Request(Calls.FriendSearch, callback, new() { public_id = publicId });

    /// <summary>
    /// A list that is null gives an empty array, so the methods for all players still send their
    /// request, with no ids in it.
    /// </summary>
    static uint[] Ids(Api.GenericObjects.Others.FriendListObject[]? list) =>
        [.. (list ?? []).Select(friend => friend.player_id)];

    static void Agree(uint[] ids, Action<enStatusCode> callback) =>
        SysRequest.Request(Calls.FriendAgree, callback, new() { target_player_id_list = ids });

    static void Cancel(uint[] ids, Action<enStatusCode> callback) =>
        SysRequest.Request(Calls.FriendCancel, callback, new() { target_player_id_list = ids });

    static void Deny(uint[] ids, Action<enStatusCode> callback) =>
        SysRequest.Request(Calls.FriendDeny, callback, new() { target_player_id_list = ids });
}
