/*
 * Plays through the game's shop and exchange against a test server and checks the texts, pearls,
 * coins and chairs that come of it. A test begins with SignInAt, whose callback changes the player
 * on the server before the client loads that player. It then taps targets and waits with Until for
 * a text, because dialogs and calls take frames to appear. Server.PaymentMode decides how a
 * payment goes and has to be set before the tap that sets it off. The client's state lies in
 * statics such as SysUser, SysMaster and InAppPurchaseManager.Instance, and the shared collection
 * keeps these tests from running side by side.
 */
using System.Collections;
using Comm.Core.Api.GenericObjects.User;
using Quorel.Core;
using Quorel.Data;
using Quorel.Engine.Playing;
using Quorel.Engine.Scenes;
using Quorel.Features.Exchange;
using Quorel.Features.Shop;
using Quorel.Net;
using Quorel.Net.Requests;
using Quorel.Platform;
using Quorel.Server;
using Quorel.Server.Visits;
using Quorel.Text;
using Quorel.Ui.Core;
using ScreenType = Quorel.Core.AppScreen.ScreenType;

namespace Quorel.Tests.Features;

[Collection("scene")]
public sealed class ShopTests
{
    /// <summary>The exchange's offer of a bookmark, of which a player can have ten.</summary>
    const int BookmarkOffer = 14;
    /// <summary>
    /// Places on a shelf count from 0, so this is the fourth one under "Things". It has to be the
    /// place of BookmarkOffer, or the tests would exchange something else.
    /// </summary>
    const string BookmarkButton = "#3/Button";
    /// <summary>
    /// The tests give the player twice as much, 40,000 coins, so that the limit of ten exchanges
    /// ends the count and not a lack of coins.
    /// </summary>
    const int CoinsForTenBookmarks = 20_000;

    /// <summary>
    /// The index counts from 0 as FindOffers does, so PriceOfPack(1) belongs to FindOffers()[1].
    /// </summary>
    static string PriceOfPack(int index) => $"#{index}/Button";

    /// <summary>
    /// Signs in and opens a screen with the client's data up to date. The caller owns the returned
    /// game and has to dispose of it.
    /// </summary>
    static TestGame SignInAt(ScreenType screen, Action<Visit>? change = null)
    {
        var game = TestGame.SignIn();
        // This changes the server's player only. It has to come before the call and the reload
        // below, which bring the new values to SysUser, and before the screen opens and shows
        // them.
        if (change != null) game.Server.ChangePlayer(change);
        game.Call(SysRequestMypage.Mypage);
        game.ReloadPlayerData();
        game.Open(screen);
        return game;
    }

    /// <summary>
    /// A second tap in the same spot would pay if the till's Pay button lay where a price had been.
    /// The test doesn't tap twice but compares the places of the buttons, in a wide and in a tall
    /// window.
    /// </summary>
    [Theory]
    [InlineData(1280, 720)]
    [InlineData(720, 1280)]
    public void One_tap_too_many_on_a_price_pays_nothing(int width, int height)
    {
        using var game = SignInAt(ScreenType.Menu_Shop_Top);
        game.WindowSize = new(width, height);
        game.RunFrames(30);
        game.Tap("#Buy");
        game.Until(() => game.Sees("Choose a pack") && game.TakesTaps);
        // ToList measures the boxes now, while the packs are in view. Without it the query would
        // run only in Assert.All, after the tap has opened the till.
        var priceBoxes = Enumerable.Range(0, 5).Select(static i =>
            ScreenFinder.BoxOf(ScreenFinder.FindByPath($"{i}/Button").Single())!.Value)
            .ToList();
        game.Tap(PriceOfPack(1));
        game.Until(() => game.Sees("The Till"));
        var payBox = ScreenFinder.BoxOf(ScreenFinder.FindByPath("Pay").Single())!.Value;
        Assert.All(priceBoxes, priceBox =>
        {
            // Two boxes are apart if a gap lies between them on at least one axis. A price from x
            // 100 to 200 and a Pay button from 250 to 400 are beside each other, since 200 < 250,
            // whatever their heights. Boxes that only touch count as overlapping.
            bool isBeside = priceBox.High.X < payBox.Low.X || priceBox.Low.X > payBox.High.X;
            bool isAboveOrBelow = priceBox.High.Y < payBox.Low.Y || priceBox.Low.Y > payBox.High.Y;
            Assert.True(isBeside || isAboveOrBelow);
        });
    }

    [Fact]
    public void Bought_pearls_are_there_at_once_and_can_buy_chairs()
    {
        using var game = SignInAt(ScreenType.Menu_Shop_Top, static visit =>
        {
            visit.Status.diamond_free = 5;
            visit.TryReceive((int)Sys.ItemType.FreeDiamond, count: 7, id: null);
        });
        // Both counts are read after signing in and later compared by difference, so the test
        // doesn't depend on what the player starts with.
        int pearlsBefore = SysUser.DiamondCount;
        int chairsBefore = SysUser.CardCountMax;
        game.Tap("#Buy");
        game.Until(() => game.Sees("Choose a pack"));
        game.Tap(PriceOfPack(1));
        game.Tap("Pay");
        game.Until(() => game.Sees("pearls are yours"));
        // The message has to name just the number by which SysUser has grown. This fails if the
        // client's count is still the old one when the message appears.
        Assert.True(game.Sees($"{SysUser.DiamondCount - pearlsBefore} pearls are yours"));
        game.Tap("Close");
        game.Until(() => !game.Sees("pearls are yours"));
        // Read again because the purchase has raised the count. From here on it is the basis for
        // the price of the chairs.
        pearlsBefore = SysUser.DiamondCount;
        game.Tap("Close");
        const string chairsButton = "#Limit";
        game.Tap(chairsButton);
        // What a single tap on Plus and an OK have to bring and cost.
        const int newChairs = 10, pearlsForChairs = 10;
        game.Until(() => game.Sees("How many chairs"));
        game.Tap("#Plus");
        game.Tap("OK");
        // Waiting for the question to go, too, keeps the next tap on Close from meeting a dialog
        // that is on its way out.
        game.Until(() => game.Sees("Chairs added") && !game.Sees("How many chairs"));
        Assert.Equal(pearlsBefore - pearlsForChairs, SysUser.DiamondCount);
        Assert.Equal(chairsBefore + newChairs, SysUser.CardCountMax);
        // The format groups thousands, so 1234 pearls read "1,234 →". The comparison with a list
        // also demands that there is just one such text.
        Assert.Equal([$"{pearlsBefore:#,0} →"], game.Texts("PearlsBefore"));
        game.Tap("Close");
        Assert.True(game.Sees($"{chairsBefore + newChairs}/{Sys.CardListCountMax}"));
        game.Tap("#History");
        // The price in euros stands only among the pearls received. That it is gone below shows
        // that the list has really changed to the used ones.
        game.Until(() => game.Sees("Pearl history") && game.Sees("Free") && game.Sees("€ 4.49"));
        game.Tap("Used");
        game.Until(() => game.Sees("Chairs") && !game.Sees("€ 4.49"));
        // The purchase of the chairs is the latest use of pearls and has to stand in the first
        // row.
        Assert.Equal($"{pearlsForChairs}", game.Texts("LabelCount")[0]);
        game.Tap("Close");
        game.Tap("#Pearls");
    }

    /// <summary>
    /// Packs are hidden by two settings, one made through setIgnoreProductIDs and one through
    /// setMypageIgnoreProduceIDs. The second is set last here and must not bring back what the
    /// first has hidden.
    /// </summary>
    [Fact]
    public void A_withdrawn_pack_stays_away_whatever_the_server_hides()
    {
        using var game = SignInAt(ScreenType.Menu_Shop_Top);
        var shop = InAppPurchaseManager.Instance!;
        // The id has to be read while the pack is still on offer. Afterwards index 1 would mean
        // another pack.
        int removedPack = (int)shop.FindOffers()[1].product_id;
        game.Tap("#Buy");
        game.Until(() => game.Sees("Choose a pack"));
        shop.setIgnoreProductIDs(removedPack);
        // The delegate is taken to be set once the packs are open, which is why the test waits for
        // them first.
        UIDialogBuyMain.updateDialogFun!();
        shop.setMypageIgnoreProduceIDs("");
        Assert.DoesNotContain(shop.FindOffers(), pack => pack.product_id == removedPack);
    }

    /// <summary>
    /// Stops right after the tap on the price and waits for nothing, because what comes next
    /// depends on PaymentMode: the till, or at once a message that the store isn't selling.
    /// </summary>
    static void OrderPack(TestGame game)
    {
        game.Tap("#Buy");
        game.Until(() => game.Sees("Choose a pack"));
        game.Tap(PriceOfPack(1));
    }

    /// <summary>Opens home with the news marked as read, so that no notice comes but the one about a payment.</summary>
    static void GoHome(TestGame game)
    {
        // Home remembers the version of the news that the player has read last.
        AppSaveDataManager.SetString(SysString.MYPAGE_INFORMATION_KEY, ApiCommManager.Instance!.RevBasic);
        game.Open(ScreenType.Mypage_Top);
    }

    /// <summary>
    /// The payment is looked for twice. The first search fails because the store is closed by then,
    /// and the payment stays pending. The second one, started from home, finds it and clears it.
    /// </summary>
    [Fact]
    public void A_payment_whose_end_nobody_saw_is_looked_for_until_it_is_found()
    {
        using var game = SignInAt(ScreenType.Menu_Shop_Top, static visit => visit.MarkHelpRead());
        // The notices that come once a day are shown now, so that none comes later.
        GoHome(game);
        // The number stored under the key rises as the notices go by. Until it is stored, the
        // default of 0 keeps the test waiting.
        const int lastNoticeStep = 12;
        game.Until(() => AppGlobalManager.GetInt(SysString.MYPAGE_NOTIFICATION_KEY, defaultValue: 0) >= lastNoticeStep);
        game.Open(ScreenType.Menu_Shop_Top);
        int pearlsBefore = SysUser.DiamondCount;
        game.Server.PaymentMode = PaymentMode.Silent;
        OrderPack(game);
        game.Tap("Pay");
        game.Until(() => game.Sees("hasn't been finished"));
        // Has to be set before the tap on Close, since closing this message starts the search that
        // is meant to fail.
        game.Server.PaymentMode = PaymentMode.Closed;
        game.Tap("Close");
        game.Until(() => game.Sees("It isn't lost"));
        game.Tap("Close");
        game.Server.PaymentMode = PaymentMode.Usual;
        // Another player on this device isn't told of the payment.
        var payingPlayer = SysUser.Instance.player_id;
        // IsPending depends on who is signed in. The id is put back before going home, where the
        // payment has to be mentioned to the player who made it.
        SysUser.Instance.player_id = payingPlayer + 1;
        Assert.False(InAppPurchaseManager.IsPending);
        SysUser.Instance.player_id = payingPlayer;
        GoHome(game);
        game.Until(() => game.Sees("hasn't been finished"));
        game.Tap("Close");
        game.Until(() => game.Sees("It went through after all"));
        game.Tap("Close");
        Assert.True(SysUser.DiamondCount > pearlsBefore);
        Assert.False(InAppPurchaseManager.IsPending);
    }

    /// <summary>
    /// The mode stays Silent to the end. It only hides the payment's end from the game, so already
    /// the first search succeeds, unlike in Closed mode.
    /// </summary>
    [Fact]
    public void A_pack_sold_once_goes_when_its_payment_is_found()
    {
        using var game = SignInAt(ScreenType.Menu_Shop_Top);
        game.Server.PaymentMode = PaymentMode.Silent;
        game.Tap("#Buy");
        game.Until(() => game.Sees("With a gift"));
        game.Tap(PriceOfPack(2));
        game.Tap("Pay");
        game.Until(() => game.Sees("hasn't been finished"));
        game.Tap("Close");
        game.Until(() => game.Sees("It went through after all"));
        game.Tap("Close");
        // The list of packs has stayed open behind the messages. It has to drop the pack by
        // itself, without being opened anew.
        game.Until(() => !game.Sees("With a gift"));
    }

    [Theory]
    [InlineData(PaymentMode.Closed, "The store isn't selling")]
    [InlineData(PaymentMode.Refuses, "the payment was")]
    public void A_payment_that_fails_says_why(PaymentMode paymentMode, string reason)
    {
        using var game = SignInAt(ScreenType.Menu_Shop_Top);
        game.Server.PaymentMode = paymentMode;
        OrderPack(game);
        // A closed store fails as soon as the pack is chosen, so there is no till to pay at. A
        // refusal comes only after Pay.
        if (paymentMode == PaymentMode.Refuses) game.Tap("Pay");
        game.Until(() => game.Sees(reason));
        game.Tap("Close");
        // A payment known to have failed must not be looked for later, as one with an unknown end
        // is.
        Assert.False(InAppPurchaseManager.IsPending);
        game.Server.PaymentMode = PaymentMode.Usual;
        // The packs are still open after the failure, so a price can be tapped at once. This also
        // shows that a failed order doesn't block the next one.
        game.Tap(PriceOfPack(1));
        game.Tap("Not now");
        game.Until(() => game.Sees("You stopped the purchase"));
    }

    /// <summary>
    /// The store may fail after the game has gone back to its start, or for an order that didn't come from the shop.
    /// </summary>
    [Fact]
    public void A_store_that_fails_when_nobody_stands_in_the_shop_is_told_at_home()
    {
        using var game = SignInAt(ScreenType.Menu_Top, static visit => visit.MarkHelpRead());
        game.Server.PaymentMode = PaymentMode.Closed;
        // The order is made and paid by direct calls, without the shop's dialogs, so no open shop
        // is there to report the failure.
        game.Call(static done => SysRequestPurchase.Nimbocreateorder(productId: "3", done));
        WkCallbackListerner.Instance!.SdkPay(itemId_ios_only: "", orderNumber: "", money: "1", productName: "",
            productCount: "1", productDescription: "", extension: "", total_fee: "1");
        // The flag keeps the failure until a screen can tell it. Going home earlier could miss it.
        game.Until(() => InAppPurchaseManager.Instance!.exceptionFlag);
        GoHome(game);
        game.Until(() => game.Sees("The store doesn't answer"));
        game.Tap("Close");
        // Telling the failure has to clear the flag, or home could tell it again.
        Assert.False(InAppPurchaseManager.Instance!.exceptionFlag);
    }

    [Fact]
    public void An_offer_is_used_up_after_ten_exchanges()
    {
        using var game = SignInAt(ScreenType.Menu_Exchange,
            static visit => visit.Status.coin = 2 * CoinsForTenBookmarks);
        int coinsBefore = SysUser.CoinCount;
        game.Tap("Things");
        game.Tap(BookmarkButton);
        game.Until(() => game.Sees("How many?"));
        // While the button is held the number rises, up to the most that can be exchanged.
        game.Hold("#Plus");
        game.Until(() => game.Sees("No more are on offer."));
        game.Tap("OK");
        game.Until(() => game.Sees("Exchange this?") && game.Sees($"×{CoinsForTenBookmarks:#,0}") && game.Sees("×10"));
        game.Tap("OK");
        game.Until(() => game.Sees("This is yours now"));
        Assert.Equal(coinsBefore - CoinsForTenBookmarks, SysUser.CoinCount);
        game.Tap("Close");
        game.Until(() => !game.Sees("This is yours now"));
        // The client's own record has to have reached the limit, too, as the shelf is sorted by
        // what is left.
        Assert.Equal(10, SysUser.GetExchangeObject(BookmarkOffer)!.get_count);
        // An offer that is used up gives its place to those that are still open.
        Assert.False(game.Sees("Bookmark"));
        game.Tap("Voices");
        const string firstVoicesPicture = "#0/PictureField";
        game.Tap(firstVoicesPicture);
    }

    /// <summary>
    /// With 9 of 10 used up one exchange is left, so there is nothing to choose and the
    /// confirmation comes at once. With 8 used up two are left, and the number is asked for.
    /// </summary>
    [Theory]
    [InlineData(9, "Exchange this?")]
    [InlineData(8, "How many?")]
    public void The_exchange_asks_how_many_only_when_two_are_left(int usedCount, string question)
    {
        using var game = SignInAt(ScreenType.Menu_Exchange, visit =>
        {
            visit.Status.coin = 2 * CoinsForTenBookmarks;
            visit.User.u_exchange = [new() { exchange_id = BookmarkOffer, get_count = usedCount }];
        });
        game.Tap("Things");
        game.Tap(BookmarkButton);
        game.Until(() => game.Sees(question));
    }

    /// <summary>
    /// The player has a hundred pearls, some of which were bought. The exchange costs fifty pearls of any kind, and
    /// twenty more that must have been bought.
    /// </summary>
    [Theory, InlineData(19, false), InlineData(20, true)]
    public void Who_lacks_pearls_for_an_exchange_can_buy_some(int boughtPearls, bool isEnough)
    {
        using var game = SignInAt(ScreenType.Menu_Top, visit =>
        {
            // The sum stays 100, more than the 70 that the exchange costs in all. So only the
            // bought pearls decide: 19 are too few for the 20 demanded, although 81 free ones are
            // there.
            visit.Status.diamond_free = 100 - boughtPearls;
            visit.Status.diamond_purchase = boughtPearls;
        });
        const int offerOfLetters = 20;
        // The offer's price is replaced in the loaded master data before the exchange opens, so
        // the test doesn't depend on the real price.
        var offerRow = SysMaster.Instance.m_exchange!.First(static row => row.exchange_id == offerOfLetters);
        offerRow.from!.item_event_info = [new() { type = (int)Sys.ItemType.FreeDiamond, num = 50 },
            new() { type = (int)Sys.ItemType.PaidDiamomd, num = 20 }];
        game.Open(ScreenType.Menu_Exchange);
        ExchangeDialogManager.InConfirmExchange(exchangeCount: 1, new(offerRow));
        game.Tap("OK");
        game.Until(() => game.Sees(isEnough ? "This is yours now" : "Too few pearls"));
        if (isEnough) return;
        game.Tap("No");
        game.Until(() => !game.Sees("Too few pearls"));
        // Declining leaves the confirmation open, so the same OK asks again. This time Yes has to
        // lead to the packs and close the confirmation.
        game.Tap("OK");
        game.Tap("Yes");
        game.Until(() => game.Sees("Choose a pack") && !game.Sees("Exchange this?"));
    }

    [Fact]
    public void The_question_how_many_names_what_one_exchange_brings()
    {
        // Twenty of the item that the offer takes let the player exchange more than once. With one
        // possible exchange the number wouldn't be asked for.
        const int itemToGiveAway = 16;
        using var game = SignInAt(ScreenType.Menu_Exchange, static visit =>
            visit.TryReceive((int)Sys.ItemType.TrainingItem, count: 20, itemToGiveAway));
        var coinOffer = Offer.All(AppSceneExchange.TabType_Ex.Item)
            .First(static offer => offer is { MaxCount: > 0, Reward.type: (int)Sys.ItemType.Coin });
        ExchangeDialogManager.InCountExchange(coinOffer);
        game.Until(() => game.Sees("How many?") && game.Sees("Coins ×300"));
    }

    [Fact]
    public void A_held_plus_button_stops_counting_when_a_call_begins()
    {
        using var game = SignInAt(ScreenType.Menu_Exchange,
            static visit => visit.Status.coin = 2 * CoinsForTenBookmarks);
        game.Tap("Things");
        game.Tap(BookmarkButton);
        game.Until(() => game.Sees("How many?"));
        const int lastCount = 3;
        var dialog = Scene.Current.Root.FindFirst<Menu_DialogContM_CountExchange>()!;
        // The coroutine has to run before the button is held, because it watches the count while
        // Hold lets frames pass. Coins and limit would allow ten, so a count that ends at 3 was
        // stopped by the call.
        dialog.Run(ConnectAtLastCount());
        game.Hold("#Plus");
        Assert.Equal(lastCount, dialog.Count);

        IEnumerator ConnectAtLastCount()
        {
            while (dialog.Count < lastCount) yield return null;
            AppConnecting.On();
        }
    }

    [Fact]
    public void Each_shelf_shows_how_much_the_player_has_of_its_currencies()
    {
        const int letter = (int)Sys.ItemID.ScoutLetter;
        const int sealedLetter = (int)Sys.ItemID.ScoutLetterS;
        using var game = SignInAt(ScreenType.Menu_Exchange, static visit =>
        {
            foreach (var (itemId, ownedCount) in new[] { (letter, 70), (sealedLetter, 8) })
            {
                // Whatever the player owns is taken away first, so that the plates show exactly 70
                // and 8.
                visit.TryRemoveItems(itemId, visit.ItemCount(itemId));
                visit.TryReceive((int)Sys.ItemType.OthersItem, ownedCount, itemId);
            }
            // The player has used up all offers of limited number. They stand last now, so a ticket that is offered
            // for some days only comes into view.
            var limitedOffers = visit.World.Master.m_exchange!.Where(static row => row.max_count > 0
                && row.exchange_category == (int)AppSceneExchange.TabType_Ex.Item);
            visit.User.u_exchange = [.. limitedOffers.Select(static row => new UExchangeObject
            {
                exchange_id = row.exchange_id, get_count = row.max_count
            })];
        });
        // The expected text joins the different limits of a shelf in the order in which they first
        // appear. Offers marked "Stays", "Stays" and "30 d left" give "Stays 30 d left".
        foreach (var (tab, category, textsBelowOffers) in new[]
        {
            ("Cards", AppSceneExchange.TabType_Ex.Card, "Stays 30 d left"),
            ("Things", AppSceneExchange.TabType_Ex.Item, "Stays 14 d left"),
            ("Voices", AppSceneExchange.TabType_Ex.Voice, "Stays"),
        })
        {
            game.Tap(tab);
            // The costs of the shelf decide which plates are checked. A currency that no offer on
            // it takes isn't looked for.
            var costs = Offer.All(category).SelectMany(static offer => offer.Costs).ToList();
            game.RunFrames(120);
            var limits = game.Texts("Limit").Where(static text => text != "").Distinct();
            Assert.Equal(textsBelowOffers, string.Join(' ', limits));
            Assert.Empty(Legibility.Faults());
            if (costs.Exists(static cost => cost.type == (int)Sys.ItemType.Coin))
                AssertPlate("CoinPlate", $"{SysUser.CoinCount:#,0}");
            if (costs.Exists(static cost => cost.option_id == letter)) AssertPlate("LetterPlate", "70");
            if (costs.Exists(static cost => cost.option_id == sealedLetter)) AssertPlate("LetterSPlate", "8");

            // Tab and plate stand on both sides of the comparison only so that a failure names
            // them.
            void AssertPlate(string plateName, string count) =>
                Assert.Equal((tab, plateName, count), (tab, plateName, string.Join(' ', game.Texts(plateName))));
        }
    }

    [Theory]
    [InlineData(Sys.Filter.Year.y2018, "Year 1")]
    [InlineData(Sys.Filter.Year.y2019, "Year 2")]
    public void Voices_are_chosen_by_the_year_that_stands_on_them(Sys.Filter.Year yearFilter, string yearText)
    {
        using var game = SignInAt(ScreenType.Menu_Exchange);
        game.Tap("Voices");
        var exchangeList = Scene.Current.Root.FindFirst<ExchangeList>()!;
        // GetYears runs its query anew at each call, so this counts the voices before the filter
        // and the comparison below sees those after it.
        int voiceCount = GetYears().Count(text => text == yearText);
        exchangeList.OnFilter([yearFilter, Sys.Filter.Class.All, Sys.Filter.ObtainState.All]);
        // Without this the test would also pass if no voice had the year, as two empty lists are
        // equal.
        Assert.NotEqual(0, voiceCount);
        Assert.Equal(Enumerable.Repeat(yearText, voiceCount), GetYears());

        IEnumerable<string> GetYears() => exchangeList.Object.FindAll<ExchangeScrollView>().Single(static list =>
            list.ExchangeType == AppSceneExchange.TabType_Ex.Voice).Offers
            .Select(static offer => Offer.YearOf(offer.Reward.option_id!.Value));
    }

    [Fact]
    public void An_empty_shelf_of_the_exchange_leads_back_to_the_cards()
    {
        using var game = SignInAt(ScreenType.Menu_Top);
        const int voiceCategory = (int)AppSceneExchange.TabType_Ex.Voice;
        // The voices are taken out before the exchange opens, which leaves the shelf empty from
        // the start.
        SysMaster.Instance.m_exchange =
            [.. SysMaster.Instance.m_exchange!.Where(static row => row.exchange_category != voiceCategory)];
        AppSceneExchange.Next(AppSceneExchange.TabType_Ex.Voice);
        game.Until(() => game.Sees("Nothing on offer here"));
        game.Tap("Close");
        game.Until(() => game.Sees("Hester Ruvel"));
        // The message has to come for a tap on the tab as well, not only when the exchange is
        // entered at this shelf.
        game.Tap("Voices");
        game.Until(() => game.Sees("Nothing on offer here"));
    }
}
