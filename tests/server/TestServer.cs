/*
 * Packs the project's world and page content into a build folder on first use, then starts each
 * server on that one shared folder.
 */
using Quorel.Content.Pages;
using Quorel.Content.Tool;
using Quorel.Content.World;
using Quorel.Server;

namespace Quorel.Tests.Server;

/// <summary>Starts servers for tests, with the written world and its web pages as their only content.</summary>
static class TestServer
{
    /// <summary>
    /// Lazy runs this once even when tests start in parallel, and caches a thrown exception, so one
    /// failed pack fails every later start too.
    /// </summary>
    static readonly Lazy<string> s_content = new(() =>
    {
        var folder = Path.Combine(ProjectFolder.Root, ".build", "tests", "world");
        var report = new ContentPacker(folder).Run(() => WorldJobs.All(ProjectFolder.Content)
            .Concat(PageJobs.All(ProjectFolder.Content)));
        return report.Faults.Count == 0 ? folder : throw new InvalidDataException(string.Join('\n', report.Faults));
    });

    public static string Content => s_content.Value;

    /// <summary>
    /// Content is read first, so a packing fault throws here before any server starts; the seed is
    /// the same for each.
    /// </summary>
    public static Task<GameServer> Start(string profile = "new", string? dataFolder = null) =>
        GameServer.Start(new() { ContentFolder = Content, DataFolder = dataFolder, Profile = profile, Seed = 1 });
}
