using Comm.Api;
using System.Collections.Concurrent;
using System.Diagnostics;
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Text;
using System.Text.RegularExpressions;
using Quorel.Content.Tool;
using Quorel.Assets;
using Quorel.Core;
using Quorel.Data;
using Quorel.Desktop;
using Quorel.Desktop.Plays;
using Quorel.Engine.Devices;
using Quorel.Engine.Drawing;
using Quorel.Engine.Net;
using Quorel.Engine.Playing;
using Quorel.Engine.Scenes;
using Quorel.Engine.Touching;
using Quorel.Messages;
using Quorel.Net.Requests;
using Quorel.Server;
using Quorel.Text;
using Quorel.Ui.Chrome;
using Quorel.Ui.Core;
using Quorel.Ui.Dialog;
using Root = Comm.Core.Api.Root;
using ScreenType = Quorel.Core.AppScreen.ScreenType;

namespace Quorel.Tests;

/// <summary>
/// The real game and its server in this process, without window and sound. Time moves a fixed step with every frame, as
/// fast as the machine can. Tests that use it belong to the collection "scene".
/// </summary>
public sealed partial class TestGame : IDisposable
{
    /// <summary>Seconds that a frame stands for.</summary>
    public double SecondsPerFrame { get; set; } = 1 / 60.0;

    /// <summary>A wait never times out before it has run this many frames, which are two minutes of play.</summary>
    const int MinWaitFrames = 7200;

    /// <summary>
    /// The number of frames of a wait that run at full speed. Later frames sleep, as the wait may be for a thread,
    /// which needs real time on a busy machine.
    /// </summary>
    const int FastFrames = 600;

    /// <summary>
    /// How long the game's clock stands still for an answer of the server, so that the game doesn't run ahead on a busy
    /// machine.
    /// </summary>
    static readonly TimeSpan s_serverTimeout = TimeSpan.FromSeconds(2);

    /// <summary>
    /// Frames share <see cref="s_serverTimeout"/> to wait for the server's answers. When they have used it up, each
    /// further frame still waits for this long.
    /// </summary>
    static readonly TimeSpan s_minServerTimeout = TimeSpan.FromMilliseconds(5);
    static readonly Lazy<string> s_contentFolder = new(PackContent);
    static int s_gameCount;

    readonly string m_folder = Path.Combine(Path.GetTempPath(), $"quorel-test-{Environment.ProcessId}-{++s_gameCount}");
    readonly ConcurrentQueue<string> m_calls = [];
    readonly ManualClock m_clock = new();
    readonly ManualTouches m_touches = new();
    readonly CameraPainter m_painter = new();
    readonly SilentDevice m_device;
    readonly PlayingHand m_player;
    LocalGame m_game;
    TimeSpan m_serverTimeout = s_serverTimeout;

    TestGame(string profile, string content, Action<SilentDevice>? prepare = null)
    {
        TestScene.DisposeOldScene();
        m_device = new(m_folder, LocalGame.PackageFolderIn(Content));
        prepare?.Invoke(m_device);
        m_player = new(m_touches);
        m_game = CreateGame(LocalGame.Prepare(new() { ContentFolder = content, Profile = profile, Seed = 1 }));
    }

    /// <summary>The folder with the packed content that the server offers.</summary>
    public static string Content => s_contentFolder.Value;

    LocalGame CreateGame(Task<LocalGame.StartData> startData) =>
        new(new Scene(m_clock, m_painter, m_touches) { Device = m_device }, startData)
        {
            SkipsSplash = true, EndsAtFirstFault = true
        };

    void WaitUntilStarted()
    {
        Until(() => m_game.Server != null);
        Server.OnCallAnswered = (path, answer) => m_calls.Enqueue($"{path} {Wire.Unpack<Root>(answer).status_code}");
        Until(() => AppSceneManager.IsIdle);
    }

    /// <summary>Ends the program, but not its server, and starts it again on the same device.</summary>
    public void Restart()
    {
        m_game = CreateGame(m_game.EndForRestart(Content));
        m_device.HasQuit = false;
        m_calls.Clear();
        WaitUntilStarted();
    }

    /// <summary>The calls that the server answered, each with its status.</summary>
    public IEnumerable<string> Calls => m_calls;

    /// <param name="profile">How the server starts the player; see <see cref="Profiles"/>.</param>
    /// <param name="content">A folder with other packed content for the server; null for the usual one.</param>
    public static TestGame Start(string profile = "fresh", string? content = null)
    {
        var game = new TestGame(profile, content ?? Content);
        try
        {
            game.WaitUntilStarted();
            return game;
        }
        catch
        {
            game.Dispose();
            throw;
        }
    }

    /// <summary>Starts a game on a device that the test has spoilt, and doesn't wait until the game is ready.</summary>
    public static TestGame StartOnDevice(Action<SilentDevice> prepare) => new("fresh", Content, prepare);

    /// <summary>Starts a game whose player has signed in: the title stands, and all data has come.</summary>
    public static TestGame SignIn(string profile = "middle")
    {
        var game = Start(profile);
        try
        {
            game.SignInAgain();
            return game;
        }
        catch
        {
            game.Dispose();
            throw;
        }
    }

    /// <summary>Signs the player in and loads all data, after <see cref="Restart"/>.</summary>
    public void SignInAgain()
    {
        WaitForScreen(ScreenType.Title_Top);
        Call(SysRequestInfo.Basic);
        Call(SysRequestInfo.Event);
        Call(SysRequestInfo.Low);
    }

    /// <summary>Plays a play to its end, as fast as the machine can.</summary>
    /// <exception cref="TimeoutException">A step couldn't be done.</exception>
    /// <exception cref="InvalidOperationException">The sound had a fault, the player wasn't told of something that he
    /// got, or something covered a button partly in a picture.</exception>
    public static void RunPlay(string file, Vector2? window = null)
    {
        var soundChecker = new SoundChecker();
        var gainChecker = new GainChecker();
        string? buttonFault = null;
        RunPlay(file, window, (game, runner) =>
        {
            runner.OnPicture ??= () => buttonFault ??= game.FindLastingFaults(FindCoveredButtons).FirstOrDefault();
            soundChecker.Listen(game.Now);
            if (game.m_game.Server is { } server) gainChecker.Read(server, runner.IsJumpNext);
            runner.RunFrame();
        });
        if ((soundChecker.Report ?? gainChecker.Report ?? buttonFault) is { } fault)
            throw new InvalidOperationException(fault);
    }

    /// <summary>
    /// Plays a play to its end and returns all calls that the game made to the server, with their records.
    /// </summary>
    /// <param name="tapInterval">The seconds between taps when every tap comes three times; null when it comes
    /// once.</param>
    public static List<string> RecordRequests(string file, double? tapInterval = null)
    {
        var requests = new ConcurrentQueue<string>();
        TapRepeater? tapRepeater = null;
        RunPlay(file, window: null, (game, runner) =>
        {
            if (tapInterval is { } seconds) tapRepeater ??= new(game.m_touches, seconds);
            if (game.m_game.Server is { OnCallReceived: null } server)
            {
                // Friends are listed by their last visit, which changes with the time of day.
                server.Clock.Now = server.Clock.Now.Date.AddHours(12);
                server.OnCallReceived = (path, record) =>
                    requests.Enqueue(path + (record.Length == 0
                        ? ""
                        : VaryingLines().Replace(Encoding.UTF8.GetString(Wire.ToJson(record)), "")));
            }
            if (tapRepeater?.RepeatTaps(game.Now) != true) runner.RunFrame();
        });
        // Calls before this one may be missing, as the game starts before its calls are recorded.
        return [.. requests.SkipWhile(static request =>
            !request.StartsWith("api/info/basic", StringComparison.Ordinal))];
    }

    /// <summary>
    /// Matches the lines of a record that differ in every run: the random codes of lessons, shifts and
    /// orders, and the server's time.
    /// </summary>
    [GeneratedRegex(@"\n.*""(hash|out_trade_no|wk_trade_no|friend_(accept_)?list_date)"".*")]
    private static partial Regex VaryingLines();

    static void RunPlay(string file, Vector2? window, Action<TestGame, PlayRunner> playFrame)
    {
        var play = Play.Read(System.IO.File.ReadLines(file));
        using var game = new TestGame(play.Profile, Content);
        if (window is { } size) game.WindowSize = size;
        var runner = new PlayRunner(play, game.m_touches) { Game = game.m_game };
        for (; runner.ExitCode == null; game.RunFrame())
        {
            playFrame(game, runner);
            if (runner.WantsRestart) runner.Game = game.m_game = game.CreateGame(game.m_game.EndForRestart(Content));
        }
        if (runner.Report is { } report) throw new TimeoutException(report);
    }

    /// <summary>Loads the player's data anew, as the game does after it was changed on the server.</summary>
    public void ReloadPlayerData() => Call(SysRequestInfo.Basic);

    /// <summary>Makes a call and waits until it has succeeded.</summary>
    public void Call(Action<Action<enStatusCode>> request)
    {
        enStatusCode? answer = null;
        Until(() => !AppConnecting.IsOn);
        request(status => answer = status);
        Until(() => answer != null);
        if (answer != enStatusCode.OK) throw new InvalidOperationException($"The server answered {answer}");
    }

    /// <summary>The server, to look at or to change the player.</summary>
    public GameServer Server => m_game.Server!;

    /// <summary>Loads texts, as the screen does to which they belong.</summary>
    public void LoadTexts(params FixedStringAppCategory.ID[] texts)
    {
        for (var loading = SysString.LoadCategory(texts); loading.MoveNext();) RunFrame();
    }

    /// <summary>
    /// Lets the test go on after an error that developers are told of. Without this such an error fails the test.
    /// </summary>
    public void AllowErrors() => m_game.EndsAtFirstFault = false;

    /// <summary>Whether taps arrive. They are kept away while pages and dialogs move.</summary>
    public bool TakesTaps => !AppUICollider.IsOn;

    /// <summary>Waits until the screen stands.</summary>
    public void WaitForScreen(ScreenType screen) =>
        Until(() => AppSceneManager.CurrentScreen == screen && AppSceneManager.IsIdle, $"{screen} stands");

    /// <summary>
    /// Switches to the screen and waits until it stands. A screen that keeps all touches away fails the test.
    /// </summary>
    public void Open(ScreenType screen, params (string Key, object? Value)[] arguments)
    {
        AppSceneManager.Next(screen, arguments);
        WaitForScreen(screen);
        Until(() => TakesTaps);
    }

    /// <summary>
    /// Opens the page on which the player chooses a guest and the cast, for the show or duel that a play has now.
    /// </summary>
    public void OpenCasting(int program = 1) =>
        Open(ScreenType.Acting_Digest_Top, ("program_id", program),
            (program == EventIds.Duels ? "etude_id" : "performance_id", SysUser.Get_currentOpen_id(program)));

    /// <summary>
    /// Taps the object that shows the text, or that has the name in "#Name", as soon as it can be touched.
    /// </summary>
    public void Tap(string target) => DoWhenReady(() => m_player.Tap(target));

    /// <summary>
    /// Taps the object that shows the text, or that has the name in "#Name"; false when none can be tapped now.
    /// </summary>
    public bool TryTap(string target) => m_player.Tap(target);

    /// <summary>
    /// Taps the first object that can be touched, in the given order, and waits until the finger has left.
    /// </summary>
    /// <param name="holdSeconds">The seconds that the finger stays on an object that answers a long tap.</param>
    /// <returns>The tapped object; null when nothing can be touched now.</returns>
    public SceneObject? TapFirst(Func<SceneObject, int> tapOrder, double holdSeconds = 0)
    {
        foreach (var area in Scene.Current.Root.FindAll<TouchArea>(includesInactive: false)
            .OrderBy(area => tapOrder(area.Object)))
        {
            if (PlayingHand.FindTouchPoint(area) is not { } touchPoint) continue;
            TapAt(touchPoint, area.Object.Get<LongTapHelper>() is { OnLongTap: not null } ? holdSeconds : 0);
            return area.Object;
        }
        return null;
    }

    /// <summary>Taps a place in the window, whatever is there.</summary>
    /// <param name="holdSeconds">Seconds until the finger leaves.</param>
    public void TapAt(Vector2 pixel, double holdSeconds = 0)
    {
        m_touches.Press(pixel);
        for (double endTime = Now + holdSeconds; Now < endTime;) RunFrame();
        m_touches.Release(pixel);
        while (m_touches.HasMovesLeft) RunFrame();
    }

    /// <summary>Whether the player has left the game.</summary>
    public bool HasQuit => m_device.HasQuit;

    /// <summary>Seconds since the start.</summary>
    public double Now => m_clock.Seconds;

    /// <summary>
    /// Rests the finger for a second on the object that shows the text, or that has the name in "#Name".
    /// </summary>
    public void Hold(string target) => DoWhenReady(() => m_player.Hold(target));

    /// <summary>Drags an object by a distance in the units of the interface; up is positive.</summary>
    public void Drag(string target, float x, float y) => DoWhenReady(() => m_player.Drag(target, new Vector2(x, y)));

    /// <summary>
    /// Returns what is wrong with the page, and still is a moment later. What has gone or moved by then belongs to
    /// something that passes by.
    /// </summary>
    public IEnumerable<string> FindLastingFaults(Func<IEnumerable<(string Fault, Area Place)>> findFaults)
    {
        const double momentSeconds = 0.1;
        var faults = findFaults().ToList();
        if (faults.Count == 0) return [];
        for (double endTime = Now + momentSeconds; Now < endTime;) RunFrame();
        return findFaults().Intersect(faults).Select(static fault => fault.Fault);
    }

    /// <summary>Returns the buttons that something covers partly. A notice may do so until it has been read.</summary>
    public static IEnumerable<(string Fault, Area Place)> FindCoveredButtons() =>
        Scene.Current.Root.FindAll<UIDialogBelt>(includesInactive: false).Count > 0 ? [] : ButtonReach.Faults();

    /// <summary>Turns the mouse's wheel over what was touched last; up is positive.</summary>
    public void TurnWheel(float distance)
    {
        m_touches.TurnWheel(distance);
        FinishInput();
    }

    public void Type(string text)
    {
        m_touches.Type(text);
        FinishInput();
    }

    public void Back() => PressKey(Key.Escape);

    /// <param name="waitsForInput">Whether to wait until the game takes keys.</param>
    public void PressKey(Key key, bool waitsForInput = true)
    {
        if (waitsForInput) Until(() => TakesTaps && !PageCover.IsTurning);
        m_touches.Hit(key);
        FinishInput();
    }

    /// <param name="target">A text, or "#Name".</param>
    public bool Sees(string target) =>
        target.StartsWith('#') ? ScreenFinder.FindByPath(target[1..]).Count > 0 : m_player.Sees(target);

    /// <summary>Returns the texts of all visible objects with this name.</summary>
    public List<string> Texts(string name) => PlayingHand.Texts(name);

    /// <summary>The size of the window in pixels: 1136 x 640 unless a test wants another shape.</summary>
    public Vector2 WindowSize { set => m_painter.Size = value; }

    /// <summary>
    /// Draws the next frame into a file, to look at while a test is written. Pictures are only dots of one colour,
    /// unless the test runs with QUOREL_PICTURES=1.
    /// </summary>
    public void SavePicture(string file)
    {
        m_painter.PicturePath = file;
        RunFrame();
    }

    void FinishInput([CallerMemberName] string description = "") => DoWhenReady(static () => true, description);

    void DoWhenReady(Func<bool> step, [CallerMemberName] string description = "")
    {
        // Cards feel no taps before their pictures have come.
        Until(() => !AppResourceManager.IsLoading, description);
        Until(step, description);
        Until(() => !m_touches.HasMovesLeft, description);
        RunFrame();
    }

    public void Until(Func<bool> condition, [CallerArgumentExpression(nameof(condition))] string description = "")
    {
        int frames = 0;
        TestScene.Until(condition, () =>
        {
            if (++frames > FastFrames) Thread.Sleep(1);
            RunFrame();
        }, MinWaitFrames, () => DescribeGame(description));
    }

    public void RunFrames(int count)
    {
        for (int i = 0; i < count; i++) RunFrame();
    }

    public void RunFrame()
    {
        AwaitServer();
        m_clock.Step(SecondsPerFrame);
        // The server's clock goes with the game's frames, however fast they run.
        if (m_game.Server is { } server) server.Clock.Now += TimeSpan.FromSeconds(SecondsPerFrame);
        m_game.RunFrame();
        if (m_game.Failure is { } failure) throw new InvalidOperationException("The game can't begin", failure);
    }

    void AwaitServer()
    {
        // The server starts on another thread and is ready with one of the next frames.
        if (m_game.Server == null) Thread.Sleep(s_minServerTimeout);
        var connections = m_game.Scene.GetService<HttpConnections>();
        long startTime = Stopwatch.GetTimestamp();
        bool isQuiet = SpinWait.SpinUntil(
            () => connections.RunningCount == 0 && BackgroundWork.IsIdle, m_serverTimeout);
        var remainingTime = m_serverTimeout - Stopwatch.GetElapsedTime(startTime);
        m_serverTimeout = isQuiet
            ? s_serverTimeout
            : TimeSpan.FromTicks(Math.Max(s_minServerTimeout.Ticks, remainingTime.Ticks));
    }

    string DescribeGame(string description) => $"""
        {description}. {m_player.Trouble}
        Screen {AppSceneManager.CurrentScreen}, then {(AppSceneManager.IsIdle ? "none" : AppSceneManager.NextScreen)}
        Last calls: {string.Join(", ", m_calls.TakeLast(8))}
        Error report: {AppErrorReportManager.Read() ?? "none"}
        {SceneText.Tree()}
        """;

    /// <summary>
    /// Packs the content for the server, unless QUOREL_PACKED=1 says that this has been done. What can't be packed is
    /// left out and fails only the tests that need it: the content's own check reports it.
    /// </summary>
    static string PackContent()
    {
        bool hasPictures = Environment.GetEnvironmentVariable("QUOREL_PICTURES") == "1";
        string folder = hasPictures ? ProjectFolder.Packed : ProjectFolder.PackedForTests;
        if (Environment.GetEnvironmentVariable("QUOREL_PACKED") != "1")
            new ContentPacker(folder, ProjectFolder.Packed).Run(() => hasPictures
                ? Catalogue.Jobs(ProjectFolder.Content)
                : Catalogue.JobsWithEmptyPictures(ProjectFolder.Content));
        return folder;
    }

    public void Dispose()
    {
        var connections = m_game.Scene.GetService<HttpConnections>();
        m_game.Dispose();
        // A download that still runs would create the game's folder again after it was deleted.
        SpinWait.SpinUntil(() => connections.RunningCount == 0, s_serverTimeout);
        // A worker may still finish the file that it began.
        for (int attempts = 0; Directory.Exists(m_folder); attempts++)
            try { Directory.Delete(m_folder, recursive: true); }
            catch (IOException) when (attempts < 100) { Thread.Sleep(10); }
    }
}
