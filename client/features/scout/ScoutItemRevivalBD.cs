namespace Quorel.Features.Scout;

/// <summary>The draw of actors who have their birthday in this season, for the season's button (an item).</summary>
public sealed class ScoutItemRevivalBD : ScoutItemBase
{
    /// <summary>The item number of spring's button. The buttons of the other seasons follow.</summary>
    const int SpringMedalId = 51;

    readonly ScoutChoice m_choice = new();

    public override void Fill()
    {
        string season = SysString.GetClassString((Scout.ticket_item_id1 ?? 0) - SpringMedalId + 1);
        ShowItem(0, Scout.ticket_item_id1);
        m_draw[0].SetButton(Sc_BdReBtn01.Text(season), ScoutPrice.Of(Scout, Consume.Item));
        m_draw[0].SetDelegate(_ => m_choice.choiceScoutDialogOpen(Scout));
    }
}
