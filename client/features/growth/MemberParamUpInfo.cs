using Quorel.Features.Member;

namespace Quorel.Features.Growth;

/// <summary>Shows what the card's next training brings and costs.</summary>
public sealed class MemberParamUpInfo : Component
{
    [Authored]
    public sealed class Thing
    {
        public Picture m_img = null!;
        public Label m_num = null!;
        public TouchArea m_touch = null!;
    }

    [Authored] UICard m_card = null!;
    [Authored]
    Label m_labelName = null!, m_labelIconNum = null!, m_labelAdlibNum = null!, m_labelParam = null!,
        m_labelCoinNum = null!, m_labelRestCoin = null!;
    [Authored] Thing[] m_thing = [];

    UCardObject? m_ownCard;

    protected override void Made() => LongTapHelper.Get(m_card.Object).OnLongTap = () =>
    {
        if (m_ownCard != null) MemberDialogManager.Instance!.ProfileDialogOpen(m_ownCard);
    };

    /// <returns>Whether the player has all items and coins that the training takes.</returns>
    public bool SetInfo(UCardObject? ownCard)
    {
        m_ownCard = ownCard;
        m_card.Init(ownCard, MemberManager.TagName);
        var card = SysMaster.GetCardObject(ownCard?.card_id ?? 0);
        int stage = ownCard?.specialtraining ?? 0, coins = MemberManager.Instance!.PossessionCoin;
        var things = card == null ? null : CardGrowth.TrainingItems(card, stage + 1)?.item_event_info;
        bool hasItems = things != null;
        for (int i = 0; i < m_thing.Length; i++)
        {
            var (slot, cost) = (m_thing[i], things?.ElementAtOrDefault(i));
            slot.m_touch.Object.Active = cost != null;
            if (cost == null) continue;
            int id = cost.option_id ?? 0, have = SysUser.GetItemObject(id)?.num ?? 0;
            hasItems &= have >= cost.num;
            slot.m_img.Texture = AppResourceManager.Load<Texture>(SysPath.GetItem(id), MemberManager.TagName);
            slot.m_num.Text =
                $"{(have < cost.num ? MemberColour.Shortage : MemberColour.Plain)}{have}"
                + $"{MemberColour.Plain}/{cost.num}";
            TouchEvents.Of(slot.m_touch).Click = _ =>
            {
                AppBasicCueSheet.ClickPlay();
                MemberDialogManager.Instance!.ParamUpItemDialogOpen(id);
            };
        }
        int price = things == null ? 0 : CardGrowth.TrainingPrice(SysMaster.lowData.card!, card!, stage + 1),
            coinsLeft = coins - price;
        m_labelName.Text = ownCard == null ? "" : SysString.GetCardNameFull_oneLine(ownCard.card_id);
        m_labelIconNum.Text = FormatChange(stage, Sys.SpecialtrainingMax);
        m_labelAdlibNum.Text = card is { skill_adlib_id: null } ? "–"
            : FormatChange(SysUser.GetAdlibSkillLevel(stage), Sys.SpecialtrainingMax + 1);
        m_labelParam.Text = card == null
            ? ""
            : $"{MemberColour.Changed}+{SysMaster.lowData.card!.specialtraining!.add_parameter![card.rarity]}";
        m_labelCoinNum.Text = $"{price:N0}";
        m_labelRestCoin.Text = $"{(coinsLeft < 0 ? MemberColour.Shortage : MemberColour.Plain)}{coinsLeft:N0}";
        return hasItems && coinsLeft >= 0;

        string FormatChange(int from, int max) =>
            ownCard == null
                ? ""
                : things == null ? $"{from}/{max}"
                : $"{from} → {MemberColour.Changed}{from + 1}{MemberColour.Plain}/{max}";
    }
}
