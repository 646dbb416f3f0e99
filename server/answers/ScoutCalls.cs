/*
 * Answers two calls: one draws cards by chance, the other hands out a card that the player picks
 * from a list. Both find the draw through FindOpenDraw, take the price and pass the cards to
 * GiveCards, which writes the history and hands them over. PayDraw takes the price of a chance
 * draw, while ChooseCard takes its tickets itself. Uses that count against a limit are kept as
 * rows in u_scout_limited: RememberUse adds them after the price is taken, and later calls read
 * them before they take anything.
 */
using static Quorel.Rules.ScoutRules;
using Consume = Quorel.Core.Sys.ScoutConsumeType;
using Scout = Quorel.Core.Sys.ScoutType;

namespace Quorel.Server.Answers;

/// <summary>Answers the calls that draw cards. The odds stand in the server's table for each draw.</summary>
static class ScoutCalls
{
    // The numbers of texts in the history of the shop.
    const int OneDrawText = 2568, TenDrawsText = 2569, OneBoughtText = 2570, TenBoughtText = 2583;
    /// <summary>
    /// GiveCards cuts the oldest rows beyond this number, counting the new ones.
    /// </summary>
    const int MaxHistoryRows = 100;

    public static void AddTo(CallTable calls)
    {
        calls.Handle(Calls.ScoutPlay, DrawCards);
        calls.Handle(Calls.ScoutChange, ChooseCard);
    }

    /// <summary>
    /// Refuses before anything is taken: first a draw that isn't open, then a kind of payment that
    /// brings no cards, then a price that can't be paid. From there on nothing refuses the call, so
    /// a price taken always leads to the handing over of cards.
    /// </summary>
    static Answer<Api.Scout.Play.Response.Main> DrawCards(Visit visit, Api.Scout.Play.Request.Main request)
    {
        if (FindOpenDraw(visit, request.scout_id) is not { } scout) return enStatusCode.Closed;
        var (scoutType, payment) = ((Scout)scout.scout_type, (Consume)request.consume_type);
        int cardCount = CardCount(scoutType, payment);
        if (cardCount == 0) return enStatusCode.BadRequest;
        // The price is taken here, so a new check that can refuse the draw belongs above this
        // line.
        if (PayDraw(visit, scout, payment) is var status and not enStatusCode.OK) return status;

        var cards = visit.DrawCards(scout, payment);
        if (scoutType == Scout.Friend) visit.CountDeed(Deed.FriendDraws, cardCount);
        // A draw made at this step moves the tutorial on. That also closes the free tutorial draw,
        // as FindOpenDraw asks for this very step.
        if (visit.User.main_tutorial_id == TutorialStep.FirstDraw) visit.User.main_tutorial_id++;
        // The "or" belongs to the pattern, so the payment with bought pearls is needed for both
        // kinds of draw.
        bool bringsTicket = payment == Consume.DiamondPurchase && scoutType is Scout.StartDush or Scout.Choice;
        var bonus = Bonus(scout, payment);
        return new Api.Scout.Play.Response.Main
        {
            scout = GiveCards(visit, scout, cards),
            ticket = bringsTicket && scout.ticket_item_id1 is { } ticket
                ? visit.Give([new() { type = (int)ItemType.OthersItem, num = 1, option_id = ticket }],
                    visit.PresentText("draw"))
                : null,
            bonus = bonus is null ? null : visit.Give(bonus, visit.PresentText("draw")),
        };
    }

    /// <summary>
    /// Takes the price and returns OK, or returns the reason and takes nothing. A case applies only
    /// if the draw's row has a price for that payment; with a null price the request falls to the
    /// default and is a bad one.
    /// </summary>
    static enStatusCode PayDraw(Visit visit, MScoutObject scout, Consume payment)
    {
        // The tutorial draw costs nothing, whatever payment the request names.
        if (scout.scout_id == TutorialPremiumId) return enStatusCode.OK;
        var (status, scoutType) = (visit.Status, (Scout)scout.scout_type);
        switch (payment)
        {
            case Consume.DiamondPurchase when scout.purchase_consume is { } price:
                // A premium draw is limited by the day, the others by a single use of this draw.
                var usedUp = scoutType == Scout.Premium ? UsedUp.TodaysDraw : UsedUp.OneTimeOffer;
                var playersUses = visit.User.u_scout_limited;
                bool isUsedUp = usedUp == UsedUp.TodaysDraw
                    ? IsUsedToday(playersUses, visit.Now)
                    : HasUsedUp(playersUses, scout.scout_id, usedUp);
                // Must come before the pearls are spent, or a refused player would pay.
                if (isUsedUp) return enStatusCode.ConsumeLimit;
                int historyText = scoutType == Scout.Premium ? OneBoughtText : TenBoughtText;
                if (!visit.TrySpendPearls(price, scout.scout_name_id, historyText, boughtOnly: true))
                    return enStatusCode.NotEnoughItem;
                // Without this row the checks above would let the player buy again.
                RememberUse(visit, scout, usedUp);
                return enStatusCode.OK;
            case Consume.DiamondSingle or Consume.DiamondContinuous
                when (payment == Consume.DiamondSingle ? scout.consume_once : scout.consume_continuously) is { } price:
                if (scoutType != Scout.Friend)
                    return visit.TrySpendPearls(price, scout.scout_name_id,
                        payment == Consume.DiamondSingle ? OneDrawText : TenDrawsText)
                        ? enStatusCode.OK
                        : enStatusCode.NotEnoughItem;
                // Friend draws cost friend points instead of pearls. The comparison keeps the
                // points from falling below zero: 200 points pay a price of 200 and leave 0.
                if (status.friend_point < price) return enStatusCode.NotEnoughItem;
                status.friend_point -= price;
                return enStatusCode.OK;
            case Consume.Item
                when scoutType is Scout.Premium or Scout.FreeMedal
                    && scout is { ticket_item_id1: { } ticketId, ticket_consume_num1: { } ticketCount }:
                if (!visit.TryRemoveItems(ticketId, ticketCount)) return enStatusCode.NotEnoughItem;
                // A premium draw for tickets leaves no row, so tickets alone limit it. A medal
                // draw is marked as used.
                if (scoutType == Scout.FreeMedal) RememberUse(visit, scout, UsedUp.OneTimeOffer);
                return enStatusCode.OK;
            case Consume.FreeContinuous when scout.free_continuously_times != null:
                if (!IsFree(scout, visit.User.u_scout_limited, visit.Now)) return enStatusCode.ConsumeLimit;
                // IsFree reads these rows, so the free draw has to be noted in the same call that
                // grants it.
                RememberUse(visit, scout, UsedUp.FreeDay);
                return enStatusCode.OK;
            default: return enStatusCode.BadRequest;
        }
    }

    /// <summary>The cards from which the player may choose in a draw that lets him choose; else none.</summary>
    public static int[] CardsToChoose(Visit visit, int drawId) => visit.World.Data.s_scout!
        .FirstOrDefault(row => row.scout_id == drawId && row.what == "choose")?.cards ?? [];

    /// <summary>Gives a card that the player chose, for a ticket or a medal.</summary>
    static Answer<Api.Scout.Change.Response.Main> ChooseCard(Visit visit, Api.Scout.Change.Request.Main request)
    {
        if (FindOpenDraw(visit, request.scout_id) is not { } scout || visit.World.Card(request.card_id) is not { } card)
            return enStatusCode.Closed;
        // The card number comes from the client. A draw without a list gives an empty array here
        // and refuses every card.
        if (!CardsToChoose(visit, scout.scout_id).Contains(card.card_id)) return enStatusCode.BadRequest;
        bool isPricedByRarity = scout.scout_type == (int)Scout.Revival;
        // Compares the card but not the draw, so a card chosen in one draw counts as chosen in
        // others, too. A player without rows has chosen none.
        bool wasChosenBefore = visit.User.u_scout_limited?
            .Any(row => row.limited_period_type == (int)UsedUp.ChosenCard && row.option_id == card.card_id) == true;
        if (isPricedByRarity && wasChosenBefore) return enStatusCode.Used;
        // In a Revival draw an SR card costs the second ticket and any rarity but R and SR the
        // third. Other draws treat each card as R, so the same SR card costs the first ticket
        // there.
        var (ticketId, ticketCount) = (isPricedByRarity ? (Sys.Rarity)card.rarity : Sys.Rarity.R) switch
        {
            Sys.Rarity.R => (scout.ticket_item_id1, scout.ticket_consume_num1),
            Sys.Rarity.SR => (scout.ticket_item_id2, scout.ticket_consume_num2),
            _ => (scout.ticket_item_id3, scout.ticket_consume_num3),
        };
        if (ticketId is null || ticketId != request.item_id) return enStatusCode.BadRequest;
        // A missing count in the table means one ticket.
        if (!visit.TryRemoveItems(ticketId.Value, ticketCount ?? 1)) return enStatusCode.NotEnoughItem;
        // A Revival draw blocks just the chosen card; another draw may close as a whole.
        if (isPricedByRarity) RememberUse(visit, scout, UsedUp.ChosenCard, card.card_id);
        else if (visit.ClosesAfterChoice(scout)) RememberUse(visit, scout, UsedUp.WholeDraw);
        return new Api.Scout.Change.Response.Main { scout = GiveCards(visit, scout, [card]) };
    }

    /// <summary>Finds a draw that is open to the player now; else null.</summary>
    static MScoutObject? FindOpenDraw(Visit visit, int id)
    {
        var scout = visit.World.Master.m_scout!.FirstOrDefault(row => row.scout_id == id);
        if (scout is null || !visit.World.IsAvailable("m_scout", id, visit.Now)) return null;
        // Keeps the free tutorial draw shut before and after its step.
        if (id == TutorialPremiumId && visit.User.main_tutorial_id != TutorialStep.FirstDraw) return null;
        return IsOpen(scout, visit.User, visit.Now) ? scout : null;
    }

    static ItemEventInfoRootObject GiveCards(Visit visit, MScoutObject scout, List<MCardObject> cards)
    {
        // This query raises the log number while it runs, so it may be run only once. After number
        // 40, three cards get 41, 42 and 43, and the reversal below stores them as 43, 42, 41,
        // newest first.
        var history = cards.Select(card => new UScoutHistoryObject
        {
            log_no = ++visit.Player.Notes.last_log_no, scout_id = scout.scout_id, scout_name_id = scout.scout_name_id,
            card_id = card.card_id,
            in_date = visit.NowText,
        });
        visit.User.u_scout_history =
            [.. history.Reverse(), .. (visit.User.u_scout_history ?? []).Take(MaxHistoryRows - cards.Count)];
        // Gives a row for each card, so a card drawn twice comes as two rows of one.
        return visit.Give(cards.Select(card => new ItemEventInfoObject
        {
            type = (int)ItemType.Card, num = 1, option_id = card.card_id
        }).ToList(), visit.PresentText("draw_full"));
    }

    /// <summary>
    /// Adds a row without looking for an older one. The card number is filled in for ChosenCard and
    /// stays null for the other uses.
    /// </summary>
    static void RememberUse(Visit visit, MScoutObject scout, UsedUp what, int? chosenCard = null) =>
        Rows.Add(ref visit.User.u_scout_limited,
            new()
            {
                scout_id = scout.scout_id, limited_period_type = (int)what, scout_date = visit.NowText,
                option_id = chosenCard
            });
}
