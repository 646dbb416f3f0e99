using Comm.Core.Api.GenericObjects.Master;
using Comm.Core.Api.GenericObjects.User;
using Quorel.Core;
using Quorel.Rules;
using Quorel.Server;
using Quorel.Server.Players;
using Quorel.Server.Storage;
using Quorel.Server.Visits;

namespace Quorel.Benchmarks.Weeks;

/// <summary>
/// Measures ten thousand everyday lessons, each with two casts of the same company: the five whom the game proposes,
/// and the partner's troupe.
/// </summary>
static class LessonFigures
{
    const int Companies = 1000, LessonsOfEach = 10, Draws = 3, DrawnFrom = 2, EverydayActs = 4;

    /// <summary>The least percentage of all Full Steams that must fall on a turn for that turn to count.</summary>
    const int Often = 5;

    public static List<Measure> All(GameServer server)
    {
        var lessons = server.House.Master.m_program_lesson!
            .Where(static row => row.program_id <= EverydayActs && row.lesson_id != Sys.Tutorial_lesson_id).ToList();
        var turns = new SortedDictionary<int, int>();
        double proposed = 0, thoughtOut = 0;
        for (int i = 0; i < Companies; i++)
        {
            using var store = new PlayerStore(null, server.Options.Start, server.Options.Computer);
            var company = Company(Begin());
            proposed += Play(Begin(), static (_, _) => 0, turns);
            thoughtOut += Play(Begin(), static (visit, lesson) =>
                SeasonOf(visit.House.Master.m_chara!.First(one => one.chara_id == lesson.pre_filename1 % 100)), new());

            Visit Begin()
            {
                var visit = new Visit(server, store, null, new(Guid.NewGuid().ToString()));
                Profiles.All["fresh"](visit);
                return visit;
            }

            double Play(Visit visit, Func<Visit, MProgramLessonObject, int> troupe, SortedDictionary<int, int> steam)
            {
                double exp = 0;
                for (int number = 0; number < LessonsOfEach; number++)
                {
                    var lesson = visit.Pick(lessons);
                    int season = troupe(visit, lesson);
                    UCardObject[] cast = [.. company
                        .OrderByDescending(own => SeasonOf(visit.House.Chara(visit.House.Card(own.card_id)!)) == season)
                        .Take(5)];
                    var note = new LessonNote();
                    for (int turn = 1; turn <= lesson.max_lesson_count; turn++)
                    {
                        var brought = visit.TakeTurn(lesson, note, cast, partnerComes: true);
                        exp += (brought.Exp + brought.StrongExp) / (double)lesson.need_lp;
                        if (brought.FullSteam) steam[turn] = steam.TryGetValue(turn, out int before) ? before + 1 : 1;
                    }
                }
                return exp;
            }
        }
        return
        [
            new("a thought-out cast brings 15 % more", "", 1.15 * proposed, thoughtOut, 1),
            new("and no more than 30 %", "", thoughtOut, 1.3 * proposed, 1),
            new("Full Steam comes in four turns at least", "", 4,
                turns.Values.Count(times => times * 100 >= Often * turns.Values.Sum()), 1),
        ];
    }

    /// <summary>Returns a new player's cards after three draws of ten, one of each actor, in their order.</summary>
    static List<UCardObject> Company(Visit visit)
    {
        var boat = visit.House.Master.m_scout!.First(static row => row.scout_id == DrawnFrom);
        return [.. Enumerable.Range(0, Draws)
            .SelectMany(_ => visit.DrawCards(boat, Sys.ScoutConsumeType.DiamondContinuous))
            .DistinctBy(static card => card.bloom_group_id)
            .Select(static card => new UCardObject { card_id = card.card_id })];
    }

    static int SeasonOf(MCharaObject chara) => LessonRules.Season(chara.team_type);
}
