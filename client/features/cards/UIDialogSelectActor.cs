namespace Quorel.Features.Cards;

/// <summary>The dialog in which a tap picks one of the player's cards and closes the dialog.</summary>
public sealed class UIDialogSelectActor : UIDialogMemberChange
{
    protected override void onClick(UCardObject card)
    {
        if (CardIconManager.Instance?.GetVirtualData(card) is not { tempData.greyedOut: false }) return;
        Out(_ =>
        {
            m_selectFinishDel?.Invoke(card.card_no);
            m_finishDel?.Invoke();
        });
    }
}
