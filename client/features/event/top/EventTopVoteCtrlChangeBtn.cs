namespace Quorel.Features.Event.Top;

/// <summary>The button for the next candidate rests until that one stands.</summary>
public sealed class EventTopVoteCtrlChangeBtn : AutoHierarchy
{
    [Authored] EventTopVoteButtonChange m_btnChange = null!;

    /// <param name="change">Lets somebody else step forward, and says when he stands.</param>
    public void Init(int first, List<int> cards, Action<int, Action> change) => m_btnChange.Init(first, cards, card =>
    {
        m_btnChange.Disable();
        change(card, m_btnChange.Enable);
    });
}
