using Quorel.Engine.Assets;
using Request = Quorel.Assets.AppResourceManager.Request;

namespace Quorel.Assets;

/// <summary>One file of the manifest: where it is, whether it is whole, and how to get it.</summary>
public class AppAsset(AppAssetManager parent, string name, ulong checksum, uint size, uint version, bool localStreaming)
{
    /// <summary>Checked files whose marks are kept in memory before the settings are written.</summary>
    const int MaxDownloadCheckNum = 1000;

    /// <summary>Files of these kinds are copied out of the package before they are used.</summary>
    static readonly string[] s_rawKinds = ["sound/", "movie/", "infobasic_", ".lua"];
    static int s_checked;

    readonly string m_mark = checksum.ToString(CultureInfo.InvariantCulture);

    /// <summary>Who looks at the file while another does waits for that one's answer.</summary>
    readonly Lock m_look = new();

    /// <summary>
    /// The file once it is known to be whole. Also set by the threads that look pictures over, so it is written last.
    /// </summary>
    volatile AppFileInfo? m_fileInfo;
    AppAssetOrder.Order? m_order;

    public string Name => name;
    public uint Size => size;
    public uint ResourceVersion => version;
    public AppFileInfo? Filer => m_fileInfo;
    public bool IsFile => m_fileInfo != null;
    public string FullName => m_fileInfo!.FullName;

    /// <summary>The newer manifest hasn't named it yet.</summary>
    public bool IsDestroyEntry { get; set; }

    /// <summary>The copy in the package is the current one.</summary>
    public bool LocalStreaming => localStreaming && App.ManifestSupportVersion >= version;

    /// <summary>Where the file is kept.</summary>
    protected string StoragePath => AppAssetManager.StorageName + AppAssetManager.PathResource + name;
    protected virtual bool IsRaw => s_rawKinds.Any(name.Contains);

    /// <summary>The file is there and whole. From any thread.</summary>
    public bool IsDownloaded() => !LocalStreaming && AppSceneDownloadLong.downloadAll ? IsMarked : Verify();

    /// <summary>It was found whole once. Where thousands are asked for together, that must do.</summary>
    bool IsMarked =>
        AppSaveDataManager.GetString(StoragePath, "") == m_mark && new AppFileInfo(StoragePath) is { Exists: true } file
            && file.Length == size;

    /// <summary>Looks the file over, unless that was done in this run; a bad one is deleted. From any thread.</summary>
    public bool Verify()
    {
        lock (m_look)
        {
            // Somebody may have emptied the folder since.
            if (m_fileInfo is { } known && File.Exists(known.FullName)) return true;
            m_fileInfo = null;
            if (LocalStreaming && IsRaw) CopyBaniry();
            else
                if (LocalStreaming && new AppFileInfo(name, AppPath.Type.Streaming) is { Exists: true } packaged)
                    m_fileInfo = packaged;
            return IsFile || IsStored();
        }
    }

    bool IsStored()
    {
        var file = new AppFileInfo(StoragePath);
        if (!file.Exists) return false;
        try
        {
            if (file.Length == size && Sum(file) == checksum)
            {
                Arrived();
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

    static ulong Sum(AppFileInfo file)
    {
        using var stream = file.OpenRead();
        return Fnv.Hash64(stream);
    }

    /// <summary>The file lies in its place and is known to be whole. From any thread.</summary>
    public void Arrived()
    {
        AppSaveDataManager.SetString(StoragePath, m_mark);
        if (Interlocked.Increment(ref s_checked) % (MaxDownloadCheckNum + 1) == 0) AppSaveDataManager.Save();
        m_fileInfo = new(StoragePath);
    }

    /// <summary>Copies the file out of the package, unless that was done before.</summary>
    public void CopyBaniry()
    {
        if (IsStored()) return;
        var (packaged, file) = (new AppFileInfo(name, AppPath.Type.Streaming), new AppFileInfo(StoragePath));
        if (packaged.Read() is { } bytes && file.Write(bytes)) m_fileInfo = file;
        else App.Assert(packaged.FullName);
    }

    /// <summary>Sees to it that the file is there. Callers who ask for the same file share one transfer.</summary>
    public Request Download(Tag tagName, Action<string>? finishDel)
    {
        if (IsDownloaded())
        {
            var done = new Request();
            done.Finish();
            finishDel?.Invoke(name);
            return done;
        }
        if (m_order == null) parent.AddOrder(m_order = new AppAssetOrder.Download(parent.Lane, version, this));
        return m_order.Add(tagName, finishDel);
    }

    public static ulong GetFnv64(byte[] bytes) => Fnv.Hash64(bytes);
    public static uint GetFnv32(byte[] bytes) => Fnv.Hash32(bytes);
    public void ClearOrder() => m_order = null;

    /// <summary>True for the same file, whatever the name says.</summary>
    public bool IsDiff(uint otherSize, ulong otherChecksum) => size == otherSize && checksum == otherChecksum;

    /// <summary>Forgets that the file was found whole.</summary>
    public void ClearVerify() => m_fileInfo = null;

    /// <summary>Gives back what was loaded from it.</summary>
    public virtual void Release() { }

    /// <summary>The file goes, with all that was loaded from it.</summary>
    public void Destroy()
    {
        Release();
        var file = new AppFileInfo(StoragePath);
        if (file.Exists) file.Delete();
        AppSaveDataManager.DeleteString(StoragePath);
        m_fileInfo = null;
    }
}
