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

    UCardObject? m_own;

    protected override void Made() => LongTapHelper.Get(m_card.Object).OnLongTap = () =>
    {
        if (m_own != null) MemberDialogManager.Instance!.ProfileDialogOpen(m_own);
    };

    /// <returns>Whether the player has all items and coins that the training takes.</returns>
    public bool SetInfo(UCardObject? own)
    {
        m_own = own;
        m_card.Init(own, MemberManager.TagName);
        var card = SysMaster.GetCardObject(own?.card_id ?? 0);
        int stage = own?.specialtraining ?? 0, coins = MemberManager.Instance!.PossessionCoin;
        var things = card == null ? null : CardGrowth.TrainingThings(card, stage + 1)?.item_event_info;
        bool enough = things != null;
        for (int i = 0; i < m_thing.Length; i++)
        {
            var (slot, need) = (m_thing[i], things?.ElementAtOrDefault(i));
            slot.m_touch.Object.Active = need != null;
            if (need == null) continue;
            int id = need.option_id ?? 0, have = SysUser.GetItemObject(id)?.num ?? 0;
            enough &= have >= need.num;
            slot.m_img.Texture = AppResourceManager.Load<Texture>(SysPath.GetItem(id), MemberManager.TagName);
            slot.m_num.Text =
                $"{(have < need.num ? MemberColour.Short : MemberColour.Plain)}{have}{MemberColour.Plain}/{need.num}";
            TouchEvents.Of(slot.m_touch).Click = _ =>
            {
                AppBasicCueSheet.ClickPlay();
                MemberDialogManager.Instance!.ParamUpItemDialogOpen(id);
            };
        }
        int price = things == null ? 0 : CardGrowth.TrainingPrice(SysMaster.lowData.card!, card!, stage + 1),
            rest = coins - price;
        m_labelName.Text = own == null ? "" : SysString.GetCardNameFull_oneLine(own.card_id);
        m_labelIconNum.Text = Change(stage, Sys.SpecialtrainingMax);
        m_labelAdlibNum.Text = card is { skill_adlib_id: null } ? "–"
            : Change(SysUser.GetAdlibSkillLevel(stage), Sys.SpecialtrainingMax + 1);
        m_labelParam.Text = card == null
            ? ""
            : $"{MemberColour.Changed}+{SysMaster.lowData.card!.specialtraining!.add_parameter![card.rarity]}";
        m_labelCoinNum.Text = $"{price:N0}";
        m_labelRestCoin.Text = $"{(rest < 0 ? MemberColour.Short : MemberColour.Plain)}{rest:N0}";
        return enough && rest >= 0;

        string Change(int from, int most) =>
            own == null
                ? ""
                : things == null ? $"{from}/{most}"
                : $"{from} → {MemberColour.Changed}{from + 1}{MemberColour.Plain}/{most}";
    }
}
