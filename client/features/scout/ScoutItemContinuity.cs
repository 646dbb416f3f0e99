namespace Quorel.Features.Scout;

/// <summary>A compensation after trouble with the game: ten cards for very few pearls, once.</summary>
public sealed class ScoutItemContinuity : ScoutItemBase
{
    public override void Fill()
    {
        ShowPearls();
        OfferDrawOnce(ticketIndex: 0, Consume.DiamondPurchase);
    }
}
