using Consume = Quorel.Core.Sys.ScoutConsumeType;
using Words = Quorel.Text.FixedStringAppStringScout.ID;

namespace Quorel.Features.Scout;

/// <summary>Whoever has a birthday in this season, for the button of the season.</summary>
public sealed class ScoutItemRevivalBD : ScoutItemBase
{
    readonly ScoutChoice m_choice = new();

    public override void Fill()
    {
        ShowThing(0, Scout.ticket_item_id1);
        m_draw[0].SetButton(SysString.GetScout(Words.Sc_Dialog_Title03), ScoutPrice.Of(Scout, Consume.Item));
        m_draw[0].SetDelegate(_ => m_choice.Open(Scout));
    }
}
