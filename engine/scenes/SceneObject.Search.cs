namespace Quorel.Engine.Scenes;

public sealed partial class SceneObject
{
    /// <summary>The first T on this object or below, depth first, switched-off objects too.</summary>
    public T? FindFirst<T>() where T : class?
    {
        if (Get<T>() is { } component) return component;
        foreach (var child in m_children)
            if (!child.IsDiscarded && child.FindFirst<T>() is { } match) return match;
        return null;
    }

    /// <summary>As <see cref="FindFirst{T}()"/>, on an object of this name, or one whose name contains it.</summary>
    public T? FindFirst<T>(string name, bool matchesPart = false) where T : class?
    {
        if (IsNamed(name, matchesPart) && Get<T>() is { } component) return component;
        foreach (var child in m_children)
            if (!child.IsDiscarded && child.FindFirst<T>(name, matchesPart) is { } match) return match;
        return null;
    }

    /// <summary>The first object of this name here or below, depth first, switched-off objects too.</summary>
    public SceneObject? FindNamed(string name, bool matchesPart = false)
    {
        if (IsNamed(name, matchesPart)) return this;
        foreach (var child in m_children)
            if (!child.IsDiscarded && child.FindNamed(name, matchesPart) is { } match) return match;
        return null;
    }

    /// <summary>Every T on this object and below, depth first.</summary>
    public List<T> FindAll<T>(bool includesInactive = true) where T : class
    {
        var matches = new List<T>();
        Collect(matches, includesInactive);
        return matches;
    }

    public void Collect<T>(List<T> matches, bool includesInactive = true) where T : class
    {
        if (!includesInactive && !ActiveInScene) return;
        foreach (var component in m_components) if (component is T match && !component.IsDiscarded) matches.Add(match);
        foreach (var child in m_children) if (!child.IsDiscarded) child.Collect(matches, includesInactive);
    }

    /// <summary>The nearest T on this object or above it.</summary>
    public T? FindAbove<T>() where T : class
    {
        for (var ancestor = this; ancestor != null; ancestor = ancestor.m_parent)
            if (ancestor.Get<T>() is { } match) return match;
        return null;
    }

    /// <summary>A child by its name, or one further down by its path "a/b".</summary>
    public SceneObject? FindChild(ReadOnlySpan<char> path)
    {
        int slash = path.IndexOf('/');
        var name = slash < 0 ? path : path[..slash];
        foreach (var child in m_children)
        {
            if (child.IsDiscarded || !name.SequenceEqual(child.Name)) continue;
            if (slash < 0) return child;
            if (child.FindChild(path[(slash + 1)..]) is { } descendant) return descendant;
        }
        return null;
    }

    /// <summary>
    /// The first object of this name here or below, or the one whose path ends in "a/b"; objects that are on go first.
    /// </summary>
    public SceneObject? FindByPath(string path) =>
        FindByPath(path, onlyActive: true) ?? FindByPath(path, onlyActive: false);

    SceneObject? FindByPath(ReadOnlySpan<char> path, bool onlyActive)
    {
        if (onlyActive && !ActiveInScene) return null;
        int slash = path.IndexOf('/');
        if (path[..(slash < 0 ? path.Length : slash)].SequenceEqual(Name))
        {
            var match = slash < 0 ? this : FindChild(path[(slash + 1)..]);
            if (match != null && (!onlyActive || match.ActiveInScene)) return match;
        }
        foreach (var child in m_children)
            if (!child.IsDiscarded && child.FindByPath(path, onlyActive) is { } descendant) return descendant;
        return null;
    }

    bool IsNamed(string name, bool matchesPart) =>
        matchesPart ? Name.Contains(name, StringComparison.Ordinal) : Name == name;

    /// <summary>Calls a method by name on all components that have it. It is no error when none has it.</summary>
    public void CallMethod(string method, object? argument = null, bool includesChildren = false)
    {
        for (int i = 0; i < m_components.Count; i++) MethodCalls.Call(m_components[i], method, argument);
        if (!includesChildren) return;
        for (int i = 0; i < m_children.Count; i++) m_children[i].CallMethod(method, argument, includesChildren: true);
    }
}
