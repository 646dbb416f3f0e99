/*
 * Offers a check that reads every story file found and reports its faults and warnings, then the
 * episodes of the world that have no file.
 */
using Quorel.Content.Tool;

namespace Quorel.Content.Stories;

public static class EpisodeChecks
{
    public static IEnumerable<Check> All(string contentFolder) =>
        [new("stories can be read to their end", () => FindFaults(contentFolder))];

    static IEnumerable<string> FindFaults(string contentFolder)
    {
        var world = new StoryWorld(contentFolder);
        var files = StoryJobs.FindFiles(contentFolder);
        // Episode keys have no extension, so they are compared with the bare file names.
        var writtenEpisodes = files.Select(Path.GetFileNameWithoutExtension).ToHashSet();
        return [.. files.Select(file => StoryReader.Read(world, file))
                .SelectMany(static story => story.Faults.Concat(story.Warnings)),
            .. world.Episodes.Keys.Where(key => !writtenEpisodes.Contains(key))
                .Select(static key => $"{key}.txt: nobody has written it")];
    }
}
