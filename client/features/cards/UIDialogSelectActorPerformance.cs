namespace Quorel.Features.Cards;

/// <summary>The dialog in which a tap picks a card of the album and closes the dialog.</summary>
public sealed class UIDialogSelectActorPerformance : UIDialogMemberChangeAlbum
{
    protected override void onClick(int cardId) => Out(_ =>
    {
        m_selectFinishDel?.Invoke(cardId);
        m_finishDel?.Invoke();
    });
}
