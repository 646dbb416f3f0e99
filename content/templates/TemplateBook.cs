using Quorel.Engine.Motion;
using Quorel.Engine.Scenes;
using Quorel.Engine.Templates;
using Quorel.Engine.Widgets;

namespace Quorel.Content.Templates;

/// <summary>A template as text, or what is wrong with it.</summary>
public sealed record WrittenTemplate(string Path, string Json, IReadOnlyList<string> Faults);

/// <summary>All templates of the game by their path.</summary>
public sealed class TemplateBook
{
    readonly Dictionary<string, Action<TemplateMaker>> m_pages = new(StringComparer.OrdinalIgnoreCase);

    /// <param name="path">As the game asks for it, without an ending: "Prefab/UI/Title/Title000". Its last part becomes the name.</param>
    public void Add(string path, Action<TemplateMaker> write)
    {
        if (!m_pages.TryAdd(path, write)) throw new InvalidOperationException($"Two templates are called {path}");
    }

    /// <summary>The book with everything that is written in this program.</summary>
    public static TemplateBook Whole()
    {
        var book = new TemplateBook();
        foreach (var type in typeof(TemplateBook).Assembly.GetTypes())
            if (typeof(ITemplates).IsAssignableFrom(type) && type is { IsAbstract: false }) ((ITemplates)Activator.CreateInstance(type)!).Write(book);
        return book;
    }

    public IReadOnlyList<WrittenTemplate> Make(TemplateAssets assets) =>
        [.. m_pages.AsParallel().Select(page => Make(page.Key, page.Value, assets)).OrderBy(template => template.Path, StringComparer.Ordinal)];

    public static WrittenTemplate Make(string path, Action<TemplateMaker> write, TemplateAssets assets)
    {
        var root = Template.NewTree(path[(path.LastIndexOf('/') + 1)..]);
        var faults = new List<string>();
        string json = "";
        try
        {
            write(new(root, assets, faults));
            Finish(root, faults);
            if (faults.Count == 0) json = Template.Of(root).ToJson(assets.Library);
        }
        catch (Exception e) when (e is InvalidDataException or InvalidOperationException)
        {
            faults.Add(e.Message);
        }
        return new(path, json, faults);
    }

    /// <summary>Gives panels their usual states, binds what is open, and notes what would fail in the game.</summary>
    static void Finish(SceneObject root, List<string> faults)
    {
        foreach (var component in root.All<Component>())
            if (PlaysAttribute.IsOn(component) && component.Object.First<Animator>() == null) component.Object.Add<Animator>().States = Moves.Fade;

        foreach (var animator in root.All<Animator>())
        {
            if (animator.States == null) continue;
            string where = Binder.PathBelow(root, animator.Object);
            foreach (var track in animator.States.Idle(animator.Object).ToList())
            {
                var target = track.Target == "" ? animator.Object : animator.Object.Child(track.Target);
                if (target != null && track.Member == nameof(Opacity.Value)) target.Add<Opacity>();
                else faults.Add($"{where}: the states {animator.States.Name} move {track.Target} {track.Member}, which isn't there");
            }
        }

        faults.AddRange(Binder.Bind(root).Select(unbound => $"{unbound} is not bound: name a child after it, or set it"));
        foreach (var component in root.All<Component>())
            faults.AddRange(PlaysAttribute.Missing(component).Select(missing => $"{Binder.PathBelow(root, component.Object)}: {missing}"));
    }
}
