namespace Quorel.Features.Event.Top;

/// <summary>The way to the candidates.</summary>
public sealed class EventTopVoteCtrlYell : AutoHierarchy
{
    [Authored] EventTopVoteLabelYell m_label = null!;
    [Authored] EventTopVoteButtonYell m_btn = null!;

    public void Init(int event_id, bool open)
    {
        m_label.Init(event_id, open);
        m_btn.Init(event_id);
    }
}
