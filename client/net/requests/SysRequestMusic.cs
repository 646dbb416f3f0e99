namespace Quorel.Net.Requests;

public static class SysRequestMusic
{
    public static void Read(int[] musicIdList, Action<enStatusCode> callback) =>
        SysRequest.Request(enApiType.MusicRead, callback,
            new Api.Music.Read.Request.Main { music_id_list = musicIdList });

    public static void Get(Action<enStatusCode> callback) =>
        SysRequest.Request(enApiType.MusicGet, callback);
}
