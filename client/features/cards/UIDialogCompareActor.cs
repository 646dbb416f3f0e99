using Position = Quorel.Ui.Dialog.CommonDialogButton.Position;

namespace Quorel.Features.Cards;

/// <summary>
/// The dialog that compares cards for a place in a cast. A tap puts a card beside the one that is there now, a second
/// tap takes the new card away, and OK picks it.
/// </summary>
public sealed class UIDialogCompareActor : UIDialogMemberChange
{
    UIDialogCompareActorMain m_main = null!;

    /// <summary>The card that OK picks, or null.</summary>
    public UCardObject? Targer_u_card { get; private set; }

    protected override void OnAdditional(Tag tagName)
    {
        m_main = (UIDialogCompareActorMain)m_scrollView;
        m_main.Setup(tagName, card => inCardDetailDialog(card, m_eventBoostCardObjectList, m_isBoostParam));
    }

    protected override void beforeIn() => SelectCard(null);

    protected override void onClick(UCardObject card)
    {
        var grid = CardIconManager.Instance!;
        if (grid.GetVirtualData(card) is not { tempData.greyedOut: false }) return;
        if (Targer_u_card is { } previousCard) grid.SetSelectFrame([previousCard], enable: false);
        bool isSameCard = Targer_u_card?.card_no == card.card_no;
        SelectCard(isSameCard ? null : card);
        if (!isSameCard) grid.SetSelectFrame([card], enable: true);
    }

    void SelectCard(UCardObject? card)
    {
        Targer_u_card = card;
        button.Enable(Position.Right, card != null);
        m_main.DrawBefore(m_u_card, m_eventBoostCardObjectList, m_isBoostParam);
        m_main.DrawAfrer(card, m_eventBoostCardObjectList, m_isBoostParam);
    }
}
