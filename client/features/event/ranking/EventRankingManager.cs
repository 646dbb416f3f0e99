using Answer = Comm.Core.Api.Mypage.Eventranking.Response.Main;

namespace Quorel.Features.Event.Ranking;

/// <summary>Asks for pages of a ranking.</summary>
public sealed class EventRankingManager(int event_id)
{
    /// <summary>The server's numbers for the first page, and for the page with the player.</summary>
    const uint FirstPageNo = 1, MyPageNo = 0;

    uint m_pageNo = FirstPageNo;
    int m_fullPageSize;

    public bool IsFirst => m_pageNo == FirstPageNo;

    /// <summary>Whether the page is the last one: it isn't full, or the server had none after it.</summary>
    public bool IsLast { get; private set; }

    public void ConnectRankingTop(Action<Answer> onAnswer) => connectRankingList(FirstPageNo, onAnswer);
    public void ConnectRankingMine(Action<Answer> onAnswer) => connectRankingList(MyPageNo, onAnswer);
    public void ConnectRankingPrev(Action<Answer> onAnswer) =>
        connectRankingList(Math.Max(FirstPageNo, m_pageNo - 1), onAnswer);

    /// <summary>Asks for the next page. After the last page the server sends the last one again.</summary>
    public void ConnectRankingNext(Action<Answer> onAnswer) => connectRankingList(m_pageNo + 1, onAnswer);

    void connectRankingList(uint page, Action<Answer> onAnswer) =>
        SysRequestEventRanking.EventRanking(event_id, page, SysRequest.OnSuccess(Calls.MypageEventranking, answer =>
        {
            m_pageNo = answer.page_no;
            int rowCount = answer.ranking_list?.Length ?? 0;
            m_fullPageSize = Math.Max(m_fullPageSize, rowCount);
            bool hasNoPageAfter = m_pageNo < page;
            IsLast = hasNoPageAfter || rowCount < m_fullPageSize;
            onAnswer(answer);
        }));
}
