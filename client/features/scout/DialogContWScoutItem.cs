namespace Quorel.Features.Scout;

/// <summary>A card that can be chosen: what it is worth, and what it can do.</summary>
public sealed class DialogContWScoutItem : Component
{
    [Authored] SceneObject m_link = null!;
    [Authored]
    Label m_name = null!, m_comedy = null!, m_action = null!, m_serious = null!, m_lead = null!,
        m_adlib = null!, m_rest = null!;
    [Authored] CommonButton m_choose = null!;
    UICardIcon? m_icon;
    int m_cardId;

    public static bool IsTaken(int card) =>
        SysUser.User.u_scout_limited?.Any(row =>
            row.limited_period_type == (int)ScoutRules.UsedUp.ChosenCard && row.option_id == card) == true;

    /// <summary>Shows a card that can be chosen as often as the player has a ticket.</summary>
    public void CardSettingChoice(MScoutObject scout, int id) => cardSetCommon(scout, id, isTaken: false);

    /// <summary>Shows a card that can be chosen only once.</summary>
    public void CardSettingRivaival(MScoutObject scout, int id)
    {
        bool isTaken = IsTaken(id);
        cardSetCommon(scout, id, isTaken);
        if (!isTaken) m_rest.Text = Sc_InfoSet09.Text(1);
    }

    void cardSetCommon(MScoutObject scout, int id, bool isTaken)
    {
        var tag = AppSceneScout.TagName;
        var card = SysMaster.GetCardObject(id)!;
        m_name.Text = SysString.GetCardNameFull_oneLine(id);
        m_name.ShrinkToFit();
        m_comedy.Text = $"{card.comedy}";
        m_action.Text = $"{card.action}";
        m_serious.Text = $"{card.serious}";
        m_lead.Text = SysMaster.GetStarSkillEffectString(id, skill_level: 1, tag);
        m_adlib.Text = SysMaster.GetAdlibSkillEffectString(id, skill_adlib_level: 1, tag);
        m_rest.Text = ""; // how often the card can still be chosen
        if (m_icon == null)
        {
            m_icon = AppUIManager.CreateInstance<UICardIcon>(SysPath.Card.Prefab.Icon, m_link, tag);
            LongTapHelper.Get(m_icon.col.Object).OnLongTap += () => StaticDialog.CardDetail_InScoutCard(m_cardId);
        }
        m_cardId = id;
        m_icon.Show(id, tag, isLoadAsync: false);
        m_choose.SetLabel(SysString.GetScout(isTaken ? Sc_Btn04 : Sc_Btn03) ?? "");
        if (isTaken || !ScoutPrice.CanPay(scout, Consume.Item, card.rarity)) m_choose.Disable();
        else m_choose.Enable();
        m_choose.SetDelegate(_ => ScoutManager.ScoutDialog(scout, Consume.Item, id));
    }
}
