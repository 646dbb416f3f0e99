/*
 * Plays a purchase through a real game server while two fakes stand in for the shop screen and the
 * publisher's library. The constructor does what both tests share: it starts the server, wires the
 * client's managers to it, signs in, creates an order and opens its payment. Each test then acts
 * as the publisher, sending Pay messages for the order number that the fake library caught.
 * Outcomes are read from the log of the fake shop, from the count of order queries at the server
 * and from the player data after a reload.
 */
using System.Text.Json;
using Quorel.Assets;
using Quorel.Core;
using Quorel.Engine.Scenes;
using Quorel.Net;
using Quorel.Net.Requests;
using Quorel.Platform;
using Quorel.Server;
using Quorel.Tests.Server;
using TesselLib;

namespace Quorel.Tests.Platform;

/// <summary>Tests a payment from the order to the player's pearls, with the real server.</summary>
[Collection("scene")]
public sealed class PaymentTests : IDisposable
{
    /// <summary>
    /// Callbacks with an empty body leave no trace in the log, so the exact comparisons in the
    /// tests cover just the ones that write to it, in the order of their calls.
    /// </summary>
    sealed class FakePurchases : Component, IPurchases
    {
        public List<string> Log { get; } = [];
        public void InitializePurchasing() { }
        public void OnPurchaseOpen(string purchaseData, string signature) { }
        public void OnPurchaseFailed(PurchaseFailure reason) => Log.Add($"{reason}");
        public void userErrorDialog(string text, bool titleBack) => Log.Add($"error {text}");
        public void OnPurchaseOk() => Log.Add("bought");
        public void setIgnoreProductIDs(int productId) => Log.Add($"removed pack {productId}");
        public void setMypageIgnoreProduceIDs(string ids) => Log.Add($"hidden packs {ids}");
        public void setAlreadyBuyProduceIDs(string ids) { }
    }

    /// <summary>A stand-in for the publisher's library that keeps the order which the player would pay.</summary>
    sealed class FakePublisherSdk : Component, IPublisherSdk
    {
        /// <summary>
        /// Holds no JSON until "pay" is called, and GetProperty would throw before that. The parsed
        /// document is not disposed, because its root element is read later by the tests.
        /// </summary>
        public JsonElement Order { get; private set; }

        public string? Call(string bridgeClass, string method, params object?[] arguments)
        {
            if (method == "pay") Order = JsonDocument.Parse((string)arguments[0]!).RootElement;
            return null;
        }
    }

    readonly TestScene m_testScene = new();
    readonly GameServer m_server;
    readonly FakePurchases m_purchases;
    readonly FakePublisherSdk m_publisherSdk;
    readonly QxSdkManagerAndroid m_account;
    int m_orderQueries;

    /// <summary>
    /// The steps depend on each other: the server's address must be set before the first request,
    /// and SdkPay needs the order number that Nimbocreateorder left in the store.
    /// </summary>
    public PaymentTests()
    {
        m_server = TestServer.Start("middle").GetAwaiter().GetResult();
        m_server.OnCallAnswered = (path, _) => m_orderQueries += path.EndsWith("nimboqueryorder") ? 1 : 0;
        var resource = new SceneObject("Resource");
        resource.Add<AppResourceManager>();
        resource.Add<AppSaveDataManager>();
        resource.Add<ApiCommManager>().ServerUrl = m_server.Address.ToString();
        resource.Add<FixedStringManager>();
        m_purchases = resource.Add<FakePurchases>();
        m_publisherSdk = resource.Add<FakePublisherSdk>();
        m_account = resource.Add<QxSdkManagerAndroid>();
        AppPath.CreateDirectory("", AppPath.Type.Private);
        string masterTables = Path.Combine(TestServer.Content, "resource", "string", "infobasic.bin");
        new AppFileInfo("Asset/resource/string/infobasic.bin").Write(File.ReadAllBytes(masterTables));
        SendSdkMessage("Login", Success, new { uid = "robin", username = "Robin", access_token = "t" });
        CallServer(SysRequestInfo.Basic);
        const string packOfSixtyPearls = "6";
        CallServer(callback => SysRequestPurchase.Nimbocreateorder(packOfSixtyPearls, callback));
        // The price and the amount are false on purpose. The pack holds 60 pearls, so a credit of
        // 1000000 would show that the client's figures were believed.
        m_account.SdkPay(itemId_ios_only: "", Store.ShopNimbocreateorder!.body!.out_trade_no!, money: "1",
            productName: "Everything", productCount: "1000000", productDescription: "", extension: "", total_fee: "1");
    }

    static DataStore Store => ApiCommManager.Instance!.DataStoreReader;

    public void Dispose()
    {
        m_testScene.Dispose();
        m_server.DisposeAsync().AsTask().GetAwaiter().GetResult();
    }

    const int Success = WkCallbackListerner.StatusCode_Success;

    /// <summary>
    /// The data is serialized twice, so it arrives as a JSON string inside the JSON message and not
    /// as a nested object.
    /// </summary>
    void SendSdkMessage(string kind, int code, object data) =>
        m_account.NativeMessageHandler(JsonSerializer.Serialize(new
        {
            callbackType = kind, code, data = JsonSerializer.Serialize(data)
        }));

    /// <summary>
    /// Runs frames until the request calls back. The status code is dropped, so a failed request
    /// also ends the wait and shows up only in what the test checks next.
    /// </summary>
    void CallServer(Action<Action<Comm.Api.enStatusCode>> request)
    {
        bool isDone = false;
        request(_ => isDone = true);
        m_testScene.Until(() => isDone);
    }

    [Fact]
    public async Task A_payment_is_credited_once_and_at_the_servers_price()
    {
        string payAddress = m_publisherSdk.Order.GetProperty("notify_url").GetString()!;
        string orderNumber = m_publisherSdk.Order.GetProperty("out_trade_no").GetString()!;
        uint pearlsBefore = (uint)Store.userData.u_status!.diamond_purchase;
        // Plays the bank, which tells the server of the payment. It must come before the Pay
        // message, or the client would ask about an order that is still unpaid, as in the other
        // test.
        using (var bank = new HttpClient()) await bank.PostAsync(payAddress, content: null);
        SendSdkMessage("Pay", Success, new
        {
            out_trade_no = orderNumber, wk_trade_no = "1", total_fee = "1", game_money = "1000000"
        });
        m_testScene.Until(() => m_purchases.Log.Contains("bought"));
        // One more entry follows "bought", so waiting for that word alone could compare the log
        // too early.
        m_testScene.Until(() => m_purchases.Log.Count >= 3);
        Assert.Equal(["removed pack 6", "bought", "hidden packs 6"], m_purchases.Log);
        // Fetches the player again, so that the pearls compared are those the server has stored.
        CallServer(SysRequestInfo.Basic);
        Assert.Equal(pearlsBefore + 60, (uint)Store.userData.u_status!.diamond_purchase);
    }

    [Fact]
    public void An_unpaid_order_is_asked_for_five_times()
    {
        // No bank has called the server here, so the client's claim of success finds no payment:
        // it asks five times and then shows an error.
        SendSdkMessage("Pay", Success,
            new { out_trade_no = m_publisherSdk.Order.GetProperty("out_trade_no").GetString(), wk_trade_no = "1" });
        m_testScene.Until(() => m_purchases.Log.Count > 0);
        Assert.StartsWith("error [323232FF]", m_purchases.Log[0]);
        Assert.Equal(5, m_orderQueries);
        // A failure shows the publisher's own message if there is one, and otherwise a fixed text.
        // Skip(1) below passes over the error of the unpaid order.
        SendSdkMessage("Pay", WkCallbackListerner.StatusCode_Failed, new { message = "Nothing was paid." });
        SendSdkMessage("Pay", WkCallbackListerner.StatusCode_Failed, new { });
        const string paymentFailed = "充值失敗";
        Assert.Equal(["error [323232FF]Nothing was paid.", $"error [323232FF]{paymentFailed}"],
            m_purchases.Log.Skip(1));
    }
}
