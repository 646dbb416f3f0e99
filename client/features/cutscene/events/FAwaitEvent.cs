using Quorel.Engine.Reels;

namespace Quorel.Features.Cutscene.Events;

/// <summary>Tells the view that some figures are going to speak, so that they are visible by then.</summary>
public sealed class FAwaitEvent : ReelEvent
{
    /// <summary>The figures' slots, from 1.</summary>
    [Authored] public int[] m_slots = [];

    protected override void OnTrigger() => ReelManager.Instance?.ExpectSpeakers(m_slots);
}
