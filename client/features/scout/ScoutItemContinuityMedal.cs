namespace Quorel.Features.Scout;

/// <summary>Once ten cards for a button, and no pearls.</summary>
public sealed class ScoutItemContinuityMedal : ScoutItemBase
{
    public override void Fill()
    {
        ShowThing(0, Scout.ticket_item_id1);
        Offer(0, Consume.Item, ScoutPrice.Of(Scout, Consume.Item) is not { Owned: > 0 });
    }
}
