/*
 * Drives one speech balloon through a BalloonShow, which borrows it from the message service on
 * trigger and forgets it once End or Drop has been called. A skipped sequence borrows none.
 */
using Quorel.Engine.Reels;
using Quorel.Features.Cutscene.Services;

namespace Quorel.Features.Cutscene.Events;

/// <summary>Somebody says something.</summary>
public sealed class FMessageEvent : ReelEvent
{
    [Authored] public FMessageData m_data = new();

    readonly BalloonShow m_show = new();

    public override string Caption => $"{m_data.m_messageId}";

    protected override void OnInit() => (m_data.m_otherObj, m_data.m_otherPath) = ObjectPaths.Join(m_data.m_otherObj, m_data.m_otherPath);

    protected override void OnTrigger()
    {
        if (Sequence.Speed != ReelSequence.Skipping) m_show.Begin(m_data, ReelManager.Instance?.Message);
    }

    protected override void OnUpdate(float seconds) => m_show.Sync(seconds);

    protected override void OnFinish()
    {
        // The skip may have begun while the balloon was up; Drop then returns it at once, without
        // its last state.
        if (Sequence.Speed == ReelSequence.Skipping) m_show.Drop();
        else m_show.End();
    }

    protected override void OnStop() => m_show.Drop();
}
