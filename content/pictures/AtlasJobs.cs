using Quorel.Content.Tool;

namespace Quorel.Content.Pictures;

/// <summary>
/// The interface kit: `common` holds what every screen needs, `play` and `company` the parts that several features
/// share. `start`, `curtain` and `failures` lie apart, since the start is quicker the less it reads: the splash shows
/// the first, the title the second. Every other file kit-FEATURE.svg is an atlas of its own, which comes and goes with
/// the templates that use it, so that a screen draws from two or three pictures.
/// </summary>
public static class AtlasJobs
{
    static readonly Dictionary<string, string[]> s_sharedAtlases = new()
    {
        ["common"] = ["chrome", "windows", "controls", "icons", "numbers", "cards", "marks", "effects", "board"],
        ["start"] = ["start"],
        ["curtain"] = ["curtain"],
        ["failures"] = ["failures"],
        ["play"] = ["play"],
        ["company"] = ["company", "bloom"],
    };

    public static IEnumerable<Job> All(string contentFolder)
    {
        foreach (var (name, kits) in Atlases(contentFolder))
        {
            string[] files = [.. kits.Select(kit => FileOf(contentFolder, kit))];
            string[] inputs = [.. files, .. PictureJobs.FindCodeFiles(contentFolder, "AtlasSheet", "KitFile")];
            yield return new(PathOf(name), inputs, Settings: "",
                path => new AtlasSheet(files.SelectMany(KitFile.Read)).Write(path));
        }
    }

    /// <summary>Every sprite of the kit, with the name of its atlas.</summary>
    public static IEnumerable<(string Atlas, AtlasSprite Sprite)> Sprites(string contentFolder) =>
        from atlas in Atlases(contentFolder)
        from kit in atlas.Value
        from sprite in KitFile.Read(FileOf(contentFolder, kit))
        select (atlas.Key, sprite);

    /// <summary>
    /// The path of an atlas in the game. Shared atlases come with the program and stay loaded; a feature's own atlas is
    /// downloaded and released.
    /// </summary>
    public static string PathOf(string name)
    {
        bool isShared = s_sharedAtlases.ContainsKey(name) || name is "puppet" or "guide";
        return isShared ? $"Atlas/{name}.atlas" : $"Img/Kit/{name}.atlas";
    }

    static IEnumerable<KeyValuePair<string, string[]>> Atlases(string contentFolder)
    {
        var sharedKits = s_sharedAtlases.Values.SelectMany(static kits => kits).ToHashSet();
        return s_sharedAtlases.Concat(Directory.GetFiles(Path.Combine(contentFolder, "art", "ui"), "kit-*.svg")
            .Select(static file => Path.GetFileNameWithoutExtension(file)["kit-".Length..])
            .Where(kit => !sharedKits.Contains(kit)).Order(StringComparer.Ordinal)
            .Select(static kit => KeyValuePair.Create<string, string[]>(kit, [kit])));
    }

    static string FileOf(string contentFolder, string kit) =>
        Path.Combine(contentFolder, "art", "ui", $"kit-{kit}.svg");
}
