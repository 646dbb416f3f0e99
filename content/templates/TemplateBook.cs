using Quorel.Engine.Templates;

namespace Quorel.Content.Templates;

/// <summary>A template as text, or what is wrong with it.</summary>
public sealed record WrittenTemplate(string Path, string Json, IReadOnlyList<string> Faults);

/// <summary>All templates of the game by their path.</summary>
public sealed class TemplateBook
{
    readonly Dictionary<string, Action<TemplateMaker>> m_writers = new(StringComparer.OrdinalIgnoreCase);

    /// <param name="path">The path by which the game asks for the template: "Prefab/UI/Title/Title000", or a name of
    /// SysPath. Its last part becomes the name of the template's root.</param>
    public void Add(string path, Action<TemplateMaker> write)
    {
        path = Path.ChangeExtension(path, extension: null);
        if (!m_writers.TryAdd(path, write))
            m_writers[path] = static _ => throw new InvalidDataException("two templates are called so");
    }

    /// <summary>Returns a book with all templates that are written in this program.</summary>
    public static TemplateBook CreateComplete()
    {
        var templates = new TemplateBook();
        foreach (var type in typeof(TemplateBook).Assembly.GetTypes())
            if (typeof(ITemplates).IsAssignableFrom(type) && type is { IsAbstract: false })
                ((ITemplates)Activator.CreateInstance(type)!).Write(templates);
        return templates;
    }

    /// <param name="filter">Returns whether to make the template at a path. Null makes all.</param>
    public IReadOnlyList<WrittenTemplate> Make(TemplateAssets assets, Func<string, bool>? filter = null) =>
        [.. m_writers.Where(entry => filter?.Invoke(entry.Key) ?? true).AsParallel()
            .Select(entry => Make(path: entry.Key, write: entry.Value, assets))
            .OrderBy(template => template.Path, StringComparer.Ordinal)];

    public static WrittenTemplate Make(string path, Action<TemplateMaker> write, TemplateAssets assets)
    {
        var root = Template.NewTree(path[(path.LastIndexOf('/') + 1)..]);
        var page = new TemplatePage(root, assets);
        string json = "";
        try
        {
            write(new TemplateMaker(root, page));
            page.Finish();
            if (page.Faults.Count == 0) json = Template.Of(root).ToJson(assets.Library);
        }
        catch (Exception e) when (e is InvalidDataException or InvalidOperationException)
        {
            page.Faults.Add(e.Message);
        }
        return new(path, json, page.Faults);
    }
}
