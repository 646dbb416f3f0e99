namespace Quorel.Engine.Scenes;

/// <summary>
/// Components in the order in which they were made. The list may change while it is being called; the gaps of removed
/// components close afterwards.
/// </summary>
sealed class CallList
{
    readonly List<Component?> m_items = [];
    bool m_holes;

    public void Add(Component component) => m_items.Add(component);

    public void Remove(Component component)
    {
        int place = m_items.LastIndexOf(component);
        if (place < 0) return;
        m_items[place] = null;
        m_holes = true;
    }

    /// <summary>Calls all components that are active now. Those added meanwhile are left for the next frame.</summary>
    public void Call(Action<Component, float> callback, float step, Action<Exception>? failed,
        bool alsoBeforeBegin = false)
    {
        int count = m_items.Count;
        for (int i = 0; i < count; i++)
        {
            if (m_items[i] is not { IsActive: true, IsDiscarded: false } component
                || !(component.HasBegun || alsoBeforeBegin))
                continue;
            try { callback(component, step); }
            catch (Exception e) when (failed != null) { failed(e); }
        }
        if (!m_holes) return;
        m_items.RemoveAll(static item => item == null);
        m_holes = false;
    }
}
