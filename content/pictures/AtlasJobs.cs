using Quorel.Content.Tool;

namespace Quorel.Content.Pictures;

/// <summary>
/// The interface kit: `common` holds what every screen needs, `play` and `company` the parts of the two halves of the game,
/// so that a screen draws from two pictures at most. `failures` lies apart since the start is quicker without it.
/// </summary>
public static class AtlasJobs
{
    static readonly Dictionary<string, string[]> Atlases = new()
    {
        ["common"] = ["chrome", "windows", "controls", "icons", "numbers", "cards", "marks", "effects", "board"],
        ["start"] = ["start"],
        ["failures"] = ["failures"],
        ["play"] = ["play"],
        ["company"] = ["company", "bloom"],
    };

    public static IEnumerable<Job> All(string content)
    {
        foreach (var (name, kits) in Atlases)
        {
            string[] files = [.. kits.Select(kit => Path.Combine(content, "art", "ui", $"kit-{kit}.svg"))];
            string[] inputs = [.. files, .. PictureJobs.Code(content, "AtlasSheet", "KitFile", "Skyline", "SvgFile")];
            yield return new($"Atlas/{name}.atlas", inputs, "", path => new AtlasSheet(files.SelectMany(KitFile.Read)).Write(path));
        }
    }

    /// <summary>Every part with the name of its atlas.</summary>
    public static IEnumerable<(string Atlas, AtlasSprite Sprite)> Sprites(string content) =>
        from atlas in Atlases
        from kit in atlas.Value
        from sprite in KitFile.Read(Path.Combine(content, "art", "ui", $"kit-{kit}.svg"))
        select (atlas.Key, sprite);
}
