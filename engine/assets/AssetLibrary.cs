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

    readonly Dictionary<string, AssetReference> m_references = new(StringComparer.OrdinalIgnoreCase);
    readonly Dictionary<string, List<AssetReference>> m_referencesByPathWithoutEnding =
        new(StringComparer.OrdinalIgnoreCase);
    readonly ConditionalWeakTable<object, AssetReference> m_referenceByAsset = [];

    public void Put(string path, object asset)
    {
        var reference = ReferenceTo(path);
        reference.Content = asset;
        m_referenceByAsset.AddOrUpdate(asset, reference);
    }

    /// <summary>
    /// Puts in the asset of a container. It is read when it is first asked for, as the type that is asked for.
    /// </summary>
    public void Put(AssetContainer container) => ReferenceTo(container.Path).Content = container;

    /// <summary>Puts in the asset of a container's file, which is opened when the asset is first asked for.</summary>
    public void PutFile(string path, string file) => ReferenceTo(path).Content = new UnopenedFile(file);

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
        var reference = ReferenceTo(path);
        (reference.Content as IDisposable)?.Dispose();
        reference.Content = null;
    }

    /// <summary>Returns the object of this path, or null when it isn't loaded or is no T.</summary>
    public T? Get<T>(string path) where T : class
    {
        if (m_references.TryGetValue(path, out var reference) && Read(reference, typeof(T)) is T asset) return asset;
        if (Path.HasExtension(path) || !m_referencesByPathWithoutEnding.TryGetValue(path, out var candidates))
            return null;
        foreach (var candidate in candidates)
            if (Read(candidate, typeof(T)) is T match) return match;
        return null;
    }

    public bool Has(string path) =>
        m_references.TryGetValue(path, out var reference) && reference.Content != null
            || !Path.HasExtension(path) && m_referencesByPathWithoutEnding.TryGetValue(path, out var candidates)
                && candidates.Exists(static candidate => candidate.Content != null);

    /// <summary>Returns the path under which an object was put in.</summary>
    public string? PathOf(object asset) =>
        m_referenceByAsset.TryGetValue(asset, out var reference) ? reference.Path : null;

    internal AssetReference ReferenceTo(string path)
    {
        if (m_references.TryGetValue(path, out var reference)) return reference;
        m_references[path] = reference = new AssetReference(this, path);
        string pathWithoutEnding = Path.HasExtension(path) ? path[..path.LastIndexOf('.')] : path;
        if (!m_referencesByPathWithoutEnding.TryGetValue(pathWithoutEnding, out var referencesWithAnyEnding))
            m_referencesByPathWithoutEnding[pathWithoutEnding] = referencesWithAnyEnding = [];
        referencesWithAnyEnding.Add(reference);
        return reference;
    }

    internal object? Read(AssetReference reference, Type type)
    {
        if (reference.Content is UnopenedFile unopenedFile) reference.Content = AssetContainer.Open(unopenedFile.Path);
        if (reference.Content is AssetContainer container && container.Read(type, this) is { } asset)
            Put(reference.Path, asset);
        return type.IsInstanceOfType(reference.Content) ? reference.Content : null;
    }
}
