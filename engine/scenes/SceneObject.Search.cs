namespace Quorel.Engine.Scenes;

public sealed partial class SceneObject
{
    /// <summary>The first T on this object or below, depth first, switched-off objects too.</summary>
    public T? First<T>() where T : class?
    {
        if (Get<T>() is { } own) return own;
        foreach (var child in m_children)
            if (!child.IsDiscarded && child.First<T>() is { } found) return found;
        return null;
    }

    /// <summary>As <see cref="First{T}()"/>, on an object of this name, or one whose name contains it.</summary>
    public T? First<T>(string name, bool contained = false) where T : class?
    {
        if (IsNamed(name, contained) && Get<T>() is { } own) return own;
        foreach (var child in m_children)
            if (!child.IsDiscarded && child.First<T>(name, contained) is { } found) return found;
        return null;
    }

    /// <summary>The first object of this name here or below, depth first, switched-off objects too.</summary>
    public SceneObject? FirstNamed(string name, bool contained = false)
    {
        if (IsNamed(name, contained)) return this;
        foreach (var child in m_children)
            if (!child.IsDiscarded && child.FirstNamed(name, contained) is { } found) return found;
        return null;
    }

    /// <summary>Every T on this object and below, depth first.</summary>
    public List<T> All<T>(bool alsoOff = true) where T : class
    {
        var found = new List<T>();
        Collect(found, alsoOff);
        return found;
    }

    public void Collect<T>(List<T> found, bool alsoOff = true) where T : class
    {
        if (!alsoOff && !ActiveInScene) return;
        foreach (var component in m_components) if (component is T one && !component.IsDiscarded) found.Add(one);
        foreach (var child in m_children) if (!child.IsDiscarded) child.Collect(found, alsoOff);
    }

    /// <summary>The nearest T on this object or above it.</summary>
    public T? Above<T>() where T : class
    {
        for (var at = this; at != null; at = at.m_parent)
            if (at.Get<T>() is { } found) return found;
        return null;
    }

    /// <summary>A child by its name, or one further down by its path "a/b".</summary>
    public SceneObject? Child(ReadOnlySpan<char> path)
    {
        int slash = path.IndexOf('/');
        var name = slash < 0 ? path : path[..slash];
        foreach (var child in m_children)
        {
            if (child.IsDiscarded || !name.SequenceEqual(child.Name)) continue;
            if (slash < 0) return child;
            if (child.Child(path[(slash + 1)..]) is { } found) return found;
        }
        return null;
    }

    /// <summary>
    /// The first object of this name here or below, or the one whose path ends in "a/b"; objects that are on go first.
    /// </summary>
    public SceneObject? Named(string path) => Named(path, true) ?? Named(path, false);

    SceneObject? Named(ReadOnlySpan<char> path, bool onlyOn)
    {
        if (onlyOn && !ActiveInScene) return null;
        int slash = path.IndexOf('/');
        if (path[..(slash < 0 ? path.Length : slash)].SequenceEqual(Name))
        {
            var found = slash < 0 ? this : Child(path[(slash + 1)..]);
            if (found != null && (!onlyOn || found.ActiveInScene)) return found;
        }
        foreach (var child in m_children)
            if (!child.IsDiscarded && child.Named(path, onlyOn) is { } below) return below;
        return null;
    }

    bool IsNamed(string name, bool contained) =>
        contained ? Name.Contains(name, StringComparison.Ordinal) : Name == name;

    /// <summary>Calls a method by name on all components that have it. It is no error when none has it.</summary>
    public void Tell(string method, object? argument = null, bool below = false)
    {
        for (int i = 0; i < m_components.Count; i++) MethodCalls.Call(m_components[i], method, argument);
        if (!below) return;
        for (int i = 0; i < m_children.Count; i++) m_children[i].Tell(method, argument, true);
    }
}
