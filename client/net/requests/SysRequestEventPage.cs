/*
 * Asks for an event's page with the same call as SysRequestEventTop.Event.
 */
namespace Quorel.Net.Requests;

[ForPatches]
public static class SysRequestEventPage
{
    public static void Event(int eventId, Action<enStatusCode> callback) =>
        SysRequest.Request(Calls.MypageEventmypage, callback, new() { event_id = eventId });
}
