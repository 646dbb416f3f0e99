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
    const int LastRank = 60, Lives = 3, DayOfLastRank = 35;

    static readonly Habit s_evenings = new("15 minutes a day", [19.5], 15),
        s_visits = new("3 visits of 20 minutes a day", [7.5, 12.5, 20], 20, Thinks: true),
        s_allDay = new("all day, and 680 pearls are bought", [8], 900, Thinks: true, Pearls: 680, Days: 14);

    static readonly int[] s_shown = [7, 14, 28, 60];

    public static IEnumerable<Measure> All()
    {
        (Habit, int)[] lives = [.. Enumerable.Range(1, Lives)
            .SelectMany(static seed => ((Habit, int)[])[(s_evenings, seed), (s_visits, seed)]), (s_allDay, 1)];
        var diaries = lives.AsParallel().WithDegreeOfParallelism(lives.Length)
            .Select(static life => (Habit: life.Item1, Diary: Live(life.Item1, life.Item2)))
            .ToLookup(static life => life.Habit, static life => life.Diary);
        foreach (var habit in (Habit[])[s_evenings, s_visits, s_allDay]) Print(habit.Name, [.. diaries[habit]]);
        Console.WriteLine();
        var (evenings, visits) = (diaries[s_evenings], diaries[s_visits]);
        yield return new("15 minutes, last day's rank is 30 at least", "", 30,
            evenings.Average(static life => life.Days[^1].Rank), 1);
        yield return new("15 minutes, 88 stories read at least", "", 88,
            evenings.Average(static life => life.Days[^1].Stories), 1);
        yield return new("3 visits, best rank on day 35 beside the last", "",
            visits.Max(static life => life.Days[DayOfLastRank - 1].Rank), LastRank, 0.99);
        yield return new("3 visits, events won of all", "", visits.Average(Won),
            visits.Average(static life => life.Contests.Count(IsContest)), 1 / 3.0);
        double empty = visits.Average(static life => life.Days.Count(static day => day.New == 0));
        yield return new("3 visits, days without anything new of all", "", empty, s_visits.Days, 1 / 6.0);
        foreach (var figure in WithServer(1, LessonFigures.All)) yield return figure;
    }

    static Diary Live(Habit habit, int seed) => WithServer(seed, server =>
    {
        using var keeper = new Keeper(server, habit);
        return keeper.Live(habit.Days);
    });

    static T WithServer<T>(int seed, Func<GameServer, T> work)
    {
        var server = GameServer.Start(new()
        {
            ContentFolder = ProjectFolder.Packed, Seed = seed, Computer = new StoppedComputer()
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
    sealed class StoppedComputer : TimeProvider
    {
        public override TimeZoneInfo LocalTimeZone => TimeZoneInfo.Utc;
        public override DateTimeOffset GetUtcNow() => DateTimeOffset.UnixEpoch;
    }

    /// <summary>Whether players compete in an event. Encores are for stories, and Small Talk is a pastime.</summary>
    static bool IsContest(Diary.Contest one) =>
        !Keeper.IsEncore(one.Event) && one.Event.event_type != (int)Core.Sys.EventType.Petit;

    static int Won(Diary life) => life.Contests.Count(static one => IsContest(one) && one.Place == 1);

    static void Print(string name, List<Diary> lives)
    {
        var names = new WorldTexts(ProjectFolder.Content)["D_Event"];
        Console.WriteLine();
        Row(name, static day => $"day {day}");
        Row("  rank", day => Range(life => life.Days[day - 1].Rank));
        Row("  best cast, points for 1 SP", day => Range(life => life.Days[day - 1].Show));
        Row("  stories read", day => Range(life => life.Days[day - 1].Stories));
        Row("  coins", day => Range(life => life.Days[day - 1].Coins));
        Row("  days without anything new", day => Range(life => life.Days.Take(day).Count(static one => one.New == 0)));
        if (lives.Select(static life => life.DayOf(LastRank)).OfType<int>().Order().ToList() is { Count: > 0 } days)
            Console.WriteLine("  last rank on day " + string.Join(", ", days));
        for (int i = 0; i < lives[0].Contests.Count; i++)
        {
            var one = lives[0].Contests[i].Event;
            int end = (ServerDate.Read(one.event_ed_date!) - WorldData.Start).Days + 1;
            if (lives.Exists(life => life.Contests[i].Place > 0))
                Console.WriteLine(
                    $"  {names[one.event_name_id],-32} until day {end,2} "
                        + $"{Range(life => life.Contests[i].Points),18} points, "
                        + $"place {Range(life => life.Contests[i].Place)}");
        }

        void Row(string title, Func<int, string> cell) =>
            Console.WriteLine($"{title,-34}" + string.Concat(
                s_shown.Where(day => day <= lives[0].Days.Count).Select(day => $"{cell(day),18}")));

        string Range(Func<Diary, long> value)
        {
            var (least, most) = (lives.Min(value), lives.Max(value));
            return least == most ? Text(least) : $"{Text(least)} - {Text(most)}";

            static string Text(long number) => number.ToString("N0", CultureInfo.InvariantCulture);
        }
    }
}
