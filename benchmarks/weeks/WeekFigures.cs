/*
 * Simulates a Keeper for each pair of habit and seed, each on a server of its own, and groups the
 * diaries by habit. From them it prints a table per habit, then yields measures of the two shorter
 * habits, followed by those of LessonFigures; the all-day habit is only printed. All is an
 * iterator: nothing is simulated or printed until it is enumerated, and a second enumeration
 * repeats the work.
 */
using System.Globalization;
using Quorel.Content.Tool;
using Quorel.Content.World;
using Quorel.Rules.World;
using Quorel.Server;

namespace Quorel.Benchmarks.Weeks;

/// <summary>
/// Simulates two months for three sorts of player, prints how they fared, and measures what must hold whatever numbers
/// the world's tables contain.
/// </summary>
static class WeekFigures
{
    const int LastRank = 60;

    /// <summary>The day by which the best player should have the last rank.</summary>
    const int DayOfLastRank = 35;

    /// <summary>How many times the shorter habits are simulated, each with other luck.</summary>
    const int SeedCount = 3;

    static readonly Habit s_eveningHabit = new("15 minutes a day", VisitHours: [19.5], VisitMinutes: 15),
        s_threeVisitsHabit = new("3 visits of 20 minutes a day", VisitHours: [7.5, 12.5, 20], VisitMinutes: 20,
            CastsPartnerTroupe: true),
        s_allDayHabit = new("all day, and 680 pearls are bought", VisitHours: [8], VisitMinutes: 900,
            CastsPartnerTroupe: true, MaxPearlsBoughtPerDay: 680, Days: 14);

    /// <summary>
    /// Days beyond the end of a simulation are left out by PrintRow, so the all-day habit, with its
    /// 14 days, gets only the columns for 7 and 14.
    /// </summary>
    static readonly int[] s_printedDays = [7, 14, 28, 60];

    public static IEnumerable<Measure> All()
    {
        List<(Habit Habit, int Seed)> runs = [];
        for (int seed = 1; seed <= SeedCount; seed++)
            runs.AddRange([(s_eveningHabit, seed), (s_threeVisitsHabit, seed)]);
        runs.Add((s_allDayHabit, 1));
        // Three seeds of two habits and one all-day run make 7 runs, and as many may run at once.
        // They can finish in any order, so what reads the diaries must not depend on their order
        // within a habit.
        var diaries = runs.AsParallel().WithDegreeOfParallelism(runs.Count)
            .Select(static run => (run.Habit, Diary: SimulatePlayer(run.Habit, run.Seed)))
            .ToLookup(static run => run.Habit, static run => run.Diary);
        foreach (var habit in (Habit[])[s_eveningHabit, s_threeVisitsHabit, s_allDayHabit])
            Print(habit.Name, [.. diaries[habit]]);
        Console.WriteLine();
        var (eveningDiaries, visitDiaries) = (diaries[s_eveningHabit], diaries[s_threeVisitsHabit]);
        yield return Measure.OfMinimum("15 minutes, last day's rank is 30 at least", minimum: 30,
            eveningDiaries.Average(static diary => diary.Days[^1].Rank));
        yield return Measure.OfMinimum("15 minutes, 88 stories read at least", minimum: 88,
            eveningDiaries.Average(static diary => diary.Days[^1].Stories));
        // Days begins with day 1 at index 0, so day 35 is at index 34.
        yield return new("3 visits, best rank on day 35 beside the last", Unit: "",
            visitDiaries.Max(static diary => diary.Days[DayOfLastRank - 1].Rank), LastRank, Limit: 0.99);
        yield return new("3 visits, events won of all", Unit: "", visitDiaries.Average(CountWins),
            visitDiaries.Average(static diary => diary.EndedEvents.Count(IsContest)), Limit: 1 / 3.0);
        double emptyDays = visitDiaries.Average(static diary => diary.Days.Count(static day => day.NewCount == 0));
        yield return new("3 visits, days without anything new of all",
            Unit: "", emptyDays, s_threeVisitsHabit.Days, Limit: 1 / 6.0);
        foreach (var measure in WithServer(seed: 1, LessonFigures.All)) yield return measure;
    }

    /// <summary>
    /// The keeper, and with it his store, is disposed before WithServer disposes the server.
    /// </summary>
    static Diary SimulatePlayer(Habit habit, int seed) => WithServer(seed, server =>
    {
        using var keeper = new Keeper(server, habit);
        return keeper.SimulateDays(habit.Days);
    });

    /// <summary>
    /// The work must return a finished result, not a lazy sequence, as the server is disposed
    /// before the caller gets it. That also happens when the work throws, as Keeper does on an
    /// unexpected status.
    /// </summary>
    static T WithServer<T>(int seed, Func<GameServer, T> work)
    {
        var server = GameServer.Start(new()
        {
            ContentFolder = ProjectFolder.Packed, Seed = seed, ComputerClock = new StoppedClock()
        }).GetAwaiter().GetResult();
        try
        {
            return work(server);
        }
        finally
        {
            server.DisposeAsync().AsTask().GetAwaiter().GetResult();
        }
    }

    /// <summary>A computer's clock that stands still, so that a simulation comes out the same each time.</summary>
    sealed class StoppedClock : TimeProvider
    {
        public override TimeZoneInfo LocalTimeZone => TimeZoneInfo.Utc;
        public override DateTimeOffset GetUtcNow() => DateTimeOffset.UnixEpoch;
    }

    /// <summary>Whether players compete in an event. Encores are for stories, and Small Talk is a pastime.</summary>
    static bool IsContest(Diary.EndedEvent endedEvent) =>
        !Keeper.IsEncore(endedEvent.Event) && endedEvent.Event.event_type != (int)Core.Sys.EventType.Petit;

    static int CountWins(Diary diary) =>
        diary.EndedEvents.Count(static endedEvent => IsContest(endedEvent) && endedEvent.Place == 1);

    static void Print(string name, List<Diary> diaries)
    {
        var eventNames = new WorldTexts(ProjectFolder.Content)["D_Event"];
        Console.WriteLine();
        PrintRow(name, static day => $"day {day}");
        PrintRow("  rank", day => FormatRange(diary => diary.Days[day - 1].Rank));
        PrintRow("  best cast, points for 1 SP", day => FormatRange(diary => diary.Days[day - 1].ShowPoints));
        PrintRow("  stories read", day => FormatRange(diary => diary.Days[day - 1].Stories));
        PrintRow("  coins", day => FormatRange(diary => diary.Days[day - 1].Coins));
        // Counts from the first day on, so the column for day 14 covers days 1 to 14, not just the
        // second week.
        PrintRow("  days without anything new",
            day => FormatRange(diary => diary.Days.Take(day).Count(static one => one.NewCount == 0)));
        // OfType drops the nulls of players without such a day, so the line can name fewer days
        // than there are diaries.
        var lastRankDays = diaries.Select(static diary => diary.FindDayOfRank(LastRank)).OfType<int>().Order().ToList();
        if (lastRankDays.Count > 0) Console.WriteLine("  last rank on day " + string.Join(", ", lastRankDays));
        // The first diary supplies the events, and the same index is used in the others, so all
        // diaries of a habit must list the same events in the same order.
        for (int i = 0; i < diaries[0].EndedEvents.Count; i++)
        {
            var eventRow = diaries[0].EndedEvents[i].Event;
            // Days drops the part of a day, and the calendar's first day is day 1: an end 13 days
            // and 20 hours after the start gives day 14.
            int end = (ServerDate.Read(eventRow.event_ed_date!) - WorldData.CalendarStart).Days + 1;
            // An event is left out when no player of this habit has a place in it.
            if (diaries.Exists(diary => diary.EndedEvents[i].Place > 0))
                Console.WriteLine(
                    $"  {eventNames[eventRow.event_name_id],-32} until day {end,2} "
                        + $"{FormatRange(diary => diary.EndedEvents[i].Points),18} points, "
                        + $"place {FormatRange(diary => diary.EndedEvents[i].Place)}");
        }

        void PrintRow(string title, Func<int, string> cell) =>
            Console.WriteLine($"{title,-34}" + string.Concat(
                s_printedDays.Where(day => day <= diaries[0].Days.Count).Select(day => $"{cell(day),18}")));

        // Shows the spread over the seeds: 1200 and 3400 become "1,200 - 3,400", while equal
        // values are printed once.
        string FormatRange(Func<Diary, long> value)
        {
            var (minValue, maxValue) = (diaries.Min(value), diaries.Max(value));
            return minValue == maxValue ? Format(minValue) : $"{Format(minValue)} - {Format(maxValue)}";

            static string Format(long number) => number.ToString("N0", CultureInfo.InvariantCulture);
        }
    }
}
