using Request = Quorel.Assets.AppResourceManager.Request;

namespace Quorel.Assets;

/// <summary>
/// Downloads and loads the assets of the content server, for <see cref="AppResourceManager"/> and the start-up. Paths
/// may be written with any capitals.
/// </summary>
public interface IAppAssetManager
{
    /// <summary>Whether only the assets delivered with the program can be loaded, as no manifest is in use.</summary>
    bool IsLocalOnly { get; set; }

    /// <summary>Whether the player has asked to delete downloaded files, which is still to be done.</summary>
    bool IsCacheClear { get; set; }

    /// <summary>Whether the files that the program itself needs were downloaded in this run.</summary>
    bool IsDownloadLocalAsset { get; set; }

    /// <summary>Whether downloads are queued or running.</summary>
    bool IsDownload { get; }

    /// <summary>Whether the settings hold the checksum and the version of a stored manifest.</summary>
    bool IsManifestChecksum { get; }

    /// <summary>The version of the manifest in use, or 0 without one.</summary>
    uint Version { get; }
    string UrlRoot { get; }

    /// <summary>The resource version that the server wants the client to use.</summary>
    uint SeverResourseVersion { get; }

    /// <summary>Full path of the stored manifest.</summary>
    string PathManifest { get; }

    /// <summary>Begins to read the stored manifest.</summary>
    void ReadStorageManifest();
    void LoadStorageManifest();
    void DownloadManifest();

    /// <summary>Makes the next start download the manifest anew.</summary>
    void DeleteSaveData();

    /// <summary>Loads an asset at once. Returns null for a path that names no container.</summary>
    T? Load<T>(string path, Tag tagName) where T : class;
    Request? LoadAsync<T>(string path, Tag tagName, Action<T?>? onLoaded) where T : class;

    /// <summary>Whether an asset that lies on the device is still being loaded.</summary>
    bool IsLoading { get; }

    Request? LoadRequest<T>(string path, Tag tagName, Action<T?>? onLoaded) where T : class;

    /// <summary>Downloads an asset. Returns null for a path that the manifest doesn't list.</summary>
    Request? Download(string path, Tag tagName, Action<string>? onDownloaded);
    Request DownloadUrl(string url, string pathStorage, Tag tagName, Action<string>? onDownloaded);
    Request DownloadUrlNoUI(string url, string pathStorage, Tag tagName, Action<string>? onDownloaded);
    void CacheClear(Tag tagName);
    bool IsDownloaded(string path);
    bool IsNeedVerify(string path);

    /// <summary>
    /// Checks the stored files whose names begin with this path on another thread, so that later callers don't have to
    /// wait for that.
    /// </summary>
    void VerifyAhead(string path);
    uint GetAssetSize(string path);

    /// <summary>Returns the signature of a file with code in the manifest, or null for any other file.</summary>
    /// <param name="name">The file's full name, as the manifest spells it.</param>
    byte[]? GetSignature(string name);
    List<string> GetAllAssets();

    /// <summary>Copies sounds and movies out of the package.</summary>
    void CopyBaniry();

    void Release(object obj, Tag tagName);
    void ReleaseTags(Tag tagName);
    void ReleaseAll();

    /// <summary>Stops every load and download.</summary>
    void AbortAll();

    /// <summary>Stops the downloads whose progress no window shows the player.</summary>
    void AbortNoUIAll();

    /// <summary>Stops the running downloads, which <see cref="RetryOrder"/> begins again.</summary>
    void CancelOrder();

    /// <summary>Begins all unfinished downloads again.</summary>
    void RetryOrder();

    /// <summary>Gives up all unfinished downloads.</summary>
    void FreezeOrder();

    /// <summary>Called once a frame.</summary>
    void Update();

    /// <summary>Closes the files whose objects are loaded.</summary>
    void Unload();
}
