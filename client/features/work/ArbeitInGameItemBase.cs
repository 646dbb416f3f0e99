namespace Quorel.Features.Work;

/// <summary>A pool of objects that come and go by the dozen. Inactive ones are used again.</summary>
public abstract class ArbeitInGameItemBase(SceneObject parent, string holderName, Tag tagName)
{
    readonly SceneObject m_holder = new(holderName, parent);
    readonly Dictionary<string, List<SceneObject>> m_poolObjects = [];

    protected SceneObject getObject(string template, Vector3 position)
    {
        if (!m_poolObjects.TryGetValue(template, out var pool)) m_poolObjects[template] = pool = [];
        var instance = pool.Find(static pooledItem => !pooledItem.Active);
        if (instance == null) pool.Add(instance = AppUIManager.CreateInstance(template, m_holder, tagName));
        instance.Position = position;
        instance.Active = true;
        return instance;
    }
}
