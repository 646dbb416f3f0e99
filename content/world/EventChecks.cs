/*
 * Checks the events and what depends on the calendar, and returns one line of text for each fault.
 * All runs the checks in turn over the same world, which they only read, and puts the number of
 * the event before what CheckEvent finds. Dates are texts of the form yyyy-MM-dd HH:mm:ss, whose
 * ordinal order is the order in time, so they are compared without parsing. CheckWindows covers
 * when rows appear and vanish, CheckBanner covers gaps between such windows, and CheckPages
 * searches the text of pages for events.
 */
using System.Text.RegularExpressions;
using Comm.Core.Api.GenericObjects.Master;
using Quorel.Core;
using Quorel.Features.Exchange;
using Quorel.Features.Home;
using Quorel.Rules.World;

namespace Quorel.Content.World;

static partial class EventChecks
{
    public static IEnumerable<string> All(WorldSource world, string contentFolder) =>
    [
        .. CheckWindows(world),
        .. world.Master.m_event!.SelectMany(eventRow =>
            CheckEvent(world, eventRow).Select(fault => $"event {eventRow.event_id}: {fault}")),
        .. CheckFavourites(world),
        .. CheckMissions(world),
        .. CheckBanner(world),
        .. CheckPages(world, contentFolder),
    ];

    static IEnumerable<string> CheckWindows(WorldSource world)
    {
        // The rule holds hours and minutes, such as "05:00". With the seconds added, the end of
        // the calendar has the same form as the dates it is compared with.
        string morning = world.Data.s_rule!.First(static rule => rule.name == "day_starts").value!,
            calendarEnd = $"{WorldData.CalendarStart.AddDays(WorldData.DaysPerCalendarRound):yyyy-MM-dd} {morning}:00";
        // Takes the first field of a row as its id, which lets one loop serve tables of different
        // types. A table checked here must therefore declare its id first.
        static int IdOf(object row) => Convert.ToInt32(row.GetType().GetFields()[0].GetValue(row));
        foreach (var availability in world.Data.s_window!)
        {
            // The table is named by text, so its field is found by reflection. A name that is no
            // array in the master data leads to m_task_limited_term, which lies in the other data.
            var rows = (Array?)(world.Master.GetType().GetField(availability.table!)?.FieldType is { IsArray: true }
                ? world.Master.GetType().GetField(availability.table!)!.GetValue(world.Master)
                : world.Data.m_task_limited_term);
            // The tests form a chain, so a window gives one fault at most: first a missing row,
            // then a different end date, then an end after the calendar begins anew. A window
            // without until_date passes the last test, because null sorts before any text.
            if (rows!.Cast<object>().FirstOrDefault(row => IdOf(row) == availability.id) is not { } masterRow)
                yield return $"s_window: no {availability.id} in {availability.table}";
            // Pages show the end date in the master row, which must be that at which the row disappears.
            else if (availability.until_date != null
                && masterRow.GetType().GetField("ed_date")?.GetValue(masterRow) is string end
                && end != availability.until_date)
                yield return $"{availability.table} {availability.id}: "
                    + $"it says {end} and leaves {availability.until_date}";
            else if (string.CompareOrdinal(availability.until_date, calendarEnd) > 0)
                yield return $"{availability.table} {availability.id}: "
                    + $"all begins anew on {calendarEnd}, before it has ended";
        }
        foreach (var offer in world.Master.m_exchange!)
        {
            bool saysItStays = offer.exchange_type == (int)AppSceneExchange.LimitType_Ex.Normal;
            // The type of limit and the end date must agree both ways: an offer that stays has the
            // date NeverEnds, and one with a limit has another.
            bool stays = offer.ed_date == WorldData.NeverEnds;
            if (saysItStays != stays)
                yield return $"m_exchange {offer.exchange_id}: "
                    + "exchange_type and ed_date disagree on whether it ever ends";
        }
        // An open page doesn't notice that a campaign begins or ends, so campaigns may change only with the day.
        const string noEffect = "1"; // effects are factors
        // Campaigns whose effect is a factor of 1 change nothing and may begin at any time. OfType
        // drops open ends, which are null, and the characters 11 to 15 of a date are its hours and
        // minutes.
        foreach (var availability in world.Data.s_window!.Where(window => window.table == "m_campaign"
            && world.Master.m_campaign!.Any(row => row.campaign_id == window.id && row.campaign_effect != noEffect)))
            foreach (string date in new[] { availability.from_date, availability.until_date }.OfType<string>())
                if (date[11..16] != morning)
                    yield return $"s_window: campaign {availability.id} changes at {date[11..16]}, "
                        + $"the day at {morning}";
    }

    static IEnumerable<string> CheckEvent(WorldSource world, MEventObject eventRow)
    {
        var master = world.Master;
        int id = eventRow.event_id;
        var eventType = (Sys.EventType)eventRow.event_type;
        // The end of the event must come after its opening, but it may coincide with the closing
        // date.
        if (string.CompareOrdinal(eventRow.pre_op_date, eventRow.event_ed_date) >= 0
            || string.CompareOrdinal(eventRow.event_ed_date, eventRow.ed_date) > 0)
            yield return "it opens, ends and closes in that order";
        // Without a window nothing says when the event appears.
        if (world.Data.s_window!.All(availability => (availability.table, availability.id) != ("m_event", id)))
            yield return "s_window doesn't know it";

        // Each spot has its own series of rewards. Sorting by the id of the reward, not by points,
        // is what makes the next test meaningful.
        var points = master.m_event_point_reward!.Where(row => row.event_id == id).GroupBy(row => row.spot_id)
            .Select(spot => spot.OrderBy(row => row.event_point_reward_id).Select(row => row.min_event_point).ToList())
            .ToList();
        // Pairs each number with the next one: 100 300 200 fails at the pair 300 and 200, and two
        // equal numbers fail too.
        bool areAscending = points.TrueForAll(spot => spot.Zip(spot.Skip(1)).All(pair => pair.First < pair.Second));
        if (points.Count == 0 || !areAscending)
            yield return "m_event_point_reward: none, or points don't ascend";
        // A reward that is an episode must come at the number of points at which that episode opens.
        var rewardPoints = master.m_event_point_reward!.Where(row => row.event_id == id && row.reward!.item_event_info!
            .Any(static part => part.type == (int)Sys.ItemType.EventStory)).Select(row => row.min_event_point);
        // Both lists stay in the order of their tables and must match one by one, so a different
        // order or number of episodes is a fault too. An event with neither passes.
        var openingPoints = master.m_story_event_episode!
            .Where(part => part.event_story_id == eventRow.event_story_id).Select(part => part.story_open_event_point);
        if (!rewardPoints.SequenceEqual(openingPoints))
            yield return "m_event_point_reward: its stories don't come when the episodes do";
        if (eventType != Sys.EventType.Petit && master.m_event_point_loop_reward!.All(row => row.event_id != id))
            yield return "m_event_point_loop_reward: none";
        // Relies on the order of the enum: the encore types must have the values from
        // RevivalNormal on. A new type placed after it would count as an encore.
        bool isEncore = eventType >= Sys.EventType.RevivalNormal;
        if (!isEncore && eventType is not (Sys.EventType.Etude or Sys.EventType.Petit)
            && master.m_event_ranking_reward!.All(row => row.event_id != id))
            yield return "m_event_ranking_reward: none";
        // The numbers of shows are the event's number with a digit added: event 12 needs the shows
        // 121 to 124, all in the event's own program.
        int firstShowId = id * 10 + 1;
        if (isEncore
            && Enumerable.Range(firstShowId, count: 4)
                .Any(showId => !master.m_program_performance!.Any(row => (row.program_id, row.performance_id)
                    == (eventRow.program_id, showId))))
            yield return $"it needs the shows {id}1 to {id}4";

        // Each kind of event has tables of its own that need a least number of rows. Kinds that
        // aren't named here get an empty list and so need none; a new kind with its own tables
        // must be added here and, if it needs columns, in the switch below.
        foreach (var (table, minCount, rowCount) in ((string Table, int MinCount, int RowCount)[])(eventType switch
        {
            Sys.EventType.Etude =>
                [("m_event_pebbpon", MinCount: 6, master.m_event_pebbpon!.Count(row => row.event_id == id))],
            Sys.EventType.Vote =>
                [("m_event_cheer_place", MinCount: 2, master.m_event_cheer_place!.Count(row => row.event_id == id))],
            Sys.EventType.Camp =>
            [
                ("m_event_card_level", MinCount: 2, master.m_event_card_level!.Count(row => row.event_id == id)),
                ("m_event_card_star", MinCount: 2, master.m_event_card_star!.Count(row => row.event_id == id)),
                ("m_event_card_specialtraining", MinCount: 1,
                    master.m_event_card_specialtraining!.Count(row => row.event_id == id)),
            ],
            Sys.EventType.Outing =>
            [
                ("m_event_outing_spot", MinCount: 4, master.m_event_outing_spot!.Count(row => row.event_id == id)),
                ("m_event_sd_talk", MinCount: 1, master.m_event_sd_talk!.Count(row => row.event_id == id)),
            ],
            _ => [],
        }))
            if (rowCount < minCount) yield return $"{table}: {minCount} rows are needed";

        // These columns may be null in general, as each is needed by one kind of event only.
        bool isComplete = eventType switch
        {
            Sys.EventType.Etude => eventRow.rival_name_id is not null,
            Sys.EventType.Vote => eventRow is { title_border_point: not null, final_report_date: not null },
            Sys.EventType.Camp => eventRow is { training_card_id: not null, training_card_reward_point: not null }
                && eventRow.performance_border_point != null,
            Sys.EventType.Outing => eventRow.outing_map_id is not null,
            _ => true,
        };
        if (!isComplete) yield return "a column that its kind needs is empty";
        // Applies whenever the date is filled in, whatever the kind of event; the text must equal
        // the end date exactly.
        if (eventRow.final_report_date != null && eventRow.final_report_date != eventRow.event_ed_date)
            yield return "final_report_date: once a vote is over, all its pages say that the votes are counted";
    }

    /// <summary>Checks that every event favours cards: the small event in lessons, all others on stage.</summary>
    static IEnumerable<string> CheckFavourites(WorldSource world)
    {
        // A lookup, because several events may share one boost_id, and because an id that no event
        // has gives an empty group instead of an exception.
        var events = world.Master.m_event!.ToLookup(one => one.event_boost_id);
        foreach (var eventRow in world.Master.m_event!)
            if (!world.Master.m_event_boost_card!.Any(row => row.event_boost_id == eventRow.event_boost_id))
                yield return $"event {eventRow.event_id}: it favours nobody";
        foreach (var row in world.Master.m_event_boost_card!)
        {
            bool isLessonBoost =
                (Sys.BoostType)row.boost_type is Sys.BoostType.ExpBestSeason or Sys.BoostType.ExpPutitSeason;
            // Comparing the two truths accepts a small event with a lesson boost and another event
            // with a show boost. One fitting event among those that share the id is enough; a row
            // whose id belongs to no event is reported as well.
            if (!events[row.event_boost_id].Any(eventRow =>
                (eventRow.event_type == (int)Sys.EventType.Petit) == isLessonBoost))
                yield return $"m_event_boost_card {row.event_boost_id} {row.card_id}: "
                    + "its boost_type is for lessons and its event for shows, or the reverse";
        }
    }

    /// <summary>
    /// Checks that the text of a mission says so when only one play counts. Otherwise players would rehearse another
    /// play in vain.
    /// </summary>
    static IEnumerable<string> CheckMissions(WorldSource world)
    {
        var master = world.Master;
        // Stands for weekly and daily missions, where any play counts. As real plays have numbers
        // above 0, a text shared with such a mission always differs: text 7 used by a limited
        // mission for play 3 and by a daily one gives 0 beside 3, a fault.
        const int noPlay = 0;
        var playsByText = master.m_task_limited!
            .Select(static task => (Text: task.task_explanation_id, Play: task.option_id))
            .Concat(master.m_task_weekly!.Select(static task => (Text: task.task_explanation_id, Play: noPlay)))
            .Concat(master.m_task_daily!.Select(static task => (Text: task.task_explanation_id, Play: noPlay)))
            .ToLookup(static task => task.Text, static task => task.Play);
        // Only missions about a play have an option, which is the play's number.
        foreach (var task in master.m_task_limited!.Where(static task => task.option_id > 0))
            if (playsByText[task.task_explanation_id].Any(play => play != task.option_id))
                yield return $"m_task_limited {task.task_limited_id}: it reads like a mission of another play";
    }

    /// <summary>
    /// Checks that there is a small event banner at all times, because the home page can't do without one.
    /// </summary>
    static IEnumerable<string> CheckBanner(WorldSource world)
    {
        var windows = world.Data.s_window!.Where(availability => availability.table == "m_mypage_banner")
            .ToDictionary(availability => availability.id);
        // A banner without a window gives null here, which means below that it is always shown.
        var bannerWindows = world.Master.m_mypage_banner!
            .Where(row => row.display_type == MypageSubBanner.SubStrip && row.url?.Contains("event") == true)
            .Select(row => windows.GetValueOrDefault(row.banner_id)).ToList();
        // Looks at one moment per hour through a whole round of the calendar, after which
        // everything repeats.
        for (int hour = 0; hour < WorldData.DaysPerCalendarRound * 24; hour++)
        {
            var time = WorldData.CalendarStart.AddHours(hour).ToString("yyyy-MM-dd HH:mm:ss");
            // One banner is enough. Both ends of a window belong to it, and a missing from_date
            // sorts before any time, so such a window is open from the start.
            if (bannerWindows.Any(availability => availability is null
                || string.CompareOrdinal(availability.from_date, time) <= 0
                    && (availability.until_date is null || string.CompareOrdinal(time, availability.until_date) <= 0)))
                continue;
            // Stops at the first gap, as a gap of a day would otherwise give 24 lines.
            yield return $"m_mypage_banner: no small event banner at {time}";
            yield break;
        }
    }

    /// <summary>
    /// Finds parts of pages that would never be shown, because their event or their time doesn't exist.
    /// </summary>
    static IEnumerable<string> CheckPages(WorldSource world, string contentFolder) =>
        from page in FactChecks.FindPages(contentFolder)
        from Match mention in EventMentionPattern().Matches(File.ReadAllText(page))
        where !world.Master.m_event!.Any(one => $"{one.event_id}" == mention.Groups["event"].Value)
            || mention.Groups["time"].Value is not ("" or "open" or "over" or "before" or "first" or "final")
        select $"{Path.GetFileName(page)}: {mention} never comes";

    /// <summary>
    /// Finds two forms: a page comment with an event's number and a time word, and a link with the
    /// number alone. Both use the group "event"; a link leaves "time" empty, which CheckPages
    /// accepts.
    /// </summary>
    [GeneratedRegex(@"<!--(?<event>\d+) (?<time>\w*)-->|type=event&param=(?<event>\d+)")]
    private static partial Regex EventMentionPattern();
}
