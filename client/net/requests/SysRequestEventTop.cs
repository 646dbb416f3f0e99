/*
 * Asks for the page of one event through the MypageEventmypage call.
 */
namespace Quorel.Net.Requests;

public static class SysRequestEventTop
{
    public static void Event(int eventId, Action<enStatusCode> callback) =>
        SysRequest.Request(Calls.MypageEventmypage, callback, new() { event_id = eventId });
}
