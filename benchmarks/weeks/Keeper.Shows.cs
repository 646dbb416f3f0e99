/*
 * Spends the player's SP on shows and tickets on new plays. PlayShow decides whether a show is due
 * and affordable, then tries PlayPerformance, PlayDuel and PlayOuting in that order until one
 * succeeds, so a call plays one show at most. These three get their actors, lead and guest from
 * FindBestCast and report its estimated points times the factor for the SP used. That search
 * rewrites the player's first performance deck in memory. PutOnPlay is independent of SP and needs
 * six different characters but no guest.
 */
using Comm.Core.Api;
using Comm.Core.Api.GenericObjects.User;
using Quorel.Core;
using Quorel.Rules;
using Quorel.Server.Visits;

namespace Quorel.Benchmarks.Weeks;

sealed partial class Keeper
{
    /// <summary>
    /// SecondsOfShow also decides in TakeLesson between a full lesson and a quick run, so changing
    /// it shifts lessons too.
    /// </summary>
    const int SecondsOfShow = 35, SecondsOfTipping = 10, SecondsOfPlay = 120;

    /// <summary>The most SP that the player can put into one show.</summary>
    const int MaxShowSp = 5;

    /// <summary>How many of the five on stage are tried as lead.</summary>
    const int LeadCandidates = 3;

    /// <summary>How many guests are looked at who are no friends.</summary>
    const int MaxStrangers = 3;

    /// <summary>The daily mission to play a show.</summary>
    const int DailyShowTaskId = 2;

    /// <summary>
    /// One more than in a lesson or show; PutOnPlay gives up with fewer, as its request reads
    /// indexes 0 to 5.
    /// </summary>
    const int PlayCastSize = 6;

    /// <summary>The number of cards that play a lesson or a show.</summary>
    internal const int CastSize = 5;

    /// <summary>Five actors on stage and a guest, with what their show is worth.</summary>
    sealed record ShowCast(ShowEstimate.CalculationValue Estimate, uint Guest, int GuestCard);

    /// <summary>
    /// Plays a show. Shows of events get all SP, everyday shows only as much as they need, and these wait while an
    /// event has rewards that the player misses.
    /// </summary>
    bool PlayShow()
    {
        if (SecondsLeft < SecondsOfShow) return false;
        var visit = CreateVisit();
        // An event without missed rewards becomes null here, which lets everyday shows go ahead.
        var targetEvent = ChooseEvent() is { } chosenEvent && MissesReward(chosenEvent) ? chosenEvent : null;
        // A performance must belong to the event's program, while an open duel, or an open outing
        // with a spot, counts whatever its program. Null lists count as empty.
        bool hasEventShow = targetEvent is not null
            && ((User.u_program_performance ?? [])
                .Any(ownShow => ownShow.program_id == targetEvent.program_id
                    && visit.IsShowOpen(ownShow.showing_flag, ownShow.performance_limited_date))
                || (User.u_program_etude ?? [])
                    .Any(ownShow => visit.IsShowOpen(ownShow.showing_flag, ownShow.etude_limited_date))
                || (User.u_program_outing ?? []).Any(ownShow => ownShow.spot_id is not null
                    && visit.IsShowOpen(ownShow.showing_flag, ownShow.outing_limited_date)));
        // Food is used only at zero SP and only for an event show; if eating fails, no show is
        // played.
        if (Status.sp == 0 && !(hasEventShow && EatToRestore(restoresLp: false))) return false;
        // Eating takes time, in which a show may have ended.
        visit = CreateVisit();
        // A missing list or row also leaves this true: the daily show counts as needed until its
        // task has clear_flag 1.
        bool needsDailyShow =
            User.u_task_daily?.Any(static task => task is { task_daily_id: DailyShowTaskId, clear_flag: 1 }) != true;
        // The first method that plays a show ends the chain. Everyday shows are held back among
        // performances only.
        return PlayPerformance(visit, withEverydayShows: targetEvent is null || needsDailyShow)
            || PlayDuel(visit) || PlayOuting(visit);
    }

    /// <summary>
    /// Plays the first open performance that qualifies. One without an Event in its context is an
    /// everyday show and is passed over unless withEverydayShows is true. False lets PlayShow go on
    /// to duels.
    /// </summary>
    bool PlayPerformance(Visit visit, bool withEverydayShows)
    {
        foreach (var ownShow in (User.u_program_performance ?? [])
            .Where(ownShow => visit.IsShowOpen(ownShow.showing_flag, ownShow.performance_limited_date)))
        {
            var show = Master.m_program_performance!.First(row => (row.program_id, row.performance_id)
                == (ownShow.program_id, ownShow.performance_id));
            var showContext = visit.GetShowContext(ownShow.program_id, ownShow.attr_type, show.team_type);
            if (showContext.Event is null && !withEverydayShows) continue;
            var cast = FindBestCast(showContext);
            int sp = Math.Min(MaxShowSp, Status.sp);
            if (showContext.Event is null)
            {
                // The player spends no more SP than the points that are still missing need.
                uint missingPoints = ownShow.need_satisfy_point - ownShow.performed_satisfy_point;
                // Tries 1 SP, then 2 and so on, and takes the first count whose points cover the
                // gap. If none does, the fallback is the full amount: with 3 SP at hand and too
                // few points, 3 are used.
                sp = Enumerable.Range(1, sp).FirstOrDefault(
                    count => cast.Estimate.ShowPoints * ShowEstimate.PointFactorsBySp[count] >= missingPoints, sp);
            }
            // The points depend on the final sp, so the request has to follow the saving above;
            // otherwise points and SP wouldn't match.
            Request(Calls.PerformanceStart, new()
            {
                program_id = ownShow.program_id, performance_id = ownShow.performance_id, use_sp = sp,
                satisfy_point = cast.Estimate.ShowPoints * ShowEstimate.PointFactorsBySp[sp],
                used_deck_no = 1, support_friend_id = cast.Guest, card_id = cast.GuestCard, link_special_list = [],
            }, SecondsOfShow);
            m_diary.NoteIfNew($"show {ownShow.program_id}/{ownShow.performance_id}");
            return true;
        }
        return false;
    }

    /// <summary>
    /// Duels use up to MaxShowSp without the saving of everyday performances, and report DuelPoints
    /// where the other shows report ShowPoints.
    /// </summary>
    bool PlayDuel(Visit visit)
    {
        if (User.u_program_etude?
            .FirstOrDefault(row => visit.IsShowOpen(row.showing_flag, row.etude_limited_date)) is not { } ownShow)
            return false;
        var cast = FindBestCast(visit.GetShowContext(ownShow.program_id, ownShow.attr_type, Visit.NoSeason));
        int sp = Math.Min(MaxShowSp, Status.sp);
        var startedDuel = Request(Calls.EtudeStart, new()
        {
            program_id = ownShow.program_id, etude_id = ownShow.etude_id, use_sp = sp,
            get_gauge_point = cast.Estimate.DuelPoints.Points * ShowEstimate.PointFactorsBySp[sp],
            used_deck_no = 1, support_friend_id = cast.Guest, card_id = cast.GuestCard,
        }, SecondsOfShow)!;
        // Tipping needs a second request with the id of the event, found through the duel's
        // program. Its 10 seconds come on top of the 35 for the duel, 45 in total.
        if (startedDuel.tipping_flag == 1)
            Request(Calls.TippingChange,
                new() { event_id = Master.m_event!.First(one => one.program_id == ownShow.program_id).event_id },
                SecondsOfTipping);
        m_diary.NoteIfNew($"duel {ownShow.etude_id}");
        return true;
    }

    /// <summary>
    /// Rows without a spot are filtered out, which is what makes spot_id!.Value valid in the
    /// request. The loop returns after the first row that is left.
    /// </summary>
    bool PlayOuting(Visit visit)
    {
        foreach (var ownShow in (User.u_program_outing ?? [])
            .Where(row => row.spot_id is not null && visit.IsShowOpen(row.showing_flag, row.outing_limited_date)))
        {
            int team = Master.m_program_outing!.First(row => (row.program_id, row.outing_id)
                == (ownShow.program_id, ownShow.outing_id)).team_type;
            // The copy made by with replaces the Event, so that both the choice of the cast and
            // its estimate follow the outing's own event.
            var cast = FindBestCast(visit.GetShowContext(ownShow.program_id, ownShow.attr_type, team) with
            {
                Event = visit.OutingEventOf(ownShow.program_id)
            });
            int sp = Math.Min(MaxShowSp, Status.sp);
            Request(Calls.OutingStart, new()
            {
                program_id = ownShow.program_id, outing_id = ownShow.outing_id, spot_id = ownShow.spot_id!.Value,
                use_sp = sp,
                satisfy_point = cast.Estimate.ShowPoints * ShowEstimate.PointFactorsBySp[sp], used_deck_no = 1,
                support_friend_id = cast.Guest, card_id = cast.GuestCard,
            }, SecondsOfShow);
            m_diary.NoteIfNew($"outing {ownShow.outing_id}");
            return true;
        }
        return false;
    }

    /// <summary>Returns the best five actors for a stage, their best lead, and the guest who helps them most.</summary>
    ShowCast FindBestCast(Visit.ShowContext showContext)
    {
        // The search goes in stages: five actors by their own rating, then a guest card with the
        // strongest actor as lead, then the lead with that guest fixed. For 20 guest cards this
        // takes 20 + 3 estimates instead of 3 × 20 for the pairs, but it can miss a better pair.
        var visit = CreateVisit();
        var cast = CardsByActor.Select(static copies => copies[0])
            .OrderByDescending(RateForStage).Take(CastSize).ToList();
        // Friends are considered without a limit, other guests up to MaxStrangers. At least one
        // guest card is needed, because MaxBy throws on an empty sequence of value tuples.
        var (guest, card) = visit.FriendList(Visit.StateFriend).Concat(visit.Guests(forShow: true).Take(MaxStrangers))
            .SelectMany(static friend => friend.deck_performance!.Select(card => (friend.player_id, card.card_id)))
            .MaxBy(guestAndCard => EstimatePoints(cast[0], guestAndCard));
        var bestLead = cast.Take(LeadCandidates).MaxBy(lead => EstimatePoints(lead, (guest, card)))!;
        // Estimating the winner again yields its full result and leaves the deck in its order;
        // MaxBy leaves it in that of the last lead tried.
        return new(EstimateCast(bestLead, (guest, card)), guest, card);

        // The var pattern matches whatever the estimate is and merely names it, so IsDuel alone
        // decides which points are compared.
        long EstimatePoints(UCardObject lead, (uint Guest, int Card) supporter) =>
            EstimateCast(lead, supporter) is var estimate && showContext.IsDuel
                ? estimate.DuelPoints.Points
                : estimate.ShowPoints;

        // The lead takes the first slot and the others keep their order by rating: with C as lead,
        // A B C D E becomes C A B D E.
        ShowEstimate.CalculationValue EstimateCast(UCardObject lead, (uint Guest, int Card) supporter)
        {
            long[] cardNumbers =
                [lead.card_no, .. cast.Where(card => card != lead).Select(static card => card.card_no)];
            // This is the player's own deck object, changed in place and not restored. It must be
            // filled before GetShowUnit(1) is called below.
            var deck = User.u_deck_performance![0];
            deck.card_no_1 = cardNumbers[0];
            deck.card_no_2 = cardNumbers[1];
            deck.card_no_3 = cardNumbers[2];
            deck.card_no_4 = cardNumbers[3];
            deck.card_no_5 = cardNumbers[4];
            var helper = visit.FindGuest(supporter.Guest, supporter.Card, showContext)!;
            return visit.Estimate(showContext, visit.GetShowUnit(1)!, helper, isGuestFromCamp: false, out _);
        }

        // Only the show's attribute counts, with Serious for values other than Comedy and Action,
        // plus the bonus points. Without a boost the coefficient is null and the bonus 0.
        double RateForStage(UCardObject ownCard)
        {
            var boost = visit.FindBoost(showContext, CardOf(ownCard));
            var cardValues = CardGrowth.ComputeValues(World.GameRules.card!, CardOf(ownCard), ownCard.card_level,
                ownCard.specialtraining,
                boost is null ? null : CardTraining.ParseNumber(boost.parameter_coefficient!));
            var attributeValue = (Sys.AttrType)showContext.Attribute switch
            {
                Sys.AttrType.Comedy => cardValues.Comedy,
                Sys.AttrType.Action => cardValues.Action,
                _ => cardValues.Serious,
            };
            return attributeValue + (boost?.bonus_event_point ?? 0);
        }
    }

    /// <summary>Puts on a new play that the player has a ticket for, with six of the company.</summary>
    bool PutOnPlay()
    {
        if (SecondsLeft < SecondsOfPlay) return false;
        // DistinctBy works on characters, so one with several cards fills a single place.
        int[] cast = [.. CardsByActor.Select(static copies => copies[0])
            .Where(card => FindActorKind(card) < Sys.CharaType.Mob).DistinctBy(card => CardOf(card).chara_id)
            .Select(static card => card.card_id).Take(PlayCastSize)];
        // A play qualifies if the notes don't list it, the player owns its program and the tickets
        // cover its cost. A null list of plays means that none has been put on yet.
        if (cast.Length < PlayCastSize
            || Master.m_program_theater!.FirstOrDefault(play =>
                m_player!.Notes.plays?.Any(one => one.id == play.theater_id) != true
                && User.u_program!.Any(row => row.program_id == play.program_id)
                && CreateVisit().ItemCount(play.ticket_item_id) >= play.ticket_consume_num) is not { } nextPlay)
            return false;
        // The request carries its own deck, by card_id and not card_no, so no deck call has to
        // come first.
        Request(Calls.TheaterStart, new()
        {
            program_id = nextPlay.program_id, theater_id = nextPlay.theater_id, u_deck_theater = [new()
            {
                deck_no = 1, deck_name = "1", card_id_1 = cast[0], card_id_2 = cast[1], card_id_3 = cast[2],
                card_id_4 = cast[3], card_id_5 = cast[4], card_id_6 = cast[5],
            }],
        }, SecondsOfPlay);
        m_diary.NoteIfNew($"play {nextPlay.theater_id}");
        return true;
    }
}
