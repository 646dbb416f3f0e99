namespace Quorel.Features.Cutscene.Services;

/// <summary>
/// Lends balloons, signs and the like to cut-scenes. Returned objects stay inactive below this one, and are lent again
/// before new ones are made.
/// </summary>
public abstract class LendingService(Tag tagName) : Component
{
    readonly Dictionary<string, List<SceneObject>> m_poolList = [];

    /// <summary>The tag that owns the created objects. The first table that names one sets it.</summary>
    protected Tag m_tagName = tagName;

    /// <summary>The objects that are lent now.</summary>
    protected IEnumerable<SceneObject> LentObjects =>
        m_poolList.Values.SelectMany(static all => all).Where(static one => one.IsLive() && one.ActiveInScene);

    /// <param name="path">The template's path, with or without an extension.</param>
    protected SceneObject LendObject(string path)
    {
        if (!m_poolList.TryGetValue(path, out var all)) m_poolList[path] = all = [];
        foreach (var one in all)
            if (one.IsLive() && !one.ActiveInScene)
            {
                one.PutUnder(Object, Keep.Nothing);
                one.Active = true;
                return one;
            }
        var made = AppUIManager.CreateInstance(Path.ChangeExtension(path, null), Object, m_tagName);
        all.Add(made);
        return made;
    }

    /// <summary>
    /// The object's component of this type. An object without one is taken back, and the result is null.
    /// </summary>
    protected T? GetOrTakeBack<T>(SceneObject? taken) where T : Component
    {
        if (taken?.Get<T>() is { } script) return script;
        Remove(taken);
        return null;
    }

    public virtual void Remove(SceneObject? lent)
    {
        if (!lent.IsLive()) return;
        lent.PutUnder(Object);
        lent.Active = false;
    }

    public virtual void Dispose()
    {
        foreach (var all in m_poolList.Values)
            foreach (var one in all) if (one.IsLive()) one.Discard();
        m_poolList.Clear();
    }
}

/// <summary>A lent object, and the animator states in which it comes, stays and goes.</summary>
/// <param name="StayState">Empty when the object stays in its first state.</param>
readonly record struct Appearance(LendingService Lender, Animator Animator, SceneObject Thing, string EnterState,
    string StayState, string LeaveState)
{
    /// <param name="action">The names of the first and the last state: "In_Out".</param>
    public static Appearance Of(LendingService lender, Animator animator, SceneObject thing, Enum action) =>
        action.ToString().Split('_') is var states ? new(lender, animator, thing, states[0], "", states[1]) : default;
}
