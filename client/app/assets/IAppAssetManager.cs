using Request = Quorel.Assets.AppResourceManager.Request;

namespace Quorel.Assets;

/// <summary>
/// The downloaded assets, as the resource facade and the start-up use them. Paths may be written with any capitals.
/// </summary>
public interface IAppAssetManager
{
    /// <summary>No manifest is in use: only what was delivered with the program can be loaded.</summary>
    bool IsLocalOnly { get; set; }

    /// <summary>The player asked for downloaded files to be deleted, which is still to be done.</summary>
    bool IsCacheClear { get; set; }

    /// <summary>The core files were fetched in this run.</summary>
    bool IsDownloadLocalAsset { get; set; }

    /// <summary>Downloads are queued or running.</summary>
    bool IsDownload { get; }

    /// <summary>A manifest is stored and its record is whole.</summary>
    bool IsManifestChecksum { get; }

    /// <summary>Of the manifest in use; 0 without one.</summary>
    uint Version { get; }
    string UrlRoot { get; }

    /// <summary>The version that the server wants the client to use.</summary>
    uint SeverResourseVersion { get; }

    /// <summary>Full path of the stored manifest.</summary>
    string PathManifest { get; }

    /// <summary>Begins to read the stored manifest.</summary>
    void ReadStorageManifest();
    void LoadStorageManifest();
    void DownloadManifest();

    /// <summary>Forgets the manifest's record, so that the manifest is fetched anew.</summary>
    void DeleteSaveData();

    /// <summary>Null for a path that names no container.</summary>
    T? Load<T>(string path, Tag tagName) where T : class;
    Request? LoadAsync<T>(string path, Tag tagName, Action<T?>? del) where T : class;
    /// <summary>Something that was asked for lies on the device and is still to come.</summary>
    bool IsLoading { get; }

    Request? LoadRequest<T>(string path, Tag tagName, Action<T?>? del) where T : class;

    /// <summary>Null for a path that the manifest doesn't list.</summary>
    Request? Download(string path, Tag tagName, Action<string>? del);
    Request DownloadUrl(string url, string pathStorage, Tag tagName, Action<string>? del);
    Request DownloadUrlNoUI(string url, string pathStorage, Tag tagName, Action<string>? del);
    void CacheClear(Tag tagName);
    bool IsDownloaded(string path);
    bool IsNeedVerify(string path);

    /// <summary>
    /// Looks over on another thread what is stored under names that begin so, before somebody asks and has to wait for
    /// that.
    /// </summary>
    void VerifyAhead(string path);
    uint GetAssetSize(string path);

    /// <summary>The signature that the manifest lists for a file with code; null for any other.</summary>
    /// <param name="name">As the manifest spells it.</param>
    byte[]? GetSignature(string name);
    List<string> GetAllAssets();

    /// <summary>Copies sounds and movies out of the package.</summary>
    void CopyBaniry();

    void Release(object obj, Tag tagName);
    void ReleaseTags(Tag tagName);
    void ReleaseAll();

    /// <summary>Stops every load and download.</summary>
    void AbortAll();

    /// <summary>Stops the downloads that show no progress.</summary>
    void AbortNoUIAll();

    // What becomes of downloads that failed.
    void CancelOrder();
    void RetryOrder();
    void FreezeOrder();

    /// <summary>One frame's work.</summary>
    void Update();

    /// <summary>Closes the files whose objects are loaded.</summary>
    void Unload();
}
