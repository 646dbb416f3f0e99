/*
 * Swaps candidates in a fixed chain: the voice stops, the old one leaves, the new one is placed
 * and enters, then speaks, and the stands callback reports that the swap is done.
 */
namespace Quorel.Features.Event.Top;

/// <summary>The candidate who asks for cheers.</summary>
public sealed class EventTopVoteCtrlChara : EventTopCtrlChara
{
    [Authored] EventTopVoteButtonCharaVoice m_btnVoice = null!;

    public void Init(int event_id, int card_id)
    {
        m_btnVoice.Init(event_id, this);
        Stand(card_id);
        m_btnVoice.SetCharaId(card_id);
    }

    /// <summary>The next one steps forward and speaks.</summary>
    public void ChangeChr(int card_id, Action stands)
    {
        StopVoice();
        Out(() =>
        {
            Stand(card_id);
            // PlayVoice looks up its line by this id, so it is set before the entrance ends.
            m_btnVoice.SetCharaId(card_id);
            In(() =>
            {
                m_btnVoice.PlayVoice();
                stands();
            }, true);
        }, true);
    }
}
