namespace Quorel.Net.Requests;

public static class SysRequestPurchase
{
    /// <summary>Opens an order with the way of payment that the home page last named.</summary>
    public static void Nimbocreateorder(string productId, Action<enStatusCode> callback) =>
        SysRequest.Request(enApiType.ShopNimbocreateorder, callback, new Api.Shop.Nimbocreateorder.Request.Main
        {
            product_id = productId, type = SysRequest.Store.MypageMypage?.body?.pay_type_sdk_report ?? 0,
        });

    /// <summary>Asks in its first step whether a payment has arrived, and doesn't wait for the answer.</summary>
    public static IEnumerator CheckGameServerPayResule(string wkTradeNo, string outTradeNo,
        Action<enStatusCode> callback, Action lost)
    {
        SysRequest.Request(enApiType.ShopCheckGameServerPayResule, callback,
            new Api.Shop.CheckGameServerPayResule.Request.Main { wk_trade_no = wkTradeNo, out_trade_no = outTradeNo },
            lost);
        yield return null;
    }

    public static void Androidcheck(int productId, Action<enStatusCode> callback) =>
        SysRequest.Request(enApiType.ShopAndroidcheck, callback,
            new Api.Shop.Androidcheck.Request.Main { product_id = productId });

    public static void Androidverify(string purchaseData, string signature, Action<enStatusCode> callback) =>
        SysRequest.Request(enApiType.ShopAndroidverify, callback,
            new Api.Shop.Androidverify.Request.Main { purchase_data = purchaseData, signature = signature });

    public static void Ioscheck(int productId, Action<enStatusCode> callback) =>
        SysRequest.Request(enApiType.ShopIoscheck, callback,
            new Api.Shop.Ioscheck.Request.Main { product_id = productId });

    public static void Iosverify(string receipt, Action<enStatusCode> callback) =>
        SysRequest.Request(enApiType.ShopIosverify, callback,
            new Api.Shop.Iosverify.Request.Main { receipt = receipt });
}
