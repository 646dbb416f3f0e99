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
    const int Entering = 15, FirstEntering = 45, Waiting = 1800, MinutesOfFirstVisit = 15, MinutesForAll = 60,
        EveningsForAll = 14;

    public Diary Live(int days)
    {
        PlayFirstEvening();
        for (int day = 0; day < days; day++)
        {
            var date = WorldData.Start.AddDays(day);
            m_bought = 0;
            if (day == 0) Come(m_now, MinutesOfFirstVisit);
            else foreach (double hour in habit.Hours) Come(date.AddHours(hour), habit.Minutes);
            m_diary.Close(Status.player_rank,
                (long)Visit.Attributes.Average(genre => Cast(new(1, genre, 1, null)).Worth.Show), StoriesRead,
                Status.coin);
            foreach (var over in Master.m_event!.Where(one => ServerDate.Read(one.event_ed_date!).Date == date))
                NotePlace(over);
        }
        return m_diary;
    }

    /// <summary>Lets the player do everything, whatever he left out before, for a fortnight at most.</summary>
    /// <returns>Those of the given calls that the player still hasn't sent.</returns>
    public List<string> Miss(IEnumerable<string> calls)
    {
        habit = habit with { Without = null };
        m_done.Clear();
        for (int evening = 0; evening < EveningsForAll && !m_done.IsSupersetOf(calls); evening++)
            Come(m_now.Date.AddDays(1).AddHours(habit.Hours[0]), MinutesForAll);
        return [.. calls.Except(m_done)];
    }

    /// <summary>Plays the first evening in the order in which the tutorial leads through it.</summary>
    void PlayFirstEvening()
    {
        Ask(Calls.PlayerRegister, new() { player_name = "Robin", heroine_name = "Ada" });
        // Cards that are drawn twice are needed for blooming, so the game must not lock new cards by itself.
        Ask(Calls.OptionUpdate, new() { auto_card_lock_bit = 0 });
        for (int episode = 1; episode <= 4; episode++) ReadChapter(1, episode);
        Ask(Calls.ScoutPlay,
            new()
            {
                scout_id = ScoutRules.TutorialPremiumId, consume_type = (int)Sys.ScoutConsumeType.DiamondContinuous
            }, SecondsOfDraw);
        Ask(Calls.TutorialProgress, new() { main_tutorial_id = 8 });
        for (int episode = 5; episode <= 7; episode++) ReadChapter(1, episode);
        Ask(Calls.TutorialProgress, new() { main_tutorial_id = TutorialStep.Lesson });
        PlayLesson(Master.m_program_lesson!.First(static lesson => lesson.lesson_id == Sys.Tutorial_lesson_id));
        Ask(Calls.TutorialProgress, new() { main_tutorial_id = 16 });
        WorkShift();
        Ask(Calls.TutorialProgress, new() { main_tutorial_id = TutorialStep.End });
    }

    void Come(DateTime from, int minutes)
    {
        if (from > m_now) m_now = from;
        m_until = m_now.AddMinutes(minutes);
        Enter();
        SeeCalendar();
        LookAfterAll();
        while (Left > 0)
        {
            if (!Look().IsSameDay) Enter();
            if (DoSomething()) continue;
            if (!habit.Stays) break;
            m_now = m_now.AddSeconds(Waiting);
            LookAfterAll();
        }
        LookAfterAll();
    }

    void Enter()
    {
        bool isFirst = !Look().IsSameDay;
        Ask(Calls.InfoBasic);
        if (Ask(Calls.MypageMypage, isFirst ? FirstEntering : Entering)!.u_loginbonus_just?.login_count is { } gift)
            m_diary.See($"gift of day {gift}");
    }

    /// <summary>Does one thing: first what ends soon, then what is rare. Returns false when nothing is left.</summary>
    bool DoSomething() =>
        habit.Does(Part.Events) && GoOnWithEvents() || habit.Does(Part.Stories) && ReadStory()
            || habit.Does(Part.Plays) && PutOnPlay() || habit.Does(Part.Shows) && PlayShow()
            || habit.Does(Part.Shifts) && WorkShift() || habit.Does(Part.Lessons) && TakeLesson() || Eat();

    void LookAfterAll()
    {
        if (habit.Does(Part.Presents)) Fetch();
        if (habit.Does(Part.Friends)) SendFlowers();
        if (habit.Does(Part.Draws)) Draw();
        if (habit.Does(Part.Exchange)) Exchange();
        if (habit.Does(Part.Growth)) Train();
    }

    /// <summary>Notes today's events, campaigns and boats. They count as new again in a later round.</summary>
    void SeeCalendar()
    {
        foreach (var one in Running) See("event", one.event_id);
        foreach (var one in Master.m_campaign!.Where(row => House.IsOut("m_campaign", row.campaign_id, m_now)))
            See("campaign", one.campaign_id);
        foreach (var one in Master.m_scout!.Where(IsOpen))
            m_diary.See($"boat {one.scout_id} {(House.ComesAgain("m_scout", one.scout_id) ? House.Round : 0)}");

        void See(string kind, int id) => m_diary.See($"{kind} {id} {House.Round}");
    }

    void NotePlace(MEventObject over)
    {
        server.Clock.Now = ServerDate.Read(over.event_ed_date!);
        var ranking = Rivals.Ranking(new(server, m_store, m_player, new("keeper")), over);
        long points = User.u_event?.FirstOrDefault(row => row.event_id == over.event_id)?.event_point ?? 0;
        m_diary.Contests.Add(new(over, points, ranking.FindIndex(entry => entry.Id == User.player_id) + 1));
    }
}
