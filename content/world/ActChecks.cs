/*
 * Checks that the tables about programs, lessons, shows and plays fit together, and returns one
 * line of text for each fault. All is an iterator: it goes through the checks in turn while the
 * caller reads the lines, and changes nothing in the world. Lessons and shows are compared as
 * pairs of numbers, because the second number counts only together with its program.
 */
using Quorel.Core;

namespace Quorel.Content.World;

static class ActChecks
{
    public static IEnumerable<string> All(WorldSource world)
    {
        var master = world.Master;
        // Sets of pairs make the lookups below independent of the order of rows.
        var lessons = master.m_program_lesson!.Select(row => (row.program_id, row.lesson_id)).ToHashSet();
        (string Table, (int Program, int Number) Lesson)[] lessonRows =
        [
            .. master.m_program_lesson_mission!.Select(row => ("m_program_lesson_mission",
                (row.program_id, row.lesson_id))),
            .. master.m_program_lesson_spot!.Select(row => ("m_program_lesson_spot", (row.program_id, row.lesson_id))),
            .. master.m_story_program_lesson_episode!.Select(row => ("m_story_program_lesson_episode",
                (row.program_id, row.lesson_id))),
        ];
        foreach (var (table, lesson) in lessonRows.Where(row => !lessons.Contains(row.Lesson)))
            yield return $"{table}: there is no lesson {lesson}";
        // Rows were kept with their duplicates, so counting equal pairs counts missions. The
        // pattern also names the count: a lesson with two rows gives "has 2 missions, not 3", one
        // without rows gives 0.
        foreach (var lesson in lessons)
            if (lessonRows.Count(row => row == ("m_program_lesson_mission", lesson)) is not 3 and var missions)
                yield return $"m_program_lesson_mission: lesson {lesson} has {missions} missions, not 3";

        var knownShows = world.Data.s_show!.Select(row => (row.program_id, row.id)).ToHashSet();
        foreach (var program in master.m_program!)
        {
            if (program.program_type != (int)Sys.ProgramType.EventRevival && program.show_flag == 1
                && !lessons.Any(lesson => lesson.program_id == program.program_id))
                yield return $"m_program: {program.program_id} has no lesson";
            // Everyday programs from this number on can do without a whole play to watch.
            const int firstProgramWithoutWholePlay = 10;
            if (program.program_type == (int)Sys.ProgramType.Normal && program.program_id < firstProgramWithoutWholePlay
                && master.m_program_theater!.All(play => play.program_id != program.program_id))
                yield return $"m_program_theater: there is no play for {program.program_id}";
        }
        // Etudes and outings share the table s_show, so both are looked up by the same kind of
        // pair.
        foreach (var show in master.m_program_etude!.Select(row => (row.program_id, row.etude_id))
            .Concat(master.m_program_outing!.Select(row => (row.program_id, row.outing_id))))
            if (!knownShows.Contains(show)) yield return $"s_show: nothing for {show}";
        const int maxGreatVictories = 3;
        foreach (var row in world.Data.s_show!.Where(static row => row.over!.Length > maxGreatVictories))
            yield return $"s_show: {row.program_id} {row.id}: over has more than the three factors of great victories";
        foreach (var play in master.m_program_theater!)
        {
            int originalCastLength = play.cast_formal_card_ids!.Length;
            // The three columns describe the same parts by position, so each must have the full
            // length; one short column is enough for a fault.
            int[] castLengths = [play.cast_types!.Length, play.cast_detail_ids!.Length, originalCastLength];
            if (castLengths.Any(static length => length != (int)Sys.DeckLength.Theatergoing))
                yield return $"m_program_theater: {play.theater_id}: six parts are wanted";
        }
    }
}
