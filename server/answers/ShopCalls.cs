/*
 * Sells LP, SP, experience and chairs for pearls or items, and runs the payment of products from
 * order to receipt. The Recover, Use and Buy methods check the request and the limits first, then
 * take the price, then give the gain. CreateOrder notes an unpaid order, PayOrder marks it as paid
 * and gives what it brings, and VerifyReceipt and ReportPayment merely tell the client how it
 * ended. Orders in the player's notes tie these calls together, and FindProduct decides both at
 * the order and at the payment whether a product can be bought.
 */
using GotPearls = Comm.Core.Api.Shop.Support.Response.GetList.GetListObject;

namespace Quorel.Server.Answers;

/// <summary>Answers the calls of the shop, for pearls, food, experience and places for cards.</summary>
static class ShopCalls
{
    /// <summary>
    /// Recovery with pearls goes in steps of this size, and each step brings the whole LpMax.
    /// </summary>
    const int PearlsForFullLp = 5;

    /// <summary>The number of chairs that are sold at once. A chair is a place for a card.</summary>
    public const int ChairStep = 5;

    /// <summary>
    /// Counts places in the list of older orders, paid ones included; see CreateOrder.
    /// </summary>
    const int MaxOpenOrders = 20;

    // The numbers of texts in the history of spent pearls.
    const int LpText = 1466, SpText = 1467, ChairsText = 1469;
    /// <summary>
    /// Each of these items brings the whole SpMax, whatever effect value its row holds.
    /// </summary>
    static readonly int[] s_fullSpItems = [(int)Sys.ItemID.PebbmaxBox, (int)Sys.ItemID.Limit_PebbmanBox];
    /// <summary>
    /// The tables that PayOrder writes to. A table that it changes in future has to be added here,
    /// or the client won't be sent it after a payment.
    /// </summary>
    static readonly string[] s_tablesOfPurchases = ["u_status", "u_product", "u_product_bonus"];

    public static void AddTo(CallTable calls)
    {
        calls.Handle(Calls.ShopLp, RecoverLp);
        calls.Handle(Calls.ShopSp, RecoverSp);
        calls.Handle(Calls.ShopExp, UseExpItems);
        calls.Handle(Calls.ShopCardmax, BuyChairs);
        calls.Handle(Calls.ShopSupport, ListPurchases);
        // Tells whether the product can be bought now. Nothing is reserved, so PayOrder checks
        // again.
        calls.Handle(Calls.ShopAndroidcheck, (visit, request) =>
        {
            var status = FindProduct(visit, request.product_id).Status;
            if (status != enStatusCode.OK) return status;
            return new Api.Shop.Androidcheck.Response.Main { token = Codes.CreateRandom() };
        });
        calls.Handle(Calls.ShopIoscheck, (visit, request) => FindProduct(visit, request.product_id).Status);
        // The purchase data is the order number itself; it is compared with the orders in the
        // notes and sent back as the token.
        calls.Handle(Calls.ShopAndroidverify,
            (visit, request) => VerifyReceipt(visit, request.purchase_data, request.signature,
                new Api.Shop.Androidverify.Response.Main { purchase_token = request.purchase_data }));
        // A receipt from an iPhone holds the number of an order and its signature, with a space between them.
        calls.Handle(Calls.ShopIosverify,
            (visit, request) => request.receipt?.Split(' ') is [var orderNumber, var signature]
                ? VerifyReceipt(visit, orderNumber, signature, new Api.Shop.Iosverify.Response.Main())
                : enStatusCode.InvalidReceipt);
        calls.Handle(Calls.ShopNimbocreateorder, CreateOrder);
        calls.Handle(Calls.ShopCheckGameServerPayResule, ReportPayment);
    }

    /// <summary>
    /// Raises LP by items or by pearls. Whoever is full is refused before paying, but the gain
    /// isn't cut at LpMax here: at 90 of 100, a full recovery adds 100.
    /// </summary>
    static Answer<Api.Shop.Lp.Response.Main> RecoverLp(Visit visit, Api.Shop.Lp.Request.Main request)
    {
        // Keeps zero and negative counts from the price and the gain below.
        if (request.count < 1) return enStatusCode.BadRequest;
        if (visit.Status.lp >= visit.LpMax) return enStatusCode.UpperLimit;
        int points;
        if (request.consume_type == (int)Sys.RecoverType.Item)
        {
            var status = UseItems(visit, request.id, request.count, Sys.ItemEffectType.LP, out var item);
            if (status != enStatusCode.OK) return status;
            // The effect is a percentage of LpMax, rounded down for one item before the count
            // multiplies it. With an effect of 50 and an LpMax of 75, one item gives 37 points and
            // three give 111.
            points = item!.effect_value!.Value * visit.LpMax / 100 * request.count;
        }
        else
        {
            // Here the count is a number of pearls. Five bring LpMax once, ten bring it twice, and
            // seven are refused.
            if (request.count % PearlsForFullLp != 0) return enStatusCode.BadRequest;
            if (!visit.TrySpendPearls(request.count, LpText)) return enStatusCode.NotEnoughDiamond;
            points = visit.LpMax * request.count / PearlsForFullLp;
        }
        visit.Status.lp += points;
        return new Api.Shop.Lp.Response.Main();
    }

    /// <summary>
    /// Raises SP like RecoverLp raises LP, but a pearl brings one point and an item brings a fixed
    /// number instead of a percentage.
    /// </summary>
    static Answer<Api.Shop.Sp.Response.Main> RecoverSp(Visit visit, Api.Shop.Sp.Request.Main request)
    {
        if (request.count < 1) return enStatusCode.BadRequest;
        if (visit.Status.sp >= Stamina.SpMax) return enStatusCode.UpperLimit;
        int points = request.count;
        if (request.consume_type == (int)Sys.RecoverType.Item)
        {
            var status = UseItems(visit, request.id, request.count, Sys.ItemEffectType.SP, out var item);
            if (status != enStatusCode.OK) return status;
            points = (s_fullSpItems.Contains(item!.item_id) ? Stamina.SpMax : item.effect_value!.Value) * request.count;
        }
        else if (!visit.TrySpendPearls(request.count, SpText)) return enStatusCode.NotEnoughDiamond;
        visit.Status.sp += points;
        return new Api.Shop.Sp.Response.Main();
    }

    /// <summary>
    /// Turns items into experience; pearls aren't taken for this, so another kind of payment is a
    /// bad request.
    /// </summary>
    static Answer<Api.Shop.Exp.Response.Main> UseExpItems(Visit visit, Api.Shop.Exp.Request.Main request)
    {
        if (request.count < 1 || request.consume_type != (int)Sys.RecoverType.Item) return enStatusCode.BadRequest;
        var status = UseItems(visit, request.id, request.count, Sys.ItemEffectType.EXP, out var item);
        if (status != enStatusCode.OK) return status;
        // The experience comes from the effect of the items, while the story experience and the
        // small talk points below go by the number of items alone.
        var rankGain = visit.GainExp(item!.effect_value!.Value * request.count);
        return new Api.Shop.Exp.Response.Main
        {
            rank_up_flag = rankGain.GainedRankCount > 0 ? 1 : 0, rank_up = rankGain.Rewards,
            loop_rank_up_flag = rankGain.IsPastLastRank ? 1 : 0,
            rank_up_event_info = new()
            {
                story_open_flag = rankGain.OpensStory ? 1 : 0, program_open_flag = rankGain.OpensProgram ? 1 : 0,
                spot_open_flag = rankGain.OpensShiftPlace ? 1 : 0,
                friend_open_flag = rankGain.RaisesFriendLimit ? 1 : 0,
            },
            rank_exp_story_open_flag = visit.GainStoryExp(request.count) ? 1 : 0,
            event_point_achievement = visit.GainSmallTalkPoints(unit: [], request.count).Rewards,
        };
    }

    /// <summary>Uses up some items, if the player has them, they have this effect, and they are still good.</summary>
    static enStatusCode UseItems(Visit visit, int? id, int count, Sys.ItemEffectType effect, out MItemObject? item)
    {
        // Sets the item even when the answer is a refusal, so callers may use it only after OK. A
        // missing id is looked up as 0, and an unknown item is null and fails the pattern below.
        item = visit.World.Item(id ?? 0);
        if (item is not { item_category: (int)Sys.ItemCategory.Consume } || item.effect_type != (int)effect)
            return enStatusCode.BadRequest;
        // An item without a row or without an end date passes here; whether the player has enough
        // is left to the next step.
        if (visit.User.u_item?.FirstOrDefault(row => row.item_id == id)?.consume_date is { } end
            && visit.HasCome(end)) return enStatusCode.ConsumeLimit;
        // Removal comes last, so a refused request uses up nothing.
        return visit.TryRemoveItems(item.item_id, count) ? enStatusCode.OK : enStatusCode.NotEnoughItem;
    }

    /// <summary>
    /// Sells places for cards at one pearl each, in whole steps of ChairStep.
    /// </summary>
    static Answer<Api.Shop.Cardmax.Response.Main> BuyChairs(Visit visit, Api.Shop.Cardmax.Request.Main request)
    {
        int chairs = request.open_card_max_count;
        if (chairs < 1 || chairs % ChairStep != 0) return enStatusCode.BadRequest;
        // Reaching the limit exactly is allowed: with a limit of 200, a player with 195 may buy 5
        // more, but not 10.
        if (visit.Status.card_max + chairs > visit.World.GameRules.user!.card_max_extension)
            return enStatusCode.UpperLimit;
        if (!visit.TrySpendPearls(chairs, ChairsText)) return enStatusCode.NotEnoughDiamond;
        visit.Status.card_max += chairs;
        return new Api.Shop.Cardmax.Response.Main();
    }

    /// <summary>
    /// Builds both lists from the player's notes. An order row holds no price, so it is joined with
    /// the product table, and an order whose product isn't there drops out. Dates are compared as
    /// plain text, which gives the order in time only while their format sorts that way.
    /// </summary>
    static Answer<Api.Shop.Support.Response.Main> ListPurchases(Visit visit) => new Api.Shop.Support.Response.Main
    {
        get_list = [.. (from order in visit.Player.Notes.orders ?? []
                        where order.is_paid == 1
                        join product in visit.World.Master.m_product! on order.product equals product.product_id
                        select new GotPearls { in_date = order.date, price = product.price, num = (uint)product.num })
            // Pearls that the player was given for nothing stand in the same list, without a price.
            .Concat((visit.Player.Notes.given ?? [])
                .Select(static givenPearls => new GotPearls { in_date = givenPearls.date, num = givenPearls.count }))
            .OrderByDescending(row => row.in_date, StringComparer.Ordinal)],
        consume_list = [.. (visit.Player.Notes.spent ?? [])
            .Select(spending => new Api.Shop.Support.Response.ConsumeList.ConsumeListObject
            {
                in_date = spending.date, consume_message_id = spending.reason,
                option_name_id = spending.option, num = spending.count
            })],
    };

    /// <summary>
    /// A product is sold out when the player's own count has reached its maximum. A maximum of 0
    /// means no limit, and a product never bought has no row and so isn't sold out.
    /// </summary>
    public static IEnumerable<uint> SoldOutProducts(Visit visit) => visit.World.Master.m_product!
        .Where(product => product.max_count > 0 && visit.User.u_product?.Any(row => row.product_id == product.product_id
            && row.get_count >= product.max_count) == true).Select(product => product.product_id);

    /// <summary>
    /// Returns the product also when the limit forbids it. It is null only together with
    /// BadRequest, so after OK callers may use it without a check.
    /// </summary>
    static (enStatusCode Status, MProductObject? Product) FindProduct(Visit visit, int id)
    {
        var product = visit.World.Master.m_product!.FirstOrDefault(row => row.product_id == id);
        if (product is null) return (enStatusCode.BadRequest, null);
        // The pearls of the product must fit in whole, up to and including MaxPearls.
        bool canBuy = !SoldOutProducts(visit).Contains(product.product_id)
            && visit.PearlCount + product.num <= Visit.MaxPearls;
        return (canBuy ? enStatusCode.OK : enStatusCode.PurchaseLimit, product);
    }

    static Answer<Api.Shop.Nimbocreateorder.Response.Main> CreateOrder(Visit visit,
        Api.Shop.Nimbocreateorder.Request.Main request)
    {
        // An id that isn't a number is looked up as 0.
        var (status, product) = FindProduct(visit, int.TryParse(request.product_id, out int id) ? id : 0);
        if (status != enStatusCode.OK) return status;
        // VerifyReceipt wants both the number and the signature back. PayOrder later takes the
        // product from this note and not from a new request.
        var order = new OrderNote
        {
            number = $"{visit.User.player_id}-{Codes.CreateRandom()}", Signature = Codes.CreateRandom(),
            date = visit.NowText,
            product = product!.product_id
        };
        // A player who opens the payment and leaves makes an order each time, so old unpaid orders are dropped.
        var olderOrders = visit.Player.Notes.orders ?? [];
        // The index counts paid orders as well. With 25 older orders, an unpaid one at index 19
        // stays and one at index 20 goes, while paid ones stay at any place, as ListPurchases
        // needs them.
        visit.Player.Notes.orders =
            [order, .. olderOrders.Where((older, index) => older.is_paid == 1 || index < MaxOpenOrders)];
        return new Api.Shop.Nimbocreateorder.Response.Main
        {
            out_trade_no = order.number, extension_info = order.number,
            notify_url = $"{visit.Server.Address}pay/{order.number}", order_sign = order.Signature
        };
    }

    /// <summary>
    /// Answers a client that hasn't seen how a payment ended and shows the signed order. If the order was paid, the
    /// answer brings what it gave.
    /// </summary>
    static Answer<TBody> VerifyReceipt<TBody>(Visit visit, string? number, string? signature, TBody answer)
        where TBody : class
    {
        if (visit.Server.PaymentMode == PaymentMode.Closed) return enStatusCode.InPreparation;
        // An unknown number gives null, which the checks below treat as unpaid.
        var order = visit.Player.Notes.orders?.FirstOrDefault(order => order.number == number);
        bool isPaid = order?.is_paid == 1;
        // Without the null test, an order that has no signature would match a request that has
        // none.
        bool isSigned = order?.Signature != null && order.Signature == signature;
        if (!isPaid || !isSigned) return enStatusCode.InvalidReceipt;
        // The receipt gives nothing itself. PayOrder has already changed the player, and the
        // client just has to see it.
        SendPurchaseTables(visit);
        return answer;
    }

    /// <summary>Sends the tables that a payment changes. The payment itself arrives between two calls.</summary>
    public static void SendPurchaseTables(Visit visit)
    {
        foreach (string table in s_tablesOfPurchases) visit.Player.SendTable(table);
    }

    /// <summary>
    /// Whether the order is paid or still can be: other orders for the same product may have been paid since.
    /// </summary>
    public static bool CanPay(Visit visit, OrderNote order) =>
        order.is_paid == 1 || FindProduct(visit, (int)order.product).Status == enStatusCode.OK;

    /// <summary>
    /// Marks an order as paid and gives what it brings, once for all calls. False when it can't be paid any more.
    /// </summary>
    public static bool PayOrder(Visit visit, OrderNote order)
    {
        // A second report of the same payment ends here with success and gives nothing twice.
        if (order.is_paid == 1) return true;
        // Checked again because pearls or purchases since the order may have used up the room.
        if (!CanPay(visit, order)) return false;
        var product = visit.World.Master.m_product!.First(row => row.product_id == order.product);
        order.is_paid = 1;
        // Bought pearls are added to diamond_purchase.
        visit.Status.diamond_purchase += product.num;
        // Makes the row at the first purchase and counts up. SoldOutProducts compares this count
        // with the product's maximum.
        Rows.GetOrAdd(ref visit.User.u_product, row => row.product_id == product.product_id,
            () => new() { product_id = (int)product.product_id }).get_count++;
        // A product may have several bonus rows, and each is counted by itself.
        foreach (var bonus in visit.World.Master.m_product_bonus!.Where(row => row.product_id == product.product_id))
            Rows.GetOrAdd(ref visit.User.u_product_bonus, row => row.product_bonus_id == bonus.product_bonus_id,
                () => new()
                {
                    product_id = (int)product.product_id, product_bonus_id = (int)bonus.product_bonus_id
                }).get_bonus_count++;
        // Not every product has a further gift; without one, nothing is sent as a present.
        if (visit.World.Reward(Occasion.Product, (int)product.product_id) is { } gift)
            visit.Give(gift, visit.PresentText("product"), asPresent: true, isPaid: true);
        return true;
    }

    /// <summary>
    /// Tells whether an order was paid. What the order brought comes with the next home page, as this answer has no
    /// room for it.
    /// </summary>
    static Answer<Api.Shop.CheckGameServerPayResule.Response.Main> ReportPayment(Visit visit,
        Api.Shop.CheckGameServerPayResule.Request.Main request)
    {
        // An unknown or unpaid order gets an empty JSON object and no pay_result.
        if (visit.Player.Notes.orders?.FirstOrDefault(order => order.number == request.out_trade_no)
            is not { is_paid: 1 } order)
            return new Api.Shop.CheckGameServerPayResule.Response.Main { result_json = "{}" };
        // Relies on the product table still holding the product of a paid order, as First throws
        // when there is none.
        var product = visit.World.Master.m_product!.First(row => row.product_id == order.product);
        // This purchase is already counted, so a product with a maximum of 1 is reported as sold
        // out right after it was bought.
        int soldOut = SoldOutProducts(visit).Contains(product.product_id) ? 1 : 0;
        const int paid = 1;
        // In the text below single braces belong to the JSON and double braces enclose values.
        return new Api.Shop.CheckGameServerPayResule.Response.Main
        {
            pay_result = paid,
            result_json =
                $$"""{"diamond_num":{{product.num}},"product_id":{{product.product_id}},"must_delete":{{soldOut}}}""",
        };
    }
}
