/*
 * Lets a RolePlayer act on the timeline's owner, and finds other timelines' owners for it by name.
 */
using Quorel.Engine.Reels;
using Quorel.Features.Cutscene.Acting;

namespace Quorel.Features.Cutscene.Events;

/// <summary>Plays a role on the figure or thing of the timeline.</summary>
public sealed class FRoleEvent : ReelEvent
{
    [Authored] public Role m_role = new();

    RolePlayer? m_player;

    public override bool HasLastingEffect => true;

    /// <summary>
    /// The player is made on the first trigger and reused later, while the owner is passed anew
    /// each time.
    /// </summary>
    protected override void OnTrigger() => (m_player ??= new(m_role, FindOwner)).Begin(Owner);
    protected override void OnUpdate(float seconds) => m_player!.Show(seconds);

    /// <summary>
    /// The first timeline with that name wins, in container order; null if none has it.
    /// </summary>
    SceneObject? FindOwner(string timelineName)
    {
        foreach (var container in Sequence.Containers)
            foreach (var timeline in container.Timelines)
                if (timeline.Object.Name == timelineName) return timeline.Owner;
        return null;
    }
}
