/*
 * Asks for the player's music and marks pieces as read by their ids.
 */
namespace Quorel.Net.Requests;

public static class SysRequestMusic
{
    public static void Read(int[] musicIdList, Action<enStatusCode> callback) =>
        SysRequest.Request(Calls.MusicRead, callback, new() { music_id_list = musicIdList });

    public static void Get(Action<enStatusCode> callback) => SysRequest.Request(Calls.MusicGet, callback);
}
