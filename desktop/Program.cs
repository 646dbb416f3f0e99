using System.Runtime.InteropServices;
using Quorel.Core;
using Quorel.Desktop.Plays;
using Quorel.Engine.Widgets;
using Quorel.Net;
using Quorel.Platform;
using Quorel.Server;

namespace Quorel.Desktop;

static class Program
{
    // Seconds that the last calls to the server may take after the window was closed.
    const double MaxSecondsForLastCalls = 3;

    /// <summary>The exit codes when something has failed, and when the arguments or the play can't be read.</summary>
    const int FailureExitCode = 1, WrongArgumentsExitCode = 2;

    static int Main(string[] arguments)
    {
        // This comes before there is another thread: the patch library's hook into the runtime's compiler doesn't
        // survive a thread that compiles meanwhile.
        HotPatch.Prepare();
        HotPatch.WarmUp();
        // The runtime itself doesn't say where the memory ran out.
        AppDomain.CurrentDomain.UnhandledException += static (_, end) =>
        {
            if (end.ExceptionObject is OutOfMemoryException outOfMemory) Console.Error.WriteLine(outOfMemory);
        };
        if (Options.Read(arguments) is not { } options) return WrongArgumentsExitCode;
        Play? play = null;
        // The notes for developers are only of use where a play has failed.
        if (options.Play == null) App.LogLevel = 0; // only warnings and errors are written
        try { if (options.Play is { } file) play = Play.Read(File.ReadLines(file)); }
        catch (Exception e) when (e is FormatException or IOException)
        {
            Console.Error.WriteLine(e.Message);
            return WrongArgumentsExitCode;
        }
        Window? window = null;
        try
        {
            while (true)
            {
                try { return Run(options, play, ref window); }
                catch (StartFailedException trouble)
                {
                    Console.Error.WriteLine($"{trouble.Title} {trouble.Message}");
                    if (play != null) return FailureExitCode;
                    // The window has told the player what is wrong, so the terminal may close.
                    if (!ShowTrouble(window ??= Open(options, play), trouble)) return 0;
                }
            }
        }
        // The library that opens the window isn't made for Linux on ARM.
        catch (DllNotFoundException e) when (window == null)
        {
            Console.Error.WriteLine($"Quorel can't open a window on this kind of computer, "
                + $"{RuntimeInformation.RuntimeIdentifier}. {e.Message.Split('.')[0]}.");
            return FailureExitCode;
        }
        finally { window?.Dispose(); }
    }

    static Window Open(Options options, Play? play)
    {
        var window = new Window("Quorel", options.Size.Width, options.Size.Height, hasSmoothEdges: play == null);
        // The pictures of a play have the size that was asked for, on any screen.
        if (play == null) window.FitScreen();
        return window;
    }

    /// <summary>Tells the player in the window why the game can't begin.</summary>
    /// <returns>Whether to try again.</returns>
    static bool ShowTrouble(Window window, StartFailedException trouble)
    {
        const string retryAnswer = "Try Again";
        string? answer = null;
        using var scene = new Scene(new SystemClock(), window.Painter, window.Touches);
        Notice.Show(trouble.Title, trouble.Message, [retryAnswer, "Close"], chosenAnswer => answer = chosenAnswer);
        window.LimitFrameRate(Time.TargetFrameRate);
        while (!window.IsClosing && answer == null)
        {
            window.ReadKeys();
            scene.RunFrame();
        }
        return answer == retryAnswer;
    }

    /// <exception cref="StartFailedException">The game can't begin.</exception>
    static int Run(Options options, Play? play, ref Window? openWindow)
    {
        FileStream? folderLock = null;
        DesktopDevice device;
        try
        {
            // Two games at once would take each other's files away, so the folder is locked until the process ends.
            if (play == null) folderLock = LockFolder(options.Files);
            device = new(options.Files, LocalGame.PackageFolderIn(options.Content))
            {
                NoticesOutliveGame = play == null
            };
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            folderLock?.Dispose();
            throw StartFailedException.Of(e, options.Files, options.Content);
        }
        using var heldLock = folderLock;
        var startDataTask = LocalGame.Prepare(new()
        {
            ContentFolder = options.Content,
            DataFolder = play == null ? Path.Combine(options.Files, "server") : null,
            Profile = play?.Profile ?? options.Profile,
            Seed = play == null ? null : 1, // a play has the same luck each time
            StartTime = play == null ? DateTime.Now : GameServerOptions.FirstNoon,
        }, onPicture: GpuTexture.Prepare);
        var window = openWindow ??= Open(options, play);
        var clock = new SystemClock();
        var speaker = WindowSpeaker.Open(clock);
        var manualTouches = new ManualTouches();
        var game = BeginGame();
        PlayRunner? runner = null;
        if (play != null) runner = new(play, manualTouches, window.Painter, options.Pictures) { Game = game };

        var frameLimiter = new FrameLimiter(window, clock);
        bool wasMinimized = false;
        while (!window.IsClosing && !device.HasQuit && game.Failure == null && runner?.ExitCode == null)
        {
            if (wasMinimized != window.IsMinimized) game.Scene.SetInBackground(wasMinimized = !wasMinimized);
            window.ReadKeys();
            runner?.RunFrame();
            if (runner is { WantsRestart: true })
            {
                startDataTask = game.EndForRestart(options.Content);
                runner.Game = game = BeginGame();
            }
            game.RunFrame(frameLimiter.PrepareFrame(game));
        }
        if (play == null) SendLastCalls();
        if (runner?.Report is { } report) Console.WriteLine(report);
        game.Dispose();
        (speaker as IDisposable)?.Dispose();
        if (game.Failure is { } failure) throw StartFailedException.Of(failure, options.Files, options.Content);
        return runner?.ExitCode ?? 0;

        // Some pages only send their changes when they are left.
        void SendLastCalls()
        {
            game.Scene.SetInBackground(true);
            double deadline = Time.RealNow + MaxSecondsForLastCalls;
            while (Time.RealNow < deadline && ApiCommManager.Instance?.Screens is { IsConnecting: true })
                game.RunFrame(frameLimiter.PrepareFrame(game));
        }

        LocalGame BeginGame()
        {
            var scene = new Scene(clock, window.Painter, play == null ? window.Touches : manualTouches, speaker)
            {
                Device = device
            };
            // Asking for the canvas makes it. Without a canvas nothing would be drawn, and frames would follow each
            // other without a pause.
            _ = Canvas.Current;
            // A player goes on after a fault; a play ends with it.
            if (play == null)
                scene.OnFailure = static fault =>
                {
                    Console.Error.WriteLine(fault);
                    AppErrorReportManager.Write(fault);
                };
            return new(scene, startDataTask) { SkipsSplash = play != null, EndsAtFirstFault = play != null };
        }
    }

    static FileStream LockFolder(string folder)
    {
        // Whoever can read the account in this folder can play as its player.
        const UnixFileMode ownerAccess = UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute;
        if (OperatingSystem.IsWindows()) Directory.CreateDirectory(folder);
        else Directory.CreateDirectory(folder, ownerAccess);
        return new(Path.Combine(folder, "running"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
    }
}
