namespace Quorel.Net.Requests;

public static class SysRequestEventTop
{
    public static void Event(int eventId, Action<enStatusCode> callback) =>
        SysRequest.Request(enApiType.MypageEventmypage, callback,
            new Api.Mypage.Eventmypage.Request.Main { event_id = eventId });
}
