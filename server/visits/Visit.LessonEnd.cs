/*
 * Closes a lesson and pays out what it earned. FinishLesson trains the unit's cards, marks the
 * player's row for the lesson, and then settles missions, the play, event points, finds and the
 * later story, gathering the results in one LessonResult. It works on the player's saved rows and
 * on the LessonNote that the turns have filled, and it leaves that note in place; LeaveLesson
 * clears it. LeaveEndedLesson is the other way out, for a play that is no longer shown: it hands
 * over the finds but skips the rest of the settlement.
 */
namespace Quorel.Server.Visits;

public sealed partial class Visit
{
    /// <summary>
    /// EventRewards is null when neither the lesson's own event nor Small Talk brought an item, and
    /// BoostPoints is null instead of 0.
    /// </summary>
    public sealed record LessonResult(ItemEventInfoRootObject? FoundRewards, ItemEventInfoRootObject? FirstTimeReward,
        ItemEventInfoRootObject? MissionRewards, ItemEventInfoRootObject? AllMissionsReward, bool OpensBackstage,
        bool OpensMainStory,
        ItemEventInfoRootObject? EventRewards, int? BoostPoints);

    public LessonResult FinishLesson(MProgramLessonObject lesson, LessonNote lessonState, UCardObject[] unit)
    {
        // Counted before anything is gained, because the steps below may add backstage episodes;
        // the comparison near the end only sees that the number has grown.
        int oldBackstageCount = User.u_story_backstage_episode?.Length ?? 0;
        foreach (var card in unit)
        {
            var worldCard = World.Card(card.card_id)!;
            // Each card gains as many points as the lesson's need_lp, whatever its level or the
            // number of turns played.
            int addedExp = lesson.need_lp;
            (card.card_level, card.card_exp) =
                CardGrowth.AddExp(World.GameRules.card!, worldCard, card.card_level, card.card_exp, addedExp);
            RecordHighest(Deed.CardLevel, card.card_level);
            AddCloseness(worldCard, LessonRules.EndCloseness);
        }

        var lessonRow = GetOrAddLessonRow(lesson.program_id, lesson.lesson_id);
        // Has to be read before the flag is set on the next line, or the first-time reward would
        // never be given.
        bool isFirstTime = lessonRow.lesson_clear_flag == 0;
        lessonRow.lesson_clear_flag = 1;
        // Raised before FinishMissions, so a mission that depends on the number of clears already
        // counts this lesson.
        lessonRow.clear_count = lessonRow.clear_count + 1;
        var (missionReward, allMissionsReward) = FinishMissions(lesson, lessonState, unit, lessonRow);

        Status.play_lesson_count++;
        CountDeed(Deed.Lessons, program: lesson.program_id);
        // Needs lesson_clear_flag from above: otherwise the lesson that completes the play would
        // still count as unfinished.
        FinishProgram(lesson.program_id);
        // The shows of events open during a lesson, not at its end.
        var play = World.Master.m_program!.First(program => program.program_id == lesson.program_id);
        bool isPlayOfEvent = play.program_type > (int)Sys.ProgramType.Week;
        if (!isPlayOfEvent) OpenShow(lesson.program_id);
        TrainCampCardInLesson(lesson, lessonState);
        var eventPointRewards = GainFromLesson(lesson);
        var (smallTalkRewards, boostPoints) = GainSmallTalkPoints(unit);
        // Either source may be null and then adds nothing, so the list is empty when no event
        // paid.
        ItemEventInfoObject[] eventItems =
            [.. eventPointRewards?.item_event_info ?? [], .. smallTalkRewards?.item_event_info ?? []];
        var foundRewards = GiveFoundRewards(lessonState);
        var firstTimeReward = isFirstTime
            ? Give(World.Reward(Occasion.LessonFirst), PresentText("lesson_first"))
            : null;
        bool opensBackstage = (User.u_story_backstage_episode?.Length ?? 0) > oldBackstageCount;
        bool opensMainStory = GainStoryExp();
        var eventRewards = eventItems.Length == 0 ? null : new ItemEventInfoRootObject { item_event_info = eventItems };
        return new(foundRewards, firstTimeReward, missionReward, allMissionsReward,
            opensBackstage, opensMainStory, eventRewards, boostPoints);
    }

    public void LeaveLesson()
    {
        User.u_continue = new() { continue_main = new() };
        Player.Notes.lesson = null;
    }

    /// <summary>Ends a lesson that was left open when its event is over: no page leads back to the lesson.</summary>
    void LeaveEndedLesson()
    {
        // Looks in the tables for the present moment: a play that is missing there, or whose
        // show_flag isn't 1, counts as over.
        if (User.u_continue?.continue_main?.program_id is { } program
            && !World.TablesAt(Now).m_program!.Any(row => (row.program_id, row.show_flag) == (program, 1)))
        {
            // Must come before LeaveLesson, which drops the note and the finds with it.
            if (Player.Notes.lesson is { } lessonState) GiveFoundRewards(lessonState, asPresent: true);
            LeaveLesson();
        }
    }

    ItemEventInfoRootObject? GiveFoundRewards(LessonNote lessonState, bool asPresent = false) =>
        lessonState.finds is { Length: > 0 } foundRewards
            ? Give(MergeRewards(foundRewards), PresentText("lesson"), asPresent)
            : null;

    /// <summary>Gives the event points that a lesson of an event brings, and at a vote the cheers.</summary>
    ItemEventInfoRootObject? GainFromLesson(MProgramLessonObject lesson)
    {
        var showContext = GetShowContext(lesson.program_id, attribute: 0, NoSeason, includesJustEnded: true);
        if (showContext.Event is not { } eventRow) return null;
        int points = (int)World.Rule("event_lesson");
        if (showContext.IsVote) AddCheers(eventRow, points);
        // The vote's cheers and the event points get the same number; a lesson without a spot
        // passes 0.
        return GainEventPoints(eventRow, points, SpotOf(lesson) ?? 0);
    }

    (ItemEventInfoRootObject? MissionRewards, ItemEventInfoRootObject? AllMissionsReward) FinishMissions(
        MProgramLessonObject lesson, LessonNote lessonState, UCardObject[] unit, UProgramLessonObject lessonRow)
    {
        var characters = unit.Select(card => World.Chara(World.Card(card.card_id)!)).ToList();
        int doneCount = 0;
        foreach (var mission in World.Master.m_program_lesson_mission!
            .Where(mission => (mission.program_id, mission.lesson_id) == (lesson.program_id, lesson.lesson_id)))
        {
            // A reference into lessonRow, so setting doneFlag below changes the player's row
            // itself.
            ref int doneFlag = ref ClearFlagOf(mission.mission_id);
            bool hadFullSteam = lessonState.full_steam == 1;
            // Missions done in an earlier lesson are skipped, so each is paid once.
            if (doneFlag == 1 || !LessonRules.IsMissionDone(mission,
                characters,
                hadFullSteam, lessonRow.clear_count)) continue;
            doneFlag = 1;
            doneCount++;
        }
        if (doneCount == 0) return (null, null);
        // Reached only when a mission was newly done, so the extra reward comes once. With flags
        // 1, 1, 0 and the third mission done now, doneCount is 1 and both rewards are given; in
        // the next lesson doneCount is 0 and the method has already returned.
        bool areAllDone = lessonRow is { mission1_clear_flag: 1, mission2_clear_flag: 1, mission3_clear_flag: 1 };
        if (lessonRow.mission3_clear_flag == 1)
            TryOpenLessonStory(lesson.program_id, lesson.lesson_id, LessonRules.ThirdMissionEpisode);
        var missionReward = Give(Pearls(doneCount * LessonRules.MissionPearls), PresentText("lesson_mission"));
        var allMissionsReward = areAllDone
            ? Give(Pearls(LessonRules.AllMissionsPearls), PresentText("lesson_missions_all"))
            : null;
        return (missionReward, allMissionsReward);

        static ItemEventInfoRootObject Pearls(int count) =>
            new() { item_event_info = [new() { type = (int)Sys.ItemType.FreeDiamond, num = count }] };
        // Returns the field by reference, not its value; an id other than 1 or 2 ends at the third
        // flag.
        ref int ClearFlagOf(int missionId)
        {
            if (missionId == 1) return ref lessonRow.mission1_clear_flag;
            if (missionId == 2) return ref lessonRow.mission2_clear_flag;
            return ref lessonRow.mission3_clear_flag;
        }
    }

    /// <summary>Marks a play as finished when each of its lessons is.</summary>
    void FinishProgram(int program)
    {
        // Without a row for the play there is nothing to mark, and none is added.
        if (User.u_program?.FirstOrDefault(row => row.program_id == program) is not { } ownProgram) return;
        // The tutorial's lesson has the highest id, and needn't be finished.
        var neededLessons = World.Master.m_program_lesson!
            .Where(lesson => lesson.program_id == program && lesson.lesson_id < Sys.Tutorial_lesson_id);
        bool IsFinished(MProgramLessonObject lesson) => User.u_program_lesson!.Any(row =>
            (row.program_id, row.lesson_id, row.lesson_clear_flag) == (program, lesson.lesson_id, 1));
        // Also true when the play has no needed lessons, since All holds for an empty list.
        if (neededLessons.All(IsFinished)) ownProgram.clear_flag = 1;
    }

    /// <summary>
    /// Gives points for Small Talk, while that event is on: for each lesson, more with the cards that the event
    /// favours, and for each page that is read.
    /// </summary>
    public (ItemEventInfoRootObject? Rewards, int? Boost) GainSmallTalkPoints(
        IEnumerable<UCardObject> unit, int times = 1)
    {
        if (SmallTalkEvent is not { } smallTalk) return (null, null);
        // Summed over the unit's cards, with 0 for a card that has no bonus. The next line
        // multiplies only the base points by times: with times 3 and a boost of 20, the gain is
        // three times the base plus 20.
        int boostPoints = unit.Sum(card => FindSmallTalkBonus(card.card_id)?.bonus_event_point ?? 0);
        var rewards = GainEventPoints(smallTalk, (int)World.Rule("small_talk") * times + boostPoints);
        return (rewards, NullIfZero(boostPoints));
    }

    /// <summary>
    /// Looked up anew on each use, so it follows the clock; when several such events run, the first
    /// row counts.
    /// </summary>
    MEventObject? SmallTalkEvent =>
        World.Master.m_event!.FirstOrDefault(row => row.event_type == (int)Sys.EventType.Petit && IsRunning(row));

    /// <summary>The bonus of Small Talk for a card; null while that event isn't on, or for other cards.</summary>
    MEventBoostCardObject? FindSmallTalkBonus(int card) =>
        SmallTalkEvent is not { } smallTalk
            ? null
            : World.Master.m_event_boost_card!.FirstOrDefault(row => (row.event_boost_id, row.card_id)
                == (smallTalk.event_boost_id, card));

    /// <summary>Adds experience for the later chapters, from a high rank on. True when an episode has opened.</summary>
    public bool GainStoryExp(int times = 1)
    {
        // Below this rank nothing is added, so lessons played earlier don't count towards the
        // later chapters.
        if (Status.player_rank < Sys.MaxRankFor1stStory) return false;
        Status.story_exp += (int)World.Rule("story_exp") * times;
        return TryOpenLaterStory();
    }
}
