namespace Quorel.Server.Answers;

/// <summary>Answers the calls of digest shows, duels, outings and whole plays.</summary>
static class ShowCalls
{
    const int TipCardCount = 4;

    public static void Add(CallTable calls)
    {
        calls.On(Calls.ProgramSelect, Select);
        calls.On(Calls.PerformanceStart, Perform);
        calls.On(Calls.PerformanceRetire, (visit, request) =>
        {
            foreach (var row in visit.User.u_program_performance ?? [])
                if ((row.program_id, row.performance_id) == (request.program_id, request.performance_id))
                    row.showing_flag = 0;
            visit.UpdateEncore();
            return new Api.Performance.Retire.Response.Main();
        });
        calls.On(Calls.EtudeStart, Duel);
        calls.On(Calls.EtudeRetire, (visit, request) =>
        {
            foreach (var row in visit.User.u_program_etude ?? [])
                if ((row.program_id, row.etude_id) == (request.program_id, request.etude_id)) row.showing_flag = 0;
            return new Api.Etude.Retire.Response.Main();
        });
        calls.On(Calls.TippingChange, ChangeTips, worksAfterDayChange: true);
        calls.On(Calls.OutingStart, Outing);
        calls.On(Calls.OutingOpen, OpenSpot);
        calls.On(Calls.OutingRetire, (visit, request) =>
        {
            // The outing that is always open only forgets its spot.
            foreach (var row in visit.User.u_program_outing ?? [])
                if ((row.program_id, row.outing_id) == (request.program_id, request.outing_id))
                    (row.showing_flag, row.spot_id) = (visit.World.Master.m_program_outing!
                        .Any(outing => outing.outing_type == (int)Sys.OutingType.Close
                            && (outing.program_id, outing.outing_id) == (row.program_id, row.outing_id))
                        ? row.showing_flag
                        : 0, null);
            return new Api.Outing.Retire.Response.Main();
        });
        calls.On(Calls.TheaterStart, StartPlay);
    }

    static Answer<Api.Program.Select.Response.Main> Select(Visit visit, Api.Program.Select.Request.Main request)
    {
        if (visit.User.u_program?.FirstOrDefault(row => row.program_id == request.program_id) is not { } program)
            return enStatusCode.BadRequest;
        visit.FinishEvents(); // whoever stays beyond the end of an outing event may go out as he likes
        (program.new_flag, program.last_program_access_date) = (0, visit.NowText);
        return new Api.Program.Select.Response.Main();
    }

    /// <summary>What all shows are checked for: enough SP, a whole unit, a guest, and points that are right.</summary>
    sealed record Checked(enStatusCode Status, bool Unjust, Visit.Performer[] Unit, ShowEstimate.CalculationValue Worth,
        bool Linked)
    {
        public static Checked Refused(enStatusCode status) => new(status, false, [], default, false);
    }

    static Checked Check(Visit visit, Visit.Stage stage, int sp, int deck, UDeckPerformanceObject[]? decks,
        uint? friend, int card, Func<ShowEstimate.CalculationValue, bool> isRight)
    {
        if (sp is < 1 or > Stamina.SpMax || !DeckCalls.Save(visit, visit.User.u_deck_performance, decks))
            return Checked.Refused(enStatusCode.BadRequest);
        if (visit.GetShowUnit(deck) is not { } unit || visit.FindGuest(friend, card, stage) is not { } guest)
            return Checked.Refused(enStatusCode.BadRequest);
        var estimate = visit.Estimate(stage, unit, guest, fromCamp: friend is null or 0, out var links);
        if (!isRight(estimate)) return new(enStatusCode.OK, true, unit, estimate, false);
        if (!visit.TakeSp(sp)) return Checked.Refused(enStatusCode.NotEnoughItem);
        if (friend is { } id and > 0) visit.RewardGuestShow(id);
        visit.Status.play_performance_count++;
        visit.CountDeed(Deed.Shows, program: stage.Program);
        return new(enStatusCode.OK, false, unit, estimate, links.Count > 0);
    }

    static Answer<Api.Performance.Start.Response.Main> Perform(Visit visit, Api.Performance.Start.Request.Main request)
    {
        if (visit.User.u_program_performance?.FirstOrDefault(row => (row.program_id, row.performance_id)
            == (request.program_id, request.performance_id)) is not { } own
            || !visit.IsShowOpen(own.showing_flag, own.performance_limited_date))
            return enStatusCode.TimeOver;
        var show = visit.World.Master.m_program_performance!
            .First(row => (row.program_id, row.performance_id) == (request.program_id, request.performance_id));
        var stage = visit.StageOf(show.program_id, own.attr_type, show.team_type);
        var check = Check(visit, stage, request.use_sp, request.used_deck_no, request.u_deck_performance,
            request.support_friend_id, request.card_id,
            worth => request.satisfy_point == worth.ShowPoints * ShowEstimate.BoostFactors[request.use_sp]);
        if (check.Status != enStatusCode.OK) return check.Status;
        if (check.Unjust) return new Api.Performance.Start.Response.Main { injustice_flag = 1 };

        var answer = new Api.Performance.Start.Response.Main();
        bool isEncore = stage.Event is { event_type: >= (int)Sys.EventType.RevivalNormal };
        double encoreFactor = isEncore ? ShowRules.EncoreFactor(own.performance_level) : 1;
        if (visit.GainFromShow(stage, check.Unit, request.use_sp, check.Linked, pointsFactor: encoreFactor) is { } gain)
            (answer.event_point_achievement, answer.boost_event_point, answer.boost_set_event_point,
                answer.link_special_event_point) = (gain.Rewards, gain.Boost, gain.Set, gain.Link);
        // In an extra show the camp's card learns nothing.
        if (stage is { IsCamp: true, Event: { } camp } && request.support_friend_id is null or 0
            && show.performance_type != (int)Sys.DigestType.Emergency) visit.TrainInShow(camp);
        own.performed_satisfy_point += (uint)request.satisfy_point;
        if (own.performed_satisfy_point < own.need_satisfy_point) return answer;

        // An encore begins at any level and may come again, so the level doesn't tell a first success.
        bool first = isEncore
            ? Rows.AddIfMissing(ref visit.Player.Notes.encores, note => note.id == show.performance_id,
                () => new() { id = show.performance_id })
            : own.performance_level == 1;
        answer.performance_clear = visit.GiveForShow(own.performance_level);
        answer.performance_first_clear = first
            ? visit.Give(visit.World.Reward(Occasion.ShowFirst), visit.PresentText("show_first"))
            : null;
        bool hasMoreLevels = stage.Event is { } one
            && visit.User.u_event?.Any(row => row.event_id == one.event_id
                && row.add_performance_level_flag == 1) == true;
        own.performance_level = Math.Min(own.performance_level + 1,
            show.max_performance_level + (hasMoreLevels ? show.add_performance_level ?? 0 : 0));
        (own.showing_flag, own.performed_satisfy_point) = (0, 0);
        visit.UpdateEncore();
        if (stage.Event is null || show.performance_type != (int)Sys.DigestType.Event || !visit.TryCallUrgentShow()
            || visit.OpenShow(show.program_id, urgent: true) is not { } urgent)
            return answer;
        answer.performance_flag = 1;
        answer.performance_event_info = new() { program_id = show.program_id, performance_id = urgent.Id };
        return answer;
    }

    static Answer<Api.Etude.Start.Response.Main> Duel(Visit visit, Api.Etude.Start.Request.Main request)
    {
        if (visit.User.u_program_etude?.FirstOrDefault(row => (row.program_id, row.etude_id)
            == (request.program_id, request.etude_id)) is not { } own
            || !visit.IsShowOpen(own.showing_flag, own.etude_limited_date))
            return enStatusCode.TimeOver;
        var stage = visit.StageOf(request.program_id, own.attr_type, 0);
        var check = Check(visit, stage, request.use_sp, request.used_deck_no, request.u_deck_performance,
            request.support_friend_id, request.card_id, worth =>
            {
                // The client decides by chance which ad-libs succeed, so any of these sums may be right.
                var (points, lead, guest) = worth.DuelPoints;
                return new[] { points, points + lead, points + guest, points + lead + guest }.Any(sum => sum
                    * ShowEstimate.BoostFactors[request.use_sp] == request.get_gauge_point);
            });
        if (check.Status != enStatusCode.OK) return check.Status;
        if (check.Unjust) return new Api.Etude.Start.Response.Main { injustice_flag = 1 };

        var need = visit.World.Data.s_show!
            .First(row => (row.program_id, row.id) == (request.program_id, request.etude_id));
        var steps = need.over!.Select(step => (int)(own.need_clear_point * CardTraining.ParseNumber(step))).ToArray();
        string? great = need.over!.LastOrDefault(step => request.get_gauge_point >= own.need_clear_point
            * CardTraining.ParseNumber(step));
        var gain = visit.GainFromShow(stage, check.Unit, request.use_sp, check.Linked,
            pointsFactor: great == null ? 1 : CardTraining.ParseNumber(great));
        var answer = new Api.Etude.Start.Response.Main
        {
            over_act_list = steps, over_act_coefficient = great,
            event_point_achievement = gain?.Rewards,
            // The answer has one field for all that favoured cards bring, a set of them included.
            boost_event_point = gain?.Boost + (gain?.Set ?? 0),
        };
        if (request.get_gauge_point < own.need_clear_point)
        {
            visit.CountDeed(Deed.DuelsLost);
            return answer;
        }
        bool first = own.etude_level == 1;
        // The reward comes as a present, so that a player who closes the game before the end finds it, too.
        if (first)
            answer.etude_first_clear = visit.Give(visit.World.Reward(Occasion.DuelFirst),
                visit.PresentText("duel_first"), asPresent: true);
        own.etude_level = Math.Min(own.etude_level + 1,
            visit.World.Master.m_program_etude!.First(row => (row.program_id, row.etude_id)
                == (request.program_id, request.etude_id)).max_etude_level);
        own.showing_flag = 0;
        // After a first victory there are always tips, so that every player gets to know them.
        if (stage.Event is not { } one || !first && !visit.Chance(visit.World.Rule("tipping"))) return answer;
        answer.tipping_flag = 1;
        answer.tipping_chara_icon_list = [.. Enumerable.Range(0, TipCardCount)
            .Select(_ => visit.Random.Next(1, TipCardCount + 1))];
        visit.Player.Notes.hat = new() { event_id = one.event_id, cards = answer.tipping_chara_icon_list };
        return answer;
    }

    /// <summary>Exchanges some of the four tip cards, once, and pays the tips.</summary>
    static Answer<Api.Tipping.Change.Response.Main> ChangeTips(Visit visit, Api.Tipping.Change.Request.Main request)
    {
        if (visit.Player.Notes.hat is not { } hat || hat.event_id != request.event_id) return enStatusCode.BadRequest;
        for (int place = 0; place < TipCardCount; place++)
            if ((request.change_card_bit >> (TipCardCount - 1 - place) & 1) == 1)
                hat.cards![place] = visit.Random.Next(1, TipCardCount + 1);
        var (things, reached) = visit.PayTips(hat);
        return new Api.Tipping.Change.Response.Main
        {
            tipping_chara_icon_list = hat.cards, tipping_list = things, event_point_achievement = reached
        };
    }

    static Answer<Api.Outing.Start.Response.Main> Outing(Visit visit, Api.Outing.Start.Request.Main request)
    {
        if (visit.User.u_program_outing?.FirstOrDefault(row => (row.program_id, row.outing_id)
            == (request.program_id, request.outing_id)) is not { } own)
            return enStatusCode.TimeOver;
        var outing = visit.World.Master.m_program_outing!
            .First(row => (row.program_id, row.outing_id) == (request.program_id, request.outing_id));
        if (!visit.IsShowOpen(own.showing_flag, own.outing_limited_date)) return enStatusCode.TimeOver;
        // The outing that is always open begins when the event is over, and leads to every spot.
        bool isFreeOuting = outing.outing_type == (int)Sys.OutingType.Close;
        if (visit.OutingEventOf(outing.program_id) is not { } trip || visit.IsRunning(trip) == isFreeOuting)
            return enStatusCode.TimeOver;
        bool isAllowed = isFreeOuting
            ? IsSpot(visit, trip.event_id, request.spot_id)
            : IsOpen(visit, trip.event_id, request.spot_id);
        if (own.spot_id is { } bound && bound != request.spot_id || !isAllowed) return enStatusCode.Closed;
        var stage = visit.StageOf(outing.program_id, own.attr_type, outing.team_type) with { Event = trip };
        var check = Check(visit, stage, request.use_sp, request.used_deck_no, request.u_deck_performance,
            request.support_friend_id, request.card_id,
            worth => request.satisfy_point == worth.ShowPoints * ShowEstimate.BoostFactors[request.use_sp]);
        if (check.Status != enStatusCode.OK) return check.Status;
        if (check.Unjust) return new Api.Outing.Start.Response.Main { injustice_flag = 1 };

        var answer = new Api.Outing.Start.Response.Main();
        if (!isFreeOuting && visit.GainFromShow(stage, check.Unit, request.use_sp, check.Linked,
            request.spot_id) is { } gain)
            (answer.event_point_achievement, answer.boost_event_point, answer.boost_set_event_point,
                answer.link_special_event_point) = (gain.Rewards, gain.Boost, gain.Set, gain.Link);
        own.outed_satisfy_point += (uint)request.satisfy_point;
        if (own.outed_satisfy_point < own.need_satisfy_point) return answer;

        answer.outing_clear = visit.GiveForShow(own.outing_level);
        own.outed_satisfy_point = 0;
        if (isFreeOuting) return answer;
        if (own.outing_level == 1)
            answer.outing_first_clear = visit.Give(visit.World.Reward(Occasion.OutingFirst),
                visit.PresentText("outing_first"));
        var spot = visit.User.u_event_outing_spot!.First(row => (row.event_id, row.spot_id)
            == (trip.event_id, request.spot_id));
        spot.clear_flag = 1;
        // From this spot on, the player may go on to harder outings.
        var points = visit.User.u_event!.First(row => row.event_id == trip.event_id);
        if (request.spot_id >= (int)Sys.OutingSpot.Third) points.add_performance_level_flag = 1;
        own.outing_level = Math.Min(own.outing_level + 1,
            outing.max_outing_level + (points.add_performance_level_flag == 1 ? outing.add_outing_level ?? 0 : 0));
        (own.showing_flag, own.spot_id) = (0, null);
        if (outing.outing_type == (int)Sys.OutingType.VeryHard || !visit.Chance(visit.World.Rule("show_urgent"))
            || visit.OpenShow(outing.program_id, request.spot_id, urgent: true) is not { } extra) return answer;
        answer.outing_flag = 1;
        answer.outing_event_info = new()
        {
            program_id = outing.program_id, outing_id = extra.Id, spot_id = request.spot_id
        };
        return answer;
    }

    static bool IsSpot(Visit visit, int trip, int spot) =>
        visit.World.Master.m_event_outing_spot!.Any(row => (row.event_id, row.spot_id) == (trip, spot));

    static bool IsOpen(Visit visit, int trip, int spot) =>
        visit.User.u_event_outing_spot?.Any(row => (row.event_id, row.spot_id, row.open_flag)
            == (trip, spot, 1)) == true;

    /// <summary>Opens the next spot of an outing event, if the outing to the spot before was a success.</summary>
    static Answer<Api.Outing.Open.Response.Main> OpenSpot(Visit visit, Api.Outing.Open.Request.Main request)
    {
        var spots = visit.User.u_event_outing_spot ?? [];
        if (!IsSpot(visit, request.event_id, request.spot_id)) return enStatusCode.BadRequest;
        if (!visit.IsRunning(visit.World.Master.m_event!.First(one => one.event_id == request.event_id)))
            return enStatusCode.Closed;
        if (IsOpen(visit, request.event_id, request.spot_id)) return enStatusCode.AlreadyFlagged;
        if (request.spot_id > 1
            && !spots.Any(row => (row.event_id, row.spot_id, row.clear_flag)
                == (request.event_id, request.spot_id - 1, 1)))
            return enStatusCode.Closed;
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
        if (visit.World.Master.m_program_theater!.FirstOrDefault(row => (row.program_id, row.theater_id)
            == (request.program_id, request.theater_id)) is not { } play)
            return enStatusCode.BadRequest;
        if (request.u_deck_theater is not [{ } cast]) return enStatusCode.BadRequest;
        int?[] cards = [cast.card_id_1, cast.card_id_2, cast.card_id_3, cast.card_id_4, cast.card_id_5, cast.card_id_6];
        if (cards.Any(card => visit.User.u_card_album?.Any(row => row.card_id == card
            && row.get_type == (int)Sys.AlbumType.OwnCard) != true)) return enStatusCode.BadRequest;
        if (!visit.TakeItem(play.ticket_item_id, play.ticket_consume_num)) return enStatusCode.NotEnoughItem;

        visit.User.u_deck_theater = [cast];
        bool first = Rows.AddIfMissing(ref visit.Player.Notes.plays, note => note.id == play.theater_id,
            () => new() { id = play.theater_id });
        visit.Status.play_theater_count++;
        visit.CountDeed(Deed.Plays);
        var stage = visit.StageOf(play.program_id, 0, 0);
        int boost = visit.FindBoosts(stage, cards.Select(card => visit.World.Card(card!.Value)!))
            .Sum(static row => row.bonus_event_point);
        var gain = stage.Event is { } one
            ? visit.GainEventPoints(one, (int)visit.World.Rule("event_points") + boost)
            : null;
        return new Api.Theater.Start.Response.Main
        {
            // A present is also found by a player who closes the game before the last curtain.
            theater_first_clear = first
                ? visit.Give(visit.World.Reward(Occasion.PlayFirst), visit.PresentText("play_first"), asPresent: true)
                : null,
            event_point_achievement = gain,
            boost_event_point = boost == 0 ? null : boost,
        };
    }
}
