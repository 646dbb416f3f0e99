using Quorel.Engine.Reels;

namespace Quorel.Features.Cutscene.Events;

/// <summary>Marks the part of a sequence that counts as the performance, and tells how much of it has passed.</summary>
public sealed class FPerformanceTimeEvent : ReelEvent
{
    public override string Caption => $"Frame:{Math.Max(0, LastFrame - FirstFrame)}";
    public override bool HasLastingEffect => true;

    protected override void OnTrigger() =>
        ReelManager.Instance?.SetPerformanceTime(new(Duration, StartTime, EndTime));
    protected override void OnUpdate(float seconds) => ReelManager.Instance?.UpdatePerformanceTime(seconds);
    protected override void OnFinish() => ReelManager.Instance?.UpdatePerformanceTime(Duration);
}
