using Quorel.Engine.Devices;
using Quorel.Features.Shop;
using Quorel.Net;
using Quorel.Net.Requests;
using Quorel.Platform;
using Quorel.Ui.Core;

namespace Quorel.Tests.Platform;

/// <summary>Tests the payment window in the real game, with a stand-in for the publisher's library.</summary>
[Collection("scene")]
public sealed class PaymentWindowTests
{
    const string SixtyPearls = "3";

    static DataStore Store => ApiCommManager.Instance!.DataStoreReader;
    static long Pearls => Convert.ToInt64(Store.userData.u_status!.diamond_purchase);

    static void OrderPearls(TestGame game)
    {
        game.Call(callback => SysRequestPurchase.Nimbocreateorder(SixtyPearls, callback));
        StartPayment();
        game.Until(() => game.Sees("9.99") && game.Sees("60 pearls"));
    }

    /// <summary>Starts a payment with a false price and amount, which the server must ignore.</summary>
    static void StartPayment()
    {
        string orderNumber = Store.ShopNimbocreateorder!.body!.out_trade_no!;
        WkCallbackListerner.Instance!.SdkPay(itemId_ios_only: "", orderNumber, money: "1", productName: "Everything",
            productCount: "1000000", productDescription: "", extension: "", total_fee: "1");
    }

    [Fact]
    public void Nothing_is_paid_without_a_yes()
    {
        using var game = TestGame.SignIn();
        long pearlsBefore = Pearls;
        OrderPearls(game);
        StartPayment();
        Assert.True(InAppPurchaseManager.Instance!.exceptionFlag, "two payments at once");
        game.Tap("Not now");
        game.Until(() => !game.Sees("9.99"));
        game.ReloadPlayerData();
        Assert.Equal(pearlsBefore, Pearls);

        OrderPearls(game);
        AppUICollider.BlockTouches(); // as the shop does until its order is paid or cancelled
        game.PressKey(Key.Escape, waitsForInput: false);
        game.Until(() => !game.Sees("9.99"));
        AppUICollider.UnblockTouches();

        OrderPearls(game);
        game.Tap("Pay");
        game.Until(() => Store.ShopCheckGameServerPayResule?.body?.pay_result == 1);
        game.ReloadPlayerData();
        Assert.Equal(pearlsBefore + 60, Pearls);
    }
}
