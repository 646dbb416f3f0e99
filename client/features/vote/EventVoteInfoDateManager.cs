namespace Quorel.Features.Vote;

/// <summary>Until when the town votes.</summary>
public sealed class EventVoteInfoDateManager : CommonAnimatorObject
{
    [Authored] Label m_label = null!;

    public void Set(DateTime end) => m_label.Text = EventVoteText.Of(FixedStringAppStringEvent.ID.Ev_InfoSet09, EventVoteText.DayAndHour(end));
}
