using Words = Quorel.Text.FixedStringAppStringEvent.ID;

namespace Quorel.Features.Event.Top;

/// <summary>The way to the candidates, and to the result.</summary>
public sealed class EventTopVoteCtrlYell : AutoHierarchy
{
    [Authored] EventTopVoteLabelYell m_label = null!;
    [Authored] EventTopVoteButtonYell m_btn = null!;
    [Authored] Sprite m_base = null!;

    public void Init(int event_id, bool open)
    {
        m_label.Init(event_id, open);
        m_btn.Init(event_id);
        // Lit as long as the player has cheers to give.
        m_base.Name = open && SysUser.GetVoteEventPoint(event_id) > 0 ? "Row_1" : "Panel";
        m_btn.SetLabel(SysString.GetEvent(open ? Words.Ev_SendYell : Words.Ev_Vo_Heading02) ?? "");
    }
}
