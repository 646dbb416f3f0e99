using System.Runtime.CompilerServices;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Quorel.Engine.Assets;

/// <summary>
/// Loaded objects by their path: textures, atlases, templates, sets of states, data records. Downloaded containers are
/// put in when they open, and taken out when they close. Capital letters make no difference, and the ending may be left
/// out.
/// </summary>
public sealed class AssetLibrary
{
    /// <summary>How data records are written: members by name, fields too, enumerations as text.</summary>
    public static readonly JsonSerializerOptions Json = new(JsonSerializerDefaults.Web)
    {
        IncludeFields = true,
        ReadCommentHandling = JsonCommentHandling.Skip,
        AllowTrailingCommas = true,
        Converters = { new JsonStringEnumConverter() },
    };

    sealed record UnopenedFile(string Path);

    readonly Dictionary<string, AssetLink> m_links = new(StringComparer.OrdinalIgnoreCase);
    readonly Dictionary<string, List<AssetLink>> m_linksByPathWithoutEnding = new(StringComparer.OrdinalIgnoreCase);
    readonly ConditionalWeakTable<object, AssetLink> m_linkByAsset = [];

    public void Put(string path, object asset)
    {
        var link = Link(path);
        link.Content = asset;
        m_linkByAsset.AddOrUpdate(asset, link);
    }

    /// <summary>
    /// Puts in the asset of a container. It is read when it is first asked for, as the type that is asked for.
    /// </summary>
    public void Put(AssetContainer container) => Link(container.Path).Content = container;

    /// <summary>Puts in the asset of a container's file, which is opened when the asset is first asked for.</summary>
    public void PutFile(string path, string file) => Link(path).Content = new UnopenedFile(file);

    /// <summary>Puts in all assets in a folder of containers, such as those delivered with the program.</summary>
    public void PutAll(string folder)
    {
        if (!Directory.Exists(folder)) return;
        foreach (string file in Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories))
            if (AssetContainer.Open(file) is { } container) Put(container);
    }

    /// <summary>Puts in JSON text. It is read when it is first asked for, as the type that is asked for.</summary>
    public void PutJson(string path, byte[] utf8) => Put(AssetContainer.OfText(path, utf8));

    /// <summary>Takes an object out and frees what it holds. References to its path find nothing from now on.</summary>
    public void Remove(string path)
    {
        var link = Link(path);
        (link.Content as IDisposable)?.Dispose();
        link.Content = null;
    }

    /// <summary>Returns the object of this path, or null when it isn't loaded or is no T.</summary>
    public T? Get<T>(string path) where T : class
    {
        if (m_links.TryGetValue(path, out var link) && Read(link, typeof(T)) is T asset) return asset;
        if (Path.HasExtension(path) || !m_linksByPathWithoutEnding.TryGetValue(path, out var candidates)) return null;
        foreach (var candidate in candidates)
            if (Read(candidate, typeof(T)) is T match) return match;
        return null;
    }

    public bool Has(string path) =>
        m_links.TryGetValue(path, out var link) && link.Content != null
            || !Path.HasExtension(path) && m_linksByPathWithoutEnding.TryGetValue(path, out var candidates)
                && candidates.Exists(static candidate => candidate.Content != null);

    /// <summary>Returns the path under which an object was put in.</summary>
    public string? PathOf(object asset) => m_linkByAsset.TryGetValue(asset, out var link) ? link.Path : null;

    internal AssetLink Link(string path)
    {
        if (m_links.TryGetValue(path, out var link)) return link;
        m_links[path] = link = new AssetLink(this, path);
        string pathWithoutEnding = Path.HasExtension(path) ? path[..path.LastIndexOf('.')] : path;
        if (!m_linksByPathWithoutEnding.TryGetValue(pathWithoutEnding, out var linksWithAnyEnding))
            m_linksByPathWithoutEnding[pathWithoutEnding] = linksWithAnyEnding = [];
        linksWithAnyEnding.Add(link);
        return link;
    }

    internal object? Read(AssetLink link, Type type)
    {
        if (link.Content is UnopenedFile unopenedFile) link.Content = AssetContainer.Open(unopenedFile.Path);
        if (link.Content is AssetContainer container && container.Read(type, this) is { } asset) Put(link.Path, asset);
        return type.IsInstanceOfType(link.Content) ? link.Content : null;
    }
}
