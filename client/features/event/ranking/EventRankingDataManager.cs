using Answer = Comm.Core.Api.Mypage.Eventranking.Response.Main;

namespace Quorel.Features.Event.Ranking;

/// <summary>The page of a ranking that came last, ready to be shown.</summary>
public sealed class EventRankingDataManager(int event_id)
{
    int m_searchNumber;

    /// <param name="ranking">The player's place, or 0 for none.</param>
    public readonly record struct MyRankData(uint ranking, long point);

    public List<EventRankingData> Searchs { get; private set; } = [];
    public MyRankData MyRank { get; private set; }

    /// <summary>When the page came.</summary>
    public DateTime UpdateTime { get; private set; }

    /// <summary>The points that each place with a reward asks for now.</summary>
    public RankingBorderInfoObject[] Borders { get; private set; } = [];

    public int GetMyRankIdx() => Searchs.FindIndex(static row => row.myself);

    /// <summary>
    /// Takes the answer over when its pictures are loaded; the old page stays until then. Of two answers the later one
    /// counts.
    /// </summary>
    /// <param name="owner">The component that waits for the pictures.</param>
    public void ResponseInfoSearch(Component owner, Answer answer, Action finish)
    {
        int searchNumber = ++m_searchNumber;
        var rows = EventRankingData.createData(answer.ranking_list);
        SysDownload.DownloadThen(owner, AppSceneEventRanking.TagName,
            rows.SelectMany(static row => row.Pictures).Distinct(),
            ShowPage, ShowPage);

        void ShowPage()
        {
            if (searchNumber != m_searchNumber) return;
            (Searchs, Borders, MyRank, UpdateTime) = (rows, answer.ranking_border_info ?? [],
                new(answer.self_ranking, SysUser.GetEventPoint(event_id)), AppUser.Date);
            finish();
        }
    }
}
