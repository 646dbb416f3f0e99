namespace Quorel.Features.Cutscene.Services;

/// <summary>
/// Lends balloons, signs and the like to cut-scenes. Those that nobody has are switched off below this object, and are
/// taken again first.
/// </summary>
public abstract class LendingService(Tag tagName) : Component
{
    readonly Dictionary<string, List<SceneObject>> m_poolList = [];

    /// <summary>Owns what is made; the first table of a kind brings it along.</summary>
    protected Tag m_tagName = tagName;

    /// <summary>What somebody has now.</summary>
    protected IEnumerable<SceneObject> Lent =>
        m_poolList.Values.SelectMany(static all => all).Where(static one => one.IsLive() && one.ActiveInScene);

    /// <param name="path">The template, with or without an ending.</param>
    protected SceneObject Take(string path)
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

    /// <summary>The part by which the thing is known; a template without it is of no use.</summary>
    protected T? Known<T>(SceneObject? taken) where T : Component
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

/// <summary>What comes, stays and goes on a stage: the states of its animator for that.</summary>
/// <param name="Stays">Without one, the first state stays.</param>
readonly record struct Appearance(LendingService Lender, Animator Animator, SceneObject Thing, string Comes,
    string Stays, string Goes)
{
    /// <param name="action">The names of the first and the last state: "In_Out".</param>
    public static Appearance Of(LendingService lender, Animator animator, SceneObject thing, Enum action) =>
        action.ToString().Split('_') is var states ? new(lender, animator, thing, states[0], "", states[1]) : default;
}
