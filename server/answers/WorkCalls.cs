/*
 * Takes a shift from the choice of two cards through its start to its end. StartShift leaves a
 * note with a random hash, the place and the time on the player, and EndShift accepts a request
 * that matches this note. It then checks the claimed counts against the place's master data and
 * the time passed, clears the note, makes the place wait, and gives the coins and things.
 * RememberPair records the characters in the deck as it stands at the end of the shift.
 */
namespace Quorel.Server.Answers;

/// <summary>
/// Answers the calls of shifts. The coins and things that the client has counted are believed if the place can give as
/// many.
/// </summary>
static class WorkCalls
{
    public static void AddTo(CallTable calls)
    {
        calls.Handle(Calls.WorkDeck, (visit, request) =>
        {
            // Both cards must be found and show different characters, which also rules out naming
            // one card twice.
            if (visit.Card(request.card_no_1) is not { } firstCard
                || visit.Card(request.card_no_2) is not { } secondCard
                || visit.World.Card(firstCard.card_id)!.chara_id == visit.World.Card(secondCard.card_id)!.chara_id)
                return enStatusCode.BadRequest;
            // Row 0 is the deck that RememberPair reads later; it has to exist already.
            var workDeck = visit.User.u_deck_workspot![0];
            workDeck.card_no_1 = firstCard.card_no;
            workDeck.card_no_2 = secondCard.card_no;
            return new Api.Work.Deck.Response.Main();
        });
        calls.Handle(Calls.WorkStart, StartShift);
        // A shift begun before midnight can still be ended after it. Without this flag
        // CallEndpoint would refuse with DateChanged.
        calls.Handle(Calls.WorkEnd, EndShift, worksAfterDayChange: true);
    }

    static Answer<Api.Work.Start.Response.Main> StartShift(Visit visit, Api.Work.Start.Request.Main request)
    {
        if (visit.User.u_workspot?.FirstOrDefault(row => (row.workarea_id, row.workspot_id)
            == (request.workarea_id, request.workspot_id)) is not { } place)
            return enStatusCode.BadRequest;
        // The two tutorial steps pass over the waiting time. Otherwise the place is closed until
        // the date that EndShift wrote at its last shift.
        if (visit.User.main_tutorial_id is not (TutorialStep.Pair or TutorialStep.Shift)
            && !visit.HasCome(place.limited_date)) return enStatusCode.InPreparation;
        // Replaces the note of a shift that wasn't ended, whose hash then leads to Conflict.
        visit.Player.Notes.shift = new() { hash = Codes.CreateRandom(), place = place.workspot_id,
            date = visit.NowText };
        return new Api.Work.Start.Response.Main { hash = visit.Player.Notes.shift.hash };
    }

    static Answer<Api.Work.End.Response.Main> EndShift(Visit visit, Api.Work.End.Request.Main request)
    {
        // The note is gone after a successful end, so a second one gets Conflict. The note holds
        // no area; the lookup in the master table checks that area and place belong together.
        if (visit.Player.Notes.shift is not { } shift || shift.hash != request.hash
            || shift.place != request.workspot_id
            || visit.World.Master.m_workspot!.FirstOrDefault(row => (row.workarea_id, row.workspot_id)
                == (request.workarea_id, request.workspot_id)) is not { } place)
            return enStatusCode.Conflict;
        var things = place.random_reward_item!.item_event_info!;
        // The most coins that a shift at this place can bring, at any level of difficulty.
        int maxCoins = things.First(thing => thing.type == (int)ItemType.Coin).num;
        int maxFoundItems = (int)visit.World.Rule("shift_finds");
        // One second of leeway: if the rule says 60, an end after 59 seconds passes and one after
        // 58 doesn't.
        bool isTooSoon = (visit.Now - ServerDate.Read(shift.date!)).TotalSeconds < visit.World.Rule("shift_seconds")
            - 1;
        // Zero and the maximum itself are allowed. This answer has the status OK, but the note
        // stays, so the shift can still be ended by a later request.
        if (isTooSoon || request.get_coin < 0 || request.get_coin > maxCoins || request.get_item_count < 0
            || request.get_item_count > maxFoundItems) return new Api.Work.End.Response.Main { injustice_flag = 1 };

        visit.Player.Notes.shift = null;
        if (visit.User.main_tutorial_id is TutorialStep.Pair or TutorialStep.Shift)
            visit.User.main_tutorial_id = TutorialStep.Home;
        var ownPlace = visit.User.u_workspot!.First(row => (row.workarea_id, row.workspot_id)
            == (request.workarea_id, request.workspot_id));
        // Must be read before new_flag is cleared below, or the first reward would never be given.
        bool isFirstShift = ownPlace.new_flag == 1;
        ownPlace.limited_date = ServerDate.Text(visit.Now.AddMinutes(place.standby_time));
        ownPlace.new_flag = 0;
        visit.Status.play_work_count++;
        visit.CountDeed(Deed.Shifts);
        RememberPair(visit, ownPlace);
        // Campaigns add to the coins and things of a shift. The coins stand first, as the client counts them up.
        int coins = (int)(request.get_coin * visit.CampaignFactor(Sys.CampaignTypeArbeit.CoinUp));
        // The limits were checked on the client's own counts, so a campaign may go beyond them.
        // The cast drops fractions: 3 things at a factor of 1.5 make 4.
        int foundItemCount = (int)(request.get_item_count * visit.CampaignFactor(Sys.CampaignTypeArbeit.DropUp));
        // The client names just the number of things; which ones they are is drawn here. Each draw
        // is made from the full list, so a thing can come up repeatedly. Coins are left out, as
        // they are paid by their own count.
        var foundItems = Enumerable.Range(0, foundItemCount)
            .Select(_ => visit.PickRandom(things.Where(thing => thing.type != (int)ItemType.Coin).ToList())).ToList();
        return new Api.Work.End.Response.Main
        {
            work_clear = visit.Give(
                [new() { type = (int)ItemType.Coin, num = coins }, .. Visit.MergeRewards(foundItems)],
                visit.PresentText(Visit.NoRoom)),
            work_first_clear = isFirstShift
                ? visit.Give(visit.World.Reward(Occasion.ShiftFirst), visit.PresentText("shift_first"))
                : null,
        };
    }

    /// <summary>Keeps a row for each pair that worked at the place, with a bit for each character.</summary>
    static void RememberPair(Visit visit, UWorkspotObject place)
    {
        var workDeck = visit.User.u_deck_workspot![0];
        long characterBits = 0;
        const int bitCount = 64;
        // Character 1 sets bit 0 and character 3 sets bit 2, which gives 1 + 4 = 5. The order of
        // the cards makes no difference, so a swapped pair finds the same row. A card that isn't
        // found is skipped and sets no bit.
        foreach (var card in new[] { workDeck.card_no_1, workDeck.card_no_2 }.Select(visit.Card).OfType<UCardObject>())
            characterBits |= 1L << (visit.World.Card(card.card_id)!.chara_id - 1) % bitCount;
        Rows.AddIfMissing(ref visit.User.u_workspot_chara,
            row => (row.workarea_id, row.workspot_id, row.workspot_chara_bit)
                == (place.workarea_id, place.workspot_id, characterBits),
            () => new()
            {
                workarea_id = place.workarea_id, workspot_id = place.workspot_id, workspot_chara_bit = characterBits
            });
    }
}
