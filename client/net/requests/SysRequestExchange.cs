/*
 * Trades through one exchange offer, count times in a single request, or asks for the offers
 * without parameters.
 */
namespace Quorel.Net.Requests;

public static class SysRequestExchange
{
    public static void Exchange(int exchangeId, int count, Action<enStatusCode> callback) =>
        SysRequest.Request(Calls.ExchangeChange, callback, new() { exchange_id = exchangeId, count = count });

    public static void Get(Action<enStatusCode> callback) => SysRequest.Request(Calls.ExchangeGet, callback);
}
