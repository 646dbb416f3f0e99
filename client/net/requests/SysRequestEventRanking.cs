namespace Quorel.Net.Requests;

public static class SysRequestEventRanking
{
    public static void EventRanking(int eventId, uint pageNo, Action<enStatusCode> callback) =>
        SysRequest.Request(enApiType.MypageEventranking, callback,
            new Api.Mypage.Eventranking.Request.Main { event_id = eventId, page_no = pageNo });
}
