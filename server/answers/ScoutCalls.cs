using System.Globalization;

namespace Quorel.Server.Answers;

/// <summary>Drawing cards. The odds are those of the house's list for each draw.</summary>
static class ScoutCalls
{
    // kinds of draws
    const int Premium = 1, Friend = 2, StartDash = 3, Choice = 6, Revival = 7, FreeMedal = 9, Decision = 10;
    // ways to pay
    const int Paid = 1, Once = 2, Ten = 3, Ticket = 4, FreeTen = 5;
    // why a draw is closed to a player: for today, its paid half, all of it, one free day, one card
    const int Today = 1, PaidHalf = 2, Done = 3, FreeDay = 4, Taken = 5;
    // texts of the shop's history
    const int OneDraw = 2568, TenDraws = 2569, OneBought = 2570, TenBought = 2583;
    const int StartDashDays = 8, LongestHistory = 100;

    public static void Add(CallTable calls)
    {
        calls.On(Calls.ScoutPlay, Play);
        calls.On(Calls.ScoutChange, Choose);
    }

    static Answer<Api.Scout.Play.Response.Main> Play(Visit visit, Api.Scout.Play.Request.Main request)
    {
        if (Find(visit, request.scout_id) is not { } scout) return enStatusCode.Closed;
        int count = request.consume_type switch
        {
            Paid => scout.scout_type == Premium ? 1 : 10,
            Once => 1,
            Ten or FreeTen => 10,
            Ticket => scout.scout_type == FreeMedal ? 10 : 1,
            _ => 0,
        };
        if (count == 0) return enStatusCode.BadRequest;
        if (Pay(visit, scout, request.consume_type) is var status and not enStatusCode.OK) return status;

        var cards = Draw(visit, scout, count, surely: count == 10 && request.consume_type != Ticket && scout.scout_type != Friend);
        if (scout.scout_type == Friend) visit.Did(Deed.FriendDraws, count);
        if (visit.User.main_tutorial_id == TutorialStep.FirstDraw) visit.User.main_tutorial_id++;
        bool bringsTicket = request.consume_type == Paid && scout.scout_type is StartDash or Choice;
        var bonus = request.consume_type is Once ? scout.bonus_once : request.consume_type is Ten or FreeTen or Paid && count == 10 ? scout.bonus_continuously
            : null;
        return new Api.Scout.Play.Response.Main
        {
            scout = Hand(visit, scout, cards),
            ticket = bringsTicket && scout.ticket_item_id1 is { } ticket
                ? visit.Give([new() { type = (int)ItemType.OthersItem, num = 1, option_id = ticket }], "With your draw.") : null,
            bonus = bonus is null ? null : visit.Give(bonus, "With your draw."),
        };
    }

    static enStatusCode Pay(Visit visit, MScoutObject scout, int way)
    {
        var (status, today) = (visit.Status, visit.Day);
        switch (way)
        {
            case Paid when scout.purchase_consume is { } price:
                int reason = scout.scout_type == Premium ? Today : PaidHalf;
                if (IsClosed(visit, scout, reason)) return enStatusCode.ConsumeLimit;
                if (!visit.TakeDiamonds(price, scout.scout_name_id, scout.scout_type == Premium ? OneBought : TenBought, boughtOnly: true))
                    return enStatusCode.NotEnoughItem;
                Close(visit, scout, reason);
                return enStatusCode.OK;
            case Once or Ten when (way == Once ? scout.consume_once : scout.consume_continuously) is { } price:
                if (scout.scout_type != Friend)
                    return visit.TakeDiamonds(price, scout.scout_name_id, way == Once ? OneDraw : TenDraws) ? enStatusCode.OK : enStatusCode.NotEnoughItem;
                if (status.friend_point < price) return enStatusCode.NotEnoughItem;
                status.friend_point -= price;
                return enStatusCode.OK;
            case Ticket when scout is { scout_type: Premium or FreeMedal, ticket_item_id1: { } item, ticket_consume_num1: { } number }:
                if (scout.scout_type == FreeMedal && IsClosed(visit, scout, PaidHalf)) return enStatusCode.ConsumeLimit;
                if (!visit.TakeItem(item, number)) return enStatusCode.NotEnoughItem;
                if (scout.scout_type == FreeMedal) Close(visit, scout, PaidHalf);
                return enStatusCode.OK;
            case FreeTen when scout.free_continuously_times is { } days:
                var used = (visit.User.u_scout_limited ?? []).Where(row => (row.scout_id, row.limited_period_type) == (scout.scout_id, FreeDay)).ToList();
                if (used.Count >= days || used.Any(row => visit.DayOf(ServerDate.Read(row.scout_date!)) == today)) return enStatusCode.ConsumeLimit;
                Close(visit, scout, FreeDay);
                return enStatusCode.OK;
            default: return enStatusCode.BadRequest;
        }
    }

    /// <summary>A chosen card for a ticket or a medal.</summary>
    static Answer<Api.Scout.Change.Response.Main> Choose(Visit visit, Api.Scout.Change.Request.Main request)
    {
        if (Find(visit, request.scout_id) is not { } scout || visit.House.Card(request.card_id) is not { } card) return enStatusCode.Closed;
        if (visit.House.Data.s_scout!.FirstOrDefault(row => row.scout_id == scout.scout_id && row.what == "choose")?.cards?.Contains(card.card_id) != true)
            return enStatusCode.BadRequest;
        bool byRarity = scout.scout_type == Revival;
        if (byRarity && visit.User.u_scout_limited?.Any(row => row.limited_period_type == Taken
            && row.option_id == card.card_id) == true) return enStatusCode.Used;
        var (item, number) = (byRarity ? card.rarity : 2) switch
        {
            2 => (scout.ticket_item_id1, scout.ticket_consume_num1),
            3 => (scout.ticket_item_id2, scout.ticket_consume_num2),
            _ => (scout.ticket_item_id3, scout.ticket_consume_num3),
        };
        if (item is null || item != request.item_id) return enStatusCode.BadRequest;
        if (!visit.TakeItem(item.Value, number ?? 1)) return enStatusCode.NotEnoughItem;
        Close(visit, scout, byRarity ? Taken : Done, byRarity ? card.card_id : null);
        return new Api.Scout.Change.Response.Main { scout = Hand(visit, scout, [card]) };
    }

    /// <summary>A draw that is open to the player now.</summary>
    static MScoutObject? Find(Visit visit, int id)
    {
        if (visit.House.Master.m_scout!.FirstOrDefault(row => row.scout_id == id) is not { } scout || !visit.House.IsOut("m_scout", id, visit.Now)) return null;
        if (scout.ed_date is { } end && string.CompareOrdinal(end, visit.NowText) < 0 || IsClosed(visit, scout, Done)) return null;
        return scout.scout_type == StartDash && (visit.Now.Date - ServerDate.Read(visit.User.in_date!).Date).Days >= StartDashDays ? null : scout;
    }

    /// <param name="surely">Whether the last card is a good one.</param>
    static List<MCardObject> Draw(Visit visit, MScoutObject scout, int count, bool surely)
    {
        var odds = visit.House.Data.s_scout!.Where(row => row.scout_id == scout.scout_id && row.what == "draw").ToList();
        var good = odds.Where(row => row.rarity >= visit.House.Rule("draw_tenth")).ToList();
        var cards = Enumerable.Range(1, count).Select(place => visit.House.Card(visit.Pick(
            visit.Draw(surely && place == count && good.Count > 0 ? good : odds, row =>
                double.Parse(row.percent!, CultureInfo.InvariantCulture)).cards!))!).ToList();
        if (scout.scout_type != Decision || count < 10) return cards;

        // at certain ten-draws the last card is settled
        var counter = Rows.Get(ref visit.User.u_scout_decision, row => row.scout_id == scout.scout_id, () => new() { scout_id = scout.scout_id });
        counter.decision_count++;
        if (visit.House.Master.m_scout_decision!.FirstOrDefault(row =>
            (row.scout_id, row.decision_count) == (scout.scout_id, counter.decision_count)) is { } settled)
            cards[^1] = visit.House.Card(settled.card_id)!;
        return cards;
    }

    static ItemEventInfoRootObject Hand(Visit visit, MScoutObject scout, List<MCardObject> cards)
    {
        var history = cards.Select(card => new UScoutHistoryObject
        {
            log_no = ++visit.Player.Notes.last_log_no, scout_id = scout.scout_id, scout_name_id = scout.scout_name_id, card_id = card.card_id,
            in_date = visit.NowText,
        });
        visit.User.u_scout_history = [.. history.Reverse(), .. (visit.User.u_scout_history ?? []).Take(LongestHistory - cards.Count)];
        return visit.Give(cards.Select(card => new ItemEventInfoObject { type = (int)ItemType.Card, num = 1, option_id = card.card_id }).ToList(),
            "From a draw, when all chairs were taken.");
    }

    static bool IsClosed(Visit visit, MScoutObject scout, int reason) =>
        visit.User.u_scout_limited?.Any(row => (row.scout_id, row.limited_period_type) == (scout.scout_id, reason)) == true;

    static void Close(Visit visit, MScoutObject scout, int reason, int? option = null) =>
        Rows.Add(ref visit.User.u_scout_limited,
            new() { scout_id = scout.scout_id, limited_period_type = reason, scout_date = visit.NowText, option_id = option });
}
