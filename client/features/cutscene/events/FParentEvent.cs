using Quorel.Engine.Reels;
using Quorel.Features.Cutscene.Services;

namespace Quorel.Features.Cutscene.Events;

/// <summary>Where an object stands under its new parent: at a given place, or otherwise in the middle.</summary>
[Authored]
public sealed class FParentEventData
{
    public bool isSetPos;
    public Vector3 setPos;
}

/// <summary>Puts the timeline's object under another parent.</summary>
public sealed class FParentEvent : ReelEvent
{
    [Authored] public SceneObject? m_parent;
    [Authored] public string m_path = "";

    /// <summary>
    /// Whether the object stays under its new parent when other moved objects return to their own parents.
    /// </summary>
    [Authored] public bool m_keep;
    [Authored] public FParentEventData m_data = new();

    public override bool HasLastingEffect => true;

    protected override void OnInit() => (m_parent, m_path) = ObjectPaths.Resolve(m_parent, m_path);

    protected override void OnTrigger()
    {
        if (!m_parent.IsLive() || Owner is not { } owner) return;
        ParentService.PutUnderAndAlign(owner, m_parent);
        ReelManager.Instance?.Parent.Change(owner, m_keep);
        if (m_data.isSetPos) owner.Position = m_data.setPos;
    }
}
