using System.Diagnostics;
using Quorel.Assets;
using Quorel.Content.Tool;
using Quorel.Core;
using Quorel.Desktop;
using Quorel.Engine.Devices;
using Quorel.Engine.Net;
using Quorel.Engine.Scenes;
using Quorel.Server;

namespace Quorel.Benchmarks;

/// <summary>Many small files and a large one from the server of this machine, beside curl with as many connections.</summary>
static class DownloadFigures
{
    const int SmallFiles = 2000, SmallSize = 50_000, LargeSize = 500_000_000, Tries = 3;

    /// <summary>As in the window: the client starts and writes downloads once a frame.</summary>
    static readonly TimeSpan s_frame = TimeSpan.FromSeconds(1 / 60.0);

    public static IEnumerable<Figure> All()
    {
        var folder = Directory.CreateTempSubdirectory("quorel-bench-");
        GameServer? server = null;
        try
        {
            string offered = Path.Combine(folder.FullName, "offered");
            string[] names = Offer(offered);
            server = GameServer.Start(new() { ContentFolder = offered }).GetAwaiter().GetResult();
            double ours = double.MaxValue, rival = double.MaxValue;
            for (int i = 0; i < Tries; i++)
            {
                var (seconds, connections) = Client(server.Address, names, Path.Combine(folder.FullName, $"client{i}"));
                ours = Math.Min(ours, seconds);
                rival = Math.Min(rival, Curl(server.Address, names, Path.Combine(folder.FullName, $"curl{i}"), connections));
            }
            return [new("2,000 files of 50 KB and one of 500 MB", "s", ours, rival, 1.25)];
        }
        finally
        {
            server?.DisposeAsync().AsTask().GetAwaiter().GetResult();
            folder.Delete(true);
        }
    }

    static string[] Offer(string folder)
    {
        Directory.CreateDirectory(Path.Combine(folder, "files"));
        Directory.CreateSymbolicLink(Path.Combine(folder, "server"), Path.Combine(ProjectFolder.Packed, "server"));
        byte[] bytes = new byte[SmallSize];
        new Random(1).NextBytes(bytes);
        string[] names = [.. Enumerable.Range(0, SmallFiles).Select(number => $"files/{number}"), "files/large"];
        foreach (string name in names[..^1]) File.WriteAllBytes(Path.Combine(folder, name), bytes);
        using var large = File.Create(Path.Combine(folder, names[^1]));
        for (int i = 0; i < LargeSize / SmallSize; i++) large.Write(bytes);
        return names;
    }

    static (double Seconds, int Connections) Client(Uri server, string[] names, string folder)
    {
        using var scene = new Scene(new SystemClock(), new SilentPainter(), new HandTouches()) { Device = new SilentDevice(folder) };
        var resource = new SceneObject("Resource");
        resource.Add<App>();
        resource.Add<AppSaveDataManager>();
        resource.Add<AppResourceManager>();
        var manager = AppResourceManager.AssetManager!;
        var connections = scene.Service<HttpConnections>();
        var watch = Stopwatch.StartNew();
        foreach (string name in names) manager.DownloadUrlNoUI($"{server}{name}", AppPath.Private + name, "Bench", null);
        int most = 0;
        for (var next = s_frame; manager.IsDownload; next += s_frame)
        {
            scene.Frame();
            most = Math.Max(most, connections.Running);
            if (next > watch.Elapsed) Thread.Sleep(next - watch.Elapsed);
        }
        double seconds = watch.Elapsed.TotalSeconds;
        if (names.Any(name => !File.Exists(AppPath.Private + name))) throw new InvalidOperationException("Some files didn't come");
        return (seconds, most);
    }

    static double Curl(Uri server, string[] names, string folder, int connections)
    {
        Directory.CreateDirectory(folder);
        string list = Path.Combine(folder, "list");
        File.WriteAllLines(list, names.SelectMany(name => (string[])[$"url = {server}{name}", $"output = {folder}/{Path.GetFileName(name)}"]));
        var watch = Stopwatch.StartNew();
        using var curl = Process.Start(new ProcessStartInfo("curl", ["--no-progress-meter", "--fail", "--parallel", "--parallel-max", $"{connections}", "--config", list]) { RedirectStandardError = true })!;
        curl.StandardError.ReadToEnd();
        curl.WaitForExit();
        return curl.ExitCode == 0 ? watch.Elapsed.TotalSeconds : throw new InvalidOperationException($"curl ended with {curl.ExitCode}");
    }
}
