using Quorel.Core;
using Quorel.Data;
using Quorel.Engine.Devices;
using Quorel.Engine.Scenes;
using Quorel.Net.Requests;
using Quorel.Rules;
using Quorel.Server.Players;
using Quorel.Server.Visits;
using Quorel.Tests.Features;
using ScreenType = Quorel.Core.AppScreen.ScreenType;

namespace Quorel.Tests.Client;

/// <summary>
/// Plays as a player who is one step away from the next reward, rank and story, begins something and goes on. So
/// rewards of every kind come on every screen where they can.
/// </summary>
[Collection("scene")]
public sealed class NearRewardTests
{
    const int DayCount = 60;
    const double PlaySeconds = 90, TapPause = 0.8;

    /// <summary>The hours at which events and the game's days end. A day ends at five in the morning.</summary>
    const int EventEndHour = 20, DayEndHour = 29;

    static readonly ScreenType[] s_pages =
    [
        ScreenType.Mypage_Top, ScreenType.Arbeit_Top, ScreenType.Scout_Top, ScreenType.Mypage_Mission_Daily,
        ScreenType.Mypage_Pressent_List, ScreenType.Menu_Exchange, ScreenType.Menu_Title, ScreenType.Menu_Item_Consume,
        ScreenType.Member_Leave, ScreenType.Story_Main_Top,
    ];

    readonly Random m_random = new(WanderTests.ReadSetting("WANDER_SEED", defaultValue: 1));
    readonly List<string> m_actions = [];
    int[] m_programIds = [];

    [Theory]
    [InlineData("middle")]
    [InlineData("stage")]
    public void Whoever_is_one_step_away_from_everything_gets_it(string profile)
    {
        using var game = TestGame.SignIn(profile);
        game.SecondsPerFrame = 0.1;
        // In ./check long the player comes back every day, otherwise every sixth.
        int daysAway = WanderTests.ReadSetting("WANDER_MINUTES", defaultValue: 0) > 0 ? 1 : 6;
        try
        {
            for (int day = 0; day < DayCount; day += daysAway)
            {
                game.Restart();
                var clock = game.Server.Clock;
                if (day > 0) clock.Now = clock.Now.Date.AddDays(daysAway).AddHours(m_random.Next(6, 19));
                game.SignInAgain();
                game.Server.ChangePlayer(BringNearRewards);
                game.SignInAgain();
                game.Call(SysRequestMypage.Mypage);
                m_actions.Add($"day {day}");
                OpenRandomScreen();
                TapAtRandom(game);
            }
        }
        catch (Exception fault)
        {
            throw new InvalidOperationException($"After {string.Join("; ", m_actions.TakeLast(20))}", fault);
        }
    }

    void BringNearRewards(Visit visit)
    {
        var master = visit.World.Master;
        visit.Status.sp = Stamina.SpMax;
        foreach (var item in visit.User.u_item!) item.num = 9;
        if (m_random.Next(4) == 0 && visit.Status.player_rank < visit.World.Master.m_player_rank!.Length)
            visit.Status.player_exp = visit.World.Rank(visit.Status.player_rank + 1).exp - 1;
        TheaterTests.GiveRoles(visit);
        m_programIds = [.. master.m_program!.Where(visit.IsOnToday).Select(static program => program.program_id)];
        foreach (var program in visit.User.u_program!) visit.OpenShow(program.program_id);
        foreach (var lesson in master.m_program_lesson!.Where(lesson => m_programIds.Contains(lesson.program_id)))
            visit.GetOrAddLessonRow(lesson.program_id, lesson.lesson_id).lesson_clear_flag = 1;
        foreach (var eventRow in master.m_event!.Where(visit.IsRunning))
        {
            long[] rewardPoints = [.. master.m_event_point_reward!.Where(reward => reward.event_id == eventRow.event_id)
                .Select(static reward => (long)reward.min_event_point)];
            if (rewardPoints.Length == 0) continue;
            var playersEventRow = Rows.GetOrAdd(ref visit.User.u_event, row => row.event_id == eventRow.event_id,
                () => new() { event_id = eventRow.event_id });
            playersEventRow.event_point = rewardPoints[m_random.Next(rewardPoints.Length)] - 1;
        }
    }

    void OpenRandomScreen()
    {
        int programId = m_programIds[m_random.Next(m_programIds.Length)];
        int showId = SysUser.Get_currentOpen_id(programId);
        // Half of the visits are to a lesson, and most of the others to a show if one is open.
        (ScreenType Screen, (string, object?)[] Arguments) destination = m_random.Next(10) switch
        {
            < 5 => (ScreenType.Acting_Lesson_Top, [("program_id", programId), ("lesson_id", 1)]),
            < 8 when showId > 0 => (ScreenType.Acting_Digest_Top, [("program_id", programId), (GetShowKey(), showId)]),
            _ => (s_pages[m_random.Next(s_pages.Length)], []),
        };
        m_actions.Add($"{destination.Screen} {programId}");
        AppSceneManager.Next(destination.Screen, destination.Arguments);

        string GetShowKey()
        {
            bool isDuel = SysMaster.GetProgramObject(programId)!.program_type == (int)Sys.ProgramType.Etude;
            return isDuel ? "etude_id" : "performance_id";
        }
    }

    /// <summary>
    /// Plays on for a while: mostly with Enter, which leads on everywhere, and now and then with a tap on a random
    /// object.
    /// </summary>
    void TapAtRandom(TestGame game)
    {
        // Enter starts the whole lesson, so a quick run needs a tap on its button.
        bool isQuickRun = m_random.Next(2) == 0;
        double playEndTime = game.Now + PlaySeconds;
        double troubleTime = game.Now + m_random.Next(8, 70);
        double networkReturnTime = double.MaxValue;
        var device = (SilentDevice)Scene.Current.Device;
        while ((game.Now < playEndTime || !device.HasNetwork) && !game.HasQuit)
        {
            if (game.Now > troubleTime)
            {
                troubleTime = double.MaxValue;
                CauseTrouble();
            }
            if (game.Now > networkReturnTime) device.HasNetwork = true;
            if (isQuickRun && game.TryTap("Quick Run")) m_actions.Add("Quick Run");
            else if (m_random.Next(3) > 0) game.PressKey(Key.Enter, waitsForInput: false);
            else if (game.TapFirst(_ => m_random.Next(100)) is { } tappedObject)
                m_actions.Add($"{tappedObject.Parent?.Name}/{tappedObject.Name}");
            for (double pauseEnd = game.Now + TapPause; game.Now < pauseEnd && !game.HasQuit;) game.RunFrame();
        }

        void CauseTrouble()
        {
            var clock = game.Server.Clock;
            Action[] troubles =
            [
                () => SkipToJustBefore(EventEndHour),
                () => SkipToJustBefore(DayEndHour),
                () => game.Server.LosesNextAnswer = true,
                () =>
                {
                    device.HasNetwork = false;
                    networkReturnTime = game.Now + 12;
                },
            ];
            // Half of the time nothing happens.
            int choice = m_random.Next(2 * troubles.Length);
            if (choice >= troubles.Length) return;
            troubles[choice]();
            m_actions.Add($"{clock.Now:HH:mm}, {(device.HasNetwork ? "line" : "no line")}");

            void SkipToJustBefore(int hour) => clock.Now = clock.Now.Date.AddHours(hour).AddSeconds(-2);
        }
    }
}
