namespace Quorel.Features.Event.Top;

/// <summary>Calls the next candidate, and after the last the first again.</summary>
public sealed class EventTopVoteButtonChange : CommonButton
{
    List<int> m_charaIdList = [];
    int m_currentChrNum;

    /// <summary>The card of the one who stands there.</summary>
    public int Current => m_charaIdList[m_currentChrNum];

    /// <param name="change">Lets somebody else step forward, and says when he stands.</param>
    public void Init(int first, List<int> cards, Action<int, Action> change)
    {
        (m_currentChrNum, m_charaIdList) = (first, cards);
        SetDelegate(_ =>
        {
            Disable();
            m_currentChrNum = (m_currentChrNum + 1) % m_charaIdList.Count;
            change(Current, Enable);
        });
    }
}
