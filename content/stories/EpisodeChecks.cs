using Quorel.Content.Tool;

namespace Quorel.Content.Stories;

public static class EpisodeChecks
{
    public static IEnumerable<Check> All(string content) =>
        [new("stories can be read to their end", () => FindFaults(content))];

    static IEnumerable<string> FindFaults(string content)
    {
        var world = new StoryWorld(content);
        var files = StoryJobs.Files(content);
        var writtenEpisodes = files.Select(Path.GetFileNameWithoutExtension).ToHashSet();
        return [.. files.Select(file => StoryReader.Read(world, file))
                .SelectMany(static story => story.Faults.Concat(story.Flaws)),
            .. world.Episodes.Keys.Where(key => !writtenEpisodes.Contains(key))
                .Select(static key => $"{key}.txt: nobody has written it")];
    }
}
