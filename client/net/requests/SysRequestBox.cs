/*
 * Sends the calls for the player's box: one takes entries by their numbers, the others ask for the
 * list and the history without parameters.
 */
namespace Quorel.Net.Requests;

public static class SysRequestBox
{
    public static void Get(long[] boxNoList, Action<enStatusCode> callback) =>
        SysRequest.Request(Calls.BoxGet, callback, new() { box_no_list = boxNoList });

    public static void List(Action<enStatusCode> callback) => SysRequest.Request(Calls.BoxList, callback);

    public static void History(Action<enStatusCode> callback) => SysRequest.Request(Calls.BoxHistory, callback);
}
