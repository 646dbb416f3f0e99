namespace Quorel.Features.Scout;

/// <summary>Whoever has a birthday in this season, for the button of the season.</summary>
public sealed class ScoutItemRevivalBD : ScoutItemBase
{
    /// <summary>The button of spring. Those of the other seasons follow it.</summary>
    const int FirstMedal = 51;

    readonly ScoutChoice m_choice = new();

    public override void Fill()
    {
        string season = SysString.GetClassString((Scout.ticket_item_id1 ?? 0) - FirstMedal + 1);
        ShowThing(0, Scout.ticket_item_id1);
        m_draw[0].SetButton(Sc_BdReBtn01.Text(season), ScoutPrice.Of(Scout, Consume.Item));
        m_draw[0].SetDelegate(_ => m_choice.choiceScoutDialogOpen(Scout));
    }
}
