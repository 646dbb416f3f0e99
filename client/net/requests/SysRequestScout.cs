/*
 * Draws from a scout, exchanges a card for an item there, and asks for the exchange list and the
 * history. Each method makes one request and reports only a status to its callback.
 */
namespace Quorel.Net.Requests;

public static class SysRequestScout
{
    public static void Play(int scoutId, int consumeType, Action<enStatusCode> callback) =>
        SysRequest.Request(Calls.ScoutPlay, callback, new() { scout_id = scoutId, consume_type = consumeType });

    /// <summary>
    /// Takes three ids of the same type; swapping them compiles but names other things to the
    /// server.
    /// </summary>
    public static void Change(int scoutId, int cardId, int itemId, Action<enStatusCode> callback) =>
        SysRequest.Request(Calls.ScoutChange, callback,
            new() { scout_id = scoutId, card_id = cardId, item_id = itemId });

    public static void ChangeList(int scoutId, Action<enStatusCode> callback) =>
        SysRequest.Request(Calls.ScoutChangelist, callback, new() { scout_id = scoutId });

    public static void History(Action<enStatusCode> callback) => SysRequest.Request(Calls.ScoutHistory, callback);

    /// <summary>
    /// Goes by an event and a type of its own, and carries no scout_id.
    /// </summary>
    public static void Pebbpon(int eventId, int pebbponType, int consumeType, Action<enStatusCode> callback) =>
        SysRequest.Request(Calls.ScoutPebbpon, callback,
            new() { event_id = eventId, pebbpon_type = pebbponType, consume_type = consumeType });
}
