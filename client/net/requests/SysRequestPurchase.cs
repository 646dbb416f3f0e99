/*
 * Opens orders and has payments checked by the server, with separate check and verify calls for
 * Android and iOS. An order takes its payment type from the stored home page answer, or 0 as long
 * as there is none. All results reach the caller as a status through the callback.
 */
namespace Quorel.Net.Requests;

public static class SysRequestPurchase
{
    /// <summary>Opens an order with the way of payment that the home page last named.</summary>
    public static void Nimbocreateorder(string productId, Action<enStatusCode> callback) =>
        SysRequest.Request(Calls.ShopNimbocreateorder, callback,
            new() { product_id = productId, type = SysRequest.DataStore.MypageMypage?.body?.pay_type_sdk_report ?? 0 });

    /// <summary>Asks in its first step whether a payment has arrived, and doesn't wait for the answer.</summary>
    public static IEnumerator CheckGameServerPayResule(string wkTradeNo, string outTradeNo,
        Action<enStatusCode> callback, Action onBackToTitle)
    {
        // Calling the method sends nothing by itself: an iterator's body runs only when it is
        // advanced, so start it as a coroutine.
        SysRequest.Request(Calls.ShopCheckGameServerPayResule, callback,
            new() { wk_trade_no = wkTradeNo, out_trade_no = outTradeNo }, onBackToTitle);
        yield return null;
    }

    public static void Androidcheck(int productId, Action<enStatusCode> callback) =>
        SysRequest.Request(Calls.ShopAndroidcheck, callback, new() { product_id = productId });

    /// <summary>
    /// Hand over both strings exactly as received, since a signature matches only the very text it
    /// was made for.
    /// </summary>
    public static void Androidverify(string purchaseData, string signature, Action<enStatusCode> callback) =>
        SysRequest.Request(Calls.ShopAndroidverify, callback,
            new() { purchase_data = purchaseData, signature = signature });

    public static void Ioscheck(int productId, Action<enStatusCode> callback) =>
        SysRequest.Request(Calls.ShopIoscheck, callback, new() { product_id = productId });

    public static void Iosverify(string receipt, Action<enStatusCode> callback) =>
        SysRequest.Request(Calls.ShopIosverify, callback, new() { receipt = receipt });
}
