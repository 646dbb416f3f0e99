/*
 * Spends the player's LP and time on lessons, and time on shifts at work. TakeLesson picks an
 * affordable, open lesson with IsOpen and RateLearning, lets CastLesson store five cards as lesson
 * deck 1, and then plays it turn by turn in PlayLesson or sends a single quick-run request.
 * WorkShift stands apart: it sends two workers to a free place and reports the coins. Both return
 * false when nothing fits or time is short, and true once the work is done. Requests must keep
 * their order, since later ones refer to a deck or hash from earlier ones.
 */
using Comm.Core.Api;
using Comm.Core.Api.GenericObjects.Master;
using Comm.Core.Api.GenericObjects.User;
using Quorel.Core;
using Quorel.Rules;
using Quorel.Server;
using Quorel.Server.Visits;
using MissionType = Quorel.Features.Lesson.LessonDialogMissionInfo.MissionType;

namespace Quorel.Benchmarks.Weeks;

sealed partial class Keeper
{
    /// <summary>
    /// SecondsOfLesson and SecondsOfShift serve twice: they are compared with SecondsLeft before
    /// the start and then passed to Request.
    /// </summary>
    const int SecondsOfLesson = 50, SecondsOfQuickRun = 14, SecondsOfShift = 45;

    /// <summary>The LP that the dearest lesson needs.</summary>
    const int MaxLessonLp = 9;

    /// <summary>The part of a shift's coins that the player catches.</summary>
    const double CaughtCoinShare = 0.8;

    /// <summary>
    /// Its parity gives the event every other lesson. It is raised after the requests, so an
    /// exception on the way leaves the turn unchanged.
    /// </summary>
    int m_lessonCount;

    /// <summary>Takes a lesson: often one of the event, otherwise the one in which most is left to learn.</summary>
    bool TakeLesson()
    {
        var visit = CreateVisit();
        var targetEvent = ChooseEvent();
        // Counts 0, 2 and 4 favour the event; on 1 and 3 learning decides, unless the event still
        // has a missed reward. The event is a sort key and no filter, so other lessons still
        // follow when it has none open.
        bool isEventLessonDue = m_lessonCount % 2 == 0;
        bool isForEvent = targetEvent is not null && (isEventLessonDue || MissesReward(targetEvent));
        if (Master.m_program_lesson!.Where(lesson => lesson.need_lp <= Status.lp && IsOpen(visit, lesson))
            .OrderByDescending(lesson => isForEvent && lesson.program_id == targetEvent!.program_id)
            .ThenBy(RateLearning)
            .ThenByDescending(static lesson => lesson.program_id).FirstOrDefault() is not { } chosenLesson)
            return false;
        // A quick run needs a lesson cleared before, and either full learning or too little time
        // for a lesson plus a show, 50 + 35 = 85 seconds. With 84 seconds left a cleared weekly
        // lesson is swept; with 85 and learning unfinished it is played in full.
        var progress = FindLessonProgress(chosenLesson);
        // The game offers no quick run of an event's lessons.
        bool isQuickRun = progress is { lesson_clear_flag: 1 }
            && (progress.learning >= LessonRules.MaxLearning || SecondsLeft < SecondsOfLesson + SecondsOfShow)
            && Master.m_program!.First(row => row.program_id == chosenLesson.program_id).program_type
                <= (int)Sys.ProgramType.Week;
        // Returning before CastLesson leaves the stored deck and the lesson count untouched.
        if (!isQuickRun && SecondsLeft < SecondsOfLesson) return false;

        // The deck has to be stored first, because both ways of taking the lesson name it by
        // use_deck_no = 1.
        CastLesson(chosenLesson);
        if (!isQuickRun) PlayLesson(chosenLesson);
        else
            Request(Calls.LessonSweep, new()
            {
                program_id = chosenLesson.program_id, lesson_id = chosenLesson.lesson_id, use_deck_no = 1
            }, SecondsOfQuickRun);
        m_lessonCount++;
        m_diary.NoteIfNew($"lesson {chosenLesson.program_id}/{chosenLesson.lesson_id}");
        m_diary.NoteIfNew($"tenth rank {Status.player_rank / 10}");
        return true;
    }

    /// <summary>
    /// The player must own the program, which must run today; an encore must also be selected and
    /// not yet cleared, and a missing selection counts as closed.
    /// </summary>
    bool IsOpen(Visit visit, MProgramLessonObject lesson)
    {
        if (lesson.lesson_id == Sys.Tutorial_lesson_id
            || User.u_program!.All(row => row.program_id != lesson.program_id))
            return false;
        var program = Master.m_program!.First(row => row.program_id == lesson.program_id);
        bool isEncore = program.program_type == (int)Sys.ProgramType.EventRevival;
        if (!visit.IsOnToday(program)
            || isEncore && User.u_event_revival_select is not { selected_flag: 1, clear_flag: 0 })
            return false;
        // A lesson without a spot passes; one with a spot needs a row whose open_flag is 1, so a
        // missing row closes it.
        if (visit.SpotOf(lesson) is { } spot && SpotOf(spot) is not { open_flag: 1 }) return false;
        // Comparing dates as text gives time order as long as both sides share one fixed-width
        // format, largest unit first. Both ends are inclusive, and a null date leaves its end
        // open.
        string currentTime = ServerDate.Text(m_now);
        return (lesson.op_date is null || string.CompareOrdinal(lesson.op_date, currentTime) <= 0)
            && (lesson.ed_date is null || string.CompareOrdinal(currentTime, lesson.ed_date) <= 0);
    }

    /// <summary>Returns the number of the actor on the lesson's picture; null without a picture.</summary>
    internal static int? FindPartner(MProgramLessonObject lesson)
    {
        // The remainder of null is null, so a missing picture needs no check of its own; 12034
        // gives 34.
        int? pictureNumber = lesson.pre_filename1;
        return pictureNumber % 100; // its last two digits
    }

    UProgramLessonObject? FindLessonProgress(MProgramLessonObject lesson) =>
        User.u_program_lesson?.FirstOrDefault(row => (row.program_id, row.lesson_id)
            == (lesson.program_id, lesson.lesson_id));

    /// <summary>
    /// Low values mean much left to learn, hence the ascending sort in TakeLesson. The integer
    /// division adds nothing until learning reaches the maximum: two cleared missions give 2 just
    /// below it and 3 at it.
    /// </summary>
    int RateLearning(MProgramLessonObject lesson) =>
        FindLessonProgress(lesson) is { } progress
            ? progress.mission1_clear_flag + progress.mission2_clear_flag + progress.mission3_clear_flag
                + progress.learning / LessonRules.MaxLearning
            : 0;

    /// <summary>
    /// Casts the actors whom an open mission of the lesson asks for, then those with stories left to unlock, the
    /// closest first, as the game proposes.
    /// </summary>
    void CastLesson(MProgramLessonObject lesson)
    {
        // Closeness is kept per bloom group, not per card, so the episodes are grouped that way to
        // find what the last story needs.
        var lastStory = Master.m_story_backstage_episode!
            .GroupBy(episode => World.Card(episode.card_id)!.bloom_group_id)
            .ToDictionary(static episodes => episodes.Key,
                static episodes => episodes.Max(static episode => episode.backstage_open_intimacy));
        var closeness = User.u_card_intimacy!.ToDictionary(static row => row.bloom_group_id,
            static row => row.intimacy);
        // With the last story at 50, closeness 30 rates 31 and closeness 50 rates 0. The added 1
        // keeps an actor at closeness 0 with stories left ahead of the finished ones. The indexer
        // throws if a group has no closeness row.
        int RateForStories(UCardObject card)
        {
            var group = CardOf(card).bloom_group_id;
            bool hasMoreStories = lastStory.GetValueOrDefault(group) > closeness[group];
            return hasMoreStories ? 1 + closeness[group] : 0;
        }
        var candidates = CardsByActor.Select(static copies => copies[0]).OrderByDescending(RateForStories).ToList();
        int? partnerId = FindPartner(lesson);
        // Troupe 0 stands for no partner. The reordering by troupe is stable, so the story order
        // survives within both halves.
        int troupe = partnerId != null ? SeasonOf(Master.m_chara!.First(chara => chara.chara_id == partnerId)) : 0;
        if (habit.CastsPartnerTroupe)
            candidates = [.. candidates.OrderByDescending(card => SeasonOf(World.Chara(CardOf(card))) == troupe)];
        var cast = new List<UCardObject>();
        var progress = FindLessonProgress(lesson);
        foreach (var mission in Master.m_program_lesson_mission!.Where(row => (row.program_id, row.lesson_id)
            == (lesson.program_id, lesson.lesson_id)))
        {
            // Without progress the flag is null and not 1, so the missions of a lesson not yet
            // taken count as open.
            int? clearFlag = mission.mission_id switch
            {
                1 => progress?.mission1_clear_flag,
                2 => progress?.mission2_clear_flag,
                _ => progress?.mission3_clear_flag
            };
            if (clearFlag == 1) continue;
            // For MultipleGroup the position is the season and the number is how many cards it
            // wants: [2,0,1,0] asks for two of season 1 and one of season 3. For SelectCharacter
            // the first number is a chara_id.
            int[] missionOptions = [.. mission.mission_option!.Trim('[', ']').Split(',').Select(int.Parse)];
            if (mission.mission_type == (int)MissionType.MultipleGroup)
                for (int i = 0; i < missionOptions.Length; i++)
                {
                    int season = i + 1;
                    var seasonCards = candidates.Where(card => SeasonOf(World.Chara(CardOf(card))) == season);
                    cast.AddRange(seasonCards.Take(missionOptions[i]));
                }
            else if (mission.mission_type == (int)MissionType.SelectCharacter)
                cast.InsertRange(0, candidates.Where(card => CardOf(card).chara_id == missionOptions[0]).Take(1));
        }
        // Mission cards precede the fill from the candidates, and a requested character was
        // inserted at the front to survive the cut to five. Distinct drops cards wanted twice. At
        // least five cards are needed, as indexes 0 to 4 are read.
        long[] castCardNumbers =
            [.. cast.Concat(candidates).Distinct().Take(CastSize).Select(static card => card.card_no)];
        Request(Calls.DeckLesson, new()
        {
            deck_lesson = [new()
            {
                deck_no = 1, main_deck_flag = 1,
                card_no_1 = castCardNumbers[0], card_no_2 = castCardNumbers[1], card_no_3 = castCardNumbers[2],
                card_no_4 = castCardNumbers[3], card_no_5 = castCardNumbers[4],
            }],
        });
    }

    static int SeasonOf(MCharaObject chara) => LessonRules.Season(chara.team_type);

    /// <summary>
    /// The start returns a hash, each step sends the latest one and receives the next, and the end
    /// sends the last, so the calls can't be reordered.
    /// </summary>
    void PlayLesson(MProgramLessonObject lesson)
    {
        var (program, id) = (lesson.program_id, lesson.lesson_id);
        string? hash = Request(Calls.LessonStart,
            new() { program_id = program, lesson_id = id, use_deck_no = 1 })!.hash;
        for (int turn = 1; turn <= lesson.max_lesson_count; turn++)
        {
            var step = Request(Calls.LessonStep,
                new() { program_id = program, lesson_id = id, hash = hash, lesson_count = turn })!;
            hash = step.hash;
            // Either kind of event can bring a story, the ordinary one taking precedence. The
            // story request doesn't touch the hash.
            if ((step.lesson_adv_event_info?.lesson_episode_id ?? step.special_lesson_adv_event_info?.lesson_episode_id)
                is not { } story)
                continue;
            Request(Calls.LessonAdvend, new() { program_id = program, lesson_id = id, lesson_episode_id = story },
                SecondsOfLessonStory);
            m_diary.NoteIfNew($"lesson's story {program}/{id}/{story}");
        }
        // The end counts as one turn more: a lesson of 3 turns sends 1, 2 and 3, then 4 here.
        Request(Calls.LessonEnd,
            new() { program_id = program, lesson_id = id, hash = hash, lesson_count = lesson.max_lesson_count + 1 },
            SecondsOfLesson);
    }

    /// <summary>Works a shift at the best place that isn't resting after its last one.</summary>
    bool WorkShift()
    {
        // Without a session end the time check doesn't apply.
        if (m_sessionEnd != default && SecondsLeft < SecondsOfShift) return false;
        // A place is free once its limited_date has been reached; a null date passes too, as
        // CompareOrdinal ranks null lowest. The last free row wins, so the choice rests on the
        // order of u_workspot.
        string currentTime = ServerDate.Text(m_now);
        if (User.u_workspot!.LastOrDefault(row => string.CompareOrdinal(currentTime, row.limited_date) >= 0)
            is not { } place)
            return false;
        // DistinctBy comes before Take so that two cards of one character can't fill both places.
        // Two workers must exist, or the index below throws.
        var workers = User.u_card!.Where(card => FindActorKind(card) < Sys.CharaType.Mob)
            .DistinctBy(card => CardOf(card).chara_id).Take(2).ToList();
        Request(Calls.WorkDeck, new() { card_no_1 = workers[0].card_no, card_no_2 = workers[1].card_no });
        var start = Request(Calls.WorkStart,
            new() { workarea_id = place.workarea_id, workspot_id = place.workspot_id }, SecondsOfShift)!;
        // The cast to int drops the fraction of the caught share: a reward of 99 coins is reported
        // as 79.
        int coins = Master.m_workspot!.First(row => row.workspot_id == place.workspot_id)
            .random_reward_item!.item_event_info!
            .First(static row => row.type == (int)Sys.ItemType.Coin).num;
        Request(Calls.WorkEnd, new()
        {
            hash = start.hash, workarea_id = place.workarea_id, workspot_id = place.workspot_id,
            get_coin = (int)(coins * CaughtCoinShare), get_item_count = 1,
        });
        m_diary.NoteIfNew($"shift {place.workspot_id}");
        return true;
    }
}
