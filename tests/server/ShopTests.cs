/*
 * Tests what a player buys, eats and exchanges, on a server started for each test. An order for
 * pearls goes from the game's call to create it, through a request to its notify_url that pays it,
 * to the calls in which the game learns of it and sees its pearls. For food and exchanges the
 * tests first set the player's strength and belongings with server.ChangePlayer, then make the
 * call and compare what he has afterwards. Limits are tested from both sides: the last purchase
 * that is allowed and the first that isn't.
 */
using System.Net;
using System.Text;
using Comm.Api;
using Comm.Core.Api;
using Quorel.Content.Tool;
using Quorel.Content.World;
using Quorel.Core;
using Quorel.Messages;
using Quorel.Rules;
using Quorel.Server.Visits;

namespace Quorel.Tests.Server;

/// <summary>
/// The two constants are values of consume_type. The requests written as JSON text further down use
/// the same numbers without the names.
/// </summary>
public sealed class ShopTests
{
    /// <summary>What a player pays with for LP, SP and experience.</summary>
    const int WithFood = 1, WithPearls = 2;

    /// <summary>Only the store can say that an order is paid, and an order is credited once.</summary>
    [Fact]
    public async Task Pearls_come_when_they_are_paid()
    {
        await using var server = await TestServer.Start(profile: "fresh");
        using var client = new TestClient(server.Address, account: "a");
        await client.EnterGame();
        var order = await client.Get(Calls.ShopNimbocreateorder, new() { product_id = "6" });
        // Serves for the question before the payment and for those after it; it names the order
        // and nothing else.
        var check = new Comm.Core.Api.Shop.CheckGameServerPayResule.Request.Main { out_trade_no = order.out_trade_no };
        // Making an order pays nothing, so the result is still 0.
        Assert.Equal(0, (await client.Get(Calls.ShopCheckGameServerPayResule, check)).pay_result);
        var receipt = new Comm.Core.Api.Shop.Androidverify.Request.Main
        {
            purchase_data = order.out_trade_no, signature = order.order_sign
        };
        // The signature is the right one, taken from the order itself, and still the receipt is
        // refused, because the order hasn't been paid. The same receipt is accepted further down.
        Assert.Equal((int)enStatusCode.InvalidReceipt,
            (await client.Ask(Calls.ShopAndroidverify, receipt)).status_code);
        Assert.Equal(HttpStatusCode.NotFound, (await client.Http.PostAsync("pay/1-OTHER", content: null)).StatusCode);
        // Reading the address describes the order but doesn't pay it. The payment is the POST to
        // the same address that follows.
        Assert.Equal("""{"subject":"60 pearls","price":999,"num":60,"gift":{"type":102,"num":1,"option_id":39}}""",
            await client.Http.GetStringAsync(order.notify_url));
        Assert.Equal(HttpStatusCode.NoContent,
            (await client.Http.PostAsync(order.notify_url, content: null)).StatusCode);
        // Asked twice, since the game may ask again: the answer must stay the same and not change
        // once it has been fetched.
        for (int i = 0; i < 2; i++)
        {
            var payAnswer = await client.Get(Calls.ShopCheckGameServerPayResule, check);
            Assert.Equal(1, payAnswer.pay_result);
            Assert.Equal("""{"diamond_num":60,"product_id":6,"must_delete":1}""", payAnswer.result_json);
        }
        var androidAnswer = await client.Get(Calls.ShopAndroidverify, receipt);
        // The total stays at 60. The same order has been reported in several ways by now, and
        // adding it up again would show 120.
        Assert.Equal(60, androidAnswer.item_save_info!.u_status!.diamond_purchase);
        // This call takes one text, with the order's number and its signature separated by a
        // space.
        var iosAnswer = await client.Get(Calls.ShopIosverify,
            new() { receipt = $"{order.out_trade_no} {order.order_sign}" });
        Assert.Equal(60, iosAnswer.item_save_info!.u_status!.diamond_purchase);
        // The order is paid, so here it is the signature alone that makes the receipt invalid.
        Assert.Equal((int)enStatusCode.InvalidReceipt,
            (await client.Ask(Calls.ShopAndroidverify,
                new() { purchase_data = order.out_trade_no, signature = "forged" })).status_code);
        Assert.Equal(60, (await client.Get(Calls.InfoBasic)).user!.u_status!.diamond_purchase);
        // Single fails for none and for more than one, so the gift too must have come once,
        // although the order was reported several times.
        server.ChangePlayer(static visit =>
            Assert.Single(visit.User.u_box!, static gift => gift.option_id == (int)Sys.ItemID.RevivalMedal_SR));
        // The product can be bought once, so the page hides it, and a new order is refused even if
        // the game asks for it.
        Assert.Equal("6", (await client.Get(Calls.MypageMypage)).product_hide);
        Assert.Equal((int)enStatusCode.PurchaseLimit,
            (await client.Ask(Calls.ShopNimbocreateorder, new() { product_id = "6" })).status_code);

        // Free pearls are spent first, as some draws take only bought ones.
        Assert.Equal(60, (await client.Get(Calls.ShopCardmax, new() { open_card_max_count = 5 }))
            .item_save_info!.u_status!.diamond_purchase);
        var history = await client.Get(Calls.ShopSupport);
        // Rows without a price may stand in the list as well; the one with a price is the
        // purchase.
        var purchase = history.get_list!.Single(static row => row.price > 0);
        Assert.Equal(999u, purchase.price);
        Assert.Equal(60u, purchase.num);
        const int chairsTextNumber = 1469; // "Chairs", the places for cards
        Assert.Equal(chairsTextNumber, history.consume_list![0].consume_message_id);
        // The five pearls of the larger card space appear here as spent, though they were free
        // ones.
        Assert.Equal(5u, history.consume_list[0].num);
    }

    /// <summary>
    /// Pearls are credited without a call from the game. A limit also holds for an order that was made before it was
    /// reached.
    /// </summary>
    [Fact]
    public async Task A_paid_order_is_never_lost_and_a_limited_one_paid_once()
    {
        await using var server = await TestServer.Start(profile: "fresh");
        using var client = new TestClient(server.Address, account: "a");
        await client.EnterGame();
        // Both orders are made before either is paid, so the limit can't stop the second one here
        // and has to do so at the payment.
        var firstOrder = await client.Get(Calls.ShopNimbocreateorder, new() { product_id = "6" });
        var secondOrder = await client.Get(Calls.ShopNimbocreateorder, new() { product_id = "6" });
        async Task<HttpStatusCode> Pay(string? address) =>
            (await client.Http.PostAsync(address, content: null)).StatusCode;
        // The calls run in the order written. Paying the first order again gets the same answer as
        // before, so a store that repeats its message sees no error, while the second order is a
        // conflict with the limit.
        Assert.Equal<HttpStatusCode[]>([HttpStatusCode.NoContent, HttpStatusCode.NoContent, HttpStatusCode.Conflict],
            [await Pay(firstOrder.notify_url), await Pay(firstOrder.notify_url), await Pay(secondOrder.notify_url)]);
        // No receipt has been sent: opening the page is enough to bring the pearls. It is opened
        // twice to show that they come once.
        Assert.Equal(60, (await client.Get(Calls.MypageMypage)).item_save_info!.u_status!.diamond_purchase);
        Assert.Equal(60, (await client.Get(Calls.MypageMypage)).item_save_info!.u_status!.diamond_purchase);
    }

    /// <summary>
    /// Uses up one piece of each consumable item and compares what it does with the item's own
    /// description, so an item whose effect or text is changed alone makes this fail.
    /// </summary>
    [Fact]
    public async Task Each_thing_gives_what_its_words_say()
    {
        await using var server = await TestServer.Start(profile: "fresh");
        using var client = new TestClient(server.Address, account: "a");
        await client.EnterGame();
        var texts = new WorldTexts(ProjectFolder.Content);
        foreach (var item in server.World.Master.m_item!
            .Where(static item => item is { item_category: (int)Sys.ItemCategory.Consume }))
        {
            // Needs a value here, as it is set inside one lambda and read in another.
            long exp = 0;
            var effect = (Sys.ItemEffectType)item.effect_type;
            server.ChangePlayer(visit =>
            {
                // With LP and SP at 0, what he has after the call is the effect of the item alone.
                // Experience can't be treated so, and its old value is kept for a difference.
                visit.Status.lp = 0;
                visit.Status.sp = 0;
                exp = visit.Status.player_exp;
                visit.TryReceive((int)ItemType.ConsumeItem, count: 1, item.item_id);
            });
            // The name of the effect makes the address, LP becoming api/shop/lp, so the names in
            // the enum must fit the names of the calls. In this kind of string a value stands in
            // double braces, and the single ones belong to the JSON.
            await client.Send($"api/shop/{effect}".ToLowerInvariant(),
                Wire.FromJson(Encoding.UTF8.GetBytes($$"""{"consume_type":1,"id":{{item.item_id}},"count":1}""")));
            // The expected words are worked out from what the item did and must occur in its
            // description. The order of the cases matters: all, then half, then any other share,
            // whose words no description has, so that it fails with a readable message. An item
            // that gives 2 SP has to say "2 SP".
            server.ChangePlayer(visit => Assert.Contains(effect switch
            {
                Sys.ItemEffectType.LP when visit.Status.lp == visit.LpMax => "all your LP",
                Sys.ItemEffectType.LP when visit.Status.lp == visit.LpMax / 2 => "half your LP",
                Sys.ItemEffectType.LP => "another share of your LP", // which no words promise
                Sys.ItemEffectType.SP => visit.Status.sp == Stamina.SpMax ? "all 5 SP" : $"{visit.Status.sp} SP",
                _ => $"{visit.Status.player_exp - exp:N0} experience",
            }, texts.Find("D_ItemText", item.detail_name_id)));
        }
    }

    [Fact]
    public async Task Food_and_pearls_bring_strength()
    {
        await using var server = await TestServer.Start(profile: "fresh");
        using var client = new TestClient(server.Address, account: "a");
        await client.EnterGame();
        // A new player's LP are full, so there is nothing to fill and pearls aren't taken for it.
        Assert.Equal((int)enStatusCode.UpperLimit,
            (await client.Ask(Calls.ShopLp, new() { consume_type = WithPearls, count = 1 })).status_code);
        // Strength is set low first, so that there is room for the food, and LP start at 1 to show
        // that food adds to what is there.
        server.ChangePlayer(visit =>
        {
            (visit.Status.lp, visit.Status.sp) = (1, 0);
            visit.TryReceive((int)ItemType.ConsumeItem, count: 2, (int)Sys.ItemID.Onigiri);
            visit.TryReceive((int)ItemType.ConsumeItem, count: 1, (int)Sys.ItemID.Limit_Pebbman);
            visit.TryReceive((int)ItemType.ConsumeItem, count: 1, (int)Sys.ItemID.Limit_Book_L);
        });
        var lpAnswer = await client.Get(Calls.ShopLp,
            new() { consume_type = WithFood, id = (int)Sys.ItemID.Onigiri, count = 2 });
        // 1 + 2 * 15 = 31, so both pieces have counted.
        Assert.Equal(31, lpAnswer.item_save_info!.u_status!.lp);
        var spAnswer = await client.Get(Calls.ShopSp, new() { consume_type = WithPearls, count = 3 });
        Assert.Equal(3, spAnswer.item_save_info!.u_status!.sp);
        var expAnswer = await client.Get(Calls.ShopExp,
            new() { consume_type = WithFood, id = (int)Sys.ItemID.Limit_Book_L, count = 1 });
        // The book gives enough experience for a higher rank, and the flags that follow tell the
        // game what this rank has opened.
        Assert.Equal(1, expAnswer.rank_up_flag);
        Assert.Equal(1, expAnswer.rank_up_event_info!.story_open_flag);
        Assert.Equal(1, expAnswer.rank_up_event_info.program_open_flag);
        Assert.Equal(1, expAnswer.rank_up_event_info.spot_open_flag);
        Assert.Equal(1, expAnswer.rank_up_event_info.friend_open_flag);

        // The new rank has filled up the LP, which stood at 31 before the book.
        server.ChangePlayer(static visit => Assert.Equal(visit.LpMax, visit.Status.lp));

        // While the event Small Talk is on, a page of experience counts for it.
        var smallTalk = server.World.Master.m_event!
            .First(static row => row.event_type == (int)Quorel.Core.Sys.EventType.Petit);
        // An hour before the end, so that the event is still on when the book is used.
        server.Clock.Now = Quorel.Server.ServerDate.Read(smallTalk.event_ed_date!).AddHours(-1);
        server.ChangePlayer(static visit =>
            visit.TryReceive((int)ItemType.ConsumeItem, count: 1, (int)Sys.ItemID.Limit_Book_L));
        // He enters again after the jump in time and before he uses the book, so the visit belongs
        // to the days of the event.
        await client.EnterGame();
        // The row must be that of this event and have points, as a row with 0 would show just that
        // the event is known.
        Assert.Contains((await client.Get(Calls.ShopExp,
            new() { consume_type = WithFood, id = (int)Sys.ItemID.Limit_Book_L, count = 1 })).item_save_info!.u_event!,
            row => row.event_id == smallTalk.event_id && row.event_point > 0);
    }

    /// <summary>Food that has gone bad doesn't take the room of new food either.</summary>
    [Fact]
    public async Task What_has_gone_bad_is_not_good_again_with_what_comes_the_same_day()
    {
        const int bun = (int)Sys.ItemID.Limit_PebbmanBox;
        const int maxCount = 99;
        await using var server = await TestServer.Start(profile: "fresh");
        using var client = new TestClient(server.Address, account: "a");
        await client.EnterGame();
        // 99 pieces fill all the room there is for this item, so TryReceive can tell by its result
        // whether old pieces still take up room. The lambda can be static because both values are
        // constants.
        server.ChangePlayer(static visit => Assert.True(visit.TryReceive((int)ItemType.ConsumeItem, maxCount, bun)));
        // 24 + 24 + 23 = 71 hours, one short of three days, with a visit after each step, so that
        // entering the game is shown neither to spoil the food early nor to keep it.
        foreach (int hours in (int[])[24, 24, 23])
        {
            server.Clock.Now += TimeSpan.FromHours(hours);
            await client.EnterGame();
        }
        // After 71 hours the 99 pieces are still good, and not one more fits.
        server.ChangePlayer(static visit => Assert.False(visit.TryReceive((int)ItemType.ConsumeItem, count: 1, bun)));
        // 73 hours now, past the three days. He doesn't enter the game again, so the old pieces
        // must give way without that.
        server.Clock.Now += TimeSpan.FromHours(2);
        server.ChangePlayer(static visit =>
        {
            Assert.True(visit.TryReceive((int)ItemType.ConsumeItem, count: 1, bun));
            // Exactly 1: the old 99 are gone and haven't become good again with the new piece.
            Assert.Equal(1, visit.ItemCount(bun));
        });
    }

    /// <summary>
    /// The sign # is replaced with the count, so the same request can be made once for 2 or twice
    /// for 1.
    /// </summary>
    [Theory]
    [InlineData("api/shop/lp", """{"consume_type":1,"id":4,"count":#}""")]
    [InlineData("api/shop/sp", """{"consume_type":1,"id":6,"count":#}""")]
    [InlineData("api/shop/sp", """{"consume_type":2,"count":#}""")]
    [InlineData("api/shop/exp", """{"consume_type":1,"id":48,"count":#}""")]
    [InlineData("api/exchange/change", """{"exchange_id":11,"count":#}""")]
    [InlineData("api/exchange/change", """{"exchange_id":13,"count":#}""")]
    public async Task Two_at_once_are_as_two_one_by_one(string call, string request)
    {
        await using var server = await TestServer.Start(profile: "fresh");
        // Two accounts on one server, both prepared alike, so any difference comes from how the
        // purchase was divided.
        Assert.Equal(await BuyAndCount("a", "2"), await BuyAndCount("b", "1", "1"));

        async Task<long[]> BuyAndCount(string account, params string[] counts)
        {
            using var client = new TestClient(server.Address, account);
            await client.EnterGame();
            long[] belongingsBefore = [], belongingsAfter = [];
            server.ChangePlayer(visit =>
            {
                (visit.Status.lp, visit.Status.sp) = (0, 0);
                // Enough of both for two purchases, since a second one refused for want of means
                // would make the two ways differ.
                visit.TryReceive((int)ItemType.ConsumeItem, count: 5, (int)Sys.ItemID.Book_S);
                visit.TryReceive((int)ItemType.OthersItem, count: 40, (int)Sys.ItemID.ScoutLetter);
                belongingsBefore = CountBelongings(visit);
            }, account);
            foreach (string countText in counts)
                await client.Send(call, Wire.FromJson(Encoding.UTF8.GetBytes(request.Replace("#", countText))));
            server.ChangePlayer(visit => belongingsAfter = CountBelongings(visit), account);
            // Guards against a test that proves nothing: if all calls were refused, both accounts
            // would be equal without having bought anything.
            Assert.NotEqual(belongingsBefore, belongingsAfter);
            return belongingsAfter;
        }

        // Puts what a purchase can take or give into one list. The items are sorted by id, as the
        // lists are compared place by place and the two accounts may have received their items in
        // a different order.
        static long[] CountBelongings(Visit visit) =>
        [
            visit.Status.lp, visit.Status.sp, visit.PearlCount, visit.Status.coin, visit.Status.player_exp,
            .. visit.User.u_item!.OrderBy(static row => row.item_id).Select(static row => (long)row.num),
        ];
    }

    [Fact]
    public async Task Things_are_exchanged_while_the_offer_lasts()
    {
        await using var server = await TestServer.Start(profile: "fresh");
        using var client = new TestClient(server.Address, account: "a");
        await client.EnterGame();
        server.ChangePlayer(visit =>
            visit.TryReceive((int)ItemType.OthersItem, count: 65, (int)Sys.ItemID.ScoutLetter));
        // Returns the bare status code, since three of the four exchanges below are meant to be
        // refused.
        async Task<int> Exchange(int offer, int count) =>
            (await client.Ask(Calls.ExchangeChange, new() { exchange_id = offer, count = count })).status_code;
        // Five pieces are all that this offer allows, so the single one asked for next is over the
        // limit.
        Assert.Equal((int)enStatusCode.OK, await Exchange(offer: 11, count: 5));
        Assert.Equal((int)enStatusCode.UpperLimit, await Exchange(offer: 11, count: 1));
        Assert.Equal((int)enStatusCode.NotEnoughItem, await Exchange(offer: 12, count: 2));
        // An offer that isn't open now is refused as Closed, whatever he has to pay with.
        Assert.Equal((int)enStatusCode.Closed, await Exchange(offer: 38, count: 1));
    }
}
