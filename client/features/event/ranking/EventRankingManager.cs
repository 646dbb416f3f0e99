using Comm.Core.Api.GenericObjects.Others;

namespace Quorel.Features.Event.Ranking;

/// <summary>Asks for pages of a ranking, and keeps the last one that came.</summary>
public sealed class EventRankingManager(int event_id)
{
    /// <summary>Page 0 stands for the one with the player.</summary>
    const uint FirstPageNo = 1, MyPageNo = 0;

    uint m_pageNo = FirstPageNo;

    public List<EventRankingData> Searchs { get; private set; } = [];
    public bool IsFirst => m_pageNo == FirstPageNo;

    /// <summary>The player's place; 0 for none.</summary>
    public uint OwnRanking { get; private set; }
    public DateTime UpdateTime { get; private set; }

    /// <summary>The points that each place with a reward asks for now.</summary>
    public RankingBorderInfoObject[] Borders { get; private set; } = [];

    public void ConnectRankingTop(Action ready) => connectRankingList(FirstPageNo, ready);
    public void ConnectRankingMine(Action ready) => connectRankingList(MyPageNo, ready);
    public void ConnectRankingPrev(Action ready) => connectRankingList(Math.Max(FirstPageNo, m_pageNo - 1), ready);

    /// <summary>Behind the last page comes the last one again.</summary>
    public void ConnectRankingNext(Action ready) => connectRankingList(m_pageNo + 1, ready);

    public int GetMyRankIdx() => Searchs.FindIndex(static row => row.myself);

    void connectRankingList(uint page, Action ready) => SysRequestEventRanking.EventRanking(event_id, page, SysRequest.Then(() =>
    {
        var answer = ApiCommManager.Instance!.DataStoreReader.MypageEventranking!.body!;
        (m_pageNo, OwnRanking, UpdateTime, Borders) = (answer.page_no, answer.self_ranking, AppUser.Date, answer.ranking_border_info ?? []);
        Searchs = EventRankingData.createData(answer.ranking_list);
        ready();
    }));
}
