namespace Quorel.Engine.Scenes;

/// <summary>
/// Components in the order in which they were made. The list may change while it is being called; the gaps of removed
/// components close afterwards.
/// </summary>
sealed class CallList
{
    readonly List<Component?> m_components = [];
    bool m_hasGaps;

    public void Add(Component component) => m_components.Add(component);

    public void Remove(Component component)
    {
        int index = m_components.LastIndexOf(component);
        if (index < 0) return;
        m_components[index] = null;
        m_hasGaps = true;
    }

    /// <summary>Calls all components that are active now. Those added meanwhile are left for the next frame.</summary>
    public void Call(Action<Component, float> callback, float step,
        Action<Exception>? onFailed, bool alsoBeforeBegin = false)
    {
        int componentCount = m_components.Count;
        for (int i = 0; i < componentCount; i++)
        {
            if (m_components[i] is not { IsActive: true, IsDiscarded: false } component
                || !(component.HasBegun || alsoBeforeBegin))
                continue;
            try { callback(component, step); }
            catch (Exception e) when (onFailed != null) { onFailed(e); }
        }
        if (!m_hasGaps) return;
        m_components.RemoveAll(static item => item == null);
        m_hasGaps = false;
    }
}
