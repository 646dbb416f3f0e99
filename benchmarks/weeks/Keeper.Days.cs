/*
 * Leads a simulated player through his days and writes what he reached into the diary.
 * SimulateDays plays the first evening, then the sessions of each day, and closes the day once
 * they are over. A session enters the game, does the chores, and repeats DoSomething until its
 * time is up or nothing is left to do. The sessions share m_now, which carries the time from one
 * to the next. CatchUpOn plays no first evening of its own, so it counts on SimulateDays having
 * run.
 */
using Comm.Core.Api;
using Comm.Core.Api.GenericObjects.Master;
using Quorel.Core;
using Quorel.Rules;
using Quorel.Rules.World;
using Quorel.Server;
using Quorel.Server.Visits;

namespace Quorel.Benchmarks.Weeks;

sealed partial class Keeper
{
    const int SecondsOfEntering = 15, SecondsOfFirstEntering = 45, SecondsOfWaiting = 1800;
    const int MinutesOfFirstVisit = 15, MinutesOfCatchUp = 60;
    const int MaxCatchUpEvenings = 14;

    public Diary SimulateDays(int days)
    {
        PlayFirstEvening();
        for (int day = 0; day < days; day++)
        {
            var date = WorldData.CalendarStart.AddDays(day);
            m_boughtPearls = 0;
            // The first day's session goes on from where the first evening stopped, whatever the
            // habit says. Later days have one session for each visit hour, where 19.5 means half
            // past seven in the evening.
            if (day == 0) PlaySession(m_now, MinutesOfFirstVisit);
            else foreach (double hour in habit.VisitHours) PlaySession(date.AddHours(hour), habit.VisitMinutes);
            double showPoints = Visit.Attributes.Average(genre =>
                FindBestCast(new(Program: 1, genre, Team: 1, Event: null)).Estimate.ShowPoints);
            m_diary.EndDay(Status.player_rank, (long)showPoints, StoriesRead, Status.coin);
            // Events are noted after the sessions of the day on which they end, so that these
            // sessions still count. Only the end's time of day is cut off, so the match needs a
            // date that is itself at midnight.
            foreach (var endedEvent in Master.m_event!.Where(one => ServerDate.Read(one.event_ed_date!).Date == date))
                NoteRanking(endedEvent);
        }
        return m_diary;
    }

    /// <summary>Lets the player do everything, whatever he left out before, for a fortnight at most.</summary>
    /// <returns>Those of the given calls that the player still hasn't sent.</returns>
    public List<string> CatchUpOn(IEnumerable<string> calls)
    {
        // This changes the habit for good: without a list of skipped parts, Plays says yes to each
        // part.
        habit = habit with { SkippedParts = null };
        // Calls from earlier days don't count, so the set starts empty.
        m_sentCalls.Clear();
        // The evenings stop as soon as the set holds all the given calls, and with no calls none
        // is played. The sequence is read again for each check, so it must give the same calls
        // each time.
        for (int evening = 0; evening < MaxCatchUpEvenings && !m_sentCalls.IsSupersetOf(calls); evening++)
            PlaySession(m_now.Date.AddDays(1).AddHours(habit.VisitHours[0]), MinutesOfCatchUp);
        return [.. calls.Except(m_sentCalls)];
    }

    /// <summary>Plays the first evening in the order in which the tutorial leads through it.</summary>
    void PlayFirstEvening()
    {
        Request(Calls.PlayerRegister, new() { player_name = "Robin", heroine_name = "Ada" });
        // Cards that are drawn twice are needed for blooming, so the game must not lock new cards by itself.
        Request(Calls.OptionUpdate, new() { auto_card_lock_bit = 0 });
        // The draw splits the chapters: episodes 1 to 4 come before it, and 5 to 7 follow once its
        // tutorial step is reported.
        const int lastEpisodeBeforeDraw = 4, lastEpisodeBeforeLesson = 7;
        for (int episode = 1; episode <= lastEpisodeBeforeDraw; episode++) ReadChapter(act: 1, episode);
        Request(Calls.ScoutPlay,
            new()
            {
                scout_id = ScoutRules.TutorialPremiumId, consume_type = (int)Sys.ScoutConsumeType.DiamondContinuous
            }, SecondsOfDraw);
        const int stepAfterDraw = 8;
        Request(Calls.TutorialProgress, new() { main_tutorial_id = stepAfterDraw });
        for (int episode = lastEpisodeBeforeDraw + 1; episode <= lastEpisodeBeforeLesson; episode++)
            ReadChapter(act: 1, episode);
        Request(Calls.TutorialProgress, new() { main_tutorial_id = TutorialStep.Lesson });
        PlayLesson(Master.m_program_lesson!.First(static lesson => lesson.lesson_id == Sys.Tutorial_lesson_id));
        Request(Calls.TutorialProgress, new() { main_tutorial_id = TutorialStep.Pair });
        WorkShift();
        Request(Calls.TutorialProgress, new() { main_tutorial_id = TutorialStep.End });
    }

    /// <summary>
    /// The clock never goes back: if the last session ran past the given time, this one starts at
    /// m_now and still gets its full minutes. The chores at the end pick up what the session
    /// earned.
    /// </summary>
    void PlaySession(DateTime from, int minutes)
    {
        if (from > m_now) m_now = from;
        m_sessionEnd = m_now.AddMinutes(minutes);
        EnterGame();
        NoteCalendar();
        DoChores();
        while (SecondsLeft > 0)
        {
            // A long session can run into a new day, which the player has to enter like the first
            // one before he goes on.
            if (!CreateVisit().IsSameDay) EnterGame();
            // DoSomething stops at the first part that works, so each turn does one thing and the
            // next turn starts again with the events. When nothing works, a player with short
            // visits leaves, while one who stays all day waits half an hour and tries again.
            if (DoSomething()) continue;
            if (!habit.StaysAllDay) break;
            m_now = m_now.AddSeconds(SecondsOfWaiting);
            DoChores();
        }
        DoChores();
    }

    void EnterGame()
    {
        // This is asked before the requests, because entering the game may itself make the visit
        // one of the same day.
        int seconds = CreateVisit().IsSameDay ? SecondsOfEntering : SecondsOfFirstEntering;
        Request(Calls.InfoBasic);
        var gift = Request(Calls.MypageMypage, seconds)!.u_loginbonus_just;
        if (gift?.login_count is { } day) m_diary.NoteIfNew($"gift of day {day}");
    }

    /// <summary>
    /// Plays one part of the game: what ends soon comes first, then what is seldom possible. Returns false when the
    /// player can do nothing more.
    /// </summary>
    bool DoSomething() =>
        habit.Plays(GamePart.Events) && GoOnWithEvents() || habit.Plays(GamePart.Stories) && ReadStory()
            || habit.Plays(GamePart.Plays) && PutOnPlay() || habit.Plays(GamePart.Shows) && PlayShow()
            || habit.Plays(GamePart.Shifts) && WorkShift() || habit.Plays(GamePart.Lessons) && TakeLesson() || Eat();

    /// <summary>
    /// Rewards come first, since draws, exchanges and training can spend them. Training comes last,
    /// so that it also finds the cards just drawn.
    /// </summary>
    void DoChores()
    {
        if (habit.Plays(GamePart.Presents)) FetchRewards();
        if (habit.Plays(GamePart.Friends)) SendFlowers();
        if (habit.Plays(GamePart.Draws)) DrawCards();
        if (habit.Plays(GamePart.Exchange)) ExchangeGoods();
        if (habit.Plays(GamePart.Growth)) TrainCards();
    }

    /// <summary>Notes today's events, campaigns and boats. They count as new again in a later round.</summary>
    void NoteCalendar()
    {
        foreach (var eventRow in RunningEvents) NoteThisRound("event", eventRow.event_id);
        foreach (var campaign in Master.m_campaign!)
            if (World.IsAvailable("m_campaign", campaign.campaign_id, m_now))
                NoteThisRound("campaign", campaign.campaign_id);
        foreach (var boat in Master.m_scout!.Where(IsOpen))
        {
            // A boat that doesn't return always gets round 0, so it is new only once. One that
            // returns gets a new key in each round, such as "boat 12 1" and then "boat 12 2", and
            // counts again.
            int round = World.ReturnsEachCalendarRound("m_scout", boat.scout_id) ? World.CalendarRound : 0;
            m_diary.NoteIfNew($"boat {boat.scout_id} {round}");
        }

        void NoteThisRound(string kind, int id) => m_diary.NoteIfNew($"{kind} {id} {World.CalendarRound}");
    }

    /// <summary>
    /// The ranking is read with the server's clock at the event's end, not at the time the player
    /// has reached. A player who isn't in it has index -1 and so gets place 0, while the first
    /// entry gives place 1.
    /// </summary>
    void NoteRanking(MEventObject endedEvent)
    {
        server.Clock.Now = ServerDate.Read(endedEvent.event_ed_date!);
        var ranking = Rivals.Ranking(new(server, m_store, m_player, new("keeper")), endedEvent);
        long points = User.u_event?.FirstOrDefault(row => row.event_id == endedEvent.event_id)?.event_point ?? 0;
        m_diary.EndedEvents.Add(new(endedEvent, points, ranking.FindIndex(entry => entry.Id == User.player_id) + 1));
    }
}
