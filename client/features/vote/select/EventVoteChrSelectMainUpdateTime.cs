/*
 * Shows the time of the last count, or an empty text before the first count and after the vote.
 */
namespace Quorel.Features.Vote.Select;

/// <summary>Shows when the votes were last counted.</summary>
public sealed class EventVoteChrSelectMainUpdateTime : EventVoteChrSelectMainBase
{
    [Authored] Label m_time = null!;

    public override void SetUp(EventVoteChrSelectData data)
    {
        base.SetUp(data);
        m_time.Text = !IsOver && data.UpDateTime is { } countDate
            ? Ev_InfoSet03.Text(countDate) : "";
    }
}
