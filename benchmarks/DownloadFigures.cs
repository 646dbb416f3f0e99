/*
 * Offers generated files from a local GameServer and fetches them in turn with the game's own
 * asset manager and with a curl process. Both write into the same client folder, which is deleted
 * after each run so that the next one starts empty. The best of three times counts for each side.
 * The work is done at the call of All, not during enumeration, so the cleanup in its finally block
 * has run when the caller gets the measure.
 */
using System.Diagnostics;
using System.Text.Json;
using Quorel.Assets;
using Quorel.Content.Tool;
using Quorel.Core;
using Quorel.Desktop;
using Quorel.Engine.Assets;
using Quorel.Engine.Devices;
using Quorel.Engine.Scenes;
using Quorel.Net;
using Quorel.Server;

namespace Quorel.Benchmarks;

/// <summary>
/// Measures the download of many small files and a large one from a local server, with their checks, beside curl with
/// as many connections.
/// </summary>
static class DownloadFigures
{
    /// <summary>
    /// Together 100 MB in small files and 500 MB in the large one. The name of the measure repeats
    /// these numbers and must change with them.
    /// </summary>
    const int SmallFiles = 2000, SmallSize = 50_000, LargeSize = 500_000_000;
    const int Tries = 3;
    const string FilesFolder = "resource/files/";

    static readonly TimeSpan s_frameDuration = TimeSpan.FromSeconds(1 / 60.0);

    public static IEnumerable<Measure> All()
    {
        var folder = Directory.CreateTempSubdirectory("quorel-bench-");
        // Declared outside the try block so that the cleanup can reach it. It stays null when
        // writing the files or starting the server fails.
        GameServer? server = null;
        try
        {
            string offeredFolder = Path.Combine(folder.FullName, "offered");
            string[] names = WriteOfferedFiles(offeredFolder);
            server = GameServer.Start(new() { ContentFolder = offeredFolder }).GetAwaiter().GetResult();
            double clientTime = double.MaxValue, curlTime = double.MaxValue;
            for (int i = 0; i < Tries; i++)
            {
                var client = folder.CreateSubdirectory("client");
                clientTime = Math.Min(clientTime, MeasureClient(server.Address, names, client.FullName));
                client.Delete(recursive: true);
                curlTime = Math.Min(curlTime, MeasureCurl(server.Address, names, client.FullName));
                client.Delete(recursive: true);
            }
            return [new("2,000 files of 50 KB and one of 500 MB", "s", clientTime, curlTime, Limit: 1.25)];
        }
        finally
        {
            // The server stops before the folder that it serves is deleted.
            server?.DisposeAsync().AsTask().GetAwaiter().GetResult();
            folder.Delete(recursive: true);
        }
    }

    /// <summary>Writes the files that the server offers and their manifest. Returns the files' names.</summary>
    static string[] WriteOfferedFiles(string folder)
    {
        Directory.CreateDirectory(Path.Combine(folder, FilesFolder));
        // A link spares a copy of the packed folder. The recursive delete at the end removes only
        // the link, not its target.
        Directory.CreateSymbolicLink(Path.Combine(folder, "server"), Path.Combine(ProjectFolder.Packed, "server"));
        byte[] smallFile = new byte[SmallSize], largeFile = new byte[LargeSize];
        // Fixed seeds give the same bytes in every run. All small files share one content, and so
        // one checksum.
        new Random(Seed: 1).NextBytes(smallFile);
        new Random(Seed: 2).NextBytes(largeFile);
        // Building this list also writes the files, because WriteFile stores each one and returns
        // its entry.
        var manifest = new AppManifestData
        {
            dirs = ["files"],
            binarys =
            [
                WriteFile("large", largeFile),
                .. Enumerable.Range(0, SmallFiles).Select(number => WriteFile($"{number}", smallFile)),
            ],
        };
        File.WriteAllBytes(Path.Combine(folder, "manifest"),
            AssetContainer.Write("manifest", AssetKind.Data, [],
                JsonSerializer.SerializeToUtf8Bytes(manifest, AssetLibrary.Json)));
        return [.. manifest.binarys.Select(file => file.name)];

        AppManifestData.Info WriteFile(string name, byte[] bytes)
        {
            File.WriteAllBytes(Path.Combine(folder, FilesFolder, name), bytes);
            return new() { name = name, size = (uint)bytes.Length, checksum = Fnv.Hash64(bytes) };
        }
    }

    /// <summary>Returns the seconds from the first request to the frame in which all files are checked.</summary>
    static double MeasureClient(Uri server, string[] names, string folder)
    {
        using var scene = new Scene(new SystemClock(), new SilentPainter(), new ManualTouches())
        {
            Device = new SilentDevice(folder)
        };
        var managers = new SceneObject("Resource");
        managers.Add<App>();
        managers.Add<AppSaveDataManager>();
        managers.Add<AppResourceManager>();
        SysRequestNetWorkConfig.Resource = new([server.AbsoluteUri]);
        // Read only after the managers have been added to the scene, because it is used as
        // non-null from here on.
        var assetManager = AppResourceManager.AssetManager!;
        // The manifest comes before the stopwatch starts, so its download isn't part of the
        // result.
        assetManager.DownloadManifest();
        RunUntilDownloaded();
        var stopwatch = Stopwatch.StartNew();
        foreach (string name in names) assetManager.Download("files/" + name, new("Bench"), onDownloaded: null);
        RunUntilDownloaded();
        // The time is taken before the check below, which therefore costs the client nothing.
        double seconds = stopwatch.Elapsed.TotalSeconds;
        // An idle manager alone doesn't prove success, so a run with a missing file throws instead
        // of counting as a quick one.
        return names.All(name => assetManager.IsDownloaded("files/" + name))
            ? seconds
            : throw new InvalidOperationException("Some files didn't come");

        void RunUntilDownloaded()
        {
            var time = Stopwatch.StartNew();
            // Frames are due at fixed times from the start, about 16.7, 33.3 and 50 ms. After a
            // frame that ends at 40 ms the loop doesn't sleep until it has caught up. The end is
            // noticed only between frames, so the result is exact to about one frame.
            for (var nextFrameTime = s_frameDuration; assetManager.IsDownload; nextFrameTime += s_frameDuration)
            {
                scene.RunFrame();
                if (nextFrameTime - time.Elapsed is { Ticks: > 0 } waitTime) Thread.Sleep(waitTime);
            }
        }
    }

    /// <summary>
    /// Writes a config file with a pair of url and output lines for each name, and lets one curl
    /// process fetch them all. The server's address must end in a slash, since the folder is
    /// appended directly.
    /// </summary>
    static double MeasureCurl(Uri server, string[] names, string folder)
    {
        Directory.CreateDirectory(folder);
        string listPath = Path.Combine(folder, "list");
        File.WriteAllLines(listPath,
            names.SelectMany(name => (string[])[$"url = {server}{FilesFolder}{name}", $"output = {folder}/{name}"]));
        // Starting the process counts as part of curl's time, while writing the list doesn't.
        var stopwatch = Stopwatch.StartNew();
        using var curl = Process.Start(new ProcessStartInfo("curl",
            ["--no-progress-meter", "--fail", "--parallel", "--parallel-max", $"{AppAssetManager.OrderCountMax}",
                "--config", listPath])
        { RedirectStandardError = true })!;
        // The error output is read to its end before the wait, since curl would block on a full
        // pipe and never exit.
        curl.StandardError.ReadToEnd();
        curl.WaitForExit();
        return curl.ExitCode == 0
            ? stopwatch.Elapsed.TotalSeconds
            : throw new InvalidOperationException($"curl ended with {curl.ExitCode}");
    }
}
