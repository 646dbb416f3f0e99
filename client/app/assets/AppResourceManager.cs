namespace Quorel.Assets;

/// <summary>
/// Loads and downloads assets by path, for an owner named by a tag. Downloaded assets come before those that were
/// delivered with the program. While no manifest is in use, those delivered under "Asset/" come first.
/// </summary>
public sealed partial class AppResourceManager : SingletonComponent<AppResourceManager>
{
    sealed class LocalRequestRequest(Tag tagName)
    {
        public readonly Tag m_tagName = tagName;
        public Request? m_request;
        public Action? m_del;

        public void Abort()
        {
            m_del = null;
            m_request?.Finish();
            m_request = null;
        }
    }

    /// <summary>The number of queued loads from the program's own assets that are served in a frame.</summary>
    const int LocalRequestUpdateCount = 1;

    readonly LinkedList<LocalRequestRequest> m_localRequestRequests = [];
    readonly List<(Request Request, Action HandOver)> m_localAsyncRequests = [];
    IAppAssetManager? m_assetManager;

    public static IAppAssetManager? AssetManager
    {
        get => Instance?.m_assetManager;
        set => (Instance ?? throw new InvalidOperationException("Start the program first")).m_assetManager = value;
    }

    public static bool IsLocalOnly => AssetManager?.IsLocalOnly ?? true;
    public static bool IsDownload => AssetManager is { IsDownload: true };
    public static bool IsLoading =>
        AssetManager is { IsLoading: true } || Instance is { m_localRequestRequests.Count: > 0 };
    public static uint Version => AssetManager?.Version ?? 0;
    public static string UrlRoot => AssetManager?.UrlRoot ?? "";

    /// <summary>Whether the player has asked to delete downloaded files, which is still to be done.</summary>
    public static bool IsCacheClear
    {
        get => AssetManager is { IsCacheClear: true };
        set { if (AssetManager is { } assets) assets.IsCacheClear = value; }
    }

    /// <summary>Begins to read the stored manifest on another thread.</summary>
    public static void ReadAhead() => AssetManager?.ReadStorageManifest();

    /// <summary>Takes the stored manifest into use.</summary>
    public static void Setup() => AssetManager?.LoadStorageManifest();

    /// <summary>Makes the next start download the manifest anew.</summary>
    public static void DeleteSaveData() => AssetManager?.DeleteSaveData();

    /// <summary>Loads an asset. Returns null when there is none of this type at the path.</summary>
    public static T? Load<T>(string path, Tag? tagName) where T : class
    {
        if (tagName == null) App.LogFatal(DescribeUntagged(path));
        return (IsLocalOnly ? null : AssetManager!.Load<T>(path, tagName ?? default)) ?? LoadLocal<T>(path);
    }

    /// <summary>Loads the asset at the path, whatever its type.</summary>
    [ForPatches] public static object? Load(string path, Tag tagName) => Load<object>(path, tagName);

    /// <summary>Loads an asset at the same time as others. The callback gets the asset, or null.</summary>
    public static Request LoadAsync<T>(Action<T?>? onLoaded, string path, Tag? tagName) where T : class
    {
        if (tagName == null) App.LogFatal("AppResourceManager loadAsync tagName null");
        if (!IsLocalOnly && AssetManager!.LoadAsync(path, tagName ?? default, onLoaded) is { } container)
            return container;
        string localPath = IsLocalOnly ? "Asset/" + LocalPath(path) : LocalPath(path);
        var request = new Request(static () => App.Assert("LocalAsync: Forbid Abort!!"));
        Instance!.m_localAsyncRequests.Add((request, () => onLoaded?.Invoke(Scene.Current.Assets.Get<T>(localPath))));
        return request;
    }

    /// <summary>Loads an asset when its turn comes, so that many pictures don't hold up a frame.</summary>
    public static Request LoadRequest<T>(Action<T?>? onLoaded, string path, Tag? tagName) where T : class
    {
        if (tagName == null) App.LogFatal("AppResourceManager loadRequest tagName null");
        return (IsLocalOnly ? null : AssetManager!.LoadRequest(path, tagName ?? default, onLoaded))
            ?? LoadLocalRequest(onLoaded, path, tagName ?? default);
    }

    static Request LoadLocalRequest<T>(Action<T?>? onLoaded, string path, Tag tagName) where T : class
    {
        var entry = new LocalRequestRequest(tagName) { m_del = () => onLoaded?.Invoke(LoadLocal<T>(path)) };
        Instance!.m_localRequestRequests.AddLast(entry);
        return entry.m_request = new Request(entry.Abort);
    }

    /// <summary>Drops the tag's queued loads of assets that were delivered with the program.</summary>
    [ForPatches] public void AbortLocalRequest(Tag tagName)
    {
        for (var node = m_localRequestRequests.First; node != null;)
        {
            var nextNode = node.Next;
            if (node.Value.m_tagName == tagName)
            {
                node.Value.Abort();
                m_localRequestRequests.Remove(node);
            }
            node = nextNode;
        }
    }

    /// <summary>
    /// Downloads an asset unless it lies on the device. Returns null when the manifest doesn't list the asset, which
    /// will never come then.
    /// </summary>
    public static Request? Download(string path, Tag tagName, Action<string>? onDownloaded = null) =>
        AssetManager?.Download(WithExtension(path), tagName, onDownloaded);

    /// <summary>Adds the ending to the path of a template that is named without one.</summary>
    public static string WithExtension(string path) =>
        path.StartsWith("Prefab/", StringComparison.OrdinalIgnoreCase) && !Path.HasExtension(path)
            ? path + ".prefab"
            : path;

    /// <summary>Downloads an address into a file, with progress and error dialog.</summary>
    [ForPatches] public static Request? DownloadUrl(string url, string pathStorage,
        Tag tagName, Action<string>? onDownloaded = null) =>
        AssetManager?.DownloadUrl(url, pathStorage, tagName, onDownloaded);

    /// <summary>Downloads an address into a file, without progress and error dialog.</summary>
    public static Request? DownloadUrlNoUI(string url, string pathStorage, Tag tagName,
        Action<string>? onDownloaded = null) => AssetManager?.DownloadUrlNoUI(url, pathStorage, tagName, onDownloaded);

    public static void DownloadCacheClear(Tag tagName) => Download("DataAsset/CacheClear/CacheClear.asset", tagName);
    public static void CacheClear(Tag tagName) => AssetManager?.CacheClear(tagName);

    /// <summary>Returns whether the asset was delivered with the program.</summary>
    public static bool IsDelivered(string path) => LoadLocal<object>(path) != null;

    /// <summary>Returns whether the file lies on the device and is whole.</summary>
    public static bool IsDownloaded(string path) => AssetManager?.IsDownloaded(path) ?? false;
    public static bool IsNeedVerify(string path) => AssetManager?.IsNeedVerify(path) ?? false;
    public static uint GetAssetSize(string path) => AssetManager?.GetAssetSize(path) ?? 0;
    public List<string> GetAllAssets() => m_assetManager?.GetAllAssets() ?? [];

    /// <summary>Copies sounds and movies out of the package, where their players can't read them.</summary>
    [ForPatches] public void CopyBaniry() => m_assetManager?.CopyBaniry();

    public static void ReleaseTags(Tag tagName) => AssetManager?.ReleaseTags(tagName);

    /// <summary>Gives up one of the tag's holds on the container that the object came from.</summary>
    public static void Release(object? obj, Tag? tagName)
    {
        if (obj != null && tagName is { } tag) AssetManager?.Release(obj, tag);
    }

    protected override void onAwake() => m_assetManager = new AppAssetManager();

    protected override void onDestroy() => m_assetManager?.AbortAll();

    protected override void Begin() => Run(UnloadAtFrameEnds());

    protected override void Tick(float step)
    {
        for (int servedCount = 0; servedCount < LocalRequestUpdateCount
            && m_localRequestRequests.First is { Value: var entry }; servedCount++)
        {
            m_localRequestRequests.RemoveFirst();
            entry.m_request?.Finish();
            entry.m_request = null;
            entry.m_del?.Invoke();
        }
        int requestCount = m_localAsyncRequests.Count;
        for (int i = 0; i < requestCount; i++)
        {
            m_localAsyncRequests[i].Request.Finish();
            m_localAsyncRequests[i].HandOver();
        }
        m_localAsyncRequests.RemoveRange(0, requestCount);
        m_assetManager?.Update();
    }

    IEnumerator UnloadAtFrameEnds()
    {
        while (true)
        {
            yield return Wait.FrameEnd;
            m_assetManager?.Unload();
        }
    }

    static T? LoadLocal<T>(string path) where T : class
    {
        string localPath = LocalPath(path);
        var assets = Scene.Current.Assets;
        return (Instance != null && IsLocalOnly ? assets.Get<T>("Asset/" + localPath) : null)
            ?? assets.Get<T>(localPath);
    }

    static string LocalPath(string path) => path[..^Path.GetExtension(path).Length];

    /// <summary>Returns a message for the log that helps to find the caller who named no tag.</summary>
    static string DescribeUntagged(string path)
    {
        bool isStored = AppPath.ExistsPrivate("Asset/resource/" + path.ToLowerInvariant());
        string tags = AppTagManager.Instance is { } && AppTagManager.Tags is { Count: > 0 } knownTags
            ? string.Concat(knownTags.Select(tag => tag.Tag).Distinct().Select(tag => tag + ",")) + "}"
            : "";
        return "AppResourceManager load tagName null / "
            + $"AppSceneManager.CurrentScreen = {AppSceneManager.CurrentScreen} / "
            + $"path:{path} / "
            + $"{(isStored ? "ダウンロード済" : "未ダウンロード")} / {Sys.GetLastScene()} / " // downloaded or not
            + $"[Tag]{{{tags} /NetworkError:{DialogNetworkError.IsActive} "
            + $"/ResourceError:{AppResource.IsErrorShown}";
    }
}
