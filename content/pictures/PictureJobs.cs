using System.Collections.Concurrent;
using System.Text.RegularExpressions;
using Quorel.Content.Pictures.Living;
using Quorel.Content.Pictures.People;
using Quorel.Content.Staging;
using Quorel.Content.Tool;

namespace Quorel.Content.Pictures;

/// <summary>
/// All pictures of the game. The code that draws them counts as input: they are drawn again when it changes.
/// </summary>
public static partial class PictureJobs
{
    public static IEnumerable<Job> All(string contentFolder)
    {
        var peopleParts = new PeopleParts(contentFolder);
        return
        [
            .. AtlasJobs.All(contentFolder), .. CardJobs.All(contentFolder, peopleParts),
            .. LivingJobs.All(contentFolder, peopleParts), .. PuppetJobs.All(contentFolder, peopleParts),
            .. MotifJobs.All(contentFolder, peopleParts), .. PortraitJobs.All(contentFolder, peopleParts),
            .. SceneJobs.All(contentFolder), .. QuayJobs.All(contentFolder), .. ThingJobs.All(contentFolder),
            .. TitleJobs.All(contentFolder, peopleParts), .. DoodleJobs.All(contentFolder),
            .. ThingPictures.All(contentFolder), .. OutingPictures.All(contentFolder),
        ];
    }

    /// <summary>Makes the files of a job with next to nothing in them, for tests.</summary>
    public static Job CreatePlaceholder(Job job) => new(job.Output, [], Settings: "dot", path =>
    {
        var folder = path[..^job.Output.Length];
        using var dot = Drawing.CreateBitmap(4, 4);
        foreach (var output in job.Outputs)
        {
            if (Path.GetExtension(output) != ".atlas") Drawing.WritePng(dot, folder + output);
            else new AtlasSheet([new("Dot_01", 4, 4, Pad: new int[4], Slice: new int[4], _ => { })],
                scale: 1, width: 16).Write(folder + output);
        }
    })
    { FurtherOutputs = job.FurtherOutputs };

    /// <summary>
    /// The source files with the given names, without their ending and with "*" for a whole folder, and all helpers
    /// below `pictures` that these files mention. So a helper that is split off still counts as input.
    /// </summary>
    public static IEnumerable<string> FindCodeFiles(string contentFolder, params string[] names)
    {
        var helpers = s_helpers.GetOrAdd(contentFolder,
            static content => Directory.GetFiles(Path.Combine(content, "pictures"), "*.cs", SearchOption.AllDirectories)
                .Where(static file => !file.EndsWith("Jobs.cs", StringComparison.Ordinal))
                .ToLookup(static file => Path.GetFileName(file).Split('.')[0]));
        var foundFiles = new SortedSet<string>(StringComparer.Ordinal);
        var filesToRead = new Queue<string>(names.SelectMany(name => Directory.GetFiles(
            Path.Combine(contentFolder, "pictures", Path.GetDirectoryName(name)!), Path.GetFileName(name) + ".cs")));
        while (filesToRead.TryDequeue(out string? file))
        {
            if (!foundFiles.Add(file)) continue;
            foreach (string word in s_words.GetOrAdd(file,
                static file => [.. WordPattern().Matches(File.ReadAllText(file)).Select(static word => word.Value)]))
                foreach (string helper in helpers[word]) filesToRead.Enqueue(helper);
        }
        return foundFiles;
    }

    static readonly ConcurrentDictionary<string, ILookup<string, string>> s_helpers = new();
    static readonly ConcurrentDictionary<string, HashSet<string>> s_words = new();

    [GeneratedRegex(@"\b[A-Z]\w+")]
    private static partial Regex WordPattern();
}
