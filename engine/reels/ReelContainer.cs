namespace Quorel.Engine.Reels;

/// <summary>Timelines of a sequence that belong together.</summary>
public sealed class ReelContainer : Component
{
    ReelTimeline[]? m_timelines;

    public IReadOnlyList<ReelTimeline> Timelines => m_timelines ??= [.. Object.FindAll<ReelTimeline>()];
}
