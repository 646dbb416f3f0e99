namespace Quorel.Net.Requests;

public static class SysRequestIllustAlbum
{
    public static void IllustAlbumRead(IReadOnlyList<int> illustFirstTimeViewId, Action<enStatusCode> callback) =>
        SysRequest.Request(enApiType.IllustalbumRead, callback,
            new Api.Illustalbum.Read.Request.Main { illust_album_id_list = [.. illustFirstTimeViewId] });

    public static void IllustAlbumGet(Action<enStatusCode> callback) =>
        SysRequest.Request(enApiType.IllustalbumGet, callback);
}
