using Quorel.Engine.Assets;

namespace Quorel.Assets;

/// <summary>
/// A container with one asset. The asset stays in the library as long as a tag holds it, or holds another asset that
/// refers to it.
/// </summary>
public sealed class AppAssetBundle : AppAsset
{
    readonly bool m_isProtect;
    readonly AppTagPointer m_tagObject, m_tagDependencyOpen;

    /// <summary>The tags that hold the asset.</summary>
    AppTagPointer TagsOfAsset => m_tagObject;

    /// <summary>The tags that hold another asset which refers to this one.</summary>
    AppTagPointer TagsOfDependentAssets => m_tagDependencyOpen;

    /// <summary>The asset's path in the library, while the container is open.</summary>
    string? m_path;

    public AppAssetBundle(AppAssetManager parent, string name, ulong checksum, uint size, bool isProtect, uint version,
        bool localStreaming) : base(parent, name, checksum, size, version, localStreaming)
    {
        m_isProtect = isProtect;
        m_tagObject = new(CloseIfUnused);
        m_tagDependencyOpen = new(CloseIfUnused);
    }

    /// <summary>The containers that have to be open while this one is used.</summary>
    public AppAssetBundle[] Dependencies { get; set; } = [];

    public bool IsOpen => m_path != null;

    /// <summary>Whether the container and all its dependencies are downloaded.</summary>
    public bool IsFullyDownloaded =>
        IsDownloaded() && Array.TrueForAll(Dependencies, static dependency => dependency.IsFullyDownloaded);

    /// <summary>
    /// The file's content from the opening until the asset is first taken; then null, as only the library has the
    /// asset.
    /// </summary>
    public AssetContainer? Container { get; private set; }
    protected override bool NeedsCopy => false;

    /// <summary>Opens the dependencies, then the container. Returns false when the container can't be opened.</summary>
    public bool Open(Tag tagName, bool isDependency)
    {
        foreach (var dependency in Dependencies) dependency.Open(tagName, isDependency: true);
        if (isDependency) TagsOfDependentAssets.Add(tagName);
        if (IsOpen) return true;
        if (!Verify())
        {
            App.LogFatal(
                $"未ダウンロードです: {Name}/{Sys.GetLastScene()}/" // not downloaded
                    + $"残り:{PluginManager.GetStorageEmpty() / 1048576f:0.00}MB/" // the free storage
                    + $"NetworkError:{AppSceneManager.IsErrorShown}/ResourceError:{AppResource.IsErrorShown}");
            return false;
        }
        Container = ReadContainer();
        m_path = Container?.Path;
        if (Container == null) App.LogError($"{Name} holds no asset");
        else Scene.Current.Assets.Put(Container);
        if (isDependency) ReadAhead();
        return IsOpen;
    }

    /// <summary>Begins to unpack a picture on another thread while the game makes the page that shows it.</summary>
    public void ReadAhead()
    {
        if (Container is not { Picture: null } container || container.Kind == AssetKind.Data) return;
        container.ReadsPictureLazily = true;
        container.Unpack();
        Unpack();
    }

    /// <summary>Does the slow part of reading the asset on another thread.</summary>
    public Task Unpack()
    {
        var container = Container!;
        var painter = Scene.Current.Painter;
        return BackgroundWork.Run(() =>
        {
            container.Unpack();
            if (container.Picture is { } picture) painter.Prepare(picture);
        });
    }

    AssetContainer? ReadContainer()
    {
        if (!m_isProtect || IsInPackage) return AssetContainer.Open(FullName);
        try
        {
            byte[] bytes = File.ReadAllBytes(FullName);
            if (bytes.Length < AssetContainer.Signature.Length) return null;
            AssetContainer.Signature.CopyTo(bytes);
            return AssetContainer.Open(bytes);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { return null; }
    }

    /// <summary>Returns the asset, held under the tag from now on, or null when there is none of this type.</summary>
    public T? GetObj<T>(Tag tagName) where T : class
    {
        TagsOfAsset.Add(tagName);
        Container = null;
        return m_path == null ? null : Scene.Current.Assets.Get<T>(m_path);
    }

    /// <summary>Gives up one of the tag's holds on the asset.</summary>
    public void ReleaseObject(Tag tagName) => TagsOfAsset.Sub(tagName);

    public void ReleaseTag(Tag tagName)
    {
        TagsOfAsset.Clear(tagName);
        TagsOfDependentAssets.Clear(tagName);
    }

    public override void Release()
    {
        TagsOfAsset.Clear();
        TagsOfDependentAssets.Clear(); // all containers are released together
    }

    void CloseIfUnused()
    {
        if (m_path == null || TagsOfAsset.IsUse || TagsOfDependentAssets.IsUse) return;
        Scene.Current.Assets.Remove(m_path);
        m_path = null;
        Container = null;
    }
}
