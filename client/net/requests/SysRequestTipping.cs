namespace Quorel.Net.Requests;

public static class SysRequestTipping
{
    public static void Change(int eventId, int changeCardBit, Action<enStatusCode> callback) =>
        SysRequest.Request(enApiType.TippingChange, callback,
            new Api.Tipping.Change.Request.Main { event_id = eventId, change_card_bit = changeCardBit });
}
