namespace Quorel.Features.Vote.Chara;

/// <summary>The page of a candidate: a small figure with the candidate's votes, and the election poster.</summary>
public sealed class EventVoteChrMain : ScreenPage
{
    [Authored] EventVoteChrMainProfile m_eventVoteChrMainProfile = null!;
    [Authored] EventVoteChrMainPoster m_eventVoteChrMainPoster = null!;
    [Authored] EventVoteChrMainMsg m_eventVoteChrMainMsg = null!;

    public void Init()
    {
        m_eventVoteChrMainProfile.Message = m_eventVoteChrMainMsg;
        m_eventVoteChrMainProfile.Init();
        m_eventVoteChrMainPoster.Init();
    }
}
