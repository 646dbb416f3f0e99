namespace Quorel.Features.Cutscene.Services;

/// <summary>
/// Hands balloons, signs and the like to cut-scenes. Returned objects stay inactive below the service's own object, and
/// are used again before new ones are made.
/// </summary>
public abstract class PooledObjectService(Tag tagName) : Component
{
    readonly Dictionary<string, List<SceneObject>> m_poolList = [];

    /// <summary>The tag that owns the created objects. The first table with a tag of its own sets this one.</summary>
    protected Tag m_tagName = tagName;

    /// <summary>The objects that cut-scenes use now.</summary>
    protected IEnumerable<SceneObject> ObjectsInUse =>
        m_poolList.Values.SelectMany(static pool => pool)
            .Where(static pooledObject => pooledObject.IsLive() && pooledObject.ActiveInScene);

    /// <param name="path">The template's path, with or without an extension.</param>
    protected SceneObject TakeFromPool(string path)
    {
        if (!m_poolList.TryGetValue(path, out var pool)) m_poolList[path] = pool = [];
        foreach (var pooledObject in pool)
            if (pooledObject.IsLive() && !pooledObject.ActiveInScene)
            {
                pooledObject.PutUnder(Object, NewPlace.OfParent);
                pooledObject.Active = true;
                return pooledObject;
            }
        var newObject = AppUIManager.CreateInstance(Path.ChangeExtension(path, extension: null), Object, m_tagName);
        pool.Add(newObject);
        return newObject;
    }

    /// <summary>
    /// The object's component of this type. An object without one is taken back, and the result is null.
    /// </summary>
    protected T? GetOrReturnToPool<T>(SceneObject? objectInUse) where T : Component
    {
        if (objectInUse?.Get<T>() is { } script) return script;
        Remove(objectInUse);
        return null;
    }

    public virtual void Remove(SceneObject? objectInUse)
    {
        if (!objectInUse.IsLive()) return;
        objectInUse.PutUnder(Object);
        objectInUse.Active = false;
    }

    public virtual void Dispose()
    {
        foreach (var pool in m_poolList.Values)
            foreach (var pooledObject in pool) if (pooledObject.IsLive()) pooledObject.Discard();
        m_poolList.Clear();
    }
}

/// <summary>An object of a pool, and the animator states in which it comes, stays and goes.</summary>
/// <param name="StayState">Empty when the object stays in its first state.</param>
readonly record struct Appearance(PooledObjectService Service, Animator Animator, SceneObject Thing, string EnterState,
    string StayState, string LeaveState)
{
    /// <param name="action">The names of the first and the last state: "In_Out".</param>
    public static Appearance Of(PooledObjectService service, Animator animator, SceneObject thing, Enum action)
    {
        string[] states = action.ToString().Split('_');
        return new(service, animator, thing, EnterState: states[0], StayState: "", LeaveState: states[1]);
    }
}
