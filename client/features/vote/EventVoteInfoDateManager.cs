namespace Quorel.Features.Vote;

/// <summary>Until when the town votes, or when it has voted.</summary>
public sealed class EventVoteInfoDateManager : CommonAnimatorObject
{
    [Authored] Label m_label = null!;

    public void Set(DateTime end) => m_label.Text = (AppUser.Date < end ? FixedStringAppStringEvent.ID.Ev_InfoSet09
        : FixedStringAppStringEvent.ID.Ev_Ended).Text(end);
}
