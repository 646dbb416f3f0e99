/*
 * Decides what the player collects, spends and eats. DoChores runs FetchRewards, SendFlowers,
 * DrawCards and ExchangeGoods in turn, while Eat is what DoSomething tries last, when no other
 * part of the game is possible. The methods read the player's state, send requests, and read it
 * again, because a request can change what he owns; the loops that draw end only because their
 * conditions look at the new state. DrawCards relies on MakeRoomForCards for free places, and on
 * BuyPearls to keep within the habit's daily limit.
 */
using Comm.Core.Api;
using Comm.Core.Api.GenericObjects.Master;
using Quorel.Core;
using Quorel.Rules;
using Quorel.Server;
using Quorel.Server.Visits;
using Consume = Quorel.Core.Sys.ScoutConsumeType;
using ItemID = Quorel.Core.Sys.ItemID;
using Scout = Quorel.Core.Sys.ScoutType;

namespace Quorel.Benchmarks.Weeks;

// What the player fetches, buys, draws and eats.
sealed partial class Keeper
{
    const int SecondsOfDraw = 25, SecondsOfChoice = 5;
    /// <summary>
    /// The number of free places that are made ahead of a draw, so it mustn't be smaller than the
    /// number of cards that one draw can give.
    /// </summary>
    const int MaxCardsPerDraw = 12;

    // What the player never spends on exchanges and draws. Only who buys pearls keeps any back.
    const int MinCoinsKept = 20_000, MinPropsKept = 40, MinPearlsKept = 200;

    /// <summary>The product with the most pearls.</summary>
    const int LargestPackId = 5;

    /// <summary>With more presents than this, the player also takes out the food.</summary>
    const int ManyPresents = 100;

    // Food in the order in which it is eaten. It goes off once it is taken out of the presents, so it stays there until
    // the player needs it.
    static readonly int[] s_lpFoodIds =
        [(int)ItemID.Limit_Onigiri, (int)ItemID.Limit_Bento, (int)ItemID.Onigiri, (int)ItemID.Bento];
    /// <summary>
    /// The order matters here too: EatToRestore takes the first kind it can get, so the Limit_
    /// kinds go before the others.
    /// </summary>
    static readonly int[] s_spFoodIds =
        [(int)ItemID.Limit_Pebbman, (int)ItemID.Limit_PebbmanBox, (int)ItemID.Pebbman, (int)ItemID.PebbmaxBox];

    /// <summary>
    /// TrainCards goes through these in order and uses up all books of a kind with one request.
    /// </summary>
    static readonly int[] s_bookIds =
    [
        (int)ItemID.Limit_Book_S, (int)ItemID.Limit_Book_M, (int)ItemID.Limit_Book_L,
        (int)ItemID.Book_S, (int)ItemID.Book_M, (int)ItemID.Book_L,
    ];

    /// <summary>
    /// The pearls bought so far today. SimulateDays sets it back to 0 each day, and BuyPearls
    /// checks it against the habit.
    /// </summary>
    int m_boughtPearls;

    void FetchRewards()
    {
        // The titles are copied into a list first, because each request may change the rows that
        // the loop would be reading.
        foreach (int title in (User.u_title ?? []).Where(static row => row.receipt_flag == 0)
            .Select(static row => row.title_id).ToList())
        {
            Request(Calls.TitleReward, new() { title_id = title });
            m_diary.NoteIfNew($"title {title}");
        }
        int[] dailyMissions = [.. (User.u_task_daily ?? [])
            .Where(static row => row is { clear_flag: 1, receipt_flag: 0 })
            .Select(static row => row.task_daily_id)];
        int[] weeklyMissions = [.. (User.u_task_weekly ?? [])
            .Where(static row => row is { clear_flag: 1, receipt_flag: 0 })
            .Select(static row => row.task_weekly_id)];
        int[] limitedMissions = [.. (User.u_task_limited ?? [])
            .Where(static row => row is { clear_flag: 1, receipt_flag: 0 })
            .Select(static row => row.task_limited_id)];
        // All rewards of a kind are fetched with one request, and none is sent for an empty list.
        if (dailyMissions.Length > 0) Request(Calls.TaskDaily, new() { task_daily_id_list = dailyMissions });
        if (weeklyMissions.Length > 0) Request(Calls.TaskWeekly, new() { task_weekly_id_list = weeklyMissions });
        if (limitedMissions.Length > 0) Request(Calls.TaskLimited, new() { task_limited_id_list = limitedMissions });
        foreach (int mission in limitedMissions) m_diary.NoteIfNew($"limited mission {mission}");
        if (User.u_task_rookie?.Any(static row => row is { clear_flag: 1, receipt_flag: 0 }) == true)
            Request(Calls.TaskRookie);

        // The dates are compared as text, which works because their format sorts like the dates
        // themselves. Food that goes off within two days is taken out now; a null date compares as
        // smaller, so such food is taken too.
        string soonDate = ServerDate.Text(m_now.AddDays(2));
        // With 100 presents the food stays in the box, and with 101 it is taken out as well. A
        // missing box counts as not full.
        bool isFull = User.u_box?.Length > ManyPresents;
        long[] presents = [.. (User.u_box ?? [])
            .Where(present => isFull || !IsFood(present.type, present.option_id)
                || string.CompareOrdinal(present.limit_date, soonDate) < 0).Select(static present => present.box_no)];
        if (presents.Length > 0) Request(Calls.BoxGet, new() { box_no_list = presents }, SecondsOfChoice);

        static bool IsFood(int type, int? id) =>
            type == (int)Sys.ItemType.ConsumeItem && (s_lpFoodIds.Contains(id ?? 0) || s_spFoodIds.Contains(id ?? 0));
    }

    void SendFlowers()
    {
        var visit = CreateVisit();
        // Requests from others are accepted first, up to the free places. If there are none, Take
        // returns nothing and no request is sent.
        int freeSlots = visit.MaxFriends - visit.FriendNotes(Visit.StateFriend).Count();
        uint[] requesterIds =
            [.. visit.FriendNotes(Visit.StateRequestReceived).Select(static note => note.id).Take(freeSlots)];
        if (requesterIds.Length > 0)
            Request(Calls.FriendAgree, new() { target_player_id_list = requesterIds }, SecondsOfChoice);
        // The player's own requests that are still open count as taken places. With 5 free places,
        // 2 players just accepted and 1 open request, he sends 2 more; with 10 left over he sends
        // 3, and below zero none.
        int requestCount =
            Math.Clamp(freeSlots - requesterIds.Length - visit.FriendNotes(Visit.StateRequestSent).Count(),
                min: 0, max: 3);
        foreach (var guest in visit.Guests().Take(requestCount))
            Request(Calls.FriendRequest, new() { target_player_id = guest.player_id }, SecondsOfChoice);
        // Chores are done several times a day, so friends who already got today's flower are left
        // out.
        uint[] friends = [.. visit.FriendNotes(Visit.StateFriend).Where(note => note.flower_day != visit.Day)
            .Select(static note => note.id)];
        if (friends.Length > 0) Request(Calls.FriendGood, new() { target_player_id_list = friends }, SecondsOfChoice);
    }

    /// <summary>
    /// The answer depends on the time and on what the player has used up, so it can change with a
    /// draw. That is why loops ask again instead of relying on the list made at the start. The
    /// tutorial's boat is left out, since only the first evening draws from it.
    /// </summary>
    bool IsOpen(MScoutObject boat) =>
        boat.scout_id != ScoutRules.TutorialPremiumId && World.IsAvailable("m_scout", boat.scout_id, m_now)
            && ScoutRules.IsOpen(boat, User, m_now);

    /// <summary>
    /// Draws on all open boats. Pearls are for the newest boat with cards of its own, ten draws at a time.
    /// </summary>
    void DrawCards()
    {
        // This prepares only the first draw; DrawFromBoat makes room again after each one.
        MakeRoomForCards(MaxCardsPerDraw);
        var boats = Master.m_scout!.Where(IsOpen).ToList();
        foreach (var boat in boats)
        {
            var scoutType = (Scout)boat.scout_type;
            if (boat.free_continuously_times != null && ScoutRules.IsFree(boat, User.u_scout_limited, m_now))
                DrawFromBoat(boat, Consume.FreeContinuous);
            // Friend boats are drawn from until the points no longer cover the price: 450 points
            // at a price of 200 give two draws and leave 50. A boat without a price is skipped,
            // since a comparison with null is false.
            while (scoutType == Scout.Friend && Status.friend_point >= boat.consume_continuously)
                DrawFromBoat(boat, Consume.DiamondContinuous);
            // The "or" belongs to the pattern, so both kinds of boat must still be open and need a
            // medal for each draw.
            while (scoutType is Scout.Premium or Scout.FreeMedal && IsOpen(boat)
                && CreateVisit().ItemCount((int)ItemID.PremiumMedal) > 0)
                DrawFromBoat(boat, Consume.Item);
            if (habit.MaxPearlsBoughtPerDay > 0 && boat.purchase_consume is { } price && scoutType != Scout.Premium
                && !ScoutRules.HasUsedUp(User.u_scout_limited, boat.scout_id, ScoutRules.UsedUp.OneTimeOffer))
            {
                // BuyPearls may refuse because of the daily limit, so the balance is checked again
                // before the draw.
                if (Status.diamond_purchase < price) BuyPearls();
                if (Status.diamond_purchase >= price) DrawFromBoat(boat, Consume.DiamondPurchase);
            }
            ChooseCards(boat);
        }
        // The highest number is taken as the newest. At least one premium or event boat must be
        // open, since MaxBy returns null for an empty list and its price is read next.
        var newestBoat = boats.Where(static boat => (Scout)boat.scout_type is Scout.Premium or Scout.Event)
            .MaxBy(static boat => boat.scout_id)!;
        int keptPearls = habit.MaxPearlsBoughtPerDay > 0 ? MinPearlsKept : 0;
        // With a price of 500, a player who buys pearls needs 700 for a draw: from 1100 he draws
        // once and stops at 600. One who buys none needs only 500, so he draws twice and stops at
        // 100.
        int neededPearls = newestBoat.consume_continuously!.Value + keptPearls;
        if (CreateVisit().PearlCount < neededPearls) BuyPearls();
        while (CreateVisit().PearlCount >= neededPearls) DrawFromBoat(newestBoat, Consume.DiamondContinuous);
    }

    void DrawFromBoat(MScoutObject boat, Consume payment)
    {
        // The album is read before the draw, because afterwards it could already hold the new
        // cards and none would seem new.
        var knownCards = User.u_card_album!.Where(static row => row.get_type == (int)Sys.AlbumType.OwnCard)
            .Select(static row => row.card_id).ToHashSet();
        foreach (var card in Request(Calls.ScoutPlay, new() { scout_id = boat.scout_id, consume_type = (int)payment },
            SecondsOfDraw)!.scout!.item_event_info!)
            if (!knownCards.Contains(card.option_id!.Value)
                && World.Card(card.option_id.Value)!.rarity >= (int)Sys.Rarity.SR)
                m_diary.NoteIfNew($"card {card.option_id}");
        MakeRoomForCards(MaxCardsPerDraw);
    }

    /// <summary>Takes cards of the player's choice: the rarest first, then the one that he has least of.</summary>
    void ChooseCards(MScoutObject boat)
    {
        // Only a boat whose row says "choose" and lists cards offers a choice; for others there is
        // nothing to do.
        if (World.Data.s_scout!.FirstOrDefault(row => row.scout_id == boat.scout_id && row.what == "choose")?.cards
            is not { } offeredCards)
            return;
        bool pricesDifferByRarity = boat.scout_type == (int)Scout.Revival;
        // The sort runs once, when the loop starts, so a card taken on the way doesn't change the
        // order. Each offered card is tried only once per call.
        foreach (var card in offeredCards.Select(id => World.Card(id)!).OrderByDescending(static card => card.rarity)
            .ThenBy(card => User.u_card!.Count(owned => CardOf(owned).bloom_group_id == card.bloom_group_id)))
        {
            bool isTaken = pricesDifferByRarity
                && User.u_scout_limited?.Any(row => (row.limited_period_type, row.option_id)
                    == ((int)ScoutRules.UsedUp.ChosenCard, card.card_id)) == true;
            if (isTaken || !IsOpen(boat)) continue;
            // On a Revival boat the rarity picks the ticket: R uses the first, SR the second and
            // other rarities the third. On other boats each card is treated as R, so the first
            // ticket pays for it.
            var (ticketId, price) = (pricesDifferByRarity ? (Sys.Rarity)card.rarity : Sys.Rarity.R) switch
            {
                Sys.Rarity.R => (boat.ticket_item_id1, boat.ticket_consume_num1),
                Sys.Rarity.SR => (boat.ticket_item_id2, boat.ticket_consume_num2),
                _ => (boat.ticket_item_id3, boat.ticket_consume_num3),
            };
            // A ticket without a price costs 1.
            if (ticketId is null || CreateVisit().ItemCount(ticketId.Value) < (price ?? 1)) continue;
            Request(Calls.ScoutChange,
                new() { scout_id = boat.scout_id, card_id = card.card_id, item_id = ticketId.Value }, SecondsOfDraw);
            m_diary.NoteIfNew($"card {card.card_id}");
        }
    }

    void BuyPearls()
    {
        var pack = Master.m_product!.First(static row => row.product_id == LargestPackId);
        // The whole pack must fit in the day's limit. With packs of 4000 and a limit of 10,000,
        // two are bought and the third, which would make 12,000, is refused. A limit of 0 refuses
        // each pack, so callers needn't check the habit first.
        if (m_boughtPearls + pack.num > habit.MaxPearlsBoughtPerDay) return;
        m_boughtPearls += pack.num;
        CreateVisit().TryReceive((int)Sys.ItemType.PaidDiamomd, pack.num, id: null);
    }

    /// <summary>Exchanges letters for cards, voices and monthly food, and surplus props for coins.</summary>
    void ExchangeGoods()
    {
        foreach (var offer in Master.m_exchange!
            .Where(offer => World.IsAvailable("m_exchange", offer.exchange_id, m_now)
                && string.CompareOrdinal(ServerDate.Text(m_now), offer.ed_date) < 0))
        {
            // The first part of the price decides the case: training items are exchanged as often
            // as possible, other offers once per call.
            var price = offer.from!.item_event_info!;
            if (price[0].type == (int)Sys.ItemType.TrainingItem)
            {
                // With 100 props and a price of 15, (100 - 40) / 15 gives 4 exchanges. With fewer
                // than 40 props the result is zero or negative, and nothing is exchanged.
                int times = (CreateVisit().ItemCount(price[0].option_id!.Value) - MinPropsKept) / price[0].num;
                if (times > 0) ExchangeOffer(times);
            }
            else if (offer.max_count
                > (User.u_exchange?.FirstOrDefault(row => row.exchange_id == offer.exchange_id)?.get_count ?? 0)
                && price.All(part => part.type == (int)Sys.ItemType.Coin
                    ? Status.coin >= part.num + MinCoinsKept
                    : CreateVisit().ItemCount(part.option_id ?? 0) >= part.num))
            {
                ExchangeOffer(1);
                m_diary.NoteIfNew($"exchange {offer.exchange_id}");
            }

            void ExchangeOffer(int times) =>
                Request(Calls.ExchangeChange, new() { exchange_id = offer.exchange_id, count = times },
                    SecondsOfChoice);
        }
    }

    /// <summary>
    /// Eats when there is too little stamina for a lesson, or for a show of an event whose rewards the player still
    /// misses.
    /// </summary>
    bool Eat() =>
        Status.lp < MaxLessonLp && EatToRestore(restoresLp: true)
            || Status.sp == 0 && ChooseEvent() is { } targetEvent && (MissesReward(targetEvent) || habit.StaysAllDay)
                && EatToRestore(restoresLp: false);

    /// <summary>
    /// Tries the foods in their order and returns true after the first successful refill, so that
    /// DoSomething reports progress and the session goes on. Only a player who buys pearls pays
    /// with them when no food has worked.
    /// </summary>
    bool EatToRestore(bool restoresLp)
    {
        foreach (int food in restoresLp ? s_lpFoodIds : s_spFoodIds)
        {
            // One meal is enough for a lesson. For a show, the player wants all SP that can be spent on it.
            int neededCount = restoresLp ? 1 : MaxShowSp / World.Item(food)!.effect_value!.Value;
            // The division rounds down, so a food that restores more SP than MaxShowSp has a count
            // of 0 and is passed over.
            long[] presents = [.. (User.u_box ?? [])
                .Where(present => (present.type, present.option_id) == ((int)Sys.ItemType.ConsumeItem, food))
                .Select(static present => present.box_no).Take(neededCount)];
            // Food leaves the presents only when the stock is too small for this meal, since from
            // then on it can go off.
            if (presents.Length > 0 && CreateVisit().ItemCount(food) < neededCount)
                Request(Calls.BoxGet, new() { box_no_list = presents });
            // A smaller meal than needed is still eaten, as long as there is at least one piece.
            int eatenCount = Math.Min(CreateVisit().ItemCount(food), neededCount);
            if (eatenCount > 0 && Refill(Sys.RecoverType.Item, food, eatenCount)) return true;
        }
        return habit.MaxPearlsBoughtPerDay > 0 && CreateVisit().PearlCount >= MaxShowSp
            && Refill(Sys.RecoverType.Diamond, food: null, MaxShowSp);

        // The two calls return different types, so the answer is held as an object. Only null
        // matters: it means that nothing was restored, and the loop goes on to the next food.
        bool Refill(Sys.RecoverType type, int? food, int count)
        {
            object? answer = restoresLp
                ? Request(Calls.ShopLp, new() { consume_type = (int)type, id = food, count = count }, SecondsOfChoice)
                : Request(Calls.ShopSp, new() { consume_type = (int)type, id = food, count = count }, SecondsOfChoice);
            return answer is not null;
        }
    }
}
