namespace Quorel.Features.Vote;

/// <summary>The panel that says when the vote ends, or when it has ended.</summary>
public sealed class EventVoteInfoDateManager : CommonAnimatorObject
{
    [Authored] Label m_label = null!;

    public void Set(DateTime endDate) =>
        m_label.Text = (AppUser.Date < endDate ? Ev_InfoSet09 : Ev_Ended).Text(endDate);
}
