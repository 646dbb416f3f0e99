namespace Quorel.Features.Vote.Select;

/// <summary>The page with all candidates, the player's favourite, and buttons for results and help.</summary>
public sealed class EventVoteChrSelectMain : ScreenPage
{
    [Authored] EventVoteChrSelectMainUpdateTime m_updateTime = null!;
    [Authored] EventVoteChrSelectMainList m_list = null!;
    [Authored] EventVoteChrSelectMainFavorite m_favorite = null!;
    [Authored] EventVoteChrSelectMainAnnounce m_btnAnounce = null!;
    [Authored] EventVoteChrSelectMainHelp m_btnHelp = null!;
    [Authored] EventVoteChrSelectMainHowto m_btnHowto = null!;

    DateTime m_endDate;
    bool m_isOver;

    public EventVoteChrSelectMainFavorite Favorite => m_favorite;

    public void SetUp(EventVoteChrSelectData data)
    {
        m_endDate = data.End;
        m_isOver = data.Section is Sys.VoteSection.End or Sys.VoteSection.None;
        m_list.ClickItem(Leave);
        foreach (var part in (EventVoteChrSelectMainBase[])[m_list,
            m_favorite, m_updateTime, m_btnHelp, m_btnHowto, m_btnAnounce])
            part.SetUp(data);
    }

    /// <summary>Updates the page when the vote has ended, as soon as no dialog is open.</summary>
    protected override void Tick(float step)
    {
        if (m_isOver || AppUser.Date < m_endDate || UIDialog.IsAnyOpen) return;
        m_isOver = true;
        AppSceneEventVoteChrSelect.Instance!.End(this);
    }

    protected override void OnLeaving() => m_favorite.StopVoice();
}
