using Quorel.Engine.Assets;

namespace Quorel.Assets;

// The manifest in use, its checksum and version in the settings, and the table of the manifest's files.
public sealed partial class AppAssetManager
{
    /// <summary>The most letters of a file's full name, which is also a key in the settings.</summary>
    const int MaxNameLength = 239;

    AppManifestData? m_manifest;

    public uint Version => m_manifest?.version ?? 0;
    public bool IsManifestChecksum => getChecksum(out _, out _);

    public byte[]? GetSignature(string name) =>
        m_manifest?.binarys.FirstOrDefault(file => $"{m_manifest.dirs[file.dirId]}/{file.name}".Equals(name,
            StringComparison.OrdinalIgnoreCase))?.signature;

    /// <summary>The stored manifest while another thread reads it, otherwise null.</summary>
    Task<AppManifestData?>? m_storedManifest;

    public void ReadStorageManifest()
    {
        bool hasSupportedManifest = getChecksum(out ulong checksum, out int version)
            && version >= App.ManifestSupportVersion;
        m_storedManifest = Task.Run(() =>
        {
            if (!hasSupportedManifest) return null;
            byte[]? bytes = new AppFileInfo(StorageName + ManifestName).Read()?.ToArray();
            return bytes != null && checksum == Fnv.Hash64(bytes) ? loadManifest(bytes) : null;
        });
    }

    /// <summary>Takes the stored manifest into use, or deletes it when it is broken or too old for this game.</summary>
    public void LoadStorageManifest()
    {
        if (m_storedManifest == null) ReadStorageManifest();
        var manifest = m_storedManifest!.GetAwaiter().GetResult();
        m_storedManifest = null;
        if (manifest != null)
        {
            ApplyManifest(manifest);
            return;
        }
        if (File.Exists(PathManifest)) File.Delete(PathManifest);
        DeleteSaveData();
        IsLocalOnly = true;
    }

    /// <summary>Fetches the manifest, unless one is in use.</summary>
    public void DownloadManifest()
    {
        IsLocalOnly = !IsManifestChecksum;
        if (IsLocalOnly) DownloadUrl(UrlRoot + ManifestName, PathManifestTemp, AppTag.Singleton, setupManifest);
    }

    void setupManifest(string path)
    {
        if (!File.Exists(path))
        {
            AppResource.OpenErrorDialog(AppResource.ErrorType.FileNotFound, path);
            return;
        }
        byte[] bytes = File.ReadAllBytes(path);
        if (loadManifest(bytes) is not { } manifest)
        {
            File.Delete(path);
            AppResource.OpenErrorDialog(AppResource.ErrorType.NoAssetBundle, path);
            return;
        }
        try { File.Move(path, PathManifest, overwrite: true); }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            AppResource.OpenErrorDialog(AppResource.ErrorType.FileNotFound, PathManifest);
            return;
        }
        ForgetFailures();
        ApplyManifest(manifest);
        AppSaveDataManager.SetString(SaveKeyChecksum, Fnv.Hash64(bytes).ToString(CultureInfo.InvariantCulture));
        AppSaveDataManager.SetInt(SaveKeyVersion, (int)manifest.version);
        AppSaveDataManager.Save();
        IsLocalOnly = false;
    }

    /// <summary>
    /// Reads a manifest. Returns null when the bytes are no manifest, or one that names files outside of its folder or
    /// containers that can't be opened.
    /// </summary>
    static AppManifestData? loadManifest(byte[] bytes)
    {
        try
        {
            return AssetContainer.Open(bytes)?.Read(typeof(AppManifestData), Scene.Current.Assets)
                is AppManifestData manifest && IsValid(manifest)
                ? manifest
                : null;
        }
        catch (Exception e) when (e is InvalidDataException or System.Text.Json.JsonException)
        {
            App.LogWarning($"The manifest can't be read: {e.Message}");
            return null;
        }
    }

    static bool IsValid(AppManifestData data) =>
        data.binarys.Concat(data.assets)
            .All(file => file.dirId < data.dirs.Length && IsSafePath($"{data.dirs[file.dirId]}/{file.name}"))
            && data.assets.All(asset => asset.dependencies.All(index => index < data.assets.Length))
            && data.FindCyclicAsset() == null;

    static bool IsSafePath(string name) =>
        name.Length is > 0 and <= MaxNameLength && !name.Contains('\\') && !name.Contains(':') && !name.Contains('\0')
            && name.Split('/').All(static part => part is not ("" or "." or ".."));

    bool getChecksum(out ulong checksum, out int version)
    {
        (checksum, version) = (0, 0);
        if (!AppSaveDataManager.IsString(SaveKeyChecksum) || !AppSaveDataManager.IsInt(SaveKeyVersion)) return false;
        if (ulong.TryParse(AppSaveDataManager.GetString(SaveKeyChecksum, ""), NumberStyles.None,
            CultureInfo.InvariantCulture, out checksum))
        {
            version = AppSaveDataManager.GetInt(SaveKeyVersion, 0);
            return true;
        }
        DeleteSaveData();
        IsLocalOnly = true;
        return false;
    }

    /// <summary>Makes the next start download the manifest anew. Until then the present one stays in use.</summary>
    public void DeleteSaveData()
    {
        AppSaveDataManager.DeleteString(SaveKeyChecksum);
        AppSaveDataManager.DeleteInt(SaveKeyVersion);
        AppSaveDataManager.Save();
    }

    /// <summary>
    /// Brings the table of files to the manifest's state: unchanged files stay as they are, changed ones are deleted,
    /// and so are those that the manifest no longer lists.
    /// </summary>
    void ApplyManifest(AppManifestData manifest)
    {
        m_manifest = manifest;
        m_bundleManager.ReleaseAll();
        foreach (var asset in m_assets.Values) asset.IsDestroyEntry = true;
        foreach (var file in manifest.binarys)
            AddFile(manifest, file,
                name => new AppAsset(this, name, file.checksum, file.size, file.version, file.localStreaming));
        var bundles = manifest.assets.Select(file => (AppAssetBundle)AddFile(manifest, file,
            name => new AppAssetBundle(this, name, file.checksum, file.size,
                file.isProtect, file.version, file.localStreaming))).ToList();
        for (int i = 0; i < bundles.Count; i++)
            bundles[i].Dependencies = [.. manifest.assets[i].dependencies.Select(index => bundles[(int)index])];

        foreach (var (name, asset) in m_assets.Where(static entry => entry.Value.IsDestroyEntry).ToList())
        {
            asset.Destroy();
            m_assets.Remove(name);
        }
        m_bundles.Clear();
        foreach (var bundle in bundles) m_bundles[bundle.Name] = bundle;
    }

    AppAsset AddFile(AppManifestData manifest, AppManifestData.Info file, Func<string, AppAsset> makeAsset)
    {
        string name = $"{manifest.dirs[file.dirId]}/{file.name}";
        if (m_assets.TryGetValue(name, out var knownAsset))
        {
            bool wasBundle = knownAsset is AppAssetBundle, isBundle = file is AppManifestData.Asset;
            bool isSameFile = wasBundle == isBundle && knownAsset.IsSame(file.size, file.checksum);
            if (isSameFile)
            {
                knownAsset.IsDestroyEntry = false;
                return knownAsset;
            }
            knownAsset.Destroy();
        }
        return m_assets[name] = makeAsset(name);
    }
}
