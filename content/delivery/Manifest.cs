using System.Text.Json;
using Quorel.Assets;
using Quorel.Engine.Assets;

namespace Quorel.Content.Delivery;

/// <summary>
/// Lists everything in `resource/` for the client, in the container `manifest`; the file `version` beside it holds the
/// resource version. Versions are seconds since 2020, so they grow also when the packed folder was deleted in between.
/// </summary>
public static class Manifest
{
    static readonly DateTime VersionEpoch = new(2020, 1, 1, 0, 0, 0, DateTimeKind.Utc);

    /// <summary>Writes the manifest anew when a file was added, changed or removed.</summary>
    /// <param name="unfinishedFiles">Files that are still being made. Their length and checksum are 0: the client takes
    /// them as they come.</param>
    public static void Update(string folder, IReadOnlyList<string>? unfinishedFiles = null)
    {
        string resources = Path.Combine(folder, "resource"), file = Path.Combine(folder, "manifest");
        if (!Directory.Exists(resources)) return;
        var oldManifest = AssetContainer.Open(file)?.Read(typeof(AppManifestData), new()) as AppManifestData;
        var manifestWriteTime = oldManifest == null ? default : File.GetLastWriteTimeUtc(file);
        var knownEntries = oldManifest == null
            ? []
            : oldManifest.binarys.Concat(oldManifest.assets)
                .ToDictionary(entry => $"{oldManifest.dirs[entry.dirId]}/{entry.name}");

        var foundFiles = new DirectoryInfo(resources).GetFiles("*", SearchOption.AllDirectories)
            .Concat(unfinishedFiles?.Select(name => new FileInfo(Path.Combine(folder, name))) ?? [])
            .Select(info => (Name: Containers.GetRelativePath(resources, info.FullName), File: info))
            .OrderBy(resource => resource.Name, StringComparer.Ordinal).ToList();
        // The manifest must be two seconds newer than all files, since a file may have changed again right after the
        // manifest was written. A manifest from the future was written while the computer's date was wrong.
        if (foundFiles.Count == knownEntries.Count && manifestWriteTime <= DateTime.UtcNow
            && foundFiles.All(resource => knownEntries.ContainsKey(resource.Name)
                && resource.File.LastWriteTimeUtc.AddSeconds(2) < manifestWriteTime))
            return;

        var manifest = new AppManifestData { version = oldManifest?.version ?? 0 };
        manifest.dirs = [.. foundFiles.Select(resource => FolderOf(resource.Name)).Distinct()];
        var entries = foundFiles.AsParallel().AsOrdered()
            .Select(resource => CreateEntry(resource.Name, resource.File, manifest, folder,
                knownEntries.GetValueOrDefault(resource.Name)))
            .ToList();
        var infos = entries.ConvertAll(entry => entry.Info);
        manifest.binarys = [.. infos.Where(info => info is not AppManifestData.Asset)];
        manifest.assets = [.. infos.OfType<AppManifestData.Asset>()];
        LinkDependencies(manifest, entries);

        bool hasSameEntries = oldManifest != null && ToJson(manifest).AsSpan().SequenceEqual(ToJson(oldManifest));
        if (hasSameEntries)   // only the times of files changed
        {
            File.SetLastWriteTimeUtc(file, DateTime.UtcNow);
            return;
        }
        manifest.version = Math.Max(ToVersion(DateTime.UtcNow), manifest.version + 1);
        ReplaceFile(file, AssetContainer.Write("manifest", AssetKind.Data, [], ToJson(manifest)));
        ReplaceFile(Path.Combine(folder, "version"), System.Text.Encoding.ASCII.GetBytes(manifest.version.ToString()));
    }

    static (AppManifestData.Info Info, IReadOnlyList<string> Uses) CreateEntry(string name, FileInfo file,
        AppManifestData manifest, string folder, AppManifestData.Info? knownEntry)
    {
        var nameAndDir = (Path.GetFileName(name), (ushort)Array.IndexOf(manifest.dirs, FolderOf(name)));
        if (!file.Exists)
        {
            var emptyEntry = Containers.IsPicture(name) ? new AppManifestData.Asset() : new AppManifestData.Info();
            (emptyEntry.name, emptyEntry.dirId) = nameAndDir;
            return (emptyEntry, []);
        }
        var bytes = File.ReadAllBytes(file.FullName);
        bool isProtected = bytes.AsSpan().StartsWith(Containers.ProtectedMark);
        ulong checksum = Fnv.Hash64(bytes);
        if (isProtected) AssetContainer.Signature.CopyTo(bytes);
        var container = AssetContainer.Open(bytes);
        var info = container == null
            ? new AppManifestData.Info()
            : new AppManifestData.Asset { isProtect = isProtected };
        (info.name, info.dirId) = nameAndDir;
        info.checksum = checksum;
        info.size = (uint)bytes.Length;
        info.version = knownEntry?.checksum == checksum && knownEntry.size == info.size
            ? knownEntry.version
            : ToVersion(file.LastWriteTimeUtc);
        if (CodeKey.IsCode(name))
            info.signature = knownEntry?.signature is { } oldSignature && CodeKey.HasSigned(bytes, oldSignature)
                ? oldSignature
                : CodeKey.Sign(bytes);
        info.localStreaming = File.Exists(Path.Combine(folder, "package", "AssetBundle", name));
        return (info, container?.Dependencies ?? []);
    }

    static string FolderOf(string name) => name[..Math.Max(0, name.LastIndexOf('/'))];

    /// <summary>Gives each asset the indices of the assets that its container refers to.</summary>
    static void LinkDependencies(AppManifestData manifest,
        List<(AppManifestData.Info Info, IReadOnlyList<string> Uses)> entries)
    {
        var indexByPath = new Dictionary<string, uint>();
        foreach (var (assetIndex, asset) in manifest.assets.Index())
            indexByPath.Add($"{manifest.dirs[asset.dirId]}/{asset.name}", (uint)assetIndex);
        foreach (var (info, uses) in entries.Where(entry => entry.Uses.Count > 0))
            ((AppManifestData.Asset)info).dependencies = [.. uses.Select(path => path.ToLowerInvariant())
                .Where(indexByPath.ContainsKey).Select(path => indexByPath[path])];
        if (manifest.FindCyclicAsset() is { } cyclicAsset)
            throw new InvalidDataException(
                $"{cyclicAsset.name} refers to itself by way of others: nobody could open it.");
    }

    static byte[] ToJson(AppManifestData manifest) => JsonSerializer.SerializeToUtf8Bytes(manifest, AssetLibrary.Json);

    static uint ToVersion(DateTime time) => (uint)(time - VersionEpoch).TotalSeconds;

    static void ReplaceFile(string file, byte[] bytes)
    {
        File.WriteAllBytes(file + ".new", bytes);
        File.Move(file + ".new", file, overwrite: true);
    }
}
