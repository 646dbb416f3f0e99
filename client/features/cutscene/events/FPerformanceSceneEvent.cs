using Quorel.Engine.Reels;

namespace Quorel.Features.Cutscene.Events;

/// <summary>Another scene of the performance begins.</summary>
public sealed class FPerformanceSceneEvent : ReelEvent
{
    [Authored] public int m_sceneId;

    public override string Caption => $"第 {m_sceneId} 幕";
    public override bool Lasts => true;

    protected override void OnTrigger() => ReelManager.Instance?.PerformanceSceneSwitch(m_sceneId);
}
