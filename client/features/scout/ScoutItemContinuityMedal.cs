namespace Quorel.Features.Scout;

/// <summary>
/// A compensation after trouble with the game: ten cards for a button (an item) instead of pearls, once.
/// </summary>
public sealed class ScoutItemContinuityMedal : ScoutItemBase
{
    public override void Fill()
    {
        ShowItem(panel: 0, Scout.ticket_item_id1);
        OfferDraw(ticketIndex: 0, Consume.Item, isClosed: ScoutPrice.Of(Scout, Consume.Item) is not { Owned: > 0 });
    }
}
