namespace Quorel.Net.Requests;

public static class SysRequestExchange
{
    public static void Exchange(int exchangeId, int count, Action<enStatusCode> callback) =>
        SysRequest.Request(enApiType.ExchangeChange, callback,
            new Api.Exchange.Change.Request.Main { exchange_id = exchangeId, count = count });

    public static void Get(Action<enStatusCode> callback) =>
        SysRequest.Request(enApiType.ExchangeGet, callback);
}
