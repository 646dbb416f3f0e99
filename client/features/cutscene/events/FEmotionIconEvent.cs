/*
 * Runs a sign in step with the sequence: the trigger begins the show unless the sequence is being
 * skipped, each update passes on the event's seconds, and the event closes it with End when it
 * finishes but with Drop when it is stopped.
 */
using Quorel.Engine.Reels;
using Quorel.Features.Cutscene.Services;

namespace Quorel.Features.Cutscene.Events;

/// <summary>A sign over somebody's head.</summary>
public sealed class FEmotionIconEvent : ReelEvent
{
    [Authored] public FEmotionIconData m_data = new();

    readonly EmotionIconShow m_show = new();

    public override string Caption => m_data.m_type.ToString();

    protected override void OnInit() => (m_data.m_otherObj, m_data.m_otherPath) = ObjectPaths.Join(m_data.m_otherObj, m_data.m_otherPath);

    protected override void OnTrigger()
    {
        if (Sequence.Speed != ReelSequence.Skipping) m_show.Begin(m_data, ReelManager.Instance?.EmoIcon);
    }

    protected override void OnUpdate(float seconds) => m_show.Sync(seconds);
    protected override void OnFinish() => m_show.End();
    protected override void OnStop() => m_show.Drop();
}
