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

    static readonly ScreenType[] s_pages =
    [
        ScreenType.Mypage_Top, ScreenType.Arbeit_Top, ScreenType.Scout_Top, ScreenType.Mypage_Mission_Daily,
        ScreenType.Mypage_Pressent_List, ScreenType.Menu_Exchange, ScreenType.Menu_Title, ScreenType.Menu_Item_Consume,
        ScreenType.Member_Leave, ScreenType.Story_Main_Top,
    ];

    readonly Random m_dice = new(WanderTests.ReadSetting("WANDER_SEED", 1));
    readonly List<string> m_actions = [];
    int[] m_programs = [];

    [Theory]
    [InlineData("middle")]
    [InlineData("stage")]
    public void Whoever_is_one_step_away_from_everything_gets_it(string profile)
    {
        using var game = TestGame.SignIn(profile);
        game.SecondsPerFrame = 0.1;
        // In ./check long the player comes back every day, otherwise every sixth.
        int daysAway = WanderTests.ReadSetting("WANDER_MINUTES", 0) > 0 ? 1 : 6;
        try
        {
            for (int day = 0; day < DayCount; day += daysAway)
            {
                game.Restart();
                var clock = game.Server.Clock;
                if (day > 0) clock.Now = clock.Now.Date.AddDays(daysAway).AddHours(m_dice.Next(6, 19));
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
        foreach (var thing in visit.User.u_item!) thing.num = 9;
        if (m_dice.Next(4) == 0 && visit.Status.player_rank < visit.World.Master.m_player_rank!.Length)
            visit.Status.player_exp = visit.World.Rank(visit.Status.player_rank + 1).exp - 1;
        TheaterTests.GiveRoles(visit);
        m_programs = [.. master.m_program!.Where(visit.IsOnToday).Select(static program => program.program_id)];
        foreach (var program in visit.User.u_program!) visit.OpenShow(program.program_id);
        foreach (var lesson in master.m_program_lesson!.Where(lesson => m_programs.Contains(lesson.program_id)))
            visit.StartLessonRow(lesson.program_id, lesson.lesson_id).lesson_clear_flag = 1;
        foreach (var one in master.m_event!.Where(visit.IsRunning))
        {
            long[] thresholds = [.. master.m_event_point_reward!.Where(mark => mark.event_id == one.event_id)
                .Select(static mark => (long)mark.min_event_point)];
            if (thresholds.Length == 0) continue;
            Rows.GetOrAdd(ref visit.User.u_event, row => row.event_id == one.event_id,
                () => new() { event_id = one.event_id }).event_point = thresholds[m_dice.Next(thresholds.Length)] - 1;
        }
    }

    void OpenRandomScreen()
    {
        int program = m_programs[m_dice.Next(m_programs.Length)], show = SysUser.Get_currentOpen_id(program);
        (ScreenType Screen, (string, object?)[] Arguments) destination = m_dice.Next(10) switch
        {
            < 5 => (ScreenType.Acting_Lesson_Top, [("program_id", program), ("lesson_id", 1)]),
            < 8 when show > 0 => (ScreenType.Acting_Digest_Top, [("program_id", program), (GetShowKey(), show)]),
            _ => (s_pages[m_dice.Next(s_pages.Length)], []),
        };
        m_actions.Add($"{destination.Screen} {program}");
        AppSceneManager.Next(destination.Screen, destination.Arguments);

        string GetShowKey() =>
            SysMaster.GetProgramObject(program)!.program_type == (int)Sys.ProgramType.Etude
                ? "etude_id"
                : "performance_id";
    }

    /// <summary>
    /// Plays on for a while: mostly with Enter, which leads on everywhere, and now and then with a tap on a random
    /// object.
    /// </summary>
    void TapAtRandom(TestGame game)
    {
        // Enter starts the whole lesson, so a quick run needs a tap on its button.
        bool isQuickRun = m_dice.Next(2) == 0;
        double end = game.Now + PlaySeconds, interruptTime = game.Now + m_dice.Next(8, 70),
            networkReturnTime = double.MaxValue;
        var device = (SilentDevice)Scene.Current.Device;
        while ((game.Now < end || !device.HasNetwork) && !game.HasQuit)
        {
            if (game.Now > interruptTime)
            {
                interruptTime = double.MaxValue;
                Interrupt();
            }
            if (game.Now > networkReturnTime) device.HasNetwork = true;
            if (isQuickRun && game.TryTap("Quick Run")) m_actions.Add("Quick Run");
            else if (m_dice.Next(3) > 0) game.PressKey(Key.Enter, waitsForInput: false);
            else if (game.TapFirst(_ => m_dice.Next(100)) is { } tapped)
                m_actions.Add($"{tapped.Parent?.Name}/{tapped.Name}");
            for (double until = game.Now + TapPause; game.Now < until && !game.HasQuit;) game.Frame();
        }

        // Events end at 20:00, and days at 05:00.
        void Interrupt()
        {
            var clock = game.Server.Clock;
            switch (m_dice.Next(8))
            {
                case 0: clock.Now = clock.Now.Date.AddHours(20).AddSeconds(-2); break;
                case 1: clock.Now = clock.Now.Date.AddHours(29).AddSeconds(-2); break;
                case 2: game.Server.LosesNextAnswer = true; break;
                case 3: (device.HasNetwork, networkReturnTime) = (false, game.Now + 12); break;
                default: return;
            }
            m_actions.Add($"{clock.Now:HH:mm}, {(device.HasNetwork ? "line" : "no line")}");
        }
    }
}
