using System.Text;
using System.Text.RegularExpressions;
using Quorel.Engine.Assets;

namespace Quorel.Content.Delivery;

/// <summary>
/// Turns authored files into containers. A file's name is the asset's path: pictures, atlases, and JSON text with one
/// of the endings below. What is downloaded goes to `resource/`, what the program brings along to `package/resources/`;
/// some go to both.
/// </summary>
public static partial class Containers
{
    /// <summary>
    /// The version of the containers. A new one packs everything again, after changes to the containers or to where
    /// files go.
    /// </summary>
    public const string Version = "2";

    static readonly string[] TextEndings = [".prefab", ".asset", ".anim", ".shader", ".mat"];

    /// <summary>
    /// Folders of assets that are downloaded. All others come with the program, and stay in its library for good.
    /// </summary>
    static readonly string[] DownloadedFolders = ["DataAsset/", "Img/", "Prefab/"];

    /// <summary>
    /// Downloaded assets of which the program also brings a copy, for the time before and between downloads. The copy
    /// lies under "Asset/", so that it stays when the downloaded asset is released.
    /// </summary>
    static readonly string[] CopiedFolders = ["DataAsset/", "Prefab/"];

    /// <summary>Folders whose files are delivered as they are.</summary>
    static readonly string[] PlainFolders = ["resource/", "package/", "server/", "banner/", "scout/", "news/"];

    /// <summary>
    /// Stands in place of the signature in data that shouldn't be opened by others' tools. The loader puts the
    /// signature back.
    /// </summary>
    public static ReadOnlySpan<byte> ProtectedMark => "TeslOvo"u8;

    /// <summary>Replaces the authored files in a folder by their containers.</summary>
    public static void WrapFiles(string folder)
    {
        foreach (var file in Directory.GetFiles(folder, "*", SearchOption.AllDirectories))
        {
            var path = GetRelativePath(folder, file);
            if (KindOf(path) is not { } assetKind) continue;
            var content = File.ReadAllBytes(file);
            File.Delete(file);
            string[] usedAssets = assetKind == AssetKind.Data ? FindUsedAssets(path, content) : [];
            bool isDownloaded = DownloadedFolders.Any(path.StartsWith);
            if (isDownloaded)
            {
                var container = AssetContainer.Write(path, assetKind, usedAssets, content);
                if (path.StartsWith("DataAsset/")) ProtectedMark.CopyTo(container);
                Write(Path.Combine(folder, "resource", path.ToLowerInvariant()), container);
            }
            if (isDownloaded && !CopiedFolders.Any(path.StartsWith)) continue;
            var packagePath = isDownloaded ? "Asset/" + path : path;
            Write(Path.Combine(folder, "package", "resources", packagePath.ToLowerInvariant()),
                AssetContainer.Write(packagePath, assetKind, usedAssets, content));
        }
    }

    /// <summary>A file's path in a folder, with "/" on every system.</summary>
    public static string GetRelativePath(string folder, string file) =>
        Path.GetRelativePath(folder, file).Replace('\\', '/');

    /// <summary>Where the client finds the file of a job, if it is downloaded.</summary>
    public static string GetDeliveredPath(string output) =>
        PlainFolders.Any(output.StartsWith) ? output : "resource/" + output.ToLowerInvariant();

    public static bool IsPicture(string path) => KindOf(path) is AssetKind.Picture or AssetKind.Atlas;

    /// <summary>The kind of asset that a file becomes; null for a file that is delivered as it is.</summary>
    static AssetKind? KindOf(string path)
    {
        if (PlainFolders.Any(path.StartsWith)) return null;
        string ending = Path.GetExtension(path);
        if (TextEndings.Contains(ending)) return AssetKind.Data;
        return ending switch
        {
            ".atlas" => AssetKind.Atlas,
            ".png" => AssetKind.Picture,
            _ => null,
        };
    }

    /// <summary>The paths of other assets that an asset's text mentions.</summary>
    static string[] FindUsedAssets(string path, byte[] text) =>
        [.. AssetPathPattern().Matches(Encoding.UTF8.GetString(text)).Select(match => match.Groups[1].Value)
            .Where(usedPath => usedPath != path).Distinct().Order(StringComparer.Ordinal)];

    static void Write(string file, byte[] container)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllBytes(file, container);
    }

    [GeneratedRegex("\"((?:DataAsset|Img|Prefab)/[^\"\\\\]+\\.[a-z]+)\"")]
    private static partial Regex AssetPathPattern();
}
