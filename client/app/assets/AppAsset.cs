using Quorel.Engine.Assets;
using Request = Quorel.Assets.AppResourceManager.Request;

namespace Quorel.Assets;

/// <summary>One file of the manifest: where it is, whether it is whole, and how to get it.</summary>
public class AppAsset(AppAssetManager parent, string name, ulong checksum, uint size, uint version, bool localStreaming)
{
    /// <summary>The number of checked files after which the settings, which note them, are written.</summary>
    const int MaxDownloadCheckNum = 1000;

    /// <summary>The parts of a name that mark files to be copied out of the package before they are used.</summary>
    static readonly string[] s_copiedNameParts = ["sound/", "movie/", "infobasic_", ".lua"];
    static int s_checkedCount;

    readonly string m_checksumText = checksum.ToString(CultureInfo.InvariantCulture);

    /// <summary>Lets one thread check the file while others wait for its result.</summary>
    readonly Lock m_verifyLock = new();

    /// <summary>
    /// The file, or null until it is known to be whole. Threads that check files ahead also set this field, so it is
    /// written last.
    /// </summary>
    volatile AppFileInfo? m_fileInfo;
    AppAssetOrder.Order? m_order;

    public string Name => name;
    public uint Size => size;
    public uint ResourceVersion => version;
    public AppFileInfo? Filer => m_fileInfo;
    public bool IsFile => m_fileInfo != null;
    public string FullName => m_fileInfo!.FullName;

    /// <summary>
    /// Whether a new manifest that is being applied hasn't named the file so far. Files that stay unnamed are deleted.
    /// </summary>
    public bool IsDestroyEntry { get; set; }

    public bool LocalStreaming => localStreaming && App.ManifestSupportVersion >= version;

    /// <summary>Whether the program was delivered with this version of the file.</summary>
    public bool IsInPackage => LocalStreaming;

    /// <summary>The file's path under <see cref="AppPath.Private"/>, which is also its key in the settings.</summary>
    protected string StoragePath => AppAssetManager.StorageName + AppAssetManager.PathResource + name;
    protected virtual bool NeedsCopy => s_copiedNameParts.Any(name.Contains);

    /// <summary>Returns whether the file is there and whole. Any thread may call it.</summary>
    public bool IsDownloaded() => !IsInPackage && AppSceneDownloadLong.downloadAll ? IsKnownWhole : Verify();

    /// <summary>Whether the file was once found whole, which is enough when thousands of files are asked for.</summary>
    bool IsKnownWhole =>
        AppSaveDataManager.GetString(StoragePath, "") == m_checksumText
            && new AppFileInfo(StoragePath) is { Exists: true } file && file.Length == size;

    /// <summary>Checks the file once in a run, and deletes a broken one. Any thread may call it.</summary>
    public bool Verify()
    {
        lock (m_verifyLock)
        {
            // The file may have been deleted since it was checked.
            if (m_fileInfo is { } knownFile && File.Exists(knownFile.FullName)) return true;
            m_fileInfo = null;
            if (IsInPackage && NeedsCopy) CopyFromPackage();
            else if (IsInPackage && new AppFileInfo(name, AppPath.Type.Streaming) is { Exists: true } packagedFile)
                m_fileInfo = packagedFile;
            return IsFile || IsStoredFileWhole();
        }
    }

    bool IsStoredFileWhole()
    {
        var file = new AppFileInfo(StoragePath);
        if (!file.Exists) return false;
        try
        {
            if (file.Length == size && ComputeChecksum(file) == checksum)
            {
                MarkDownloaded();
                return true;
            }
            file.Delete();
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            App.LogWarning($"{name} can't be read: {e.Message}");
        }
        return false;
    }

    static ulong ComputeChecksum(AppFileInfo file)
    {
        using var stream = file.OpenRead();
        return Fnv.Hash64(stream);
    }

    /// <summary>Notes that the file lies in its place and is whole. Any thread may call it.</summary>
    public void MarkDownloaded()
    {
        AppSaveDataManager.SetString(StoragePath, m_checksumText);
        bool isSaveDue = Interlocked.Increment(ref s_checkedCount) % (MaxDownloadCheckNum + 1) == 0;
        if (isSaveDue) AppSaveDataManager.Save();
        m_fileInfo = new(StoragePath);
    }

    /// <summary>Copies the file out of the package, unless that was done before.</summary>
    public void CopyFromPackage() => CopyBaniry();

    public void CopyBaniry()
    {
        if (IsStoredFileWhole()) return;
        var packagedFile = new AppFileInfo(name, AppPath.Type.Streaming);
        var storedFile = new AppFileInfo(StoragePath);
        if (packagedFile.Read() is { } bytes && storedFile.Write(bytes)) m_fileInfo = storedFile;
        else App.Assert(packagedFile.FullName);
    }

    /// <summary>Downloads the file unless it is there. Callers who ask for the same file share one transfer.</summary>
    public Request Download(Tag tagName, Action<string>? finishDel)
    {
        if (IsDownloaded())
        {
            var finishedRequest = new Request();
            finishedRequest.Finish();
            finishDel?.Invoke(name);
            return finishedRequest;
        }
        if (m_order == null) parent.AddOrder(m_order = new AppAssetOrder.Download(parent.TransferQueue, version, this));
        return m_order.Add(tagName, finishDel);
    }

    [ForPatches] public static ulong GetFnv64(byte[] bytes) => Fnv.Hash64(bytes);
    [ForPatches] public static uint GetFnv32(byte[] bytes) => Fnv.Hash32(bytes);
    public void ClearOrder() => m_order = null;

    /// <summary>Returns true when the file is the same, in spite of the method's name.</summary>
    public bool IsDiff(uint otherSize, ulong otherChecksum) => size == otherSize && checksum == otherChecksum;
    public bool IsSame(uint otherSize, ulong otherChecksum) => IsDiff(otherSize, otherChecksum); // true when the same

    /// <summary>Forgets that the file was found whole.</summary>
    public void ClearVerify() => m_fileInfo = null;

    /// <summary>Releases what was loaded from the file.</summary>
    public virtual void Release() { }

    /// <summary>Deletes the file and releases what was loaded from it.</summary>
    public void Destroy()
    {
        Release();
        var file = new AppFileInfo(StoragePath);
        if (file.Exists) file.Delete();
        AppSaveDataManager.DeleteString(StoragePath);
        m_fileInfo = null;
    }
}
