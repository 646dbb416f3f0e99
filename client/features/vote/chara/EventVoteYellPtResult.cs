namespace Quorel.Features.Vote.Chara;

/// <summary>The dialog content after a vote: the cheers given to the candidate, and those left.</summary>
public sealed class EventVoteYellPtResult : EventVoteChrMainBase
{
    public new const string Path = "Prefab/UI/Event/DialogContM_YellPtResult";

    [Authored] Label m_labelText = null!, m_labelHaveNum = null!, m_labelTotalNum = null!;

    public override void Init()
    {
        m_labelText.Text = Words.DialogEventVoteYellPtResult;
        m_labelHaveNum.Text = $"{Data.HaveCheerPoint:#,0}";
        m_labelTotalNum.Text = $"{Data.CheerPoint:#,0}";
    }
}
