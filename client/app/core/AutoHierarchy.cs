namespace Quorel.Core;

/// <summary>
/// A widget part that finds the objects and components it works on by name, in <see cref="Reset"/>, while its template
/// is built. What is searched for may be any component type or <see cref="SceneObject"/>; what is not found becomes
/// null.
/// </summary>
public abstract class AutoHierarchy : Component
{
    protected readonly Procedure m_procedure = new();

    public void SetActive(bool enable) => Object.Active = enable;

    protected sealed override void Bind() => Reset();

    /// <summary>Finds the children that the component works on.</summary>
    protected virtual void Reset() { }

    protected override void Tick(float step) => m_procedure.Update();

    protected void setHierarchy<T>(out T value) where T : class? => setHierarchy(Object, out value);

    /// <param name="matchesWholeName">Whether the whole name must match, not only a part of it.</param>
    protected void setHierarchy<T>(out T value, string name, bool matchesWholeName = true) where T : class? =>
        setHierarchy(Object, out value, name, matchesWholeName);

    protected void setHierarchy<T>(SceneObject parent, out T value) where T : class? =>
        value = typeof(T) == typeof(SceneObject) ? (T)(object)parent : parent.FindFirst<T>()!;

    protected void setHierarchy<T>(SceneObject parent, out T value, string name, bool matchesWholeName = true)
        where T : class? =>
        value = typeof(T) == typeof(SceneObject)
            ? (T)(object)parent.FindNamed(name, matchesPart: !matchesWholeName)!
            : parent.FindFirst<T>(name, matchesPart: !matchesWholeName)!;

    /// <param name="parentName">Path of the child to search in: "a/b".</param>
    protected void setHierarchy<T>(string parentName, out T value, string name, bool matchesWholeName = true)
        where T : class?
    {
        if (Object.FindChild(parentName) is { } parent) setHierarchy(parent, out value, name, matchesWholeName);
        else value = null!;
    }

    protected void setHierarchyArray<T>(out T[] valueArray) where T : class =>
        setHierarchyArray(Object, out valueArray);

    /// <param name="parentName">The name of the object to search in, of which the first active one counts.</param>
    [ForPatches]
    protected void setHierarchyArray<T>(string parentName, out T[]? valueArray) where T : class
    {
        valueArray = null;
        if (Object.FindObject(parentName) is { } parent) setHierarchyArray(parent, out valueArray);
    }

    protected void setHierarchyArray<T>(SceneObject parent, out T[] valueArray) where T : class =>
        valueArray = [.. parent.FindAll<T>()];
}
