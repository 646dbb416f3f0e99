using System.Diagnostics;
using Quorel.Desktop;
using Raylib_cs;

namespace Quorel.Benchmarks;

/// <summary>
/// Measures the program from its start to the title and its end, without the waits of the splash, beside an empty
/// window.
/// </summary>
static class StartFigures
{
    /// <summary>The argument with which this program only opens an empty window, as the rival.</summary>
    public const string EmptyWindowArgument = "empty-window";
    const string FirstScreen = "Title_Top";
    const int Tries = 5;
    const double MaxMilliseconds = 1300;

    public static IEnumerable<Measure> All()
    {
        var folder = Directory.CreateTempSubdirectory("quorel-bench-");
        try
        {
            string playFile = Path.Combine(folder.FullName, "start.play");
            File.WriteAllText(playFile, $"wait screen {FirstScreen}\n");
            string game = Path.Combine("desktop", "bin", "Ahead", "net10.0",
                Path.GetFileName(typeof(Window).Assembly.Location));
            double gameTime = MeasureBest(game, "--files", folder.FullName, "--play", playFile);
            double windowTime = MeasureBest(typeof(StartFigures).Assembly.Location, EmptyWindowArgument);
            yield return new("From process start to the title", "ms",
                gameTime, windowTime, Limit: MaxMilliseconds / windowTime);
        }
        finally { folder.Delete(recursive: true); }
    }

    /// <summary>Returns the milliseconds of the quickest of several runs. The first run also warms the files.</summary>
    static double MeasureBest(params string[] arguments)
    {
        double bestTime = double.MaxValue;
        for (int i = 0; i < Tries; i++)
        {
            var stopwatch = Stopwatch.StartNew();
            using var run = Process.Start("dotnet", arguments);
            run.WaitForExit();
            if (run.ExitCode != 0)
                throw new InvalidOperationException($"{string.Join(' ', arguments)} ended with {run.ExitCode}");
            bestTime = Math.Min(bestTime, stopwatch.Elapsed.TotalMilliseconds);
        }
        return bestTime;
    }

    public static void OpenEmptyWindow()
    {
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        Raylib.InitWindow(width: 1136, height: 640, "Empty");
        Raylib.BeginDrawing();
        Raylib.ClearBackground(Color.Black);
        Raylib.EndDrawing();
        Raylib.CloseWindow();
    }
}
