namespace Quorel.Features.Scout;

/// <summary>A draw that counts its draws of ten cards, and promises a certain card for some of them.</summary>
public sealed class ScoutItemDecision : ScoutItemBase
{
    public override void Fill()
    {
        ShowPearls(boughtPearlsPanel: 1, givenPearlsPanel: 0);
        OfferDraw(SingleCardTicket, Consume.DiamondSingle);
        setDecisionLabel();
    }

    /// <summary>Says which draw brings the next promised card. The ticket for that draw bears its rarity.</summary>
    void setDecisionLabel()
    {
        int nextDraw = (SysUser.GetScoutDecisionObject(Scout.scout_id)?.decision_count ?? 0) + 1;
        var nextGuarantee = SysMaster.GetScoutDecisionObjectList(Scout.scout_id)
            ?.Find(row => row.decision_count >= nextDraw);
        var rarity = (Sys.Rarity)(SysMaster.GetCardObject(nextGuarantee?.card_id ?? 0)?.rarity ?? 0);
        OfferDraw(TenCardTicket, Consume.DiamondContinuous,
            guaranteedRarity: nextGuarantee?.decision_count == nextDraw ? rarity : null);
        ShowNote(nextGuarantee == null
            ? Sc_Text02.Text() // all promised cards have come
            : Sc_Text01.Text(nextDraw, nextGuarantee.decision_count, SysString.GetRarityName((int)rarity)));
    }
}
