using Answer = Comm.Core.Api.Mypage.Eventranking.Response.Main;

namespace Quorel.Features.Event.Ranking;

/// <summary>Asks for pages of a ranking.</summary>
public sealed class EventRankingManager(int event_id)
{
    /// <summary>Page 0 stands for the one with the player.</summary>
    const uint FirstPageNo = 1, MyPageNo = 0;

    uint m_pageNo = FirstPageNo;
    int m_fullPageSize;

    public bool IsFirst => m_pageNo == FirstPageNo;

    /// <summary>Whether the page is the last one: it isn't full, or the server had none after it.</summary>
    public bool IsLast { get; private set; }

    public void ConnectRankingTop(Action<Answer> ready) => connectRankingList(FirstPageNo, ready);
    public void ConnectRankingMine(Action<Answer> ready) => connectRankingList(MyPageNo, ready);
    public void ConnectRankingPrev(Action<Answer> ready) =>
        connectRankingList(Math.Max(FirstPageNo, m_pageNo - 1), ready);

    /// <summary>Asks for the next page. After the last page the server sends the last one again.</summary>
    public void ConnectRankingNext(Action<Answer> ready) => connectRankingList(m_pageNo + 1, ready);

    void connectRankingList(uint page, Action<Answer> ready) =>
        SysRequestEventRanking.EventRanking(event_id, page, SysRequest.Then(Calls.MypageEventranking, answer =>
        {
            m_pageNo = answer.page_no;
            int rows = answer.ranking_list?.Length ?? 0;
            m_fullPageSize = Math.Max(m_fullPageSize, rows);
            IsLast = m_pageNo < page || rows < m_fullPageSize;
            ready(answer);
        }));
}
