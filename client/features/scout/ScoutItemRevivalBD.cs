namespace Quorel.Features.Scout;

/// <summary>The draw of actors who have their birthday in this season, for the season's button (an item).</summary>
public sealed class ScoutItemRevivalBD : ScoutItemBase
{
    readonly ScoutChoice m_choice = new();

    public override void Fill()
    {
        // The items of the four seasons have successive ids, beginning with spring's.
        int seasonIndex = (Scout.ticket_item_id1 ?? 0) - (int)Sys.ItemID.RevivalMedal_SpringBD;
        ShowItem(panel: 0, Scout.ticket_item_id1);
        string seasonName = SysString.GetClassString(seasonIndex + 1);
        m_draw[0].SetButton(Sc_BdReBtn01.Text(seasonName), ScoutPrice.Of(Scout, Consume.Item));
        m_draw[0].SetDelegate(_ => m_choice.choiceScoutDialogOpen(Scout));
    }
}
