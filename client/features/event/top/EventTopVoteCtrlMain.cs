namespace Quorel.Features.Event.Top;

/// <summary>Also has the way to the candidates, which stays after the end.</summary>
public sealed class EventTopVoteCtrlMain : EventTopNormalCtrlMain
{
    [Authored] EventTopVoteCtrlYell m_btnEvYell = null!;

    public override void Show(bool open)
    {
        base.Show(open);
        m_btnEvYell.Init(m_mEvent.event_id, open);
    }
}
