using Comm.Core.Api;
using Comm.Core.Api.GenericObjects.User;
using Quorel.Core;
using Quorel.Rules;
using Quorel.Server.Visits;

namespace Quorel.Benchmarks.Weeks;

sealed partial class Keeper
{
    const int SecondsOfShow = 35, SecondsOfHat = 10, SecondsOfPlay = 120, LargestShow = 5, Strangers = 3, Leads = 3,
        ShowOfToday = 2, PlayCast = 6;

    /// <summary>Five actors on stage and a guest, with what their show is worth.</summary>
    sealed record ShowCast(ShowEstimate.CalculationValue Worth, uint Guest, int GuestCard);

    /// <summary>
    /// Plays a show. Shows of events get all SP, everyday shows only as much as they need, and these wait while an
    /// event has rewards that the player misses.
    /// </summary>
    bool PlayShow()
    {
        if (Left < SecondsOfShow) return false;
        var visit = Look();
        var aim = Aim() is { } found && Misses(found) ? found : null;
        bool waits = aim is not null
            && ((User.u_program_performance ?? [])
                .Any(own => own.program_id == aim.program_id
                    && visit.IsShown(own.showing_flag, own.performance_limited_date))
                || (User.u_program_etude ?? []).Any(own => visit.IsShown(own.showing_flag, own.etude_limited_date))
                || (User.u_program_outing ?? [])
                    .Any(own => own.spot_id is not null && visit.IsShown(own.showing_flag, own.outing_limited_date)));
        if (Status.sp == 0 && !(waits && EatFor(lp: false))) return false;
        visit = Look(); // a show may have ended during the meal
        bool isToday =
            User.u_task_daily?.Any(static task => task is { task_daily_id: ShowOfToday, clear_flag: 1 }) != true;
        return PlayPerformance(visit, everyday: aim is null || isToday) || PlayDuel(visit) || PlayOuting(visit);
    }

    bool PlayPerformance(Visit visit, bool everyday)
    {
        foreach (var own in (User.u_program_performance ?? [])
            .Where(own => visit.IsShown(own.showing_flag, own.performance_limited_date)))
        {
            var show = Master.m_program_performance!.First(row => (row.program_id, row.performance_id)
                == (own.program_id, own.performance_id));
            var stage = visit.StageOf(own.program_id, own.attr_type, show.team_type);
            if (stage.Event is null && !everyday) continue;
            var cast = Cast(stage);
            int most = Math.Min(LargestShow, Status.sp),
                sp = stage.Event is not null
                    ? most
                    : Enumerable.Range(1, most)
                        .FirstOrDefault(count => cast.Worth.Show * ShowEstimate.Boosts[count] >= own.need_satisfy_point
                            - own.performed_satisfy_point, most);
            Ask(Calls.PerformanceStart, new()
            {
                program_id = own.program_id, performance_id = own.performance_id, use_sp = sp,
                satisfy_point = cast.Worth.Show * ShowEstimate.Boosts[sp],
                used_deck_no = 1, support_friend_id = cast.Guest, card_id = cast.GuestCard, link_special_list = [],
            }, SecondsOfShow);
            m_diary.See($"show {own.program_id}/{own.performance_id}");
            return true;
        }
        return false;
    }

    bool PlayDuel(Visit visit)
    {
        if (User.u_program_etude?.FirstOrDefault(own => visit.IsShown(own.showing_flag, own.etude_limited_date))
            is not { } own)
            return false;
        var cast = Cast(visit.StageOf(own.program_id, own.attr_type, 0));
        int sp = Math.Min(LargestShow, Status.sp);
        var result = Ask(Calls.EtudeStart, new()
        {
            program_id = own.program_id, etude_id = own.etude_id, use_sp = sp,
            get_gauge_point = cast.Worth.Duel.Points * ShowEstimate.Boosts[sp],
            used_deck_no = 1, support_friend_id = cast.Guest, card_id = cast.GuestCard,
        }, SecondsOfShow)!;
        if (result.tipping_flag == 1)
            Ask(Calls.TippingChange,
                new() { event_id = Master.m_event!.First(one => one.program_id == own.program_id).event_id },
                SecondsOfHat);
        m_diary.See($"duel {own.etude_id}");
        return true;
    }

    bool PlayOuting(Visit visit)
    {
        foreach (var own in (User.u_program_outing ?? [])
            .Where(own => own.spot_id is not null && visit.IsShown(own.showing_flag, own.outing_limited_date)))
        {
            int team = Master.m_program_outing!.First(row => (row.program_id, row.outing_id)
                == (own.program_id, own.outing_id)).team_type;
            var cast = Cast(visit.StageOf(own.program_id, own.attr_type, team) with
            {
                Event = visit.TripOf(own.program_id)
            });
            int sp = Math.Min(LargestShow, Status.sp);
            Ask(Calls.OutingStart, new()
            {
                program_id = own.program_id, outing_id = own.outing_id, spot_id = own.spot_id!.Value, use_sp = sp,
                satisfy_point = cast.Worth.Show * ShowEstimate.Boosts[sp], used_deck_no = 1,
                support_friend_id = cast.Guest, card_id = cast.GuestCard,
            }, SecondsOfShow);
            m_diary.See($"outing {own.outing_id}");
            return true;
        }
        return false;
    }

    /// <summary>Returns the best five actors for a stage, their best lead, and the guest who helps them most.</summary>
    ShowCast Cast(Visit.Stage stage)
    {
        var visit = Look();
        var five = Actors.Select(static same => same[0]).OrderByDescending(Value).Take(5).ToList();
        var (guest, card) = visit.FriendList(Visit.IsFriend).Concat(visit.Guests(forShow: true).Take(Strangers))
            .SelectMany(static one => one.deck_performance!.Select(card => (one.player_id, card.card_id)))
            .MaxBy(one => Points(five[0], one));
        return new(Worth(five.Take(Leads).MaxBy(lead => Points(lead, (guest, card)))!, (guest, card)), guest, card);

        long Points(UCardObject lead, (uint Guest, int Card) with) =>
            Worth(lead, with) is var worth && stage.IsDuel ? worth.Duel.Points : worth.Show;

        ShowEstimate.CalculationValue Worth(UCardObject lead, (uint Guest, int Card) with)
        {
            long[] order = [lead.card_no, .. five.Where(own => own != lead).Select(static own => own.card_no)];
            var deck = User.u_deck_performance![0];
            (deck.card_no_1, deck.card_no_2, deck.card_no_3, deck.card_no_4, deck.card_no_5) = (order[0], order[1],
                order[2], order[3], order[4]);
            return visit.Estimate(stage, visit.ShowUnit(1)!, visit.Guest(with.Guest, with.Card, stage)!, false, out _);
        }

        double Value(UCardObject own)
        {
            var boost = visit.Boost(stage, CardOf(own));
            var values = CardGrowth.Values(House.Low.card!, CardOf(own), own.card_level, own.specialtraining,
                boost is null ? null : CardTraining.Number(boost.parameter_coefficient!));
            return (stage.Attribute switch { 1 => values.Comedy, 2 => values.Action, _ => values.Serious })
                + (boost?.bonus_event_point ?? 0);
        }
    }

    /// <summary>Puts on a new play that the player has a ticket for, with six of the company.</summary>
    bool PutOnPlay()
    {
        if (Left < SecondsOfPlay) return false;
        int[] six = [.. Actors.Select(static same => same[0]).Where(own => KindOf(own) < Sys.CharaType.Mob)
            .DistinctBy(own => CardOf(own).chara_id).Select(static own => own.card_id).Take(PlayCast)];
        if (six.Length < PlayCast
            || Master.m_program_theater!.FirstOrDefault(play =>
                        m_player!.Notes.plays?.Any(one => one.id == play.theater_id) != true
                && User.u_program!.Any(own => own.program_id == play.program_id)
                && Look().Count(play.ticket_item_id) >= play.ticket_consume_num) is not { } next)
            return false;
        Ask(Calls.TheaterStart, new()
        {
            program_id = next.program_id, theater_id = next.theater_id, u_deck_theater = [new()
            {
                deck_no = 1, deck_name = "1", card_id_1 = six[0], card_id_2 = six[1], card_id_3 = six[2],
                card_id_4 = six[3], card_id_5 = six[4],
                card_id_6 = six[5],
            }],
        }, SecondsOfPlay);
        m_diary.See($"play {next.theater_id}");
        return true;
    }
}
