using Quorel.Content.Tool;

namespace Quorel.Content.Pictures;

public static class PictureChecks
{
    public static IEnumerable<Check> All(string content) =>
    [
        new("every sprite has a name of its own",
            () => AtlasJobs.Sprites(content).GroupBy(one => one.Sprite.Name).Where(group => group.Count() > 1)
                .Select(group => $"{group.Key} is in {string.Join(", ", group.Select(one => one.Atlas))}")),
    ];
}
