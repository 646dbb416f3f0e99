using Quorel.Engine.Reels;

namespace Quorel.Features.Cutscene.Events;

/// <summary>Some are going to speak: whoever looks on from nearby turns to them.</summary>
public sealed class FAwaitEvent : ReelEvent
{
    /// <summary>Their slots, from 1.</summary>
    [Authored] public int[] m_slots = [];

    protected override void OnTrigger() => ReelManager.Instance?.Await(m_slots);
}
