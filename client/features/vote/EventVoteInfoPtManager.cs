namespace Quorel.Features.Vote;

/// <summary>The panel with the cheers that the player can still give, or a last message after the vote.</summary>
public sealed class EventVoteInfoPtManager : CommonAnimatorObject
{
    [Authored] Label m_label = null!;
    [Authored] SceneObject m_ctrlInfoPt = null!, m_ctrlCloseMsg = null!;

    public int EventId { get; private set; }

    public void Init(int event_id)
    {
        EventId = event_id;
        bool isOver = SysMaster.GetEventVoteSection(event_id) == Sys.VoteSection.End;
        m_ctrlInfoPt.Active = !isOver;
        m_ctrlCloseMsg.Active = isOver;
        VoteEventPointUpdate();
    }

    /// <summary>Shows how many cheers the player has, or a dash for a player who has never had any.</summary>
    public void VoteEventPointUpdate()
    {
        long cheerPoints = SysUser.GetVoteEventPoint(EventId);
        m_label.Text = Common.NumPt.Text(
            cheerPoints == 0 && SysUser.GetEventPoint(EventId) == 0 ? "- " : $"{cheerPoints:#,0}");
    }
}
