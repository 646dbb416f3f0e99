namespace Quorel.Server.Visits;

public sealed partial class Visit
{
    public sealed record LessonResult(ItemEventInfoRootObject? Finds, ItemEventInfoRootObject? First,
        ItemEventInfoRootObject? Missions, ItemEventInfoRootObject? AllMissions, bool Backstage, bool MainStory,
        ItemEventInfoRootObject? EventRewards, int? BoostPoints);

    public LessonResult FinishLesson(MProgramLessonObject lesson, LessonNote note, UCardObject[] unit)
    {
        int stories = User.u_story_backstage_episode?.Length ?? 0;
        foreach (var card in unit)
        {
            var master = World.Card(card.card_id)!;
            (card.card_level, card.card_exp) = CardGrowth.AddExp(World.Low.card!, master, card.card_level,
                card.card_exp, lesson.need_lp);
            RecordHighest(Deed.CardLevel, card.card_level);
            AddCloseness(master, LessonRules.EndCloseness);
        }

        var row = StartLessonRow(lesson.program_id, lesson.lesson_id);
        bool first = row.lesson_clear_flag == 0;
        (row.lesson_clear_flag, row.clear_count) = (1, row.clear_count + 1);
        var (missions, all) = FinishMissions(lesson, note, unit, row);

        Status.play_lesson_count++;
        CountDeed(Deed.Lessons, program: lesson.program_id);
        FinishProgram(lesson.program_id);
        // The shows of events open during a lesson, not at its end.
        if (World.Master.m_program!.First(program => program.program_id == lesson.program_id).program_type
            <= (int)Sys.ProgramType.Week)
            OpenShow(lesson.program_id);
        TrainInLesson(lesson, note);
        var own = GainFromLesson(lesson);
        var (talk, boost) = GainSmallTalkPoints(unit);
        var rewards = (own?.item_event_info ?? []).Concat(talk?.item_event_info ?? []).ToArray();
        var finds = GiveFinds(note);
        return new(finds, first ? Give(World.Reward(Occasion.LessonFirst), PresentText("lesson_first")) : null,
            missions, all, (User.u_story_backstage_episode?.Length ?? 0) > stories, GainStoryExp(),
            rewards.Length == 0 ? null : new() { item_event_info = rewards }, boost);
    }

    public void LeaveLesson()
    {
        User.u_continue = new() { continue_main = new() };
        Player.Notes.lesson = null;
    }

    /// <summary>Ends a lesson that was left open when its event is over: nothing leads to it any more.</summary>
    void LeaveEndedLesson()
    {
        if (User.u_continue?.continue_main?.program_id is { } program
            && !World.TablesAt(Now).m_program!.Any(row => (row.program_id, row.show_flag) == (program, 1)))
        {
            if (Player.Notes.lesson is { } note) GiveFinds(note, asPresent: true);
            LeaveLesson();
        }
    }

    ItemEventInfoRootObject? GiveFinds(LessonNote note, bool asPresent = false) =>
        note.finds is { Length: > 0 } found ? Give(MergeRewards(found), PresentText("lesson"), asPresent) : null;

    /// <summary>Gives the event points that a lesson of an event brings, and at a vote the cheers.</summary>
    ItemEventInfoRootObject? GainFromLesson(MProgramLessonObject lesson)
    {
        if (StageOf(lesson.program_id, 0, 0, includesJustEnded: true) is not { Event: { } one } stage) return null;
        int points = (int)World.Rule("event_lesson");
        if (stage.IsVote) AddCheers(one, points);
        return GainEventPoints(one, points, SpotOf(lesson) ?? 0);
    }

    (ItemEventInfoRootObject?, ItemEventInfoRootObject?) FinishMissions(MProgramLessonObject lesson, LessonNote note,
        UCardObject[] unit, UProgramLessonObject row)
    {
        var people = unit.Select(card => World.Chara(World.Card(card.card_id)!)).ToList();
        int done = 0;
        foreach (var mission in World.Master.m_program_lesson_mission!
            .Where(mission => (mission.program_id, mission.lesson_id) == (lesson.program_id, lesson.lesson_id)))
        {
            ref int flag = ref mission.mission_id == 1
                ? ref row.mission1_clear_flag
                : ref mission.mission_id == 2 ? ref row.mission2_clear_flag : ref row.mission3_clear_flag;
            if (flag == 1 || !LessonRules.IsDone(mission, people, note.full_steam == 1, row.clear_count)) continue;
            flag = 1;
            done++;
        }
        if (done == 0) return (null, null);
        bool all = row is { mission1_clear_flag: 1, mission2_clear_flag: 1, mission3_clear_flag: 1 };
        if (row.mission3_clear_flag == 1)
            OpenLessonStory(lesson.program_id, lesson.lesson_id, LessonRules.ThirdMissionEpisode);
        return (Give(Pearls(done * LessonRules.MissionPearls), PresentText("lesson_mission")), all
            ? Give(Pearls(LessonRules.AllMissionsPearls), PresentText("lesson_missions_all")) : null);

        static ItemEventInfoRootObject Pearls(int count) =>
            new() { item_event_info = [new() { type = (int)Sys.ItemType.FreeDiamond, num = count }] };
    }

    /// <summary>Marks a play as finished when each of its lessons is.</summary>
    void FinishProgram(int program)
    {
        if (User.u_program?.FirstOrDefault(row => row.program_id == program) is not { } own) return;
        if (World.Master.m_program_lesson!.Where(lesson => lesson.program_id == program
            && lesson.lesson_id < Sys.Tutorial_lesson_id).All(lesson => User.u_program_lesson!
                .Any(row => (row.program_id, row.lesson_id, row.lesson_clear_flag) == (program, lesson.lesson_id, 1))))
            own.clear_flag = 1;
    }

    /// <summary>
    /// Gives points for Small Talk, while that event is on: for each lesson, more with the cards that the event
    /// favours, and for each page that is read.
    /// </summary>
    public (ItemEventInfoRootObject? Rewards, int? Boost) GainSmallTalkPoints(IEnumerable<UCardObject> unit,
        int times = 1)
    {
        if (SmallTalkEvent is not { } talk) return (null, null);
        int boost = unit.Sum(card => FindTalkBoost(card.card_id)?.bonus_event_point ?? 0);
        return (GainEventPoints(talk, (int)World.Rule("small_talk") * times + boost), boost > 0 ? boost : null);
    }

    MEventObject? SmallTalkEvent =>
        World.Master.m_event!.FirstOrDefault(one => one.event_type == (int)Sys.EventType.Petit && IsRunning(one));

    /// <summary>The bonus of Small Talk for a card; null while that event isn't on, or for other cards.</summary>
    MEventBoostCardObject? FindTalkBoost(int card) =>
        SmallTalkEvent is not { } talk
            ? null
            : World.Master.m_event_boost_card!.FirstOrDefault(row => (row.event_boost_id, row.card_id)
                == (talk.event_boost_id, card));

    /// <summary>Adds experience for the later chapters, from a high rank on. True when an episode has opened.</summary>
    public bool GainStoryExp(int times = 1)
    {
        if (Status.player_rank < Sys.MaxRankFor1stStory) return false;
        Status.story_exp += (int)World.Rule("story_exp") * times;
        return OpenLaterStory();
    }
}
