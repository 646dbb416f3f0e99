using Quorel.Content.Tool;

namespace Quorel.Content.Pictures;

/// <summary>All pictures of the game. The code that draws them counts as input: they are drawn again when it changes.</summary>
public static class PictureJobs
{
    public static IEnumerable<Job> All(string content) =>
    [
        .. AtlasJobs.All(content),
    ];
}
