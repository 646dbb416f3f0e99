namespace Quorel.Net.Requests;

public static class SysRequestCardAlbum
{
    public static void CardAlbumRead(IReadOnlyList<int> cardFirstTimeViewId, Action<enStatusCode> callback) =>
        SysRequest.Request(enApiType.CardalbumRead, callback,
            new Api.Cardalbum.Read.Request.Main { card_album_id_list = [.. cardFirstTimeViewId] });
}
