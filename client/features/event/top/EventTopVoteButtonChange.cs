namespace Quorel.Features.Event.Top;

/// <summary>Calls the next candidate, and after the last the first again.</summary>
public sealed class EventTopVoteButtonChange : CommonButton
{
    List<int> m_charaIdList = [];
    int m_currentChrNum;

    /// <param name="change">Hears whose turn it is.</param>
    public void Init(int first, List<int> cards, Action<int> change)
    {
        (m_currentChrNum, m_charaIdList) = (first, cards);
        SetDelegate(_ =>
        {
            m_currentChrNum = (m_currentChrNum + 1) % m_charaIdList.Count;
            change(m_charaIdList[m_currentChrNum]);
        });
    }
}
