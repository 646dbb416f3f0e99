/*
 * Fills the asset library from the content folder: atlases, each from a record and the picture of
 * the same name, and JSON templates.
 */
using Quorel.Engine.Assets;
using Quorel.Engine.Widgets;

namespace Quorel.Desktop;

/// <summary>Puts the packed files that the game starts with into its library.</summary>
static class DeliveredAssets
{
    public static void Load(AssetLibrary assets, string content)
    {
        foreach (string record in Directory.GetFiles(Path.Combine(content, "art"), "*.atlas.json"))
        {
            // Cuts off both extensions, so "x.atlas.json" gives "x" and leads to "x.png".
            string name = Path.GetFileName(record)[..^".atlas.json".Length];
            var picture = PictureFile.Read(File.ReadAllBytes(Path.Combine(content, "art", name + ".png")), name)!;
            assets.Put($"Atlas/{name}.atlas", Atlas.Read(File.ReadAllBytes(record), picture));
        }
        string templates = Path.Combine(content, "templates");
        // The key is the path below templates, without extension and with forward slashes on every
        // system: "a\b.json" becomes "a/b".
        foreach (string file in Directory.GetFiles(templates, "*.json", SearchOption.AllDirectories))
            assets.PutJson(Path.ChangeExtension(Path.GetRelativePath(templates, file), null).Replace('\\', '/'), File.ReadAllBytes(file));
    }
}
