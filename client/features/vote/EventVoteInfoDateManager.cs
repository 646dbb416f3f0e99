namespace Quorel.Features.Vote;

/// <summary>Until when the town votes, or when it has voted.</summary>
public sealed class EventVoteInfoDateManager : CommonAnimatorObject
{
    [Authored] Label m_label = null!;

    public void Set(DateTime end) => m_label.Text = (AppUser.Date < end ? Ev_InfoSet09
        : Ev_Ended).Text(end);
}
