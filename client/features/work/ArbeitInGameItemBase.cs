namespace Quorel.Features.Work;

/// <summary>A pool of objects that come and go by the dozen. Inactive ones are used again.</summary>
public abstract class ArbeitInGameItemBase(SceneObject parent, string holder, Tag tagName)
{
    readonly SceneObject m_cache = new(holder, parent);
    readonly Dictionary<string, List<SceneObject>> m_poolObjects = [];

    protected SceneObject getObject(string template, Vector3 position)
    {
        if (!m_poolObjects.TryGetValue(template, out var pool)) m_poolObjects[template] = pool = [];
        var thing = pool.Find(static one => !one.Active);
        if (thing == null) pool.Add(thing = AppUIManager.CreateInstance(template, m_cache, tagName));
        thing.Position = position;
        thing.Active = true;
        return thing;
    }
}
