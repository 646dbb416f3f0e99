/*
 * Sends a card change for an event, with changeCardBit passed on just as the caller built it.
 */
namespace Quorel.Net.Requests;

public static class SysRequestTipping
{
    public static void Change(int eventId, int changeCardBit, Action<enStatusCode> callback) =>
        SysRequest.Request(Calls.TippingChange, callback,
            new() { event_id = eventId, change_card_bit = changeCardBit });
}
