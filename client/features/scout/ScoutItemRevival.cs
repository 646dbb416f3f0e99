using Words = Quorel.Text.FixedStringAppStringScout.ID;

namespace Quorel.Features.Scout;

/// <summary>
/// The draw of cards from earlier draws. The player chooses one, and pays with a button: an item that each rarity has a
/// kind of its own of.
/// </summary>
public sealed class ScoutItemRevival : ScoutItemBase
{
    static readonly (Sys.Rarity Rarity, Words Text)[] s_tickets =
        [(Sys.Rarity.SSR, Sc_ReBtn01), (Sys.Rarity.SR, Sc_ReBtn02), (Sys.Rarity.R, Sc_ReBtn03)];

    readonly ScoutChoice m_choice = new();

    public override void Fill()
    {
        for (int i = 0; i < s_tickets.Length; i++)
        {
            var (rarity, text) = s_tickets[i];
            var price = ScoutPrice.Of(Scout, Consume.Item, (int)rarity);
            string itemName = Sc_InfoSet04.Text(SysString.GetRarityName((int)rarity), Common.RevivalMedal.Text());
            if (price is { } cardPrice) m_panel[i].SetInfo(cardPrice.Item, itemName, cardPrice.Owned);
            m_draw[i].SetButton(SysString.GetScout(text), price);
            m_draw[i].SetDelegate(_ => m_choice.choiceScoutDialogOpen(Scout, rarity));
        }
    }
}
