using Quorel.Engine.Reels;
using Quorel.Features.Cutscene.Acting;

namespace Quorel.Features.Cutscene.Events;

/// <summary>Makes the beams of the timeline's object follow some figures.</summary>
public sealed class FFollowEvent : ReelEvent
{
    /// <summary>The figures' slots, from 1.</summary>
    [Authored] public int[] m_slots = [];

    /// <summary>Whether the other figures are darkened more than usual.</summary>
    [Authored] public bool m_alone;

    FollowSpots? m_spots;

    protected override void OnTrigger()
    {
        m_spots = Owner?.FindFirst<FollowSpots>();
        if (Sequence.Speed != ReelSequence.SkipSpeed)
            m_spots?.Follow(this,
                m_slots.Select(static slot => ReelManager.Instance?.GetChrSdScript(slot - 1)), dimsOthers: m_alone);
    }

    protected override void OnFinish() => m_spots.LiveOrNull()?.Release(this);
    protected override void OnStop() => OnFinish();
}
