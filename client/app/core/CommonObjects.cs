namespace Quorel.Core;

/// <summary>Components of a template that code finds by their class and place, or by their object's name.</summary>
public sealed class CommonObjects : AutoHierarchy
{
    [Authored] public Component[] m_components = [];

    public IReadOnlyList<Component> Components => m_components;

    /// <param name="index">Counts only components of exactly this class.</param>
    public T? Get<T>(int index) where T : Component
    {
        foreach (var component in m_components)
            if (component.GetType() == typeof(T) && index-- == 0) return (T)component;
        return null;
    }

    [ForPatches] public T? Get<T>(string name) where T : Component
    {
        foreach (var component in m_components)
            if (component.GetType() == typeof(T) && component.Object.Name == name) return (T)component;
        return null;
    }
}
