namespace Quorel.Net.Requests;

public static class SysRequestShop
{
    public static void Cardmax(int openCardMaxCount, Action<enStatusCode> callback) =>
        SysRequest.Request(enApiType.ShopCardmax, callback,
            new Api.Shop.Cardmax.Request.Main { open_card_max_count = openCardMaxCount });

    public static void Support(Action<enStatusCode> callback) =>
        SysRequest.Request(enApiType.ShopSupport, callback);
}
