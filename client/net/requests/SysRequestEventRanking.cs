/*
 * Asks for one page of an event's ranking, so further pages need further calls.
 */
namespace Quorel.Net.Requests;

public static class SysRequestEventRanking
{
    public static void EventRanking(int eventId, uint pageNo, Action<enStatusCode> callback) =>
        SysRequest.Request(Calls.MypageEventranking, callback, new() { event_id = eventId, page_no = pageNo });
}
