namespace Quorel.Features.Vote.Select;

/// <summary>The candidates at the right, the favourite at the left, and the ways to the counts and to help.</summary>
public sealed class EventVoteChrSelectMain : ScreenPage
{
    [Authored] EventVoteChrSelectMainUpdateTime m_updateTime = null!;
    [Authored] EventVoteChrSelectMainList m_list = null!;
    [Authored] EventVoteChrSelectMainFavorite m_favorite = null!;
    [Authored] EventVoteChrSelectMainAnnounce m_btnAnounce = null!;
    [Authored] EventVoteChrSelectMainHelp m_btnHelp = null!;
    [Authored] EventVoteChrSelectMainHowto m_btnHowto = null!;

    public EventVoteChrSelectMainFavorite Favorite => m_favorite;

    public void SetUp(EventVoteChrSelectData data)
    {
        m_list.ClickItem(Leave);
        foreach (var part in (EventVoteChrSelectMainBase[])[m_list, m_favorite, m_updateTime, m_btnHelp, m_btnHowto,
            m_btnAnounce])
            part.SetUp(data);
    }

    protected override void Leaves() => m_favorite.StopVoice();
}
