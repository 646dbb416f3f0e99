namespace Quorel.Features.Scout;

/// <summary>Something had gone wrong: once ten cards for next to nothing.</summary>
public sealed class ScoutItemContinuity : ScoutItemBase
{
    public override void Fill()
    {
        ShowPearls();
        OfferOnce(0, Consume.DiamondPurchase);
    }
}
