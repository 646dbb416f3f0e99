/*
 * Runs digest shows, duels, outings and whole plays, from the client's claimed points to rewards,
 * levels and extra shows. The first three share one path: the start method checks that the
 * player's row is open, CheckShow compares the points with the server's own estimate and spends
 * SP, and then event gains, progress and rewards follow. A success raises the level and closes the
 * row, except for the outing that is always open. Won duels may leave tip cards in the player's
 * notes, which ChangeTips exchanges and pays. StartPlay stands apart, as it costs tickets and has
 * no points to check.
 */
namespace Quorel.Server.Answers;

/// <summary>Answers the calls of digest shows, duels, outings and whole plays.</summary>
static class ShowCalls
{
    /// <summary>
    /// Sets the number of cards, the number of kinds and the number of bits that ChangeTips reads.
    /// </summary>
    const int TipCardCount = 4;

    public static void AddTo(CallTable calls)
    {
        calls.Handle(Calls.ProgramSelect, SelectProgram);
        calls.Handle(Calls.PerformanceStart, StartShow);
        calls.Handle(Calls.PerformanceRetire, (visit, request) =>
        {
            // Numbers that match no row change nothing and still get the usual answer. Progress
            // made so far stays in the row.
            foreach (var row in visit.User.u_program_performance ?? [])
                if ((row.program_id, row.performance_id) == (request.program_id, request.performance_id))
                    row.showing_flag = 0; // the show closes
            // Comes after the flag is lowered, as in StartShow.
            visit.UpdateEncore();
            return new Api.Performance.Retire.Response.Main();
        });
        calls.Handle(Calls.EtudeStart, StartDuel);
        calls.Handle(Calls.EtudeRetire, (visit, request) =>
        {
            // Closes the duel and leaves its level as it is; unlike a show, it needs no update of
            // the encore.
            foreach (var row in visit.User.u_program_etude ?? [])
                if ((row.program_id, row.etude_id) == (request.program_id, request.etude_id))
                    row.showing_flag = 0; // the duel closes
            return new Api.Etude.Retire.Response.Main();
        });
        // The tips wait in the notes between the duel and this call, and this is the one call here
        // that is allowed after a change of day.
        calls.Handle(Calls.TippingChange, ChangeTips, worksAfterDayChange: true);
        calls.Handle(Calls.OutingStart, StartOuting);
        calls.Handle(Calls.OutingOpen, OpenSpot);
        calls.Handle(Calls.OutingRetire, (visit, request) =>
        {
            // An outing that the player gives up closes. Only the outing that leads to any spot stays open.
            foreach (var row in visit.User.u_program_outing ?? [])
            {
                if ((row.program_id, row.outing_id) != (request.program_id, request.outing_id)) continue;
                // The player's row doesn't tell which kind of outing it is, so the game's table is
                // asked.
                bool isAlwaysOpen = visit.World.Master.m_program_outing!
                    .Any(outing => Visit.LeadsToAnySpot(outing)
                        && (outing.program_id, outing.outing_id) == (row.program_id, row.outing_id));
                if (!isAlwaysOpen) row.showing_flag = 0; // the outing closes
                // Cleared for both kinds, so that StartOuting no longer holds the player to the
                // old spot.
                row.spot_id = null;
            }
            return new Api.Outing.Retire.Response.Main();
        });
        calls.Handle(Calls.TheaterStart, StartPlay);
    }

    static Answer<Api.Program.Select.Response.Main> SelectProgram(Visit visit, Api.Program.Select.Request.Main request)
    {
        // The player must have the program in his own list; that the game knows it isn't enough.
        if (visit.User.u_program?.FirstOrDefault(row => row.program_id == request.program_id) is not { } program)
            return enStatusCode.BadRequest;
        visit.FinishEvents(); // whoever stays beyond the end of an outing event may go out as he likes
        program.new_flag = 0;
        program.last_program_access_date = visit.NowText;
        return new Api.Program.Select.Response.Main();
    }

    /// <summary>What the check at the beginning of a show found out.</summary>
    /// <param name="Status">The reason why the show can't begin, or OK.</param>
    /// <param name="HasWrongPoints">Whether the client sent points that can't be right.</param>
    /// <param name="HasLinkSkills">Whether a link skill of the unit works in the show.</param>
    sealed record ShowCheck(enStatusCode Status, bool HasWrongPoints, Visit.Performer[] Unit,
        ShowEstimate.CalculationValue Estimate, bool HasLinkSkills)
    {
        /// <summary>
        /// The unit is empty and the estimate is blank here, so callers have to look at Status
        /// before they use either.
        /// </summary>
        public static ShowCheck Refused(enStatusCode status) =>
            new(status, HasWrongPoints: false, [], Estimate: default, HasLinkSkills: false);
    }

    /// <summary>Checks what all shows need: enough SP, a whole unit, a guest, and points that are right.</summary>
    static ShowCheck CheckShow(Visit visit, Visit.ShowContext showContext, int sp, int deckNumber,
        UDeckPerformanceObject[]? decks, uint? friendId, int guestCardId,
        Func<ShowEstimate.CalculationValue, bool> arePointsRight)
    {
        // The range of SP comes first because the callers' checks use it as an index into
        // PointFactorsBySp. It also keeps a request with bad SP from saving its decks. The decks
        // are saved before the unit is looked up by its deck number.
        if (sp is < 1 or > Stamina.SpMax || !DeckCalls.TrySaveDecks(visit, visit.User.u_deck_performance, decks))
            return ShowCheck.Refused(enStatusCode.BadRequest);
        if (visit.GetShowUnit(deckNumber) is not { } unit
            || visit.FindGuest(friendId, guestCardId, showContext) is not { } guest)
            return ShowCheck.Refused(enStatusCode.BadRequest);
        // No friend id, or 0, means that the guest comes from the camp.
        var estimate = visit.Estimate(showContext, unit, guest, isGuestFromCamp: friendId is null or 0,
            out var linkSkills);
        // Wrong points come back with an OK status and their own mark, so callers must test both.
        // No SP is spent and nothing is counted.
        if (!arePointsRight(estimate))
            return new(enStatusCode.OK, HasWrongPoints: true, unit, estimate, HasLinkSkills: false);
        // Nothing after this can refuse the show, so SP is never taken for a show that doesn't
        // take place. A new check belongs above.
        if (!visit.TrySpendSp(sp)) return ShowCheck.Refused(enStatusCode.NotEnoughItem);
        if (friendId is { } id and > 0) visit.RewardGuestShow(id);
        // Duels and outings come through here as well, so they count as shows, too.
        visit.Status.play_performance_count++;
        visit.CountDeed(Deed.Shows, program: showContext.Program);
        return new(enStatusCode.OK, HasWrongPoints: false, unit, estimate, linkSkills.Count > 0);
    }

    static Answer<Api.Performance.Start.Response.Main> StartShow(Visit visit,
        Api.Performance.Start.Request.Main request)
    {
        // A show that the player doesn't have gets the same answer as one that is closed or past
        // its time.
        if (visit.User.u_program_performance?.FirstOrDefault(row => (row.program_id, row.performance_id)
            == (request.program_id, request.performance_id)) is not { } ownShow
            || !visit.IsShowOpen(ownShow.showing_flag, ownShow.performance_limited_date))
            return enStatusCode.TimeOver;
        var show = visit.World.Master.m_program_performance!
            .First(row => (row.program_id, row.performance_id) == (request.program_id, request.performance_id));
        // The attribute comes from the player's own row, the team type from the game's table.
        var showContext = visit.GetShowContext(show.program_id, ownShow.attr_type, show.team_type);
        // The claimed points must equal the estimate times the factor for the SP used. With an
        // estimate of 1200 and a factor of 3, only 3600 passes.
        var showCheck = CheckShow(visit, showContext, request.use_sp, request.used_deck_no, request.u_deck_performance,
            request.support_friend_id, request.card_id,
            estimate => request.satisfy_point == estimate.ShowPoints * ShowEstimate.PointFactorsBySp[request.use_sp]);
        if (showCheck.Status != enStatusCode.OK) return showCheck.Status;
        // The answer carries just the flag; the progress and the level stay as they were.
        if (showCheck.HasWrongPoints) return new Api.Performance.Start.Response.Main { injustice_flag = 1 };

        var answer = new Api.Performance.Start.Response.Main();
        // Event types from RevivalNormal upwards are encores. Without an event the pattern fails
        // and the show is an ordinary one.
        bool isEncore = showContext.Event is { event_type: >= (int)Sys.EventType.RevivalNormal };
        double encoreFactor = isEncore ? ShowRules.EncoreFactor(ownShow.performance_level) : 1;
        // Event points are given for each valid show, even if it doesn't fill the show's need.
        // Without a gain the four fields below stay unset.
        var eventGain = visit.GainFromShow(showContext, showCheck.Unit, request.use_sp, showCheck.HasLinkSkills,
            pointsFactor: encoreFactor);
        if (eventGain is not null)
        {
            answer.event_point_achievement = eventGain.Rewards;
            answer.boost_event_point = eventGain.BoostPoints;
            answer.boost_set_event_point = eventGain.WholeEventSetPoints;
            answer.link_special_event_point = eventGain.LinkSkillPoints;
        }
        // The camp's card learns in a show without a friend as guest, but never in an extra show.
        bool isExtraShow = show.performance_type == (int)Sys.DigestType.Emergency;
        if (showContext is { IsCamp: true, Event: { } camp } && request.support_friend_id is null or 0 && !isExtraShow)
            visit.TrainCampCardInShow(camp);
        // Points add up over several shows. With a need of 1000, a show of 600 returns early below
        // and leaves the show open, and another of 500 makes 1100 and completes it.
        ownShow.performed_satisfy_point += (uint)request.satisfy_point;
        if (ownShow.performed_satisfy_point < ownShow.need_satisfy_point) return answer;

        // An encore begins at any level and may come again, so the level doesn't tell a first success.
        bool isFirstSuccess = isEncore
            ? Rows.AddIfMissing(ref visit.Player.Notes.encores, pastShow => pastShow.id == show.performance_id,
                () => new() { id = show.performance_id })
            : ownShow.performance_level == 1;
        // Paid for the level just completed, so it has to come before the level is raised.
        answer.performance_clear = visit.GiveForShow(ownShow.performance_level);
        answer.performance_first_clear = isFirstSuccess
            ? visit.Give(visit.World.Reward(Occasion.ShowFirst), visit.PresentText("show_first"))
            : null;
        // Without an event this finds no row, and the usual highest level applies.
        var playerEvent = visit.User.u_event?.FirstOrDefault(row => row.event_id == showContext.Event?.event_id);
        bool hasMoreLevels = playerEvent?.add_performance_level_flag == 1;
        // The level stops at the maximum. With a maximum of 5 and 3 added levels, a show at level
        // 5 stays there, but goes on to 6 when the event's flag is set.
        ownShow.performance_level = Math.Min(ownShow.performance_level + 1,
            show.max_performance_level + (hasMoreLevels ? show.add_performance_level ?? 0 : 0));
        ownShow.showing_flag = 0; // the show closes
        // The next show begins at zero; points beyond the need aren't carried over.
        ownShow.performed_satisfy_point = 0;
        visit.UpdateEncore();
        // The order matters: the offer is tried only for an event's own digest show, and a show is
        // opened only after the offer succeeds. An extra show has another type and so can't bring
        // a further one.
        if (showContext.Event is null || show.performance_type != (int)Sys.DigestType.Event
            || !visit.TryOfferExtraShow()
            || visit.OpenShow(show.program_id, isExtra: true) is not { } extraShow)
            return answer;
        answer.performance_flag = 1; // an extra show opens
        answer.performance_event_info = new() { program_id = show.program_id, performance_id = extraShow.Id };
        return answer;
    }

    static Answer<Api.Etude.Start.Response.Main> StartDuel(Visit visit, Api.Etude.Start.Request.Main request)
    {
        // As with shows, a duel that is missing, closed or past its time gets TimeOver.
        if (visit.User.u_program_etude?.FirstOrDefault(row => (row.program_id, row.etude_id)
            == (request.program_id, request.etude_id)) is not { } ownDuel
            || !visit.IsShowOpen(ownDuel.showing_flag, ownDuel.etude_limited_date))
            return enStatusCode.TimeOver;
        // Duels have no team type, so NoSeason stands in its place.
        var showContext = visit.GetShowContext(request.program_id, ownDuel.attr_type, Visit.NoSeason);
        var showCheck = CheckShow(visit, showContext, request.use_sp, request.used_deck_no, request.u_deck_performance,
            request.support_friend_id, request.card_id, estimate =>
            {
                // The client decides by chance which ad-libs succeed, so any of these sums may be right.
                var (points, leaderAdLibPoints, guestAdLibPoints) = estimate.DuelPoints;
                // With 1000 points, 200 for the leader's ad-lib and 100 for the guest's, the sums
                // are 1000, 1200, 1100 and 1300. Each is multiplied by the SP factor, and the
                // client's number must equal one of them.
                long[] possiblePoints =
                    [points, points + leaderAdLibPoints, points + guestAdLibPoints,
                        points + leaderAdLibPoints + guestAdLibPoints];
                int spFactor = ShowEstimate.PointFactorsBySp[request.use_sp];
                return possiblePoints.Any(possible => possible * spFactor == request.get_gauge_point);
            });
        if (showCheck.Status != enStatusCode.OK) return showCheck.Status;
        if (showCheck.HasWrongPoints) return new Api.Etude.Start.Response.Main { injustice_flag = 1 };

        // The factors for a great victory stand in the server's own data and not in the game's
        // tables.
        var duelRules = visit.World.Data.s_show!
            .First(row => (row.program_id, row.id) == (request.program_id, request.etude_id));
        string[] greatVictoryFactors = duelRules.over!;
        // The limits in points that the client shows, with fractions cut off: a need of 1001 and a
        // factor of 1.5 give 1501.
        var greatVictoryPoints = greatVictoryFactors
            .Select(factor => (int)(ownDuel.need_clear_point * CardTraining.ParseNumber(factor))).ToArray();
        // Takes the last factor that is reached, so the table must list them in rising order. With
        // a need of 1000 and factors 1.5 and 2, 2100 points give 2, 1600 give 1.5 and 1200 give
        // none.
        string? greatVictoryFactor = greatVictoryFactors.LastOrDefault(factor =>
            request.get_gauge_point >= ownDuel.need_clear_point * CardTraining.ParseNumber(factor));
        // Comes before the test for victory, so a lost duel brings event points, too, with a
        // factor of 1 if no limit was reached.
        var eventGain = visit.GainFromShow(showContext, showCheck.Unit, request.use_sp, showCheck.HasLinkSkills,
            pointsFactor: greatVictoryFactor == null ? 1 : CardTraining.ParseNumber(greatVictoryFactor));
        // Without an event gain the sum for favoured cards stays null instead of 0, because null
        // plus a number is null.
        var answer = new Api.Etude.Start.Response.Main
        {
            over_act_list = greatVictoryPoints, over_act_coefficient = greatVictoryFactor,
            event_point_achievement = eventGain?.Rewards,
            // The answer has one field for the points of favoured cards and of a whole set of them.
            boost_event_point = eventGain?.BoostPoints + (eventGain?.WholeEventSetPoints ?? 0),
        };
        // Duel points don't add up as in a show: this one duel has to reach the need, and reaching
        // it exactly wins. After a defeat the duel stays open at its level.
        if (request.get_gauge_point < ownDuel.need_clear_point)
        {
            visit.CountDeed(Deed.DuelsLost);
            return answer;
        }
        // Read before the level is raised below, or no victory would look like the first.
        bool isFirstVictory = ownDuel.etude_level == 1;
        // The reward comes as a present, so that a player who closes the game before the end finds it, too.
        if (isFirstVictory)
            answer.etude_first_clear = visit.Give(visit.World.Reward(Occasion.DuelFirst),
                visit.PresentText("duel_first"), asPresent: true);
        int maxLevel = visit.World.Master.m_program_etude!
            .First(row => (row.program_id, row.etude_id) == (request.program_id, request.etude_id)).max_etude_level;
        ownDuel.etude_level = Math.Min(ownDuel.etude_level + 1, maxLevel);
        ownDuel.showing_flag = 0; // the duel closes
        // Tips belong to an event, so a victory outside one ends here.
        if (showContext.Event is not { } eventRow) return answer;
        // After a first victory there are always tips, so that every player gets to know them.
        bool bringsTips = isFirstVictory || visit.TryLuck(visit.World.Rule("tipping"));
        if (!bringsTips) return answer;
        answer.tipping_flag = 1;
        // Each card is picked by itself, so the same kind may come more than once.
        int[] tipCards = [.. Enumerable.Range(0, TipCardCount).Select(_ => PickTipCard(visit))];
        answer.tipping_chara_icon_list = tipCards;
        // Replaces tips that were left from an earlier duel. The event number lets ChangeTips
        // refuse a request for another event.
        visit.Player.Notes.Tips = new() { event_id = eventRow.event_id, cards = tipCards };
        return answer;
    }

    /// <summary>Gives the number of a tip card. There are as many kinds as a player gets cards.</summary>
    static int PickTipCard(Visit visit) => visit.Random.Next(1, TipCardCount + 1);

    /// <summary>Exchanges some of the four tip cards, once, and pays the tips.</summary>
    static Answer<Api.Tipping.Change.Response.Main> ChangeTips(Visit visit, Api.Tipping.Change.Request.Main request)
    {
        // Needs tips that a won duel left, and for the same event.
        if (visit.Player.Notes.Tips is not { } tips || tips.event_id != request.event_id)
            return enStatusCode.BadRequest;
        for (int card = 0; card < TipCardCount; card++)
        {
            int bitOfCard = TipCardCount - 1 - card; // the first card has the highest bit
            // A mask of 10 is 1010 in bits, so the first and the third card are exchanged and the
            // others stay. The new card is picked by chance and may be of the same kind as the old
            // one.
            bool isExchanged = (request.change_card_bit >> bitOfCard & 1) == 1;
            if (isExchanged) tips.cards![card] = PickTipCard(visit);
        }
        // Pays for the cards as they stand after the exchange, so it must follow the loop.
        var (tipRewards, eventRewards) = visit.PayTips(tips);
        return new Api.Tipping.Change.Response.Main
        {
            tipping_chara_icon_list = tips.cards, tipping_list = tipRewards, event_point_achievement = eventRewards
        };
    }

    /// <summary>
    /// Checks the outing, its event and the spot, then goes the same way as StartShow. Two kinds
    /// meet here: an ordinary outing runs during its event, gives event points and closes after a
    /// success, while the one that leads to any spot just gives its reward and starts over.
    /// </summary>
    static Answer<Api.Outing.Start.Response.Main> StartOuting(Visit visit, Api.Outing.Start.Request.Main request)
    {
        if (visit.User.u_program_outing?.FirstOrDefault(row => (row.program_id, row.outing_id)
            == (request.program_id, request.outing_id)) is not { } ownOuting)
            return enStatusCode.TimeOver;
        var outing = visit.World.Master.m_program_outing!
            .First(row => (row.program_id, row.outing_id) == (request.program_id, request.outing_id));
        if (!visit.IsShowOpen(ownOuting.showing_flag, ownOuting.outing_limited_date)) return enStatusCode.TimeOver;
        // The outing that is always open begins when the event is over, and leads to every spot.
        bool leadsToAnySpot = Visit.LeadsToAnySpot(outing);
        // Both kinds need the event: its number tells which spots belong to the outing, even after
        // it is over.
        if (visit.OutingEventOf(outing.program_id) is not { } outingEvent) return enStatusCode.TimeOver;
        bool canGoNow = leadsToAnySpot ? !visit.IsRunning(outingEvent) : visit.IsRunning(outingEvent);
        if (!canGoNow) return enStatusCode.TimeOver;
        // After the event it is enough that the spot is in the game's table. During it the player
        // must have opened the spot.
        bool isSpotAllowed = leadsToAnySpot
            ? DoesSpotExist(visit, outingEvent.event_id, request.spot_id)
            : IsSpotOpen(visit, outingEvent.event_id, request.spot_id);
        // "And" binds before "or" here: the request fails if the outing is tied to another spot,
        // or if the spot isn't allowed at all. An outing without a spot isn't tied.
        if (ownOuting.spot_id is { } chosenSpot && chosenSpot != request.spot_id || !isSpotAllowed)
            return enStatusCode.Closed;
        // Sets the event found above, so that the context names it even when the event is no
        // longer running.
        var showContext =
            visit.GetShowContext(outing.program_id, ownOuting.attr_type, outing.team_type) with { Event = outingEvent };
        var showCheck = CheckShow(visit, showContext, request.use_sp, request.used_deck_no, request.u_deck_performance,
            request.support_friend_id, request.card_id,
            estimate => request.satisfy_point == estimate.ShowPoints * ShowEstimate.PointFactorsBySp[request.use_sp]);
        if (showCheck.Status != enStatusCode.OK) return showCheck.Status;
        if (showCheck.HasWrongPoints) return new Api.Outing.Start.Response.Main { injustice_flag = 1 };

        var answer = new Api.Outing.Start.Response.Main();
        // The left side is tested first, so no event points are given for the outing that is
        // always open.
        if (!leadsToAnySpot && visit.GainFromShow(showContext, showCheck.Unit,
            request.use_sp, showCheck.HasLinkSkills, request.spot_id) is { } eventGain)
        {
            answer.event_point_achievement = eventGain.Rewards;
            answer.boost_event_point = eventGain.BoostPoints;
            answer.boost_set_event_point = eventGain.WholeEventSetPoints;
            answer.link_special_event_point = eventGain.LinkSkillPoints;
        }
        // Adds up over several outings, as in StartShow, and falls back to zero after a success.
        ownOuting.outed_satisfy_point += (uint)request.satisfy_point;
        if (ownOuting.outed_satisfy_point < ownOuting.need_satisfy_point) return answer;

        answer.outing_clear = visit.GiveForShow(ownOuting.outing_level);
        ownOuting.outed_satisfy_point = 0;
        // Leaves before the level, the flag and the spot are touched, which is how this outing
        // stays open.
        if (leadsToAnySpot) return answer;
        // The level is still the old one here, so 1 means that no outing of this row has succeeded
        // before.
        if (ownOuting.outing_level == 1)
            answer.outing_first_clear = visit.Give(visit.World.Reward(Occasion.OutingFirst),
                visit.PresentText("outing_first"));
        // The row is there, since IsSpotOpen found it before the outing was allowed.
        var spot = visit.User.u_event_outing_spot!.First(row => (row.event_id, row.spot_id)
            == (outingEvent.event_id, request.spot_id));
        // OpenSpot asks for this mark before it opens the next spot.
        spot.clear_flag = 1;
        // A success at the third spot, or at a later one, lets the player go on to harder outings.
        var playerEvent = visit.User.u_event!.First(row => row.event_id == outingEvent.event_id);
        if (request.spot_id >= (int)Sys.OutingSpot.Third) playerEvent.add_performance_level_flag = 1;
        // The flag was set just above, so the success that earns the harder levels can use them at
        // once: with a maximum of 5 and 3 more, level 5 becomes 6.
        ownOuting.outing_level = Math.Min(ownOuting.outing_level + 1,
            outing.max_outing_level + (playerEvent.add_performance_level_flag == 1 ? outing.add_outing_level ?? 0 : 0));
        ownOuting.showing_flag = 0; // the outing closes
        // Frees the outing from its spot for the next time.
        ownOuting.spot_id = null;
        double extraShowChance = visit.World.Rule("show_urgent");
        // A very hard outing never leads to an extra one, and the chance is tried only for the
        // others. The extra outing goes to the same spot.
        if (outing.outing_type == (int)Sys.OutingType.VeryHard || !visit.TryLuck(extraShowChance)
            || visit.OpenShow(outing.program_id, request.spot_id, isExtra: true) is not { } extraOuting) return answer;
        answer.outing_flag = 1; // an extra outing opens
        answer.outing_event_info = new()
        {
            program_id = outing.program_id, outing_id = extraOuting.Id, spot_id = request.spot_id
        };
        return answer;
    }

    /// <summary>
    /// Asks whether the game has the spot in this event, whatever the player has opened.
    /// </summary>
    static bool DoesSpotExist(Visit visit, int eventId, int spotId) =>
        visit.World.Master.m_event_outing_spot!.Any(row => (row.event_id, row.spot_id) == (eventId, spotId));

    /// <summary>
    /// The player must have a row for the spot with its open flag at 1. No rows at all means that
    /// nothing is open.
    /// </summary>
    static bool IsSpotOpen(Visit visit, int eventId, int spotId) =>
        visit.User.u_event_outing_spot?.Any(row => (row.event_id, row.spot_id, row.open_flag)
            == (eventId, spotId, 1)) == true;

    /// <summary>Opens the next spot of an outing event, if the outing to the spot before was a success.</summary>
    static Answer<Api.Outing.Open.Response.Main> OpenSpot(Visit visit, Api.Outing.Open.Request.Main request)
    {
        var spots = visit.User.u_event_outing_spot ?? [];
        if (!DoesSpotExist(visit, request.event_id, request.spot_id)) return enStatusCode.BadRequest;
        // First needs an event row for each spot in the table and throws without one.
        if (!visit.IsRunning(visit.World.Master.m_event!.First(row => row.event_id == request.event_id)))
            return enStatusCode.Closed;
        // Keeps the reward for opening from being given twice.
        if (IsSpotOpen(visit, request.event_id, request.spot_id)) return enStatusCode.AlreadyFlagged;
        // The first spot needs nothing before it. Spot 3 needs a success at spot 2 of the same
        // event.
        if (request.spot_id > 1
            && !spots.Any(row => (row.event_id, row.spot_id, row.clear_flag)
                == (request.event_id, request.spot_id - 1, 1)))
            return enStatusCode.Closed;
        // Uses the player's row if there is one, and otherwise makes it, then sets the flag in
        // either case.
        Rows.GetOrAdd(ref visit.User.u_event_outing_spot,
            row => (row.event_id, row.spot_id) == (request.event_id, request.spot_id),
            () => new() { event_id = request.event_id, spot_id = request.spot_id }).open_flag = 1;
        return new Api.Outing.Open.Response.Main
        {
            outing_spot_open = visit.Give(visit.World.Reward(Occasion.OutingOpen), visit.PresentText("outing_open"))
        };
    }

    /// <summary>Starts a whole play, which costs tickets and has no score.</summary>
    static Answer<Api.Theater.Start.Response.Main> StartPlay(Visit visit, Api.Theater.Start.Request.Main request)
    {
        // The play must be in the game's table; the player needs no row of his own for it.
        if (visit.World.Master.m_program_theater!.FirstOrDefault(row => (row.program_id, row.theater_id)
            == (request.program_id, request.theater_id)) is not { } play)
            return enStatusCode.BadRequest;
        // The request must bring exactly one cast; none, several or an empty entry is refused.
        if (request.u_deck_theater is not [{ } cast]) return enStatusCode.BadRequest;
        int?[] cards = [cast.card_id_1, cast.card_id_2, cast.card_id_3, cast.card_id_4, cast.card_id_5, cast.card_id_6];
        // All six places need a card that the album lists as the player's own. An empty place
        // matches no row and is refused, so the card numbers can be used below without a null
        // check.
        if (cards.Any(card => visit.User.u_card_album?.Any(row => row.card_id == card
            && row.get_type == (int)Sys.AlbumType.OwnCard) != true)) return enStatusCode.BadRequest;
        // The last step that can refuse, so tickets are taken only for a play that starts.
        if (!visit.TryRemoveItems(play.ticket_item_id, play.ticket_consume_num)) return enStatusCode.NotEnoughItem;

        visit.User.u_deck_theater = [cast];
        // Notes the play and tells in one step whether it was new, so the first reward comes once
        // for each play.
        bool isFirstTime = Rows.AddIfMissing(ref visit.Player.Notes.plays,
            stagedPlay => stagedPlay.id == play.theater_id, () => new() { id = play.theater_id });
        visit.Status.play_theater_count++;
        visit.CountDeed(Deed.PlaysWatched);
        var showContext = visit.GetShowContext(play.program_id, attribute: 0, Visit.NoSeason);
        int boostPoints = visit.FindBoosts(showContext, cards.Select(card => visit.World.Card(card!.Value)!))
            .Sum(static row => row.bonus_event_point);
        // With 100 points by the rule and cards that add 30, the event gets 130. Without an event
        // there are no points to give.
        var eventRewards = showContext.Event is { } eventRow
            ? visit.GainEventPoints(eventRow, (int)visit.World.Rule("event_points") + boostPoints)
            : null;
        // A boost of 0 is sent as null.
        return new Api.Theater.Start.Response.Main
        {
            // The reward comes as a present, so that a player who closes the game during the play gets it, too.
            theater_first_clear = isFirstTime
                ? visit.Give(visit.World.Reward(Occasion.PlayFirst), visit.PresentText("play_first"), asPresent: true)
                : null,
            event_point_achievement = eventRewards,
            boost_event_point = boostPoints == 0 ? null : boostPoints,
        };
    }
}
