namespace Quorel.Features.Scout;

/// <summary>Always there: for pearls one or ten, for a button one, and one a day for bought pearls.</summary>
public sealed class ScoutItemNormal : ScoutItemBase
{
    public override void Fill()
    {
        ShowPearls(1, 0);
        ShowThing(2, Scout.ticket_item_id1);
        // On the first evening there is one way, and it's a present, which comes once.
        bool isFirst = Scout.scout_id == ScoutRules.TutorialPremiumId;
        bool isDrawn = isFirst && SysUser.GetMainTutorialID > (int)TutorialMainDef.ID.Scout_Navi;
        Offer(0, Consume.DiamondContinuous, isDrawn);
        if (isDrawn) m_draw[0].SetButton(Sc_StBtnFinish.Text(), null);
        for (int i = 1; i < m_draw.Length; i++) m_draw[i].Object.Active = !isFirst;
        Offer(1, Consume.DiamondSingle);
        Offer(2, Consume.Item, ScoutPrice.Of(Scout, Consume.Item) is not { IsShort: false });
        Offer(3, Consume.DiamondPurchase, ScoutRules.IsUsedToday(SysUser.User.u_scout_limited, AppUser.Date));
        var letter = SysMaster.GetScoutBonusLetterInfo(Scout.bonus_once);
        Say(letter.num > 0 ? Sc_InfoSet08.Text(SysString.GetItemName(letter.option_id ?? 0)) : "");
    }
}
