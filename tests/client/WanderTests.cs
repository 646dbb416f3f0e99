using System.Collections.Concurrent;
using System.Text.RegularExpressions;
using Quorel.Core;
using Quorel.Engine.Devices;
using Quorel.Engine.Scenes;
using Quorel.Net;
using Quorel.Net.Requests;
using Quorel.Rules;
using Quorel.Tests.Features;
using Quorel.Tests.Server;
using Quorel.Ui.Core;
using Quorel.Ui.Dialog;
using ScreenType = Quorel.Core.AppScreen.ScreenType;

namespace Quorel.Tests.Client;

/// <summary>Plays by tapping everything at random, first what was tapped least.</summary>
[Collection("scene"), TestCaseOrderer("Quorel.Tests.CaseSharing", "Quorel.Tests")]
public sealed partial class WanderTests
{
    /// <summary>The seconds from one tap to the next.</summary>
    const double TapPause = 0.7;

    /// <summary>After so many seconds without an answer to a tap, the player is stuck.</summary>
    const double MaxStuckSeconds = 600;

    // Seconds after which the test changes something: the day or the show, the network, or the screen.
    const double ChangeInterval = 200, NetworkInterval = 45, VisitSeconds = 30;

    /// <summary>Minutes of play, unless WANDER_MINUTES sets them: ./check long takes a quarter of an hour.</summary>
    const int MinutesOnStage = 4, MinutesOnABadLine = 6, MinutesWithRepeats = 5;

    /// <summary>How long the finger stays down in half of the taps.</summary>
    const double LongTapSeconds = 1.2;

    /// <summary>The seed of the random taps; WANDER_SEED sets another.</summary>
    static readonly int s_seed = ReadSetting("WANDER_SEED", defaultValue: 1);

    /// <summary>How each kind of show is reached, and the screen that it plays on.</summary>
    static readonly Dictionary<string, (ScreenType Screen, Action<TestGame> Begin)> s_shows = new()
    {
        ["show"] = (ScreenType.Acting_Digest_Game, static game =>
        {
            game.OpenCasting();
            StartWithGuest(game);
        }
        ),
        ["duel"] = (ScreenType.Acting_Etude_Game, static game =>
        {
            game.OpenCasting(EventIds.Duels);
            StartWithGuest(game);
        }
        ),
        ["outing"] = (ScreenType.Acting_Outing_Game, static game =>
        {
            // The first visit to the map leads the player to a lesson, so the map is opened twice.
            game.Open(ScreenType.Acting_OutingMap, ("event_id", EventIds.Outing), ("spot_id", 1));
            game.Open(ScreenType.Mypage_Top);
            game.Open(ScreenType.Acting_OutingMap, ("event_id", EventIds.Outing), ("spot_id", 1));
            game.Tap("Cast Outing");
            game.WaitForScreen(ScreenType.Acting_Digest_Top);
            StartWithGuest(game);
        }
        ),
        ["play"] = (ScreenType.Acting_Performance_Game, static game =>
        {
            game.Open(ScreenType.Acting_Performance_Top, ("program_id", 1), ("theater_id", 1));
            game.Tap("Start");
        }
        ),
    };

    [Theory]
    [InlineData("new", 12)]
    [InlineData("fresh", 5)]
    [InlineData("middle", 5)]
    [InlineData("full", 5)]
    [InlineData("stage", 5)]
    public void Random_taps_lead_through_many_screens_without_a_fault(string profile, int minutes)
    {
        using var game = TestGame.Start(profile);
        var tapCountsByScreen = Wander(game, profile, minutes,
            () => game.Server.Clock.Now = game.Server.Clock.Now.AddDays(3));
        Assert.True(tapCountsByScreen.Count > 12, $"Only {tapCountsByScreen.Count} screens were seen");
    }

    [Fact]
    public void No_player_is_stuck_when_the_network_comes_and_goes()
    {
        using var game = TestGame.Start("middle");
        var device = (SilentDevice)Scene.Current.Device;
        Wander(game, "line", MinutesOnABadLine, SwitchNetwork, period: NetworkInterval);

        void SwitchNetwork()
        {
            device.HasNetwork = !device.HasNetwork;
            // The first answer after the network has come back is lost.
            game.Server.LosesNextAnswer = device.HasNetwork;
        }
    }

    /// <summary>Screens on which the player can collect something.</summary>
    static readonly ScreenType[] s_rewardScreens =
    [
        ScreenType.Mypage_Mission_Daily, ScreenType.Menu_Title, ScreenType.Mypage_Pressent_List,
        ScreenType.Menu_Exchange, ScreenType.Mypage_Friend_List, ScreenType.Scout_Top, ScreenType.Member_Leave,
        ScreenType.Menu_Item_Consume, ScreenType.Story_Main_Top, ScreenType.Arbeit_Top,
    ];

    /// <summary>
    /// Another device repeats every call of the game. When the second call gives the player something, it must also
    /// cost something.
    /// </summary>
    [Theory]
    [InlineData("middle")]
    [InlineData("stage")]
    public void A_repeated_call_gives_nothing_for_free(string profile)
    {
        using var game = TestGame.SignIn(profile);
        using var otherDevice = new TestClient(game.Server.Address, ApiCommManager.Instance!.Uuid);
        var recordedCalls = new ConcurrentQueue<(string Path, byte[] Record)>();
        var gifts = new SortedSet<string>();
        int visitCount = 0;
        void RecordCall(string path, byte[] record) => recordedCalls.Enqueue((path, record));
        game.Server.OnCallReceived = RecordCall;
        VisitNextScreen();
        Wander(game, $"twice-{profile}", MinutesWithRepeats, VisitNextScreen, () =>
        {
            // While the game itself waits for an answer, its gains could be taken for those of a repeated call.
            if (AppConnecting.IsOn) return;
            game.Server.OnCallReceived = null;
            while (recordedCalls.TryDequeue(out var call))
            {
                var belongingsBefore = Belongings.Of(game.Server);
                Task.Run(() => otherDevice.Send(call.Path, call.Record)).GetAwaiter().GetResult();
                if (Belongings.Of(game.Server).FindGiftsSince(belongingsBefore) is { } gift)
                    gifts.Add($"{call.Path}: {gift}");
            }
            game.Server.OnCallReceived = RecordCall;
        }, VisitSeconds);
        Assert.Empty(gifts);

        void VisitNextScreen()
        {
            game.Restart();
            game.SignInAgain();
            game.Call(SysRequestMypage.Mypage);
            game.Open(s_rewardScreens[visitCount++ % s_rewardScreens.Length]);
        }
    }

    [Theory]
    [InlineData("show")]
    [InlineData("duel")]
    [InlineData("outing")]
    [InlineData("play")]
    public void No_player_is_stuck_whatever_is_tapped_during_a_show(string showKind)
    {
        using var game = TestGame.SignIn("stage");
        const int daysUntilOutings = 22;
        if (showKind == "outing") game.Server.Clock.Now = game.Server.Clock.Now.AddDays(daysUntilOutings);
        var (screen, beginShow) = s_shows[showKind];
        RestartOnStage();
        // The player closes the game in the middle of a show and starts the next one.
        Wander(game, showKind, MinutesOnStage, RestartOnStage);

        void RestartOnStage()
        {
            game.Restart();
            game.SignInAgain();
            game.Server.ChangePlayer(static visit =>
            {
                visit.Status.sp = Stamina.SpMax;
                foreach (var item in visit.User.u_item!) item.num = 9;
                foreach (var program in visit.User.u_program!) visit.OpenShow(program.program_id);
                TheaterTests.GiveRoles(visit);
            });
            game.Call(SysRequestInfo.Basic);
            beginShow(game);
            // The player confirms every question on the way to the stage.
            game.Until(() =>
            {
                if (AppSceneManager.CurrentScreen == screen) return true;
                game.TryTap(Targets.StartAnywayButton);
                return false;
            }, "The show begins");
            game.WaitForScreen(screen);
        }
    }

    /// <param name="afterEachPeriod">Called each time <paramref name="period"/> seconds have passed.</param>
    /// <param name="afterTap">Called after every tap.</param>
    /// <returns>The number of taps on each screen.</returns>
    internal static Dictionary<ScreenType, int> Wander(TestGame game, string reportName, int minutes,
        Action afterEachPeriod, Action? afterTap = null, double period = ChangeInterval)
    {
        game.SecondsPerFrame = 0.1;
        var tapCountsByObject = new Dictionary<string, int>();
        var lastTaps = new Queue<string>(Enumerable.Repeat("", 12));
        var tapCountsByScreen = new Dictionary<ScreenType, int>();
        var random = new Random(s_seed);
        double nextPeriodTime = game.Now + period;
        double lastResponseTime = game.Now;
        double endTime = game.Now + 60 * ReadSetting("WANDER_MINUTES", minutes);
        try
        {
            while (game.Now < endTime)
            {
                if (game.HasQuit) game.Restart();
                if (game.Now > nextPeriodTime)
                {
                    afterEachPeriod();
                    nextPeriodTime = game.Now + period;
                }
                var screen = AppSceneManager.CurrentScreen;
                tapCountsByScreen[screen] = tapCountsByScreen.GetValueOrDefault(screen) + 1;
                double holdSeconds = random.Next(2) == 0 ? 0 : LongTapSeconds;
                if (game.TapFirst(GetTapOrder, holdSeconds) is { } tappedObject)
                {
                    string tappedName = NameOf(tappedObject);
                    tapCountsByObject[tappedName] = tapCountsByObject.GetValueOrDefault(tappedName) + 1;
                    if (!AppUICollider.IsOn || tappedObject.Name != "Collider")
                    {
                        lastResponseTime = game.Now;
                        lastTaps.Dequeue();
                        lastTaps.Enqueue(tappedName);
                    }
                }
                // The middle of every object may be covered, as in the tutorial, where only a lit spot takes taps.
                else game.TapAt(new(random.Next(1136), random.Next(640)));
                // A wait for nothing ends the test with a report on the screen.
                if (game.Now - lastResponseTime > MaxStuckSeconds)
                    game.Until(static () => false, "Something answers a tap");
                // Only the title screen asks for a name.
                if (AppSceneManager.CurrentScreen == ScreenType.Title_Top) game.Type("Ada");
                for (double pauseEnd = game.Now + TapPause; game.Now < pauseEnd && !game.HasQuit;) game.RunFrame();
                if (!game.HasQuit) afterTap?.Invoke();
            }
        }
        catch (Exception fault) { throw new InvalidOperationException($"After {string.Join("; ", lastTaps)}", fault); }
        if (Environment.GetEnvironmentVariable("WANDER") is { } reportPath)
            File.WriteAllLines($"{reportPath}-{reportName}",
                [.. tapCountsByScreen.OrderBy(static entry => entry.Value)
                        .Select(static entry => $"{entry.Value} {entry.Key}"),
                    .. tapCountsByObject.OrderBy(static entry => entry.Value)
                        .Select(static entry => $"{entry.Value} {entry.Key}")]);
        // An open payment waits for the player's answer, and a failed call for the network or for a tap that leads to
        // the title.
        ((SilentDevice)Scene.Current.Device).HasNetwork = true;
        game.Until(() => !game.TryTap("Not now") && !game.TryTap("Retry") && !game.TryTap("Top")
            && AppSceneManager.IsIdle && !AppUICollider.IsOn && !AppConnecting.IsOn);
        return tapCountsByScreen;

        // An object that was tapped once more than another is rarely tapped before it.
        int GetTapOrder(SceneObject candidate) =>
            100 * tapCountsByObject.GetValueOrDefault(NameOf(candidate)) + random.Next(150);
    }

    static void StartWithGuest(TestGame game)
    {
        game.Tap(Targets.FirstGuest);
        game.Until(() => game.Sees("Boost"));
        game.Tap("#BtnStart");
    }

    internal static int ReadSetting(string name, int defaultValue) =>
        int.TryParse(Environment.GetEnvironmentVariable(name), out int value) ? value : defaultValue;

    /// <summary>
    /// Returns the name by which the taps on an object are counted. The same button on another screen or in another
    /// dialog has another name; all rows of a list share one.
    /// </summary>
    static string NameOf(SceneObject sceneObject)
    {
        string path = $"{sceneObject.Parent?.Parent?.Name}/{sceneObject.Parent?.Name}/{sceneObject.Name}";
        string dialog = sceneObject.FindAbove<UIDialog>()?.title?.label?.Text ?? "";
        return $"{AppSceneManager.CurrentScreen} {dialog} {RowNumberPattern().Replace(path, "")}";
    }

    [GeneratedRegex(@"(?<=Items.*)\d+")]
    private static partial Regex RowNumberPattern();
}
