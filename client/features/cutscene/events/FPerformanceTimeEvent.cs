using Quorel.Engine.Reels;

namespace Quorel.Features.Cutscene.Events;

/// <summary>Marks the part of a sequence that counts as the performance, and tells how much of it has passed.</summary>
public sealed class FPerformanceTimeEvent : ReelEvent
{
    public override string Caption => $"Frame:{Math.Max(0, LastFrame - FirstFrame)}";
    public override bool HasLastingEffect => true;

    protected override void OnTrigger() =>
        ReelManager.Instance?.SetPerformanceTime(new(Duration, StartTime, EndTime)); // starts the play's clock
    protected override void OnUpdate(float seconds) => // moves the play's clock on
        ReelManager.Instance?.UpdatePerformanceTime(seconds);
    protected override void OnFinish() => // the play's clock has run down
        ReelManager.Instance?.UpdatePerformanceTime(Duration);
}
