/*
 * Marks card album entries as read, sending the given ids in a single request.
 */
namespace Quorel.Net.Requests;

public static class SysRequestCardAlbum
{
    public static void CardAlbumRead(IReadOnlyList<int> cardAlbumIds, Action<enStatusCode> callback) =>
        SysRequest.Request(Calls.CardalbumRead, callback, new() { card_album_id_list = [.. cardAlbumIds] });
}
