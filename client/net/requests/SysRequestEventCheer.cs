/*
 * Sends the MypageEventcheer call for the event with this id.
 */
namespace Quorel.Net.Requests;

public static class SysRequestEventCheer
{
    public static void EventCheer(int eventId, Action<enStatusCode> callback) =>
        SysRequest.Request(Calls.MypageEventcheer, callback, new() { event_id = eventId });
}
