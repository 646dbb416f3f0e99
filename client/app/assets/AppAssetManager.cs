using Request = Quorel.Assets.AppResourceManager.Request;

namespace Quorel.Assets;

/// <summary>Knows what the content server offers and what of it lies on the device, and downloads the rest.</summary>
public sealed partial class AppAssetManager : IAppAssetManager
{
    public const string StorageName = "Asset/", PathResource = "resource/", PlatformName = "Android";
    const string ManifestName = "manifest", ManifestTempName = "manifest.temp", SaveKeyChecksum = "ManifestChecksum",
        SaveKeyVersion = "ManifestVersion";

    static LocalizedString.ServerURL? s_serverUrlSource;
    static string s_serverUrl = "";

    /// <summary>The files of the manifest by full name, in lower case.</summary>
    readonly Dictionary<string, AppAsset> m_assets = new(StringComparer.OrdinalIgnoreCase);
    readonly Dictionary<string, AppAssetBundle> m_bundles = new(StringComparer.OrdinalIgnoreCase);
    readonly AppAssetBundleManager m_bundleManager;

    public AppAssetManager()
    {
        m_bundleManager = new(this);
        // The cache folder holds unfinished downloads of the last run. If they can't be deleted, they only take room.
        try { if (Directory.Exists(PathCache)) Directory.Delete(PathCache, recursive: true); }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { App.LogWarning(e.Message); }
    }

    /// <summary>The addresses of the content server.</summary>
    public static LocalizedString.ServerURL ResourceUrl => SysRequestNetWorkConfig.Resource;

    /// <summary>The address of the content server that new downloads use.</summary>
    public static string ServerUrl
    {
        get
        {
            if (s_serverUrlSource == ResourceUrl) return s_serverUrl;
            s_serverUrlSource = ResourceUrl;
            return s_serverUrl = ResourceUrl.Next();
        }
    }

    public static string PathPrivate => AppPath.Private + StorageName;

    /// <summary>The folder for unfinished downloads.</summary>
    public static string PathCache => AppPath.Cache + StorageName;
    public static string BannerUrl => ApiCommManager.Instance?.DataStoreReader.InfoConfig?.body?.base_url_image ?? "";
    public string PathManifest => PathPrivate + ManifestName;
    static string PathManifestTemp => PathPrivate + ManifestTempName;

    public uint SeverResourseVersion =>
        uint.TryParse(ApiCommManager.Instance?.DataStoreReader.VersionResource?.body?.version, NumberStyles.None,
            CultureInfo.InvariantCulture, out uint version)
            ? version
            : 0;

    /// <summary>The address of the folder with the server's present manifest.</summary>
    public string UrlRoot => $"{ServerUrl}{PlatformName}/{SeverResourseVersion}/";

    /// <summary>The address of the folder with files that belong to no version.</summary>
    public string Url => GetUrl(0);

    /// <param name="resourceVersion">The resource version of the file, or 0 when it belongs to none.</param>
    public static string GetUrl(uint resourceVersion) =>
        ServerUrl + PlatformName + (resourceVersion == 0 ? "" : $"/{resourceVersion}") + "/" + PathResource;

    public bool IsLocalOnly { get; set; } = true;
    public bool IsCacheClear { get; set; }
    public bool IsDownloadLocalAsset { get; set; }
    public IReadOnlyDictionary<string, AppAsset> Assets => m_assets;
    public IReadOnlyDictionary<string, AppAssetBundle> Bundles => m_bundles;

    public AppAsset? getAsset(string path) => m_assets.GetValueOrDefault(path);
    public AppAssetBundle? getAssetBundle(string path) => m_bundles.GetValueOrDefault(path);
    public bool IsDownloaded(string path) =>
        getAsset(path) is { } asset
            && (asset is AppAssetBundle bundle ? bundle.IsFullyDownloaded : asset.IsDownloaded());
    public bool IsNeedVerify(string path) =>
        getAsset(path) is { IsFile: false } asset && new AppFileInfo(StorageName + PathResource + asset.Name).Exists;

    public void VerifyAhead(string name)
    {
        var assets = m_assets.Values.Where(asset => !asset.IsFile
            && asset.Name.StartsWith(name, StringComparison.OrdinalIgnoreCase)).ToList();
        BackgroundWork.Run(() => assets.ForEach(static asset => asset.Verify()));
    }

    public uint GetAssetSize(string path) => getAsset(path)?.Size ?? 0;
    public List<string> GetAllAssets() => [.. m_assets.Keys];

    public void CopyBaniry()
    {
        foreach (var (name, asset) in m_assets)
            if ((name.Contains("sound/") || name.Contains("movie/"))
                && asset is { IsInPackage: true } and not AppAssetBundle)
                asset.CopyFromPackage();
    }

    public Request? Download(string path, Tag tagName, Action<string>? onDownloaded) => getAsset(path) switch
    {
        AppAssetBundle bundle => m_bundleManager.Download(tagName, bundle, onDownloaded),
        { } asset => asset.Download(tagName, onDownloaded),
        _ => null,
    };

    public bool IsLoading => m_bundleManager.IsLoading;

    public T? Load<T>(string path, Tag tagName) where T : class =>
        getAssetBundle(path) is { } bundle ? m_bundleManager.Load<T>(tagName, bundle) : null;

    public Request? LoadAsync<T>(string path, Tag tagName, Action<T?>? onLoaded) where T : class =>
        getAssetBundle(path) is { } bundle ? m_bundleManager.LoadAsync(tagName, bundle, onLoaded) : null;

    public Request? LoadRequest<T>(string path, Tag tagName, Action<T?>? onLoaded) where T : class =>
        getAssetBundle(path) is { } bundle ? m_bundleManager.LoadQueue(tagName, bundle, onLoaded) : null;

    public void Release(object obj, Tag tagName) => m_bundleManager.Release(obj, tagName);
    public void ReleaseAll() => m_bundleManager.ReleaseAll();

    public void ReleaseTags(Tag tagName)
    {
        m_bundleManager.ReleaseTags(tagName);
        abortOrder(tagName);
    }

    /// <summary>Does nothing: containers are read whole when they open, so no file is left to be closed.</summary>
    public void Unload() { }

    public void Update()
    {
        updateOrder();
        m_bundleManager.Update();
    }

    /// <summary>Deletes the folders that <see cref="CacheClearAsset"/> names, if the player has asked for it.</summary>
    public void CacheClear(Tag tagName)
    {
        if (!IsCacheClear) return;
        IsCacheClear = false;
        if (Load<CacheClearAsset>(CacheClearAsset.AssetPath, tagName) is not { } cacheClear) return;
        foreach (string path in cacheClear.paths)
        {
            string folder = path.ToLowerInvariant().Trim('/');
            if (!IsSafePath(folder)) continue;
            foreach (var (name, asset) in m_assets)
                if (name.StartsWith(folder + "/", StringComparison.Ordinal)) asset.ClearVerify();
            var storedFolder = new AppDirectoryInfo(StorageName + PathResource + folder);
            if (storedFolder.Exists) storedFolder.Delete(recursive: true);
        }
    }
}
