using System.Collections.Concurrent;
using System.Reflection;
using Quorel.Engine.Motion;

namespace Quorel.Engine.Templates;

/// <summary>
/// A tree of objects with their components and authored members, of which any number of copies can be made. It is read
/// from JSON text, or taken from live objects. Handlers, caches and routines are never part of it.
/// </summary>
public sealed partial class Template
{
    sealed record Part(Type Type, ConstructorInvoker Constructor, bool Enabled,
        (AuthoredMember Member, TemplateValue Value)[] Members);

    sealed record Node(string Name, int Parent, bool Active, int Layer,
        Vector3 Position, Quaternion Rotation, Vector3 Scale)
    {
        public Part[] Parts { get; set; } = [];
    }

    readonly Node[] m_nodes;
    readonly string[] m_paths;

    Template(Node[] nodes)
    {
        m_nodes = nodes;
        m_paths = new string[nodes.Length];
        var pathCounts = new Dictionary<string, int>();
        for (int i = 0; i < nodes.Length; i++)
        {
            int parentIndex = nodes[i].Parent;
            string path = parentIndex switch
            {
                < 0 => ".", // the topmost object
                0 => nodes[i].Name, // paths begin below the topmost object
                _ => $"{m_paths[parentIndex]}/{nodes[i].Name}",
            };
            m_paths[i] = pathCounts.TryGetValue(path, out int samePathCount) ? $"{path}[{samePathCount}]" : path;
            pathCounts[path] = samePathCount + 1;
        }
    }

    public string Name => m_nodes[0].Name;

    /// <summary>The layer of the topmost object.</summary>
    public int Layer => m_nodes[0].Layer;

    internal SceneObject MakeCopy(SceneObject? parent, NewPlace newPlace, int? layer)
    {
        // The tree grows outside the scene, so that no component is made before the tree is whole.
        var copies = new SceneObject[m_nodes.Length];
        for (int i = 0; i < copies.Length; i++)
        {
            var node = m_nodes[i];
            var copy = copies[i] = i == 0
                ? SceneObject.CreateRoot(node.Name, isInScene: false)
                : new SceneObject(node.Name, copies[node.Parent]);
            copy.Layer = layer ?? node.Layer;
            if (!node.Active) copy.Active = false;
            (copy.Position, copy.Rotation, copy.Scale) = (node.Position, node.Rotation, node.Scale);
            foreach (var part in node.Parts)
            {
                var component = (Component)part.Constructor.Invoke();
                if (!part.Enabled) component.Enabled = false;
                copy.Add(component);
            }
        }
        for (int i = 0; i < copies.Length; i++)
        {
            var parts = m_nodes[i].Parts;
            for (int j = 0; j < parts.Length; j++)
                foreach (var (member, value) in parts[j].Members)
                    member.Set(copies[i].Components[j], value.CreateFor(copies));
        }
        var root = copies[0];
        if (newPlace == NewPlace.OfParent)
        {
            root.Position = Vector3.Zero;
            root.Rotation = Quaternion.Identity;
            root.Scale = Vector3.One;
            root.SetLayerOfAll(layer ?? (parent ?? Scene.Current.Root).Layer);
            newPlace = NewPlace.SameOffset; // the place, rotation and scale that were just set
        }
        root.PutUnder(parent, newPlace);
        return root;
    }

    /// <summary>Makes the topmost object of a tree outside the scene, to make a template of.</summary>
    public static SceneObject NewTree(string name) => SceneObject.CreateRoot(name, isInScene: false);

    /// <summary>
    /// Makes a template of the tree. References within it lead into the copy later, all others stay as they are.
    /// </summary>
    public static Template Of(SceneObject root)
    {
        var objects = new List<SceneObject>();
        Collect(root, objects);
        var references = new Dictionary<object, TemplateValue>(ReferenceEqualityComparer.Instance);
        var components = new List<Component>[objects.Count];
        for (int i = 0; i < objects.Count; i++)
        {
            references[objects[i]] = new ObjectValue(i);
            components[i] = [.. objects[i].Components.Where(component => !component.IsDiscarded)];
            for (int j = 0; j < components[i].Count; j++) references[components[i][j]] = new ComponentValue(i, j);
        }
        // The template holds the values without clips. So what playing animators have moved is put back meanwhile.
        var animators = root.FindAll<Animator>();
        foreach (var animator in animators) animator.UndoClips();
        var nodes = new Node[objects.Count];
        for (int i = 0; i < nodes.Length; i++)
        {
            var source = objects[i];
            int parentIndex = i == 0 ? -1 : ((ObjectValue)references[source.Parent!]).ObjectIndex;
            nodes[i] = new(source.Name, parentIndex,
                source.Active, source.Layer, source.Position, source.Rotation, source.Scale)
            {
                Parts = [.. components[i].Select(component => new Part(component.GetType(),
                        Constructor(component.GetType()), component.Enabled,
                        ChangedMembers(component, component.GetType(), Defaults.Of(component.GetType()), references)))],
            };
        }
        foreach (var animator in animators) animator.ReapplyClips();
        return new(nodes);
    }

    static void Collect(SceneObject root, List<SceneObject> objects)
    {
        objects.Add(root);
        foreach (var child in root.Children) if (!child.IsDiscarded) Collect(child, objects);
    }

    static (AuthoredMember, TemplateValue)[] ChangedMembers(object owner, Type type, object? defaults,
        Dictionary<object, TemplateValue> references)
    {
        var changes = new List<(AuthoredMember, TemplateValue)>();
        foreach (var member in AuthoredMembers.Of(type))
        {
            object? memberValue = member.Get(owner);
            if (!Equals(memberValue, defaults == null ? null : member.Get(defaults)))
                changes.Add((member, ValueOf(memberValue, member.Type, references)));
        }
        return [.. changes];
    }

    static TemplateValue ValueOf(object? value, Type type, Dictionary<object, TemplateValue> references)
    {
        if (value == null) return new ConstantValue(null);
        if (references.TryGetValue(value, out var reference)) return reference;
        if (ListValue.ItemTypeOf(type) is { } itemType)
            return new ListValue(type, [.. ((System.Collections.IEnumerable)value).Cast<object?>()
                .Select(item => ValueOf(item, itemType, references))]);
        return AuthoredMembers.IsRecord(value.GetType())
            ? new RecordValue(value.GetType(), ChangedMembers(value, value.GetType(), defaults: null, references))
            : new ConstantValue(value);
    }

    static readonly ConcurrentDictionary<Type, ConstructorInvoker> s_constructors = [];

    static ConstructorInvoker Constructor(Type type) =>
        s_constructors.GetOrAdd(type,
            static type => ConstructorInvoker.Create(type.GetConstructor(
                BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic, [])
                ?? throw new InvalidOperationException(
                    $"{type.Name} needs a constructor without arguments to be part of a template")));

    /// <summary>One new component of each class: only members that differ from it are written.</summary>
    static class Defaults
    {
        static readonly ConcurrentDictionary<Type, Component> s_components = [];

        public static Component Of(Type type) =>
            s_components.GetOrAdd(type, static type => NewTree(type.Name).Add((Component)Constructor(type).Invoke()));
    }
}

public static class TemplateCopies
{
    /// <summary>
    /// Makes a copy under the parent, named like the template. Without a template it is an empty object. With
    /// <see cref="NewPlace.OfParent"/> it lies at the parent's origin on the parent's layer.
    /// </summary>
    /// <param name="layer">A layer for the whole tree instead of the authored ones.</param>
    public static SceneObject Copy(this Template? template,
        SceneObject? parent = null, NewPlace newPlace = NewPlace.SameOffset, int? layer = null)
    {
        if (template != null) return template.MakeCopy(parent, newPlace, layer);
        var empty = new SceneObject("Empty", parent);
        if (layer is { } newLayer) empty.Layer = newLayer;
        return empty;
    }
}
