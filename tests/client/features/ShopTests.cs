using Quorel.Core;
using Quorel.Data;
using Quorel.Features.Exchange;
using Quorel.Features.Shop;
using Quorel.Net;
using Quorel.Net.Requests;
using Quorel.Server.Visits;
using Quorel.Text;
using ScreenType = Quorel.Core.AppScreen.ScreenType;

namespace Quorel.Tests.Features;

[Collection("scene")]
public sealed class ShopTests
{
    static TestGame Open(ScreenType screen, Action<Visit> change)
    {
        var game = TestGame.SignIn();
        game.Server.Change(change);
        game.Call(SysRequestMypage.Mypage);
        game.Call(SysRequestInfo.Basic);
        game.Open(screen);
        return game;
    }

    [Fact]
    public void Bought_pearls_are_there_at_once_and_become_chairs()
    {
        using var game = Open(ScreenType.Menu_Shop_Top, static visit =>
        {
            visit.Status.diamond_free = 5;
            visit.Receive((int)Sys.ItemType.FreeDiamond, 7, null, out _);
        });
        int pearls = SysUser.DiamondCount, chairs = SysUser.CardCountMax;
        game.Tap("#Buy");
        game.Until(() => game.Sees("Choose a pack"));
        game.Tap("#1/Button");
        game.Tap("Pay");
        game.Until(() => game.Sees("pearls are yours"));
        game.Tap("Close");
        game.Until(() => !game.Sees("pearls are yours"));
        Assert.True(SysUser.DiamondCount > pearls);
        pearls = SysUser.DiamondCount;
        game.Tap("Close");
        game.Tap("#Limit");
        game.Until(() => game.Sees("How many chairs"));
        game.Tap("#Plus");
        game.Tap("OK");
        game.Until(() => game.Sees("Chairs added"));
        Assert.Equal((pearls - 10, chairs + 10), (SysUser.DiamondCount, SysUser.CardCountMax));
        game.Tap("Close");
        game.Tap("#History");
        game.Until(() => game.Sees("Pearl history") && game.Sees("Free") && game.Sees("€ 4.49"));
        game.Tap("Used");
        game.Until(() => game.Sees("Chairs") && !game.Sees("€ 4.49"));
        game.Tap("Close");
        game.Tap("#Confirm");
    }

    [Fact]
    public void A_withdrawn_pack_stays_away_whatever_the_server_hides()
    {
        using var game = Open(ScreenType.Menu_Shop_Top, static _ => { });
        var shop = InAppPurchaseManager.Instance!;
        int gone = (int)shop.Offers()[1].product_id;
        game.Tap("#Buy");
        game.Until(() => game.Sees("Choose a pack"));
        shop.setIgnoreProductIDs(gone);
        UIDialogBuyMain.updateDialogFun!();
        shop.setMypageIgnoreProduceIDs("");
        Assert.DoesNotContain(shop.Offers(), pack => pack.product_id == gone);
    }

    [Fact]
    public void A_payment_whose_end_nobody_saw_is_told_at_home()
    {
        using var game = Open(ScreenType.Menu_Shop_Top, static visit =>
        {
            visit.User.scene_tutorial_id = long.MaxValue; // all help is read
            visit.Player.Notes.orders =
                [new() { number = "lost", sign = "signed", date = visit.NowText, product = 1, is_paid = 1 }];
        });
        AppSaveDataManager.SetString("SavePendingOrder", "lost signed");
        AppSaveDataManager.SetString(SysString.MYPAGE_INFORMATION_KEY,
            ApiCommManager.Instance!.RevBasic); // the news are read
        game.Open(ScreenType.Mypage_Top);
        game.Until(() => game.Sees("It went through after all"));
        game.Tap("Close");
        game.Until(() => !InAppPurchaseManager.IsPending);
    }

    [Fact]
    public void Of_ten_exchanged_none_is_left()
    {
        using var game = Open(ScreenType.Menu_Exchange, static visit =>
        {
            visit.Status.coin = 25_000;
            visit.Receive((int)Sys.ItemType.OthersItem, 64, 41, out _);
        });
        int coins = SysUser.CoinCount;
        game.Tap("Things");
        game.Tap("#3/Button");
        game.Until(() => game.Sees("How many?"));
        // The button runs while it is held, and stops where it must.
        game.Hold("#Plus");
        game.Until(() => game.Sees("No more are on offer."));
        game.Tap("Exchange");
        game.Until(() => game.Sees("This is yours now"));
        Assert.Equal(coins - 20_000, SysUser.CoinCount);
        game.Tap("Close");
        game.Until(() => !game.Sees("This is yours now"));
        Assert.Equal(10, SysUser.GetExchangeObject(14)!.get_count);
        // It gives its place to what is still to be had.
        Assert.False(game.Sees("Bookmark"));
        game.Tap("Voices");
        game.Tap("#0/Inset");
    }

    [Fact]
    public void An_empty_shelf_leads_back_to_the_cards()
    {
        using var game = Open(ScreenType.Menu_Top, static _ => { });
        SysMaster.Instance.m_exchange =
            [.. SysMaster.Instance.m_exchange!
                .Where(static row => row.exchange_category != (int)AppSceneExchange.TabType_Ex.Voice)];
        AppSceneExchange.Next(AppSceneExchange.TabType_Ex.Voice);
        game.Until(() => game.Sees("Nothing on offer here"));
        game.Tap("Close");
        game.Until(() => game.Sees("Hester Ruvel"));
        game.Tap("Voices");
        game.Until(() => game.Sees("Nothing on offer here"));
    }
}
