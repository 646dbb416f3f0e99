using Words = Quorel.Text.FixedStringAppStringEvent.ID;

namespace Quorel.Features.Event.Top;

/// <summary>The way to the candidates, and to the result.</summary>
public sealed class EventTopVoteCtrlYell : AutoHierarchy
{
    [Authored] EventTopVoteLabelYell m_label = null!;
    [Authored] EventTopVoteButtonYell m_btn = null!;

    public void Init(int event_id, bool open)
    {
        m_label.Init(event_id, open);
        m_btn.Init(event_id);
        m_btn.SetLabel(SysString.GetEvent(open ? Words.Ev_SendYell : Words.Ev_Vo_Heading02) ?? "");
    }
}
