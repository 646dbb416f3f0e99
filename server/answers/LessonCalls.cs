/*
 * Starts, plays, resumes, finishes and gives up a lesson, and can also play a whole one in a
 * single call. StartLesson spends LP and records the lesson in two places: u_continue names the
 * lesson and the deck, and Notes.lesson holds the token and the progress. PlayTurn, EndLesson,
 * ReturnToLesson and MarkStoryRead get both through FindCurrentLesson and refuse the call if
 * either is missing. Each turn hands out a new token, which the next turn or the end must send
 * back. PlayQuickRun uses the same TakeTurn and FinishLesson, but with a note of its own that it
 * does not put into Notes.
 */
using Step = Comm.Core.Api.Lesson.Step.Response;
using Resume = Comm.Core.Api.Lesson.Resume.Response;

namespace Quorel.Server.Answers;

/// <summary>
/// Answers the calls of a lesson. Its token changes with every turn, so that no turn is played twice.
/// </summary>
static class LessonCalls
{
    /// <summary>
    /// The calls that go on with a lesson already begun are marked worksAfterDayChange, so a lesson
    /// may run past the change of day. Those that begin one, and the one that gives it up, are not.
    /// </summary>
    public static void AddTo(CallTable calls)
    {
        calls.Handle(Calls.LessonStart, StartLesson);
        calls.Handle(Calls.LessonStep, PlayTurn, worksAfterDayChange: true);
        calls.Handle(Calls.LessonEnd, EndLesson, worksAfterDayChange: true);
        calls.Handle(Calls.LessonResume, ReturnToLesson, worksAfterDayChange: true);
        calls.Handle(Calls.LessonAdvend, MarkStoryRead, worksAfterDayChange: true);
        calls.Handle(Calls.LessonDestruction, GiveUpLesson);
        calls.Handle(Calls.LessonSweep, PlayQuickRun);
    }

    /// <summary>
    /// Checks the lesson, then the deck, and spends the LP last, so a refused start costs nothing.
    /// Once the LP are spent, no later step refuses the call.
    /// </summary>
    static Answer<Api.Lesson.Start.Response.Main> StartLesson(Visit visit, Api.Lesson.Start.Request.Main request)
    {
        if (FindOpenLesson(visit, request.program_id, request.lesson_id) is not { } lesson) return enStatusCode.Closed;
        if (visit.GetLessonUnit(request.use_deck_no) is null) return enStatusCode.BadRequest;
        if (!visit.TrySpendLp(lesson.need_lp)) return enStatusCode.NotEnough;

        visit.OpenReachedStories(lesson);
        visit.EnsureCampCards();
        // Only the number of the deck is kept, not its cards. FindCurrentLesson builds the unit
        // from that number again in each later call.
        visit.User.u_continue = new()
        {
            continue_main = new()
            {
                program_id = lesson.program_id, lesson_id = lesson.lesson_id, use_deck_no = request.use_deck_no
            }
        };
        // The turn for a show is picked once, here, and stays fixed for the lesson. A new note
        // also replaces that of an earlier lesson, so no finds or unread stories carry over.
        visit.Player.Notes.lesson = new() { hash = Codes.CreateRandom(), show_turn = visit.PickShowTurn(lesson) };
        // Moves on only from the step Lesson, so lessons outside the tutorial leave the step
        // alone. EndLesson makes the matching move from InLesson to AfterLesson.
        if (visit.User.main_tutorial_id == TutorialStep.Lesson) visit.User.main_tutorial_id = TutorialStep.InLesson;
        return new Api.Lesson.Start.Response.Main { hash = visit.Player.Notes.lesson.hash };
    }

    /// <summary>
    /// Plays one turn and tells what it brought. The request must fit the stored token and turn
    /// number; then TakeTurn does the work, and the answer is put together from its result and from
    /// the state after it.
    /// </summary>
    static Answer<Step.Main> PlayTurn(Visit visit, Api.Lesson.Step.Request.Main request)
    {
        // The pattern fails when the result is null, and otherwise splits it into the lesson, its
        // note and the unit of cards.
        if (FindCurrentLesson(visit, request.program_id, request.lesson_id) is not var (lesson, lessonState, unit))
            return enStatusCode.Conflict;
        // With 3 turns played, the request must carry lesson_count 4 and the latest token. A
        // request sent twice fails, as the first one has changed the token. When all turns are
        // played only EndLesson is left.
        if (request.hash != lessonState.hash || request.lesson_count != lessonState.turns + 1
            || lessonState.turns >= lesson.max_lesson_count)
            return enStatusCode.Conflict;

        // This must come before the reads below: the turn number, the closeness, the lesson's row
        // and the player's status go into the answer as they stand after the turn.
        var turn = visit.TakeTurn(lesson, lessonState, unit, partnerComes: true);
        lessonState.hash = Codes.CreateRandom();
        var lessonRow = visit.GetOrAddLessonRow(lesson.program_id, lesson.lesson_id);
        var rankGain = turn.RankGain;
        // Keeps the order of the unit. The answer reads places 0 to 4, so the unit needs at least
        // five cards.
        var closenessToCards = unit.Select(card => GetCloseness(visit, card)).ToArray();
        // The turn just played is already counted here, so a show_turn of 3 means the third turn.
        // A show_turn of 0 stands for no show, as PlayQuickRun also takes it, and never matches a
        // played turn. A story on the same turn keeps the show from opening.
        bool opensShow = turn.StoryEpisode == 0 && lessonState.turns == lessonState.show_turn;
        var show = opensShow ? visit.OpenShow(lesson.program_id, visit.SpotOf(lesson)) : null;
        // A turn leads to one story or show at most.
        bool startsNewsEpisode =
            turn.StoryEpisode == 0 && show is null && visit.TryStartNewsEpisode(lesson, lessonState);
        // A show has one kind, so at most one of the three show flags is 1, and only its info is
        // filled. The drop flags speak of this turn, while the drop counts cover the whole lesson
        // so far. The info of a story is left null unless this turn brought one, because
        // EpisodeNameOf needs an episode that exists.
        return new Step.Main
        {
            performance_flag = ToFlag(show?.Kind == Visit.ShowKind.Performance),
            etude_flag = ToFlag(show?.Kind == Visit.ShowKind.Duel),
            outing_flag = ToFlag(show?.Kind == Visit.ShowKind.Outing),
            performance_event_info = show is (Visit.ShowKind.Performance, var performanceId)
                ? new() { program_id = lesson.program_id, performance_id = performanceId }
                : null,
            etude_event_info = show is (Visit.ShowKind.Duel, var duelId)
                ? new() { program_id = lesson.program_id, etude_id = duelId }
                : null,
            outing_event_info = show is (Visit.ShowKind.Outing, var outingId)
                ? new() { program_id = lesson.program_id, outing_id = outingId, spot_id = visit.SpotOf(lesson) ?? 0 }
                : null,
            hash = lessonState.hash, next_lesson_count = lessonState.turns + 1, position_no = turn.Position,
            add_point = turn.Closeness, add_point_actorshigh = turn.ExtraCloseness, learning = lessonRow.learning,
            add_player_exp = turn.Exp, add_player_exp_actorshigh = turn.ExtraExp,
            add_player_exp_boost_card = turn.BoostExp > 0 ? turn.BoostExp : null,
            player_exp = (int)visit.Status.player_exp,
            add_tension = turn.AddedSteam, tension = visit.Status.tension, remaining_actorshigh = turn.StrongTurnsLeft,
            actorshigh_flag = ToFlag(turn.ReachesFullSteam),
            drop_card_flag = ToFlag(turn.FoundCard), drop_card_count = CountFoundRewards(lessonState, areCards: true),
            drop_item_flag = ToFlag(turn.FoundItem),
            drop_item_count = CountFoundRewards(lessonState, areCards: false),
            intimacy = new() // the closeness to each card, not its number
            {
                card_no_1 = closenessToCards[0], card_no_2 = closenessToCards[1], card_no_3 = closenessToCards[2],
                card_no_4 = closenessToCards[3], card_no_5 = closenessToCards[4]
            },
            mission = new()
            {
                mission1_clear_flag = lessonRow.mission1_clear_flag,
                mission2_clear_flag = lessonRow.mission2_clear_flag,
                mission3_clear_flag = lessonRow.mission3_clear_flag
            },
            rank_up_flag = ToFlag(rankGain.GainedRankCount > 0), rank_up = rankGain.Rewards,
            loop_rank_up_flag = ToFlag(rankGain.IsPastLastRank),
            rank_up_event_info = new()
            {
                story_open_flag = ToFlag(rankGain.OpensStory), program_open_flag = ToFlag(rankGain.OpensProgram),
                spot_open_flag = ToFlag(rankGain.OpensShiftPlace), friend_open_flag = ToFlag(rankGain.RaisesFriendLimit)
            },
            lesson_adv_flag = ToFlag(turn.StoryEpisode > 0), lesson_learning = turn.StoryReward,
            lesson_adv_event_info = lessonState.UnreadEpisode == 0 || turn.StoryEpisode == 0 ? null : new()
            {
                program_id = lesson.program_id, lesson_id = lesson.lesson_id, lesson_episode_id = turn.StoryEpisode,
                lesson_episode_name_id = EpisodeNameOf(visit, lesson, turn.StoryEpisode),
            },
            special_lesson_adv_flag = ToFlag(startsNewsEpisode),
            special_lesson_adv_event_info = !startsNewsEpisode ? null : new()
            {
                program_id = lesson.program_id, lesson_id = lesson.lesson_id,
                lesson_episode_id = lessonState.UnreadNewsEpisode,
                lesson_episode_name_id = EpisodeNameOf(visit, lesson, lessonState.UnreadNewsEpisode),
            },
        };
    }

    /// <summary>
    /// Closes a lesson whose turns are all played, and tells its rewards. A lesson left early goes
    /// through GiveUpLesson instead.
    /// </summary>
    static Answer<Api.Lesson.End.Response.Main> EndLesson(Visit visit, Api.Lesson.End.Request.Main request)
    {
        if (FindCurrentLesson(visit, request.program_id, request.lesson_id) is not var (lesson, lessonState, unit))
            return enStatusCode.Conflict;
        // For a lesson of 10 turns, the note must stand at 10 and the request must carry
        // lesson_count 11, the next_lesson_count from the last turn, along with that turn's token.
        if (request.hash != lessonState.hash || lessonState.turns != lesson.max_lesson_count
            || request.lesson_count != lessonState.turns + 1)
            return enStatusCode.Conflict;

        // The result is worked out while the lesson is still the current one, and only then is the
        // lesson left.
        var lessonResult = visit.FinishLesson(lesson, lessonState, unit);
        visit.LeaveLesson();
        if (visit.User.main_tutorial_id == TutorialStep.InLesson)
            visit.User.main_tutorial_id = TutorialStep.AfterLesson;
        return new Api.Lesson.End.Response.Main
        {
            // The client shows the reward for a first success only among the found things, so it stands there, too.
            lesson_clear = MergeRewards(lessonResult.FoundRewards, lessonResult.FirstTimeReward),
            lesson_first_clear = lessonResult.FirstTimeReward,
            lesson_mission_achievement = lessonResult.MissionRewards,
            lesson_mission_all_achievement = lessonResult.AllMissionsReward,
            backstage_open_flag = ToFlag(lessonResult.OpensBackstage),
            rank_exp_story_open_flag = ToFlag(lessonResult.OpensMainStory),
            event_point_achievement = lessonResult.EventRewards,
            boost_event_player_exp = lessonResult.BoostPoints,
        };
    }

    /// <summary>Leads back into the lesson, from a story, another screen or another day.</summary>
    static Answer<Resume.Main> ReturnToLesson(Visit visit, Api.Lesson.Resume.Request.Main request)
    {
        // Nothing is played here, and the token is handed out unchanged. The call can be repeated,
        // and a client that lost the answer to a turn gets the token it needs to go on.
        if (FindCurrentLesson(visit, request.program_id, request.lesson_id) is not var (lesson, lessonState, unit))
            return enStatusCode.BadRequest;
        var lessonRow = visit.GetOrAddLessonRow(lesson.program_id, lesson.lesson_id);
        var closenessToCards = unit.Select(card => GetCloseness(visit, card)).ToArray();
        // While PlayTurn tells what one turn brought, this answer is built from what is stored. An
        // unread episode stays in the note until MarkStoryRead sets it to 0, so a story that was
        // broken off is offered again. The info on a new rank stays empty, since no turn was
        // played.
        return new Resume.Main
        {
            hash = lessonState.hash, next_lesson_count = lessonState.turns + 1, learning = lessonRow.learning,
            player_exp = (int)visit.Status.player_exp,
            tension = visit.Status.tension, remaining_actorshigh = visit.Status.remaining_actorshigh,
            drop_card_count = CountFoundRewards(lessonState, areCards: true),
            drop_item_count = CountFoundRewards(lessonState, areCards: false),
            intimacy = new() // the closeness to each card, not its number
            {
                card_no_1 = closenessToCards[0], card_no_2 = closenessToCards[1], card_no_3 = closenessToCards[2],
                card_no_4 = closenessToCards[3], card_no_5 = closenessToCards[4]
            },
            mission = new()
            {
                mission1_clear_flag = lessonRow.mission1_clear_flag,
                mission2_clear_flag = lessonRow.mission2_clear_flag,
                mission3_clear_flag = lessonRow.mission3_clear_flag
            },
            rank_up_event_info = new(),
            lesson_adv_flag = ToFlag(lessonState.UnreadEpisode > 0),
            lesson_adv_event_info = lessonState.UnreadEpisode == 0 ? null : new()
            {
                program_id = lesson.program_id, lesson_id = lesson.lesson_id,
                lesson_episode_id = lessonState.UnreadEpisode,
                lesson_episode_name_id = EpisodeNameOf(visit, lesson, lessonState.UnreadEpisode),
            },
            special_lesson_adv_flag = ToFlag(lessonState.UnreadNewsEpisode > 0),
            special_lesson_adv_event_info = lessonState.UnreadNewsEpisode == 0 ? null : new()
            {
                program_id = lesson.program_id, lesson_id = lesson.lesson_id,
                lesson_episode_id = lessonState.UnreadNewsEpisode,
                lesson_episode_name_id = EpisodeNameOf(visit, lesson, lessonState.UnreadNewsEpisode),
            },
        };
    }

    /// <summary>Notes that the partner's story or the news of an event has been read.</summary>
    static Answer<Api.Lesson.Advend.Response.Main> MarkStoryRead(Visit visit, Api.Lesson.Advend.Request.Main request)
    {
        // In both unread fields 0 means that nothing waits. Without the check for 0, a request
        // with 0 would match an empty field and count as an episode read. The last two conditions
        // belong together: the id is refused only if it fits neither field.
        if (FindCurrentLesson(visit, request.program_id, request.lesson_id) is not var (_, lessonState, _)
            || request.lesson_episode_id == 0
            || request.lesson_episode_id != lessonState.UnreadEpisode
                && request.lesson_episode_id != lessonState.UnreadNewsEpisode)
            return enStatusCode.BadRequest;
        visit.CountDeed(Deed.Episodes);
        // Clearing the field makes the same id fail the check above next time, so one story is not
        // counted twice. If both fields held the same id, the partner's story would be cleared
        // first and the news by a second call.
        if (request.lesson_episode_id == lessonState.UnreadEpisode) lessonState.UnreadEpisode = 0;
        else lessonState.UnreadNewsEpisode = 0;
        return new Api.Lesson.Advend.Response.Main();
    }

    /// <summary>
    /// Leaves by the same LeaveLesson as EndLesson, but without FinishLesson, so no result is
    /// worked out. It needs no token, so a client that has lost its own can still get out.
    /// </summary>
    static Answer<Api.Lesson.Destruction.Response.Main> GiveUpLesson(Visit visit)
    {
        visit.LeaveLesson();
        return new Api.Lesson.Destruction.Response.Main();
    }

    /// <summary>
    /// Plays all turns of a lesson that was finished before. The partner stays away: his stories want to be read.
    /// </summary>
    static Answer<Api.Lesson.Sweep.Response.Main> PlayQuickRun(Visit visit, Api.Lesson.Sweep.Request.Main request)
    {
        // The lesson must be open now and also have been cleared before. The row is looked up only
        // if the lesson was found.
        if (FindOpenLesson(visit, request.program_id, request.lesson_id) is not { } lesson
            || visit.GetOrAddLessonRow(lesson.program_id, lesson.lesson_id).lesson_clear_flag == 0)
            return enStatusCode.Closed;
        // A lesson in progress has to be ended or given up first.
        if (visit.User.u_continue?.continue_main?.lesson_id is not null) return enStatusCode.Conflict;
        if (visit.GetLessonUnit(request.use_deck_no) is not { } unit) return enStatusCode.BadRequest;
        // As in StartLesson, the LP are spent after all the checks, so a refusal costs nothing.
        if (!visit.TrySpendLp(lesson.need_lp)) return enStatusCode.NotEnough;

        // This note only gathers the finds and the turn count for this call. It needs no token,
        // because no further request follows.
        var lessonState = new LessonNote();
        // ToList plays all the turns right here, in order. Without it the query would run only
        // when read, thus after FinishLesson, and would play the turns anew each time the answer
        // below reads it.
        var rankGains = Enumerable.Range(0, lesson.max_lesson_count)
            .Select(_ => visit.TakeTurn(lesson, lessonState, unit, partnerComes: false).RankGain).ToList();
        var lessonResult = visit.FinishLesson(lesson, lessonState, unit);
        // The show that a lesson of an event opens waits on the event's page.
        if (visit.PickShowTurn(lesson) > 0) visit.OpenShow(lesson.program_id, visit.SpotOf(lesson));
        // The turns are told as one: a flag is 1 if at least one turn gained a rank or opened the
        // thing in question. LeaveLesson isn't needed, as this method never set u_continue.
        return new Api.Lesson.Sweep.Response.Main
        {
            // This answer has no fields for the pearls of missions, for rewards past the top rank, and for what an
            // event gives for its points. All of them are told with the found things.
            lesson_clear =
                MergeRewards([lessonResult.FoundRewards, lessonResult.MissionRewards, lessonResult.AllMissionsReward,
                    lessonResult.EventRewards,
                    .. rankGains.Where(static rankGain => rankGain.IsPastLastRank)
                        .Select(static rankGain => rankGain.Rewards)]),
            rank_up_flag = ToFlag(rankGains.Any(rankGain => rankGain.GainedRankCount > 0)),
            rank_exp_story_open_flag = ToFlag(lessonResult.OpensMainStory),
            rank_up = new()
            {
                item_event_info =
                [.. Visit.MergeRewards(rankGains.SelectMany(rankGain => rankGain.Rewards.item_event_info!))]
            },
            rank_up_event_info = new()
            {
                story_open_flag = ToFlag(rankGains.Any(rankGain => rankGain.OpensStory)),
                program_open_flag = ToFlag(rankGains.Any(rankGain => rankGain.OpensProgram)),
                spot_open_flag = ToFlag(rankGains.Any(rankGain => rankGain.OpensShiftPlace)),
                friend_open_flag = ToFlag(rankGains.Any(rankGain => rankGain.RaisesFriendLimit)),
            },
        };
    }

    /// <summary>
    /// Joins several rewards into one for the answer. Missing ones are skipped, and if none is left
    /// the result is null instead of an empty reward.
    /// </summary>
    static ItemEventInfoRootObject? MergeRewards(params ItemEventInfoRootObject?[] rewards)
    {
        var givenRewards = rewards.OfType<ItemEventInfoRootObject>().ToArray();
        if (givenRewards.Length == 0) return null;
        // The highest over_flag wins: rewards with 0 and 1 give 1, so one that went over is still
        // told after the merge.
        return new()
        {
            item_event_info =
                [.. Visit.MergeRewards(givenRewards.SelectMany(static reward => reward.item_event_info ?? []))],
            over_flag = givenRewards.Max(static reward => reward.over_flag)
        };
    }

    /// <summary>Finds a lesson that the player may begin now; else null.</summary>
    static MProgramLessonObject? FindOpenLesson(Visit visit, int program, int lesson)
    {
        // The ids come from the client, so an unknown lesson gives null and not an exception.
        var master = visit.World.Master;
        if (master.m_program_lesson!.FirstOrDefault(row => (row.program_id, row.lesson_id) == (program, lesson))
            is not { } lessonRow)
            return null;
        // The player must have the program, and it must be on today. A player without a table of
        // programs counts as having none. A program he has must stand in the master data, or First
        // throws.
        if (visit.User.u_program?.Any(row => row.program_id == program) != true
            || !visit.IsOnToday(master.m_program!.First(row => row.program_id == program)))
            return null;
        return visit.HasCome(lessonRow.op_date) && !visit.IsPast(lessonRow.ed_date) ? lessonRow : null;
    }

    /// <summary>
    /// Finds the lesson in progress if it is the one the client names; else null. It doesn't look
    /// at the dates or at the day's programs as FindOpenLesson does, so a lesson once begun can be
    /// played to its end after its time is over.
    /// </summary>
    static (MProgramLessonObject, LessonNote, UCardObject[])? FindCurrentLesson(Visit visit, int program, int lesson)
    {
        if (visit.User.u_continue?.continue_main is not { use_deck_no: { } deck } currentLesson
            || (currentLesson.program_id, currentLesson.lesson_id) != (program, lesson))
            return null;
        if (visit.Player.Notes.lesson is not { } lessonState || visit.GetLessonUnit(deck) is not { } unit) return null;
        // The row was found in this table when the lesson started, so First expects it to be
        // there.
        return (visit.World.Master.m_program_lesson!.First(row => (row.program_id, row.lesson_id) == (program, lesson)),
            lessonState, unit);
    }

    /// <summary>
    /// Closeness belongs to the bloom group, not to the single card, so cards of one group share a
    /// value. A card whose group has no row makes First throw.
    /// </summary>
    static int GetCloseness(Visit visit, UCardObject card) =>
        visit.User.u_card_intimacy!
            .First(row => row.bloom_group_id == visit.World.Card(card.card_id)!.bloom_group_id).intimacy;

    /// <summary>
    /// The comparison reads as (type is Card) == areCards. With one card and two items found, true
    /// gives 1 and false gives 2. Before the first find the list may be null, which counts as 0.
    /// </summary>
    static int CountFoundRewards(LessonNote lessonState, bool areCards) =>
        lessonState.finds?.Count(foundReward => foundReward.type == (int)ItemType.Card == areCards) ?? 0;

    /// <summary>
    /// The episode must exist in the master data, or First throws. Callers therefore ask only when
    /// there is an episode, never with 0.
    /// </summary>
    static int EpisodeNameOf(Visit visit, MProgramLessonObject lesson, int episode) =>
        visit.World.Master.m_story_program_lesson_episode!.First(row => (row.program_id, row.lesson_id,
            row.lesson_episode_id) == (lesson.program_id, lesson.lesson_id, episode)).lesson_episode_name_id;

    static int ToFlag(bool flag) => flag ? 1 : 0;
}
