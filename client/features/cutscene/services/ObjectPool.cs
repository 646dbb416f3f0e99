namespace Quorel.Features.Cutscene.Services;

/// <summary>Copies of templates by kind. Those that nobody uses are switched off, below the pool's own object, and are taken again first.</summary>
sealed class ObjectPool<TKey>(SceneObject home) where TKey : notnull
{
    readonly Dictionary<TKey, List<SceneObject>> m_all = [];

    /// <param name="path">The template, with or without an ending.</param>
    public SceneObject Take(TKey kind, string path, string tagName)
    {
        if (!m_all.TryGetValue(kind, out var all)) m_all[kind] = all = [];
        foreach (var one in all)
            if (one.IsLive() && !one.ActiveInScene)
            {
                one.PutUnder(home, Keep.Nothing);
                one.Active = true;
                return one;
            }
        var made = AppUIManager.CreateInstance(Path.ChangeExtension(path, null), home, tagName);
        all.Add(made);
        return made;
    }

    public void Return(SceneObject? taken)
    {
        if (!taken.IsLive()) return;
        taken.PutUnder(home);
        taken.Active = false;
    }

    public void Clear()
    {
        foreach (var all in m_all.Values)
            foreach (var one in all) if (one.IsLive()) one.Discard();
        m_all.Clear();
    }
}
