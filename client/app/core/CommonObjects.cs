namespace Quorel.Core;

/// <summary>Components of a template that code finds by their class and place, or by their object's name.</summary>
public sealed class CommonObjects : AutoHierarchy
{
    [Authored] Component[] m_components = [];

    public IReadOnlyList<Component> Components => m_components;

    /// <param name="index">Counts only components of exactly this class.</param>
    public T? Get<T>(int index) where T : Component => m_components.Where(one => one.GetType() == typeof(T)).ElementAtOrDefault(index) as T;
    public T? Get<T>(string name) where T : Component => m_components.FirstOrDefault(one => one.GetType() == typeof(T) && one.Object.Name == name) as T;
}
