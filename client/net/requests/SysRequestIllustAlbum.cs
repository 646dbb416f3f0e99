/*
 * Asks for the illustration album and marks its entries as read, sending the given ids in a single
 * request.
 */
namespace Quorel.Net.Requests;

public static class SysRequestIllustAlbum
{
    public static void IllustAlbumRead(IReadOnlyList<int> illustAlbumIds, Action<enStatusCode> callback) =>
        SysRequest.Request(Calls.IllustalbumRead, callback, new() { illust_album_id_list = [.. illustAlbumIds] });

    public static void IllustAlbumGet(Action<enStatusCode> callback) =>
        SysRequest.Request(Calls.IllustalbumGet, callback);
}
