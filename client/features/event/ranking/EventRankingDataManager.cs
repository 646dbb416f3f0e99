using Answer = Comm.Core.Api.Mypage.Eventranking.Response.Main;

namespace Quorel.Features.Event.Ranking;

/// <summary>Holds the page of a ranking that the server has sent last, ready to be shown.</summary>
public sealed class EventRankingDataManager(int event_id)
{
    int m_searchNumber;

    /// <param name="ranking">The player's place, or 0 for none.</param>
    public readonly record struct MyRankData(uint ranking, long point);

    public List<EventRankingData> Searchs { get; private set; } = [];
    public MyRankData MyRank { get; private set; }

    /// <summary>When the server sent the page of the ranking.</summary>
    public DateTime UpdateTime { get; private set; }

    /// <summary>The points that each place with a reward asks for now.</summary>
    public RankingBorderInfoObject[] RankingBorders { get; private set; } = [];

    public int GetMyRankIdx() => Searchs.FindIndex(static row => row.myself);

    /// <summary>
    /// Replaces the page by the one in an answer, as soon as the pictures of the new page are loaded. Of two answers
    /// the later one counts.
    /// </summary>
    /// <param name="owner">The component that waits for the pictures.</param>
    public void ResponseInfoSearch(Component owner, Answer answer, Action onShown)
    {
        int searchNumber = ++m_searchNumber;
        var rankingRows = EventRankingData.createData(answer.ranking_list);
        SysDownload.DownloadThen(owner, AppSceneEventRanking.TagName,
            rankingRows.SelectMany(static row => row.Pictures).Distinct(),
            onLoaded: ShowPage, onMissing: ShowPage);

        void ShowPage()
        {
            if (searchNumber != m_searchNumber) return;
            Searchs = rankingRows;
            RankingBorders = answer.ranking_border_info ?? []; // the points for better rewards
            MyRank = new(answer.self_ranking, SysUser.GetEventPoint(event_id));
            UpdateTime = AppUser.Date;
            onShown();
        }
    }
}
