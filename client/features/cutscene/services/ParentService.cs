namespace Quorel.Features.Cutscene.Services;

/// <summary>Puts objects that a cut-scene carried away back under their own parents.</summary>
public abstract class ParentService
{
    sealed class Child(SceneObject thing, SceneObject parent)
    {
        public readonly SceneObject Thing = thing, Parent = parent;
        public bool StaysWithNewParent;
    }

    List<Child> m_children = [];

    /// <param name="targetDic">Each parent with the children that may be moved elsewhere.</param>
    public void Create(IReadOnlyDictionary<SceneObject, List<SceneObject>?> targetDic) =>
        m_children = [.. targetDic.SelectMany(static family =>
            (family.Value ?? []).Select(child => new Child(child, parent: family.Key)))];

    /// <summary>Says whether a child that was moved is to stay where it is.</summary>
    public void Change(SceneObject target, bool staysWithNewParent)
    {
        foreach (var child in m_children) if (child.Thing == target) child.StaysWithNewParent = staysWithNewParent;
    }

    public void Reset()
    {
        foreach (var child in m_children)
            if (!child.StaysWithNewParent && child.Thing.IsLive() && child.Parent.IsLive())
                PutBack(child.Thing, child.Parent);
    }

    public void Dispose() => m_children = [];

    protected abstract void PutBack(SceneObject child, SceneObject parent);

    /// <summary>Puts the child under the parent, at the parent's place and with its turn and size.</summary>
    internal static void PutUnderAndAlign(SceneObject child, SceneObject parent)
    {
        child.PutUnder(parent);
        child.Position = Vector3.Zero;
        child.Rotation = Quaternion.Identity;
        child.Scale = parent.Scale;
    }
}

/// <summary>Puts children back under their parents without moving them in the scene.</summary>
public sealed class ReelParentManager : ParentService
{
    protected override void PutBack(SceneObject child, SceneObject parent) => child.PutUnder(parent);
}

/// <summary>
/// Puts children back under their parents and moves them to the parent's position, also children that never left.
/// </summary>
public sealed class TimelineParentManager : ParentService
{
    protected override void PutBack(SceneObject child, SceneObject parent) => PutUnderAndAlign(child, parent);
}
