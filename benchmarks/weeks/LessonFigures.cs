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
    const int CompanyCount = 1000, LessonsPerCompany = 10;

    /// <summary>The number of draws of ten that make a company.</summary>
    const int DrawCount = 3;
    const int BoatId = 2;

    /// <summary>Programs with higher numbers belong to weekdays and events.</summary>
    const int LastEverydayProgram = 4;

    /// <summary>The least percentage of all Full Steams that must fall on a turn for that turn to count.</summary>
    const int MinTurnPercentage = 5;

    const int AnySeason = 0;

    public static List<Measure> All(GameServer server)
    {
        var lessons = server.World.Master.m_program_lesson!
            .Where(static row => row.program_id <= LastEverydayProgram && row.lesson_id != Sys.Tutorial_lesson_id)
            .ToList();
        var turns = new SortedDictionary<int, int>();
        double proposedCastExp = 0, troupeCastExp = 0;
        for (int i = 0; i < CompanyCount; i++)
        {
            using var store = new PlayerStore(path: null, server.Options.StartTime, server.Options.ComputerClock);
            var company = DrawCompany(CreateVisit());
            proposedCastExp += PlayLessons(CreateVisit(), static (_, _) => AnySeason, turns);
            troupeCastExp += PlayLessons(CreateVisit(), FindPartnerSeason, steamTurns: new());

            Visit CreateVisit()
            {
                var visit = new Visit(server, store, player: null, new(Guid.NewGuid().ToString()));
                Profiles.SetUpsByName["fresh"](visit);
                return visit;
            }

            double PlayLessons(
                Visit visit, Func<Visit, MProgramLessonObject, int> chooseSeason, SortedDictionary<int, int> steamTurns)
            {
                double exp = 0;
                for (int lessonNumber = 0; lessonNumber < LessonsPerCompany; lessonNumber++)
                {
                    var lesson = visit.PickRandom(lessons);
                    int season = chooseSeason(visit, lesson);
                    UCardObject[] cast =
                        [.. company.OrderByDescending(card => IsOfSeason(card, season)).Take(Keeper.CastSize)];
                    var lessonState = new LessonNote();
                    for (int turn = 1; turn <= lesson.max_lesson_count; turn++)
                    {
                        var gains = visit.TakeTurn(lesson, lessonState, cast, partnerComes: true);
                        exp += (gains.Exp + gains.ExtraExp) / (double)lesson.need_lp;
                        if (gains.ReachesFullSteam) steamTurns[turn] = steamTurns.GetValueOrDefault(turn) + 1;
                    }
                }
                return exp;

                bool IsOfSeason(UCardObject card, int season) =>
                    SeasonOf(visit.World.Chara(visit.World.Card(card.card_id)!)) == season;
            }
        }
        int turnsWithSteam =
            turns.Values.Count(steamCount => steamCount * 100 >= MinTurnPercentage * turns.Values.Sum());
        return
        [
            new("a thought-out cast brings 15 % more", Unit: "", 1.15 * proposedCastExp, troupeCastExp, Limit: 1),
            new("and no more than 30 %", Unit: "", troupeCastExp, 1.3 * proposedCastExp, Limit: 1),
            Measure.OfMinimum("Full Steam comes in four turns at least", minimum: 4, turnsWithSteam),
        ];
    }

    /// <summary>
    /// Draws ten cards three times for a new player, and returns the first card of each actor, as they were drawn.
    /// </summary>
    static List<UCardObject> DrawCompany(Visit visit)
    {
        var boat = visit.World.Master.m_scout!.First(static row => row.scout_id == BoatId);
        return [.. Enumerable.Range(0, DrawCount)
            .SelectMany(_ => visit.DrawCards(boat, Sys.ScoutConsumeType.DiamondContinuous))
            .DistinctBy(static card => card.bloom_group_id)
            .Select(static card => new UCardObject { card_id = card.card_id })];
    }

    static int FindPartnerSeason(Visit visit, MProgramLessonObject lesson)
    {
        int? partner = Keeper.FindPartner(lesson);
        return SeasonOf(visit.World.Master.m_chara!.First(chara => chara.chara_id == partner));
    }

    static int SeasonOf(MCharaObject chara) => LessonRules.Season(chara.team_type);
}
