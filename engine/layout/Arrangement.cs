namespace Quorel.Engine.Layout;

/// <summary>
/// Puts the children of its object in order: at once, or once at the end of the frame however often that was asked for.
/// </summary>
public abstract class Arrangement : Component
{
    readonly List<SceneObject> m_children = [];
    bool m_isArrangementDue;

    /// <summary>Whether children that are switched off take no place.</summary>
    [Authored]
    public bool SkipsHidden { get; set; } = true;

    /// <summary>Called when the children have their places.</summary>
    public Action? Arranged { get; set; }

    protected override void Shown() => ArrangeSoon();

    protected override void AfterTick(float step)
    {
        if (m_isArrangementDue) Arrange();
    }

    /// <summary>Arranges the children before this frame is drawn.</summary>
    public void ArrangeSoon() => m_isArrangementDue = true;

    public void Arrange()
    {
        m_isArrangementDue = false;
        m_children.Clear();
        foreach (var child in Object.Children)
        {
            bool isPlaced = child.Active || !SkipsHidden; // inactive children take no place, or leave a gap
            if (isPlaced && !child.IsDiscarded) m_children.Add(child);
        }
        PlaceChildren(m_children);
        Arranged?.Invoke();
    }

    protected abstract void PlaceChildren(List<SceneObject> children);
}
