namespace Quorel.Net.Requests;

public static class SysRequestEventCheer
{
    public static void EventCheer(int eventId, Action<enStatusCode> callback) =>
        SysRequest.Request(enApiType.MypageEventcheer, callback,
            new Api.Mypage.Eventcheer.Request.Main { event_id = eventId });
}
