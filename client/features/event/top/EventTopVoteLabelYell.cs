/*
 * A closed event shows Ev_Badge07 whatever points remain; in an open one, 0 points give Ev_Badge06
 * and 1 or more Ev_Badge05.
 */
using Words = Quorel.Text.FixedStringAppStringEvent.ID;

namespace Quorel.Features.Event.Top;

/// <summary>Whether the player has cheers to give.</summary>
public sealed class EventTopVoteLabelYell : CommonLabelObject
{
    public void Init(int event_id, bool open) =>
        SetLabel(SysString.GetEvent(!open ? Words.Ev_Badge07 : SysUser.GetVoteEventPoint(event_id) < 1 ? Words.Ev_Badge06 : Words.Ev_Badge05) ?? "");
}
