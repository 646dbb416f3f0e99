/*
 * Passes the scene's data to the ReelManager once, when the event triggers; without a manager
 * nothing happens, and neither finishing nor stopping takes the report back here.
 */
using Quorel.Engine.Reels;

namespace Quorel.Features.Cutscene.Events;

[Authored]
public sealed class FPerformanceSceneData
{
    public int m_sceneId;
}

/// <summary>Reports that another scene of the performance begins.</summary>
public sealed class FPerformanceSceneEvent : ReelEvent
{
    [Authored] public FPerformanceSceneData m_data = new();

    public override string Caption => $"第 {m_data.m_sceneId} 幕";
    public override bool HasLastingEffect => true;

    protected override void OnTrigger() => ReelManager.Instance?.PerformanceSceneSwitch(m_data);
}
