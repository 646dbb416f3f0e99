using Quorel.Engine.Reels;
using Quorel.Features.Cutscene.Acting;

namespace Quorel.Features.Cutscene.Events;

/// <summary>What the figure or thing of the timeline does.</summary>
public sealed class FRoleEvent : ReelEvent
{
    [Authored] public Role m_role = new();

    RolePlayer? m_player;

    public override bool HasLastingEffect => true;

    protected override void OnTrigger() => (m_player ??= new(m_role, FindOwner)).Begin(Owner);
    protected override void OnUpdate(float seconds) => m_player!.Show(seconds);

    SceneObject? FindOwner(string timeline)
    {
        foreach (var container in Sequence.Containers)
            foreach (var other in container.Timelines) if (other.Object.Name == timeline) return other.Owner;
        return null;
    }
}
